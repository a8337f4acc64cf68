#pragma once

#include "game/layout/tile_position.h"
#include "game/model/board.h"

#include <optional>
#include <vector>

namespace Tessaron {

// The played tiles as the layout walks them: arm by arm, from the ends to the centre. A replay shows a finished board
// as it was when only its first tiles lay there.
class LineOfPlay {
public:
    explicit LineOfPlay(const Board& argBoard) : board(&argBoard) {}

    void ShowUpTo(const TileModel* argTile) { lastShown = argTile; }
    void ShowAll() { lastShown = nullptr; }

    int NumTiles() const;
    TileModel* Spinner() const;     // null without one
    TileModel* CenterTile() const;  // the spinner, or else the first tile
    TileModel* GetTileAtEndOfArm(Arm argArm) const;
    std::optional<Arm> GetArmForTile(const TileModel* argTile) const;  // the left one for the first tile alone

    std::vector<TileModel*> GetTilesOfArm(Arm argArm) const;  // its end first, without the centre tile
    std::vector<TileModel*> TilesOfLine() const;              // from the left end to the right end

private:
    bool IsShown(const TileModel* argTile) const;
    std::vector<TileModel*> WalkInwards(Arm argArm, const TileModel* argPivot) const;

    const Board* board;
    const TileModel* lastShown = nullptr;
};

}  // namespace Tessaron
