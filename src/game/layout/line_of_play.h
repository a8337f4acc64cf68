#pragma once

#include "game/layout/tile_position.h"
#include "game/model/board.h"

#include <optional>
#include <vector>

namespace Tessaron {

// The played tiles in the order that the layout needs: arm by arm, from the ends to the centre. For a replay, ShowUpTo
// hides all tiles that were played after a given one.
class LineOfPlay {
public:
    explicit LineOfPlay(const Board& argBoard) : board(&argBoard) {}

    void ShowUpTo(const TileModel* argTile) { lastShown = argTile; }
    void ShowAll() { lastShown = nullptr; }

    int NumTiles() const;
    TileModel* Spinner() const;     // null if there is none
    TileModel* CenterTile() const;  // the spinner, or else the first tile
    TileModel* GetTileAtEndOfArm(Arm argArm) const;
    std::optional<Arm> GetArmForTile(const TileModel* argTile) const;  // nullopt unless it is at an end

    std::vector<TileModel*> GetTilesOfArm(Arm argArm) const;  // from the end inwards, without the centre tile
    std::vector<TileModel*> TilesOfLine() const;              // from the left end to the right end

private:
    bool IsShown(const TileModel* argTile) const;
    std::vector<TileModel*> TilesFromEnd(Arm argArm, const TileModel* argPivot) const;

    const Board* board;
    const TileModel* lastShown = nullptr;
};

}  // namespace Tessaron
