#pragma once

#include "app/sequence.h"
#include "screens/standard_ui_manager.h"

#include <utility>

namespace QDZ {

// A step that shows or hides the header and the toolbar. It ends with the next update, while they are still moving.
class QDZSetHudVisibleSequence : public KRTISequence, public Tracked {
public:
    explicit QDZSetHudVisibleSequence(bool argSetHudVisible) : setHudVisible(argSetHudVisible) {}

    bool CanBeSkipped() const override { return false; }
    bool CanBeAutoSkipped() const override { return false; }
    void StartSequence(Action argOnComplete) override {
        triggerOnComplete = std::move(argOnComplete);
        QDZStandardUIManager::QdzInstance()->SetHUDVisible(setHudVisible);
    }
    void CancelSequence(bool argPerformCallback, bool) override {
        const Action complete = std::exchange(triggerOnComplete, nullptr);
        if (argPerformCallback) complete();
    }
    float GetDuration() const override { return 0.0f; }
    void DoUpdate(KRTTimeVals) override { CancelSequence(true, true); }

private:
    bool setHudVisible;
    Action triggerOnComplete;
};

}  // namespace QDZ
