#pragma once

#include "app/sequence.h"

#include <cstdint>
#include <limits>

namespace QDZ {

// The step after an award that completes a level. It shows the level-up popup below the experience bar, where the
// player can choose a title meanwhile. Only the player can end it.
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
