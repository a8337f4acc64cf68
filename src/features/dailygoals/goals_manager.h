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

// Offers reminders about new goals.
class QDZDailyGoalsNotificationPrompt : public QDZReminderPromptSchedule, public Tracked {
public:
    bool AttemptToShow(Action argOnClose);
    bool ShouldShow() const;
    void Show(Action argOnDismissed);

    KRTEvent<> onPromptShown, onPromptAccepted, onPromptDeclined;

protected:
    virtual KRTMessageBoxConfig CreateMessageBox(Action argOnDismissed);
};

// New goals are there. Flies to what opens the goals.
struct QDZNewGoalsToastConfig : QDZToastBaseConfig {
    Ref<Node> targetGoalsIcon;
};

// A goal is reached. By the time that it could be told the goal may have been rewarded or replaced.
struct QDZGoalsProgressToastConfig : QDZToastBaseConfig {
    QDZGoalsProgressToastConfig(int argGoalNumber, QDZGoal* argGoal);
    bool IsStillValid() const override;
    bool operator==(const QDZGoalsProgressToastConfig& argOther) const {
        return text == argOther.text && goalNumber == argOther.goalNumber && goal == argOther.goal;
    }

    int goalNumber;  // from 1
    Ref<QDZGoal> goal;
    bool hadValidGoal, isStarGoal;
};

// Three goals a day, easy to hard, and a fourth in games that have one; renewed at local midnight. A skipped goal is
// replaced, at last by an easier one. What the day before brought stays until it has been seen.
//
// A game switches daily goals on by deriving its manager: it sets its library before the manager wakes, tells what
// happens in the game through EvaluateGoals, and calls ProcessCompletedGoals when rewards are due.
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
    bool IsAnyCurrentGoalAwarded() const { return IsAnyAwarded(currentGoals); }  // and not seen yet
    bool IsAnyOldGoalAwarded() const { return IsAnyAwarded(oldGoals); }
    bool IsAnyGoalAwarded() const { return IsAnyCurrentGoalAwarded() || IsAnyOldGoalAwarded(); }
    static Difficulty GetDefaultDifficultyForSlot(int argSlot);
    DateTime NextGoalRefreshTime() const { return nextGoalRefreshTime; }
    float ApproxSecondsToRefreshTime() const { return approxSecondsToRefreshTime; }
    const QDZGoalLibrary& GoalLibrary() const { return goalLibrary; }
    // Null for a game without goals or without sounds.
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

    // --- What the goals screen has yet to show, in the order in which it was earned ---
    struct Reward {
        Ref<QDZGoal> goal;  // for the day's bonus the one that completed it
        QDZProgressionDelta delta;
    };
    std::deque<Reward> goalsProgressionDeltas;
    void DropOldestReward();  // it has been shown, or never will be

    // --- Counts ---
    struct Counts {
        int easy = 0, medium = 0, hard = 0, star = 0;
        int Standard() const { return easy + medium + hard; }
    };
    int NumTotalGoalsSkipped() const { return skipped.Standard() + skipped.star; }
    int NumTotalGoalsWon() const { return won.Standard(); }
    int TotalXPEarnedFromGoals() const { return totalXPEarnedFromGoals; }
    int NumTimesBonusEarned() const { return numTimesBonusEarned; }
    int BonusExperience() const { return bonusExperience; }
    bool HasEverSkippedGoal() const { return hasEverSkippedGoal; }
    bool HasEverShownGoalsTutorial() const { return hasEverShownGoalsTutorial; }
    void OnGoalsTutorialWasShown() { hasEverShownGoalsTutorial = true; }

    // --- The player's settings ---
    bool GoalNotificationsEnabled() const { return goalNotificationsEnabled; }
    void SetGoalNotificationsEnabled(bool argEnable);    // asks the phone first
    void DoSetGoalNotificationsEnabled(bool argEnable);  // without asking
    void EnableDailyGoalNotifications(Callback<void(bool)> argOnAnswer, bool argOnlyEnableIfPermissionGranted);
    void RefreshNotifications();
    bool GoalAnimationsEnabled() const { return goalAnimationsEnabled; }
    void SetGoalAnimationsEnabled(bool argEnable);
    QDZDailyGoalsNotificationPrompt& NotificationPrompt() { return *notificationPrompt; }

    virtual void UpdateGoalsButtonBadgeIfNeeded();
    virtual void SetGoalsButtonBadged(bool argIsBadged) = 0;

    // --- Toasts, for players who want such things and games whose interface knows the two kinds ---
    void EnableNewGoalsToast();
    void PreventNewGoalsToast();  // where the goals are in sight anyway
    void DismissNewGoalsToasts();
    void DismissToasts();  // of both kinds
    bool ShouldShowGoalsProgressToast(const QDZGoal& argGoal) const {
        return goalAnimationsEnabled && !argGoal.onlyEvaluateOnGameOver;
    }
    void SetGoalsProgressToastText(std::string argText) { goalsProgressToastText = std::move(argText); }
    Callback<Ref<Node>()> uiCheckmarkCallback;  // the icon of what opens the goals

    KRTEvent<> onNewGoalsReady, onOldGoalsCleared, onBonusCompleted, onToastTapped;
    KRTEvent<QDZGoal&> onGoalWasAchieved, onGoalAssigned, onGoalReplaced, onGameStartedFromGoal;
    KRTEvent<Difficulty> onGoalEased;
    KRTEvent<int> onGoalsReset;  // told how many had been reached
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
    // --- What the game brings ---
    virtual std::vector<std::int32_t> GetNotificationRequestCodes() const = 0;  // one for each day of daily_reminders
    virtual bool IsCurrentGameValidForDealDescription(const QDZDealDescription* argDeal) const = 0;
    virtual void DealGameForDealDescription(const QDZDealDescription* argDeal) = 0;
    virtual int GetNumberOfGamesWon() const = 0;
    virtual std::unique_ptr<QDZDailyGoalsNotificationPrompt> CreateDailyGoalsNotificationPromptObject() const {
        return std::make_unique<QDZDailyGoalsNotificationPrompt>();
    }

    virtual std::string GetGoalProgressToastTextForIndex(int argSlot) const;
    virtual void OnNewGoalsToastDismissed() {}

    void RegisterInstance() override;

    // Set by the game before the manager wakes.
    QDZGoalLibrary goalLibrary;
    std::unique_ptr<const QDZGoalAudioHooks> audioHooks;
    bool starGoalEnabled = false;
    int bonusExperience = 300;

private:
    using Goals = std::vector<std::unique_ptr<QDZGoal>>;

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
    std::array<int, MAX_NUM_RECORDED_GOALS_SKIPPED> skippedGoals{};  // ids, the oldest is replaced next; 0 for none
    Counts skipped, won;
    int totalXPEarnedFromGoals = 0;
    int numTimesBonusEarned = 0;
    bool hasEverSkippedGoal = false;
    bool hasEverShownGoalsTutorial = false;
    bool goalAnimationsEnabled = true;
    bool goalNotificationsEnabled = false;
    bool isNewGoalsToastQueued = false;
    std::shared_ptr<KRTTimerBase> newGoalsToastDelay;
    std::string goalsProgressToastText;  // empty: the usual one
    float secondsSinceLastTimeSync = 0.0f;
    float approxSecondsToRefreshTime = 0.0f;
};

}  // namespace QDZ
