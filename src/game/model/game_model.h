#pragma once

#include "game/model/board.h"
#include "game/model/boneyard.h"
#include "game/model/game_config.h"
#include "game/model/move.h"
#include "game/model/player.h"
#include "game/model/scorer.h"
#include "game/model/tutorial_deal.h"
#include "platform/base/callback.h"
#include "platform/base/tracked.h"

#include <memory>
#include <string>
#include <vector>

namespace Tessaron {

// The rules and the state of one domino game, from the first deal to the final score. The caller starts each round,
// performs moves and draws, and calls CycleToNextPlayer after every move and every pass. A game with a given seed can
// be used on any thread, but only on one at a time.
class GameModel : public Tracked {
public:
    GameModel();  // empty, for LoadData
    explicit GameModel(const GameConfig& argConfig);
    GameModel(int argTutorialDealIndex, const TutorialDealScriptableObject& argDeal);  // argDeal must outlive the game
    GameModel(const GameModel&) = delete;
    GameModel& operator=(const GameModel&) = delete;
    ~GameModel() override;

    // StartNewRound deals the tiles and chooses the first player. Players who cannot move must draw until they can, and
    // pass if the boneyard is empty.
    void StartNewRound();
    std::vector<Move> GetPossibleMovesForPlayer(const Player& argPlayer) const;
    bool DoesPlayerMovesContainTile(const Player& argPlayer, const TileModel* argTile) const;
    bool PerformMove(Player& argPlayer, const Move& argMove);  // adds the points, but does not end the turn
    TileModel* DrawRandomTileFromBoneyard(Player& argPlayer);  // null if the round is over or no tile is left
    bool DrawSpecificTileFromBoneyard(Player& argPlayer, TileModel* argTile);
    void CycleToNextPlayer();

    const std::vector<Player*>& GetPlayers() const { return players; }  // in turn order
    std::vector<Player*> GetAIPlayers() const;
    Player* GetHumanPlayer() const;                           // null if there is none
    Player* GetActivePlayer() const { return activePlayer; }  // null before the first round
    int GetActivePlayerIndex() const { return activePlayerIndex; }
    Player* GetNextPlayer() const;
    Player* GetPlayerWhoWentFirstThisRound() const { return playerWhoWentFirstThisRound; }
    Player* GetRandomAIPlayer();

    const Board& GetBoard() const { return board; }
    const Scorer& GetScorer() const { return scorer; }
    const GameConfig& GetConfig() const { return config; }
    bool IsSpinnerEnabled() const;

    int GetNumTilesInBoneyard() const { return boneyard.GetNumTiles(); }
    const std::vector<TileModel*>& GetTilesInBoneyard() const { return boneyard.GetTiles(); }
    std::vector<TileModel*>& GetAllTiles() { return allTiles; }  // their order affects the next shuffle
    const std::vector<TileModel*>& GetAllTiles() const { return allTiles; }
    const std::vector<Move>& GetMovesStack() const { return movesStack; }  // of this round, newest last
    int GetNumberOfMoves() const { return static_cast<int>(movesStack.size()); }

    int GetCurrentRoundNumber() const { return roundNumber; }  // 1 in the first round
    bool IsFirstRound() const { return roundNumber == 1; }
    bool IsRoundOver() const { return isRoundOver; }
    bool CheckIfRoundShouldBeOver() const { return IsDominoVictory() || IsBlockVictory(); }
    bool IsDominoVictory() const;
    bool IsBlockVictory() const;
    Player* GetRoundWinner() const;  // null during a round and after a tie

    bool IsGameComplete() const;  // in All Fives, a game can end in the middle of a round
    Player* GetGameWinner() const;
    std::string GetPlayersScoreInfo() const;
    bool DidHumanPlayerMakeAnyMoveThisGame() const;

    // Lessons with scripted rounds. The opponent's first turn of a round has index 1.
    bool IsTutorialDeal() const { return isTutorialDeal; }
    int GetTutorialDealIndex() const { return tutorialDealIndex; }
    void SetTutorialDeal(const TutorialDealScriptableObject& argDeal);          // for a loaded game
    void IncrementTutorialRoundBotTurnIndex() { ++tutorialRoundBotTurnIndex; }  // at the start of each opponent turn
    int GetTutorialRoundBotTurnIndex() const { return tutorialRoundBotTurnIndex; }
    bool ShouldTutorialBotSpecialDraw(int argTurnIndex);  // each true result uses up one scripted draw
    std::vector<TutorialDealScriptableObject::OpponentMove> GetTutorialOpponentMovesForCurrentRound() const;
    int GetTutorialOpponentMoveIndex() const;
    std::vector<TutorialDealScriptableObject::SerializableDrawMove> GetTutorialDrawData(int argRoundIndex) const;
    bool GetScoringAssistanceEnabledForTutorialDealRound() const;

    // Counts of this round: the human player's moves by tap and by drag, and the tiles drawn.
    void IncrementTapToPlayCount() { ++numTapToPlay; }
    void IncrementDragToPlayCount() { ++numDragToPlay; }
    int GetNumTapToPlay() const { return numTapToPlay; }
    int GetNumDragToPlay() const { return numDragToPlay; }
    int GetHumanPlayerBoneyardTileDrawn() const { return humanPlayerBoneyardTileDrawn; }
    int GetAiPlayerBoneyardTileDrawn() const { return aiPlayerBoneyardTileDrawn; }

    void SaveData(Json& argData) const;
    // Must be called on a new model. Returns false if the data is damaged or describes an impossible game. The model
    // must not be used then.
    bool LoadData(const Json& argData);

    // Optional callbacks, set by the app.
    Callback<void(Player&, int)> onConsecutiveDraws;    // called when a playable tile ends a long series of draws
    Callback<bool()> isScoringAssistanceEnabledByUser;  // true if not set

private:
    void CreateTiles();
    void AddSeat(PlayerType argPlayerType);

    void DealRandomRound();
    std::vector<TileModel*> InitializePlayerHands();  // returns the tiles left for the boneyard
    void PreventFullSuit(std::vector<TileModel*>& argDealt, std::vector<TileModel*>& argRemaining) const;
    bool DoesTileCollectionContainFullSetOfValues(std::span<TileModel* const> argTiles) const;
    void LetHumanAnswerFirstTile(std::vector<TileModel*>& argRemaining);
    int DetermineWhichPlayerHasFirstMove() const;
    int NextPlayerIndex() const;
    void SetActivePlayer(int argIndex);

    std::vector<Move> GetPossibleFirstMoves(const Player& argPlayer) const;
    bool HasPossibleMove(const Player& argPlayer) const;
    bool CanJoinBoard(TileModel* argTile) const;
    bool PlaceOnBoard(const Move& argMove);
    TileModel* DrawPlayableTile(const Player& argPlayer);
    void HandleTileDrawnFromBoneyard(Player& argPlayer, TileModel* argTile);
    void CheckForConsecutiveDraws(Player& argPlayer);
    void EndRoundIfOver();
    void HandleRoundOver();

    bool LoadSeats(const Json& argData, std::vector<TileModel*>& argUnplaced);
    bool LoadMoves(const Json& argData, std::vector<TileModel*>& argUnplaced);
    bool LoadProgress(const Json& argData);

    bool StartNewRoundForTutorialDeal();
    TileModel* GetForcedTutorialTile(const Player& argPlayer) const;

    GameConfig config;
    std::vector<std::unique_ptr<TileModel>> tiles;
    std::vector<TileModel*> allTiles;
    std::vector<std::unique_ptr<Player>> seats;
    std::vector<Player*> players;
    Board board;
    Boneyard boneyard;
    Scorer scorer;
    std::vector<Move> movesStack;

    int roundNumber = 0;
    Player* activePlayer = nullptr;
    int activePlayerIndex = 0;
    Player* playerWhoWentFirstThisRound = nullptr;
    bool isRoundOver = false;
    int consecutiveBoneyardDraws = 0;  // reset only when a playable tile is drawn, not by passes or new rounds
    int humanPlayerBoneyardTileDrawn = 0;
    int aiPlayerBoneyardTileDrawn = 0;
    int numTapToPlay = 0;
    int numDragToPlay = 0;

    bool isTutorialDeal = false;
    int tutorialDealIndex = -1;
    int tutorialRoundBotTurnIndex = 0;
    std::vector<TutorialDealScriptableObject::SerializableDrawMove> tutorialBoneyardDrawData;
    const TutorialDealScriptableObject* tutorialDeal = nullptr;
};

}  // namespace Tessaron
