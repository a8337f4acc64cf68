#pragma once

#include "app/singleton.h"
#include "platform/scene/node.h"

namespace KRT {

// Stands where developers would see exceptions on the screen. In the game that players have, it takes itself and its
// node out of the scene as soon as it wakes.
class KRTDebugExceptionNotifier : public KRTSingletonBehaviour<KRTDebugExceptionNotifier> {
protected:
    void RegisterInstance() override {
        if (!instance) instance = this;
        GetNode().Destroy();
    }
};

}  // namespace KRT
