#include "foundation/json_object_dictionary.h"

#include "foundation/date_functions.h"

namespace KRT::KRTUtil {

namespace {

std::string_view NameOfKind(const Json& argValue) {
    if (argValue.IsObject()) return "Dictionary";
    if (argValue.IsArray()) return "List";
    if (argValue.IsString()) return "String";
    if (argValue.IsBool()) return "Boolean";
    if (argValue.IsInteger()) return "Int64";
    return argValue.IsNumber() ? "Double" : "Null";
}

int LowBits(std::int64_t argNumber) {
    return static_cast<int>(static_cast<std::uint32_t>(argNumber));
}

}  // namespace

std::vector<std::string> JSonObjectDictionary::GetKeys() const {
    std::vector<std::string> keys;
    for (const auto& [key, value] : objectDictionary->Members()) keys.push_back(key);
    return keys;
}

std::vector<Json> JSonObjectDictionary::GetValues() const {
    std::vector<Json> values;
    for (const auto& [key, value] : objectDictionary->Members()) values.push_back(value);
    return values;
}

int JSonObjectDictionary::TryGetInt(std::string_view argKey, bool argThrowException, int argDefault) const {
    return LowBits(TryGetValue<std::int64_t>(argKey, argThrowException, argDefault));
}

bool JSonObjectDictionary::TryGetBool(std::string_view argKey, bool argThrowException, bool argDefault) const {
    return TryGetValue<bool>(argKey, argThrowException, argDefault);
}

std::string JSonObjectDictionary::TryGetString(std::string_view argKey, bool argThrowException,
                                               std::string argDefault) const {
    return TryGetValue<std::string>(argKey, argThrowException, std::move(argDefault));
}

Json JSonObjectDictionary::TryGetObject(std::string_view argKey, bool argThrowException, Json argDefault) const {
    return TryGetValue<Json>(argKey, argThrowException, std::move(argDefault));
}

JSonObjectDictionary JSonObjectDictionary::TryGetObjectDictionary(std::string_view argKey,
                                                                  bool argThrowException) const {
    return JSonObjectDictionary(std::make_shared<Json>(TryGetValue<Json::Object>(argKey, argThrowException)));
}

std::vector<int> JSonObjectDictionary::TryGetListOfInt(std::string_view argKey, bool argThrowException,
                                                       std::vector<int> argDefault) const {
    const auto numbers = TryGetList<std::int64_t>(argKey, argThrowException, {argDefault.begin(), argDefault.end()});
    std::vector<int> list;
    for (const std::int64_t number : numbers) list.push_back(LowBits(number));
    return list;
}

std::vector<JSonObjectDictionary> JSonObjectDictionary::TryGetListOfDictionary(std::string_view argKey,
                                                                               bool argThrowException) const {
    std::vector<JSonObjectDictionary> list;
    for (Json::Object& object : TryGetList<Json::Object>(argKey, argThrowException)) {
        list.emplace_back(std::make_shared<Json>(std::move(object)));
    }
    return list;
}

DateTime JSonObjectDictionary::TryGetDate(std::string_view argKey, bool argThrowException, DateTime argDefault) const {
    const std::string defaultText =
        text::Format("{0:00}/{1:00}/{2:0000}", argDefault.Month(), argDefault.Day(), argDefault.Year());
    const std::string date = TryGetString(argKey, argThrowException, defaultText);
    if (date.empty()) return Refuse(argThrowException, "Date string for '{0}' is empty or null", argKey, argDefault);
    const DateTime read = DateFromMonthDayYearString(date);
    if (read != DateTime::kMinValue) return read;
    return Refuse(argThrowException, "Date string not in correct format for key '{0}'", argKey, argDefault);
}

const Json* JSonObjectDictionary::Find(std::string_view argKey, std::string& argProblem) const {
    if (argKey.empty()) {
        argProblem = "Null or empty key used";
        return nullptr;
    }
    const Json* found = objectDictionary->Find(argKey);
    if (!found) argProblem = text::Format("Key '{0}' is not in dictionary", argKey);
    return found;
}

std::string JSonObjectDictionary::DescribeKinds(std::string_view argKey, const Json& argFound, const Json& argWanted) {
    const std::string_view wanted = argWanted.IsNull() ? "Object" : NameOfKind(argWanted);
    return text::Format("Dictionary value for '{0}' is of type '{1}', not of type '{2}'", argKey, NameOfKind(argFound),
                        wanted);
}

std::optional<JSonObjectDictionary> DeserializeJSonStringToDictionary(std::string_view argText) {
    std::optional<Json> tree = Json::Parse(argText);
    if (!tree || !tree->IsObject()) return std::nullopt;
    return JSonObjectDictionary(std::make_shared<Json>(*std::move(tree)));
}

}  // namespace KRT::KRTUtil
