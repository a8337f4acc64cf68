#include "game/flow/presentation.h"

#include "app/timer.h"
#include "game/animations/animation_manager.h"
#include "game/animations/winning_animation_sequence.h"
#include "game/flow/game_hint_manager.h"
#include "game/flow/game_logic.h"
#include "game/flow/game_state_serializer.h"
#include "game/hud/boneyard_ui_controller.h"
#include "game/hud/game_ui_manager.h"
#include "game/hud/hud_controller.h"
#include "game/hud/player_bubbles_controller.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "game/view/tile_view.h"
#include "meta/progression/progression_manager.h"
#include "screens/header_controller.h"
#include "screens/hints_banner.h"
#include "screens/level_up_animation_sequence.h"

#include <utility>

namespace Tessaron::presentation {

namespace {

GameView* Table() {
    return GameView::instance.Get();
}
TessaronUIManager* UI() {
    return TessaronUIManager::gameInstance.Get();
}

void RepositionHands(const GameModel& argGame) {
    for (const Player* player : argGame.GetPlayers()) {
        if (HandView* hand = Playfield::instance->GetHandViewForPlayer(*player)) hand->RepositionAllTilesImmediately();
    }
}

void ShowTotals(const GameModel& argGame) {
    for (const Player* player : argGame.GetPlayers()) UI()->Hud()->UpdatePlayerScore(*player);
}

// Disables the buttons as soon as a round or game is decided: a player who left now would never see the result.
void DisableButtonsIfOver(const GameModel& argGame) {
    if (UI() && (argGame.IsRoundOver() || argGame.IsGameComplete())) UI()->SetHUDButtonsInteractable(false);
}

void EndCounting() {
    UI()->HideProgressionUI();  // still visible if the animation of a new level was skipped
    UI()->SetHUDButtonsInteractable(true);
    UI()->Hud()->ResetWinningScoreTexts();
}

// The counting animation has already turned the tiles, unless the screen was rotated before it.
void ShowTilesLeft(const GameModel& argGame) {
    if (!Table()) return;
    for (const Player* player : argGame.GetAIPlayers()) {
        for (const TileModel* tile : player->hand.GetTiles()) {
            if (TileView* view = Table()->GetTileViewForModel(*tile)) view->SetTileFaceUp();
        }
    }
}

void ShowBoneyardIfNeeded() {
    if (!UI() || !GameLogic::instance->ShouldBoneyardUIBeShown() || UI()->IsShowingUI<BoneyardUIController>()) return;
    GameLogic::instance->HintManager().ClearSituationalHints();  // the picker would cover half of the text
    UI()->ShowBoneyardUI();
}

std::weak_ptr<KRTTimerBase> boneyardTimer;  // of the delay before the picker opens

// The delay lets the player see that no tile fits.
void ShowBoneyardAfterDelay() {
    const AnimationManager* table = AnimationManager::instance.Get();
    if (!table) return ShowBoneyardIfNeeded();
    const TessaronAnimationsParameters& timing = table->animationsParameters;
    const float seconds = IsHintShown() ? timing.restWhileHintIsRead : timing.restBeforeBoneyardIsOffered;
    boneyardTimer =
        std::make_shared<KRTCountdownTimer>(seconds, [](KRTTimerBase&) { ShowBoneyardIfNeeded(); })->Start();
}

}  // namespace

void Prepare() {
    if (Table()) Table()->DoFirstUpdate();
}

void CompleteAnimations() {
    if (AnimationManager::instance) AnimationManager::instance->ForceCompleteAllAnimations();
}

void OnScreenSizeChanged(bool argIsGameInProgress) {
    CompleteAnimations();
    if (Table()) {
        // After a restart, the table behind the results of a round is empty.
        const GameModel* game = Table()->Game();
        const bool isEmpty = game && game->IsRoundOver() && !Table()->IsAnyTileVisible();
        Playfield::instance->OnScreenSizeChanged();
        Playfield::instance->GetBoardView().OnScreenSizeChanged();
        if (!argIsGameInProgress || isEmpty) Table()->ClearAllTiles();
    }
    if (UI()) UI()->OnScreenSizeChanged();
}

void WhenHeaderChanges(const Action& argOnChanged) {
    if (UI()) UI()->Header()->onHeightChanged.Resubscribe(argOnChanged);
}

bool IsTableAtRest() {
    return !AnimationManager::instance || AnimationManager::instance->IsTableStill();
}

// --- Games and rounds ---

void ExplainGame(Action argOnRead) {
    if (!UI()) return argOnRead();
    UI()->ShowTutorialPopup(0, true, std::move(argOnRead));
}

void ShowNewGame(GameModel& argGame) {
    if (UI()) {
        UI()->SetUIForGameInProgress();
        UI()->Hud()->HandleNewGameStarted(argGame);
    }
    if (Table()) Table()->HandleNewGameStarted(argGame);
}

void ShowSavedGame(GameModel& argGame, GameStateSerializer& argSaved) {
    if (UI()) {
        UI()->Hud()->HandleNewGameStarted(argGame);
        UI()->SetUIForGameInProgress();
        UI()->SetBoneyardCounterValue(argGame.GetNumTilesInBoneyard());
        UI()->SetUpBoneyardUIForGameInProgress(argSaved.boneyardSlots);
    }
    if (Table()) {
        const int width = Playfield::instance->GetPlayfieldSettingsForCurrentLayout().playfieldWidthForBoardTileSize;
        if (argSaved.boardViewModel) Playfield::instance->SetZoomLevelForSavedGame(argSaved.savedZoomLevel);
        Table()->HandleGameResumed(argGame, std::move(argSaved.boardViewModel),
                                   argSaved.savedPlayfieldWidthForBoardTileSize != width);
        if (argGame.IsGameComplete() || argGame.IsRoundOver()) Table()->ClearAllTiles();
    }
    if (UI() && argGame.IsGameComplete()) UI()->SetUIForNoGameInProgress();
}

void PrepareRound(const GameModel& argGame) {
    if (UI()) UI()->SetUpBoneyardUIForNewRound(argGame.GetConfig().initialTilesInBoneyard);
    if (!Table()) return;
    Playfield::instance->playfieldCalculator.ResetZoomLevel();
    Playfield::instance->GetBoardView().ResetBoardViewModel();
}

void Deal(const GameModel& argGame, Action argOnDealt) {
    if (Table()) Table()->HandleNewRoundStarted(argGame);
    if (UI()) {
        UI()->SetBoneyardCounterValue(argGame.GetNumTilesInBoneyard());
        UI()->SetUpBoneyardUIForNewRound(argGame.GetConfig().initialTilesInBoneyard);
    }
    Table() ? Table()->PerformDealingAnimation(argGame, std::move(argOnDealt)) : argOnDealt();
}

void ClearTable() {
    if (Table()) Table()->HandleForfeitGame();
    if (UI()) UI()->SetUIForNoGameInProgress();
}

bool ConsumeDealFromPlayMenu() {
    return UI() && std::exchange(UI()->playMenuDealNewGameClicked, false);
}

// --- Turns ---

void ShowActivePlayer(const GameModel& argGame) {
    if (UI()) UI()->Hud()->SetActivePlayer(argGame.GetActivePlayer(), argGame.GetPlayers());
}

void ShowHumanHand(const GameModel& argGame) {
    if (Table()) Table()->UpdatePlayerHandTileState(*argGame.GetHumanPlayer(), false);
}

void OfferPass(Action argOnPass) {
    if (UI()) UI()->ShowPassButton(std::move(argOnPass));
}

bool IsHintShown() {
    return UI() && UI()->HintBanner()->GetNode().IsActive();
}

void ShowBoneyardAfterAnimations() {
    GameViewAnimationPtr longest;
    if (AnimationManager::instance) {
        for (const GameViewAnimationPtr& animation : AnimationManager::instance->GetActiveGameViewAnimations()) {
            const float soFar = longest ? longest->GetAnimationDuration() : 0.0f;
            if (animation->GetAnimationDuration() > soFar) longest = animation;
        }
    }
    longest && longest->IsPlaying() ? longest->AddOnComplete(&ShowBoneyardAfterDelay) : ShowBoneyardAfterDelay();
}

void EndBoneyardDelay() {
    if (const auto timer = boneyardTimer.lock()) timer->StopAndCallCompleteDelegate();
}

void HideBoneyard() {
    if (UI()) UI()->DismissBoneyardUI(false);
}

float SecondsBeforeBotMoves() {
    const AnimationManager* table = AnimationManager::instance.Get();
    if (!table) return 0.0f;
    const TessaronAnimationsParameters& timing = table->animationsParameters;
    // A bot's move may make the hint obsolete, so the bot waits until it has been read.
    return table->LoadingScreenDelay() + (IsHintShown() ? timing.restWhileHintIsRead : timing.opponentTileRevealDelay);
}

void ShowPassText(const Player& argPlayer) {
    if (UI()) UI()->Hud()->ShowPassText(argPlayer);
}

void HidePassText() {
    if (UI()) UI()->Hud()->ResetScoringAnimationText();
}

// --- Moves ---

bool Play(const GameModel& argGame, const Player& argPlayer, const Move& argMove) {
    if (!Table()) return false;
    Table()->PerformMove(argPlayer, argMove);
    DisableButtonsIfOver(argGame);
    return true;
}

bool ShowPoints(const GameModel& argGame, Player& argPlayer, const Move& argMove, int argPoints) {
    if (!Table()) return false;
    Table()->PerformScoringAnimationForPlayer(argPlayer, argMove, argPoints, argGame.IsGameComplete(),
                                              argGame.IsTutorialDeal());
    return true;
}

void Draw(const GameModel& argGame, const Player& argPlayer, const TileModel& argTile, Action argOnDrawn) {
    DisableButtonsIfOver(argGame);
    if (UI()) UI()->SetBoneyardCounterValue(argGame.GetNumTilesInBoneyard());
    Table() ? Table()->DrawTileFromBoneyard(argPlayer, argTile, std::move(argOnDrawn)) : argOnDrawn();
    // The number of tiles in the picker must match the boneyard.
    if (UI() && UI()->BoneyardUI() && argPlayer.IsAIPlayer()) UI()->BoneyardUI()->DisableRandomBoneyardSlot();
}

void PreAdjustBoardForHuman() {
    if (!Table()) return;
    BoardView& board = Playfield::instance->GetBoardView();
    if (BoardViewModel* layout = board.GetBoardViewModel()) {
        board.AnimatePreAdjustBoneyardDraw(layout->PreAdjustForHumanPlayer());
    }
}

// --- Tiles under the finger ---

void Select(const GameModel& argGame, TileModel& argTile, const AttachmentPoints& argTargets, bool argIsTap) {
    if (UI()) UI()->UpdateHintBannerTextOpacity(true);
    if (!Table()) return;
    const float scale = Playfield::instance->playfieldCalculator.Sizes().boardTileScale;
    argIsTap ? Table()->SetTileViewToTapPosition(argTile, scale) : Table()->SetTileViewScale(argTile, scale);
    argGame.GetBoard().FirstTile() ? Table()->HandleTileSelected(argTile, argTargets)
                                   : Table()->HandleInitialTileProjectedMove(argTile);
}

void ProjectMove(const TileModel& argTile, const Move& argMove) {
    if (Table()) Table()->UpdateTileIndicatorSelectionState(argTile, argMove);
}

void ShowInvalidMove(const TileModel& argTile) {
    if (Table()) Table()->PerformInvalidMoveAnimation(argTile);
}

// --- Ends ---

void PrepareForResults(const GameModel& argGame) {
    if (Table()) {
        Table()->SetAllTileViewDimming(false);
        RepositionHands(argGame);
    }
    if (!UI()) return;
    if (argGame.IsGameComplete()) UI()->DismissForfeitDialog();
    UI()->Hud()->SetActivePlayer(nullptr, argGame.GetPlayers());
    UI()->SetHUDButtonsInteractable(false);
}

Steps VictoryTextSteps(const std::string& argHeader) {
    if (!Table() || !UI()) return {};
    const auto wait = [](Action argOnVisible) { UI()->WhenTableIsVisible(std::move(argOnVisible)); };
    return {std::make_shared<KRTSequenceableAction>(wait), UI()->CreateVictorySequence(argHeader)};
}

Steps TileCountSteps(const GameModel& argGame) {
    if (!Table() || !UI()) return {};
    const TessaronAnimationsParameters& timing = AnimationManager::instance->animationsParameters;
    const auto counting =
        std::make_shared<EndOfRoundScoringAnimationGroup>(argGame, timing.endOfRoundScoringAnimationConfig);
    counting->onOpponentsPipCounted = [](int argPips) {
        if (TessaronPlayerBubblesController* bubbles = TessaronPlayerBubblesController::instance.Get())
            bubbles->AttemptToPlayEndOfRoundExtremeSadEmote(argPips);
    };
    return {std::make_shared<WinningAnimationSequence>(counting)};
}

Steps ExperienceSteps(const QDZGameWonExpResult& argEarned) {
    const std::uint32_t points = argEarned.GetTotalExpApplied();
    if (!UI() || points == 0 || !QDZProgressionManager::IsProgressionEnabled()) return {};
    using Clip = QDZExperienceAnimation::ClipType;
    const QDZProgressionManager& progression = *QDZProgressionManager::instance;
    const bool isNewLevel = progression.GetDeltaWillLevel();
    Steps steps{UI()->CreateExperienceAnimationSequence(
        points, argEarned.HasExtraBonus() ? Clip::BonusLong : Clip::Standard, !isNewLevel, argEarned)};
    if (isNewLevel) steps.push_back(std::make_shared<QDZLevelUpAnimationSequence>(progression.GetDeltaNextLevel()));
    return steps;
}

void ShowFinalScores(const GameModel& argGame) {
    if (!UI()) return;
    ShowTotals(argGame);
    if (const Player* winner = argGame.GetGameWinner()) UI()->Hud()->SetPlayerScoreTextGold(*winner);
}

void OfferReminders() {
    if (UI()) UI()->ShowReminderPrompt();
}

void ShowRoundResults(const GameModel& argGame, bool argAnimated) {
    if (!UI()) return;
    EndCounting();
    ShowTotals(argGame);
    ShowTilesLeft(argGame);
    UI()->ShowRoundResultsPopup(argAnimated);
}

void ShowGameResults(const GameModel& argGame) {
    if (!UI()) return;
    EndCounting();
    ShowFinalScores(argGame);
    if (GameLogic::instance->ShouldPlayEndOfRoundAnimationBeforeGameEnd()) ShowTilesLeft(argGame);
    UI()->ShowGameResultsPopup(true);
}

void OfferNewGame() {
    if (!UI()) return;
    if (IGameLogic::ActiveGame())
        UI()->ShowGameResultsPopup(false);
    else
        UI()->SetToolbarButtonFlashing(TessaronToolbarButtons::Play, true);
}

}  // namespace Tessaron::presentation
