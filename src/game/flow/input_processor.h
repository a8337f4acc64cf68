#pragma once

#include "game/view/tile_view.h"
#include "platform/base/tracked.h"
#include "platform/base/vectors.h"

namespace Tessaron {

// Lets the player move tiles from the hand to the board: by dragging a tile, or by tapping a tile and then one of its
// ghosts. All functions are static because only one touch is tracked.
class InputProcessor {
public:
    InputProcessor() = delete;

    static void Init();  // starts listening to touches

    static Ref<TileView> currentlySelectedTileView;  // the tile that is being dragged, or null
    static bool IsInteractingWithTile();             // true while a tile is dragged or selected
    static bool IsTileViewInPlayArea(const TileView& argTileView);

    // Returns one point for each tile that has a point in argTargets. For the spinner, this is the one to be filled
    // first.
    static AttachmentPoints GetAttachmentPointsToDisplayTileIndicator(const AttachmentPoints& argTargets);

    static void ResetTap();     // returns a tile selected by a tap to the hand
    static void ResetTile();    // also hides the ghosts
    static void CancelTouch();  // returns any tile to the hand and ignores the rest of the touch

private:
    static void OnTouchStarted(Vec2 argScreen);
    static void OnTouchHappening(Vec2 argScreen);
    static void OnTouchBecameDrag();
    static void OnTouchEnded(Vec2 argScreen);
    static void OnTouchCancelled();
};

}  // namespace Tessaron
