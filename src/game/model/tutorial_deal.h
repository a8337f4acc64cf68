#pragma once

#include "game/model/game_config.h"
#include "game/model/tile_model.h"

#include <span>
#include <vector>

namespace Tessaron {

// A lesson: one game whose first rounds are fixed, tile by tile and turn by turn. Rounds count from 0 here; rounds
// beyond the script are dealt at random.
class TutorialDealScriptableObject {
public:
    struct SerializableTile {
        int major = -1;
        int minor = -1;

        static const SerializableTile invalid;  // no tile
        bool operator==(const SerializableTile&) const = default;
    };

    struct SerializableMove {
        SerializableTile tileToPlace;
        SerializableTile tileToAttachTo;  // invalid for a lead
    };

    // Before it moves in this turn (its first of the round is 1), the opponent draws so many tiles.
    struct SerializableDrawMove {
        int turn = 0;
        int tilesToDraw = 0;
    };

    struct SerializableRound {
        bool shouldShowScoringAssistance = true;
        std::vector<SerializableTile> playerHand;
        std::vector<SerializableTile> opponentHand;
        std::vector<SerializableTile> boneyardDrawOrder;  // the first tiles of the pile; the others follow
        std::vector<SerializableMove> opponentMoves;      // one for each of its turns
        SerializableTile forcedPlayerTileOnFirstMove;     // what the human must lead, or invalid
        std::vector<SerializableDrawMove> boneyardDrawsPerTurn;
    };

    struct OpponentMove {
        TileModel* tileToPlace;
        TileModel* tileToAttachTo;  // null for a lead
    };

    using Tiles = std::span<TileModel* const>;  // a game's own tiles, where the script's are looked up

    TutorialDealScriptableObject() = default;
    TutorialDealScriptableObject(GameType argGameType, int argScoreToWin, std::vector<SerializableRound> argRounds)
        : roundConfig(std::move(argRounds)), gameType(argGameType), scoreToWin(argScoreToWin) {}

    GameConfig GetGameConfig() const;
    GameType GetGameType() const { return gameType; }
    PlayerCount GetNumPlayers() const { return numPlayers; }
    int GetScoreToWin() const { return scoreToWin; }
    int GetNumberOfRounds() const { return static_cast<int>(roundConfig.size()); }

    // Tiles that the game lacks are reported and left out. A round without a script has no tiles and no moves.
    std::vector<TileModel*> GetTilesInPlayersHand(Tiles argTiles, int argRound) const;
    std::vector<TileModel*> GetTilesInOpponentsHand(Tiles argTiles, int argRound) const;
    std::vector<TileModel*> GetBoneyardDrawOrder(Tiles argTiles, int argRound) const;
    std::vector<OpponentMove> GetOpponentMoves(Tiles argTiles, int argRound) const;
    TileModel* GetForcedPlayerTileOnFirstMove(Tiles argTiles, int argRound) const;  // null for none
    std::vector<SerializableDrawMove> GetBoneyardDrawsPerTurn(int argRound) const;
    bool GetShouldShowScoringAssistanceForRoundIndex(int argRound) const;

    // For authors; the round must exist.
    void AddNewRound() { roundConfig.emplace_back(); }
    void RemoveRound(int argRound);
    void SetGameType(GameType argGameType) { gameType = argGameType; }
    void SetNumPlayers(PlayerCount argNumPlayers) { numPlayers = argNumPlayers; }
    void SetScoreToWin(int argScoreToWin) { scoreToWin = argScoreToWin; }
    void SetShouldShowScoringAssistanceForRound(bool argShow, int argRound);
    void SetPlayersHand(Tiles argTiles, int argRound);
    void SetOpponentsHand(Tiles argTiles, int argRound);
    void SetBoneyardDrawOrder(Tiles argTiles, int argRound);
    void SetOpponentMoves(std::span<const OpponentMove> argMoves, int argRound);
    void SetDrawMoves(std::vector<SerializableDrawMove> argDraws, int argRound);
    void SetForcedPlayerTileOnFirstMove(const TileModel* argTile, int argRound);

private:
    const SerializableRound& Round(int argRound) const;

    std::vector<SerializableRound> roundConfig;
    GameType gameType = GameType::AllFives;
    PlayerCount numPlayers = PlayerCount::Two;
    int scoreToWin = 150;
};

}  // namespace Tessaron
