#include "screens/header_controller.h"

#include "screens/standard_ui_manager.h"
#include "services/ads/ad_manager.h"

#include <utility>

namespace QDZ {

void QDZHeaderController::Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) {
    KRTMultiLayoutUI::Init(argCurrentLayout, argSupportedLayouts);
    SetStatsContainerVisiblity(false, false);
}

void QDZHeaderController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    KRTMultiLayoutUI::HandleLayoutChanged(argCurrentLayout);
    ForEachLayout([&](Elements& argElements) { argElements.HandleLayoutChanged(argCurrentLayout); });
}

void QDZHeaderController::HandleHandednessChanged(KRTHandedness argHandedness) {
    ForEachLayout([&](Elements& argElements) { argElements.HandleHandednessChanged(argHandedness); });
}

void QDZHeaderController::SetButtonVisible(HeaderButton argButton, bool argVisible) {
    ForEachLayout([&](Elements& argElements) { argElements.SetButtonVisible(argButton, argVisible); });
}

void QDZHeaderController::SetButtonCallback(HeaderButton argButton, Action argCallback) {
    ForEachLayout([&](Elements& argElements) { argElements.SetButtonCallback(argButton, argCallback); });
}

void QDZHeaderController::SetButtonSprite(HeaderButton argButton, Picture argImage, Picture argPressed) {
    ForEachLayout([&](Elements& argElements) { argElements.SetButtonImage(argButton, argImage, argPressed); });
}

void QDZHeaderController::SetAllButtonsInteractable(bool argCanInteract) {
    ForEachLayout([&](Elements& argElements) { argElements.SetAllButtonsInteractable(argCanInteract); });
}

void QDZHeaderController::AttachButtonBadge(HeaderButton argButton, const Template<KRTBadge>& argTemplate) {
    ForEachLayout([&](Elements& argElements) { argElements.AttachButtonBadge(argButton, argTemplate); });
}

void QDZHeaderController::RemoveButtonBadge(HeaderButton argButton) {
    ForEachLayout([&](Elements& argElements) { argElements.RemoveButtonBadge(argButton); });
}

KRTTMPButton* QDZHeaderController::GetButton(HeaderButton argButton) const {
    const Elements* shown = CurrentlyDisplayedElement();
    return shown ? shown->GetButton(argButton) : nullptr;
}

void QDZHeaderController::SwapPortraitButtonPositions() {
    ForEachLayout([](Elements& argElements) {
        if (argElements.LayoutType().IsOrientationMatch(KRTLayout::Portrait)) argElements.SwapHeaderButtonLocations();
    });
}

void QDZHeaderController::SetFloatingButtonPosition(Vec3 argWorldPosition, PivotPreset argPivot) {
    if (Elements* shown = CurrentlyDisplayedElement())
        shown->SetFloatingButtonPosition(argWorldPosition, argPivot,
                                         {this, [this] { onFloatingButtonRepositioned.Trigger(); }});
}

// --- Statistics ---

void QDZHeaderController::ForEachFields(Callback<void(QDZHeaderFields&)> argVisit) {
    ForEachLayout([&](const Elements& argElements) {
        if (QDZHeaderFields* fields = argElements.Stats()) argVisit(*fields);
    });
}

void QDZHeaderController::AddField(int argId, std::string_view argName, std::string_view argValue) {
    ForEachFields([&](QDZHeaderFields& argFields) { argFields.Add(argId, argName, argValue); });
}

void QDZHeaderController::SetFieldValue(int argId, std::string_view argValue) {
    ForEachFields([&](QDZHeaderFields& argFields) { argFields.SetValue(argId, argValue); });
}

void QDZHeaderController::SetFieldVisibility(int argId, bool argVisible) {
    ForEachFields([&](QDZHeaderFields& argFields) { argFields.SetVisible(argId, argVisible); });
}

void QDZHeaderController::SetStatsContainerVisiblity(bool argShow, bool argAnimate) {
    ForEachLayout([&](Elements& argElements) { argElements.SetStatsVisible(argShow, argAnimate); });
}

void QDZHeaderController::SetHeaderContentMode(HeaderContentMode argMode) {
    currentHeaderContentMode = argMode;
    ForEachLayout([&](Elements& argElements) { argElements.SetHeaderContentMode(argMode); });
}

// --- Showing and hiding ---

void QDZHeaderController::SetVisibility(bool argShow, bool argAnimated, Action argOnComplete) {
    ForEachLayout([&](Elements& argElements) { argElements.SetVisibility(argShow, argAnimated, argOnComplete); });
}

// --- The banner ---

void QDZHeaderController::DoFirstUpdate() {
    KRTMultiLayoutUI::DoFirstUpdate();
    const Action update{this, &QDZHeaderController::UpdateBannerAdVisibility};
    KRTIAdServices::WhenParamsReady(update);
    QDZStandardUIManager& ui = *QDZStandardUIManager::QdzInstance();
    Listen(ui.onViewBlocked, &QDZHeaderController::UpdateBannerAdVisibility);
    Listen(ui.onLastViewPopped, &QDZHeaderController::UpdateBannerAdVisibility);
    if (KRTAdManager* ads = KRTAdManager::instance.Get())
        Listen(ads->onBannerAdReady, &QDZHeaderController::HideInternalBannerAd);
}

void QDZHeaderController::UpdateBannerAdVisibility() {
    const float before = GetHeight();
    if (Elements* shown = CurrentlyDisplayedElement()) shown->UpdateBannerAdVisibility();
    if (GetHeight() != before) onHeightChanged.Trigger();
}

void QDZHeaderController::HideInternalBannerAd() {
    if (const Elements* shown = CurrentlyDisplayedElement()) shown->HideInternalBannerAd();
}

// --- Sizes ---

void QDZHeaderController::SetRoomBelow(float argHeight) {
    if (argHeight == RoomBelow()) return;
    ForEachLayout([&](Elements& argElements) { argElements.roomBelow = argHeight; });
    onHeightChanged.Trigger();
}

float QDZHeaderController::GetHeight() const {
    return Measure(&Elements::GetHeight);
}
float QDZHeaderController::GetWidth() const {
    return Measure(&Elements::GetWidth);
}
float QDZHeaderController::GetTopPanelSize() const {
    return Measure(&Elements::GetTopPanelSize);
}
float QDZHeaderController::GetLeftPanelSize() const {
    return Measure(&Elements::GetLeftPanelSize);
}
float QDZHeaderController::GetRightPanelSize() const {
    return Measure(&Elements::GetRightPanelSize);
}

float QDZHeaderController::Measure(float (QDZHeaderElements::*argMeasure)() const) const {
    const Elements* shown = CurrentlyDisplayedElement();
    return shown ? (shown->*argMeasure)() : 0.0f;
}

bool QDZHeaderController::BlocksScreenPoint(Vec2 argScreenPoint, const Camera& argUiCamera) const {
    const Elements* shown = CurrentlyDisplayedElement();
    return shown && shown->GetNode().IsActive() && shown->BlocksScreenPoint(argScreenPoint, argUiCamera);
}

}  // namespace QDZ
