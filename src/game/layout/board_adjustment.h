#pragma once

#include "game/layout/laid_board.h"
#include "game/layout/upcoming_moves.h"

#include <vector>

namespace Tessaron {

// Three ways to make room by laying tiles again, from the smallest change to the largest.

// Bends an arm at a joint of two tiles that are not doubles, so that the arm and argFutureMoves fit on the board
// without a zoom. Tries the outermost joints first. Tiles beyond the bend keep their joints; only the outermost tile
// can be joined differently, if argFutureMoves is empty. If nothing fits, the arm stays as it was.
ArmAdjustmentData PartialArmAdjust(LaidBoard& argBoard, Arm argArm, const std::vector<UpcomingMove>& argFutureMoves);

// Lays all tiles of an arm again, from the centre outwards. If this fails, some of them may have no place, and the room
// that was made for the others remains.
ArmAdjustmentData AdjustArm(LaidBoard& argBoard, Arm argArm, const std::vector<UpcomingMove>& argFutureMoves);

// Lays all tiles again, from the centre outwards, one tile per arm in turn.
FullBoardReLayoutData RelayoutEntireBoard(LaidBoard& argBoard);

}  // namespace Tessaron
