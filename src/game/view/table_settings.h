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
    Vec2 tileShadowOffset;          // of a tile that lies
    Vec2 selectedTileShadowOffset;  // and of one under the finger
    float tappedTileRise = 0.1f;    // tile units
};

// All figures of the table but for its motion: assets/config/table.json.
struct TableSettings {
    GameViewSettings gameView;
    std::vector<PlayfieldSettingsSO> playfieldSettings;  // one for each kind of screen; the first also for all others

    // Between a tile and the number beside it, in parts of the number's height or width.
    float scoringAssistanceVerticalOffset = 0.75f;
    float scoringAssistanceHorizontalOffset = 0.75f;
    float scoringAssistanceFTUEHorizontalOffset = 0.9f;

    // What is wrong with the file, empty where all is well.
    std::string Load(const std::string& argPath);
};

}  // namespace Tessaron
