#include "game/animations/animation_manager.h"

#include "foundation/config_reader.h"
#include "platform/files/asset_folder.h"
#include "screens/loading_screen_controller.h"

namespace Tessaron {

void AnimationManager::RegisterInstance() {
    KRTSingletonBehaviour::RegisterInstance();
    CheckConfig(animationsParameters.Load(Resources().Find("config/animations")));
}

void AnimationManager::PlayAnimation(GameViewAnimationPtr argAnimation, Action argOnComplete) {
    argAnimation->Play(std::move(argOnComplete));
    activeGameViewAnimations.push_back(std::move(argAnimation));
}

void AnimationManager::ForceCompleteAllAnimations() {
    for (std::size_t i = 0; i < activeGameViewAnimations.size(); ++i) {
        const GameViewAnimationPtr animation = activeGameViewAnimations[i];
        animation->Cancel();
    }
}

float AnimationManager::LoadingScreenDelay() const {
    return QDZLoadingScreenController::IsLoadingScreenVisible() ? animationsParameters.delayBehindLoadingScreen : 0.0f;
}

void AnimationManager::DoUpdate(KRTTimeVals) {
    std::erase_if(activeGameViewAnimations,
                  [](const GameViewAnimationPtr& argAnimation) { return !argAnimation->IsPlaying(); });
}

}  // namespace Tessaron
