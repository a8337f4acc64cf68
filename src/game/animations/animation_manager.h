#pragma once

#include "app/singleton.h"
#include "app/time_vals.h"
#include "game/animations/animations_parameters.h"
#include "game/animations/game_view_animation.h"

#include <vector>

namespace Tessaron {

// Manages all running animations of the table, so that the game can wait for their end or complete them at once.
// Updated after the game's controller and before the sounds.
class AnimationManager : public KRTSingletonBehaviour<AnimationManager> {
public:
    void PlayAnimation(GameViewAnimationPtr argAnimation, Action argOnComplete = nullptr);

    // Also completes animations that are started by callbacks during this call.
    void ForceCompleteAllAnimations();

    // In the order in which they were started. Animations that have ended are removed at the next update.
    const std::vector<GameViewAnimationPtr>& GetActiveGameViewAnimations() const { return activeGameViewAnimations; }
    bool IsTableStill() const { return activeGameViewAnimations.empty(); }

    // Returns a delay in seconds for animations that would otherwise begin behind the loading screen while it fades.
    float LoadingScreenDelay() const;

    void DoUpdate(KRTTimeVals argTimeVals);

    TessaronAnimationsParameters animationsParameters;

protected:
    void RegisterInstance() override;

private:
    std::vector<GameViewAnimationPtr> activeGameViewAnimations;
};

}  // namespace Tessaron
