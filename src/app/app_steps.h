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
    // Whose step it is, where a manager has it; so that one without a step is found out.
    using Owner = const KRTIManager* (*)();

    struct Start {
        const char* name;
        Action run;
        Owner owner = nullptr;
    };
    struct Frame {
        const char* name;
        Callback<void(KRTTimeVals)> run;
        Owner owner = nullptr;
    };
    struct Kept {
        const char* name;
        Callback<void(KRTIStorageWriter&)> save;
        Callback<void(KRTIStorageReader&)> load;
        Owner owner = nullptr;
    };

    template <typename Manager>
    static const KRTIManager* Of() {
        return dynamic_cast<const KRTIManager*>(Manager::instance.Get());
    }

    // A manager's own part of a list. A game may lack any of them.
    template <typename Manager>
    static Start First(const char* argName) {
        return {argName,
                [] {
                    if (Manager::instance) Manager::instance->DoFirstUpdate();
                },
                &Of<Manager>};
    }
    template <typename Manager>
    static Frame Update(const char* argName) {
        return {argName,
                [](KRTTimeVals argTimeVals) {
                    if (Manager::instance) Manager::instance->DoUpdate(argTimeVals);
                },
                &Of<Manager>};
    }
    template <typename Manager>
    static Kept Keep(const char* argName) {
        return {argName,
                [](KRTIStorageWriter& argWriter) {
                    if (Manager::instance) Manager::instance->SaveMyData(argWriter);
                },
                [](KRTIStorageReader& argReader) {
                    if (Manager::instance) Manager::instance->LoadMyData(argReader);
                },
                &Of<Manager>};
    }
    // One that comes at the same place in both.
    template <typename Manager>
    void Add(const char* argName) {
        firstUpdate.push_back(First<Manager>(argName));
        frame.push_back(Update<Manager>(argName));
    }

    std::vector<Start> firstUpdate;  // from the top again, whole, after a failure
    std::vector<Frame> frame;        // every frame after that
    std::vector<Kept> kept;
};

}  // namespace KRT
