#include "foundation/json.h"

#include "platform/files/files.h"

#include <jansson.h>
#include <unicode/unistr.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace KRT {

namespace {

// Enough for all files of the game, and too little to overflow the stack.
constexpr int kMaxDepth = 256;

const Json kNullValue;

Json FromJansson(const json_t* argNode) {
    switch (json_typeof(argNode)) {
        case JSON_TRUE:
            return true;
        case JSON_FALSE:
            return false;
        case JSON_INTEGER:
            return static_cast<std::int64_t>(json_integer_value(argNode));
        case JSON_REAL:
            return json_real_value(argNode);
        case JSON_STRING:
            return std::string(json_string_value(argNode), json_string_length(argNode));
        case JSON_ARRAY: {
            Json::Array items;
            items.reserve(json_array_size(argNode));
            for (std::size_t i = 0; i < json_array_size(argNode); ++i) {
                items.push_back(FromJansson(json_array_get(argNode, i)));
            }
            return items;
        }
        case JSON_OBJECT: {
            Json::Object members;
            members.reserve(json_object_size(argNode));
            const char* name = nullptr;
            json_t* child = nullptr;
            json_object_foreach(const_cast<json_t*>(argNode), name, child) {
                members.emplace_back(name, FromJansson(child));
            }
            return members;
        }
        default:
            return nullptr;
    }
}

constexpr std::string_view kReplacement = "\xEF\xBF\xBD";

std::string WithoutBrokenBytes(std::string_view argText) {
    std::string out;
    icu::UnicodeString::fromUTF8(argText).toUTF8String(out);  // replaces invalid bytes by U+FFFD
    return out;
}

// Returns the number of a "\\u" escape at the beginning of the text, or -1 if there is none.
int EscapedUnit(std::string_view argText) {
    int unit = 0;
    if (argText.size() < 6 || !argText.starts_with("\\u")) return -1;
    const char* end = argText.data() + 6;
    return std::from_chars(argText.data() + 2, end, unit, 16).ptr == end ? unit : -1;
}

// Replaces a number that is out of range by the nearest valid one.
std::string_view Clamped(std::string_view argNumber) {
    const char* end = argNumber.data() + argNumber.size();
    const bool isNegative = argNumber.starts_with('-');
    if (argNumber.find_first_of(".eE") == std::string_view::npos) {
        std::int64_t integer = 0;
        if (std::from_chars(argNumber.data(), end, integer).ec != std::errc::result_out_of_range) return argNumber;
        return isNegative ? "-9223372036854775808" : "9223372036854775807";
    }
    double real = 0.0;
    if (std::from_chars(argNumber.data(), end, real).ec != std::errc::result_out_of_range) return argNumber;
    if (argNumber.find("e-") != std::string_view::npos || argNumber.find("E-") != std::string_view::npos) return "0.0";
    return isNegative ? "-1.7976931348623157e308" : "1.7976931348623157e308";
}

// Repairs what the parser rejects but other programs write: byte order marks, invalid UTF-8, unpaired surrogates and
// numbers that are out of range.
std::string Mended(std::string_view argText) {
    constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
    if (argText.starts_with(kByteOrderMark)) argText.remove_prefix(kByteOrderMark.size());
    const std::string whole = WithoutBrokenBytes(argText);
    std::string_view rest = whole;
    std::string out;
    bool quoted = false;
    while (!rest.empty()) {
        std::size_t length = 1;
        std::string_view written = rest.substr(0, 1);
        if (quoted && rest[0] == '\\') {
            const int unit = EscapedUnit(rest);
            const int next = unit < 0 ? -1 : EscapedUnit(rest.substr(6));
            const bool isPair = unit >= 0xD800 && unit < 0xDC00 && next >= 0xDC00 && next < 0xE000;
            length = isPair ? 12 : unit < 0 ? std::min<std::size_t>(2, rest.size()) : 6;
            written = !isPair && unit >= 0xD800 && unit < 0xE000 ? kReplacement : rest.substr(0, length);
        } else if (rest[0] == '"') {
            quoted = !quoted;
        } else if (!quoted && (rest[0] == '-' || (rest[0] >= '0' && rest[0] <= '9'))) {
            length = std::min(rest.find_first_not_of("0123456789+-.eE"), rest.size());
            written = Clamped(rest.substr(0, length));
        }
        out += written;
        rest.remove_prefix(length);
    }
    return out;
}

void WriteString(std::string& argOut, std::string_view argText) {
    const std::string whole = WithoutBrokenBytes(argText);
    argOut += '"';
    for (const char letter : whole) {
        switch (letter) {
            case '"':
                argOut += "\\\"";
                break;
            case '\\':
                argOut += "\\\\";
                break;
            case '\n':
                argOut += "\\n";
                break;
            case '\r':
                argOut += "\\r";
                break;
            case '\t':
                argOut += "\\t";
                break;
            default:
                if (static_cast<unsigned char>(letter) < 0x20) {
                    constexpr char kDigits[] = "0123456789abcdef";
                    argOut += "\\u00";
                    argOut += kDigits[letter >> 4];
                    argOut += kDigits[letter & 15];
                } else {
                    argOut += letter;
                }
        }
    }
    argOut += '"';
}

void WriteReal(std::string& argOut, double argValue) {
    if (!std::isfinite(argValue)) {
        argOut += "null";
        return;
    }
    char text[32];
    const bool whole = argValue == std::trunc(argValue) && std::abs(argValue) < 1e15;
    const auto end = whole ? std::to_chars(text, text + sizeof(text), static_cast<std::int64_t>(argValue))
                           : std::to_chars(text, text + sizeof(text), argValue);
    argOut.append(text, end.ptr);
    // Without a decimal point it would be read as an integer, which may be out of range.
    if (!whole && std::string_view(text, end.ptr).find_first_of(".e") == std::string_view::npos) argOut += ".0";
}

void WriteBreak(std::string& argOut, int argLevel) {
    if (argLevel < 0) return;
    argOut += '\n';
    argOut.append(static_cast<std::size_t>(argLevel) * 2, ' ');
}

// A negative level writes everything on one line.
void WriteValue(std::string& argOut, const Json& argValue, int argLevel) {
    const int inner = argLevel < 0 ? -1 : argLevel + 1;
    if (argValue.IsObject()) {
        argOut += '{';
        bool first = true;
        for (const auto& [name, member] : argValue.Members()) {
            if (!std::exchange(first, false)) argOut += ',';
            WriteBreak(argOut, inner);
            WriteString(argOut, name);
            argOut += inner < 0 ? ":" : ": ";
            WriteValue(argOut, member, inner);
        }
        if (!first) WriteBreak(argOut, argLevel);
        argOut += '}';
    } else if (argValue.IsArray()) {
        argOut += '[';
        bool first = true;
        for (const Json& item : argValue.Items()) {
            if (!std::exchange(first, false)) argOut += ',';
            WriteBreak(argOut, inner);
            WriteValue(argOut, item, inner);
        }
        if (!first) WriteBreak(argOut, argLevel);
        argOut += ']';
    } else if (argValue.IsString()) {
        WriteString(argOut, argValue.AsString());
    } else if (argValue.IsBool()) {
        argOut += argValue.AsBool() ? "true" : "false";
    } else if (argValue.IsInteger()) {
        argOut += std::to_string(argValue.AsInteger());
    } else if (argValue.IsNumber()) {
        WriteReal(argOut, argValue.AsReal());
    } else {
        argOut += "null";
    }
}

// True if the text is nested more deeply than kMaxDepth.
bool NestsTooDeep(std::string_view argText) {
    int depth = 0;
    bool quoted = false;
    for (std::size_t i = 0; i < argText.size(); ++i) {
        const char letter = argText[i];
        if (quoted) {
            if (letter == '\\') ++i;
            if (letter == '"') quoted = false;
        } else if (letter == '"') {
            quoted = true;
        } else if (letter == '{' || letter == '[') {
            if (++depth > kMaxDepth) return true;
        } else if (letter == '}' || letter == ']') {
            --depth;
        }
    }
    return false;
}

}  // namespace

Json::Json(float argValue) : value(0.0) {
    char text[32];
    const auto end = std::to_chars(text, text + sizeof(text), argValue);
    double real = 0.0;
    std::from_chars(text, end.ptr, real);
    value = real;
}

std::optional<Json> Json::Parse(std::string_view argText, std::string* argError) {
    if (NestsTooDeep(argText)) {
        if (argError) *argError = "nested too deeply";
        return std::nullopt;
    }
    json_error_t error;
    const auto load = [&](std::string_view argJson) {
        return json_loadb(argJson.data(), argJson.size(), JSON_DECODE_ANY | JSON_ALLOW_NUL, &error);
    };
    json_t* root = load(argText);
    if (!root) root = load(Mended(argText));
    if (!root) {
        if (argError) {
            *argError =
                "line " + std::to_string(error.line) + ", column " + std::to_string(error.column) + ": " + error.text;
        }
        return std::nullopt;
    }
    Json result = FromJansson(root);
    json_decref(root);
    return result;
}

std::optional<Json> Json::ReadFile(const std::string& argPath, std::string* argError) {
    std::string text;
    if (const FileResult read = files::Read(argPath, text); !read) {
        if (argError) *argError = read.message;
        return std::nullopt;
    }
    std::optional<Json> result = Parse(text, argError);
    if (!result && argError) *argError = argPath + ", " + *argError;
    return result;
}

std::string Json::Write(bool argIndented) const {
    std::string out;
    WriteValue(out, *this, argIndented ? 0 : -1);
    return out;
}

bool Json::AsBool(bool argDefault) const {
    const bool* flag = std::get_if<bool>(&value);
    return flag ? *flag : argDefault;
}

std::int64_t Json::AsInteger(std::int64_t argDefault) const {
    if (const auto* integer = std::get_if<std::int64_t>(&value)) return *integer;
    const double* real = std::get_if<double>(&value);
    return real && std::abs(*real) < 9.2e18 ? static_cast<std::int64_t>(*real) : argDefault;
}

int Json::AsInt(int argDefault) const {
    const std::int64_t integer = AsInteger(argDefault);
    const bool fits = integer >= std::numeric_limits<int>::min() && integer <= std::numeric_limits<int>::max();
    return fits ? static_cast<int>(integer) : argDefault;
}

double Json::AsReal(double argDefault) const {
    if (const double* real = std::get_if<double>(&value)) return *real;
    const auto* integer = std::get_if<std::int64_t>(&value);
    return integer ? static_cast<double>(*integer) : argDefault;
}

const std::string& Json::AsString() const& {
    static const std::string kEmpty;
    const auto* text = std::get_if<std::string>(&value);
    return text ? *text : kEmpty;
}

const Json::Array& Json::Items() const& {
    static const Array kEmpty;
    const auto* items = std::get_if<Array>(&value);
    return items ? *items : kEmpty;
}

const Json::Object& Json::Members() const& {
    static const Object kEmpty;
    const auto* members = std::get_if<Object>(&value);
    return members ? *members : kEmpty;
}

std::vector<std::string> Json::Texts() const {
    std::vector<std::string> texts;
    for (const Json& item : Items()) texts.push_back(item.AsString());
    return texts;
}

const Json* Json::Find(std::string_view argName) const {
    for (const auto& [name, member] : Members()) {
        if (name == argName) return &member;
    }
    return nullptr;
}

const Json& Json::operator[](std::string_view argName) const {
    const Json* member = Find(argName);
    return member ? *member : kNullValue;
}

const Json& Json::operator[](std::size_t argIndex) const {
    return argIndex < Items().size() ? Items()[argIndex] : kNullValue;
}

Json& Json::Set(std::string_view argName, Json argValue) {
    if (!IsObject()) value = Object();
    auto& members = std::get<Object>(value);
    for (auto& [name, member] : members) {
        if (name == argName) {
            member = std::move(argValue);
            return *this;
        }
    }
    members.emplace_back(std::string(argName), std::move(argValue));
    return *this;
}

Json& Json::Add(Json argValue) {
    if (!IsArray()) value = Array();
    std::get<Array>(value).push_back(std::move(argValue));
    return *this;
}

}  // namespace KRT
