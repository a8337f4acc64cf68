#include "game/hud/header_controller.h"

#include "screens/loading_screen_controller.h"
#include "screens/standard_ui_manager.h"
#include "services/ads/ad_manager.h"
#include "ui/rect_node_functions.h"

#include <string>

namespace Tessaron {

void TessaronHeaderElements::SetBoneyardCounter(int argTiles) {
    boneyardCounterLabel->SetText(std::to_string(argTiles));
}

Vec2 TessaronHeaderElements::GetCenterPosition() const {
    return UIRectExtensions::GetCanvasSpaceRect(*headerCenter, true).Center();
}

// The banner lies over everything, so it shows only while nothing but the table does.
void TessaronHeaderElements::UpdateBannerAdVisibility(bool argVisible) {
    KRTAdManager* ads = KRTAdManager::instance.Get();
    if (!ads || !GetNode().IsActiveSelf()) return;
    const bool isTableInFront = argVisible && !QDZLoadingScreenController::IsLoadingScreenVisible() &&
                                !KRTUIManager::instance->WillAnyViewBeShowing();
    if (isTableInFront && parts.bannerAdBackground && ads->AreAdsEnabled())
        ads->ShowBannerAd(KRTAdManager::BannerAdPosition::TopCenter);
    else
        ads->DismissBannerAd();
}

void TessaronHeaderElements::HandleLayoutChanged(const KRTLayout& argLayout) {
    QDZHeaderElements::HandleLayoutChanged(argLayout);
    KeepCounterOnScreen();
}

void TessaronHeaderElements::HandleHandednessChanged(KRTHandedness argHandedness) {
    QDZHeaderElements::HandleHandednessChanged(argHandedness);
    KeepCounterOnScreen();
}

// The counter reaches inwards from whichever side it is on.
void TessaronHeaderElements::KeepCounterOnScreen() {
    const RectNode& button = GetButton(Right)->GetRect();
    const float beyond = (boneyardCounterFace->Size().x - button.Size().x) / 2.0f;
    const bool isAtRight = button.Parent() == parts.buttonPositions[Right].Get();
    boneyardCounterFace->SetAnchoredPosition({isAtRight ? -beyond : beyond, 0.0f});
}

void TessaronHeaderController::DoFirstUpdate() {
    QDZHeaderController::DoFirstUpdate();
    const Action update{this, &QDZHeaderController::UpdateBannerAdVisibility};
    QDZStandardUIManager::QdzInstance()->onViewBlocked.Resubscribe(update);
    QDZStandardUIManager::QdzInstance()->onLastViewPopped.Resubscribe(update);
}

void TessaronHeaderController::SetBoneyardCounter(int argTiles) {
    ForEachLayout([&](QDZHeaderElements& argElements) {
        static_cast<TessaronHeaderElements&>(argElements).SetBoneyardCounter(argTiles);
    });
}

Vec2 TessaronHeaderController::GetCenterPosition() const {
    const auto* shown = static_cast<const TessaronHeaderElements*>(CurrentlyDisplayedElement());
    return shown ? shown->GetCenterPosition() : Vec2();
}

}  // namespace Tessaron
