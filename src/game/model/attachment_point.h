#pragma once

#include "game/model/game_types.h"

namespace Tessaron {

class TileModel;

// A side of a tile to which another tile can be joined. Joined points refer to each other.
class AttachmentPoint {
public:
    AttachmentPoint(TileModel* argTile, int argValue, AttachmentID argId)
        : tile(argTile), attachmentValue(argValue), attachmentId(argId) {}
    AttachmentPoint(const AttachmentPoint&) = delete;
    AttachmentPoint& operator=(const AttachmentPoint&) = delete;

    TileModel* const tile;
    const int attachmentValue;
    const AttachmentID attachmentId;

    AttachmentPoint* Attached() const { return attached; }  // null while free
    TileModel* AttachedTile() const { return attached ? attached->tile : nullptr; }

    bool IsOpen() const { return isValid && !attached && !isOrderBlocked; }
    bool IsExposed() const { return isValid && !attached; }  // even if it is order-blocked
    bool IsFilled() const { return attached != nullptr; }
    bool IsValid() const { return isValid; }
    bool IsOrderBlocked() const { return isOrderBlocked; }  // until both primary points of the spinner are joined

    void AttachTo(AttachmentPoint* argOther);
    void Reset();
    void SetValid(bool argValid) { isValid = argValid; }
    void SetOrderBlocked(bool argBlocked) { isOrderBlocked = argBlocked; }

private:
    AttachmentPoint* attached = nullptr;
    bool isOrderBlocked = false;
    bool isValid = true;
};

}  // namespace Tessaron
