#pragma once

#include "app/singleton.h"
#include "app/time_vals.h"
#include "game/animations/animations_parameters.h"
#include "game/animations/game_view_animation.h"

#include <vector>

namespace Tessaron {

// Knows every animation that plays on the table, so that the game can wait until it is still, or bring it to rest at
// once. Updated after the game's controller and before the sounds.
class AnimationManager : public KRTSingletonBehaviour<AnimationManager> {
public:
    void PlayAnimation(GameViewAnimationPtr argAnimation, Action argOnComplete = nullptr);

    // Also those that are started meanwhile by what follows an end.
    void ForceCompleteAllAnimations();

    // In the order of their start. One that has ended stays until the next update.
    const std::vector<GameViewAnimationPtr>& GetActiveGameViewAnimations() const { return activeGameViewAnimations; }
    bool IsTableStill() const { return activeGameViewAnimations.empty(); }

    // What begins earlier moves behind the loading screen while that is fading.
    float SecondsUntilSeen() const;

    void DoUpdate(KRTTimeVals argTimeVals);

    TessaronAnimationsParameters animationsParameters;

protected:
    void RegisterInstance() override;

private:
    std::vector<GameViewAnimationPtr> activeGameViewAnimations;
};

}  // namespace Tessaron
