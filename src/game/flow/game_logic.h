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

// Runs the game: deals, lets the players take their turns, passes every move to the table and takes control back when
// it has come to rest. Updated after the leagues, before the table's animations. It plays whole games without a table,
// and without a game screen.
class GameLogic : public KRTSingletonManagerBehaviour<GameLogic>, public IGameLogic, public GameSoundCues {
public:
    using KRTSingletonManagerBehaviour::instance;

    GameLogic();
    ~GameLogic() override;

    // The game in play, none before the first deal and after a forfeit. A complete one stays until the next deal. Read
    // it anew in every call.
    std::unique_ptr<GameModel> activeGameModel;
    const GameModel* GetActiveGameModel() const override { return activeGameModel.get(); }
    bool IsGameInProgress() const override;
    TurnState ActiveTurnState() const override { return activeTurnState; }

    // As the table announces it, and at once without one.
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
        GameType argGameType, int argTutorialDealIndex) const;  // null, and logged, where there is none
    const std::string& LastGameScoreInfo() const override { return lastGameScoreInfo; }

    // --- Turns ---
    bool PerformMove(Player& argPlayer, const Move& argMove);  // false, and nothing changed, when refused
    void DrawRandomTileFromBoneyard(Player& argPlayer, Action argOnComplete = nullptr) override;
    void DrawSpecificTileFromBoneyard(Player& argPlayer, TileModel& argTile, Action argOnComplete = nullptr);
    void ForfeitTurn();  // the active player passes
    bool ShouldBoneyardUIBeShown() const override;
    bool ShouldPassButtonBeShown() const;
    bool ShouldShowBoneyardOrPassButtonToHumanPlayer() const;  // either: it is the human's turn, and nothing fits
    bool enableAIOpponent = true;                              // else the opponent's turns never begin

    // --- Hints ---
    TessaronHintManager& HintManager() const { return *hintManager; }
    void HintButtonPressedDown() override;
    void PerformHint() override;

    // --- Touches on the table ---
    bool IsTileTouchable(const TileModel* argTile) const;
    bool CanPlaceTile(const Player* argPlayer, const TileModel* argTile) const;
    bool CanPlaceInitialTile() const;  // the board is empty
    void OnTileSelected(TileModel& argTile, const AttachmentPoints& argTargets, bool argIsTap);
    void OnProjectedMoveChanged(TileModel& argTile, const Move& argMove);
    void HandleInvalidMoveMade(TileModel& argTile);

    // --- End of a round or game ---
    std::string GetVictoryTextHeaderForRoundComplete() const;  // who has won it, and how
    std::string GetVictoryTextHeaderForGameComplete() const;
    bool ShouldPlayEndOfRoundAnimationBeforeGameEnd() const;  // the tiles left in the hands have decided the game
    bool IsEndOfRoundSequencePlaying() const { return endOfRoundSequenceQueue.IsSequencePlaying(); }
    bool IsEndOfGameSequencePlaying() const { return endOfGameSequenceQueue.IsSequencePlaying(); }
    // A touch on the table ends what is being shown: the points of the last tile, then one step after the other.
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
    static void SaveGame();  // the whole state, now
    void HandleScreenSizeChanged(int argWidth, int argHeight);
    void HandleHeaderChanged() { HandleScreenSizeChanged(0, 0); }

    void BeginGame(std::unique_ptr<GameModel> argGame);
    void TakeGame(std::unique_ptr<GameModel> argGame, int argOpponentId = 0);
    void LetGoOfGame();
    void AttemptToShowAd();
    void OnAdvertisementShown();
    void HandleRoundStarted();

    void HandleActivePlayerChanged();
    void HandleAIPlayerTurn();
    void ActAfterDelay(Action argAct);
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
    // What the end of a round or game changes for good; counted once, also when it was not yet shown as the game
    // closed.
    QDZGameWonExpResult CountRoundOver();
    QDZGameWonExpResult CountGameOver();
    void CountEndIfDue();  // although the last tile or its points are still on their way
    void AwardLeaguesPoints();
    void HandleEndOfRoundSequenceCompleted();
    void HandleEndOfGameSequenceCompleted();

    // What is called later acts only on the round for which it was meant.
    template <typename Closure>
    Action InThisRound(Closure argClosure) {
        return {this, [this, round = roundsPlayed, closure = std::move(argClosure)] {
                    if (round == roundsPlayed) closure();
                }};
    }

    Lessons lessons;
    std::unique_ptr<TessaronHintManager> hintManager;
    std::unique_ptr<GameStateSerializer> loadedGameStateSerializer;  // until the first update

    int roundsPlayed = 0;  // of all games since the start of the program
    bool hasRoundBeenCompleted = false;
    bool hasEndOfRoundSequenceStarted = false;
    Player* activePlayerForView = nullptr;  // whose move is being shown
    bool isTurnPassing = false;
    bool isTileAtRest = false;
    std::shared_ptr<KRTTimerBase> opponentPerformMoveTimer;
    std::shared_ptr<KRTTimerBase> afterAdTimer;
    KRTSequenceQueue endOfRoundSequenceQueue;
    KRTSequenceQueue endOfGameSequenceQueue;

    bool canShowAd = true;
    int consecutiveLosses = 0;  // rounds in a row that the human did not win

    // --- Saved ---
    bool hasGameEverBeenDealt = false;
    int tutorialAllFivesDealIndex = 0;
    int tutorialDrawDealIndex = 0;
    bool hasPlayerAlmostWonGameReact = false;
    bool hasLeaguesPointsBeenAwardedFromLastGame = false;
    bool hasEndBeenCounted = true;  // of the round in play, or of the whole game
    std::string lastGameScoreInfo = "None";
};

}  // namespace Tessaron
