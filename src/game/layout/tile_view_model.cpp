#include "game/layout/tile_view_model.h"

#include "foundation/logger.h"

#include <cmath>

namespace Tessaron {

namespace {

constexpr const char* MAJOR_VALUE_KEY = "Major";
constexpr const char* MINOR_VALUE_KEY = "Minor";
constexpr const char* BOUNDS_X = "X";
constexpr const char* BOUNDS_Y = "Y";
constexpr const char* BOUNDS_WIDTH = "W";
constexpr const char* BOUNDS_HEIGHT = "H";
constexpr const char* TILE_ROTATION = "R";

// Returns true if the position consists of whole cells of the grid, and the size fits the rotation.
bool IsPossible(const TilePosition& argPosition) {
    const auto isOnGrid = [](float argValue) {
        return std::abs(argValue) <= SharedConsts::maxConceivableNeededSize && argValue == std::trunc(argValue);
    };
    const Rect& bounds = argPosition.bounds;
    return isOnGrid(bounds.x) && isOnGrid(bounds.y) &&
           TilePosition::BasedOnBottomLeft({static_cast<int>(bounds.x), static_cast<int>(bounds.y)},
                                           argPosition.rotation) == argPosition;
}

}  // namespace

void TileViewModel::SaveData(Json& argData) const {
    argData.Set(MAJOR_VALUE_KEY, model->majorValue);
    argData.Set(MINOR_VALUE_KEY, model->minorValue);
    argData.Set(BOUNDS_X, position.bounds.x);
    argData.Set(BOUNDS_Y, position.bounds.y);
    argData.Set(BOUNDS_WIDTH, position.bounds.width);
    argData.Set(BOUNDS_HEIGHT, position.bounds.height);
    argData.Set(TILE_ROTATION, static_cast<int>(position.rotation));
}

bool TileViewModel::LoadData(const Json& argData) {
    if (!argData.IsObject()) {
        KRTLogger::LogError("Null data dictionary.");
        return false;
    }
    if (argData[MAJOR_VALUE_KEY].AsInt(-1) != model->majorValue ||
        argData[MINOR_VALUE_KEY].AsInt(-1) != model->minorValue) {
        KRTLogger::LogError("Saved tile value data does not match the values on this TileModel.");
        return false;
    }
    const int degrees = argData[TILE_ROTATION].AsInt(-1);
    const TilePosition saved = {{argData[BOUNDS_X].AsFloat(), argData[BOUNDS_Y].AsFloat(),
                                 argData[BOUNDS_WIDTH].AsFloat(), argData[BOUNDS_HEIGHT].AsFloat()},
                                static_cast<TileRotation>(degrees)};
    const bool isTurned = degrees == 0 || degrees == 90 || degrees == 180 || degrees == 270;
    if (!isTurned || !IsPossible(saved)) {
        KRTLogger::LogErrorFormat("Saved place of tile {0} is not on the board.", model->ToString());
        return false;
    }
    position = saved;
    return true;
}

}  // namespace Tessaron
