#include "services/crosspromo/tray_elements.h"

#include "app/app_manager.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "tween/transform_tweeners.h"
#include "tween/value_tweeners.h"
#include "tween/widget_tweeners.h"
#include "ui/rect_node_functions.h"
#include "ui/ui_manager.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace QDZ {

namespace {

constexpr float kCloseSeconds = 0.25f;
constexpr float kScrollSeconds = 1.0f;
constexpr float kFullRateSeconds = 0.2f;   // after scrolling
constexpr float kImpressionPoint = 0.75f;  // a button counts as seen if this point is visible; 0 is its left edge
constexpr int kMinPlaces = 5;
constexpr std::size_t PULSE_ANIMATION_BUTTON_COUNT = 5;
constexpr float kPulseDelay = 0.3f, kBetweenPulses = 0.08f;

// Stops a tweener without applying its end value.
void Stop(KRTTweenerPtr& argTweener) {
    if (const KRTTweenerPtr stopping = std::exchange(argTweener, nullptr)) stopping->Remove(false, false);
}

}  // namespace

void QDZCrossPromoTrayElements::Init(std::set<int>& argSeenButtons, Action argOnReady) {
    seenCrossPromoButtons = &argSeenButtons;
    onTrayReady = std::move(argOnReady);
    GetRect().SetAnchoredPosition(openedPosition + parts.slide);
    parts.group->SetAlpha(0.0f);
    Listen(parts.scroll->onChanged, &QDZCrossPromoTrayElements::HandleScrolled);
    for (const Ref<QDZCrossPromoButton>& button : parts.crossPromoButtons) {
        button->buttonReady += {this, &QDZCrossPromoTrayElements::HandleButtonReady};
        button->Init();
    }
    parts.trayRootContainer->SetActive(false);
}

bool QDZCrossPromoTrayElements::IsCrossPromoTrayReady() const {
    return std::ranges::any_of(parts.crossPromoButtons,
                               [](const auto& argButton) { return argButton->IsCrossPromoButtonReady(); });
}

// Games can be replaced while the tray is open.
void QDZCrossPromoTrayElements::HandleButtonReady() {
    if (IsTrayOpen()) ChooseButtons();
    if (IsCrossPromoTrayReady()) onTrayReady();
}

void QDZCrossPromoTrayElements::ChooseButtons() {
    activeCrossPromoButtons.clear();
    const auto maxButtons = static_cast<std::size_t>(MaxButtons());
    for (std::size_t i = 0; i < parts.crossPromoButtons.size(); ++i) {
        const Ref<QDZCrossPromoButton>& button = parts.crossPromoButtons[i];
        const bool isShown = i < maxButtons && button->IsCrossPromoButtonReady();
        button->GetNode().SetActive(isShown);
        if (isShown) activeCrossPromoButtons.push_back(button);
    }
    UpdatePipAmount();
}

// --- Opening and closing ---

void QDZCrossPromoTrayElements::ToggleCrossPromoTray(float argSeconds) {
    if (!IsTrayOpen()) {
        parts.trayRootContainer->SetActive(true);
        seenCrossPromoButtons->clear();
        ChooseButtons();
        OnTrayWillOpen();
    }
    if (tweening) {
        Stop(trayTweener);
        Stop(alphaTweener);
        opened = !opened;
    }
    const Vec2 target = openedPosition + (opened ? parts.slide : Vec2());
    trayTweener = KRTAnchoredPositionTweener::Create(GetRect().AnchoredPosition(), target, &GetRect(), argSeconds, 0.0f,
                                                     KRTTweenEasing::QuadOut,
                                                     Action(this, &QDZCrossPromoTrayElements::TweenFinished));
    alphaTweener = KRTCanvasGroupAlphaTweener::Create(parts.group->Alpha(), opened ? 0.0f : 1.0f, parts.group.Get(),
                                                      argSeconds, 0.0f, KRTTweenEasing::IOSEaseInOut);
    tweening = true;
    trayClosing = opened;
    alphaTweener->Start();
    trayTweener->Start();
}

void QDZCrossPromoTrayElements::ForceCrossPromoTrayClosed() {
    if (IsTrayOpen() && !trayClosing) ToggleCrossPromoTray(kCloseSeconds);
}

void QDZCrossPromoTrayElements::TweenFinished() {
    trayTweener = alphaTweener = nullptr;
    tweening = trayClosing = false;
    opened = !opened;
    if (!opened) {
        parts.trayRootContainer->SetActive(false);
        OnTrayClose();
        return onTrayClosed();
    }
    if (!GetNode().IsActive()) return;
    hasSentAnalyticsEvent = false;
    QDZCrossPromoManager& manager = *QDZCrossPromoManager::instance;
    IsForResults() ? manager.ResultsTrayOpenImpression() : manager.TrayOpenImpression();
    OnTrayOpen();
    TriggerImpressionOnVisibleButtons();
}

void QDZCrossPromoTrayElements::SetTrayOpenPosition(Vec2 argPosition) {
    openedPosition = argPosition;
    GetRect().SetAnchoredPosition(openedPosition + (IsTrayOpen() ? Vec2() : parts.slide));
}

bool QDZCrossPromoTrayElements::IsScreenPointOnTray(Vec2 argPoint) const {
    return IsTrayOpen() && KRTUIManager::instance->IsPointInRectTransform(argPoint, *parts.trayContentRect);
}

// --- Scrolling ---

void QDZCrossPromoTrayElements::HandleScrolled(Vec2 argPosition) {
    if (!IsTrayOpen()) return;
    if (KRTAppManager::instance) KRTAppManager::instance->FrameRateLimiter().ResetTimer(kFullRateSeconds);
    SetActivePip(std::clamp(static_cast<int>(argPosition.x * static_cast<float>(pips)), 0, std::max(pips - 1, 0)));
    if (parts.scroll->IsDragged()) {
        OnDragged();
        if (!std::exchange(hasSentAnalyticsEvent, true)) QDZCrossPromoManager::instance->trayScrolled.Trigger();
    }
    if (IsTrayInteractable()) TriggerImpressionOnVisibleButtons();
}

void QDZCrossPromoTrayElements::TriggerImpressionOnVisibleButtons() {
    if (!MayCountButtons() || !GetNode().IsActive()) return;
    const float row = parts.scroll->Content()->Size().x, view = parts.scroll->Viewport().Size().x;
    const float scrolled = std::max(row - view, 0.0f) * parts.scroll->HorizontalPosition();
    const auto count = static_cast<int>(activeCrossPromoButtons.size());
    for (int i = 0; i < count; ++i) {
        const float mark = (static_cast<float>(i) + kImpressionPoint) / static_cast<float>(count) * row;
        const bool isVisible = scrolled < mark && mark < scrolled + view;
        if (!isVisible || !seenCrossPromoButtons->insert(i).second) continue;
        activeCrossPromoButtons[static_cast<std::size_t>(i)]->ImpressionAction();
    }
}

int QDZCrossPromoTrayElements::CountPips(int argButtons, float argRowWidth, float argButtonWidth, float argPadding,
                                         float argSpacing) {
    const float room = argRowWidth - (argButtonWidth + argPadding);
    const int visible = static_cast<int>(std::floor(room / (argButtonWidth + argSpacing))) + 1;
    if (visible >= argButtons) return 0;
    return 2 * visible < argButtons ? 3 : 2;
}

void QDZCrossPromoTrayElements::UpdatePipAmount() {
    UIRectExtensions::ForceCompleteRebuildLayoutImmediate(*parts.trayRootContainer);
    if (activeCrossPromoButtons.empty() || parts.allPips.empty()) return;
    const FlowGroup& row = *parts.trayButtonsLayoutGroup;
    pips = CountPips(static_cast<int>(activeCrossPromoButtons.size()), parts.scroll->Viewport().Size().x,
                     activeCrossPromoButtons.front()->GetRect().Size().x, static_cast<float>(row.GetPadding().left),
                     row.Spacing());
    for (std::size_t i = 0; i < parts.allPips.size(); ++i) {
        parts.allPips[i]->GetNode().SetActive(static_cast<int>(i) < pips);
    }
    SetActivePip(0);
}

void QDZCrossPromoTrayElements::SetActivePip(int argIndex) {
    for (int i = 0; i < pips; ++i) {
        parts.allPips[static_cast<std::size_t>(i)]->SetColor(i == argIndex ? kPipOn : kPipOff);
    }
}

// --- The toolbar's tray ---

int QDZCrossPromoTrayScrollingElement::MaxButtons() const {
    return std::max(kMinPlaces, QDZCrossPromoManager::instance->GetNumberOfHighPriorityPromos());
}

void QDZCrossPromoTrayScrollingElement::OnTrayWillOpen() {
    parts.scroll->StopMovement();
    const bool fits = parts.scroll->Content()->Size().x <= parts.scroll->Viewport().Size().x;
    hasAutoScrolled = hasAutoScrolled || fits;
    // The row of a hidden layout does not scroll, and must show its beginning if the screen is rotated.
    parts.scroll->SetHorizontalPosition(hasAutoScrolled || !GetNode().IsActive() ? 0.0f : 1.0f);
}

void QDZCrossPromoTrayScrollingElement::OnTrayOpen() {
    if (hasAutoScrolled) return;
    autoscrollTweener = KRTGenericTweener::Create(
        KRTGenericTweener::OnTween(this,
                                   [this](float argFactor) { parts.scroll->SetHorizontalPosition(1.0f - argFactor); }),
        kScrollSeconds, 0.0f, KRTTweenEasing::QuadOut, Action(this, [this] {
            autoscrollTweener = nullptr;
            hasAutoScrolled = true;
            TriggerImpressionOnVisibleButtons();
        }));
    autoscrollTweener->Start();
}

// The row keeps its position, because the player may be dragging it.
void QDZCrossPromoTrayScrollingElement::KillAutoScroll() {
    Stop(autoscrollTweener);
    hasAutoScrolled = true;
}

// --- The strip below results ---

void QDZCrossPromoTrayScrollingResultsElement::OnTrayWillOpen() {
    parts.scroll->StopMovement();
    parts.scroll->SetHorizontalPosition(0.0f);
    using enum ResultsTrayOpenAnimType;
    const bool pulses = QDZCrossPromoManager::instance->settings.pulseAnimationOnResultsScreenPromo;
    chosenAnimation = resultsTrayOpenAnimSelector ? resultsTrayOpenAnimSelector()
                      : shouldAutoScroll          ? Scroll
                      : pulses                    ? Bounce
                                                  : None;
}

void QDZCrossPromoTrayScrollingResultsElement::OnTrayOpen() {
    CancelOpenTweenSequence();
    openTweenSequence = std::make_shared<KRTTweenSequencer>();
    if (chosenAnimation == ResultsTrayOpenAnimType::Scroll) AddScroll(*openTweenSequence);
    if (chosenAnimation == ResultsTrayOpenAnimType::Bounce) AddBounce(*openTweenSequence);
    openTweenSequence->StartSequence();
}

// Scrolls from a quarter of the row back to its beginning.
void QDZCrossPromoTrayScrollingResultsElement::AddScroll(KRTTweenSequencer& argSequence) {
    RectNode* row = parts.scroll->Content();
    const Vec2 rest = row->AnchoredPosition();
    argSequence.AddTweener(KRTAnchoredPositionTweener::GetPooledTween(
        rest - Vec2{0.25f * row->Size().x, 0.0f}, rest, row, kScrollSeconds, 0.0f, KRTTweenEasing::QuadOut));
    argSequence.onSequenceCleanup += {row, [row, rest](bool, bool) { row->SetAnchoredPosition(rest); }};
}

void QDZCrossPromoTrayScrollingResultsElement::AddBounce(KRTTweenSequencer& argSequence) {
    float delay = kPulseDelay;
    for (std::size_t i = 0; i < std::min(PULSE_ANIMATION_BUTTON_COUNT, ActiveButtons().size()); ++i) {
        ActiveButtons()[i]->AnimateButtonPulse(argSequence, {}, delay);
        delay += kBetweenPulses;
    }
    Node* blocker = &parts.inputBlocker->GetNode();
    blocker->SetActive(true);
    argSequence.onSequenceCleanup += {blocker, [blocker](bool, bool) { blocker->SetActive(false); }};
}

void QDZCrossPromoTrayScrollingResultsElement::CancelOpenTweenSequence() {
    if (openTweenSequence) openTweenSequence->CancelSequence(false, false);
    openTweenSequence = nullptr;
}

}  // namespace QDZ
