#pragma once

#include "platform/base/families.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace KRT {

// A JSON value. Objects keep the order in which members were added. Numbers without a decimal point or exponent are
// integers. Getters never throw: a missing value, or one of another type, is returned as the default.
class Json {
public:
    using Array = std::vector<Json>;
    using Member = std::pair<std::string, Json>;
    using Object = std::vector<Member>;

    Json() = default;  // null
    Json(std::nullptr_t) {}
    Json(bool argValue) : value(argValue) {}
    Json(int argValue) : value(static_cast<std::int64_t>(argValue)) {}
    Json(std::int64_t argValue) : value(argValue) {}
    Json(double argValue) : value(argValue) {}
    Json(float argValue);  // takes the shortest decimal form: 0.1f becomes 0.1
    Json(const char* argValue) : value(std::string(argValue)) {}
    Json(std::string_view argValue) : value(std::string(argValue)) {}
    Json(std::string argValue) : value(std::move(argValue)) {}
    Json(Array argValue) : value(std::move(argValue)) {}
    Json(Object argValue) : value(std::move(argValue)) {}

    static Json MakeArray() { return Json(Array()); }
    static Json MakeObject() { return Json(Object()); }

    // Both return null if the text is not valid JSON, and ReadFile also if the file cannot be read. They then set
    // argError to the reason, with the line and the column of a syntax error.
    static std::optional<Json> Parse(std::string_view argText, std::string* argError = nullptr);
    static std::optional<Json> ReadFile(const std::string& argPath, std::string* argError = nullptr);

    // Writes everything on one line, or indented by two spaces per level. Real numbers without a fraction are written
    // like integers if they are below 1e15.
    std::string Write(bool argIndented = false) const;

    bool IsNull() const { return std::holds_alternative<std::monostate>(value); }
    bool IsBool() const { return std::holds_alternative<bool>(value); }
    bool IsInteger() const { return std::holds_alternative<std::int64_t>(value); }
    bool IsNumber() const { return IsInteger() || std::holds_alternative<double>(value); }
    bool IsString() const { return std::holds_alternative<std::string>(value); }
    bool IsArray() const { return std::holds_alternative<Array>(value); }
    bool IsObject() const { return std::holds_alternative<Object>(value); }

    bool AsBool(bool argDefault = false) const;
    std::int64_t AsInteger(std::int64_t argDefault = 0) const;  // truncates real numbers; argDefault if out of range
    int AsInt(int argDefault = 0) const;                        // likewise
    double AsReal(double argDefault = 0.0) const;
    float AsFloat(float argDefault = 0.0f) const { return static_cast<float>(AsReal(argDefault)); }
    // These return an empty value for any other type. Called on a temporary, they return a copy, so that a range-based
    // for loop can use it.
    const std::string& AsString() const&;
    const Array& Items() const&;
    const Object& Members() const&;
    std::string AsString() && { return std::as_const(*this).AsString(); }
    Array Items() && { return std::as_const(*this).Items(); }
    Object Members() && { return std::as_const(*this).Members(); }
    std::vector<std::string> Texts() const;  // the items as texts

    // Return a member of an object or an item of an array, or a null value if there is none.
    const Json& operator[](std::string_view argName) const;
    const Json& operator[](const char* argName) const { return (*this)[std::string_view(argName)]; }
    const Json& operator[](std::size_t argIndex) const;
    const Json* Find(std::string_view argName) const;
    std::size_t Size() const { return IsArray() ? Items().size() : Members().size(); }

    // Set adds or replaces a member, Add appends an item. A value of another type is replaced by an object or array
    // first.
    Json& Set(std::string_view argName, Json argValue);
    Json& Add(Json argValue);

    bool operator==(const Json&) const = default;

private:
    std::variant<std::monostate, bool, std::int64_t, double, std::string, Array, Object> value;
};

}  // namespace KRT
