#include "services/crosspromo/result_screen_tray.h"

#include "app/app_screen_manager.h"
#include "app/device.h"
#include "screens/standard_ui_manager.h"
#include "screens/toolbar_controller.h"
#include "services/crosspromo/cross_promo_manager.h"

#include <array>

namespace QDZ {

namespace {

constexpr float bufferAboveToolbar = 20.0f;

float ToolbarOffset() {
    const QDZToolbarController* toolbar = QDZStandardUIManager::QdzInstance()->Toolbar();
    return toolbar ? toolbar->GetOffsetForOrientation(KRTUIManager::currentLayout.orientation).y : 0.0f;
}

}  // namespace

void QDZCrossPromoResultScreenTray::Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) {
    KRTMultiLayoutUI::Init(argCurrentLayout, argSupportedLayouts);
    QDZCrossPromoManager::instance->getResultsTrayAnimation = {
        this, &QDZCrossPromoResultScreenTray::GetTrayOpenImpressionAnimationType};
}

void QDZCrossPromoResultScreenTray::SetUpElements(QDZCrossPromoTrayScrollingResultsElement& argElements) {
    argElements.Init(seenButtons, nullptr);
    Listen(argElements.parts.inputBlocker->onClick,
           [] { QDZCrossPromoManager::instance->trayClickedDuringAnimation.Trigger(); });
}

void QDZCrossPromoResultScreenTray::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    ForEachLayout([](auto& argElements) { argElements.CancelOpenTweenSequence(); });
    ShowLayout(argCurrentLayout);
}

bool QDZCrossPromoResultScreenTray::HasRoom() const {
    if (KRTAppScreenManager::instance->IsTablet()) return true;
    const QDZCrossPromoManager::Settings& settings = QDZCrossPromoManager::instance->settings;
    return KRTUtil::GetScreenAspectRatio() >= settings.resultsScreenTrayMinAspectRatioPhone &&
           (KRTAppScreenManager::instance->IsPortrait() || settings.useAlternateResultScreenUIForCrossPromoTray);
}

bool QDZCrossPromoResultScreenTray::IsResultScreenTrayReady() const {
    const auto* shown = CurrentlyDisplayedElement();
    return shown && HasRoom() && shown->IsCrossPromoTrayReady();
}

void QDZCrossPromoResultScreenTray::AttachCrossPromoTray() {
    trayIsAttached = true;
    GetNode().SetAsLastSibling();
}

void QDZCrossPromoResultScreenTray::DetachCrossPromoTray() {
    UpdateCrossPromoTrayVisibility(false);
    trayIsAttached = false;
}

void QDZCrossPromoResultScreenTray::OpenCrossPromoTray() {
    if (!trayIsAttached || !IsResultScreenTrayReady()) return;
    GetNode().SetActive(true);
    ForEachLayout([](auto& argElements) {
        if (argElements.IsTrayClosed()) argElements.ToggleCrossPromoTray(0.0f);
    });
}

void QDZCrossPromoResultScreenTray::UpdateCrossPromoTrayVisibility(bool argShow) {
    if (argShow) return OpenCrossPromoTray();
    ForEachLayout([](auto& argElements) {
        if (!argElements.IsTrayClosed()) argElements.ToggleCrossPromoTray(0.0f);
    });
}

void QDZCrossPromoResultScreenTray::UpdateTrayOpenedPosition(bool argAboveToolbar) {
    const float height =
        argAboveToolbar ? QDZStandardUIManager::QdzInstance()->GetToolbarTop() + bufferAboveToolbar : ToolbarOffset();
    UpdateTrayOpenedPosition(Vec2{0.0f, height});
}

void QDZCrossPromoResultScreenTray::UpdateTrayOpenedPosition(Vec2 argPosition) {
    if (!trayIsAttached) return;
    ForEachLayout([&](auto& argElements) { argElements.SetTrayOpenPosition(argPosition); });
}

void QDZCrossPromoResultScreenTray::UpdateTrayBackgroundColor(Color argColor) {
    ForEachLayout([&](auto& argElements) { argElements.parts.trayBackgroundImg->SetColor(argColor); });
}

float QDZCrossPromoResultScreenTray::GetResultsTrayHeight(bool argIncludeOffset) const {
    if (!IsResultScreenTrayReady()) return 0.0f;
    return CurrentlyDisplayedElement()->GetHeightOfTray() + (argIncludeOffset ? ToolbarOffset() : 0.0f);
}

void QDZCrossPromoResultScreenTray::SetAutoScrolling(bool argIsScrolling) {
    ForEachLayout([&](auto& argElements) { argElements.shouldAutoScroll = argIsScrolling; });
}

void QDZCrossPromoResultScreenTray::SetTrayOpenAnimTypeSelector(
    const QDZCrossPromoTrayScrollingResultsElement::OpenAnimTypeSelector& argSelector) {
    ForEachLayout([&](auto& argElements) { argElements.resultsTrayOpenAnimSelector = argSelector; });
}

std::string QDZCrossPromoResultScreenTray::GetTrayOpenImpressionAnimationType() const {
    constexpr std::array<const char*, 3> kNames{"None", "Scroll", "Bounce"};
    const auto* shown = CurrentlyDisplayedElement();
    return kNames[shown ? static_cast<std::size_t>(shown->ChosenAnimation()) : 0];
}

}  // namespace QDZ
