#pragma once

#include "app/sequence.h"

#include <cstdint>
#include <limits>

namespace QDZ {

// The step that follows an award which has filled a level: its popup, below the experience bar, where the player may
// choose a title meanwhile. Only the player ends it.
class QDZLevelUpAnimationSequence final : public KRTISequence, public Tracked {
public:
    explicit QDZLevelUpAnimationSequence(std::uint32_t argNewLevel) : newLevel(argNewLevel) {}

    bool CanBeSkipped() const override { return false; }
    bool CanBeAutoSkipped() const override { return false; }
    void StartSequence(Action argOnComplete) override;
    void CancelSequence(bool, bool) override {}
    float GetDuration() const override { return std::numeric_limits<float>::max(); }

private:
    void HandleDone();
    void End();

    const std::uint32_t newLevel;
    Action onComplete;
};

}  // namespace QDZ
