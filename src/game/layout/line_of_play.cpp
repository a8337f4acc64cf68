#include "game/layout/line_of_play.h"

#include <algorithm>

namespace Tessaron {

int LineOfPlay::NumTiles() const {
    const std::vector<TileModel*>& played = board->AllTiles();
    if (!lastShown) return board->NumTiles();
    const auto last = std::find(played.begin(), played.end(), lastShown);
    return static_cast<int>(last - played.begin()) + (last != played.end());
}

bool LineOfPlay::IsShown(const TileModel* argTile) const {
    if (!lastShown) return true;
    const auto end = board->AllTiles().begin() + NumTiles();
    return std::find(board->AllTiles().begin(), end, argTile) != end;
}

TileModel* LineOfPlay::Spinner() const {
    TileModel* spinner = board->Spinner();
    return spinner && IsShown(spinner) ? spinner : nullptr;
}

TileModel* LineOfPlay::CenterTile() const {
    TileModel* spinner = Spinner();
    return spinner ? spinner : board->FirstTile();
}

std::vector<TileModel*> LineOfPlay::TilesFromEnd(Arm argArm, const TileModel* argPivot) const {
    TileModel* const ends[] = {board->LeftTile(), board->RightTile(), board->TopTile(), board->BottomTile()};
    std::vector<TileModel*> tiles;
    TileModel* previous = nullptr;
    for (TileModel* tile = ends[static_cast<int>(argArm)]; tile && tile != argPivot;) {
        if (IsShown(tile)) tiles.push_back(tile);
        TileModel* next = board->NextTileInLine(tile, previous);
        previous = tile;
        tile = next;
    }
    return tiles;
}

std::vector<TileModel*> LineOfPlay::GetTilesOfArm(Arm argArm) const {
    return TilesFromEnd(argArm, CenterTile());
}

std::vector<TileModel*> LineOfPlay::TilesOfLine() const {
    return TilesFromEnd(Arm::Left, nullptr);
}

TileModel* LineOfPlay::GetTileAtEndOfArm(Arm argArm) const {
    const std::vector<TileModel*> tiles = GetTilesOfArm(argArm);
    if (!tiles.empty()) return tiles.front();
    return argArm == Arm::Left || argArm == Arm::Right ? CenterTile() : nullptr;
}

std::optional<Arm> LineOfPlay::GetArmForTile(const TileModel* argTile) const {
    for (const Arm arm : {Arm::Left, Arm::Right, Arm::Top, Arm::Bottom}) {
        if (argTile && GetTileAtEndOfArm(arm) == argTile) return arm;
    }
    return std::nullopt;
}

}  // namespace Tessaron
