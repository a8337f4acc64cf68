#pragma once

#include "app/storage.h"
#include "app/time_vals.h"
#include "platform/base/callback.h"

#include <vector>

namespace KRT {

class KRTIManager;

// In which order everything starts, runs, and is saved and loaded. The program writes the lists down once, whole, in
// one place; each step has a name for the log.
struct KRTAppSteps {
    struct Start {
        const char* name;
        Action run;
    };
    struct Frame {
        const char* name;
        Callback<void(KRTTimeVals)> run;
    };
    struct Kept {
        const char* name;
        Callback<void(KRTIStorageWriter&)> save;
        Callback<void(KRTIStorageReader&)> load;
        const KRTIManager* (*manager)() = nullptr;  // whose state it is, where a manager has it
    };

    std::vector<Start> firstUpdate;  // from the top again, whole, after a failure
    std::vector<Frame> frame;        // every frame after that
    std::vector<Kept> kept;
};

}  // namespace KRT
