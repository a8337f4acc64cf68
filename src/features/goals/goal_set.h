#pragma once

#include "features/goals/goal.h"

namespace QDZ {

// Three goals that are given to the player together. Their owner saves them.
struct QDZGoalSet : KRTISaveable {
    bool HasValues() const { return slot1 && slot2 && slot3; }
    void TransitionToNewSet(const QDZGoalSet& argOther) {
        slot1 = argOther.slot1;
        slot2 = argOther.slot2;
        slot3 = argOther.slot3;
    }
    void ResetToEmpty() { slot1 = slot2 = slot3 = nullptr; }

    void LoadMyData(KRTIStorageReader&) override {}
    void SaveMyData(KRTIStorageWriter&) override {}

    Ref<QDZGoal> slot1, slot2, slot3;
};

}  // namespace QDZ
