#pragma once

#include "app/storage.h"
#include "app/time_vals.h"
#include "platform/base/callback.h"

#include <vector>

namespace KRT {

class KRTIManager;

// The order in which everything is started, updated, saved and loaded. The program defines these lists in one place.
// Each step has a name for the log.
struct KRTAppSteps {
    // Returns the manager to which the step belongs, so that managers without a step can be found. Null for other
    // steps.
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
    struct SavedPart {
        const char* name;
        Callback<void(KRTIStorageWriter&)> save;
        Callback<void(KRTIStorageReader&)> load;
        Owner owner = nullptr;
    };

    template <typename Manager>
    static const KRTIManager* InstanceOf() {
        return dynamic_cast<const KRTIManager*>(Manager::instance.Get());
    }

    // These create the steps of a manager. They do nothing if the game has no such manager.
    template <typename Manager>
    static Start First(const char* argName) {
        return {argName,
                [] {
                    if (Manager::instance) Manager::instance->DoFirstUpdate();
                },
                &InstanceOf<Manager>};
    }
    template <typename Manager>
    static Frame Update(const char* argName) {
        return {argName,
                [](KRTTimeVals argTimeVals) {
                    if (Manager::instance) Manager::instance->DoUpdate(argTimeVals);
                },
                &InstanceOf<Manager>};
    }
    template <typename Manager>
    static SavedPart SaveAndLoad(const char* argName) {
        return {argName,
                [](KRTIStorageWriter& argWriter) {
                    if (Manager::instance) Manager::instance->SaveMyData(argWriter);
                },
                [](KRTIStorageReader& argReader) {
                    if (Manager::instance) Manager::instance->LoadMyData(argReader);
                },
                &InstanceOf<Manager>};
    }
    // Adds a manager to firstUpdate and to frame.
    template <typename Manager>
    void Add(const char* argName) {
        firstUpdate.push_back(First<Manager>(argName));
        frame.push_back(Update<Manager>(argName));
    }

    std::vector<Start> firstUpdate;  // after a failure, all steps are repeated in the next frame
    std::vector<Frame> frame;        // for all later frames
    std::vector<SavedPart> savedParts;
};

}  // namespace KRT
