#include "game/view/boneyard_view.h"

#include "game/view/game_view.h"
#include "game/view/tile_view.h"

namespace Tessaron {

void BoneyardView::CollectTileViews(const GameModel& argGameModel) {
    boneyardTileViews.clear();
    for (const TileModel* tile : argGameModel.GetTilesInBoneyard()) {
        if (TileView* view = GameView::instance->GetTileViewForModel(*tile)) AddTileToBoneyard(*view);
    }
}

void BoneyardView::AddTileToBoneyard(TileView& argTileView) {
    boneyardTileViews.push_back(&argTileView);
    Node& node = argTileView.GetNode();
    node.SetParent(*boneyardParent);
    node.SetLocalScale({1.0f, 1.0f, 1.0f});
    node.SetActive(false);
}

bool BoneyardView::RemoveTileFromBoneyard(const TileView& argTileView) {
    return std::erase(boneyardTileViews, &argTileView) > 0;
}

}  // namespace Tessaron
