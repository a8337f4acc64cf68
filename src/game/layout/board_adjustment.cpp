#include "game/layout/board_adjustment.h"

#include "game/layout/layout_logger.h"

#include <algorithm>
#include <utility>

namespace Tessaron {

namespace {

constexpr int MaxArmAdjustmentAttempts = 3;
constexpr int MaxReLayoutAttempts = 50;

using Tiles = LaidBoard::Tiles;

// Removes the tiles from the end of an arm up to and including argLast.
void RemoveTilesForArmAdjustment(LaidBoard& argBoard, const Tiles& argArm, std::size_t argLast) {
    for (std::size_t i = 0; i <= argLast; ++i) argBoard.RemoveTile(*argArm[i]);
}

bool LayWithJoint(LaidBoard& argBoard, TileViewModel& argTile, const TileViewModel& argPredecessor,
                  const std::optional<TileJoint>& argJoint) {
    for (const PotentialTilePlacement& placement : argBoard.GetAllPossiblePlacements(argTile, argPredecessor)) {
        if (placement.joint != argJoint || !placement::IsPlacementValid(placement)) continue;
        argBoard.AddTileInPosition(argTile, placement.tilePosition);
        return true;
    }
    return false;
}

bool LayWithinBounds(LaidBoard& argBoard, TileViewModel& argTile, const TileViewModel& argPredecessor) {
    const placement::List placements = argBoard.GetAllPossiblePlacements(argTile, argPredecessor);
    const PotentialTilePlacement* best =
        placement::GetBestPlacement(argBoard.SpacialGrid(), placements, PlacementLimits::InBounds);
    if (best) argBoard.AddTileInPosition(argTile, best->tilePosition);
    return best != nullptr;
}

// Lays the tiles from the centre outwards. Returns false at the first one that has no valid place.
bool ReAddTilesForArmAdjustment(LaidBoard& argBoard, const Tiles& argArm, ZoomAndPan& argRoom) {
    const TileViewModel* predecessor = argBoard.GetTileViewModel(argBoard.line.CenterTile());
    for (std::size_t i = argArm.size(); i-- > 0;) {
        const std::optional<ZoomAndPan> room = argBoard.AddSubsequentTile(*argArm[i], *predecessor);
        if (!room) return false;
        argRoom += *room;
        predecessor = argArm[i];
    }
    return true;
}

void GrowForNextAttempt(LaidBoard& argBoard, ZoomAndPan& argRoom) {
    argBoard.GrowCapacity(LaidBoard::MiniZoom);
    argRoom.zoomSize += LaidBoard::MiniZoom;
}

// Undoes GrowForNextAttempt for all attempts. Room that was made for single tiles remains.
void UndoGrowth(LaidBoard& argBoard, ZoomAndPan& argRoom, int argAttempts) {
    for (int i = 1; i < argAttempts; ++i) {
        argBoard.GrowCapacity(-LaidBoard::MiniZoom);
        argRoom.zoomSize -= LaidBoard::MiniZoom;
    }
}

// The centre tile of a board and its arms, each from the centre outwards. The centre is the spinner or, if there is
// none, the middle tile of the line.
struct LineFromCenter {
    TileViewModel* center;
    std::vector<Tiles> arms;
};

LineFromCenter GetLineFromCenter(LaidBoard& argBoard) {
    LineFromCenter result;
    if (TileModel* spinner = argBoard.line.Spinner()) {
        result.center = argBoard.GetTileViewModel(spinner);
        for (const Arm arm : {Arm::Left, Arm::Right, Arm::Top, Arm::Bottom}) {
            Tiles tiles = argBoard.GetTileViewModels(argBoard.line.GetTilesOfArm(arm));
            std::reverse(tiles.begin(), tiles.end());
            result.arms.push_back(std::move(tiles));
        }
    } else {
        const Tiles line = argBoard.GetTileViewModels(argBoard.line.TilesOfLine());
        const auto center = line.begin() + static_cast<std::ptrdiff_t>(line.size() / 2);
        result.center = *center;
        result.arms = {Tiles(std::make_reverse_iterator(center), line.rend()), Tiles(center + 1, line.end())};
    }
    return result;
}

bool ReAddAllTiles(LaidBoard& argBoard, const LineFromCenter& argLine, ZoomAndPan& argRoom) {
    argBoard.AddInitialTile(*argLine.center);
    bool placedATile = true;
    for (std::size_t i = 0; placedATile; ++i) {
        placedATile = false;
        for (const Tiles& arm : argLine.arms) {
            if (i >= arm.size()) continue;
            const std::optional<ZoomAndPan> room =
                argBoard.AddSubsequentTile(*arm[i], i == 0 ? *argLine.center : *arm[i - 1]);
            if (!room) return false;
            argRoom += *room;
            placedATile = true;
        }
    }
    return true;
}

}  // namespace

ArmAdjustmentData PartialArmAdjust(LaidBoard& argBoard, Arm argArm, const std::vector<UpcomingMove>& argFutureMoves) {
    const Tiles arm = argBoard.GetTileViewModels(argBoard.line.GetTilesOfArm(argArm));
    struct Place {
        TilePosition position;
        bool isLaid;
        std::optional<TileJoint> joint;
    };
    std::vector<Place> before;
    for (std::size_t i = 0; i < arm.size(); ++i) {
        const bool isLaid = argBoard.SpacialGrid().Contains(*arm[i]);
        before.push_back({arm[i]->position, isLaid, std::nullopt});
        if (isLaid && i + 1 < arm.size()) before.back().joint = joint::GetAttachedSegments(*arm[i], *arm[i + 1]);
    }

    const auto reAddTilesUsingPriorRelationships = [&](std::size_t argBend) {
        for (std::size_t i = argBend; i-- > 0;) {
            const bool isFree = i == 0 && argFutureMoves.empty();
            const bool isLaid = isFree ? LayWithinBounds(argBoard, *arm[i], *arm[i + 1])
                                       : LayWithJoint(argBoard, *arm[i], *arm[i + 1], before[i].joint);
            if (!isLaid) return false;
        }
        return true;
    };

    ArmAdjustmentData result;
    for (std::size_t bend = 0; bend + 1 < arm.size(); ++bend) {
        if (arm[bend]->model->IsDouble() || arm[bend + 1]->model->IsDouble()) continue;
        RemoveTilesForArmAdjustment(argBoard, arm, bend);
        for (const PotentialTilePlacement& placement : argBoard.GetAllPossiblePlacements(*arm[bend], *arm[bend + 1])) {
            if (!placement::IsPlacementValid(placement)) continue;
            RemoveTilesForArmAdjustment(argBoard, arm, bend);
            argBoard.AddTileInPosition(*arm[bend], placement.tilePosition);
            if (!reAddTilesUsingPriorRelationships(bend)) continue;
            if (!argFutureMoves.empty()) {
                const UpcomingMovesPlacementResult upcoming =
                    AttemptToVirtuallyPlaceAllUpcomingMoves(argBoard, argFutureMoves);
                if (!upcoming.success || upcoming.room.RequiredZoom()) continue;
                argBoard.MakeRoom(upcoming.room);
                result += upcoming.room;
            }
            result.adjustedTiles.assign(arm.begin(), arm.end());
            result.success = true;
            return result;
        }
    }

    if (!arm.empty()) RemoveTilesForArmAdjustment(argBoard, arm, arm.size() - 1);
    for (std::size_t i = 0; i < arm.size(); ++i) {
        if (before[i].isLaid) argBoard.AddTileInPosition(*arm[i], before[i].position);
    }
    return result;
}

ArmAdjustmentData AdjustArm(LaidBoard& argBoard, Arm argArm, const std::vector<UpcomingMove>& argFutureMoves) {
    const Tiles arm = argBoard.GetTileViewModels(argBoard.line.GetTilesOfArm(argArm));
    ArmAdjustmentData result;
    result.success = arm.empty();
    for (int attempt = 1; !result.success; ++attempt) {
        RemoveTilesForArmAdjustment(argBoard, arm, arm.size() - 1);
        if (ReAddTilesForArmAdjustment(argBoard, arm, result) &&
            AttemptToVirtuallyPlaceAllUpcomingMoves(argBoard, argFutureMoves).success) {
            result.adjustedTiles.assign(arm.begin(), arm.end());
            result.success = true;
        } else if (attempt < MaxArmAdjustmentAttempts) {
            GrowForNextAttempt(argBoard, result);
        } else {
            UndoGrowth(argBoard, result, attempt);
            break;
        }
    }
    return result;
}

FullBoardReLayoutData RelayoutEntireBoard(LaidBoard& argBoard) {
    FullBoardReLayoutData result;
    if (argBoard.line.NumTiles() < 3) {
        LayoutLogger::LogError("Not enough tiles to perform a full board re-layout");
        result.success = true;
        return result;
    }
    const LineFromCenter line = GetLineFromCenter(argBoard);
    for (int attempt = 1; !result.success; ++attempt) {
        argBoard.RemoveAllTiles();
        if (ReAddAllTiles(argBoard, line, result)) {
            result.adjustedTiles = {line.center};
            for (const Tiles& arm : line.arms) {
                result.adjustedTiles.insert(result.adjustedTiles.end(), arm.begin(), arm.end());
            }
            result.success = true;
        } else if (attempt < MaxReLayoutAttempts) {
            GrowForNextAttempt(argBoard, result);
        } else {
            UndoGrowth(argBoard, result, attempt);
            break;
        }
    }
    return result;
}

}  // namespace Tessaron
