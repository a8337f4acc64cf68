#pragma once

#include "app/singleton.h"
#include "platform/scene/node.h"

namespace KRT {

// Placeholder for a component that shows exceptions to developers. In the released game, it destroys its node as soon
// as it wakes.
class KRTDebugExceptionNotifier : public KRTSingletonBehaviour<KRTDebugExceptionNotifier> {
protected:
    void RegisterInstance() override {
        if (!instance) instance = this;
        GetNode().Destroy();
    }
};

}  // namespace KRT
