#include "game/model/attachment_point.h"

#include "game/model/model_logger.h"
#include "game/model/tile_model.h"

namespace Tessaron {

void AttachmentPoint::AttachTo(AttachmentPoint* argOther) {
    if (!argOther || !argOther->tile) {
        ModelLogger::LogError("Attempt to Attach an AttachmentPoint to a null or non-owned other AttachmentPoint");
        return;
    }
    attached = argOther;
    argOther->attached = this;
    tile->OnAttached();
    argOther->tile->OnAttached();
}

void AttachmentPoint::Reset() {
    attached = nullptr;
    isOrderBlocked = false;
    isValid = true;
}

}  // namespace Tessaron
