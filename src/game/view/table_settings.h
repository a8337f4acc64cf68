#pragma once

#include "game/view/playfield_settings.h"
#include "platform/base/curve.h"
#include "platform/base/vectors.h"

#include <string>
#include <vector>

namespace Tessaron {

// Colours, light and shadows of the table.
struct GameViewSettings {
    Color tileDimColor;
    Color tileHintOutlineColorStart, tileHintOutlineColorEnd;
    Color tileHintBodyColorStart, tileHintBodyColorEnd;
    Curve manualHintTileHighlightCurve, autoHintTileHighlightCurve;  // from 0 to 1 and back

    Color tileIndicatorColor;
    Color tileIndicatorSelectedColor, tileIndicatorNotSelectedColor;  // of the outline

    Color scoringAssistanceNoPointColor, scoringAssistanceEarnPointsColor;
    float scoringAssistanceEarnPointsScale = 1.0f;

    Vec4 tileLightDirection{0.0f, 0.0f, 1.0f, 1.0f};
    Vec2 tileShadowOffset;          // of a tile on the table
    Vec2 selectedTileShadowOffset;  // of a tile taken by the player
    float tappedTileRise = 0.1f;    // in tile units
};

// All settings of the table except for its animations, read from assets/config/table.json.
struct TableSettings {
    GameViewSettings gameView;
    std::vector<PlayfieldSettingsSO> playfieldSettings;  // one per kind of screen; the first one is the fallback

    // The distance from a tile to the centre of the number beside it, as a fraction of the number's height or width.
    float scoringAssistanceVerticalOffset = 0.75f;
    float scoringAssistanceHorizontalOffset = 0.75f;
    float scoringAssistanceFTUEHorizontalOffset = 0.9f;

    // Returns an error message, or an empty string if the file is valid.
    std::string Load(const std::string& argPath);
};

}  // namespace Tessaron
