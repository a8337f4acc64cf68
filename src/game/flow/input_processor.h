#pragma once

#include "game/view/tile_view.h"
#include "platform/base/tracked.h"
#include "platform/base/vectors.h"

namespace Tessaron {

// Turns the touch that the input manager follows into what the player does with a tile of the hand: drag it onto the
// board, or tap it and then one of the places shown for it. There is one touch, so all of this is static.
class InputProcessor {
public:
    InputProcessor() = delete;

    static void Init();  // begins to listen to touches

    static Ref<TileView> currentlySelectedTileView;  // the tile under the finger while it is dragged; none otherwise
    static bool IsInteractingWithTile();             // dragged, or chosen by a tap
    static bool IsTileViewInPlayArea(const TileView& argTileView);

    // Of the ends that a tile can join, one for each tile of the board; a spinner's is the one to be filled first.
    static AttachmentPoints GetAttachmentPointsToDisplayTileIndicator(const AttachmentPoints& argTargets);

    static void ResetTap();     // a tile chosen by a tap goes back to the hand
    static void ResetTile();    // and the places shown for it are hidden
    static void CancelTouch();  // whatever is in hand goes back, and the finger does nothing more

private:
    static void OnTouchStarted(Vec2 argScreen);
    static void OnTouchHappening(Vec2 argScreen);
    static void OnTouchBecameDrag();
    static void OnTouchEnded(Vec2 argScreen);
    static void OnTouchCancelled();
};

}  // namespace Tessaron
