#pragma once

#include "foundation/json.h"
#include "game/model/game_types.h"
#include "game/model/model_logger.h"

#include <algorithm>
#include <array>
#include <concepts>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Tessaron {

class TileModel;

// Types that can be saved to a JSON object and loaded from it. If LoadData returns false, the object is incomplete and
// must not be used.
template <typename T>
concept ISaveable = requires(const T& argSaveable, Json& argData) {
    argSaveable.SaveData(argData);
};
template <typename T>
concept ILoadable = requires(T& argLoadable, const Json& argData) {
    { argLoadable.LoadData(argData) } -> std::same_as<bool>;
};

// The result of reading, or an error message.
template <typename Result>
struct DeserializationResult {
    static DeserializationResult Success(Result argResult) { return {std::move(argResult), true, {}}; }
    static DeserializationResult Failure(std::string argMessage) { return {{}, false, std::move(argMessage)}; }

    Result result;
    bool wasSuccessful = false;
    std::string errorMessage;
};

// The values of an enumeration that are valid in saved games, in ascending order.
template <typename Enum>
struct SavedEnum;
template <>
struct SavedEnum<GameType> {
    static constexpr std::string_view name = "GameType";
    static constexpr std::array values = kGameTypes;
};
template <>
struct SavedEnum<PlayerCount> {
    static constexpr std::string_view name = "PlayerCount";
    static constexpr std::array values{PlayerCount::Two, PlayerCount::Four};
};
template <>
struct SavedEnum<PlayerType> {
    static constexpr std::string_view name = "PlayerType";
    static constexpr std::array values{PlayerType::AI, PlayerType::Human};
};
template <>
struct SavedEnum<AttachmentID> {
    static constexpr std::string_view name = "AttachmentID";
    static constexpr std::array values{AttachmentID::Major, AttachmentID::Minor, AttachmentID::Bonus1,
                                       AttachmentID::Bonus2};
};

template <typename Enum>
constexpr bool IsSavedValue(Enum argValue) {
    return std::ranges::find(SavedEnum<Enum>::values, argValue) != SavedEnum<Enum>::values.end();
}

namespace SerializationExtensions {

template <ISaveable Saveable>
Json SaveData(const Saveable& argSaveable) {
    try {
        Json data = Json::MakeObject();
        argSaveable.SaveData(data);
        return data;
    } catch (const std::exception& exception) {
        ModelLogger::LogExceptionWithDetails("SerializationExtensions.SaveData", "Exception while saving data",
                                             exception);
        return Json::MakeObject();
    }
}

template <ISaveable Saveable>
std::string SaveDataToJson(const Saveable& argSaveable) {
    try {
        return SaveData(argSaveable).Write();
    } catch (const std::exception& exception) {
        ModelLogger::LogExceptionWithDetails("SerializationExtensions.SaveDataToJson",
                                             "Exception while serializing data to JSON", exception);
        return {};
    }
}

DeserializationResult<Json> ReadObject(std::string_view argText);

template <ILoadable Loadable>
bool LoadDataFromJson(Loadable& argLoadable, std::string_view argText) {
    try {
        const DeserializationResult<Json> read = ReadObject(argText);
        if (read.wasSuccessful) return argLoadable.LoadData(read.result);
        ModelLogger::LogError(read.errorMessage);
        return false;
    } catch (const std::exception& exception) {
        ModelLogger::LogExceptionWithDetails("SerializationExtensions.LoadDataFromJson",
                                             text::Format("Exception while deserializing JSON string: {0}", argText),
                                             exception);
        return false;
    }
}

Json SaveTileModelCollectionData(std::span<TileModel* const> argTiles);
// Returns the tiles of argGameTiles that are listed in argData. Logs an error and returns nullopt if one is missing
// from argGameTiles or listed twice.
std::optional<std::vector<TileModel*>> LoadTileModelCollectionData(const Json& argData,
                                                                   std::span<TileModel* const> argGameTiles);

// These return the value of a key, or the default if the key is missing. If the value cannot be converted, they log an
// error and return the default.
bool GetBoolValue(const Json& argData, std::string_view argKey, bool argDefault);
int GetIntValue(const Json& argData, std::string_view argKey, int argDefault);
float GetFloatValue(const Json& argData, std::string_view argKey, float argDefault);
std::string GetStringValue(const Json& argData, std::string_view argKey, std::string argDefault);
const Json& GetDictionaryValue(const Json& argData, std::string_view argKey);  // a null value if it is no object
const Json& GetListValue(const Json& argData, std::string_view argKey);        // a null value if it is no list

std::optional<int> GetEnumNumber(const Json& argData, std::string_view argKey);

// Without argDefault, the default is the lowest value of the enumeration.
template <typename Enum>
Enum GetEnumValue(const Json& argData, std::string_view argKey, Enum argDefault = SavedEnum<Enum>::values.front()) {
    const std::optional<int> number = GetEnumNumber(argData, argKey);
    if (!number) return argDefault;
    if (const Enum value = static_cast<Enum>(*number); IsSavedValue(value)) return value;
    ModelLogger::LogErrorFormat("Unable to convert {0} to enum of type {1}. Returning default value.", *number,
                                SavedEnum<Enum>::name);
    return argDefault;
}

}  // namespace SerializationExtensions

}  // namespace Tessaron
