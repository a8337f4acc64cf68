#pragma once

#include "app/singleton.h"

#include <functional>

namespace KRT {

// The way from other threads, on which outside services call back, to the main thread, on which the whole game runs.
// Updated right after the frame-rate tracker.
class KRTThreadManager final : public KRTStatelessManagerBehaviour<KRTThreadManager> {
public:
    // At once on the main thread; from any other in the next update, in the order of the calls.
    static void ExecuteOnMainThread(std::function<void()> argAction);

    void DoUpdate(KRTTimeVals argTimeVals) override;

protected:
    void RegisterInstance() override;
};

}  // namespace KRT
