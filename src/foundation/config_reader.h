#pragma once

#include "foundation/json.h"
#include "platform/base/vectors.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace KRT {

// Reads one object of a configuration file, field by field. A field that is missing keeps the value it has; one that is
// of another kind, or that nobody asked for, is an error. The first error stays and names file and field:
// "bots.json: levels.2.playDoubles.ruleWeight: a whole number is expected".
//
//   std::string error = ReadConfigFile(path, [&](ConfigReader& argFile) { argFile.Read("ruleWeight", weight); });
class ConfigReader {
public:
    ConfigReader(const Json& argValue, std::string argPlace, std::string& argError);
    ConfigReader(const ConfigReader&) = delete;
    ~ConfigReader();  // looks for fields that nobody asked for

    void Read(std::string_view argName, bool& argResult);
    void Read(std::string_view argName, int& argResult);
    void Read(std::string_view argName, float& argResult);
    void Read(std::string_view argName, std::string& argResult);
    void Read(std::string_view argName, Color& argResult);  // "#FFD36B", or with its alpha "#FFD36B80"

    // One of several names: Read("gameType", type, {{"Draw", GameType::Draw}, {"AllFives", GameType::AllFives}})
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
    ConfigReader Object(std::string_view argName);  // empty where it is missing
    const Json& Take(std::string_view argName);     // for a form of its own; null where it is missing

    // Calls argRead(ConfigReader&) for every object of a list.
    template <typename Read>
    void ForEach(std::string_view argName, Read argRead) {
        const Json& items = List(argName);
        for (std::size_t i = 0; i < items.Size(); ++i) {
            ConfigReader item(items[i], PlaceOf(argName) + "." + std::to_string(i), error);
            argRead(item);
        }
    }

    // For what only the caller can judge.
    void Refuse(std::string_view argName, std::string_view argReason);

private:
    const Json& List(std::string_view argName);
    std::string PlaceOf(std::string_view argName) const;

    const Json& value;
    std::string place;
    std::string& error;
    std::vector<std::string_view> taken;
};

// Calls argRead(ConfigReader&) with the file's object and answers what is wrong with it, empty where all is well.
template <typename Read>
std::string ReadConfigFile(const std::string& argPath, Read argRead) {
    std::string error;
    if (const std::optional<Json> tree = Json::ReadFile(argPath, &error)) {
        ConfigReader reader(*tree, argPath.substr(argPath.find_last_of('/') + 1), error);
        argRead(reader);
    }
    return error;
}

// The same for a configuration that is replaced whole, by argRead(ConfigReader&, Config&), and where anything is wrong
// stays as it is.
template <typename Config, typename Read>
std::string ReadConfigFile(const std::string& argPath, Config& argConfig, Read argRead) {
    Config read;
    std::string error = ReadConfigFile(argPath, [&](ConfigReader& argFile) { argRead(argFile, read); });
    if (error.empty()) argConfig = std::move(read);
    return error;
}

// Takes what one of these has answered. A fault goes to the log, with what the game lacks because of it, and the game
// goes on; true where there is none.
//
//   IsConfigSound(lessons.ReadFile(path), "There are no lessons");
bool IsConfigSound(const std::string& argError, std::string_view argLack = {});

}  // namespace KRT
