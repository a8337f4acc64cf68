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

// A JSON tree as a value. Objects keep the order in which members were first written; numbers written without a point
// are integers. Reading never throws: what is missing or of another kind reads as the default.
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
    Json(float argValue);  // the shortest real that reads back as this float
    Json(const char* argValue) : value(std::string(argValue)) {}
    Json(std::string_view argValue) : value(std::string(argValue)) {}
    Json(std::string argValue) : value(std::move(argValue)) {}
    Json(Array argValue) : value(std::move(argValue)) {}
    Json(Object argValue) : value(std::move(argValue)) {}

    static Json MakeArray() { return Json(Array()); }
    static Json MakeObject() { return Json(Object()); }

    // None for text that is no JSON; argError then names line, column and what is wrong.
    static std::optional<Json> Parse(std::string_view argText, std::string* argError = nullptr);
    static std::optional<Json> ReadFile(const std::string& argPath, std::string* argError = nullptr);

    // On one line, or indented by two blanks a level. Whole reals are written without a point.
    std::string Write(bool argIndented = false) const;

    bool IsNull() const { return std::holds_alternative<std::monostate>(value); }
    bool IsBool() const { return std::holds_alternative<bool>(value); }
    bool IsInteger() const { return std::holds_alternative<std::int64_t>(value); }
    bool IsNumber() const { return IsInteger() || std::holds_alternative<double>(value); }
    bool IsString() const { return std::holds_alternative<std::string>(value); }
    bool IsArray() const { return std::holds_alternative<Array>(value); }
    bool IsObject() const { return std::holds_alternative<Object>(value); }

    bool AsBool(bool argDefault = false) const;
    std::int64_t AsInteger(std::int64_t argDefault = 0) const;  // reals are cut; out of range is the default
    int AsInt(int argDefault = 0) const;                        // likewise
    double AsReal(double argDefault = 0.0) const;
    float AsFloat(float argDefault = 0.0f) const { return static_cast<float>(AsReal(argDefault)); }
    // Empty for anything else. From a value that a call returned they come whole, so that a loop may hold them.
    const std::string& AsString() const&;
    const Array& Items() const&;
    const Object& Members() const&;
    std::string AsString() && { return std::as_const(*this).AsString(); }
    Array Items() && { return std::as_const(*this).Items(); }
    Object Members() && { return std::as_const(*this).Members(); }
    std::vector<std::string> Texts() const;  // of its items, in their order

    // A member of an object or an item of an array; a null value where there is none.
    const Json& operator[](std::string_view argName) const;
    const Json& operator[](const char* argName) const { return (*this)[std::string_view(argName)]; }
    const Json& operator[](std::size_t argIndex) const;
    const Json* Find(std::string_view argName) const;
    std::size_t Size() const { return IsArray() ? Items().size() : Members().size(); }

    // Turn a null value into an object or array, replace in place, append at the end.
    Json& Set(std::string_view argName, Json argValue);
    Json& Add(Json argValue);

    bool operator==(const Json&) const = default;

private:
    std::variant<std::monostate, bool, std::int64_t, double, std::string, Array, Object> value;
};

}  // namespace KRT
