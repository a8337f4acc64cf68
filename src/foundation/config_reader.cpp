#include "foundation/config_reader.h"

#include "foundation/logger.h"
#include "platform/base/plain_text.h"

#include <algorithm>
#include <limits>

namespace KRT {

namespace {

const Json kNoMember;

}  // namespace

ConfigReader::ConfigReader(const Json& argValue, std::string argPlace, std::string& argError)
    : value(argValue), place(std::move(argPlace)), error(argError) {
    if (!value.IsObject() && !value.IsNull() && error.empty()) error = place + ": an object is expected";
}

ConfigReader::~ConfigReader() {
    for (const auto& [name, member] : value.Members()) {
        if (std::ranges::find(taken, name) == taken.end()) Refuse(name, "this field is not known");
    }
}

void ConfigReader::Read(std::string_view argName, bool& argResult) {
    const Json& found = Take(argName);
    if (found.IsBool()) {
        argResult = found.AsBool();
    } else if (Has(argName)) {
        Refuse(argName, "true or false is expected");
    }
}

void ConfigReader::Read(std::string_view argName, int& argResult) {
    const Json& found = Take(argName);
    const std::int64_t number = found.AsInteger();
    const bool fits = number >= std::numeric_limits<int>::min() && number <= std::numeric_limits<int>::max();
    if (found.IsInteger() && fits) {
        argResult = static_cast<int>(number);
    } else if (Has(argName)) {
        Refuse(argName, "a whole number is expected");
    }
}

void ConfigReader::Read(std::string_view argName, float& argResult) {
    const Json& found = Take(argName);
    if (found.IsNumber()) {
        argResult = found.AsFloat();
    } else if (Has(argName)) {
        Refuse(argName, "a number is expected");
    }
}

void ConfigReader::Read(std::string_view argName, std::string& argResult) {
    const Json& found = Take(argName);
    if (found.IsString()) {
        argResult = found.AsString();
    } else if (Has(argName)) {
        Refuse(argName, "a text is expected");
    }
}

void ConfigReader::Read(std::string_view argName, Color& argResult) {
    if (!plain_text::ReadColor(Take(argName).AsString(), argResult) && Has(argName)) {
        Refuse(argName, "a colour like #FFD36B is expected");
    }
}

ConfigReader ConfigReader::Object(std::string_view argName) {
    return ConfigReader(Take(argName), PlaceOf(argName), error);
}

const Json& ConfigReader::List(std::string_view argName) {
    const Json& found = Take(argName);
    if (found.IsArray()) return found;
    if (Has(argName)) Refuse(argName, "a list is expected");
    return kNoMember;
}

void ConfigReader::Refuse(std::string_view argName, std::string_view argReason) {
    if (error.empty()) error = PlaceOf(argName) + ": " + std::string(argReason);
}

const Json& ConfigReader::Take(std::string_view argName) {
    for (const auto& [name, member] : value.Members()) {
        if (name != argName) continue;
        taken.push_back(name);
        return member;
    }
    return kNoMember;
}

std::string ConfigReader::PlaceOf(std::string_view argName) const {
    return place + (place.ends_with(".json") ? ": " : ".") + std::string(argName);
}

bool CheckConfig(const std::string& argError, std::string_view argEffect) {
    if (argError.empty()) return true;
    KRTLogger::LogError(argEffect.empty() ? argError : text::Format("{0}: {1}", argEffect, argError));
    return false;
}

}  // namespace KRT
