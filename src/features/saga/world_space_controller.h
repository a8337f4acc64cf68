#pragma once

#include "features/saga/background.h"
#include "features/saga/world_space_scroll_view.h"

#include <array>
#include <vector>

namespace QDZ {

// The map of an event. It stores the player's progress, shows the path to the next level, and manages the blocker,
// whose timer continues while the game is closed. Levels are only created when the map is shown.
class QDZSagaMapWorldSpaceController : public Component, public QDZISagaMap {
public:
    struct Parts {
        Ref<QDZSagaMapBackground> background;
        Ref<Camera> sagaMapCamera, sagaMapForegroundCamera;
        Ref<QDZSagaMapWorldSpaceScrollView> sagaMapWorldSpaceScrollView;
        std::vector<Ref<Camera>> gameCameras = {};  // cameras of the table, disabled while the map is visible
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

    // --- Display ---
    const QDZSagaMapState& Map() const { return map; }
    QDZSagaMapProceduralVerticalScroller& Scroller() const { return ScrollView().Scroller(); }
    const QDZEventMapTheme* GetSagaMapTheme() const;  // logs an error and returns null if there is no event
    std::string GetSagaMapTitle() const;              // logs an error and returns an empty text if there is no event
    const std::vector<int>& GetSagaMapDecorationLevelConfig() const { return map.config.decorationConfigs; }
    std::array<Camera*, 3> GetSagaCameras() const;  // from back to front
    virtual const std::vector<Ref<Camera>>& GetGameCameras() const { return parts.gameCameras; }
    void LookAtMap(bool argAtMap);  // otherwise at the table
    void ShowSagaMapElements(bool argIsShown);
    void UpdateLayout();  // called after a change of the screen
    void UpdateBackgroundSize();
    void UpdateBackgroundSprite(std::shared_ptr<const Sprite> argSprite);  // tinted in the colour of the event
    void UpdateSagaMapWithCurrentConfig();
    void SetSagaMapToLevel(int argLevel, bool argUpdateElementPositions, bool argSagaMapShown);
    void SetSagaMapLevelMarkerToLevel(int argLevel, bool argAnimate);
    void UpdateSagaMapNodeForLevel(int argLevel);
    QDZSagaMapLevelNode* GetNodeForLevel(int argLevel) const { return Scroller().GetNodeForLevel(argLevel); }
    void EnableFrameRateLimiter(bool argIsShown);

    // --- The path to the next level ---
    void OnDealCompleted(int argNextLevel, DateTime argBlockerUnblockTime) override;
    void SetUnlockNextLevelTransitionInProgress(bool argIsInProgress) override {
        map.isUnlockNextLevelTransitionInProgress = argIsInProgress;
    }
    void ShowPathToHighestLevelLocked() override { ScrollView().ShowLockPathForNode(map.currentLevel); }
    // Disables the input; the caller has to enable it again. If the map closes before the end, argOnComplete is not
    // called.
    void TransitionFromLastLevelToCurrentLevel(Action argOnComplete) override;
    void SelectHighestUnlockedLevel(Action argOnComplete);

    // --- The blocker ---
    bool IsLevelBlocked(int argLevel) const override;
    int GetBlockerLevel() const override { return Scroller().BlockerLevel(); }
    int GetBlockerLevelsDistance() const override { return map.definitions->GetBlockerLevelsDistance(); }
    void UnblockLevel(Action argOnComplete) override;
    void SetBlockerState(BlockerState argState) { blockerTimerState = argState; }
    void SetBlockerUnblockTime(DateTime argTime) { blockerUnblockTime = argTime; }
    void UpdateBlockedLevel(bool argAnimate);  // called after a change of the blocker's state
    bool ShouldActivateRewardedVideo() const;

private:
    QDZSagaMapWorldSpaceScrollView& ScrollView() const { return *parts.sagaMapWorldSpaceScrollView; }
    void InitializeLevelBlocker();
    void ShowUnblockTime();  // only while the timer is running
    void OnScroll(float argSpeed);
    void OnBlockerTimerReachedZero() { UnblockLevel(nullptr); }
    void BlockFrameRateLimiter(float argSeconds) { fullRateSeconds = argSeconds; }
    bool BlockFrameRateLimiterForTime() const { return fullRateSeconds > 0.0f; }
    using Step = void (QDZSagaMapWorldSpaceController::*)();
    void CallAfter(float argSeconds, Step argNext);
    void ScrollToCurrentLevel();
    void OpenCurrentLevel();
    void EndTransition();
    void CancelTransition();
    void RefreshNode(int argLevel, bool argIsInTransition);

    Parts parts;
    QDZSagaMapState map;
    std::vector<Ref<Camera>> disabledCameras;  // while the map is visible
    std::unique_ptr<Tracked> transition;       // the target of the callbacks; resetting it cancels the next step
    KRTTweenerPtr pathFill;
    bool hasRotatedInTransition = false;  // the screen was rotated; the map is repositioned after the transition
    Action onTransitionCompleted;
    float fullRateSeconds = 0.0f;
    DateTime blockerUnblockTime;
    BlockerState blockerTimerState = BlockerState::NotStarted;
};

}  // namespace QDZ
