#pragma once

#include "game/model/game_config.h"
#include "game/model/tile_model.h"

#include <span>
#include <vector>

namespace Tessaron {

// A lesson: a game whose first rounds are scripted, including hands, draws and the opponent's moves. The first round
// has index 0. Rounds after the scripted ones are dealt at random.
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
        SerializableTile tileToAttachTo;  // invalid for the first tile of a round
    };

    // The number of tiles that the opponent draws before its move in a turn. Its first turn of a round is 1.
    struct SerializableDrawMove {
        int turn = 0;
        int tilesToDraw = 0;
    };

    struct SerializableRound {
        bool shouldShowScoringAssistance = true;
        std::vector<SerializableTile> playerHand;
        std::vector<SerializableTile> opponentHand;
        std::vector<SerializableTile> boneyardDrawOrder;  // drawn first; the other tiles follow
        std::vector<SerializableMove> opponentMoves;      // one per turn
        SerializableTile forcedPlayerTileOnFirstMove;     // the tile with which the player must start, or invalid
        std::vector<SerializableDrawMove> boneyardDrawsPerTurn;
    };

    struct OpponentMove {
        TileModel* tileToPlace;
        TileModel* tileToAttachTo;  // null for the first tile of a round
    };

    using Tiles = std::span<TileModel* const>;  // all tiles of a game, in which the scripted tiles are looked up

    TutorialDealScriptableObject() = default;
    TutorialDealScriptableObject(GameType argGameType, int argScoreToWin, std::vector<SerializableRound> argRounds)
        : roundConfig(std::move(argRounds)), gameType(argGameType), scoreToWin(argScoreToWin) {}

    GameConfig GetGameConfig() const;
    GameType GetGameType() const { return gameType; }
    PlayerCount GetNumPlayers() const { return numPlayers; }
    int GetScoreToWin() const { return scoreToWin; }
    int GetNumberOfRounds() const { return static_cast<int>(roundConfig.size()); }

    // These log an error for each scripted tile that is not in argTiles. For a round without a script, lists are empty.
    std::vector<TileModel*> GetTilesInPlayersHand(Tiles argTiles, int argRound) const;
    std::vector<TileModel*> GetTilesInOpponentsHand(Tiles argTiles, int argRound) const;
    std::vector<TileModel*> GetBoneyardDrawOrder(Tiles argTiles, int argRound) const;
    std::vector<OpponentMove> GetOpponentMoves(Tiles argTiles, int argRound) const;
    TileModel* GetForcedPlayerTileOnFirstMove(Tiles argTiles, int argRound) const;  // null if there is none
    std::vector<SerializableDrawMove> GetBoneyardDrawsPerTurn(int argRound) const;
    bool GetShouldShowScoringAssistanceForRoundIndex(int argRound) const;

    // For editing lessons. argRound must exist.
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
