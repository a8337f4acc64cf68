#include "ui/multi_layout_ui.h"

#include "app/app_screen_manager.h"
#include "ui/ui_manager.h"

namespace KRT {

void KRTMultiLayoutUIBase::FollowLayouts() {
    if (KRTUIManager* manager = KRTUIManager::instance.Get()) {
        manager->onLayoutChanged.Resubscribe({this, &KRTMultiLayoutUIBase::HandleLayoutChanged});
    }
}

// Destroyed is not called for a screen that was never shown, so the listener is removed here as well.
KRTMultiLayoutUIBase::~KRTMultiLayoutUIBase() {
    UnfollowLayouts();
}

void KRTMultiLayoutUIBase::UnfollowLayouts() {
    if (KRTUIManager* manager = KRTUIManager::instance.Get()) {
        manager->onLayoutChanged -= {this, &KRTMultiLayoutUIBase::HandleLayoutChanged};
    }
}

void KRTMultiLayoutUIBase::FitTo(const KRTIMultiLayoutElement* argElement) {
    const auto* full = dynamic_cast<const KRTIMultiLayoutElementFull*>(argElement);
    if (!full) return;
    RectNode& rect = GetRect();
    if (full->ConstrainToSafeArea() && KRTUIManager::instance) {
        KRTUIManager::instance->UpdateFullscreenRectTransformToSafeAreaSize(rect);
    } else {
        rect.SetAnchoredPosition({});
        rect.SetSizeDelta({});
    }
}

void KRTMultiLayoutUIBase::SnapToPresented(KRTIMultiLayoutElement* argElement) {
    if (auto* element = dynamic_cast<KRTMultiLayoutElementBase*>(argElement)) element->ForceElementsToPresented();
}

bool KRTMultiLayoutUIBase::IsDimmedWholeScreen(const KRTIMultiLayoutElement* argDisplayed) const {
    const KRTAppScreenManager* screen = KRTAppScreenManager::instance.Get();
    if (!screen || !screen->DeviceHasSafeArea()) return false;
    const auto* full = dynamic_cast<const KRTIMultiLayoutElementFull*>(argDisplayed);
    return full && full->IsCovering() && full->ConstrainToSafeArea() && dynamic_cast<const KRTIDimmableView*>(this);
}

bool KRTMultiLayoutUIBase::DismissThisView(KRTIPresentableUIView& argView, const KRTDismissOptions& argOptions) {
    KRTUIManager* manager = KRTUIManager::instance.Get();
    return manager && manager->DismissView(&argView, argOptions);
}

}  // namespace KRT
