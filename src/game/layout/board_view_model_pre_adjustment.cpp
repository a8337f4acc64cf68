#include "game/layout/board_adjustment.h"
#include "game/layout/board_view_model.h"
#include "game/layout/layout_logger.h"
#include "game/layout/upcoming_moves.h"
#include "game/model/game_model.h"

#include <algorithm>

namespace Tessaron {

namespace {

constexpr int kUsualReLayouts = 10;
constexpr int kMaxReLayouts = 50;

std::vector<UpcomingMove> MovesOnArm(const std::vector<UpcomingMove>& argMoves, Arm argArm) {
    std::vector<UpcomingMove> moves;
    std::copy_if(argMoves.begin(), argMoves.end(), std::back_inserter(moves),
                 [&](const UpcomingMove& argMove) { return argMove.arm == argArm; });
    return moves;
}

// Combines the adjustments of several arms into one re-layout.
FullBoardReLayoutData CreateFromMultipleArmAdjustments(const std::vector<ArmAdjustmentData>& argAdjustments) {
    FullBoardReLayoutData result;
    result.success = true;
    for (const ArmAdjustmentData& adjustment : argAdjustments) {
        result += adjustment;
        for (const TileViewModel* tile : adjustment.adjustedTiles) {
            std::vector<const TileViewModel*>& tiles = result.adjustedTiles;
            if (std::find(tiles.begin(), tiles.end(), tile) == tiles.end()) tiles.push_back(tile);
        }
    }
    return result;
}

}  // namespace

TilePlacementResult BoardViewModel::PreAdjustForHumanPlayer() {
    TilePlacementResult result;
    PerformTileIndicatorPreAdjust(result);
    return result;
}

void BoardViewModel::PerformTileIndicatorPreAdjust(TilePlacementResult& argResult) {
    const Player* human = gameModel->GetHumanPlayer();
    if (!human || gameModel->IsRoundOver() || gameModel->GetBoard().NumTiles() < 2) return;

    const std::vector<UpcomingMove> moves = GetUpcomingMovesForPreAdjust(gameModel->GetBoard(), human->hand.GetTiles());
    const UpcomingMovesPlacementResult upcoming = AttemptToVirtuallyPlaceAllUpcomingMoves(board, moves);
    if (upcoming.success) {
        if (upcoming.room.RequiredZoom() && DoTileIndicatorPrePartialArmAdjust(argResult, moves)) return;
        board.MakeRoom(upcoming.room);
        argResult += upcoming.room;
        return;
    }
    if (DoTileIndicatorPreArmAdjust(argResult, moves, upcoming) || DoTileIndicatorPreFullReLayout(argResult, moves))
        return;
    LayoutLogger::LogError("Unable to pre-adjust for all upcoming moves. BoardViewModel may be in a bad state.");
}

bool BoardViewModel::DoTileIndicatorPrePartialArmAdjust(TilePlacementResult& argResult,
                                                        const std::vector<UpcomingMove>& argMoves) {
    for (const Arm arm : {Arm::Left, Arm::Right, Arm::Top, Arm::Bottom}) {
        ArmAdjustmentData adjustment = PartialArmAdjust(board, arm, argMoves);
        if (!adjustment.success) continue;
        argResult.MarkAsArmAdjustmentRequired(std::move(adjustment));
        return true;
    }
    return false;
}

bool BoardViewModel::DoTileIndicatorPreArmAdjust(TilePlacementResult& argResult,
                                                 const std::vector<UpcomingMove>& argMoves,
                                                 UpcomingMovesPlacementResult argUpcoming) {
    std::vector<ArmAdjustmentData> adjustments;
    std::vector<Arm> adjusted;
    while (!argUpcoming.success) {
        const std::vector<Arm>& arms = argUpcoming.armsRequiringAdjustment;
        const auto next = std::find_if(arms.begin(), arms.end(), [&](Arm argArm) {
            return std::find(adjusted.begin(), adjusted.end(), argArm) == adjusted.end();
        });
        if (next != arms.end()) {
            adjusted.push_back(*next);
            adjustments.push_back(AdjustArm(board, *next, MovesOnArm(argMoves, *next)));
        }
        if (next == arms.end() || !adjustments.back().success) {
            for (const ArmAdjustmentData& adjustment : adjustments) argResult += adjustment;
            return false;
        }
        argUpcoming = AttemptToVirtuallyPlaceAllUpcomingMoves(board, argMoves);
    }
    if (adjustments.size() == 1) {
        argResult.MarkAsArmAdjustmentRequired(std::move(adjustments.front()));
    } else {
        argResult.MarkAsReLayoutRequired(CreateFromMultipleArmAdjustments(adjustments));
    }
    board.MakeRoom(argUpcoming.room);
    argResult += argUpcoming.room;
    return true;
}

bool BoardViewModel::DoTileIndicatorPreFullReLayout(TilePlacementResult& argResult,
                                                    const std::vector<UpcomingMove>& argMoves) {
    FullBoardReLayoutData total;
    int reLayouts = 0;
    while (!total.success && reLayouts < kMaxReLayouts) {
        ++reLayouts;
        FullBoardReLayoutData reLayout = RelayoutEntireBoard(board);
        total += reLayout;
        total.adjustedTiles = std::move(reLayout.adjustedTiles);
        if (!reLayout.success) {
            LayoutLogger::LogError("Failed to complete auto-initiated full board re-layout during pre-adjustment");
            break;
        }
        const UpcomingMovesPlacementResult upcoming = AttemptToVirtuallyPlaceAllUpcomingMoves(board, argMoves);
        const ZoomAndPan room = upcoming.success ? upcoming.room : ZoomAndPan{LaidBoard::MiniZoom, {}};
        board.MakeRoom(room);
        total += room;
        total.success = upcoming.success;
    }
    if (reLayouts > kUsualReLayouts) {
        LayoutLogger::LogErrorFormat("Room for the upcoming moves took {0} re-layouts.", reLayouts);
    }
    const bool success = total.success;
    argResult.MarkAsReLayoutRequired(std::move(total));
    return success;
}

}  // namespace Tessaron
