#pragma once

#include "game/layout/potential_tile_placement.h"

namespace Tessaron {

// How much room an arm would have beyond the free end of this tile, from -0.5 to 15.35.
float GetSpacialAwarenessScore(const BoardViewModelGrid& argGrid, const PotentialTilePlacement& argPlacement);

}  // namespace Tessaron
