#pragma once

#include "foundation/json.h"
#include "game/model/game_types.h"
#include "game/model/tile_set.h"
#include "platform/base/random.h"

#include <optional>

namespace Tessaron {

// The fixed settings of one game, and its only source of chance.
class GameConfig {
public:
    static constexpr int kUnseeded = -1;  // takes its chance from the program's, so on the main thread only

    GameConfig(GameType argGameType, PlayerCount argNumPlayers, int argScoreToWin, int argSeed = kUnseeded,
               bool argIncludeHumanPlayer = true, const TileSet& argTileSet = TileSet::doubleSix);

    static int GetNumberOfInitialHandTilesForPlayerCount(PlayerCount argNumPlayers);

    void SaveData(Json& argData) const;
    static std::optional<GameConfig> LoadGameConfigFromData(const Json& argData);

    int NumSeats() const { return static_cast<int>(numPlayers); }

    GameType gameType;
    TileSet tileSet;
    PlayerCount numPlayers;
    int initialTilesInHand;
    int initialTilesInBoneyard;
    int scoreToWin;
    bool includeHumanPlayer;  // in seat 0
    int randomSeed;
    Random random;
};

}  // namespace Tessaron
