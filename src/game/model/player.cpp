#include "game/model/player.h"

#include "game/model/model_logger.h"
#include "game/model/serialization_extensions.h"

namespace Tessaron {

void Player::IncrementScore(int argPoints) {
    totalScore += argPoints;
    roundScore += argPoints;
}

void Player::IncrementAllFivesScore(int argPoints) {
    allFivesMidRoundScore += argPoints;
}

void Player::ResetRoundScore() {
    roundScore = 0;
    allFivesMidRoundScore = 0;
}

void Player::ResetScore() {
    totalScore = 0;
    ResetRoundScore();
}

void Player::SaveData(Json& argData) const {
    argData.Set("TotalScore", totalScore);
    argData.Set("RoundScore", roundScore);
    argData.Set("AllFivesScore", allFivesMidRoundScore);
    argData.Set("PlayerType", static_cast<int>(playerType));
    argData.Set("Hand", SerializationExtensions::SaveTileModelCollectionData(hand.GetTiles()));
}

std::unique_ptr<Player> Player::LoadPlayerFromData(const Json& argData, std::span<TileModel* const> argGameTiles) {
    if (!argData.IsObject()) {
        ModelLogger::LogError("Null data dictionary.");
        return nullptr;
    }
    auto player = std::make_unique<Player>(SerializationExtensions::GetEnumValue<PlayerType>(argData, "PlayerType"));
    player->totalScore = SerializationExtensions::GetIntValue(argData, "TotalScore", 0);
    player->roundScore = SerializationExtensions::GetIntValue(argData, "RoundScore", 0);
    player->allFivesMidRoundScore = SerializationExtensions::GetIntValue(argData, "AllFivesScore", 0);

    const Json& saved = SerializationExtensions::GetDictionaryValue(argData, "Hand");
    if (!saved.IsObject()) {
        ModelLogger::LogError("Failed to load Hand tile data.");
        return nullptr;
    }
    const auto tiles = SerializationExtensions::LoadTileModelCollectionData(saved, argGameTiles);
    if (!tiles) {
        ModelLogger::LogError("Failed to load Hand tiles.");
        return nullptr;
    }
    for (TileModel* tile : *tiles) player->hand.AddToHand(tile);
    return player;
}

}  // namespace Tessaron
