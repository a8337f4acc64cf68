#include "game/layout/tile_placement_result.h"

namespace Tessaron {

TilePlacementResult TilePlacementResult::CreateSuccessResult(const TileViewModel& argTile,
                                                             const TilePosition& argPreAdjustPosition) {
    TilePlacementResult result;
    result.tile = &argTile;
    result.position = argTile.position;
    result.preAdjustPosition = argPreAdjustPosition;
    return result;
}

TilePlacementResult TilePlacementResult::CreateErrorResult(const TileViewModel* argTile) {
    TilePlacementResult result;
    result.tile = argTile;
    result.hadError = true;
    return result;
}

void TilePlacementResult::MarkAsArmAdjustmentRequired(ArmAdjustmentData argData) {
    *this += argData;
    armAdjustmentData = std::move(argData);
}

void TilePlacementResult::MarkAsReLayoutRequired(FullBoardReLayoutData argData) {
    *this += argData;
    reLayoutData = std::move(argData);
}

}  // namespace Tessaron
