#include "game/model/serialization_extensions.h"

#include "game/model/tile_model.h"
#include "platform/base/plain_text.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Tessaron::SerializationExtensions {

namespace {

const Json kNone;

// Converts numbers, booleans and texts that contain a number.
std::optional<double> ToNumber(const Json& argValue) {
    if (argValue.IsNumber()) return argValue.AsReal();
    if (argValue.IsBool()) return argValue.AsBool() ? 1.0 : 0.0;
    double number = 0.0;
    const bool isRead = plain_text::ReadNumber(plain_text::Trim(argValue.AsString()), number);
    return isRead ? std::optional(number) : std::nullopt;
}

std::optional<int> ToInt(const Json& argValue) {
    const std::optional<double> number = ToNumber(argValue);
    if (!number) return std::nullopt;
    const double whole = std::nearbyint(*number);
    if (argValue.IsString() && whole != *number) return std::nullopt;
    const bool fits = whole >= std::numeric_limits<int>::min() && whole <= std::numeric_limits<int>::max();
    return fits ? std::optional(static_cast<int>(whole)) : std::nullopt;
}

std::optional<bool> ToBool(const Json& argValue) {
    if (argValue.IsBool()) return argValue.AsBool();
    if (argValue.IsNumber()) return argValue.AsReal() != 0.0;
    const std::string_view word = plain_text::Trim(argValue.AsString());
    if (plain_text::EqualsIgnoreCase(word, "true")) return true;
    return plain_text::EqualsIgnoreCase(word, "false") ? std::optional(false) : std::nullopt;
}

void LogConversion(const Json& argValue, std::string_view argType) {
    ModelLogger::LogErrorFormat("Attempting to convert {0} to {1} failed with exception: {2}", argValue.Write(),
                                argType, "invalid value");
}

template <typename Value, typename Convert>
std::optional<Value> Get(const Json& argData, std::string_view argKey, std::string_view argType, Convert argConvert) {
    const Json* value = argData.Find(argKey);
    if (!value) return std::nullopt;
    std::optional<Value> converted = argConvert(*value);
    if (!converted) LogConversion(*value, argType);
    return converted;
}

}  // namespace

DeserializationResult<Json> ReadObject(std::string_view argText) {
    using Result = DeserializationResult<Json>;
    if (argText.empty()) return Result::Failure("Attempting to load data from a null JSON string.");
    std::string error;
    std::optional<Json> data = Json::Parse(argText, &error);
    if (!data) throw std::runtime_error(error);
    if (data->IsNull()) return Result::Failure("JSON string was deserialized into a null object.");
    if (!data->IsObject()) {
        return Result::Failure("JSON object could not be cast into Dictionary<string, object>.");
    }
    return Result::Success(std::move(*data));
}

Json SaveTileModelCollectionData(std::span<TileModel* const> argTiles) {
    Json tiles = Json::MakeArray();
    for (const TileModel* tile : argTiles) tiles.Add(SaveData(*tile));
    Json data;
    data.Set("Tiles", std::move(tiles));
    return data;
}

std::optional<std::vector<TileModel*>> LoadTileModelCollectionData(const Json& argData,
                                                                   std::span<TileModel* const> argGameTiles) {
    if (!argData.IsObject()) {
        ModelLogger::LogError("Null data dictionary.");
        return std::nullopt;
    }
    const Json& saved = GetListValue(argData, "Tiles");
    if (!saved.IsArray()) {
        ModelLogger::LogError("Failed to load collection of tiles.");
        return std::nullopt;
    }
    std::vector<TileModel*> tiles;
    for (const Json& item : saved.Items()) {
        TileModel* tile = TileModel::LoadTileModelFromData(item, argGameTiles);
        if (!tile || std::ranges::find(tiles, tile) != tiles.end()) {
            ModelLogger::LogError("Failed to load TileModel data.");
            return std::nullopt;
        }
        tiles.push_back(tile);
    }
    return tiles;
}

bool GetBoolValue(const Json& argData, std::string_view argKey, bool argDefault) {
    return Get<bool>(argData, argKey, "bool", ToBool).value_or(argDefault);
}

int GetIntValue(const Json& argData, std::string_view argKey, int argDefault) {
    return Get<int>(argData, argKey, "int", ToInt).value_or(argDefault);
}

float GetFloatValue(const Json& argData, std::string_view argKey, float argDefault) {
    return static_cast<float>(Get<double>(argData, argKey, "float", ToNumber).value_or(argDefault));
}

std::string GetStringValue(const Json& argData, std::string_view argKey, std::string argDefault) {
    const auto toText = [](const Json& value) {
        return value.IsString() ? std::optional(value.AsString()) : std::nullopt;
    };
    return Get<std::string>(argData, argKey, "string", toText).value_or(std::move(argDefault));
}

const Json& GetDictionaryValue(const Json& argData, std::string_view argKey) {
    const Json& value = argData[argKey];
    return value.IsObject() ? value : kNone;
}

const Json& GetListValue(const Json& argData, std::string_view argKey) {
    const Json& value = argData[argKey];
    return value.IsArray() ? value : kNone;
}

std::optional<int> GetEnumNumber(const Json& argData, std::string_view argKey) {
    return Get<int>(argData, argKey, "enum", ToInt);
}

}  // namespace Tessaron::SerializationExtensions
