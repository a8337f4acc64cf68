#include "app/dictionary_storage.h"

#include "foundation/logger.h"

#include <limits>
#include <stdexcept>
#include <utility>

namespace KRT {

std::string KRTDictionaryStorage::GetString(std::string_view argKey, std::string_view argDefault) {
    const StoredValue* value = Find(argKey);
    if (!value) return std::string(argDefault);
    if (const auto* text = std::get_if<std::string>(value)) return *text;
    if (std::holds_alternative<std::monostate>(*value)) return {};
    ReportTypeMismatch(argKey);
    return std::string(argDefault);
}

DateTime KRTDictionaryStorage::GetDateTime(std::string_view argKey, DateTime argDefault) {
    if (!HasKey(argKey)) {
        SetDateTime(argKey, argDefault);
        return argDefault;
    }
    constexpr std::int64_t kNoDate = std::numeric_limits<std::int64_t>::max();  // not a valid date
    return DateTime::FromBinary(GetLong(argKey, kNoDate)).value_or(argDefault);
}

bool KRTDictionaryStorage::HasKey(std::string_view argKey) const {
    return Find(argKey) != nullptr;
}

const StoredValue* KRTDictionaryStorage::Find(std::string_view argKey) const {
    const std::string_view key = Prefixed(argKey);
    if (!readKeys.contains(key)) readKeys.emplace(key);
    return dictionary.Find(key);
}

void KRTDictionaryStorage::LoadMyDataWithPrefix(KRTISaveable& argObject, std::string_view argPrefix) {
    ExecuteWithPrefix(argPrefix, [&] { argObject.LoadMyData(*this); });
}

void KRTDictionaryStorage::SaveMyDataWithPrefix(KRTISaveable& argObject, std::string_view argPrefix) {
    ExecuteWithPrefix(argPrefix, [&] { argObject.SaveMyData(*this); });
}

void KRTDictionaryStorage::SetString(std::string_view argKey, std::optional<std::string_view> argValue) {
    SetValue(argKey, argValue ? StoredValue(std::string(*argValue)) : StoredValue());
}

bool KRTDictionaryStorage::SetValue(std::string_view argKey, StoredValue argValue) {
    if (!argKey.data()) throw std::invalid_argument("Can not assign a key of null.");
    if (std::holds_alternative<std::monostate>(argValue)) return false;
    lastKeyWrittenTo = Prefixed(argKey);
    dictionary.Set(lastKeyWrittenTo, std::move(argValue));
    return true;
}

void KRTDictionaryStorage::DeleteKey(std::string_view argFullKey) {
    dictionary.Remove(argFullKey);
}

void KRTDictionaryStorage::DeleteAll() {
    dictionary.Clear();
}

void KRTDictionaryStorage::ExecuteWithPrefix(std::string_view argPrefix, const std::function<void()>& argAction) {
    struct Prefix {
        KRTDictionaryStorage& storage;
        std::string text;
        ~Prefix() { storage.RemoveKeyPrefix(text); }
    };
    AddKeyPrefix(argPrefix);
    const Prefix prefix{*this, std::string(argPrefix)};
    argAction();
}

void KRTDictionaryStorage::RemoveKeyPrefix(std::string_view argPrefix) {
    if (currKeyPrefix.ends_with(argPrefix)) currKeyPrefix.resize(currKeyPrefix.size() - argPrefix.size());
}

void KRTDictionaryStorage::ReportTypeMismatch(std::string_view argKey) {
    KRTLogger::LogErrorFormat("Exception while getting key=[{0}]", argKey);
}

std::string_view KRTDictionaryStorage::Prefixed(std::string_view argKey) const {
    if (currKeyPrefix.empty()) return argKey;
    prefixedKey.assign(currKeyPrefix).append(argKey);
    return prefixedKey;
}

}  // namespace KRT
