#pragma once

#include "app/storage.h"
#include "foundation/ordered_map.h"

#include <cstdint>
#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <variant>

namespace KRT {

// One saved value. It is read back as exactly the type it was written with; a date is a 64-bit number. Without a value
// it stands for something of a type that is unknown here.
using StoredValue =
    std::variant<std::monostate, bool, float, std::int32_t, std::uint32_t, std::int64_t, std::uint64_t, std::string>;

// Saved state in memory, in the order in which keys were first written.
class KRTDictionaryStorage : public KRTIStorageReader, public KRTIStorageWriter {
public:
    bool GetBool(std::string_view argKey, bool argDefault) override { return GetValue(argKey, argDefault); }
    float GetFloat(std::string_view argKey, float argDefault) override { return GetValue(argKey, argDefault); }
    int GetInt(std::string_view argKey, int argDefault) override { return GetValue(argKey, argDefault); }
    std::uint32_t GetUInt(std::string_view argKey, std::uint32_t argDefault) override {
        return GetValue(argKey, argDefault);
    }
    std::int64_t GetLong(std::string_view argKey, std::int64_t argDefault) override {
        return GetValue(argKey, argDefault);
    }
    std::uint64_t GetULong(std::string_view argKey, std::uint64_t argDefault) override {
        return GetValue(argKey, argDefault);
    }
    std::string GetString(std::string_view argKey, std::string_view argDefault) override;
    DateTime GetDateTime(std::string_view argKey, DateTime argDefault) override;
    bool HasKey(std::string_view argKey) const override;
    void LoadMyDataWithPrefix(KRTISaveable& argObject, std::string_view argPrefix) override;

    void SetBool(std::string_view argKey, bool argValue) override { SetValue(argKey, argValue); }
    void SetFloat(std::string_view argKey, float argValue) override { SetValue(argKey, argValue); }
    void SetInt(std::string_view argKey, int argValue) override { SetValue(argKey, argValue); }
    void SetUInt(std::string_view argKey, std::uint32_t argValue) override { SetValue(argKey, argValue); }
    void SetLong(std::string_view argKey, std::int64_t argValue) override { SetValue(argKey, argValue); }
    void SetULong(std::string_view argKey, std::uint64_t argValue) override { SetValue(argKey, argValue); }
    void SetString(std::string_view argKey, std::optional<std::string_view> argValue) override;
    void SetDateTime(std::string_view argKey, DateTime argValue) override { SetLong(argKey, argValue.ToBinary()); }
    void SaveMyDataWithPrefix(KRTISaveable& argObject, std::string_view argPrefix) override;

    // False, with nothing changed, for an empty value. Throws without a key; the empty text is one.
    virtual bool SetValue(std::string_view argKey, StoredValue argValue);
    virtual void DeleteKey(std::string_view argFullKey);  // the prefix is not put in front
    virtual void DeleteAll();

    // Every key that the action uses gets the prefix, inside the prefixes in force. It ends also when the action
    // throws.
    void ExecuteWithPrefix(std::string_view argPrefix, const std::function<void()>& argAction);
    void AddKeyPrefix(std::string_view argPrefix) { currKeyPrefix += argPrefix; }
    void RemoveKeyPrefix(std::string_view argPrefix);
    std::string GetKeyWithCurrPrefix(std::string_view argKey) const { return std::string(Prefixed(argKey)); }

    const std::string& LastKeyWrittenTo() const { return lastKeyWrittenTo; }

protected:
    OrderedMap<std::string, StoredValue> dictionary;
    mutable std::set<std::string, std::less<>> askedFor;  // full keys, whether there or not

private:
    template <typename T>
    T GetValue(std::string_view argKey, T argDefault) const {
        const StoredValue* value = Find(argKey);
        if (!value) return argDefault;
        if (const T* typed = std::get_if<T>(value)) return *typed;
        ReportOtherType(argKey);
        return argDefault;
    }
    const StoredValue* Find(std::string_view argKey) const;
    static void ReportOtherType(std::string_view argKey);
    std::string_view Prefixed(std::string_view argKey) const;  // good until the next call

    std::string currKeyPrefix;
    std::string lastKeyWrittenTo;
    mutable std::string prefixedKey;
};

}  // namespace KRT
