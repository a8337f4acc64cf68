#pragma once

#include "foundation/json.h"
#include "platform/base/vectors.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace KRT {

// Reads one object of a configuration file, field by field. If a field is missing, the variable keeps its value. A
// field of the wrong type is an error, and so is a field that is never read. Only the first error is kept, with the
// names of the file and the field: "bots.json: levels.2.playDoubles.ruleWeight: a whole number is expected".
//
//   std::string error = ReadConfigFile(path, [&](ConfigReader& argFile) { argFile.Read("ruleWeight", weight); });
class ConfigReader {
public:
    ConfigReader(const Json& argValue, std::string argPlace, std::string& argError);
    ConfigReader(const ConfigReader&) = delete;
    ~ConfigReader();  // reports fields that were never read

    void Read(std::string_view argName, bool& argResult);
    void Read(std::string_view argName, int& argResult);
    void Read(std::string_view argName, float& argResult);
    void Read(std::string_view argName, std::string& argResult);
    void Read(std::string_view argName, Color& argResult);  // "#FFD36B", or "#FFD36B80" with alpha

    // Reads one of the given names and stores the value that belongs to it:
    //
    //   argFile.Read("gameType", type, {{"Draw", GameType::Draw}, {"AllFives", GameType::AllFives}});
    template <typename Value>
    void Read(std::string_view argName, Value& argResult,
              std::initializer_list<std::pair<std::string_view, Value>> argChoices) {
        std::string name;
        Read(argName, name);
        for (const auto& [choice, value] : argChoices) {
            if (choice == name) {
                argResult = value;
                return;
            }
        }
        if (Has(argName)) Refuse(argName, "\"" + name + "\" is not known");
    }

    bool Has(std::string_view argName) const { return value.Find(argName) != nullptr; }
    ConfigReader Object(std::string_view argName);  // empty if the field is missing
    const Json& Take(std::string_view argName);     // the field's JSON value; null if it is missing

    // Calls argRead(ConfigReader&) for every object of a list.
    template <typename Read>
    void ForEach(std::string_view argName, Read argRead) {
        const Json& items = List(argName);
        for (std::size_t i = 0; i < items.Size(); ++i) {
            ConfigReader item(items[i], PlaceOf(argName) + "." + std::to_string(i), error);
            argRead(item);
        }
    }

    // Reports an error that the caller found in a field.
    void Refuse(std::string_view argName, std::string_view argReason);

private:
    const Json& List(std::string_view argName);
    std::string PlaceOf(std::string_view argName) const;

    const Json& value;
    std::string place;
    std::string& error;
    std::vector<std::string_view> taken;
};

// Reads a JSON file and calls argRead(ConfigReader&) with its root object. Returns the first error, or an empty text.
template <typename Read>
std::string ReadConfigFile(const std::string& argPath, Read argRead) {
    std::string error;
    if (const std::optional<Json> tree = Json::ReadFile(argPath, &error)) {
        ConfigReader reader(*tree, argPath.substr(argPath.find_last_of('/') + 1), error);
        argRead(reader);
    }
    return error;
}

// Reads a whole configuration with argRead(ConfigReader&, Config&). Replaces argConfig only if there is no error.
template <typename Config, typename Read>
std::string ReadConfigFile(const std::string& argPath, Config& argConfig, Read argRead) {
    Config read;
    std::string error = ReadConfigFile(argPath, [&](ConfigReader& argFile) { argRead(argFile, read); });
    if (error.empty()) argConfig = std::move(read);
    return error;
}

// Returns true if argError, the result of ReadConfigFile, is empty. Otherwise logs it, after argEffect, which describes
// the consequence for the game.
//
//   CheckConfig(lessons.ReadFile(path), "There are no lessons");
bool CheckConfig(const std::string& argError, std::string_view argEffect = {});

}  // namespace KRT
