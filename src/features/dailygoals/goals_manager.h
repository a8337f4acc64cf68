#pragma once

#include "app/cloud_saveable.h"
#include "app/singleton.h"
#include "app/timer.h"
#include "features/dailygoals/goal_audio_hooks.h"
#include "features/goals/goal_library.h"
#include "foundation/event.h"
#include "meta/progression/progression_manager.h"
#include "screens/toasts/toast_config.h"
#include "services/notifications/reminder_prompt.h"
#include "ui/message_box_config.h"

#include <array>
#include <cstdint>
#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace QDZ {

// Offers to enable reminders about new goals.
class QDZDailyGoalsNotificationPrompt : public QDZReminderPromptSchedule, public Tracked {
public:
    bool AttemptToShow(Action argOnClose);
    using QDZReminderPromptSchedule::ShouldShow;
    bool ShouldShow() const;
    void Show(Action argOnDismissed);

    KRTEvent<> onPromptShown, onPromptAccepted, onPromptDeclined;

protected:
    virtual KRTMessageBoxConfig CreateMessageBox(Action argOnDismissed);
};

// Announces new goals, then flies to targetGoalsIcon, on the button that opens the goals.
struct QDZNewGoalsToastConfig : QDZToastBaseConfig {
    Ref<Node> targetGoalsIcon;
};

// Announces an achieved goal. It is no longer valid if the goal has been awarded or replaced before the toast is shown.
struct QDZGoalsProgressToastConfig : QDZToastBaseConfig {
    QDZGoalsProgressToastConfig(int argGoalNumber, QDZGoal* argGoal);
    bool IsStillValid() const override;
    bool operator==(const QDZGoalsProgressToastConfig& argOther) const {
        return text == argOther.text && goalNumber == argOther.goalNumber && goal == argOther.goal;
    }

    int goalNumber;  // counted from 1
    Ref<QDZGoal> goal;
    bool hadValidGoal, isStarGoal;
};

// The daily goals: an easy, a medium and a hard one, and a star goal in games that enable it. They are replaced at
// local midnight. The old goals are kept until the player has seen their results, or until the next replacement. The
// player can skip a goal to get another one, which may be easier, depending on the number of skips.
//
// To use daily goals, a game derives its own manager from this class. It sets goalLibrary before Wake, reports game
// events to EvaluateGoals, and calls ProcessCompletedGoals when rewards are due.
class QDZGoalsManager : public KRTSingletonManagerBehaviour<QDZGoalsManager>, public KRTICloudSaveable {
public:
    using Difficulty = QDZGoal::GoalDifficulty;
    static constexpr int MAX_NUM_GOAL_SLOTS = 4;
    static constexpr int NON_STAR_GOAL_SLOTS = 3;
    static constexpr int STAR_GOAL_INDEX = 3;
    static constexpr int MAX_NUM_RECORDED_GOALS_SKIPPED = 3;

    static bool IsGoalsEnabled() { return instance && instance->AreGoalsAvailable(); }
    virtual bool AreGoalsAvailable() const { return true; }

    // --- The goals ---
    int NumGoalSlots() const { return starGoalEnabled ? MAX_NUM_GOAL_SLOTS : NON_STAR_GOAL_SLOTS; }
    QDZGoal* GetActiveGoalAtIndex(int argSlot) const { return GoalAt(currentGoals, argSlot); }
    QDZGoal* GetOldGoalAtIndex(int argSlot) const { return GoalAt(oldGoals, argSlot); }
    bool HasOldGoals() const;
    void ClearOldGoals();
    bool IsAnyCurrentGoalAwarded() const { return IsAnyAwarded(currentGoals); }  // awarded, but not seen yet
    bool IsAnyOldGoalAwarded() const { return IsAnyAwarded(oldGoals); }
    bool IsAnyGoalAwarded() const { return IsAnyCurrentGoalAwarded() || IsAnyOldGoalAwarded(); }
    static Difficulty GetDefaultDifficultyForSlot(int argSlot);
    DateTime NextGoalRefreshTime() const { return nextGoalRefreshTime; }
    float ApproxSecondsToRefreshTime() const { return approxSecondsToRefreshTime; }
    const QDZGoalLibrary& GoalLibrary() const { return goalLibrary; }
    // Null if the game has no daily goals or no sounds for them.
    static const QDZGoalAudioHooks* AudioHooks() { return instance ? instance->audioHooks.get() : nullptr; }

    // --- Playing ---
    virtual void EvaluateGoals(const QDZGoalTrigger* argTrigger);
    void ProcessCompletedGoals();
    void SkipGoalAtIndex(int argSlot);
    void RefreshGoalsIfNeeded(bool argForce);

    bool IsCurrentGameValidForGoal(const QDZGoal* argGoal) const;
    bool IsSpecificDealRequiredForGoal(const QDZGoal* argGoal) const;
    void DealGameForGoal(const QDZGoal& argGoal);
    virtual bool IsGameInProgress() const = 0;

    // --- Rewards not yet shown by the goals screen, oldest first ---
    struct Reward {
        Ref<QDZGoal> goal;  // for the daily bonus, the goal that completed it
        QDZProgressionDelta delta;
    };
    std::deque<Reward> goalsProgressionDeltas;
    void DropOldestReward();  // called when it has been shown, or never will be

    // --- Counts. Skipped goals are counted for the current day only ---
    int NumEasyGoalsSkipped() const { return skipped.easy; }
    int NumMediumGoalsSkipped() const { return skipped.medium; }
    int NumHardGoalsSkipped() const { return skipped.hard; }
    int NumStarGoalsSkipped() const { return skipped.star; }
    int NumTotalGoalsSkipped() const { return skipped.Standard() + skipped.star; }
    int NumEasyGoalsWon() const { return won.easy; }
    int NumMediumGoalsWon() const { return won.medium; }
    int NumHardGoalsWon() const { return won.hard; }
    int NumStarGoalsWon() const { return won.star; }
    int NumTotalGoalsWon() const { return won.Standard(); }  // without star goals
    int TotalXPEarnedFromGoals() const { return totalXPEarnedFromGoals; }
    int NumTimesBonusEarned() const { return numTimesBonusEarned; }
    int BonusExperience() const { return bonusExperience; }
    bool HasEverSkippedGoal() const { return hasEverSkippedGoal; }
    bool HasEverShownGoalsTutorial() const { return hasEverShownGoalsTutorial; }
    void OnGoalsTutorialWasShown() { hasEverShownGoalsTutorial = true; }

    // --- The player's settings ---
    bool GoalNotificationsEnabled() const { return goalNotificationsEnabled; }
    void SetGoalNotificationsEnabled(bool argEnable);    // requests the phone's permission before enabling them
    void DoSetGoalNotificationsEnabled(bool argEnable);  // without requesting permission
    void EnableDailyGoalNotifications(Callback<void(bool)> argOnAnswer, bool argOnlyEnableIfPermissionGranted);
    void RefreshNotifications();
    bool GoalAnimationsEnabled() const { return goalAnimationsEnabled; }
    void SetGoalAnimationsEnabled(bool argEnable);
    QDZDailyGoalsNotificationPrompt& NotificationPrompt() { return *notificationPrompt; }

    virtual void UpdateGoalsButtonBadgeIfNeeded();
    virtual void SetGoalsButtonBadged(bool argIsBadged) = 0;

    // --- Toasts, if enabled by the player and supported by the game's interface ---
    void EnableNewGoalsToast();
    void PreventNewGoalsToast();  // for screens that show the goals anyway
    void DismissNewGoalsToasts();
    void DismissToasts();  // of both kinds
    bool ShouldShowGoalsProgressToast(const QDZGoal& argGoal) const {
        return goalAnimationsEnabled && !argGoal.onlyEvaluateOnGameOver;
    }
    void SetGoalsProgressToastText(std::string argText) { goalsProgressToastText = std::move(argText); }
    Callback<Ref<Node>()> uiCheckmarkCallback;  // returns the icon on the button that opens the goals

    KRTEvent<> onNewGoalsReady, onOldGoalsCleared, onBonusCompleted, onToastTapped;
    KRTEvent<QDZGoal&> onGoalWasAchieved, onGoalAssigned, onGoalReplaced, onGameStartedFromGoal;
    KRTEvent<Difficulty> onGoalEased;
    KRTEvent<int> onGoalsReset;  // with the number of goals that had been awarded
    KRTEvent<bool> animationsToggled;

    // --- Life ---
    void OnAppResume();
    void DoFirstUpdate() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void MergeNewDataFromCloud(KRTIStorageReader& argNewDataFromCloud,
                               KRTIStorageReader* argPrevDataFromCloud) override;

protected:
    // --- Provided by the game ---
    virtual std::vector<std::int32_t> GetNotificationRequestCodes() const = 0;  // one per day in daily_reminders
    virtual bool IsCurrentGameValidForDealDescription(const QDZDealDescription* argDeal) const = 0;
    virtual void DealGameForDealDescription(const QDZDealDescription* argDeal) = 0;
    virtual int GetNumberOfGamesWon() const = 0;
    virtual std::unique_ptr<QDZDailyGoalsNotificationPrompt> CreateDailyGoalsNotificationPromptObject() const {
        return std::make_unique<QDZDailyGoalsNotificationPrompt>();
    }

    virtual std::string GetGoalProgressToastTextForIndex(int argSlot) const;
    virtual void OnNewGoalsToastDismissed() {}

    void RegisterInstance() override;

    // Set by the game before Wake.
    QDZGoalLibrary goalLibrary;
    std::unique_ptr<const QDZGoalAudioHooks> audioHooks;
    bool starGoalEnabled = false;
    int bonusExperience = 300;

private:
    using Goals = std::vector<std::unique_ptr<QDZGoal>>;
    struct Counts {
        int easy = 0, medium = 0, hard = 0, star = 0;
        int Standard() const { return easy + medium + hard; }
    };

    static QDZGoal* GoalAt(const Goals& argGoals, int argSlot);
    static bool IsAnyAwarded(const Goals& argGoals);

    std::unique_ptr<QDZGoal> RollGoalForIndex(int argSlot);
    Difficulty EaseDifficultyIfAppropriate(Difficulty argSlotDifficulty);
    std::vector<int> ExcludedIds() const;
    void Assign(int argSlot, std::unique_ptr<QDZGoal> argGoal);
    void HandleGoalStateChanged(QDZGoal& argGoal);
    void CountReward(const QDZGoal& argGoal);
    void GiveExperience(QDZGoal& argGoal, int argExperience);
    void SyncCountdown();

    void AttemptShowNewGoalsToast();
    void ShowNewGoalsToast();
    void ShowGoalsProgressToast(QDZGoal& argGoal);

    void StartReminders();
    void ScheduleLocalNotificationsIfNeeded();
    void VerifyNotificationsEligibility();
    void ShowOpenOSNotificationPagePrompt();

    void SaveGoals(KRTIStorageWriter& argWriter, const Goals& argGoals, const std::string& argPlace) const;
    void LoadOldGoals(KRTIStorageReader& argReader);
    void LoadCurrentGoals(KRTIStorageReader& argReader);

    Goals currentGoals, oldGoals;
    std::optional<QDZStarterGoalsController> starterGoals;
    std::unique_ptr<QDZDailyGoalsNotificationPrompt> notificationPrompt;
    DateTime nextGoalRefreshTime;
    std::array<int, MAX_NUM_RECORDED_GOALS_SKIPPED> skippedGoals{};  // IDs, in a ring buffer; 0 for none
    Counts skipped, won;
    int totalXPEarnedFromGoals = 0;
    int numTimesBonusEarned = 0;
    bool hasEverSkippedGoal = false;
    bool hasEverShownGoalsTutorial = false;
    bool goalAnimationsEnabled = true;
    bool goalNotificationsEnabled = false;
    bool isNewGoalsToastQueued = false;
    std::shared_ptr<KRTTimerBase> newGoalsToastDelay;
    std::string goalsProgressToastText;  // empty for the default text
    float secondsSinceLastTimeSync = 0.0f;
    float approxSecondsToRefreshTime = 0.0f;
};

}  // namespace QDZ
