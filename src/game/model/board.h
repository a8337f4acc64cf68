#pragma once

#include "game/model/tile_model.h"

#include <vector>

namespace Tessaron {

using EndTiles = ShortList<TileModel*, 4>;

// The line of play. It has a left and a right end; in All Fives the first double becomes the spinner, which opens a top
// and a bottom end once tiles lie on both its sides.
class Board {
public:
    explicit Board(bool argSpinnerEnabled) : spinnerEnabled(argSpinnerEnabled) {}

    // All null on an empty board. Top and bottom have no tile until one is played there.
    TileModel* FirstTile() const { return firstTile; }
    TileModel* Spinner() const { return spinner; }
    TileModel* LeftTile() const { return left.tile; }
    TileModel* RightTile() const { return right.tile; }
    TileModel* TopTile() const { return top.tile; }
    TileModel* BottomTile() const { return bottom.tile; }

    // Where the next tile joins that end; it need not be open yet.
    AttachmentPoint* LeftAttachment() const { return left.attachment; }
    AttachmentPoint* RightAttachment() const { return right.attachment; }
    AttachmentPoint* TopAttachment() const { return top.attachment; }
    AttachmentPoint* BottomAttachment() const { return bottom.attachment; }

    const std::vector<TileModel*>& AllTiles() const { return allTiles; }  // in the order they were played
    int NumTiles() const { return static_cast<int>(allTiles.size()); }
    bool IsSpinnerEnabled() const { return spinnerEnabled; }

    // In the order left, right, top, bottom.
    AttachmentPoints OpenAttachments() const;
    EndTiles GetEndTiles() const;  // each tile once
    bool IsEndTile(const TileModel* argTile) const;

    // The next tile along a line of play, coming from the previous one; without one the walk starts at an end tile.
    // Null past the far end.
    TileModel* NextTileInLine(TileModel* argCurrent, TileModel* argPrevious) const;

    // False, with a line in the log and nothing changed, where the tile cannot go.
    bool TryPlaceInitialTile(TileModel* argTile);
    bool TryPlaceTile(TileModel* argTile, AttachmentPoint* argTarget);
    bool TryPlaceTile(TileModel* argTile, TileModel* argTarget);
    bool TryPlaceOnLeft(TileModel* argTile) { return TryPlaceAtEnd(argTile, left); }
    bool TryPlaceOnRight(TileModel* argTile) { return TryPlaceAtEnd(argTile, right); }
    bool TryPlaceOnTop(TileModel* argTile) { return TryPlaceAtEnd(argTile, top); }
    bool TryPlaceOnBottom(TileModel* argTile) { return TryPlaceAtEnd(argTile, bottom); }

    void Reset();  // the tiles themselves are reset by their game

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
