#include "screens/results_screen.h"

#include "app/app_manager.h"
#include "app/device.h"
#include "audio/feature_audio_manager.h"
#include "screens/results_tray.h"
#include "screens/standard_ui_manager.h"
#include "tween/tween_manager.h"

#include <algorithm>
#include <utility>

namespace QDZ {

namespace {

constexpr float kSecondsPerTurn = 6.0f;

// Wraps each layout in a function that chooses between it and its alternate when the layout is built.
QDZResultsController::Parts WithAlternates(QDZResultsController::Parts argParts, const QDZResultsController& argOwner) {
    using Variant = LayoutVariant<QDZResultsElements>;
    for (Variant& layout : argParts.layouts) {
        layout.build = [&argOwner, usual = layout](Build argAt, const KRTLayout& argLayout) {
            const auto& alternates = argOwner.alternatePrefabsForCrossPromoTraySupport;
            const auto found = std::ranges::find_if(alternates, [&](const Variant& argOther) {
                return argOther.layoutType.device == usual.layoutType.device &&
                       argOther.layoutType.orientation == usual.layoutType.orientation;
            });
            const bool isReplaced = argOwner.UsingAlternatePrefabs() && found != alternates.end();
            return (isReplaced ? *found : usual).build(argAt, argLayout);
        };
    }
    return argParts;
}

}  // namespace

// --- A row ---

void QDZResultsElementsRow::Configure(const QDZResultsData::QDZResultDataRow& argRow, bool argPlayScoreAudio) {
    StopCounting();
    shouldPlayScoreAudio = argPlayScoreAudio;
    parts.rowTitle->SetText(argRow.rowTitle);
    SetColumnValue(*parts.leftColumnValue, argRow.leftColumnValue);
    SetColumnValue(*parts.rightColumnValue, argRow.rightColumnValue);
    StopStarRotation();
    if (parts.leaderboardRanking) {
        parts.leaderboardRanking->GetNode().SetActive(argRow.leaderboardRank > 0);
        parts.leaderboardRanking->SetText("#" + std::to_string(argRow.leaderboardRank));
    }
    if (argRow.newPersonalRecord) StartStarRotation(kSecondsPerTurn);
}

void QDZResultsElementsRow::SetColumnValue(Label& argLabel, const QDZResultsValue& argValue) {
    if (const auto* text = std::get_if<std::string>(&argValue)) return argLabel.SetText(*text);
    const auto& counted = std::get<QDZResultsTweenedValue>(argValue);
    argLabel.SetText(counted.valueFormatter(0.0f));
    KRTNumericLabelTweener::GetPooledTween(0.0f, counted.targetValue, &argLabel, counted.valueFormatter,
                                           VALUE_COUNT_UP_DURATION, CONGRATULATIONS_ANIMATION_DURATION,
                                           KRTTweenEasing::QuadOut,
                                           Action(this, [this, label = &argLabel] { HandleCounted(*label); }))
        ->Start();
    if (shouldPlayScoreAudio && !scoreCountUpAudioTimer) StartCountingSound();
}

void QDZResultsElementsRow::StartCountingSound() {
    const KRTTimerBase::OnTimerCompleteCallback tick(
        this, [](KRTTimerBase&) { QDZAudioManager::Play(&QDZAudioHooks::resultsScoreCountUp); });
    const KRTTimerBase::OnTimerCompleteCallback begin(this, [this, tick](KRTTimerBase& argTimer) {
        tick(argTimer);
        scoreCountUpAudioTimer = std::make_shared<KRTIntervalTimer>(SCORE_COUNT_UP_AUDIO_INTERVAL_TIME, tick)->Start();
    });
    scoreCountUpAudioTimer = std::make_shared<KRTCountdownTimer>(CONGRATULATIONS_ANIMATION_DURATION, begin)->Start();
}

void QDZResultsElementsRow::HandleCounted(Label& argLabel) {
    if (const auto sound = std::exchange(scoreCountUpAudioTimer, nullptr)) {
        sound->Stop();
        QDZAudioManager::Play(&QDZAudioHooks::resultsScoreCountUpDone);
    }
    const float grown = VALUE_COUNT_UP_END_BOUNCE_SCALE_AMOUNT;
    KRTScaleTweener::GetPooledTween(Vec3{1.0f, 1.0f, 1.0f}, Vec3{grown, grown, 1.0f}, &argLabel.GetNode(), false,
                                    VALUE_COUNT_UP_END_BOUNCE_DURATION, 0.0f, KRTTweenEasing::QuadOut, nullptr,
                                    KRTTweenerBase::PlayStyle::PingPongOnce)
        ->Start();
}

// Shows the final values at once, so that a row that is hidden while counting is complete.
void QDZResultsElementsRow::StopCounting() {
    if (const auto sound = std::exchange(scoreCountUpAudioTimer, nullptr)) sound->Stop();
    KRTTweenManager* tweens = KRTTweenManager::instance.Get();
    if (!tweens) return;
    for (const Ref<Label>& label : {parts.leftColumnValue, parts.rightColumnValue}) {
        tweens->RemoveTweenersForTarget(label.Get(), true, false);
        label->GetNode().SetLocalScale({1.0f, 1.0f, 1.0f});
    }
}

void QDZResultsElementsRow::StartStarRotation(float argSecondsPerTurn) {
    ClipPlayer* star = parts.personalRecordStar.Get();
    if (!star) return;
    StopStarRotation();
    if (parts.leaderboardRanking) parts.leaderboardRanking->GetNode().SetActive(false);
    star->GetNode().SetActive(true);
    star->Play();
    starTimer = std::make_shared<KRTCountdownTimer>(
        star->Clip()->Length(), KRTTimerBase::OnTimerCompleteCallback(this, [=, this](KRTTimerBase&) {
            starRotationTweener = KRTRotationTweener::GetPooledTween(
                Vec3(), Vec3(0.0f, 0.0f, -360.0f), &parts.personalRecordStar->GetNode(), false, argSecondsPerTurn, 0.0f,
                KRTTweenEasing::Linear, nullptr, KRTTweenerBase::PlayStyle::Loop);
            starRotationTweener->Start();
        }));
    starTimer->Start();
}

void QDZResultsElementsRow::StopStarRotation() {
    if (const auto timer = std::exchange(starTimer, nullptr)) timer->Stop();
    if (const auto turning = std::exchange(starRotationTweener, nullptr)) turning->Remove(false, false);
    if (parts.personalRecordStar) parts.personalRecordStar->GetNode().SetActive(false);
}

void QDZResultsElementsRow::Disable() {
    StopCounting();
    StopStarRotation();
}

// --- One layout ---

void QDZResultsElements::InsertTableEntries(const QDZResultsData& argData) {
    parts.leftColumnTitle->SetText(argData.leftColumnTitle);
    parts.rightColumnTitle->SetText(argData.rightColumnTitle);
    for (std::size_t i = 0; i < parts.resultRows.size(); ++i) {
        const bool isUsed = i < argData.resultRows.size();
        parts.resultRows[i]->SetVisible(isUsed);
        // Only the first row of the visible layout plays the sound.
        if (isUsed) parts.resultRows[i]->Configure(argData.resultRows[i], i == 0 && GetNode().IsActiveSelf());
    }
}

void QDZResultsElements::SetNextDealButtonFlashing(bool argIsFlashing) {
    parts.nextDealFlasher->SetFlashing(argIsFlashing, 0.8f, 1.5f, 0.2f, true);
}

// --- The screen ---

QDZResultsController::QDZResultsController(Parts argParts)
    : KRTPopup(WithAlternates(std::move(argParts), *this), {.closesByBackKey = false, .isKept = true}) {}

bool QDZResultsController::ShouldUseAlternatePrefabs(const KRTLayout& argCurrentLayout) const {
    const QDZIResultsTray* tray = QDZStandardUIManager::QdzInstance()->ResultsScreenCrossPromoTray();
    return !alternatePrefabsForCrossPromoTraySupport.empty() && tray && tray->IsResultScreenTrayReady() &&
           (argCurrentLayout.device != KRTLayout::Phone ||
            KRTUtil::GetScreenAspectRatio() >= GAME_RESULTS_TRAY_SMALL_PHONE_CUTOFF);
}

void QDZResultsController::Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) {
    usingAlternatePrefabs = ShouldUseAlternatePrefabs(argCurrentLayout);
    KRTPopup::Init(argCurrentLayout, argSupportedLayouts);
}

void QDZResultsController::SetUpElements(QDZResultsElements& argElements) {
    Listen(argElements.parts.buttonOne->onClick, [this] { delOnButtonOnePressed(); });
    Listen(argElements.parts.buttonTwo->onClick, [this] { delOnButtonTwoPressed(); });
    Listen(argElements.parts.leaderboardButton->onClick, [this] { onLeaderboardPressed(); });
}

void QDZResultsController::SetHeaderText(const std::string& argText) {
    ForEachLayout([&](const QDZResultsElements& argElements) {
        argElements.parts.headerLabel->GetNode().SetActive(!argText.empty());
        argElements.parts.headerLabel->SetText(argText);
    });
}

void QDZResultsController::SetSubHeaderText(const std::string& argText, bool argNewHighScore) {
    ForEachLayout([&](const QDZResultsElements& argElements) {
        const QDZResultsElements::Parts& parts = argElements.parts;
        parts.newHighScore->SetActive(argNewHighScore);
        parts.subHeaderLabel->GetNode().SetActive(!argNewHighScore);
        (argNewHighScore ? parts.newHighScoreLabel : parts.subHeaderLabel)->SetText(argText);
    });
}

void QDZResultsController::SetInfoText(const std::string& argText) {
    ForEachLayout([&](const QDZResultsElements& argElements) {
        argElements.parts.infoLabel->GetNode().SetActive(true);
        argElements.parts.infoLabel->SetText(argText);
    });
}

void QDZResultsController::SetResultIcon(QDZResultIcons argIcon) {
    ForEachLayout([&](const QDZResultsElements& argElements) {
        const auto& icons = argElements.parts.resultIcons;
        for (std::size_t i = 0; i < icons.size(); ++i) icons[i]->SetActive(i == static_cast<std::size_t>(argIcon));
    });
}

void QDZResultsController::InsertTableEntries(const QDZResultsData& argData) {
    ForEachLayout([&](QDZResultsElements& argElements) { argElements.InsertTableEntries(argData); });
}

void QDZResultsController::SetupButtonOne(const std::string& argText, Action argOnPressed) {
    delOnButtonOnePressed = std::move(argOnPressed);
    ForEachLayout([&](const QDZResultsElements& argElements) { argElements.parts.buttonOne->label->SetText(argText); });
}

void QDZResultsController::SetupButtonTwo(const std::string& argText, Action argOnPressed) {
    delOnButtonTwoPressed = std::move(argOnPressed);
    ForEachLayout([&](const QDZResultsElements& argElements) { argElements.parts.buttonTwo->label->SetText(argText); });
}

void QDZResultsController::SetupLeaderboardButton(const std::string& argText, Action argOnPressed) {
    onLeaderboardPressed = std::move(argOnPressed);
    ForEachLayout([&](const QDZResultsElements& argElements) {
        argElements.parts.leaderboardContainer->SetActive(true);
        argElements.parts.leaderboardButton->label->SetText(argText);
    });
}

void QDZResultsController::SetNextDealButtonFlashing(bool argIsFlashing) {
    ForEachLayout([&](QDZResultsElements& argElements) { argElements.SetNextDealButtonFlashing(argIsFlashing); });
}

// --- Other games below it ---

bool QDZResultsController::IsShown() const {
    return KRTUIManager::instance->IsViewDisplayed(this);
}

void QDZResultsController::ViewWillBeShown() {
    MakeRoomForOtherGames();
    if (KRTAppManager::instance)
        KRTAppManager::instance->FrameRateLimiter().AddFrameRateLimiterBlocker({this, &QDZResultsController::IsShown});
}

void QDZResultsController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    KRTPopup::HandleLayoutChanged(argCurrentLayout);
    if (IsShown()) MakeRoomForOtherGames();
}

void QDZResultsController::MakeRoomForOtherGames() {
    UpdateRectTransformSize(CurrentlyDisplayedElement());
    const bool isMadeForTray = usingAlternatePrefabs && KRTUIManager::currentLayout.orientation == KRTLayout::Landscape;
    const float height = QDZStandardUIManager::QdzInstance()->OpenResultsTray(
        isMadeForTray ? 0.0f : GAME_RESULTS_TRAY_SMALL_PHONE_CUTOFF, false);
    GetRect().SetAnchoredPosition(GetRect().AnchoredPosition() + Vec2(0.0f, height / 2.0f));
}

void QDZResultsController::ViewWillBeDismissed() {
    SetNextDealButtonFlashing(false);
    QDZStandardUIManager::QdzInstance()->CloseResultsTray();
    if (KRTAppManager::instance)
        KRTAppManager::instance->FrameRateLimiter().RemoveFrameRateLimiterBlocker(
            {this, &QDZResultsController::IsShown});
}

bool QDZResultsController::HandleBackButtonPressed() {
    delOnButtonOnePressed();
    return true;
}

}  // namespace QDZ
