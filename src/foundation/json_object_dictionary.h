#pragma once

#include "foundation/date_time.h"
#include "foundation/json.h"
#include "foundation/text_format.h"

#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace KRT::KRTUtil {

// Reads values of a JSON object. If a value is missing or has another type, a getter throws std::runtime_error with the
// reason, or returns the default if argThrowException is false. Types must match exactly: 2.0 is not an integer.
class JSonObjectDictionary {
public:
    explicit JSonObjectDictionary(std::shared_ptr<const Json> argObject) : objectDictionary(std::move(argObject)) {}

    std::vector<std::string> GetKeys() const;
    std::vector<Json> GetValues() const;
    bool ContainsKey(std::string_view argKey) const { return objectDictionary->Find(argKey) != nullptr; }

    // Value is std::int64_t, double, bool, std::string, Json::Array, Json::Object, or Json for any type but null.
    template <typename Value>
    Value TryGetValue(std::string_view argKey, bool argThrowException, Value argDefault = {}) const {
        std::string problem;
        if (const Json* found = Find(argKey, problem)) {
            if (std::optional<Value> value = As<Value>(*found)) return *std::move(value);
            problem = DescribeKinds(argKey, *found, Json(Value()));
        }
        if (argThrowException) throw std::runtime_error(problem);
        return argDefault;
    }

    // An empty list counts as missing, and so does a list with an item of another type.
    template <typename Value>
    std::vector<Value> TryGetList(std::string_view argKey, bool argThrowException,
                                  std::vector<Value> argDefault = {}) const {
        std::vector<Value> list;
        for (const Json& item : TryGetValue<Json::Array>(argKey, argThrowException)) {
            std::optional<Value> value = As<Value>(item);
            if (!value)
                return Refuse(argThrowException, "List for '{0}' has an item of an incorrect type", argKey, argDefault);
            list.push_back(*std::move(value));
        }
        return list.empty() ? Refuse(argThrowException, "List for '{0}' is empty or null", argKey, argDefault) : list;
    }

    int TryGetInt(std::string_view argKey, bool argThrowException, int argDefault = 0) const;  // cut to the low 32 bits
    bool TryGetBool(std::string_view argKey, bool argThrowException, bool argDefault = false) const;
    std::string TryGetString(std::string_view argKey, bool argThrowException, std::string argDefault = {}) const;
    Json TryGetObject(std::string_view argKey, bool argThrowException, Json argDefault = {}) const;
    JSonObjectDictionary TryGetObjectDictionary(std::string_view argKey, bool argThrowException) const;
    DateTime TryGetDate(std::string_view argKey, bool argThrowException, DateTime argDefault = {}) const;  // "3/7/2024"
    std::vector<int> TryGetListOfInt(std::string_view argKey, bool argThrowException,
                                     std::vector<int> argDefault = {}) const;
    std::vector<JSonObjectDictionary> TryGetListOfDictionary(std::string_view argKey, bool argThrowException) const;

private:
    template <typename Value>
    static std::optional<Value> As(const Json& argValue) {
        if constexpr (std::is_same_v<Value, std::int64_t>) {
            if (argValue.IsInteger()) return argValue.AsInteger();
        } else if constexpr (std::is_same_v<Value, double>) {
            if (argValue.IsNumber() && !argValue.IsInteger()) return argValue.AsReal();
        } else if constexpr (std::is_same_v<Value, bool>) {
            if (argValue.IsBool()) return argValue.AsBool();
        } else if constexpr (std::is_same_v<Value, std::string>) {
            if (argValue.IsString()) return argValue.AsString();
        } else if constexpr (std::is_same_v<Value, Json::Array>) {
            if (argValue.IsArray()) return argValue.Items();
        } else if constexpr (std::is_same_v<Value, Json::Object>) {
            if (argValue.IsObject()) return argValue.Members();
        } else {
            if (!argValue.IsNull()) return argValue;
        }
        return std::nullopt;
    }

    template <typename List>
    static List Refuse(bool argThrowException, std::string_view argReason, std::string_view argKey,
                       const List& argDefault) {
        if (argThrowException) throw std::runtime_error(text::Format(argReason, argKey));
        return argDefault;
    }

    const Json* Find(std::string_view argKey, std::string& argProblem) const;
    static std::string DescribeKinds(std::string_view argKey, const Json& argFound, const Json& argWanted);

    std::shared_ptr<const Json> objectDictionary;
};

// Returns null if argText is not a JSON object.
std::optional<JSonObjectDictionary> DeserializeJSonStringToDictionary(std::string_view argText);

}  // namespace KRT::KRTUtil
