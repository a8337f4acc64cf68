#pragma once

#include "app/input_manager.h"

namespace Tessaron {

class TessaronInputManager : public KRTInputManager {
public:
    static inline Ref<TessaronInputManager> gameInstance;

    // Where a dragged tile is taken to be, as a part of its height from its middle: so far it must reach onto the
    // board.
    float tileInputPlacingThreshold = -0.5f;
    float GetTileInputPlacingThreshold() const { return tileInputPlacingThreshold; }

protected:
    void RegisterInstance() override {
        KRTInputManager::RegisterInstance();
        if (instance == this) gameInstance = this;
    }
};

}  // namespace Tessaron
