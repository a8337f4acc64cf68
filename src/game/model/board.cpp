#include "game/model/board.h"

#include "game/model/attachment_utils.h"
#include "game/model/model_logger.h"

namespace Tessaron {

AttachmentPoints Board::OpenAttachments() const {
    AttachmentPoints open;
    for (const End* end : {&left, &right, &top, &bottom}) {
        if (end->attachment && end->attachment->IsOpen()) open.Add(end->attachment);
    }
    return open;
}

EndTiles Board::GetEndTiles() const {
    EndTiles ends;
    for (const End* end : {&left, &right, &top, &bottom}) {
        if (end->tile && !ends.Contains(end->tile)) ends.Add(end->tile);
    }
    return ends;
}

bool Board::IsEndTile(const TileModel* argTile) const {
    return argTile && (argTile == left.tile || argTile == right.tile || argTile == top.tile || argTile == bottom.tile);
}

TileModel* Board::NextTileInLine(TileModel* argCurrent, TileModel* argPrevious) const {
    if (!argCurrent) {
        ModelLogger::LogError("curTile is null");
        return nullptr;
    }
    TileModel* atMajor = argCurrent->TileAttachedToMajorValueAttachment();
    TileModel* atMinor = argCurrent->TileAttachedToMinorValueAttachment();
    if (!argPrevious) {
        if (!IsEndTile(argCurrent)) {
            ModelLogger::LogError("not starting with an end tile");
            return nullptr;
        }
        if (NumTiles() == 1) return nullptr;
        if (argCurrent == spinner && (argCurrent == top.tile || argCurrent == bottom.tile)) {
            ModelLogger::LogError("starting with top or bottom tile as the spinner, which is impossible");
            return nullptr;
        }
        return atMajor ? atMajor : atMinor;
    }
    if (!AttachmentUtils::IsAttached(argCurrent, argPrevious)) {
        ModelLogger::LogError("curTile and prevTile are not attached");
        return nullptr;
    }
    if (argPrevious == atMajor) return atMinor;
    if (argPrevious == atMinor) return atMajor;
    if (!argCurrent->IsSpinner()) {
        ModelLogger::LogError("moving along a non-primary line with a non-spinner, which should not be possible");
        return nullptr;
    }
    TileModel* atBonus1 = argCurrent->TileAttachedToBonus1Attachment();
    TileModel* atBonus2 = argCurrent->TileAttachedToBonus2Attachment();
    return argPrevious == atBonus1 ? atBonus2 : atBonus1;
}

bool Board::TryPlaceInitialTile(TileModel* argTile) {
    if (!argTile) {
        ModelLogger::LogError("Attempt to place null tile");
        return false;
    }
    if (firstTile) {
        ModelLogger::LogError("Attempt to place initial tile when one already exists");
        return false;
    }
    firstTile = argTile;
    left = {argTile, &argTile->minorValueAttachment};
    right = {argTile, &argTile->majorValueAttachment};
    SetSpinnerIfAppropriate(*argTile);
    allTiles.push_back(argTile);
    return true;
}

bool Board::TryPlaceTile(TileModel* argTile, AttachmentPoint* argTarget) {
    if (!argTile || !argTarget) {
        ModelLogger::LogError("Attempt to place null tile or target null attachment");
        return false;
    }
    for (End* end : {&left, &right, &top, &bottom}) {
        if (argTarget == end->attachment) return TryPlaceAtEnd(argTile, *end);
    }
    ModelLogger::LogError("Attempt to place tile against non-end-attachment");
    return false;
}

bool Board::TryPlaceTile(TileModel* argTile, TileModel* argTarget) {
    if (!argTile || !argTarget) {
        ModelLogger::LogError("Attempt to place or target null tile");
        return false;
    }
    for (End* end : {&left, &right, &top, &bottom}) {
        if (argTarget == end->tile) return TryPlaceAtEnd(argTile, *end);
    }
    if (argTarget == spinner && !top.tile) return TryPlaceAtEnd(argTile, top);
    if (argTarget == spinner && !bottom.tile) return TryPlaceAtEnd(argTile, bottom);
    ModelLogger::LogError("Attempt to place tile against non-end-tile");
    return false;
}

bool Board::TryPlaceAtEnd(TileModel* argTile, End& argEnd) {
    if (!argTile || !firstTile) {
        ModelLogger::LogError("Attempt to place null tile or to place tile without an initial tile on the board");
        return false;
    }
    if (!argEnd.attachment || !argEnd.attachment->IsOpen()) {
        ModelLogger::LogError("TryPlaceAtEnd is missing an open attachment at the target position");
        return false;
    }
    AttachmentPoint* joining = AttachmentUtils::GetAttachablePointOnTile(argTile, argEnd.attachment);
    if (!joining) {
        ModelLogger::LogError("TryPlaceAtEnd can't attach the provided tile");
        return false;
    }
    joining->AttachTo(argEnd.attachment);
    // If the tile becomes the spinner, its free primary point remains the end of this line.
    argEnd = {argTile, argTile->GetNextOpenAttachment()};
    SetSpinnerIfAppropriate(*argTile);
    allTiles.push_back(argTile);
    return true;
}

void Board::SetSpinnerIfAppropriate(TileModel& argTile) {
    if (!spinnerEnabled || spinner || !argTile.IsDouble()) return;
    spinner = &argTile;
    argTile.SetAsSpinner();
    top.attachment = &*argTile.bonus1Attachment;
    bottom.attachment = &*argTile.bonus2Attachment;
}

void Board::Reset() {
    firstTile = nullptr;
    spinner = nullptr;
    left = right = top = bottom = End{};
    allTiles.clear();
}

}  // namespace Tessaron
