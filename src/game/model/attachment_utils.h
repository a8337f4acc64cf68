#pragma once

#include "game/model/board.h"

#include <span>
#include <vector>

namespace Tessaron {

// Which tiles and points are joined, and which could be. Null arguments answer false or null; results keep the order in
// which their members were found.
namespace AttachmentUtils {

using Tiles = std::span<TileModel* const>;
using Points = std::span<AttachmentPoint* const>;

bool IsAttached(const AttachmentPoint* argPointA, const AttachmentPoint* argPointB);
bool IsAttached(const AttachmentPoint* argPoint, const TileModel* argTile);
bool IsAttached(const TileModel* argTile, const AttachmentPoint* argPoint);
bool IsAttached(TileModel* argTile1, TileModel* argTile2);

bool CanAttach(const AttachmentPoint* argPointA, const AttachmentPoint* argPointB);
bool CanAttach(TileModel* argTile, const AttachmentPoint* argPoint);
bool CanAttach(TileModel* argTile1, TileModel* argTile2);

// The point of the tile that would join the target.
AttachmentPoint* GetAttachablePointOnTile(TileModel* argTile, const AttachmentPoint* argTarget);
AttachmentPoint* GetAttachablePointOnTile(TileModel* argTile, TileModel* argTarget);

// The point of the tile that is joined to the target.
AttachmentPoint* GetAttachedPoint(TileModel* argTile, const AttachmentPoint* argTarget);
AttachmentPoint* GetAttachedPoint(TileModel* argTile, TileModel* argTarget);

std::vector<AttachmentPoint*> GetAttachableTargets(TileModel* argTile, Points argPoints);
std::vector<AttachmentPoint*> GetAttachableTargets(const AttachmentPoint* argPoint, Points argPoints);
std::vector<TileModel*> GetAttachableTiles(const AttachmentPoint* argTarget, Tiles argTiles);

// The ends of the board that the tile, or any of the tiles, can join.
AttachmentPoints GetTargetableAttachmentsOnBoard(TileModel* argTile, const Board& argBoard);
AttachmentPoints GetTargetableAttachmentsOnBoard(Tiles argTiles, const Board& argBoard);
std::vector<TileModel*> GetTargetableTilesOnBoard(Tiles argTiles, const Board& argBoard);
std::vector<TileModel*> GetPlayableTilesFromCollection(Tiles argTiles, const Board& argBoard);

std::vector<int> GetAttachableValues(Tiles argTiles, const Board& argBoard);
std::vector<int> GetOpenAttachmentValues(const Board& argBoard);
std::vector<int> GetAttachmentValues(Points argPoints);
std::vector<int> GetFaceValues(Tiles argTiles);
std::vector<TileModel*> GetTiles(Points argPoints);

// Where a tap on the spinner plays: its first open point in the order Minor, Major, Bonus1, Bonus2. Null for any other
// tile.
AttachmentPoint* GetPriorityAttachmentPointForSpinnerTile(TileModel* argTile);

}  // namespace AttachmentUtils

}  // namespace Tessaron
