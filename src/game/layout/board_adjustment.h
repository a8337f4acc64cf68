#pragma once

#include "game/layout/laid_board.h"
#include "game/layout/upcoming_moves.h"

#include <vector>

namespace Tessaron {

// Ways to make room by laying tiles again, from the smallest to the largest.

// Bends an arm at one joint of two plain tiles, the outermost that helps, so that it keeps within the bounds and leaves
// room there for the future moves too. The tiles beyond it keep their joints; only the newest one may join as it likes
// when no future moves depend on it. Without success the arm lies as before.
ArmAdjustmentData PartialArmAdjust(LaidBoard& argBoard, Arm argArm, const std::vector<UpcomingMove>& argFutureMoves);

// Lays an arm again from the centre. Without success some of its tiles have no place, and the room made for the others
// stays.
ArmAdjustmentData AdjustArm(LaidBoard& argBoard, Arm argArm, const std::vector<UpcomingMove>& argFutureMoves);

// Lays every tile again from the centre, the arms growing in step.
FullBoardReLayoutData RelayoutEntireBoard(LaidBoard& argBoard);

}  // namespace Tessaron
