#pragma once

#include "features/dailygoals/screens/goals_controller.h"
#include "features/saga/map_template.h"
#include "features/sample_events.h"
#include "game/hud/hud_controller.h"
#include "game/table_stage.h"

namespace Tessaron {

// Adds a weekly event to this game, for tests and gallery pages. Its map opens over the table. Each of its levels is
// played as one round on the table, which EndDeal can end early.
class EventBesideGame : public SampleEventsManager {
public:
    using SampleEventsManager::SampleEventsManager;

    struct Progress {
        int levelsWon = 0;
        bool isBlocked = false;  // the next level is blocked until midnight
    };

    // Adds the event and its map, which hides the table while it is open.
    static EventBesideGame& Build(const Progress& argProgress) {
        Node& root = TheStage().Root();
        std::vector<Ref<Camera>> cameras;
        for (const char* name : {"table/feltCamera", "table/tableCamera", "table/overlayCamera", "backgroundCamera"})
            cameras.push_back(root.Find(name)->Get<Camera>());
        const auto map = AddSagaMap(root, SagaMapDefinitions(), std::move(cameras));
        auto& events = root.AddChild("events").Add<EventBesideGame>(
            [&](SampleEventsManager& argEvents) { argEvents.sagaMap = map; });
        events.Load(argProgress);
        return events;
    }

    void EndDeal(bool argIsWon) {
        if (!isDealInProgress) return;
        if (Finish(argIsWon, SampleGame::counted)) {
            isDealOnTable = false;
            UI().ObjectiveHeader()->PlayObjectiveCompleteAnimation(
                {this, [this] { UI().ShowWeeklyEventsGameWonPopup(); }});
        } else {
            UI().ShowWeeklyEventDealObjectiveFailedPopup();
        }
    }

    void DoUpdate(KRTTimeVals argTimeVals) override {
        SampleEventsManager::DoUpdate(argTimeVals);
        const GameModel* round = GameLogic::instance->GetActiveGameModel();
        if (!isDealInProgress || !round || KRTUIManager::instance->IsViewDisplayed()) return;
        secondsPlayed += argTimeVals.deltaGameTime;
        const int seconds = static_cast<int>(secondsPlayed);
        if (std::exchange(SampleGame::counted["seconds"], seconds) != seconds) EvaluateDealObjective(nullptr);
        if (round->IsRoundOver()) EndDeal(round->GetRoundWinner() && round->GetRoundWinner()->IsHumanPlayer());
    }

    // The hand does not move when the toolbar is hidden.
    bool ShouldPlayfieldButtonMatchToolbarHeight(const KRTLayout&) const override { return false; }
    // The pass button is always on the right. In portrait on a phone, it leaves no room there for the event's button,
    // which is on the right for left-handed players.
    bool ShouldShowPlayfieldButton() const override {
        const KRTLayout& layout = KRTUIManager::currentLayout;
        const bool isTight = layout.device == KRTLayout::Phone && layout.orientation == KRTLayout::Portrait &&
                             TessaronUserSettings::instance.handednessPreference == KRTHandedness::Left;
        const HUDElements& hud = *TessaronUIManager::gameInstance->Hud()->CurrentlyDisplayedElement();
        return SampleEventsManager::ShouldShowPlayfieldButton() &&
               !(isTight && hud.parts.passButton->GetNode().IsActive());
    }

protected:
    // There are no video ads here: blocked levels are unblocked at once, as if a video had been watched.
    class UIWithoutVideos : public SampleEventsUI {
    public:
        using SampleEventsUI::SampleEventsUI;

        void OnWeeklyEventSagaMapPlayButtonClicked() override {
            if (events.IsCurrentLevelBlocked())
                events.SagaMap()->UnblockLevel(nullptr);
            else
                SampleEventsUI::OnWeeklyEventSagaMapPlayButtonClicked();
        }
        void OnWeeklyEventSagaMapBlockerPopupPlayButtonPressed() override { OnWeeklyEventSagaMapPlayButtonClicked(); }
        void HandleGoalsButtonPressed() override {
            if (!QDZGoalsManager::instance)
                TheStage().Root().AddChild("goals").Add<SampleGoalsManager>(true).DoFirstUpdate();
            KRTUIManager& ui = *KRTUIManager::instance;
            ui.ShowView(ui.InstantiateMultiLayoutUI(kGoalsTemplate));
        }
    };
    std::unique_ptr<QDZWeeklyEventsUI> CreateUI() override { return std::make_unique<UIWithoutVideos>(*this); }

    // Stays true after a lost deal, until the deal is cleared.
    bool CurrentDealIsWeeklyEventsDeal() const override { return isDealOnTable; }
    void ClearCurrDeal() override {
        SampleEventsManager::ClearCurrDeal();
        isDealOnTable = false;
    }
    void LoseGame() override {
        SampleEventsManager::LoseGame();
        UI().ShowWeeklyEventDealObjectiveFailedPopup();
    }
    void DealWeeklyEventGame() override {
        isDealOnTable = true;
        secondsPlayed = 0.0f;
        SampleEventsManager::DealWeeklyEventGame();
        GameLogic::instance->DealGame(GameConfig(GameType::AllFives, PlayerCount::Two, 100, GetCurrentDealNumber()));
        UI().ObjectiveHeader()->PlayObjectiveIntroAnimation();
    }

private:
    void CountMove(const Move&) {
        if (!isDealInProgress || !GameLogic::instance->GetActiveGameModel()->GetActivePlayer()->IsHumanPlayer()) return;
        ++SampleGame::counted["moves"];
        EvaluateDealObjective(nullptr);
    }

    void Load(const Progress& argProgress) {
        Listen(GameLogic::instance->tilePlacementCompleted, &EventBesideGame::CountMove);
        const DateTime today = KRTDateTime::Now().Date();
        KRTDictionaryStorage saved;
        saved.SetInt("WeeklyEventDealsCompleted", argProgress.levelsWon);
        saved.SetBool("WeeklyEventStarted", argProgress.levelsWon > 0);
        saved.SetInt("DealsInCurrentlyWeeklyEvent", 15);
        saved.SetString("EventBadgeLevels", "5,10,15");
        saved.SetString("EventDecorationLevels", "7,9");
        saved.SetInt("BlockerTimerState", argProgress.isBlocked ? 1 : 0);
        saved.SetDateTime("BlockerUnblockTime", today.AddDays(1));
        saved.SetLong("WeeklyEventRefresh", today.AddDays(7).Ticks());
        saved.SetLong("TutorialEndDate", KRTDateTime::Now().Ticks());
        saved.SetBool("DelayStartHasPassed", true);
        LoadMyData(saved);
        DoFirstUpdate();
        UI().EventButton()->SetUIBackgroundCanvasParent(*TessaronUIManager::gameInstance->BackgroundCanvasRoot());
        QDZWeeklyEventsWeekArchive week;
        week.startDate = CurrentEventStartDate();
        week.endDate = NextEventRefreshTime().AddSeconds(-1);
        week.definitionId = GetEventDefinitionIdForDate(week.startDate);
        week.badgeEarnedStatus = GetBadgeStatusForLevel(argProgress.levelsWon);
        week.dealsCompleted = argProgress.levelsWon;
        week.viewed = true;
        Archives().SetDataForWeek(week);
        AssignNextDealObjective();
        SetUpdatesEnabled(true);
    }

    bool isDealOnTable = false;
    float secondsPlayed = 0.0f;
};

}  // namespace Tessaron
