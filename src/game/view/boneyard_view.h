#pragma once

#include "game/model/game_model.h"
#include "game/view/hand_view.h"

namespace Tessaron {

// Hides the tiles of the boneyard until they are drawn.
class BoneyardView {
public:
    explicit BoneyardView(Node& argNode) : boneyardParent(&argNode) {}

    void CollectTileViews(const GameModel& argGameModel);  // called for a new round or a resumed game
    bool RemoveTileFromBoneyard(const TileView& argTileView);

private:
    void AddTileToBoneyard(TileView& argTileView);

    Ref<Node> boneyardParent;
    TileViews boneyardTileViews;
};

}  // namespace Tessaron
