#pragma once

#include "app/app_session_info.h"
#include "app/dictionary_storage.h"
#include "features/events/events_manager.h"
#include "features/events/events_ui.h"
#include "features/sample_goals.h"
#include "localization/loc_key.h"
#include "platform/base/clock.h"
#include "screens/standard_ui_manager.h"

namespace QDZ {

// A limit that must not be exceeded before the deal is won.
class SampleLimit : public SampleStat {
public:
    SampleLimit(std::string argName, int argUnit) : SampleStat(std::move(argName)), unit(argUnit) {}
    std::unique_ptr<QDZGoalStatBase> Clone() const override { return std::make_unique<SampleLimit>(*this); }

    bool IsAchieved() const override { return GetTotalTrackedValues() <= ProgressMaxVal(); }
    bool IsFailed() const override { return !IsAchieved(); }
    int ProgressMaxVal() const override { return SampleStat::ProgressMaxVal() * unit; }

    bool HasImage() const override { return true; }
    std::shared_ptr<const Sprite> GetImage() override { return pictures::Find("icon_all_fives"); }

private:
    int unit;
};

// Uses the standard message boxes.
class SampleEventsUI : public QDZWeeklyEventsUI {
public:
    using QDZWeeklyEventsUI::QDZWeeklyEventsUI;

    Ref<QDZMessageBoxController> CreateWeeklyEventSoftFailPopup(const char*) override {
        const auto box = QDZStandardUIManager::QdzInstance()->CreateMessageBox();
        box->SetTitle(LocStringExtentions::Get(LocKey::QDZ_DEAL_OBJECTIVE_FAIL_POPUP_HEADER))
            .SetMainText(events.GetDealObjectiveSoftFailPopupBodyText());
        box->SetButton2(LocStringExtentions::Get(LocKey::QDZ_CLOSE), nullptr, QDZMessageBoxController::Grey);
        box->SetButton1(LocStringExtentions::Get(LocKey::QDZ_RETRY),
                        {this, [this] { events.ReplayOrEaseDealObjective(); }}, QDZMessageBoxController::Green);
        return box;
    }
    void OnWeeklyEventSagaMapBlockerPopupPlayButtonPressed() override { events.PlayNextLevelOnSagaMap(true); }
};

// A manager with weekly events, for tests and the gallery. Its deals end when Play or Finish is called.
class SampleEventsManager : public QDZWeeklyEventsManager {
public:
    explicit SampleEventsManager(const std::function<void(SampleEventsManager&)>& argSetUp = {}) {
        const QDZGoalLibrary::StatFactories stats{
            {"wins", [] { return std::make_unique<QDZGoalStatWinCount>(); }},
            {"moves", [] { return std::make_unique<SampleLimit>("moves", 1); }},
            {"minutes", [] { return std::make_unique<SampleLimit>("seconds", 60); }},
        };
        const std::string error = weeklyEventsData.ReadFile(Resources().Find("config/sample_events"), stats);
        if (!error.empty()) KRTLogger::LogError(error);
        dealsToBadgeStatus = {3, 6, 10};
        dealsToDecorationNodeStatus = {4, 8};
        defaultHeaderTheme = std::make_shared<QDZObjectiveHeaderTheme>(
            QDZObjectiveHeaderTheme{.left = "event_edge", .right = "event_edge", .color = Color::Hex(0x3A8590)});
        if (argSetUp) argSetUp(*this);
    }
    bool IsFeatureEnabled() const override { return true; }
    std::string GetBlockerMessageBoxImagePath() const override { return "img_messagebox_blocker"; }
    bool ShouldHideToolbarToShowHeaderObjective() const override { return hasRoomForOneBar; }

    // For scenes in which no game updates the manager. Starts like a new game, but without the initial delay.
    void Begin() {
        KRTDictionaryStorage nothing;
        KRTAppSessionInfo::instance.LoadMyData(nothing, nullptr, nullptr);
        LoadMyData(nothing);
        ForceDelayedStartHasPassed();
        DoFirstUpdate();
        SetUpdatesEnabled(true);
    }

    // Plays the next deal. Returns true if its objective was achieved.
    bool Play(bool argIsWon, std::map<std::string, int> argCounts = {}) {
        if (!isDealInProgress) DealNextWeeklyEventsGame();
        return Finish(argIsWon, std::move(argCounts));
    }
    bool Finish(bool argIsWon, std::map<std::string, int> argCounts = {}) {
        SampleGame::counted = std::move(argCounts);
        if (argIsWon) {
            EvaluateDealObjective(&kWon);
        } else {
            EvaluateDealObjective(&kLost);
        }
        isDealInProgress = false;
        const bool isReached = HasCompletedDealObjective();
        if (isReached) OnDealComplete();
        return isReached;
    }

    using QDZWeeklyEventsManager::dealsToBadgeStatus;
    using QDZWeeklyEventsManager::sagaMap;
    using QDZWeeklyEventsManager::tutorialType;
    using QDZWeeklyEventsManager::useOldEventLockout;
    using QDZWeeklyEventsManager::weeklyEventsData;

    std::vector<int> dealtNumbers;
    bool isDealInProgress = false;
    bool hasRoomForOneBar = false;  // true if the table has no room for both toolbar and objective

protected:
    bool CurrentDealIsWeeklyEventsDeal() const override { return isDealInProgress; }
    bool IsWeeklyEventsDealInProgress() const override { return isDealInProgress; }
    bool IsGameInProgress() const override { return isDealInProgress; }
    bool IsDoingWinningSequence() const override { return false; }
    bool IsOutOfMoves() const override { return false; }
    void DealWeeklyEventGame() override {
        AssignNextDealObjective();
        Deal();
    }
    void ReplayWeeklyEventDeal() override { DealWeeklyEventGame(); }
    void ReplayWeeklyEventDealWithoutObjective() override { DealWeeklyEventGame(); }
    void ClearCurrDeal() override { isDealInProgress = false; }
    void LoseGame() override { isDealInProgress = false; }
    void AttemptToEvaluateTimerObjective(QDZGoalStatBase&) override {}
    std::unique_ptr<QDZWeeklyEventsUI> CreateUI() override { return std::make_unique<SampleEventsUI>(*this); }

private:
    void Update() override { DoUpdate({Clock().RealDelta(), Clock().RealDelta()}); }

    void Deal() {
        SampleGame::counted.clear();
        dealtNumbers.push_back(GetCurrentDealNumber());
        isDealInProgress = true;
        EvaluateDealObjective(&kDealt);
        OnWeeklyEventGameDealt();
    }

    static inline const QDZGoalTriggerGameDealt kDealt;
    static inline const QDZGoalTriggerGameWon kWon;
    static inline const QDZGoalTriggerGameLost kLost;
};

}  // namespace QDZ
