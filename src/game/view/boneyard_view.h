#pragma once

#include "game/model/game_model.h"
#include "game/view/hand_view.h"

namespace Tessaron {

// Keeps the tiles of the boneyard out of sight until they are drawn.
class BoneyardView {
public:
    explicit BoneyardView(Node& argNode) : boneyardParent(&argNode) {}

    void TakeTiles(const GameModel& argGameModel);  // at a new round, and when a saved game goes on
    bool RemoveTileFromBoneyard(const TileView& argTileView);

private:
    void AddTileToBoneyard(TileView& argTileView);

    Ref<Node> boneyardParent;
    TileViews boneyardTileViews;
};

}  // namespace Tessaron
