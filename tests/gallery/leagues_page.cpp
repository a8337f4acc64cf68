#include "gallery/gallery.h"

#include "app/timer.h"
#include "game/league_place.h"
#include "game/played_game.h"
#include "game/table_stage.h"
#include "meta/leagues/screens/leagues_ui_manager.h"
#include "platform/scene/stage.h"

// The leagues between two games. The help, the player's picture and the next game can be opened.

namespace {

using namespace Tessaron;

constexpr int kSilver2 = 5, kGold2 = 8, kGrandMaster = 19;

QDZILeaguesUI& Screens() {
    return *QDZLeaguesManager::instance->uiManager;
}

gallery::Page::Builder After(Callback<void(QDZLeaguesManager&)> argJoin, Action argShow,
                             played_game::Moment argMoment = nullptr) {
    return [=](Build) {
        TheStage().Root().DestroyChildren();
        TableStage& table = TableStage::Build(TheStage().Root());
        auto& leagues = *table.GetNode().Get<QDZLeaguesManager>();
        argJoin(leagues);
        leagues.uiManager = std::make_unique<QDZLeaguesUIManager>();
        if (argMoment) table.savedGame = played_game::Until(argMoment);
        table.onStarted = [argShow] {
            KRTUIManager::instance->DismissAllViewsImmediately();
            Screens().InitUI();
            // Waits until the size of the screen has been reported, which would end running animations.
            std::make_shared<KRTCountdownTimer>(0.1f, [argShow](KRTTimerBase&) { argShow(); })->Start();
        };
    };
}

Callback<void(QDZLeaguesManager&)> At(int argTier, int argRank, bool argIsPromotionDue = false) {
    return [=](QDZLeaguesManager& argLeagues) { JoinLeague(argLeagues, argTier, argRank, argIsPromotionDue); };
}

void ShowHub() {
    Screens().ShowLeaguesHubUI(false);
}

// The points fly from their place on the results screen.
void CountLastGame() {
    const Build results(KRTUIManager::instance->GetUiRoot());
    const LeaguesPointsTag tag = LeaguesPointsTagTemplate(results, Pin::Center, {400.0f, -200.0f}, 1.35f);
    QDZLeaguesManager& leagues = *QDZLeaguesManager::instance;
    tag.SetTier(leagues.GetTier(leagues.GetCurrentLeagueTier()));
    Screens().ShowPointsTally(*tag.face, leagues.GetHumanPlayerParticipantData()->pointsReceivedInLastGame);
    tag.face->GetNode().Destroy();
    leagues.OnEndGameFlowFinishedForLeaguesDeal();
}

const gallery::Page kLeagues("leagues", After(At(kSilver2, 4), ShowHub));
const gallery::Page kResume("leagues_resume", After(At(0, 10), ShowHub, played_game::HumanCanGoOut));
const gallery::Page kTop("leagues_top", After(At(kGrandMaster, 8), ShowHub));
bool HasHumanWon(const GameModel& argGame) {
    return argGame.IsGameComplete() && argGame.GetGameWinner()->IsHumanPlayer();
}
const gallery::Page kCounting("leagues_counting", After(At(kSilver2, 6), CountLastGame, HasHumanWon));
const gallery::Page kLoss("leagues_loss", After(At(kSilver2, 4), CountLastGame, played_game::IsGameOver));
const gallery::Page kPromotion("promotion", After(At(kGold2, 1, true), ShowHub));
const gallery::Page kHelp("leagues_help", After(At(kSilver2, 4), [] {
                              ShowHub();
                              Screens().ShowLeaguesInfoPopup();
                          }));

}  // namespace
