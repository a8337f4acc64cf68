#include "foundation/encoding.h"

#include "foundation/logger.h"

#include <nettle/base64.h>
#include <nettle/cbc.h>
#include <nettle/des.h>
#include <zlib.h>

#include <algorithm>
#include <array>
#include <cstdint>
#include <stdexcept>

namespace KRT {

namespace {

const std::uint8_t* Bytes(std::string_view argText) {
    return reinterpret_cast<const std::uint8_t*>(argText.data());
}

std::string Deflate(std::string_view argText) {
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, -MAX_WBITS, MAX_MEM_LEVEL, Z_DEFAULT_STRATEGY) !=
        Z_OK) {
        throw std::runtime_error("The text cannot be compressed");
    }
    std::string packed(deflateBound(&stream, argText.size()), '\0');
    stream.next_in = const_cast<Bytef*>(Bytes(argText));
    stream.avail_in = static_cast<uInt>(argText.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    const int result = deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    if (result != Z_STREAM_END) throw std::runtime_error("The text cannot be compressed");
    return packed;
}

std::string Inflate(std::string_view argPacked) {
    z_stream stream{};
    if (inflateInit2(&stream, -MAX_WBITS) != Z_OK) throw std::runtime_error("The text cannot be unpacked");
    stream.next_in = const_cast<Bytef*>(Bytes(argPacked));
    stream.avail_in = static_cast<uInt>(argPacked.size());
    std::string text;
    std::array<char, 16384> block;
    int result = Z_OK;
    while (result == Z_OK) {
        stream.next_out = reinterpret_cast<Bytef*>(block.data());
        stream.avail_out = static_cast<uInt>(block.size());
        result = inflate(&stream, Z_NO_FLUSH);
        text.append(block.data(), block.size() - stream.avail_out);
    }
    inflateEnd(&stream);
    if (result != Z_STREAM_END) throw std::runtime_error("The compressed text is damaged");
    return text;
}

// Returns the part of a text that is logged: enough to recognise the text without revealing its content.
std::string_view Beginning(std::string_view argText) {
    return argText.substr(0, 24);
}

}  // namespace

namespace base64 {

std::string Encode(std::string_view argBytes) {
    std::string text(BASE64_ENCODE_RAW_LENGTH(argBytes.size()), '\0');
    base64_encode_raw(text.data(), argBytes.size(), Bytes(argBytes));
    return text;
}

std::optional<std::string> Decode(std::string_view argText) {
    base64_decode_ctx context;
    base64_decode_init(&context);
    std::string bytes(BASE64_DECODE_LENGTH(argText.size()), '\0');
    std::size_t length = bytes.size();
    auto* out = reinterpret_cast<std::uint8_t*>(bytes.data());
    if (!base64_decode_update(&context, &length, out, argText.size(), argText.data())) return std::nullopt;
    if (!base64_decode_final(&context)) return std::nullopt;
    bytes.resize(length);
    return bytes;
}

}  // namespace base64

namespace KRTUtil {

std::string CompressStringToBase64String(std::string_view argText) {
    try {
        return base64::Encode(Deflate(argText));
    } catch (const std::exception& failure) {
        KRTLogger::LogException(failure);
        return {};
    }
}

std::string DecompressStringFromBase64String(std::string_view argText) {
    try {
        const std::optional<std::string> packed = base64::Decode(argText);
        if (!packed) throw std::runtime_error("The compressed text is not Base64");
        return Inflate(*packed);
    } catch (const std::exception& failure) {
        KRTLogger::LogException(failure);
        return {};
    }
}

std::optional<std::string> EncodeStringForAndroidJava(std::string_view argText) {
    return base64::Encode(argText);
}

std::optional<std::string> DecodeStringFromAndroidJava(std::string_view argText) {
    std::optional<std::string> text = base64::Decode(argText);
    if (!text) {
        KRTLogger::LogErrorFormat("Exception while attempting to decode string: {0}\n{1}", argText, "It is not Base64");
    }
    return text;
}

std::string DESEncryptToBase64(std::string argClearText, std::string_view argKey) {
    if (argClearText.empty()) return {};
    if (argKey.size() != DES_KEY_SIZE) {
        KRTLogger::LogErrorFormat("Unable to encrypt string: {0}", "The key must have 8 bytes");
        return {};
    }
    des_ctx context;
    des_set_key(&context, Bytes(argKey));  // its result only reports weak keys, which are accepted
    std::array<std::uint8_t, DES_BLOCK_SIZE> chain;
    std::copy_n(Bytes(argKey), chain.size(), chain.begin());

    const std::size_t padding = DES_BLOCK_SIZE - argClearText.size() % DES_BLOCK_SIZE;
    argClearText.append(padding, static_cast<char>(padding));
    auto* data = reinterpret_cast<std::uint8_t*>(argClearText.data());
    cbc_encrypt(&context, reinterpret_cast<nettle_cipher_func*>(des_encrypt), DES_BLOCK_SIZE, chain.data(),
                argClearText.size(), data, data);
    return base64::Encode(argClearText);
}

std::optional<std::string> DESDecryptFromBase64(std::string_view argCipherText, std::string_view argKey,
                                                bool argIsTrial) {
    if (argCipherText.empty()) return std::string();
    std::optional<std::string> bytes = base64::Decode(argCipherText);
    if (!bytes) {
        if (argIsTrial) return std::nullopt;
        KRTLogger::LogErrorFormat(
            "There was an error decoding the Base64 ciphertext.\nError: {0}\nMessage: {1}\nCiphertext : {2}",
            "FormatException", "It is not Base64", Beginning(argCipherText));
        return std::nullopt;
    }
    const auto fail = [&](std::string_view argReason) {
        if (!argIsTrial) KRTLogger::LogErrorFormat("Unable to decrypt string: {0}", argReason);
        return std::string();
    };
    if (argKey.size() != DES_KEY_SIZE) return fail("The key must have 8 bytes");
    if (bytes->empty() || bytes->size() % DES_BLOCK_SIZE != 0) {
        return fail("The length is not a multiple of the block size");
    }

    des_ctx context;
    des_set_key(&context, Bytes(argKey));
    std::array<std::uint8_t, DES_BLOCK_SIZE> chain;
    std::copy_n(Bytes(argKey), chain.size(), chain.begin());
    auto* data = reinterpret_cast<std::uint8_t*>(bytes->data());
    cbc_decrypt(&context, reinterpret_cast<nettle_cipher_func*>(des_decrypt), DES_BLOCK_SIZE, chain.data(),
                bytes->size(), data, data);

    const auto padding = static_cast<std::uint8_t>(bytes->back());
    const bool isPadded = padding >= 1 && padding <= DES_BLOCK_SIZE &&
                          std::all_of(bytes->end() - padding, bytes->end(),
                                      [&](char argByte) { return static_cast<std::uint8_t>(argByte) == padding; });
    if (!isPadded) return fail("The padding is invalid: the key is wrong or the text is damaged");
    bytes->erase(bytes->size() - padding);
    constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
    if (bytes->starts_with(kByteOrderMark)) bytes->erase(0, kByteOrderMark.size());
    return bytes;
}

}  // namespace KRTUtil

}  // namespace KRT
