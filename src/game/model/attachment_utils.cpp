#include "game/model/attachment_utils.h"

#include <algorithm>

namespace Tessaron::AttachmentUtils {

namespace {

template <typename Item>
void AddOnce(std::vector<Item>& argItems, const Item& argItem) {
    if (std::ranges::find(argItems, argItem) == argItems.end()) argItems.push_back(argItem);
}

bool Contains(const std::vector<int>& argValues, int argValue) {
    return std::ranges::find(argValues, argValue) != argValues.end();
}

}  // namespace

bool IsAttached(const AttachmentPoint* argPointA, const AttachmentPoint* argPointB) {
    return argPointA && argPointB && argPointA != argPointB && argPointA->Attached() == argPointB;
}

bool IsAttached(const AttachmentPoint* argPoint, const TileModel* argTile) {
    return argPoint && argTile && argPoint->tile != argTile && argPoint->AttachedTile() == argTile;
}

bool IsAttached(const TileModel* argTile, const AttachmentPoint* argPoint) {
    return IsAttached(argPoint, argTile);
}

bool IsAttached(TileModel* argTile1, TileModel* argTile2) {
    return GetAttachedPoint(argTile1, argTile2) != nullptr;
}

bool CanAttach(const AttachmentPoint* argPointA, const AttachmentPoint* argPointB) {
    return argPointA && argPointB && argPointA->tile != argPointB->tile && argPointA->IsOpen() && argPointB->IsOpen() &&
           argPointA->attachmentValue == argPointB->attachmentValue;
}

bool CanAttach(TileModel* argTile, const AttachmentPoint* argPoint) {
    return GetAttachablePointOnTile(argTile, argPoint) != nullptr;
}

bool CanAttach(TileModel* argTile1, TileModel* argTile2) {
    return GetAttachablePointOnTile(argTile1, argTile2) != nullptr;
}

AttachmentPoint* GetAttachablePointOnTile(TileModel* argTile, const AttachmentPoint* argTarget) {
    // The value is checked first because it excludes most points, and bots call this function very often.
    if (!argTile || !argTarget || !argTile->HasValue(argTarget->attachmentValue)) return nullptr;
    for (AttachmentPoint* point : argTile->AllAttachments()) {
        if (CanAttach(point, argTarget)) return point;
    }
    return nullptr;
}

AttachmentPoint* GetAttachablePointOnTile(TileModel* argTile, TileModel* argTarget) {
    if (!argTile || !argTarget || argTile == argTarget || IsAttached(argTile, argTarget)) return nullptr;
    for (AttachmentPoint* point : argTile->AllAttachments()) {
        for (const AttachmentPoint* target : argTarget->AllAttachments()) {
            if (CanAttach(point, target)) return point;
        }
    }
    return nullptr;
}

AttachmentPoint* GetAttachedPoint(TileModel* argTile, const AttachmentPoint* argTarget) {
    return IsAttached(argTarget, argTile) ? argTarget->Attached() : nullptr;
}

AttachmentPoint* GetAttachedPoint(TileModel* argTile, TileModel* argTarget) {
    if (!argTile || !argTarget || argTile == argTarget) return nullptr;
    for (AttachmentPoint* point : argTile->AllAttachments()) {
        if (point->AttachedTile() == argTarget) return point;
    }
    return nullptr;
}

std::vector<AttachmentPoint*> GetAttachableTargets(TileModel* argTile, Points argPoints) {
    std::vector<AttachmentPoint*> targets;
    for (AttachmentPoint* point : argPoints) {
        if (CanAttach(argTile, point)) AddOnce(targets, point);
    }
    return targets;
}

std::vector<AttachmentPoint*> GetAttachableTargets(const AttachmentPoint* argPoint, Points argPoints) {
    std::vector<AttachmentPoint*> targets;
    for (AttachmentPoint* point : argPoints) {
        if (CanAttach(argPoint, point)) AddOnce(targets, point);
    }
    return targets;
}

std::vector<TileModel*> GetAttachableTiles(const AttachmentPoint* argTarget, Tiles argTiles) {
    std::vector<TileModel*> tiles;
    for (TileModel* tile : argTiles) {
        if (CanAttach(tile, argTarget)) AddOnce(tiles, tile);
    }
    return tiles;
}

AttachmentPoints GetTargetableAttachmentsOnBoard(TileModel* argTile, const Board& argBoard) {
    AttachmentPoints targets;
    for (AttachmentPoint* point : argBoard.OpenAttachments()) {
        if (CanAttach(argTile, point)) targets.Add(point);
    }
    return targets;
}

AttachmentPoints GetTargetableAttachmentsOnBoard(Tiles argTiles, const Board& argBoard) {
    const std::vector<int> values = GetAttachableValues(argTiles, argBoard);
    AttachmentPoints targets;
    for (AttachmentPoint* point : argBoard.OpenAttachments()) {
        if (Contains(values, point->attachmentValue)) targets.Add(point);
    }
    return targets;
}

std::vector<TileModel*> GetTargetableTilesOnBoard(Tiles argTiles, const Board& argBoard) {
    return GetTiles(GetTargetableAttachmentsOnBoard(argTiles, argBoard));
}

std::vector<TileModel*> GetPlayableTilesFromCollection(Tiles argTiles, const Board& argBoard) {
    const std::vector<int> values = GetAttachableValues(argTiles, argBoard);
    std::vector<TileModel*> tiles;
    for (TileModel* tile : argTiles) {
        if (Contains(values, tile->majorValue) || Contains(values, tile->minorValue)) AddOnce(tiles, tile);
    }
    return tiles;
}

std::vector<int> GetAttachableValues(Tiles argTiles, const Board& argBoard) {
    const std::vector<int> open = GetOpenAttachmentValues(argBoard);
    std::vector<int> values = GetFaceValues(argTiles);
    std::erase_if(values, [&](int value) { return !Contains(open, value); });
    return values;
}

std::vector<int> GetOpenAttachmentValues(const Board& argBoard) {
    return GetAttachmentValues(argBoard.OpenAttachments());
}

std::vector<int> GetAttachmentValues(Points argPoints) {
    std::vector<int> values;
    for (const AttachmentPoint* point : argPoints) AddOnce(values, point->attachmentValue);
    return values;
}

std::vector<int> GetFaceValues(Tiles argTiles) {
    std::vector<int> values;
    for (const TileModel* tile : argTiles) {
        AddOnce(values, tile->majorValue);
        AddOnce(values, tile->minorValue);
    }
    return values;
}

std::vector<TileModel*> GetTiles(Points argPoints) {
    std::vector<TileModel*> tiles;
    for (const AttachmentPoint* point : argPoints) AddOnce(tiles, point->tile);
    return tiles;
}

AttachmentPoint* GetPriorityAttachmentPointForSpinnerTile(TileModel* argTile) {
    if (!argTile || !argTile->IsSpinner()) return nullptr;
    if (argTile->minorValueAttachment.IsOpen()) return &argTile->minorValueAttachment;
    return argTile->GetNextOpenAttachment();
}

}  // namespace Tessaron::AttachmentUtils
