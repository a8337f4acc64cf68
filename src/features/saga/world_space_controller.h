#pragma once

#include "features/saga/background.h"
#include "features/saga/world_space_scroll_view.h"

#include <array>
#include <vector>

namespace QDZ {

// The map of an event. It knows how far the player has come, opens the way to the next level, and keeps the blocker,
// which goes on while the game is closed. Nothing of it is built until it is shown.
class QDZSagaMapWorldSpaceController : public Component, public QDZISagaMap {
public:
    struct Parts {
        Ref<QDZSagaMapBackground> background;
        Ref<Camera> sagaMapCamera, sagaMapForegroundCamera;
        Ref<QDZSagaMapWorldSpaceScrollView> sagaMapWorldSpaceScrollView;
        std::vector<Ref<Camera>> gameCameras = {};  // of the table, which the map takes the place of
        std::shared_ptr<const QDZSagaMapDefinitions> definitions;
        float frameRateLimiterBlockTime = 10.0f;  // seconds at the full frame rate after something has moved
        float pathFillDuration = 0.5f;
        KRTTweenEasing pathFillTweenCurve = KRTTweenEasing::CubeIn;
    };

    explicit QDZSagaMapWorldSpaceController(const Parts& argParts);

    // --- For the events' manager ---
    void Configure(int argCurrentLevel, const QDZSagaMapWeeklyEventsConfigData& argConfig,
                   Callback<void(int)> argOnNodeClicked) override;
    void DoUpdate(KRTTimeVals argTimeVals) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void UpdateSagaMapConfigData(const QDZSagaMapWeeklyEventsConfigData& argConfig) override;
    void UpdateSagaMapCurrentLevel(int argLevel) override { map.currentLevel = argLevel; }
    void RefreshScrollerThemedVisuals() override { Scroller().RefreshAllElementsThemedVisuals(); }
    void UpdateMarkerSprite(std::shared_ptr<const Sprite> argSprite) override;
    Ref<QDZISagaMapScreen> CreateScreen() override;

    // --- What shows ---
    const QDZSagaMapState& Map() const { return map; }
    QDZSagaMapProceduralVerticalScroller& Scroller() const { return ScrollView().Scroller(); }
    const QDZEventMapTheme* GetSagaMapTheme() const;  // null, and reported, without an event; the next likewise
    std::string GetSagaMapTitle() const;
    const std::vector<int>& GetSagaMapDecorationLevelConfig() const { return map.config.decorationConfigs; }
    std::array<Camera*, 3> GetSagaCameras() const;  // from back to front
    virtual const std::vector<Ref<Camera>>& GetGameCameras() const { return parts.gameCameras; }
    void LookAtMap(bool argAtMap);  // else at the table
    void ShowSagaMapElements(bool argIsShown);
    void UpdateLayout();  // after the screen has changed
    void UpdateBackgroundSize();
    void UpdateBackgroundSprite(std::shared_ptr<const Sprite> argSprite);  // in the colour of the event
    void UpdateSagaMapWithCurrentConfig();
    void SetSagaMapToLevel(int argLevel, bool argUpdateElementPositions, bool argSagaMapShown);
    void SetSagaMapLevelMarkerToLevel(int argLevel, bool argAnimate);
    void UpdateSagaMapNodeForLevel(int argLevel);
    QDZSagaMapLevelNode* GetNodeForLevel(int argLevel) const { return Scroller().GetNodeForLevel(argLevel); }
    void EnableFrameRateLimiter(bool argIsShown);

    // --- The way to the next level ---
    void OnDealCompleted(int argNextLevel, DateTime argBlockerUnblockTime) override;
    void SetUnlockNextLevelTransitionInProgress(bool argIsInProgress) override {
        map.isUnlockNextLevelTransitionInProgress = argIsInProgress;
    }
    void ShowPathToHighestLevelLocked() override { ScrollView().ShowLockPathForNode(map.currentLevel); }
    // Input is off from here on; whoever asked for it switches it on again. A map that closes ends it without a word.
    void TransitionFromLastLevelToCurrentLevel(Action argOnComplete) override;
    void SelectHighestUnlockedLevel(Action argOnComplete);

    // --- The blocker ---
    bool IsLevelBlocked(int argLevel) const override;
    int GetBlockerLevel() const override { return Scroller().BlockerLevel(); }
    int GetBlockerLevelsDistance() const override { return map.definitions->GetBlockerLevelsDistance(); }
    void UnblockLevel(Action argOnComplete) override;
    void SetBlockerState(BlockerState argState) { blockerTimerState = argState; }
    void SetBlockerUnblockTime(DateTime argTime) { blockerUnblockTime = argTime; }
    void UpdateBlockedLevel(bool argAnimate);  // after a change of these
    bool ShouldActivateRewardedVideo() const;

private:
    QDZSagaMapWorldSpaceScrollView& ScrollView() const { return *parts.sagaMapWorldSpaceScrollView; }
    void InitializeLevelBlocker();
    void ShowUnblockTime();  // while it counts
    void OnScroll(float argSpeed);
    void OnBlockerTimerReachedZero() { UnblockLevel(nullptr); }
    void BlockFrameRateLimiter(float argSeconds) { fullRateSeconds = argSeconds; }
    bool BlockFrameRateLimiterForTime() const { return fullRateSeconds > 0.0f; }
    using Step = void (QDZSagaMapWorldSpaceController::*)();
    void After(float argSeconds, Step argNext);
    void ScrollToCurrentLevel();
    void OpenCurrentLevel();
    void EndTransition();
    void CancelTransition();
    void RefreshNode(int argLevel, bool argIsInTransition);

    Parts parts;
    QDZSagaMapState map;
    std::vector<Ref<Camera>> restingCameras;  // while the map is looked at
    std::unique_ptr<Tracked> transition;      // owns its next step, which doesn't come once this is gone
    KRTTweenerPtr pathFill;                   // of the way to the current level
    bool hasTurnedInTransition = false;       // the screen; the map is placed anew when the way has been shown
    Action onTransitionCompleted;
    float fullRateSeconds = 0.0f;
    DateTime blockerUnblockTime;
    BlockerState blockerTimerState = BlockerState::NotStarted;
};

}  // namespace QDZ
