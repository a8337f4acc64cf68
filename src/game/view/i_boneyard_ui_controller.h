#pragma once

#include "platform/base/tracked.h"
#include "platform/base/vectors.h"

namespace Tessaron {

// Used by the table to start a drawn tile with the place and size that it had in the boneyard picker.
class IBoneyardUIController {
public:
    static inline Ref<IBoneyardUIController> instance;

    virtual ~IBoneyardUIController() = default;
    // Both are in world space, on the table.
    virtual Vec3 GetLastPressedBoneyardTilePosition() const = 0;
    virtual Vec3 GetLastPressedBoneyardTileScale() const = 0;
};

}  // namespace Tessaron
