#pragma once

#include "game/model/tile_model.h"

#include <vector>

namespace Tessaron {

using EndTiles = ShortList<TileModel*, 4>;

// The line of play, with a left and a right end. In All Fives the first double becomes the spinner, which adds a top
// and a bottom end once tiles are joined to both its sides.
class Board {
public:
    explicit Board(bool argSpinnerEnabled) : spinnerEnabled(argSpinnerEnabled) {}

    // These are null on an empty board. Spinner is null until a double becomes the spinner, TopTile and BottomTile
    // until a tile is played there.
    TileModel* FirstTile() const { return firstTile; }
    TileModel* Spinner() const { return spinner; }
    TileModel* LeftTile() const { return left.tile; }
    TileModel* RightTile() const { return right.tile; }
    TileModel* TopTile() const { return top.tile; }
    TileModel* BottomTile() const { return bottom.tile; }

    // These return the point to which the next tile at this end will be joined. It may still be blocked.
    AttachmentPoint* LeftAttachment() const { return left.attachment; }
    AttachmentPoint* RightAttachment() const { return right.attachment; }
    AttachmentPoint* TopAttachment() const { return top.attachment; }
    AttachmentPoint* BottomAttachment() const { return bottom.attachment; }

    const std::vector<TileModel*>& AllTiles() const { return allTiles; }  // in the order they were played
    int NumTiles() const { return static_cast<int>(allTiles.size()); }
    bool IsSpinnerEnabled() const { return spinnerEnabled; }

    // Both return their items in the order left, right, top, bottom.
    AttachmentPoints OpenAttachments() const;
    EndTiles GetEndTiles() const;  // each tile once
    bool IsEndTile(const TileModel* argTile) const;

    // Returns the tile after argCurrent, coming from argPrevious, or null at the end of the line. If argPrevious is
    // null, argCurrent must be an end tile.
    TileModel* NextTileInLine(TileModel* argCurrent, TileModel* argPrevious) const;

    // If the tile cannot be placed, these log an error, return false and change nothing.
    bool TryPlaceInitialTile(TileModel* argTile);
    bool TryPlaceTile(TileModel* argTile, AttachmentPoint* argTarget);
    bool TryPlaceTile(TileModel* argTile, TileModel* argTarget);
    bool TryPlaceOnLeft(TileModel* argTile) { return TryPlaceAtEnd(argTile, left); }
    bool TryPlaceOnRight(TileModel* argTile) { return TryPlaceAtEnd(argTile, right); }
    bool TryPlaceOnTop(TileModel* argTile) { return TryPlaceAtEnd(argTile, top); }
    bool TryPlaceOnBottom(TileModel* argTile) { return TryPlaceAtEnd(argTile, bottom); }

    void Reset();  // does not reset the tiles, which belong to the game

private:
    struct End {
        TileModel* tile = nullptr;
        AttachmentPoint* attachment = nullptr;
    };

    bool TryPlaceAtEnd(TileModel* argTile, End& argEnd);
    void SetSpinnerIfAppropriate(TileModel& argTile);

    bool spinnerEnabled;
    TileModel* firstTile = nullptr;
    TileModel* spinner = nullptr;
    End left, right, top, bottom;
    std::vector<TileModel*> allTiles;
};

}  // namespace Tessaron
