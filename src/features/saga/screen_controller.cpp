#include "features/saga/screen_controller.h"

#include "audio/feature_audio_manager.h"
#include "features/events/events_manager.h"
#include "screens/standard_ui_manager.h"
#include "services/ads/ad_manager.h"
#include "ui/badge.h"

#include <algorithm>
#include <utility>

namespace QDZ {

void QDZSagaMapScreenController::SetUpElements(QDZSagaMapScreenElements& argElements) {
    const auto& parts = argElements.parts;
    Listen(parts.buttonPlay->onClick, [this] { onButtonClicked.Trigger(QDZSagaMapButton::Play); });
    Listen(parts.buttonPlay->onLongPress, &QDZSagaMapScreenController::OnPlayButtonLongPress);
    Listen(parts.buttonHome->onClick, &QDZSagaMapScreenController::HomeButtonPressed);
    Listen(parts.settingsButton->onClick, &QDZSagaMapScreenController::ShowSettings);
    Listen(parts.goalsButton->onClick, [this] { onButtonClicked.Trigger(QDZSagaMapButton::Goals); });
    Listen(parts.badgeButton->onClick, [this, badges = parts.badgeButton] {
        KRTBadge::Remove(&badges->GetNode());
        onButtonClicked.Trigger(QDZSagaMapButton::Badges);
    });
}

void QDZSagaMapScreenController::Configure(QDZSagaMapWorldSpaceController& argMap, Action argOnViewDismiss) {
    sagaMapWorldSpaceController = &argMap;
    viewDismissCallback = std::move(argOnViewDismiss);
    if (const QDZEventMapTheme* theme = argMap.GetSagaMapTheme()) {
        const std::string title = argMap.GetSagaMapTitle();
        ForEachLayout([&](QDZSagaMapScreenElements& argElements) {
            argElements.Configure(title, *theme, progressionDataSource);
        });
    }
    MarkNewBadges();
    Listen(KRTUIManager::instance->OnViewDismissed, &QDZSagaMapScreenController::MarkNewBadges);
}

// Marks the badges button while there are badges that the player has not seen yet.
void QDZSagaMapScreenController::MarkNewBadges() {
    const auto* events = QDZWeeklyEventsManager::instance.Get();
    const bool hasNew = events && std::ranges::any_of(events->Archives().GetWeekArchives(), [](const auto& argWeek) {
                            return !argWeek.viewed && argWeek.badgeEarnedStatus != QDZWeeklyEventBadgeStatus::NONE;
                        });
    ForEachLayout([&](QDZSagaMapScreenElements& argElements) {
        Node& button = argElements.parts.badgeButton->GetNode();
        if (!hasNew) return KRTBadge::Remove(&button);
        const Ref<KRTBadge> mark = KRTBadge::Attach(QDZStandardUIManager::QdzInstance()->BadgePrefab(), &button);
        if (!mark) return;
        mark->SetTextComponentVisible(false);
        mark->SetScale(0.7f);
    });
}

// --- Contents ---

void QDZSagaMapScreenController::UpdatePlayButtonText(const std::string& argText, bool argIsLevelBlocked) {
    ForEachLayout(
        [&](QDZSagaMapScreenElements& argElements) { argElements.SetPlayButtonText(argText, argIsLevelBlocked); });
}

void QDZSagaMapScreenController::SetPlayButtonEnabled(bool argIsEnabled, bool argShouldGleam) {
    ForEachLayout(
        [&](QDZSagaMapScreenElements& argElements) { argElements.EnablePlayButton(argIsEnabled, argShouldGleam); });
}

void QDZSagaMapScreenController::UpdateTimeLeftLabel(int argSecondsLeft, const std::string& argText) {
    if (std::exchange(prevTimeLeftSeconds, argSecondsLeft) == argSecondsLeft) return;
    ForEachLayout(
        [&](QDZSagaMapScreenElements& argElements) { argElements.parts.textCountdownTimer->SetText(argText); });
}

void QDZSagaMapScreenController::SetSagaMapToLevel(int argLevel, bool argUpdateElementPositions, bool argSagaMapShown) {
    sagaMapWorldSpaceController->SetSagaMapToLevel(argLevel, argUpdateElementPositions, argSagaMapShown);
}

void QDZSagaMapScreenController::SetSagaMapLevelMarkerToLevel(int argLevel) {
    sagaMapWorldSpaceController->SetSagaMapLevelMarkerToLevel(argLevel, false);
}

void QDZSagaMapScreenController::AttemptShowBadgeEarnedAnimation(const QDZEarnedBadge& argBadge,
                                                                 Callback<void(bool)> argOnAnimationCompleted) {
    const QDZSagaMapLevelNode* node = sagaMapWorldSpaceController->GetNodeForLevel(argBadge.levelWon);
    const bool isBadge = node && node->Button() && node->Button()->Type() == QDZSagaMapLevelNode::NodeType::Badge;
    if (!isBadge || sagaMapWorldSpaceController->Map().currentLevel < 2 || !argBadge.eventDefinition) {
        argOnAnimationCompleted(false);
        return;
    }
    onEarnedBadgeShown = std::move(argOnAnimationCompleted);
    ForEachLayout([&](QDZSagaMapScreenElements& argElements) {
        KRTBadge::Remove(&argElements.parts.badgeButton->GetNode());  // the new badge has not arrived there yet
        argElements.parts.earnedBadge->Play(argBadge, &argElements == CurrentlyDisplayedElement(),
                                            {this, [this] {
                                                 if (!onEarnedBadgeShown) return;  // another layout has finished first
                                                 MarkNewBadges();
                                                 std::exchange(onEarnedBadgeShown, nullptr)(true);
                                             }});
    });
}

// --- Life ---

void QDZSagaMapScreenController::ViewWillBeShown() {
    if (!sagaMapWorldSpaceController) return;
    sagaMapWorldSpaceController->EnableFrameRateLimiter(true);
    ShowSagaMap();
}

void QDZSagaMapScreenController::ShowSagaMap() {
    SetMapInFront(true);
    sagaMapWorldSpaceController->ShowSagaMapElements(true);
    isShowing = true;
    if (sagaMapWorldSpaceController->ShouldActivateRewardedVideo()) KRTAdManager::instance->ActivateRewardedAds();
}

// Hides the game's own rails before those of the map slide in.
void QDZSagaMapScreenController::DoUpdate(KRTTimeVals) {
    if (isShowing && !std::exchange(hasCoveredOthers, true)) KRTUIManager::instance->CheckForUIVisibility();
}

void QDZSagaMapScreenController::ViewWillBeDismissed() {
    onEarnedBadgeShown = nullptr;  // cancels the steps after the badge animation
    ForEachLayout([](QDZSagaMapScreenElements& argElements) { argElements.parts.earnedBadge->FadeOutSound(); });
    HideSagaMap();
}

void QDZSagaMapScreenController::HideSagaMap() {
    QDZStandardUIManager::QdzInstance()->EnableInput();
    if (!sagaMapWorldSpaceController) return;
    SetMapInFront(false);
    sagaMapWorldSpaceController->ShowSagaMapElements(false);
    isShowing = false;
}

void QDZSagaMapScreenController::ViewWasDismissed() {
    if (sagaMapWorldSpaceController) sagaMapWorldSpaceController->EnableFrameRateLimiter(false);
    viewDismissCallback();
    QDZStandardUIManager::QdzInstance()->SetHUDButtonsInteractable(true);
    GetNode().Destroy();
}

void QDZSagaMapScreenController::SetMapInFront(bool argIsInFront) {
    if (sagaMapWorldSpaceController) sagaMapWorldSpaceController->LookAtMap(argIsInFront);
}

void QDZSagaMapScreenController::HideTemporarily() {
    if (isShowing) SetMapInFront(false);
}

void QDZSagaMapScreenController::ShowTemporarily() {
    if (!isShowing) return;
    SetMapInFront(true);
    sagaMapWorldSpaceController->UpdateLayout();  // the screen may have been rotated in the meantime
}

void QDZSagaMapScreenController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    KRTMultiLayoutView::HandleLayoutChanged(argCurrentLayout);
    if (sagaMapWorldSpaceController) sagaMapWorldSpaceController->UpdateLayout();
}

// --- Buttons ---

bool QDZSagaMapScreenController::HandleBackButtonPressed() {
    HomeButtonPressed();
    return true;
}

void QDZSagaMapScreenController::HomeButtonPressed() {
    QDZAudioManager::Play(&QDZAudioHooks::sagaMapHomeButton);
    onButtonClicked.Trigger(QDZSagaMapButton::Home);
    KRTUIManager::instance->DismissView(Ref<KRTIPresentableUIView>(this), {.isSilent = true});
}

void QDZSagaMapScreenController::ShowSettings() {
    QDZStandardUIManager::QdzInstance()->ShowSettingsMenu();
}

}  // namespace QDZ
