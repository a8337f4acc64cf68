#pragma once

#include "game/model/board.h"

#include <span>
#include <vector>

namespace Tessaron {

// Functions that find joined tiles and points, and possible joins. For null arguments they return false or null. Lists
// contain each item once, in the order in which it was found.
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

// Both return the point of argTile that can be joined to argTarget.
AttachmentPoint* GetAttachablePointOnTile(TileModel* argTile, const AttachmentPoint* argTarget);
AttachmentPoint* GetAttachablePointOnTile(TileModel* argTile, TileModel* argTarget);

// Both return the point of argTile that is joined to argTarget.
AttachmentPoint* GetAttachedPoint(TileModel* argTile, const AttachmentPoint* argTarget);
AttachmentPoint* GetAttachedPoint(TileModel* argTile, TileModel* argTarget);

std::vector<AttachmentPoint*> GetAttachableTargets(TileModel* argTile, Points argPoints);
std::vector<AttachmentPoint*> GetAttachableTargets(const AttachmentPoint* argPoint, Points argPoints);
std::vector<TileModel*> GetAttachableTiles(const AttachmentPoint* argTarget, Tiles argTiles);

// GetTargetableAttachmentsOnBoard returns the open ends of the board to which argTile, or one of argTiles, can be
// joined.
AttachmentPoints GetTargetableAttachmentsOnBoard(TileModel* argTile, const Board& argBoard);
AttachmentPoints GetTargetableAttachmentsOnBoard(Tiles argTiles, const Board& argBoard);
std::vector<TileModel*> GetTargetableTilesOnBoard(Tiles argTiles, const Board& argBoard);
std::vector<TileModel*> GetPlayableTilesFromCollection(Tiles argTiles, const Board& argBoard);

std::vector<int> GetAttachableValues(Tiles argTiles, const Board& argBoard);
std::vector<int> GetOpenAttachmentValues(const Board& argBoard);
std::vector<int> GetAttachmentValues(Points argPoints);
std::vector<int> GetFaceValues(Tiles argTiles);
std::vector<TileModel*> GetTiles(Points argPoints);

// Returns the point at which a tap on the spinner plays a tile: its first open one in the order Minor, Major, Bonus1,
// Bonus2. Returns null if argTile is not the spinner.
AttachmentPoint* GetPriorityAttachmentPointForSpinnerTile(TileModel* argTile);

}  // namespace AttachmentUtils

}  // namespace Tessaron
