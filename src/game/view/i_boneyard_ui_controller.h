#pragma once

#include "platform/base/tracked.h"
#include "platform/base/vectors.h"

namespace Tessaron {

// Used by the table to find the place in the boneyard picker from which a drawn tile starts.
class IBoneyardUIController {
public:
    static inline Ref<IBoneyardUIController> instance;

    virtual ~IBoneyardUIController() = default;
    virtual Vec3 GetLastPressedBoneyardTilePosition() const = 0;  // in world space, on the table
};

}  // namespace Tessaron
