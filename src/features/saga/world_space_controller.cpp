#include "features/saga/world_space_controller.h"

#include "app/app_manager.h"
#include "app/timer_manager.h"
#include "audio/feature_audio_manager.h"
#include "features/saga/screen_controller.h"
#include "foundation/logger.h"
#include "screens/standard_ui_manager.h"
#include "services/ads/ad_manager.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace QDZ {

namespace {

constexpr float kPauseInTransition = 0.25f;  // in seconds, before the map moves and before the marker moves
const char* const BLOCKER_TIMER_STATE = "BlockerTimerState";
const char* const BLOCKER_UNBLOCK_TIME = "BlockerUnblockTime";

}  // namespace

QDZSagaMapWorldSpaceController::QDZSagaMapWorldSpaceController(const Parts& argParts) : parts(argParts) {
    map.definitions = parts.definitions;
}

// --- For the events' manager ---

void QDZSagaMapWorldSpaceController::Configure(int argCurrentLevel, const QDZSagaMapWeeklyEventsConfigData& argConfig,
                                               Callback<void(int)> argOnNodeClicked) {
    map.config = argConfig;
    map.currentLevel = argCurrentLevel;
    ScrollView().Configure(map, std::move(argOnNodeClicked));
    Scroller().SetUpBadgeCheckPointLocation(argConfig.totalNumLevels, argConfig.badgeObtainLevels);
    parts.background->InitBackground();
    Listen(Scroller().onScrolling, &QDZSagaMapWorldSpaceController::OnScroll);
    const QDZWeeklyEventDefinition* event = argConfig.weeklyEventDefinition;
    ScrollView().ConfigureLevelMarker(std::min(argCurrentLevel, argConfig.totalNumLevels),
                                      event ? event->eventResources.MarkerSprite() : nullptr);
    InitializeLevelBlocker();
}

void QDZSagaMapWorldSpaceController::DoUpdate(KRTTimeVals argTimeVals) {
    if (fullRateSeconds > 0.0f) fullRateSeconds -= argTimeVals.deltaRealTime;
    Scroller().DoUpdate(argTimeVals);
}

void QDZSagaMapWorldSpaceController::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetInt(BLOCKER_TIMER_STATE, static_cast<int>(blockerTimerState));
    argWriter.SetDateTime(BLOCKER_UNBLOCK_TIME, blockerUnblockTime);
}

void QDZSagaMapWorldSpaceController::LoadMyData(KRTIStorageReader& argReader) {
    const int state = argReader.GetInt(BLOCKER_TIMER_STATE, 0);
    const bool isKnown = state >= 0 && state <= static_cast<int>(BlockerState::Completed);
    blockerTimerState = isKnown ? static_cast<BlockerState>(state) : BlockerState::NotStarted;
    blockerUnblockTime = argReader.GetDateTime(BLOCKER_UNBLOCK_TIME, DateTime());
}

void QDZSagaMapWorldSpaceController::UpdateSagaMapConfigData(const QDZSagaMapWeeklyEventsConfigData& argConfig) {
    map.config = argConfig;
}

void QDZSagaMapWorldSpaceController::UpdateMarkerSprite(std::shared_ptr<const Sprite> argSprite) {
    Scroller().SetLevelMarkerSprite(std::move(argSprite));
}

Ref<QDZISagaMapScreen> QDZSagaMapWorldSpaceController::CreateScreen() {
    QDZStandardUIManager& ui = *QDZStandardUIManager::QdzInstance();
    const auto screen = ui.InstantiateMultiLayoutUI<QDZSagaMapScreenController>(ui.PrefabDefs().eventsSagaMapPath);
    screen->Configure(*this);
    return screen;
}

// --- Display ---

const QDZEventMapTheme* QDZSagaMapWorldSpaceController::GetSagaMapTheme() const {
    if (!map.Theme()) {
        KRTLogger::LogException(std::runtime_error(
            "Could not get saga map theme! saga map config data is null or not weekly events config data"));
    }
    return map.Theme();
}

std::string QDZSagaMapWorldSpaceController::GetSagaMapTitle() const {
    if (const QDZWeeklyEventDefinition* event = map.config.weeklyEventDefinition) return event->GetEventLocationName();
    KRTLogger::LogException(std::runtime_error(
        "Could not get saga map location name! saga map config data is null or not weekly events config data"));
    return {};
}

std::array<Camera*, 3> QDZSagaMapWorldSpaceController::GetSagaCameras() const {
    return {&parts.background->BackgroundCamera(), parts.sagaMapCamera.Get(), parts.sagaMapForegroundCamera.Get()};
}

void QDZSagaMapWorldSpaceController::LookAtMap(bool argAtMap) {
    GetNode().SetActive(argAtMap);
    if (argAtMap) {
        for (const Ref<Camera>& camera : GetGameCameras()) {
            if (camera && camera->IsEnabled()) disabledCameras.push_back(camera);
        }
    }
    for (const Ref<Camera>& camera : disabledCameras) {
        if (camera) camera->SetEnabled(!argAtMap);
    }
    if (!argAtMap) disabledCameras.clear();
}

void QDZSagaMapWorldSpaceController::UpdateLayout() {
    if (!GetNode().IsActive()) return;  // it is positioned when it opens
    const bool showsCurrentLevel = Scroller().IsCurrentLevelInView();
    UpdateBackgroundSize();
    if (!Scroller().UpdateScrollRectSize(0.0f, 0.0f)) return;  // this function is called twice for every change
    hasRotatedInTransition = map.isUnlockNextLevelTransitionInProgress;
    if (!hasRotatedInTransition) Scroller().Refresh(showsCurrentLevel);
}

void QDZSagaMapWorldSpaceController::UpdateBackgroundSize() {
    // Levels have the same size on all phones, whatever their aspect ratio.
    const float aspect = parts.sagaMapCamera->Aspect();
    const float halfHeight = ScrollView().GetOrthographicSize() / std::min(aspect, 1.0f);
    for (Camera* camera : GetSagaCameras()) camera->parts.halfHeight = halfHeight;
    const float width = halfHeight * 2.0f * aspect;
    parts.background->ResizeWithRect({-width * 0.5f, -halfHeight, width, halfHeight * 2.0f});
}

void QDZSagaMapWorldSpaceController::UpdateBackgroundSprite(std::shared_ptr<const Sprite> argSprite) {
    parts.background->SetBackgroundTexture(std::move(argSprite),
                                           map.Theme() ? map.Theme()->mapBackgroundColor : Color());
}

void QDZSagaMapWorldSpaceController::ShowSagaMapElements(bool argIsShown) {
    GetNode().SetActive(argIsShown);
    Scroller().SetInteractable(argIsShown);
    if (argIsShown) {
        UpdateBackgroundSize();
        Scroller().UpdateScrollRectSize(0.0f, 0.0f);
        SetSagaMapToLevel(map.currentLevel, true, true);
        UpdateSagaMapWithCurrentConfig();
    } else {
        CancelTransition();
    }
    UpdateBlockedLevel(false);
}

void QDZSagaMapWorldSpaceController::UpdateSagaMapWithCurrentConfig() {
    const QDZWeeklyEventDefinition* event = map.config.weeklyEventDefinition;
    if (!event) return;
    Scroller().SetLevelMarkerSprite(event->eventResources.MarkerSprite());
    UpdateBackgroundSprite(event->mapTheme.MapBackgroundSprite());
    if (Scroller().LevelBlocker() && event->blockerTheme)
        Scroller().LevelBlocker()->UpdateBlockerTheme(*event->blockerTheme);
}

void QDZSagaMapWorldSpaceController::SetSagaMapToLevel(int argLevel, bool argUpdateElementPositions,
                                                       bool argSagaMapShown) {
    ScrollView().SetSagaMapToLevel(argLevel, argUpdateElementPositions, argSagaMapShown);
}

void QDZSagaMapWorldSpaceController::SetSagaMapLevelMarkerToLevel(int argLevel, bool argAnimate) {
    Scroller().SetLevelMarkerAtNode(argLevel, argAnimate, nullptr);
}

void QDZSagaMapWorldSpaceController::UpdateSagaMapNodeForLevel(int argLevel) {
    if (argLevel != map.currentLevel) RefreshNode(argLevel, false);
}

void QDZSagaMapWorldSpaceController::RefreshNode(int argLevel, bool argIsInTransition) {
    if (QDZSagaMapLevelNode* node = GetNodeForLevel(argLevel)) node->UpdateNodeButton(argIsInTransition, false, false);
}

// --- The frame rate: full while the map moves, and for some time after ---

void QDZSagaMapWorldSpaceController::EnableFrameRateLimiter(bool argIsShown) {
    BlockFrameRateLimiter(argIsShown ? parts.frameRateLimiterBlockTime : 0.0f);
    if (!KRTAppManager::instance) return;
    KRTFrameRateLimiter& limiter = KRTAppManager::instance->FrameRateLimiter();
    const KRTFrameRateLimiter::Blocker blocker{this, &QDZSagaMapWorldSpaceController::BlockFrameRateLimiterForTime};
    if (argIsShown)
        limiter.AddFrameRateLimiterBlocker(blocker);
    else
        limiter.RemoveFrameRateLimiterBlocker(blocker);
}

void QDZSagaMapWorldSpaceController::OnScroll(float argSpeed) {
    BlockFrameRateLimiter(parts.frameRateLimiterBlockTime);
    parts.background->UpdateMaterialOffset(argSpeed);
}

// --- The path to the next level ---

void QDZSagaMapWorldSpaceController::CallAfter(float argSeconds, Step argNext) {
    KRTTimerManager::instance->StartCountdownTimer(
        argSeconds, {transition.get(), [this, argNext](KRTTimerBase&) { (this->*argNext)(); }});
}

void QDZSagaMapWorldSpaceController::TransitionFromLastLevelToCurrentLevel(Action argOnComplete) {
    QDZStandardUIManager::QdzInstance()->DisableInput();
    transition = std::make_unique<Tracked>();
    onTransitionCompleted = std::move(argOnComplete);
    RefreshNode(map.currentLevel - 1, true);
    CallAfter(kPauseInTransition, &QDZSagaMapWorldSpaceController::ScrollToCurrentLevel);
}

void QDZSagaMapWorldSpaceController::ScrollToCurrentLevel() {
    ScrollView().AttemptToScrollSagaMapToLevel(
        map.currentLevel, {transition.get(), [this] {
                               CallAfter(kPauseInTransition, &QDZSagaMapWorldSpaceController::OpenCurrentLevel);
                           }});
}

void QDZSagaMapWorldSpaceController::OpenCurrentLevel() {
    RefreshNode(map.currentLevel - 1, false);
    SelectHighestUnlockedLevel({transition.get(), [this] { EndTransition(); }});
}

void QDZSagaMapWorldSpaceController::CancelTransition() {
    map.isUnlockNextLevelTransitionInProgress = hasRotatedInTransition = false;
    transition = nullptr;
    onTransitionCompleted = nullptr;
    if (pathFill) std::exchange(pathFill, nullptr)->Remove(false, false);
}

void QDZSagaMapWorldSpaceController::EndTransition() {
    map.isUnlockNextLevelTransitionInProgress = false;
    if (std::exchange(hasRotatedInTransition, false)) Scroller().Refresh(true);
    if (IsLevelBlocked(map.currentLevel)) {
        ShowUnblockTime();
        onBlockedLevelReached.Trigger(map.currentLevel);
    }
    std::exchange(onTransitionCompleted, nullptr)();
}

void QDZSagaMapWorldSpaceController::SelectHighestUnlockedLevel(Action argOnComplete) {
    QDZSagaMapPathSegment* segment = ScrollView().GetPathSegmentStartingAtLevel(map.currentLevel - 1);
    if (!segment) {
        argOnComplete();
        return;
    }
    QDZAudioManager::Play(&QDZAudioHooks::sagaMapUnlockMovement);
    Scroller().MoveLevelMarkerToNode(map.currentLevel, parts.pathFillDuration, parts.pathFillTweenCurve, 0.0f, nullptr);
    pathFill = segment->GetPathFillTween(parts.pathFillDuration, 0.0f, parts.pathFillTweenCurve,
                                         {this, [this, argOnComplete] {
                                              if (QDZSagaMapLevelNode* node = GetNodeForLevel(map.currentLevel))
                                                  node->PlayUnlockAnimation(argOnComplete);
                                              else
                                                  argOnComplete();
                                          }});
    pathFill->Start();
}

// --- The blocker ---

void QDZSagaMapWorldSpaceController::InitializeLevelBlocker() {
    if (!ScrollView().IsBlockerEnabled()) return;
    ScrollView().InitializeLevelBlocker({this, &QDZSagaMapWorldSpaceController::OnBlockerTimerReachedZero});
    UpdateBlockedLevel(false);
}

void QDZSagaMapWorldSpaceController::ShowUnblockTime() {
    if (blockerTimerState == BlockerState::InProgress && Scroller().LevelBlocker())
        Scroller().LevelBlocker()->SetUnblockTime(blockerUnblockTime);
}

void QDZSagaMapWorldSpaceController::UpdateBlockedLevel(bool argAnimate) {
    const auto start = [this] {
        SetBlockerState(BlockerState::NotStarted);
        if (Scroller().LevelBlocker()) Scroller().LevelBlocker()->CancelUnblockTimer();
    };
    if (!ScrollView().IsBlockerEnabled() || map.currentLevel <= 1) start();
    if (ScrollView().UpdateBlockedLevel(blockerTimerState)) {
        if (blockerTimerState == BlockerState::Completed) start();
        if (argAnimate && Scroller().LevelBlocker()) Scroller().LevelBlocker()->PlayBlockAnimation(nullptr);
    }
    ShowUnblockTime();
    onLevelBlockerStateUpdated.Trigger();
}

void QDZSagaMapWorldSpaceController::OnDealCompleted(int argNextLevel, DateTime argBlockerUnblockTime) {
    map.currentLevel = argNextLevel;
    if (argNextLevel != GetBlockerLevel()) return;
    SetBlockerState(BlockerState::InProgress);
    SetBlockerUnblockTime(argBlockerUnblockTime);
    ShowUnblockTime();
}

void QDZSagaMapWorldSpaceController::UnblockLevel(Action argOnComplete) {
    if (GetBlockerLevel() < 0) return;
    SetBlockerState(BlockerState::Completed);
    Scroller().LevelBlocker()->PlayUnblockAnimation({this, [this, argOnComplete] {
                                                         argOnComplete();
                                                         UpdateBlockedLevel(true);
                                                     }});
}

bool QDZSagaMapWorldSpaceController::IsLevelBlocked(int argLevel) const {
    return argLevel == GetBlockerLevel() && blockerTimerState != BlockerState::Completed;
}

bool QDZSagaMapWorldSpaceController::ShouldActivateRewardedVideo() const {
    return KRTAdManager::instance && KRTAdManager::instance->AreAdsEnabled() &&
           (IsLevelBlocked(map.currentLevel) || IsLevelBlocked(map.currentLevel + 1));
}

}  // namespace QDZ
