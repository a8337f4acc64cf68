#include "app/save_text.h"

#include "foundation/logger.h"
#include "platform/base/plain_text.h"

#include <array>
#include <charconv>
#include <stdexcept>
#include <utility>

namespace KRT::save_text {

namespace {

constexpr std::string_view kEscaped = "\\;:";

// Indexed by the position of the type in StoredValue.
constexpr std::array<std::string_view, 8> kTypeTags{"",
                                                    "System.Boolean",
                                                    "System.Single",
                                                    "System.Int32",
                                                    "System.UInt32",
                                                    "System.Int64",
                                                    "System.UInt64",
                                                    "System.String"};

void AppendEscaped(std::string& argOut, std::string_view argText) {
    while (true) {
        const std::size_t plain = argText.find_first_of(kEscaped);
        argOut += argText.substr(0, plain);
        if (plain == std::string_view::npos) return;
        argOut += '\\';
        argOut += argText[plain];
        argText.remove_prefix(plain + 1);
    }
}

void AppendValue(std::string& argOut, const StoredValue& argValue) {
    std::visit(
        [&](const auto& argTyped) {
            using Type = std::decay_t<decltype(argTyped)>;
            if constexpr (std::is_same_v<Type, std::string>) {
                AppendEscaped(argOut, argTyped);
            } else if constexpr (std::is_same_v<Type, bool>) {
                argOut += argTyped ? "True" : "False";
            } else if constexpr (!std::is_same_v<Type, std::monostate>) {
                char text[32];
                argOut.append(text, std::to_chars(text, text + sizeof(text), argTyped).ptr);
            }
        },
        argValue);
}

[[noreturn]] void Refuse(std::string_view argTypeTag) {
    throw std::invalid_argument("A saved value is not a " + std::string(argTypeTag));
}

template <typename Number>
StoredValue ReadNumber(std::string_view argTypeTag, std::string_view argText) {
    std::string_view digits = plain_text::Trim(argText);
    if (digits.starts_with('+')) digits.remove_prefix(1);
    Number number{};
    if (!plain_text::ReadNumber(digits, number)) Refuse(argTypeTag);
    return number;
}

StoredValue ReadBool(std::string_view argTypeTag, std::string_view argText) {
    const std::string_view word = plain_text::Trim(argText);
    const bool isTrue = plain_text::EqualsIgnoreCase(word, "true");
    if (!isTrue && !plain_text::EqualsIgnoreCase(word, "false")) Refuse(argTypeTag);
    return isTrue;
}

}  // namespace

void AppendRecord(std::string& argOut, std::string_view argKey, const StoredValue& argValue) {
    AppendEscaped(argOut, argKey);
    argOut += KEY_VALUE_SEPERATOR;
    AppendValue(argOut, argValue);
    argOut += KEY_VALUE_SEPERATOR;
    argOut += kTypeTags[argValue.index()];
}

std::string EscapeNonSeperators(std::string_view argText) {
    std::string out;
    AppendEscaped(out, argText);
    return out;
}

std::string DeEscapeNonSeperators(std::string_view argText) {
    std::string out;
    out.reserve(argText.size());
    for (std::size_t i = 0; i < argText.size(); ++i) {
        const bool isEscape =
            argText[i] == '\\' && i + 1 < argText.size() && kEscaped.find(argText[i + 1]) != std::string_view::npos;
        out += argText[isEscape ? ++i : i];
    }
    return out;
}

std::vector<std::string_view> SafeSplit(std::string_view argText, std::string_view argSeparator, bool argDropEmpty) {
    std::vector<std::string_view> pieces = plain_text::Split(argText, argSeparator);
    if (argDropEmpty) std::erase(pieces, "");
    return pieces;
}

StoredValue GetTypeValue(std::string_view argTypeTag, std::string argText) {
    if (argTypeTag == "System.String") return argText;
    if (argTypeTag == "System.Boolean") return ReadBool(argTypeTag, argText);
    if (argTypeTag == "System.Single") return ReadNumber<float>(argTypeTag, argText);
    if (argTypeTag == "System.Int32") return ReadNumber<std::int32_t>(argTypeTag, argText);
    if (argTypeTag == "System.UInt32") return ReadNumber<std::uint32_t>(argTypeTag, argText);
    if (argTypeTag == "System.Int64") return ReadNumber<std::int64_t>(argTypeTag, argText);
    if (argTypeTag == "System.UInt64") return ReadNumber<std::uint64_t>(argTypeTag, argText);
    KRTLogger::LogError("Unsupported type: " + std::string(argTypeTag));
    return {};
}

}  // namespace KRT::save_text
