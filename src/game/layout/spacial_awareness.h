#pragma once

#include "game/layout/potential_tile_placement.h"

namespace Tessaron {

// Returns a score for the free space beyond the free end of a tile, from -0.5 to 15.35. Higher is better.
float GetSpacialAwarenessScore(const BoardViewModelGrid& argGrid, const PotentialTilePlacement& argPlacement);

}  // namespace Tessaron
