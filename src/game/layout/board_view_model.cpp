#include "game/layout/board_view_model.h"

#include "game/layout/board_adjustment.h"
#include "game/layout/layout_logger.h"
#include "game/model/attachment_utils.h"
#include "game/model/game_model.h"

namespace Tessaron {

BoardViewModel::BoardViewModel(const GameModel& argGameModel, TileUnits argBoardSize)
    : gameModel(&argGameModel), board(argGameModel, argBoardSize) {}

const TileViewModel* BoardViewModel::GetTileViewModel(const TileModel* argModel) const {
    return board.GetTileViewModel(argModel);
}

bool BoardViewModel::IsOnBoard(const TileModel* argModel) const {
    const TileViewModel* tile = GetTileViewModel(argModel);
    return tile && SpacialGrid().Contains(*tile);
}

bool BoardViewModel::IsMadeForBoardSize(TileUnits argBoardSize) const {
    return GetCapacity() == BoardViewModelGrid::ValidateCapacity(argBoardSize);
}

TilePlacementResult BoardViewModel::AddTile(const Move& argMove) {
    TilePlacementResult result = LayTile(argMove);
    const Player* next = gameModel->GetNextPlayer();
    if (!result.hadError && next && next->IsHumanPlayer()) PerformTileIndicatorPreAdjust(result);
    return result;
}

TilePlacementResult BoardViewModel::ReplayMove(const Move& argMove) {
    board.line.ShowUpTo(argMove.tileToPlace);
    TilePlacementResult result = LayTile(argMove);
    board.line.ShowAll();
    return result;
}

TilePlacementResult BoardViewModel::LayTile(const Move& argMove) {
    TileViewModel* tile = board.GetTileViewModel(argMove.tileToPlace);
    if (!tile) {
        LayoutLogger::LogErrorFormat("Unable to find TileViewModel for TileModel: {0}",
                                     argMove.tileToPlace ? argMove.tileToPlace->ToString() : "none");
        return TilePlacementResult::CreateErrorResult(nullptr);
    }
    board.RemoveTile(*tile);  // a saved layout may have a place for a tile that was still in a hand

    if (argMove.isInitialPlacement) {
        board.AddInitialTile(*tile);
        return TilePlacementResult::CreateSuccessResult(*tile, tile->position);
    }
    const AttachmentPoint* target = argMove.targetAttachment;
    const TileViewModel* predecessor = target ? board.GetTileViewModel(target->tile) : nullptr;
    if (!predecessor || !AttachmentUtils::GetAttachedPoint(tile->model, target)) {
        LayoutLogger::LogError("No valid AttachmentPoint found for tile");
        return TilePlacementResult::CreateErrorResult(tile);
    }

    const std::optional<ZoomAndPan> room = board.AddSubsequentTile(*tile, *predecessor);
    if (!room) return LayTilesAgain(*tile, *predecessor);
    TilePlacementResult result =
        TilePlacementResult::CreateSuccessResult(*tile, tile->position.MovedBy(-room->panAmount));
    result += *room;
    return result.RequiredZoom() ? PartialArmAdjustIfAppropriate(*tile, std::move(result)) : result;
}

// Bends the arm if this avoids a zoom, which would make all tiles smaller.
TilePlacementResult BoardViewModel::PartialArmAdjustIfAppropriate(TileViewModel& argTile,
                                                                  TilePlacementResult argResult) {
    const std::optional<Arm> arm = board.line.GetArmForTile(argTile.model);
    if (!arm) return argResult;

    board.RemoveTile(argTile);
    board.Pan(-argResult.panAmount);
    board.GrowCapacity(-argResult.zoomSize);
    ArmAdjustmentData adjustment = PartialArmAdjust(board, *arm, {});
    if (!adjustment.success) {
        board.MakeRoom(argResult);
        board.AddTileInPosition(argTile, argResult.position);
        return argResult;
    }
    TilePlacementResult result = TilePlacementResult::CreateSuccessResult(argTile, argResult.preAdjustPosition);
    result.MarkAsArmAdjustmentRequired(std::move(adjustment));
    return result;
}

TilePlacementResult BoardViewModel::LayTilesAgain(TileViewModel& argTile, const TileViewModel& argPredecessor) {
    const placement::List placements = board.GetAllPossiblePlacements(argTile, argPredecessor);
    const TilePosition regardless =
        placement::GetBestPlacement(SpacialGrid(), placements, PlacementLimits::AllowOverlap)->tilePosition;

    // A new spinner is the centre of the arms. Its own arm is empty, so AdjustArm succeeds but does not lay it.
    ArmAdjustmentData armAdjustment;
    if (const std::optional<Arm> arm = board.line.GetArmForTile(argTile.model)) {
        armAdjustment = AdjustArm(board, *arm, {});
        if (armAdjustment.success && SpacialGrid().Contains(argTile)) {
            TilePlacementResult result = TilePlacementResult::CreateSuccessResult(argTile, regardless);
            result.MarkAsArmAdjustmentRequired(std::move(armAdjustment));
            return result;
        }
    }
    FullBoardReLayoutData reLayout = RelayoutEntireBoard(board);
    reLayout += armAdjustment;  // the room made for the arm remains

    const bool success = reLayout.success && SpacialGrid().Contains(argTile);
    if (!success) {
        LayoutLogger::LogError("Failed to complete auto-initiated full board re-layout");
        board.RemoveTile(argTile);
        reLayout += board.AddTileWithZoomOrPan(argTile, regardless);
    }
    TilePlacementResult result = TilePlacementResult::CreateSuccessResult(argTile, regardless);
    result.failedToCreateValidPlacement = !success;
    result.MarkAsReLayoutRequired(std::move(reLayout));
    return result;
}

std::optional<TilePosition> BoardViewModel::GetTileIndicatorPosition(const Move& argMove) const {
    if (!GetTileViewModel(argMove.tileToPlace)) {
        LayoutLogger::LogErrorFormat("Unable to find TileViewModel for TileModel: {0}",
                                     argMove.tileToPlace ? argMove.tileToPlace->ToString() : "none");
        return std::nullopt;
    }
    if (argMove.isInitialPlacement) return LaidBoard::GetInitialTilePosition(*argMove.tileToPlace);
    return AddTileIndicatorVirtually(board, *argMove.tileToPlace, *argMove.targetAttachment).position;
}

}  // namespace Tessaron
