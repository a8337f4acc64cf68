#pragma once

#include "platform/base/tracked.h"
#include "platform/base/vectors.h"

namespace Tessaron {

// What the table asks of the picker from which the human draws: where the drawn tile begins its flight.
class IBoneyardUIController {
public:
    static inline Ref<IBoneyardUIController> instance;

    virtual ~IBoneyardUIController() = default;
    virtual Vec3 GetLastPressedBoneyardTilePosition() const = 0;  // world, on the table
};

}  // namespace Tessaron
