#include "game/hud/game_results.h"

#include "game/hud/game_ui_manager.h"
#include "game/hud/results_panel.h"
#include "game/managers/analytics_events.h"
#include "game/managers/game_app_manager.h"
#include "game/managers/game_audio_manager.h"
#include "game/managers/game_leagues_manager.h"
#include "game/managers/i_game_logic.h"
#include "game/view/game_view.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "meta/leagues/screens/points_tally_badge.h"
#include "screens/progression/progression_controller.h"

#include <utility>

namespace Tessaron {

namespace {

// Swaps the positions of two boxes. In the template, the player's box is first.
void SwapPositions(const ResultsScoreBox& argOne, const ResultsScoreBox& argOther) {
    const Vec2 place = argOne.GetRect().AnchoredPosition();
    argOne.GetRect().SetAnchoredPosition(argOther.GetRect().AnchoredPosition());
    argOther.GetRect().SetAnchoredPosition(place);
}

}  // namespace

// --- Contents ---

void GameResultsElements::Init(const GameModel& argGame, QDZLeaguesResultsHeaderView::ArrowAction argOnArrow) {
    const Player* winner = argGame.GetGameWinner();
    playerWon = winner && winner->IsHumanPlayer();
    roundNumber = argGame.GetCurrentRoundNumber();
    parts.headerView->Populate(std::move(argOnArrow));
    SetupPageOne(argGame);
    SetupPageTwo(argGame);
    ShowPage(false);
}

void GameResultsElements::SetupPageOne(const GameModel& argGame) {
    const Player &human = *argGame.GetHumanPlayer(), &opponent = *argGame.GetAIPlayers().front();
    for (const auto& [box, player] :
         {std::pair(parts.pageOnePlayerBox, &human), {parts.pageOneOpponentBox, &opponent}}) {
        box->SetScoreBoxState(ResultsScoreBoxState::RoundResults);
        box->ShowPlayer(*player);
        box->SetLeading(player->IsHumanPlayer() == playerWon);
    }
    parts.pageOneMessage->SetText(
        LocStringExtentions::Format(LocKey::TESSARON_RESULTS_WIN_CONDITION, argGame.GetConfig().scoreToWin));
    if (!playerWon) SwapPositions(*parts.pageOnePlayerBox, *parts.pageOneOpponentBox);
}

void GameResultsElements::SetupPageTwo(const GameModel& argGame) {
    parts.pageTwoTrophyImage->SetSprite((playerWon ? parts.firstPlaceTrophy : parts.secondPlaceTrophy).sprite);
    parts.pageTwoGodRayGroup->SetActive(playerWon);
    const Player &human = *argGame.GetHumanPlayer(), &opponent = *argGame.GetAIPlayers().front();
    const QDZLeaguesManager* leagues = QDZLeaguesManager::instance.Get();
    for (const auto& [box, player] :
         {std::pair(parts.pageTwoPlayerBox, &human), {parts.pageTwoOpponentBox, &opponent}}) {
        const bool hasWon = player->IsHumanPlayer() == playerWon;
        box->SetScoreBoxState(ResultsScoreBoxState::GameResults);
        box->ShowPlayer(*player);
        box->SetLeading(hasWon);
        if (!leagues) continue;
        box->parts.leaguesPointsBadge.SetTier(leagues->GetTier(leagues->GetLastSeenLeagueTier()));
        box->parts.leaguesPointsBadge.SetPoints(leagues->GetPointsForGameResultPlacement(hasWon ? 0 : 1));
    }
    if (!playerWon) SwapPositions(*parts.pageTwoPlayerBox, *parts.pageTwoOpponentBox);
}

void GameResultsElements::ShowPage(bool argIsFirst) {
    parts.pageOne->SetActive(argIsFirst);
    parts.pageTwo->SetActive(!argIsFirst);
    parts.headerView->SetArrowButtonInteraction(argIsFirst);
    parts.headerView->SetHeaderLabel(
        argIsFirst ? LocStringExtentions::Format(LocKey::TESSARON_MID_GAME_ROUND_HEADER, roundNumber)
                   : LocStringExtentions::Get(playerWon ? LocKey::QDZ_YOU_WON : LocKey::TESSARON_RESULTS_HEADER_LOSS));
}

// --- The podium ---

void GameResultsElements::PlayTrophyAnimation(Action argOnComplete) {
    const TessaronAudioManager* audio = TessaronAudioManager::gameInstance.Get();
    if (audio) {
        const TessaronAudioHooks& sounds = audio->AudioHooks();
        resultsPlacementAudio =
            (playerWon ? sounds.tessaronResultsWinningSound : sounds.tessaronResultsLosingSound).Play();
    }
    const float seconds = GetPresentationParams()->presentParameters.GetDuration();
    const Action reveal(this, [this, onComplete = std::move(argOnComplete)] {
        RunAfter(LEAGUES_POINTS_DELAY, {this, [this, onComplete] { RevealLeaguesPoints(onComplete); }});
    });
    if (!playerWon) return RunAfter(seconds, reveal);
    parts.trophyAnimation->Pose(parts.trophyAnimation->Clip()->Name(), 0.0f);
    sequenceTweener = KRTEngineAnimationTweener::GetPooledTween(parts.trophyAnimation.Get(), nullptr, seconds,
                                                                KRTTweenEasing::Linear, reveal);
    sequenceTweener->Start();
}

void GameResultsElements::RevealLeaguesPoints(const Action& argOnComplete) {
    if (parts.pageTwoPlayerBox->AreLeaguesPointsShown()) return argOnComplete();
    parts.pageTwoOpponentBox->PlayLeaguesPointsAnimation();
    const float seconds = parts.pageTwoPlayerBox->PlayLeaguesPointsAnimation();
    if (QDZLeaguesManager::instance) QDZLeaguesManager::instance->PlayAudio(LeaguesAudioType::ResultsScreenPointsSound);
    RunAfter(seconds, argOnComplete);
}

void GameResultsElements::RunAfter(float argSeconds, Action argAction) {
    if (timer) timer->Stop();
    timer = std::make_shared<KRTCountdownTimer>(
        argSeconds,
        KRTTimerBase::OnTimerCompleteCallback(this, [action = std::move(argAction)](KRTTimerBase&) { action(); }));
    timer->Start();
}

void GameResultsElements::ForceUpdateLeaguesPoints() {
    if (!QDZLeaguesManager::instance) return;
    parts.pageTwoPlayerBox->SetLeaguesPointsAnimationEnd();
    parts.pageTwoOpponentBox->SetLeaguesPointsAnimationEnd();
}

void GameResultsElements::StopAll() {
    if (sequenceTweener) std::exchange(sequenceTweener, nullptr)->EndTween(true, false);
    if (timer) std::exchange(timer, nullptr)->Stop();
    if (resultsPlacementAudio) std::exchange(resultsPlacementAudio, nullptr)->StopAndComplete();
}

// --- The popup ---

void GameResultsController::SetUpElements(GameResultsElements& argElements) {
    Listen(argElements.parts.nextButton->onClick, &GameResultsController::OnNextButtonPressed);
}

void GameResultsController::ViewWillBeShown() {
    const GameModel* game = IGameLogic::ActiveGame();
    if (!game) return;
    ForEachLayout([&](GameResultsElements& argElements) {
        argElements.Init(*game, {this, &GameResultsController::OnPageButtonDown});
    });
    if (displayedInEndGameFlow) {
        CurrentlyDisplayedElement()->PlayTrophyAnimation(
            [] { TessaronUIManager::gameInstance->DisplayEndGamePrompt(); });
    }
    // The rotating rays behind the trophy need the full frame rate.
    if (KRTAppManager::instance) {
        KRTAppManager::instance->FrameRateLimiter().AddFrameRateLimiterBlocker(
            {this, &GameResultsController::IsPodiumShowing});
    }
    TessaronUIManager::gameInstance->ShowProgressionUI(true);
    TessaronUIManager::gameInstance->SetToolbarShowing(false);
    RecenterVerticallyInAvailableSpace();
}

void GameResultsController::RecenterVerticallyInAvailableSpace() {
    const QDZProgressionController* bar = TessaronUIManager::gameInstance->ProgressionBar();
    UpdateRectTransformSize(CurrentlyDisplayedElement());
    const float otherGames =
        TessaronUIManager::gameInstance->OpenResultsTray(GAME_RESULTS_TRAY_SMALL_PHONE_CUTOFF, false);
    results::LeaveRoom(GetRect(), bar ? bar->GetLowerEdge() : 0.0f, otherGames);
}

void GameResultsController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    KRTPopup::HandleLayoutChanged(argCurrentLayout);
    if (!TessaronUIManager::gameInstance->IsViewDisplayed(this)) return;
    ForEachLayout([](GameResultsElements& argElements) { argElements.ForceUpdateLeaguesPoints(); });
    RecenterVerticallyInAvailableSpace();
}

void GameResultsController::ViewWillBeDismissed() {
    TessaronUIManager::gameInstance->CloseResultsTray();
    TessaronUIManager::gameInstance->SetToolbarShowing(true);
    ForEachLayout([](GameResultsElements& argElements) { argElements.StopAll(); });
    TessaronUIManager::gameInstance->HideProgressionUI();
    if (KRTAppManager::instance) {
        KRTAppManager::instance->FrameRateLimiter().RemoveFrameRateLimiterBlocker(
            {this, &GameResultsController::IsPodiumShowing});
    }
}

void GameResultsController::OnPageButtonDown(bool argIsLeft) {
    ForEachLayout([&](GameResultsElements& argElements) {
        argElements.ForceUpdateLeaguesPoints();
        argElements.ShowPage(argIsLeft);
    });
}

bool GameResultsController::HandleBackButtonPressed() {
    if (!alreadyPressedNextButton) CloseGameResultsScreen();
    return true;
}

void GameResultsController::CloseGameResultsScreen() {
    if (!Dismiss()) return;
    if (GameView::instance) GameView::instance->ClearAllTiles();  // otherwise the game would seem to continue
    TessaronUIManager::gameInstance->SetUIForNoGameInProgress();
}

void GameResultsController::OnNextButtonPressed() {
    if (std::exchange(alreadyPressedNextButton, true)) return;
    if (displayedInEndGameFlow) KRTIEventLog::Log<TessaronAnalyticsEvents::CongratsNewDealDone>();
    const GameModel* game = IGameLogic::ActiveGame();
    const TessaronLeaguesManager* leagues = TessaronLeaguesManager::gameInstance.Get();
    if (displayedInEndGameFlow && game && leagues && leagues->uiManager)
        ShowPointsAndOpenLeagues(*leagues->uiManager, leagues->GetPointsForPlayer(*game->GetHumanPlayer()));
    else
        ContinueToLeagues();
}

// Shows the player's league points on a badge, and opens the leagues behind it once the badge has grown.
void GameResultsController::ShowPointsAndOpenLeagues(QDZILeaguesUI& argLeagues, int argPoints) {
    ForEachLayout([](GameResultsElements& argElements) {
        argElements.StopAll();
        argElements.ForceUpdateLeaguesPoints();
        argElements.ShowPage(false);
    });
    const ResultsScoreBox& box = *CurrentlyDisplayedElement()->parts.pageTwoPlayerBox;
    argLeagues.ShowPointsTally(*box.parts.leaguesPointsBadge.face, argPoints);
    pointsTimer = std::make_shared<KRTCountdownTimer>(
        QDZLeaguesPointsTallyBadge::BADGE_INIT_ANIM_TIME,
        KRTTimerBase::OnTimerCompleteCallback(this, [this](KRTTimerBase&) { ContinueToLeagues(); }));
    pointsTimer->Start();
}

void GameResultsController::ContinueToLeagues() {
    CloseGameResultsScreen();
    TessaronUIManager::gameInstance->ShowLeaguesHub(displayedInEndGameFlow);
}

}  // namespace Tessaron
