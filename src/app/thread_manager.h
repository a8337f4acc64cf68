#pragma once

#include "app/singleton.h"

#include <functional>

namespace KRT {

// Runs functions on the main thread, on which the whole game runs, for outside services that call back on other
// threads. Updated right after the frame-rate tracker.
class KRTThreadManager final : public KRTStatelessManagerBehaviour<KRTThreadManager> {
public:
    // Calls argAction at once if this is the main thread, otherwise in the next update, in the order of the calls.
    static void ExecuteOnMainThread(std::function<void()> argAction);

    void DoUpdate(KRTTimeVals argTimeVals) override;

protected:
    void RegisterInstance() override;
};

}  // namespace KRT
