#pragma once

#include "foundation/json.h"
#include "game/model/game_types.h"
#include "game/model/tile_set.h"
#include "platform/base/random.h"

#include <optional>

namespace Tessaron {

// The fixed settings of a game, and its only random generator.
class GameConfig {
public:
    static constexpr int kUnseeded = -1;  // seeds the game from SharedRandom, so only on the main thread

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
    bool includeHumanPlayer;  // as the first player
    int randomSeed;
    Random random;
};

}  // namespace Tessaron
