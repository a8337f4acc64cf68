#include "game/layout/upcoming_moves.h"

#include "game/layout/layout_logger.h"
#include "game/model/attachment_utils.h"

#include <algorithm>

namespace Tessaron {

std::vector<UpcomingMove> GetUpcomingMovesForPreAdjust(const Board& argBoard, const std::vector<TileModel*>& argHand) {
    const std::pair<Arm, AttachmentPoint*> ends[] = {{Arm::Left, argBoard.LeftAttachment()},
                                                     {Arm::Right, argBoard.RightAttachment()},
                                                     {Arm::Top, argBoard.TopAttachment()},
                                                     {Arm::Bottom, argBoard.BottomAttachment()}};
    std::vector<UpcomingMove> moves;
    for (const auto& [arm, target] : ends) {
        TileModel *plain = nullptr, *twin = nullptr;
        for (TileModel* tile : argHand) {
            if (plain && twin) break;
            if (AttachmentUtils::CanAttach(tile, target)) (tile->IsDouble() ? twin : plain) = tile;
        }
        if (plain) moves.push_back({plain, target, arm});
        if (twin) moves.push_back({twin, target, arm});
    }
    return moves;
}

IndicatorPlacement AddTileIndicatorVirtually(const LaidBoard& argBoard, TileModel& argTile,
                                             const AttachmentPoint& argTarget) {
    const AttachmentPoint* point = AttachmentUtils::GetAttachablePointOnTile(&argTile, &argTarget);
    const TileViewModel* predecessor = argBoard.GetTileViewModel(argTarget.tile);
    if (!point || !predecessor) {
        LayoutLogger::LogError("No valid AttachmentPoint found for tile indicator");
        return {LaidBoard::GetInitialTilePosition(argTile)};
    }
    const TileIndicatorViewModel indicator(argTile, *predecessor);
    const placement::List placements =
        placement::GetAllPossiblePlacements(argBoard.SpacialGrid(), indicator, *point, *predecessor, argTarget);
    const PotentialTilePlacement& best =
        *placement::GetBestPlacement(argBoard.SpacialGrid(), placements, PlacementLimits::AllowOverlap);
    return {best.tilePosition, placement::IsPlacementValidIgnoringBounds(best)};
}

UpcomingMovesPlacementResult AttemptToVirtuallyPlaceAllUpcomingMoves(const LaidBoard& argBoard,
                                                                     const std::vector<UpcomingMove>& argMoves) {
    UpcomingMovesPlacementResult result;
    std::vector<TilePosition> positions;
    for (const UpcomingMove& move : argMoves) {
        const IndicatorPlacement placement = AddTileIndicatorVirtually(argBoard, *move.tile, *move.target);
        positions.push_back(placement.position);
        if (placement.isValid) continue;
        result.success = false;
        std::vector<Arm>& arms = result.armsRequiringAdjustment;
        if (std::find(arms.begin(), arms.end(), move.arm) == arms.end()) arms.push_back(move.arm);
    }
    if (result.success) result.room = argBoard.GetZoomAndPanForAllPlacementsWithMinimalZoom(positions);
    return result;
}

}  // namespace Tessaron
