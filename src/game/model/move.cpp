#include "game/model/move.h"

#include "game/model/model_logger.h"

namespace Tessaron {

Move::Move(TileModel* argTile, AttachmentPoint* argTarget)
    : tileToPlace(argTile), targetAttachment(argTarget), isInitialPlacement(!argTarget) {
    if (!argTarget) ModelLogger::LogError("Null targetAttachment in Move constructor");
}

std::string Move::ToString() const {
    const std::string tile = tileToPlace ? tileToPlace->ToString() : "none";
    return targetAttachment ? text::Format("{0} -> {1}", tile, targetAttachment->tile->ToString()) : tile;
}

}  // namespace Tessaron
