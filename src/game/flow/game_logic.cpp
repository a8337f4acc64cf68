#include "game/flow/game_logic.h"

#include "app/app_screen_manager.h"
#include "game/bots/bot_levels.h"
#include "game/flow/game_hint_manager.h"
#include "game/flow/game_state_serializer.h"
#include "game/flow/input_processor.h"
#include "game/flow/player_record.h"
#include "game/flow/presentation.h"
#include "game/managers/analytics_events.h"
#include "game/managers/bot_manager.h"
#include "game/managers/game_app_manager.h"
#include "game/managers/game_leagues_manager.h"
#include "game/managers/user_settings.h"
#include "game/view/game_view.h"
#include "platform/files/asset_folder.h"
#include "services/ads/ad_manager.h"
#include "services/support/customer_service_manager.h"

namespace Tessaron {

namespace {

constexpr float kSecondsAfterAd = 0.1f;  // the screen may still be rotating back

}  // namespace

GameLogic::GameLogic() {
    BotLevels bots;
    CheckConfig(bots.ReadFile(Resources().Find("config/bots")), "Hints use the default rules");
    hintManager = std::make_unique<TessaronHintManager>(bots.hints.allFives, bots.hints.draw);
    CheckConfig(lessons.ReadFile(Resources().Find("config/lessons")), "There are no lessons");
}

GameLogic::~GameLogic() = default;

void GameLogic::RegisterInstance() {
    KRTSingletonManagerBehaviour::RegisterInstance();
    if (instance == this) IGameLogic::instance = this;
}

bool GameLogic::IsGameInProgress() const {
    return activeGameModel && !activeGameModel->IsGameComplete();
}

void GameLogic::DoFirstUpdate() {
    activeTurnState = TurnState::None;
    InputProcessor::Init();
    presentation::Prepare();
    ListenToTable();
    HandleScreenSizeChanged(0, 0);
    hintManager->DoFirstUpdate();

    tilePlacementCompleted.Resubscribe({this, &GameLogic::HandleTilePlacementCompleted});
    moveCompleted.Resubscribe({this, &GameLogic::HandleScoringShown});
    StartWithSavedGame();
    if (KRTAppScreenManager* screen = KRTAppScreenManager::instance.Get()) {
        screen->onScreenSizeChanged.Resubscribe({this, &GameLogic::HandleScreenSizeChanged});
    }
    presentation::WhenHeaderChanges({this, &GameLogic::HandleHeaderChanged});
    if (TessaronAppManager* app = TessaronAppManager::gameInstance.Get()) {
        app->isGameInProgress = {this, &GameLogic::IsGameInProgress};
    }
}

void GameLogic::ListenToTable() {
    GameView* table = GameView::instance.Get();
    if (!table) return;
    table->isHumansTurn = {this, &GameLogic::IsHumansTurn};
    table->onTileAtRest.Resubscribe({this, &GameLogic::HandleTileAtRest});
    table->onPointsShown.Resubscribe({this, &GameLogic::HandlePointsShown});
}

void GameLogic::DoUpdate(KRTTimeVals argTimeVals) {
    hintManager->DoUpdate(argTimeVals);
    for (KRTSequenceQueue* queue : {&endOfRoundSequenceQueue, &endOfGameSequenceQueue}) {
        if (queue->IsSequencePlaying()) queue->DoUpdate(argTimeVals);
    }
    if (presentation::IsTableAtRest()) BeginEndOfRoundSequenceIfDue();
}

void GameLogic::BeginEndOfRoundSequenceIfDue() {
    if (!hasRoundBeenCompleted || hasEndOfRoundSequenceStarted) return;
    hasEndOfRoundSequenceStarted = true;
    endOfRoundSequenceQueue.BeginSequences({this, &GameLogic::HandleEndOfRoundSequenceCompleted});
}

void GameLogic::HandleScreenSizeChanged(int, int) {
    // Pauses only the timer that is running now: the animations that end below may start the next one.
    const std::shared_ptr<KRTTimerBase> waiting = opponentPerformMoveTimer;
    if (waiting) waiting->Pause();
    InputProcessor::CancelTouch();
    presentation::OnScreenSizeChanged(IsGameInProgress());
    // If the round has just ended, its sequence was made for the old screen. It can only be skipped after it has begun.
    BeginEndOfRoundSequenceIfDue();
    for (KRTSequenceQueue* queue : {&endOfRoundSequenceQueue, &endOfGameSequenceQueue}) {
        queue->SkipAllSequences();
    }
    if (waiting) waiting->Resume();
    // The text of a pass is next to the bot's score card, which has moved.
    if (!opponentPerformMoveTimer) return;
    const Player& player = *activeGameModel->GetActivePlayer();
    if (activeGameModel->GetPossibleMovesForPlayer(player).empty()) presentation::ShowPassText(player);
}

// --- Games ---

GameConfig GameLogic::GetGameConfigForCurrentSettings() {
    const TessaronUserSettings& settings = TessaronUserSettings::instance;
    // There are always two players, even if another number was saved with the settings.
    return GameConfig(settings.gameType, PlayerCount::Two, settings.GetScoreToWinForGameType(settings.gameType));
}

int GameLogic::GetTutorialDealIndexForGameType(GameType argGameType) const {
    return SelectForType(argGameType, tutorialDrawDealIndex, tutorialAllFivesDealIndex);
}

bool GameLogic::IsTutorialCompleteForGameType(GameType argGameType) const {
    return GetTutorialDealIndexForGameType(argGameType) >= static_cast<int>(lessons.For(argGameType).size());
}

void GameLogic::IncrementTutorialIndexForGameType(GameType argGameType) {
    ++SelectForType(argGameType, tutorialDrawDealIndex, tutorialAllFivesDealIndex);
}

void GameLogic::SkipTutorialIndex() {
    IncrementTutorialIndexForGameType(CurrentGameType());
}

const TutorialDealScriptableObject* GameLogic::AttemptToGetTutorialDealForGameType(GameType argGameType,
                                                                                   int argTutorialDealIndex) const {
    const std::vector<TutorialDealScriptableObject>& deals = lessons.For(argGameType);
    if (argTutorialDealIndex >= 0 && argTutorialDealIndex < std::ssize(deals)) {
        return &deals[static_cast<std::size_t>(argTutorialDealIndex)];
    }
    KRTLogger::LogErrorFormat("Unable to find {0} deal for {1} games!", argTutorialDealIndex, GetName(argGameType));
    return nullptr;
}

void GameLogic::DealNextGame() {
    const GameConfig config = GetGameConfigForCurrentSettings();
    if (IsGameInProgress()) {
        if (TessaronLeaguesManager::gameInstance) TessaronLeaguesManager::gameInstance->ForfeitLeaguesGame();
        player_record::RecordForfeit(*activeGameModel);
    }
    RemoveActiveGame();
    hasPlayerAlmostWonGameReact = false;

    if (IsTutorialCompleteForGameType(config.gameType)) {
        DealGame(config);
    } else {
        const int index = GetTutorialDealIndexForGameType(config.gameType);
        const TutorialDealScriptableObject* deal = AttemptToGetTutorialDealForGameType(config.gameType, index);
        const Action begin = InThisRound([this, index, deal] { DealTutorialGame(index, *deal); });
        if (hasGameEverBeenDealt) {
            begin();
        } else {
            KRTIEventLog::Log<TessaronAnalyticsEvents::HowtoPlayShownFTUE>();
            presentation::ExplainGame({this, [begin] {
                                           begin();
                                           KRTIEventLog::Log<TessaronAnalyticsEvents::FirstTimeHowToPlayClosed>();
                                       }});
        }
    }
}

void GameLogic::DealGame(const GameConfig& argConfig) {
    hintManager->ClearNumTimesHintsRequested();
    BeginGame(std::make_unique<GameModel>(argConfig));
}

void GameLogic::DealTutorialGame(int argTutorialDealIndex, const TutorialDealScriptableObject& argDeal) {
    BeginGame(std::make_unique<GameModel>(argTutorialDealIndex, argDeal));
    if (KRTCustomerServiceManager::instance) KRTCustomerServiceManager::instance->GetUnreadMessagesCount();
}

void GameLogic::BeginGame(std::unique_ptr<GameModel> argGame) {
    SetActiveGame(std::move(argGame));
    presentation::ShowNewGame(*activeGameModel);
    hasGameEverBeenDealt = true;
    player_record::RecordGameDealt(*activeGameModel, presentation::ConsumeDealFromPlayMenu());
    hasLeaguesPointsBeenAwardedFromLastGame = false;
    StartNewRound();
}

void GameLogic::SetActiveGame(std::unique_ptr<GameModel> argGame, int argOpponentId) {
    RemoveActiveGame();
    activeGameModel = std::move(argGame);
    activeGameModel->onConsecutiveDraws = [](Player& argPlayer, int argCount) {
        PlayConsecutiveDrawsEmote(argPlayer, argCount);
    };
    activeGameModel->isScoringAssistanceEnabledByUser = [] {
        return TessaronUserSettings::instance.isScoringAssistanceEnabled;
    };
    if (TessaronLeaguesManager::gameInstance) {
        TessaronLeaguesManager::gameInstance->HandleNewGameStarted(*activeGameModel);
    }
    if (BotManager::instance) BotManager::instance->HandleNewGameStarted(*activeGameModel, argOpponentId);
}

// activeGameModel is cleared before the table, so that callbacks of animations that end there find no game. The game is
// deleted last, because the table still uses its tiles.
void GameLogic::RemoveActiveGame() {
    RecordEndIfDue();  // a defeat counts even if the player leaves before it is shown
    ++roundsPlayed;
    hintManager->EndAllHints();
    activeTurnState = TurnState::None;
    hasRoundBeenCompleted = false;
    activePlayerForView = nullptr;
    for (auto* timer : {&opponentPerformMoveTimer, &afterAdTimer}) {
        if (*timer) (*timer)->Stop();
        timer->reset();
    }
    endOfRoundSequenceQueue.CancelAllSequences(false);
    endOfGameSequenceQueue.CancelAllSequences(false);
    player_record::ClearExperienceQueue();
    if (!activeGameModel) return;
    const std::unique_ptr<GameModel> over = std::move(activeGameModel);
    InputProcessor::CancelTouch();
    presentation::ClearTable();
}

// --- Rounds ---

void GameLogic::StartNewRound() {
    if (!IsGameInProgress()) {
        return KRTLogger::LogError("Attempting to start a new round without a game in progress.");
    }
    ++roundsPlayed;
    activeTurnState = TurnState::Dealing;
    activeGameModel->StartNewRound();
    hasEndBeenRecorded = false;
    presentation::PrepareRound(*activeGameModel);
    const bool mayShowAd = !ShouldSuppressAdDueToAdTimingLosses() &&
                           IsTutorialCompleteForGameType(TessaronUserSettings::instance.gameType);
    if (mayShowAd) AttemptToShowAd();
    player_record::RecordRoundDealt(*activeGameModel);  // after the analytics events of the ad
    if (!mayShowAd) HandleRoundStarted();
}

void GameLogic::AttemptToShowAd() {
    const Action goOn = InThisRound([this] { OnAdvertisementShown(); });
    if (!KRTAdManager::instance) return goOn();
    KRTAdManager::instance->DisplayAd(nullptr, goOn, goOn);
}

void GameLogic::OnAdvertisementShown() {
    if (TessaronAppManager::gameInstance) TessaronAppManager::gameInstance->LockOrientationAsNeeded();
    const Action begin = InThisRound([this] { HandleRoundStarted(); });
    afterAdTimer = std::make_shared<KRTCountdownTimer>(kSecondsAfterAd, [begin](KRTTimerBase&) { begin(); });
    afterAdTimer->Start();
}

void GameLogic::HandleRoundStarted() {
    hasRoundBeenCompleted = false;
    hasEndOfRoundSequenceStarted = false;
    hintManager->HandleNewRoundStarted();
    presentation::Deal(*activeGameModel, InThisRound([this] { HandleActivePlayerChanged(); }));
    SaveGame();
}

}  // namespace Tessaron
