#include "game/bots/bot_factory.h"
#include "game/flow/game_hint_manager.h"
#include "game/flow/game_logic.h"
#include "game/flow/player_record.h"
#include "game/flow/presentation.h"
#include "game/managers/bot_manager.h"
#include "game/managers/game_audio_manager.h"

namespace Tessaron {

namespace {

// If the player has no bot, a bot with default rules decides.
std::optional<Move> DecideMove(const GameModel& argGame, const Player& argPlayer) {
    BotBase* bot = BotManager::instance ? BotManager::instance->GetBotForAIPlayer(argPlayer) : nullptr;
    if (bot) return bot->DecideMove(argGame, argPlayer);
    return BotFactory::CreateRulesBot(0, "", std::make_shared<RulesBotParameters>())->DecideMove(argGame, argPlayer);
}

}  // namespace

bool GameLogic::IsRoundRunning() const {
    return IsGameInProgress() && !activeGameModel->IsRoundOver();
}

bool GameLogic::ShouldShowBoneyardOrPassButtonToHumanPlayer() const {
    if (!IsRoundRunning()) return false;
    const Player* active = activeGameModel->GetActivePlayer();
    return active && active->IsHumanPlayer() && activeGameModel->GetPossibleMovesForPlayer(*active).empty();
}

bool GameLogic::ShouldBoneyardUIBeShown() const {
    return ShouldShowBoneyardOrPassButtonToHumanPlayer() && activeGameModel->GetNumTilesInBoneyard() > 0;
}

bool GameLogic::ShouldPassButtonBeShown() const {
    return ShouldShowBoneyardOrPassButtonToHumanPlayer() && activeGameModel->GetNumTilesInBoneyard() == 0;
}

void GameLogic::HandleActivePlayerChanged() {
    presentation::ShowActivePlayer(*activeGameModel);
    if (activeGameModel->GetActivePlayer()->IsAIPlayer()) {
        if (activeGameModel->IsTutorialDeal()) activeGameModel->IncrementTutorialRoundBotTurnIndex();
        if (enableAIOpponent) {
            activeTurnState = TurnState::BotsActiveTurn;
            HandleAIPlayerTurn();
        }
    } else {
        activeTurnState = TurnState::PlayerActiveTurn;
        OfferPassIfNeeded();
        hintManager->ShowHumanPlayerTurnStartHintTextIfAny();
        hintManager->ScheduleAutoHints();
        if (ShouldBoneyardUIBeShown()) presentation::ShowBoneyardAfterAnimations();
    }
    if (activeGameModel) presentation::ShowHumanHand(*activeGameModel);
}

// --- Bots ---

void GameLogic::HandleAIPlayerTurn() {
    if (!IsRoundRunning()) return;
    GameModel& game = *activeGameModel;
    Player& player = *game.GetActivePlayer();
    const bool canDraw = game.GetNumTilesInBoneyard() > 0;
    const bool isToldToDraw =
        game.IsTutorialDeal() && game.ShouldTutorialBotSpecialDraw(game.GetTutorialRoundBotTurnIndex());
    if (canDraw && (isToldToDraw || game.GetPossibleMovesForPlayer(player).empty())) {
        return DrawRandomTileFromBoneyard(player, InThisRound([this] { HandleAIPlayerTurn(); }));
    }
    if (const std::optional<Move> move = DecideMove(game, player)) {
        return RunAfterBotDelay([this, move] { PerformMove(*activeGameModel->GetActivePlayer(), *move); });
    }
    // Without a delay, the human player would seem to have two turns in a row.
    presentation::ShowPassText(player);
    RunAfterBotDelay({this, &GameLogic::ForfeitTurn});
}

void GameLogic::RunAfterBotDelay(Action argAction) {
    const Action action = InThisRound([this, argAction = std::move(argAction)] {
        opponentPerformMoveTimer.reset();
        if (IsRoundRunning()) argAction();
    });
    opponentPerformMoveTimer = std::make_shared<KRTCountdownTimer>(presentation::SecondsBeforeBotMoves(),
                                                                   [action](KRTTimerBase&) { action(); });
    opponentPerformMoveTimer->Start();
}

void GameLogic::AttemptToSkipReadingTime() {
    if (!presentation::IsHintShown() || !presentation::IsTableAtRest()) return;
    if (const std::shared_ptr<KRTTimerBase> waiting = opponentPerformMoveTimer) {
        waiting->StopAndCallCompleteDelegate();
    } else {
        presentation::EndBoneyardDelay();
    }
}

// --- Moves ---

bool GameLogic::PerformMove(Player& argPlayer, const Move& argMove) {
    if (!activeGameModel || !activeGameModel->PerformMove(argPlayer, argMove)) return false;
    HandleMoveMade(argPlayer, argMove);
    return true;
}

void GameLogic::HandleMoveMade(Player& argPlayer, const Move& argMove) {
    activeTurnState = argPlayer.IsHumanPlayer() ? TurnState::PlayerAnimation : TurnState::BotsAnimation;
    activePlayerForView = &argPlayer;
    if (argPlayer.IsHumanPlayer()) hintManager->EndAllHints();
    // If the tile reaches its place during Play, tilePlacementCompleted is triggered again after the turn has passed.
    isTurnPassing = true;
    isTileAtRest = false;
    const bool willReport = presentation::Play(*activeGameModel, argPlayer, argMove);
    activeGameModel->CycleToNextPlayer();
    player_record::RecordMove(*activeGameModel);
    isTurnPassing = false;
    if (isTileAtRest || !willReport) tilePlacementCompleted.Trigger(argMove);
}

void GameLogic::HandleTilePlacementCompleted(const Move& argMove) {
    const bool isAwaited = activeTurnState == TurnState::PlayerAnimation || activeTurnState == TurnState::BotsAnimation;
    isTileAtRest = true;
    if (!activeGameModel || !isAwaited || isTurnPassing) return;
    hintManager->ClearSituationalHintIfOver();
    const Scorer& scorer = activeGameModel->GetScorer();
    const int boardScore = scorer.GetBoardScore(activeGameModel->GetBoard());
    const int points = scorer.CalculatePointsForBoardScore(boardScore);
    const bool isScored = HasScoringMoves(activeGameModel->GetConfig().gameType) && (boardScore == 0 || points > 0);
    isScored ? HandlePlayerMoveScored(argMove, points) : HandleScoringShown();
}

void GameLogic::HandlePlayerMoveScored(const Move& argMove, int argPoints) {
    hintManager->ClearSituationalHints();  // also hints that still apply, because the points fly across them
    // ShowPoints may start the next turn, which changes activePlayerForView.
    Player& scorer = *activePlayerForView;
    player_record::RecordScoringMove(scorer);
    const bool willReport = presentation::ShowPoints(*activeGameModel, scorer, argMove, argPoints);
    PlayEmoteIfNeeded(scorer, argPoints);
    if (!willReport) moveCompleted.Trigger();
}

void GameLogic::HandleScoringShown() {
    if (!activeGameModel) return;
    // This hint is shown after the points, which would fly across it.
    hintManager->ShowPostTilePlacementHintTextIfAny(activeGameModel->GetMovesStack().back());
    HandleMoveCompleted();
}

void GameLogic::HandleMoveCompleted() {
    if (!EndRoundOrGameIfOver()) HandleActivePlayerChanged();
}

bool GameLogic::EndRoundOrGameIfOver() {
    if (activeGameModel->IsGameComplete()) {
        HandleGameComplete();
    } else if (activeGameModel->IsRoundOver()) {
        HandleRoundComplete();
    } else {
        return false;
    }
    return true;
}

// --- Draws and passes ---

void GameLogic::DrawRandomTileFromBoneyard(Player& argPlayer, Action argOnComplete) {
    TileModel* tile = activeGameModel ? activeGameModel->DrawRandomTileFromBoneyard(argPlayer) : nullptr;
    if (tile) return ShowDraw(argPlayer, *tile, std::move(argOnComplete));
    KRTLogger::LogError("Unable to draw random tile from the boneyard.");
    if (argOnComplete) ForfeitTurn();  // a bot is waiting for the callback
}

void GameLogic::DrawSpecificTileFromBoneyard(Player& argPlayer, TileModel& argTile, Action argOnComplete) {
    if (activeGameModel && activeGameModel->DrawSpecificTileFromBoneyard(argPlayer, &argTile)) {
        return ShowDraw(argPlayer, argTile, std::move(argOnComplete));
    }
    KRTLogger::LogErrorFormat("Unable to draw tile ({0}) from the boneyard.", argTile.ToString());
}

void GameLogic::ShowDraw(Player& argPlayer, const TileModel& argTile, Action argOnComplete) {
    player_record::RecordDraw(*activeGameModel, argPlayer);
    presentation::Draw(
        *activeGameModel, argPlayer, argTile,
        InThisRound([this, &argPlayer, done = std::move(argOnComplete)] { HandleTileDrawn(argPlayer, done); }));
    if (argPlayer.IsAIPlayer()) return;
    TessaronAudioManager::Play(&TessaronAudioHooks::tessaronDrawSounds);
    if (IsRoundRunning() && !ShouldShowBoneyardOrPassButtonToHumanPlayer()) presentation::PreAdjustBoardForHuman();
}

void GameLogic::HandleTileDrawn(Player& argPlayer, const Action& argOnComplete) {
    if (argPlayer.IsHumanPlayer()) {
        if (!ShouldBoneyardUIBeShown()) {
            hintManager->ClearSituationalHints();  // the hint to draw a tile no longer applies
            presentation::HideBoneyard();
        }
        hintManager->ScheduleAutoHints();
    }
    if (EndRoundOrGameIfOver()) return;
    OfferPassIfNeeded();
    argOnComplete();
}

void GameLogic::OfferPassIfNeeded() {
    if (!ShouldPassButtonBeShown()) return;
    presentation::OfferPass(InThisRound([this] {
        if (ShouldPassButtonBeShown()) ForfeitTurn();
    }));
}

void GameLogic::ForfeitTurn() {
    if (!IsRoundRunning()) return;
    const Player& player = *activeGameModel->GetActivePlayer();
    presentation::HidePassText();
    PlayPlayerPassesEmote(player);
    if (player.IsHumanPlayer()) hintManager->EndAllHints();
    activeGameModel->CycleToNextPlayer();
    if (player.IsAIPlayer()) presentation::PreAdjustBoardForHuman();  // normally done when a bot's tile is placed
    HandleMoveCompleted();
}

// --- Hints ---

void GameLogic::HintButtonPressedDown() {
    hintManager->OnHintButtonTouchStarted();
}

void GameLogic::PerformHint() {
    TessaronAudioManager::Play(&TessaronAudioHooks::hintButtonSound);
    hintManager->PerformHint();
}

// --- Touches on the table ---

bool GameLogic::IsTileTouchable(const TileModel* argTile) const {
    return IsRoundRunning() && activeGameModel->GetActivePlayer()->hand.Contains(argTile);
}

bool GameLogic::CanPlaceTile(const Player* argPlayer, const TileModel* argTile) const {
    return activeGameModel && argPlayer && activeTurnState == TurnState::PlayerActiveTurn &&
           argPlayer == activeGameModel->GetActivePlayer() &&
           activeGameModel->DoesPlayerMovesContainTile(*argPlayer, argTile);
}

bool GameLogic::CanPlaceInitialTile() const {
    return activeGameModel && !activeGameModel->GetBoard().FirstTile();
}

void GameLogic::OnTileSelected(TileModel& argTile, const AttachmentPoints& argTargets, bool argIsTap) {
    presentation::Select(*activeGameModel, argTile, argTargets, argIsTap);
}

void GameLogic::OnProjectedMoveChanged(TileModel& argTile, const Move& argMove) {
    presentation::ProjectMove(argTile, argMove);
}

void GameLogic::HandleInvalidMoveMade(TileModel& argTile) {
    presentation::ShowInvalidMove(argTile);
    TessaronAudioManager::Play(&TessaronAudioHooks::errorSound);
}

}  // namespace Tessaron
