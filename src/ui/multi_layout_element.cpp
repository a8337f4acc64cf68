#include "ui/multi_layout_element.h"

#include "ui/ui_manager.h"

namespace KRT {

void KRTMultiLayoutElementBase::ForceElementsToPresented() {
    Node* moving = GetPresentationTarget();
    const std::shared_ptr<const KRTPresentationParams> params = GetPresentationParams();
    KRTUIManager* manager = KRTUIManager::instance.Get();
    if (!moving || !params || !manager) {
        GetRect().SetAnchoredPosition({});
        return;
    }
    if (const KRTTweenerPtr tweener = manager->CreateTweener(*moving, params->presentParameters)) {
        tweener->SampleTween(1.0f, true);
    }
}

}  // namespace KRT
