#pragma once

#include "app/input_manager.h"

namespace Tessaron {

class TessaronInputManager : public KRTInputManager {
public:
    static inline Ref<TessaronInputManager> gameInstance;

    // The point of a dragged tile that must be on the board, as a fraction of the tile's height above its centre.
    float tileInputPlacingThreshold = -0.5f;
    float GetTileInputPlacingThreshold() const { return tileInputPlacingThreshold; }

protected:
    void RegisterInstance() override {
        KRTInputManager::RegisterInstance();
        if (instance == this) gameInstance = this;
    }
};

}  // namespace Tessaron
