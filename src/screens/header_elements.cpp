#include "screens/header_elements.h"

#include "foundation/logger.h"
#include "screens/loading_screen_controller.h"
#include "screens/standard_ui_manager.h"
#include "services/ads/ad_manager.h"
#include "tween/transform_tweeners.h"
#include "tween/tween_manager.h"
#include "ui/rect_node_functions.h"

#include <algorithm>
#include <utility>

namespace QDZ {

namespace {

constexpr float kToggleSeconds = 0.25f;

void Mirror(RectNode& argPlace) {
    const Vec2 low = argPlace.AnchorMin(), high = argPlace.AnchorMax(), position = argPlace.AnchoredPosition();
    argPlace.SetAnchors({1.0f - high.x, low.y}, {1.0f - low.x, high.y});
    argPlace.SetPivot({1.0f - argPlace.Pivot().x, argPlace.Pivot().y});
    argPlace.SetAnchoredPosition({-position.x, position.y});
}

}  // namespace

void QDZHeaderElements::HandleLayoutChanged(const KRTLayout&) {
    if (KRTUIManager* manager = KRTUIManager::instance.Get()) {
        manager->UpdateFullscreenRectTransformToSafeAreaSize(GetRect());
    }
    UpdateBannerAdVisibility();
    SetStatsVisible(toggleStatsVisible, false);
    UpdateButtonPositions();
}

void QDZHeaderElements::HandleHandednessChanged(KRTHandedness argHandedness) {
    if (argHandedness == currentHandedness) return;
    currentHandedness = argHandedness;
    UpdateButtonPositions();
}

// --- Buttons ---

KRTTMPButton* QDZHeaderElements::GetButton(HeaderButton argButton) const {
    const auto index = static_cast<std::size_t>(argButton);
    if (index < parts.buttons.size()) return parts.buttons[index].Get();
    KRTLogger::LogWarning("Tried to get an invalid header button: " + std::to_string(argButton) + ".");
    return nullptr;
}

void QDZHeaderElements::SetButtonVisible(HeaderButton argButton, bool argVisible) {
    if (KRTTMPButton* button = GetButton(argButton)) button->GetNode().SetActive(argVisible);
    UpdateButtonPositions();
}

void QDZHeaderElements::SetButtonCallback(HeaderButton argButton, Action argCallback) {
    if (KRTTMPButton* button = GetButton(argButton)) button->onClick.Replace(std::move(argCallback));
}

void QDZHeaderElements::SetButtonImage(HeaderButton argButton, const Picture& argImage, const Picture& argPressed) {
    if (KRTTMPButton* button = GetButton(argButton)) button->SetFace(argImage, argPressed);
}

void QDZHeaderElements::SetAllButtonsInteractable(bool argCanInteract) {
    for (const Ref<KRTTMPButton>& button : parts.buttons) {
        if (button) button->SetInteractable(argCanInteract);
    }
}

void QDZHeaderElements::AttachButtonBadge(HeaderButton argButton, const Template<KRTBadge>& argTemplate) {
    if (KRTTMPButton* button = GetButton(argButton)) KRTBadge::Attach(argTemplate, &button->GetNode());
}

void QDZHeaderElements::RemoveButtonBadge(HeaderButton argButton) {
    if (KRTTMPButton* button = GetButton(argButton)) KRTBadge::Remove(&button->GetNode());
}

bool QDZHeaderElements::IsShown(HeaderButton argButton) const {
    const KRTTMPButton* button = GetButton(argButton);
    return button && button->GetNode().IsActiveSelf();
}

// The outer buttons change sides with the player's handedness, and a single right button takes the place of the left
// one. The inner buttons change sides while the left one of them is visible.
void QDZHeaderElements::UpdateButtonPositions() {
    if (!parts.buttonsSwapWithHandedness) return;
    const bool outerInOrder = IsShown(Left) == (currentHandedness == KRTHandedness::Right);
    const bool innerInOrder = !IsShown(MidLeft);
    const auto put = [&](HeaderButton argButton, HeaderButton argPlace) {
        KRTTMPButton* button = GetButton(argButton);
        RectNode* place = parts.buttonPositions[argPlace].Get();
        if (!button || !place) return;
        button->GetNode().SetParent(*place, false);
        button->GetRect().SetAnchoredPosition({});
    };
    put(Left, outerInOrder ? Left : Right);
    put(Right, outerInOrder ? Right : Left);
    put(MidLeft, innerInOrder ? MidLeft : MidRight);
    put(MidRight, innerInOrder ? MidRight : MidLeft);
}

void QDZHeaderElements::SwapHeaderButtonLocations() {
    if (!parts.buttonPositions[Left] || !parts.buttonPositions[Right]) {
        KRTLogger::LogError("SwapHeaderButtonLocations: one or both buttons positions are null");
        return;
    }
    for (const Ref<RectNode>& place : parts.buttonPositions) {
        if (place) Mirror(*place);
    }
}

void QDZHeaderElements::SetFloatingButtonPosition(Vec3 argWorldPosition, PivotPreset argPivot,
                                                  const Action& argOnRepositioned) {
    RectNode* container = parts.floatingButtonsContainer.Get();
    if (!container) return;
    UIRectExtensions::SetPivot(*container, argPivot);
    container->SetPosition({argWorldPosition.x, argWorldPosition.y, container->Position().z});
    UpdateButtonPositions();
    UIRectExtensions::ForceCompleteRebuildLayoutImmediate(*container);
    argOnRepositioned();
}

// --- Between the buttons ---

void QDZHeaderElements::SetStatsVisible(bool argShow, bool argAnimate) {
    if (!parts.statsToggleContainer) return;
    toggleStatsVisible = argShow;
    parts.statsToggleContainer->SetVisibility(argShow, argAnimate);
}

void QDZHeaderElements::SetHeaderContentMode(HeaderContentMode argMode) {
    if (parts.statsContainer) parts.statsContainer->GetNode().SetActive(argMode == HeaderContentMode::Stats);
    if (parts.objectiveContainer) parts.objectiveContainer->SetActive(argMode == HeaderContentMode::Objective);
}

// --- Showing and hiding ---

void QDZHeaderElements::SetVisibility(bool argShow, bool argAnimated, Action argOnComplete) {
    isShowing = argShow;
    RectNode* container = parts.headerToggleContainer.Get();
    if (container) {
        const Vec2 target{0.0f, argShow ? 0.0f : GetTopPanelSize()};
        if (KRTTweenManager* manager = KRTTweenManager::instance.Get()) {
            manager->RemoveTweenersForTarget(container, false, true);
        }
        if (argAnimated) {
            KRTAnchoredPositionTweener::GetPooledTween(container->AnchoredPosition(), target, container, kToggleSeconds,
                                                       0.0f, KRTTweenEasing::IOSEaseInOut, argOnComplete)
                ->Start();
        } else {
            container->SetAnchoredPosition(target);
        }
    }
    UpdateBannerAdVisibility();
    if (!container || !argAnimated) argOnComplete();
}

// --- The banner ---

bool QDZHeaderElements::ShouldShowBannerAd() const {
    const QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance();
    return parts.bannerAd && ui && ui->ShouldCurrentLayoutEnableHeaderBannerAds();
}

void QDZHeaderElements::UpdateBannerAdVisibility() {
    if (!KRTAdManager::instance || !GetNode().IsActiveSelf()) return;
    if (!ShouldShowBannerAd())
        HideBannerAd(true);
    else if (isShowing)
        TryToShowBannerAd();
    else
        HideBannerAd(false);
}

void QDZHeaderElements::TryToShowBannerAd() {
    KRTAdManager& ads = *KRTAdManager::instance;
    const bool isCovered =
        QDZLoadingScreenController::IsLoadingScreenVisible() || KRTUIManager::instance->WillAnyViewBeShowing();
    if (isCovered || !ads.AreAdsEnabled()) return HideBannerAd(!isCovered);
    ads.ShowBannerAd(KRTAdManager::BannerAdPosition::TopCenter);
    parts.bannerAd->Show(PlaceholderBannerAd());
}

// If argResetHeight is false, the space stays, so that the table does not move for every popup.
void QDZHeaderElements::HideBannerAd(bool argResetHeight) {
    if (parts.bannerAd) parts.bannerAd->Hide(argResetHeight);
    if (!DoesFrontViewKeepBannerAd()) KRTAdManager::instance->DismissBannerAd();
}

void QDZHeaderElements::HideInternalBannerAd() const {
    if (parts.bannerAd) parts.bannerAd->Hide(false);
}

// --- Sizes ---

float QDZHeaderElements::GetHeight() const {
    float bar = parts.bannerBG ? parts.bannerBG->Size().y : 0.0f;
    if (parts.sizeTransform) bar = std::max(bar, parts.sizeTransform->Size().y);
    for (const HeaderButton place : {Left, Right}) {
        const KRTTMPButton* button = GetButton(place);
        if (button) bar = std::max(bar, UIRectExtensions::GetCanvasSpaceRect(button->GetRect(), false).height);
    }
    return bar + (parts.bannerAd ? parts.bannerAd->GetRect().Size().y : 0.0f);
}

float QDZHeaderElements::GetWidth() const {
    return parts.bannerBG ? parts.bannerBG->Size().x : 0.0f;
}
float QDZHeaderElements::GetTopPanelSize() const {
    return GetHeight() - GetRect().OffsetMax().y + roomBelow;
}
float QDZHeaderElements::GetLeftPanelSize() const {
    return GetRect().OffsetMin().x;
}
float QDZHeaderElements::GetRightPanelSize() const {
    return -GetRect().OffsetMax().x;
}

bool QDZHeaderElements::BlocksScreenPoint(Vec2 argScreenPoint, const Camera& argUiCamera) const {
    using UIRectExtensions::CoversScreenPoint;
    if (parts.bannerBG && CoversScreenPoint(*parts.bannerBG, argUiCamera, argScreenPoint)) return true;
    return std::any_of(parts.buttons.begin(), parts.buttons.end(), [&](const Ref<KRTTMPButton>& argButton) {
        return argButton && argButton->GetNode().IsActive() &&
               CoversScreenPoint(argButton->GetRect(), argUiCamera, argScreenPoint);
    });
}

}  // namespace QDZ
