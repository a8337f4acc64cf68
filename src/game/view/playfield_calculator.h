#pragma once

#include "game/layout/tile_position.h"
#include "game/view/playfield_settings.h"
#include "platform/base/vectors.h"
#include "platform/scene/camera.h"

#include <array>

namespace Tessaron {

enum class HandPosition { Bottom, Top };  // the human's, the opponent's

// The places of the table's parts and the sizes of its tiles, in world units unless noted otherwise.
struct PlayfieldSizes {
    Rect fullscreenRect;
    Rect playfieldRect;  // without header, toolbar and margins
    Rect boardRect;
    float hintStripHeight = 0.0f;   // free space below the board for hints
    std::array<Rect, 2> handRects;  // by HandPosition

    // These scales are also the lengths of a tile unit.
    float nominalTileScale = 1.0f;  // in the hands
    Vec2 nominalTileSize;
    float boardTileScale = 1.0f;
    TileUnits boardSizeInTileUnits;  // both even
};

// The parts of the screen that the interface uses, in canvas units.
struct PlayfieldSurroundings {
    Vec2 canvasSize;
    float headerLeftPanel = 0.0f, headerRightPanel = 0.0f, headerTopPanel = 0.0f;
    float toolbarTop = 0.0f;
    float scoreCardHeight = 0.0f;  // that of the human player
};

// Divides the screen between the hands and the board. The sizes change only with the screen size or a zoom, and when a
// round or a resumed game begins.
class PlayfieldCalculator {
public:
    explicit PlayfieldCalculator(Ref<Camera> argGameCamera) : gameCamera(std::move(argGameCamera)) {}

    // Measures the interface and updates the sizes.
    void CalculatePlayfieldAndTileSize(const PlayfieldSettingsSO& argSettings);
    static PlayfieldSizes Calculate(const PlayfieldSettingsSO& argSettings,
                                    const PlayfieldSurroundings& argSurroundings, const Rect& argFullscreen,
                                    int argZoomLevel);

    const PlayfieldSizes& Sizes() const { return sizes; }
    const Rect& GetHandRect(HandPosition argPosition) const {
        return sizes.handRects[static_cast<std::size_t>(argPosition)];
    }
    Vec3 CenterOfBoard() const { return sizes.boardRect.Center(); }
    Vec2 GetBottomCenterOfBoardInCanvasSpace() const;  // below the space for hints; relative to the canvas centre
    float GetPlayerDragInputTreshold() const;          // a tile dragged above this world y counts as over the board

    // The number of tile units by which the board is wider than without a zoom. Always even.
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
