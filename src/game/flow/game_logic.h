#pragma once

#include "app/sequence_queue.h"
#include "app/singleton.h"
#include "app/timer.h"
#include "foundation/event.h"
#include "game/managers/game_sound_cues.h"
#include "game/managers/i_game_logic.h"
#include "game/model/game_model.h"
#include "game/model/lessons.h"
#include "meta/progression/game_won_exp_result.h"

#include <memory>
#include <string>

namespace Tessaron {

class GameStateSerializer;
class TessaronHintManager;

// Runs the game: deals tiles, manages turns, shows each move on the table and continues when its animation has ended.
// Updated after the leagues, before the table's animations. Also plays whole games without a table or a game screen.
class GameLogic : public KRTSingletonManagerBehaviour<GameLogic>, public IGameLogic, public GameSoundCues {
public:
    using KRTSingletonManagerBehaviour::instance;

    GameLogic();
    ~GameLogic() override;

    // The current game, or null before the first deal and after a forfeit. A completed game remains until the next
    // deal. Do not keep a pointer to it between calls.
    std::unique_ptr<GameModel> activeGameModel;
    const GameModel* GetActiveGameModel() const override { return activeGameModel.get(); }
    bool IsGameInProgress() const override;
    TurnState ActiveTurnState() const override { return activeTurnState; }

    // Triggered by the table, or at once if there is no table.
    KRTEvent<const Move&> tilePlacementCompleted;  // a played tile has come to rest
    KRTEvent<> moveCompleted;                      // the points of a move have been shown

    // --- Games and rounds ---
    void DealNextGame() override;
    void DealGame(const GameConfig& argConfig);
    void DealTutorialGame(int argTutorialDealIndex, const TutorialDealScriptableObject& argDeal);
    void StartNewRound() override;
    bool ForfeitGame() override;
    void SkipTutorialIndex() override;
    static GameConfig GetGameConfigForCurrentSettings();
    bool IsTutorialCompleteForGameType(GameType argGameType) const override;
    int GetTutorialDealIndexForGameType(GameType argGameType) const;
    void IncrementTutorialIndexForGameType(GameType argGameType);
    const TutorialDealScriptableObject* AttemptToGetTutorialDealForGameType(
        GameType argGameType, int argTutorialDealIndex) const;  // logs an error and returns null if there is none
    const std::string& LastGameScoreInfo() const override { return lastGameScoreInfo; }

    // --- Turns ---
    bool PerformMove(Player& argPlayer, const Move& argMove);  // false and no change if the move is not allowed
    void DrawRandomTileFromBoneyard(Player& argPlayer, Action argOnComplete = nullptr) override;
    void DrawSpecificTileFromBoneyard(Player& argPlayer, TileModel& argTile, Action argOnComplete = nullptr);
    void ForfeitTurn();  // the active player passes
    bool ShouldBoneyardUIBeShown() const override;
    bool ShouldPassButtonBeShown() const;
    bool ShouldShowBoneyardOrPassButtonToHumanPlayer() const;  // true if it is the player's turn and no tile fits
    bool enableAIOpponent = true;                              // if false, the opponent's turns never begin

    // --- Hints ---
    TessaronHintManager& HintManager() const { return *hintManager; }
    void HintButtonPressedDown() override;
    void PerformHint() override;
    void AttemptToSkipReadingTime() override;

    // --- Touches on the table ---
    bool IsTileTouchable(const TileModel* argTile) const;
    bool CanPlaceTile(const Player* argPlayer, const TileModel* argTile) const;
    bool CanPlaceInitialTile() const;  // true if the board is empty
    void OnTileSelected(TileModel& argTile, const AttachmentPoints& argTargets, bool argIsTap);
    void OnProjectedMoveChanged(TileModel& argTile, const Move& argMove);
    void HandleInvalidMoveMade(TileModel& argTile);

    // --- End of a round or game ---
    std::string GetVictoryTextHeaderForRoundComplete() const;  // says whether the player has won, and how
    std::string GetVictoryTextHeaderForGameComplete() const;
    bool ShouldPlayEndOfRoundAnimationBeforeGameEnd() const;  // true if the tiles left in the hands decided the game
    bool IsEndOfRoundSequencePlaying() const { return endOfRoundSequenceQueue.IsSequencePlaying(); }
    bool IsEndOfGameSequencePlaying() const { return endOfGameSequenceQueue.IsSequencePlaying(); }
    // Called when the player taps the table. These skip the animation of the last points, or the current step of the
    // presentation that follows a round or game.
    bool AttemptToSkipLastPoints();
    void AttemptToSkipEndOfRoundSequence();
    void AttemptToSkipEndOfGameSequence();
    void UpdateConsecutiveLossesAdTiming(bool argUserWon);
    bool ShouldSuppressAdDueToAdTimingLosses() const { return !canShowAd; }

    // --- Reactions of the opponent ---
    void PlayEmoteIfNeeded(const Player& argScoringPlayer, int argScoreGained);
    static void PlayPlayerPassesEmote(const Player& argPlayer);
    static void PlayConsecutiveDrawsEmote(const Player& argPlayer, int argCount);

    void DoFirstUpdate() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

protected:
    void RegisterInstance() override;

    TurnState activeTurnState = TurnState::None;

private:
    void ListenToTable();
    void HandleTileAtRest(const Move& argMove) { tilePlacementCompleted.Trigger(argMove); }
    void HandlePointsShown() { moveCompleted.Trigger(); }
    bool IsHumansTurn() const { return activeTurnState == TurnState::PlayerActiveTurn; }

    void StartWithSavedGame();
    bool ResumeGame(GameStateSerializer& argSaved);
    void AttachLesson(GameModel& argGame) const;
    static void SaveGame();  // saves the whole state of the program at once
    void HandleScreenSizeChanged(int argWidth, int argHeight);
    void HandleHeaderChanged() { HandleScreenSizeChanged(0, 0); }

    void BeginGame(std::unique_ptr<GameModel> argGame);
    void SetActiveGame(std::unique_ptr<GameModel> argGame, int argOpponentId = 0);
    void RemoveActiveGame();
    void AttemptToShowAd();
    void OnAdvertisementShown();
    void HandleRoundStarted();

    void HandleActivePlayerChanged();
    void HandleAIPlayerTurn();
    void RunAfterBotDelay(Action argAction);
    void HandleMoveMade(Player& argPlayer, const Move& argMove);
    void HandleTilePlacementCompleted(const Move& argMove);
    void HandlePlayerMoveScored(const Move& argMove, int argPoints);
    void HandleScoringShown();
    void HandleMoveCompleted();
    void ShowDraw(Player& argPlayer, const TileModel& argTile, Action argOnComplete);
    void HandleTileDrawn(Player& argPlayer, const Action& argOnComplete);
    void OfferPassIfNeeded();
    bool EndRoundOrGameIfOver();
    bool IsRoundRunning() const;

    void HandleRoundComplete();
    void HandleGameComplete();
    // Both record the end of a round or game in the player's statistics and experience. This happens once, even if the
    // program was closed before the end was shown.
    QDZGameWonExpResult RecordRoundEnd();
    QDZGameWonExpResult RecordGameEnd();
    void RecordEndIfDue();  // even if the last move or its points are still being shown
    void AwardLeaguesPoints();
    void BeginEndOfRoundSequenceIfDue();
    void HandleEndOfRoundSequenceCompleted();
    void HandleEndOfGameSequenceCompleted();

    // Returns a callback that does nothing if another round has started or the game has been left in the meantime.
    template <typename Closure>
    Action InThisRound(Closure argClosure) {
        return {this, [this, round = roundsPlayed, closure = std::move(argClosure)] {
                    if (round == roundsPlayed) closure();
                }};
    }

    Lessons lessons;
    std::unique_ptr<TessaronHintManager> hintManager;
    std::unique_ptr<GameStateSerializer> loadedGameStateSerializer;  // null after the first update

    int roundsPlayed = 0;  // changes when a round starts or a game is left
    bool hasRoundBeenCompleted = false;
    bool hasEndOfRoundSequenceStarted = false;
    Player* activePlayerForView = nullptr;  // the player of the move that is being shown
    bool isTurnPassing = false;
    bool isTileAtRest = false;
    std::shared_ptr<KRTTimerBase> opponentPerformMoveTimer;
    std::shared_ptr<KRTTimerBase> afterAdTimer;
    KRTSequenceQueue endOfRoundSequenceQueue;
    KRTSequenceQueue endOfGameSequenceQueue;

    bool canShowAd = true;
    int consecutiveLosses = 0;  // rounds in a row that the player did not win; the last round of a game does not count

    // --- Saved ---
    bool hasGameEverBeenDealt = false;
    int tutorialAllFivesDealIndex = 0;
    int tutorialDrawDealIndex = 0;
    bool hasPlayerAlmostWonGameReact = false;
    bool hasLeaguesPointsBeenAwardedFromLastGame = false;
    bool hasEndBeenRecorded = true;  // of the current round or game
    std::string lastGameScoreInfo = "None";
};

}  // namespace Tessaron
