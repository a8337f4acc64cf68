#include "game/hud/game_results.h"
#include "game/hud/help.h"
#include "game/league_place.h"
#include "game/played_game.h"
#include "game/table_stage.h"
#include "meta/leagues/screens/leagues_ui_manager.h"
#include "platform/program/headless_run.h"
#include "platform/scene/stage.h"

#include <gtest/gtest.h>

#include <optional>

namespace Tessaron {
namespace {

constexpr int kSilver2 = 5, kGrandMaster = 19;

TEST(LeaguesRowPlaces, LeaveRoomForThePlayersTallerRow) {
    const LeaguesRowPlaces places{.count = 10, .row = 100.0f, .playerRow = 140.0f, .spacing = 30.0f};
    EXPECT_EQ(places.OfPlayer(4), 810.0f);
    EXPECT_EQ(places.OfBot(3, 4), 980.0f);
    EXPECT_EQ(places.OfBot(5, 4), 680.0f);
}

bool HasHumanWon(const GameModel& argGame) {
    return argGame.IsGameComplete() && argGame.GetGameWinner()->IsHumanPlayer();
}

// Fixture with the hub of a player who has just won a game and closed its results.
class LeaguesHub : public testing::Test {
protected:
    void StartAfterGame(int argTier, int argRank) {
        run.reset();
        run.emplace("phone");
        TableStage& table = TableStage::Build(TheStage().Root());
        JoinLeague(*Leagues(), argTier, argRank);
        Leagues()->uiManager = std::make_unique<QDZLeaguesUIManager>();
        table.savedGame = played_game::Until(HasHumanWon);
        table.onStarted = [] { Leagues()->uiManager->InitUI(); };
        run->Step(5);
        KRTUIManager::instance->DismissAllViewsImmediately();
    }
    void Press(const Ref<KRTTMPButton>& argButton) {
        const Vec3 middle = argButton->GetRect().WorldPoint({0.5f, 0.5f});
        run->Tap(KRTUIManager::instance->GetUiCamera().WorldToScreen(middle).XY());
    }

    static TessaronLeaguesManager* Leagues() { return TheStage().Root().GetInChildren<TessaronLeaguesManager>(true); }
    static QDZLeaguesHubController* Hub() { return KRTUIManager::instance->GetShowingUI<QDZLeaguesHubController>(); }
    static const QDZLeaguesHubElements::Parts& Shown() { return Hub()->CurrentlyDisplayedElement()->parts; }
    static std::string PlayersRow() {
        const auto& row = Shown().leaderboard->PlayerRow().parts;
        return row.rankNumberLabel->Text() + " " + row.pointsNumberLabel->Text();
    }
    static bool CanPlay() { return Shown().nextGame->parts.buttonPlay->IsInteractable(); }
    static auto* Promotion() { return KRTUIManager::instance->GetShowingUI<QDZLeaguesPromotionController>(); }

    std::optional<HeadlessRun> run;
};

TEST_F(LeaguesHub, MovesTheLeaguePointsFromTheResultsToTheHub) {
    StartAfterGame(kSilver2, 6);
    TessaronUIManager::gameInstance->ShowGameResultsPopup(true);
    run->StepSeconds(0.5);
    const auto* results = KRTUIManager::instance->GetShowingUI<GameResultsController>();
    Press(results->CurrentlyDisplayedElement()->parts.nextButton);
    run->StepSeconds(1.0);
    EXPECT_TRUE(Hub());
    const Node& points = *KRTUIManager::instance->GetUiRoot().Find("leaguesPoints");
    EXPECT_TRUE(points.IsActive());
    run->StepSeconds(2.0);
    EXPECT_FALSE(points.IsActive()) << "the points have arrived";
}

TEST_F(LeaguesHub, UpdatesTheRankBeforeItOffersTheNextGame) {
    StartAfterGame(kSilver2, 6);
    Leagues()->OnEndGameFlowFinishedForLeaguesDeal();
    run->StepSeconds(1.0);
    EXPECT_EQ(PlayersRow(), "6. 212");
    EXPECT_FALSE(CanPlay());
    KRTUIManager::instance->OnAndroidBackButtonPressed();
    run->StepSeconds(7.0);
    EXPECT_EQ(PlayersRow(), "5. 215");
    EXPECT_EQ(Shown().leaderboard->PlayerRow().parts.movementIcon->GetSprite(), pictures::Find("icon_rank_up"));
    EXPECT_EQ(Shown().leagueTierProgressLabel->Text(), "Next league at 225 points");
    EXPECT_EQ(Shown().nextGame->parts.leagueOpponents.front()->GetSprite(),
              Leagues()->GetActiveOpponentParticipants().front()->avatar);
    EXPECT_TRUE(Shown().buttonClose->IsActiveAndEnabled());

    const Ref<KRTTMPButton> play = Shown().nextGame->parts.buttonPlay;
    play->Click();
    const GameModel* const dealt = GameLogic::instance->GetActiveGameModel();
    play->Click();
    run->StepSeconds(1.0);
    EXPECT_EQ(GameLogic::instance->GetActiveGameModel(), dealt);
    EXPECT_TRUE(GameLogic::instance->IsGameInProgress());
    EXPECT_FALSE(KRTUIManager::instance->IsViewDisplayed());

    Leagues()->uiManager->ShowLeaguesHubUI(false);
    run->StepSeconds(1.0);
    Press(Shown().nextGame->parts.buttonPlay);
    run->StepSeconds(1.0);
    EXPECT_EQ(GameLogic::instance->GetActiveGameModel(), dealt) << "the running game continues";
    EXPECT_FALSE(Hub());
}

TEST_F(LeaguesHub, ShowsTheWholeLeaderboardInASquareWindow) {
    StartAfterGame(kSilver2, 6);
    Leagues()->uiManager->ShowLeaguesHubUI(false);
    for (const int width : {1080, 1300}) {
        run->Surface().size = {width, 1080};
        run->StepSeconds(0.5);
        const Vec3 end = Shown().leaderboard->PlayerRow().GetRect().WorldPoint({1.0f, 0.5f});
        EXPECT_LT(KRTUIManager::instance->GetUiCamera().WorldToScreen(end).x, static_cast<float>(width)) << width;
    }
}

TEST_F(LeaguesHub, OpensWithThePlayersRowVisibleInALowWindow) {
    for (const int rank : {5, 7}) {
        StartAfterGame(kSilver2, rank);
        run->Surface().size = {960, 1350};
        run->StepSeconds(0.5);
        Leagues()->uiManager->ShowLeaguesHubUI(false);
        run->StepSeconds(0.5);
        const RectNode& row = Shown().leaderboard->PlayerRow().GetRect();
        const RectNode& table = *Shown().leaderboard->GetNode().AsRect();
        EXPECT_TRUE(table.LocalRect().Contains(table.ToLocalPoint(row.WorldPoint({0.5f, 0.5f})).XY())) << rank;
    }
}

TEST_F(LeaguesHub, KeepsAMarginBesideThePlayersRank) {
    constexpr float kPadding = 24.0f;
    StartAfterGame(kGrandMaster, 20);
    Leagues()->uiManager->ShowLeaguesHubUI(false);
    run->StepSeconds(0.5);
    const auto& row = Shown().leaderboard->PlayerRow();
    const Label& number = *row.parts.rankNumberLabel;
    const Vec3 begin = number.GetNode().ToWorldPoint({number.TextBounds().x, 0.0f});
    EXPECT_EQ(number.Text(), "19.") << "the widest rank";
    EXPECT_GE(row.GetNode().ToLocalPoint(begin).x - row.GetRect().LocalRect().x, kPadding);
}

TEST_F(LeaguesHub, OffersTheNextGameAtOnceAfterATap) {
    for (const double seconds : {0.4, 1.2, 2.5, 3.5, 5.0}) {
        SCOPED_TRACE(testing::Message() << "tapped after " << seconds << " s");
        StartAfterGame(kSilver2, 6);
        Leagues()->OnEndGameFlowFinishedForLeaguesDeal();
        run->StepSeconds(seconds);
        EXPECT_FALSE(CanPlay());
        run->Tap({540.0f, 960.0f});
        run->Step(3);
        EXPECT_EQ(PlayersRow(), "5. 215");
        EXPECT_TRUE(CanPlay());
    }
}

TEST_F(LeaguesHub, ExplainsLeaguesEvenAfterATap) {
    const auto explains = [] { return KRTUIManager::instance->IsShowingUI<QDZFTUEHelpController>(); };
    for (const int rank : {6, 1}) {
        const bool isPromoted = rank == 1;
        SCOPED_TRACE(isPromoted ? "the tap closes a promotion" : "the tap ends the count");
        StartAfterGame(kSilver2, rank);
        KRTDictionaryStorage saved;
        Leagues()->SaveMyData(saved);
        saved.SetBool("LeaguesAutoShowLeaguesInfoPopup", true);
        Leagues()->LoadMyData(saved);
        Leagues()->OnEndGameFlowFinishedForLeaguesDeal();
        run->StepSeconds(isPromoted ? 10.0 : 2.5);
        ASSERT_EQ(Promotion() != nullptr, isPromoted);
        if (!isPromoted) {
            run->Tap({540.0f, 960.0f});
        } else {
            Press(Promotion()->CurrentlyDisplayedElement()->parts.nextButton);
            EXPECT_FALSE(CanPlay()) << "the next opponent is not visible yet";
            EXPECT_FALSE(explains());
            run->StepSeconds(3.0);
        }
        EXPECT_TRUE(explains());
    }
}

TEST_F(LeaguesHub, PromotesOnceWheneverTheScreenRotates) {
    for (const double turned : {0.1, 1.2, 2.0, 3.5, 4.0, 4.6, 5.5, 60.0}) {
        SCOPED_TRACE(testing::Message() << "rotated after " << turned << " s");
        StartAfterGame(kSilver2, 1);
        Leagues()->OnEndGameFlowFinishedForLeaguesDeal();
        run->StepSeconds(turned);
        TheScreen().SetOrientation(ScreenOrientation::LandscapeLeft);
        run->StepSeconds(1.0);
        ASSERT_TRUE(Promotion());
        EXPECT_EQ(Leagues()->GetCurrentLeagueTier(), kSilver2 + 1);
        EXPECT_EQ(Promotion()->CurrentlyDisplayedElement()->parts.leagueInfoLabel->Text(), "Silver 1");
        KRTUIManager::instance->OnAndroidBackButtonPressed();
        run->StepSeconds(3.0);
        EXPECT_FALSE(Promotion());
        EXPECT_EQ(KRTUIManager::instance->SharedBackgroundDimmer()->GetEndColor(),
                  KRTBackgroundDimmer::DEFAULT_GLOBAL_END_COLOR);
        ASSERT_TRUE(Hub());
        EXPECT_TRUE(CanPlay());
        EXPECT_EQ(Shown().leagueTierLabel->Text(), Leagues()->GetCurrentLeagueTierName());
    }
}

}  // namespace
}  // namespace Tessaron
