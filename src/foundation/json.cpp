#include "foundation/json.h"

#include "platform/files/files.h"

#include <jansson.h>

#include <charconv>
#include <cmath>
#include <limits>

namespace KRT {

namespace {

// Deep enough for every file of ours, and far from the end of the stack.
constexpr int kDeepest = 256;

const Json kNothing;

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

void WriteString(std::string& argOut, std::string_view argText) {
    argOut += '"';
    for (const char letter : argText) {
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

// Does this text nest deeper than we would ever write?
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
            if (++depth > kDeepest) return true;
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
    json_t* root = json_loadb(argText.data(), argText.size(), JSON_DECODE_ANY | JSON_ALLOW_NUL, &error);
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

const std::string& Json::AsString() const {
    static const std::string kEmpty;
    const auto* text = std::get_if<std::string>(&value);
    return text ? *text : kEmpty;
}

const Json::Array& Json::Items() const {
    static const Array kEmpty;
    const auto* items = std::get_if<Array>(&value);
    return items ? *items : kEmpty;
}

const Json::Object& Json::Members() const {
    static const Object kEmpty;
    const auto* members = std::get_if<Object>(&value);
    return members ? *members : kEmpty;
}

const Json* Json::Find(std::string_view argName) const {
    for (const auto& [name, member] : Members()) {
        if (name == argName) return &member;
    }
    return nullptr;
}

const Json& Json::operator[](std::string_view argName) const {
    const Json* member = Find(argName);
    return member ? *member : kNothing;
}

const Json& Json::operator[](std::size_t argIndex) const {
    return argIndex < Items().size() ? Items()[argIndex] : kNothing;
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
