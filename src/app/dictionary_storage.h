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

// One saved value. It can only be read as the type with which it was written; dates are 64-bit numbers. std::monostate
// stands for a value of an unknown type.
using StoredValue =
    std::variant<std::monostate, bool, float, std::int32_t, std::uint32_t, std::int64_t, std::uint64_t, std::string>;

// The saved state in memory. Keys stay in the order in which they were first written.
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

    // Returns false and changes nothing if argValue is std::monostate. Throws std::invalid_argument if argKey is null;
    // it may be empty.
    virtual bool SetValue(std::string_view argKey, StoredValue argValue);
    virtual void DeleteKey(std::string_view argFullKey);  // does not add the current prefix
    virtual void DeleteAll();

    // Adds argPrefix to all keys that argAction uses, after the prefixes that are already set. It is also removed if
    // argAction throws.
    void ExecuteWithPrefix(std::string_view argPrefix, const std::function<void()>& argAction);
    void AddKeyPrefix(std::string_view argPrefix) { currKeyPrefix += argPrefix; }
    void RemoveKeyPrefix(std::string_view argPrefix);
    std::string GetKeyWithCurrPrefix(std::string_view argKey) const { return std::string(Prefixed(argKey)); }

    const std::string& LastKeyWrittenTo() const { return lastKeyWrittenTo; }

protected:
    OrderedMap<std::string, StoredValue> dictionary;
    mutable std::set<std::string, std::less<>> readKeys;  // full keys, including missing ones

private:
    template <typename T>
    T GetValue(std::string_view argKey, T argDefault) const {
        const StoredValue* value = Find(argKey);
        if (!value) return argDefault;
        if (const T* typed = std::get_if<T>(value)) return *typed;
        ReportTypeMismatch(argKey);
        return argDefault;
    }
    const StoredValue* Find(std::string_view argKey) const;
    static void ReportTypeMismatch(std::string_view argKey);
    std::string_view Prefixed(std::string_view argKey) const;  // valid until the next call

    std::string currKeyPrefix;
    std::string lastKeyWrittenTo;
    mutable std::string prefixedKey;
};

}  // namespace KRT
