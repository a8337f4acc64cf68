#pragma once

#include "platform/base/families.h"

#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <string_view>
#include <vector>

namespace KRT {

// Reads little-endian numbers from a sequence of bytes. If too few bytes are left, the functions return argDefault and
// do not advance.
class ByteReader {
public:
    explicit ByteReader(std::string_view argBytes) : rest(argBytes) {}

    std::uint8_t ReadByteSafe(std::uint8_t argDefault) { return Read(argDefault); }
    bool ReadBooleanSafe(bool argDefault) { return Read<std::uint8_t>(argDefault) != 0; }
    std::int32_t ReadInt32Safe(std::int32_t argDefault) { return Read(argDefault); }
    std::uint32_t ReadUInt32Safe(std::uint32_t argDefault) { return Read(argDefault); }
    float ReadSingleSafe(float argDefault) { return Read(argDefault); }
    double ReadDoubleSafe(double argDefault) { return Read(argDefault); }
    std::vector<std::uint32_t> ReadBytesSafe(int argCount, std::uint8_t argDefault) {
        std::vector<std::uint32_t> bytes;
        for (int i = 0; i < argCount; ++i) bytes.push_back(ReadByteSafe(argDefault));
        return bytes;
    }

private:
    template <typename T>
    T Read(T argDefault) {
        static_assert(std::endian::native == std::endian::little);
        if (rest.size() < sizeof(T)) return argDefault;
        T value;
        std::memcpy(&value, rest.data(), sizeof(T));
        rest.remove_prefix(sizeof(T));
        return value;
    }

    std::string_view rest;
};

}  // namespace KRT
