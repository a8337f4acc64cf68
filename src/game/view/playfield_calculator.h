#pragma once

#include "game/layout/tile_position.h"
#include "game/view/playfield_settings.h"
#include "platform/base/vectors.h"
#include "platform/scene/camera.h"

#include <array>

namespace Tessaron {

enum class HandPosition { Bottom, Top };  // the human's, the opponent's

// Where the parts of the table lie and how large tiles are. World units, unless it says otherwise.
struct PlayfieldSizes {
    Rect fullscreenRect;
    Rect playfieldRect;  // without header, toolbar and margins
    Rect boardRect;
    float hintStripHeight = 0.0f;   // of the room below the board that is left free for it
    std::array<Rect, 2> handRects;  // by HandPosition

    // A tile unit is as long as the scale of the tiles there.
    float nominalTileScale = 1.0f;  // in the hands
    Vec2 nominalTileSize;
    float boardTileScale = 1.0f;
    TileUnits boardSizeInTileUnits;  // both even
};

// What the interface takes of the screen; canvas units.
struct PlayfieldSurroundings {
    Vec2 canvasSize;
    float headerLeftPanel = 0.0f, headerRightPanel = 0.0f, headerTopPanel = 0.0f;
    float toolbarTop = 0.0f;
    float scoreCardHeight = 0.0f;  // of the human's
};

// Divides the screen into hands and board. The sizes change with the screen, a new round, a zoom, and a resumed game,
// never from frame to frame.
class PlayfieldCalculator {
public:
    explicit PlayfieldCalculator(Ref<Camera> argGameCamera) : gameCamera(std::move(argGameCamera)) {}

    // Asks the interface what it takes.
    void CalculatePlayfieldAndTileSize(const PlayfieldSettingsSO& argSettings);
    static PlayfieldSizes Calculate(const PlayfieldSettingsSO& argSettings,
                                    const PlayfieldSurroundings& argSurroundings, const Rect& argFullscreen,
                                    int argZoomLevel);

    const PlayfieldSizes& Sizes() const { return sizes; }
    const Rect& GetHandRect(HandPosition argPosition) const {
        return sizes.handRects[static_cast<std::size_t>(argPosition)];
    }
    Vec3 CenterOfBoard() const { return sizes.boardRect.Center(); }
    Vec2 GetBottomCenterOfBoardInCanvasSpace() const;  // with the room for hints; from the canvas' middle
    float GetPlayerDragInputTreshold() const;          // a tile is on its way to the board above this world y

    // How many tile units the board is wider than at first; always even.
    int ZoomLevel() const { return zoomLevel; }
    void SetZoomLevel(int argZoomLevel) { zoomLevel = argZoomLevel; }
    void IncrementZoomLevel(int argAmount) { zoomLevel += argAmount; }
    void ResetZoomLevel() { zoomLevel = 0; }

    float ConvertUIScalarToWorldSpace(float argCanvasUnits) const;

private:
    Ref<Camera> gameCamera;
    PlayfieldSizes sizes;
    float canvasWidth = 1.0f;
    int zoomLevel = 0;
};

}  // namespace Tessaron
