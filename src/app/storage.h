#pragma once

#include "foundation/date_time.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace KRT {

class KRTISaveable;

// Reads saved state: typed values with text keys. A missing key gives the default, and so does a value of another type,
// which is also logged.
class KRTIStorageReader {
public:
    virtual ~KRTIStorageReader() = default;

    virtual bool GetBool(std::string_view argKey, bool argDefault) = 0;
    virtual float GetFloat(std::string_view argKey, float argDefault) = 0;
    virtual int GetInt(std::string_view argKey, int argDefault) = 0;
    virtual std::uint32_t GetUInt(std::string_view argKey, std::uint32_t argDefault) = 0;
    virtual std::int64_t GetLong(std::string_view argKey, std::int64_t argDefault) = 0;
    virtual std::uint64_t GetULong(std::string_view argKey, std::uint64_t argDefault) = 0;
    virtual std::string GetString(std::string_view argKey, std::string_view argDefault) = 0;
    // If the key is missing, it is added with the default value. Call HasKey first if that matters.
    virtual DateTime GetDateTime(std::string_view argKey, DateTime argDefault) = 0;
    virtual bool HasKey(std::string_view argKey) const = 0;

    // Calls argObject.LoadMyData with argPrefix in front of all keys. Prefixes can be nested.
    virtual void LoadMyDataWithPrefix(KRTISaveable& argObject, std::string_view argPrefix) = 0;
};

// Writes saved state. Every save starts empty, so all keys have to be written each time.
class KRTIStorageWriter {
public:
    virtual ~KRTIStorageWriter() = default;

    virtual void SetBool(std::string_view argKey, bool argValue) = 0;
    virtual void SetFloat(std::string_view argKey, float argValue) = 0;
    virtual void SetInt(std::string_view argKey, int argValue) = 0;
    virtual void SetUInt(std::string_view argKey, std::uint32_t argValue) = 0;
    virtual void SetLong(std::string_view argKey, std::int64_t argValue) = 0;
    virtual void SetULong(std::string_view argKey, std::uint64_t argValue) = 0;
    // Does nothing if argValue is null.
    virtual void SetString(std::string_view argKey, std::optional<std::string_view> argValue) = 0;
    virtual void SetDateTime(std::string_view argKey, DateTime argValue) = 0;

    virtual void SaveMyDataWithPrefix(KRTISaveable& argObject, std::string_view argPrefix) = 0;
};

class KRTISaveable {
public:
    virtual ~KRTISaveable() = default;
    virtual void SaveMyData(KRTIStorageWriter& argWriter) = 0;
    virtual void LoadMyData(KRTIStorageReader& argReader) = 0;
};

}  // namespace KRT
