#include "game/model/game_config.h"

#include "game/model/model_logger.h"
#include "game/model/serialization_extensions.h"

#include <algorithm>

namespace Tessaron {

namespace {

std::uint64_t SourceSeed(int argSeed) {
    return argSeed == GameConfig::kUnseeded ? SharedRandom().Next32() : static_cast<std::uint64_t>(argSeed);
}

}  // namespace

GameConfig::GameConfig(GameType argGameType, PlayerCount argNumPlayers, int argScoreToWin, int argSeed,
                       bool argIncludeHumanPlayer, const TileSet& argTileSet)
    : gameType(argGameType),
      tileSet(argTileSet),
      numPlayers(argNumPlayers),
      initialTilesInHand(GetNumberOfInitialHandTilesForPlayerCount(argNumPlayers)),
      initialTilesInBoneyard(std::max(0, tileSet.totalTiles - NumSeats() * initialTilesInHand)),
      scoreToWin(argScoreToWin),
      includeHumanPlayer(argIncludeHumanPlayer),
      randomSeed(argSeed),
      random(SourceSeed(argSeed)) {}

int GameConfig::GetNumberOfInitialHandTilesForPlayerCount(PlayerCount argNumPlayers) {
    if (argNumPlayers == PlayerCount::Four) return 5;
    if (argNumPlayers != PlayerCount::Two) {
        ModelLogger::LogFormat("Unexpected number of players: {0}. Defaulting to 7 initial tiles.", argNumPlayers);
    }
    return 7;
}

void GameConfig::SaveData(Json& argData) const {
    argData.Set("GameType", static_cast<int>(gameType));
    argData.Set("NumPlayers", NumSeats());
    argData.Set("ScoreToWin", scoreToWin);
    argData.Set("RandomSeed", randomSeed);
}

std::optional<GameConfig> GameConfig::LoadGameConfigFromData(const Json& argData) {
    if (!argData.IsObject()) {
        ModelLogger::LogError("Null data dictionary.");
        return std::nullopt;
    }
    return GameConfig(SerializationExtensions::GetEnumValue(argData, "GameType", GameType::AllFives),
                      SerializationExtensions::GetEnumValue(argData, "NumPlayers", PlayerCount::Two),
                      SerializationExtensions::GetIntValue(argData, "ScoreToWin", 150),
                      SerializationExtensions::GetIntValue(argData, "RandomSeed", kUnseeded));
}

}  // namespace Tessaron
