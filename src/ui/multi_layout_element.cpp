#include "ui/multi_layout_element.h"

#include "platform/draw/clip_player.h"
#include "tween/tween_manager.h"
#include "ui/ui_manager.h"

#include <algorithm>

namespace KRT {

namespace {

template <typename T>
bool HasRunningTweener(const T* argTarget) {
    const KRTTweenManager* tweens = KRTTweenManager::instance.Get();
    return tweens && std::ranges::any_of(tweens->GetTweenersForTarget(argTarget),
                                         [](const KRTTweenerPtr& argTweener) { return argTweener->TweenRunning(); });
}

}  // namespace

void KRTMultiLayoutElementBase::ForceElementsToPresented() {
    Node* moving = GetPresentationTarget();
    const std::shared_ptr<const KRTPresentationParams> params = GetPresentationParams();
    KRTUIManager* manager = KRTUIManager::instance.Get();
    if (!moving || !params || !manager) {
        GetRect().SetAnchoredPosition({});
        return;
    }
    // A screen that is just being shown or dismissed would flicker.
    if (HasRunningTweener(moving) || HasRunningTweener(moving->Get<ClipPlayer>())) return;
    if (const KRTTweenerPtr tweener = manager->CreateTweener(*moving, params->presentParameters)) {
        tweener->SampleTween(1.0f, true);
    }
}

}  // namespace KRT
