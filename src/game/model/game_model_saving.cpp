#include "game/model/game_model.h"
#include "game/model/model_logger.h"
#include "game/model/serialization_extensions.h"

#include <algorithm>

namespace Tessaron {

namespace {

// Far above the counts of any real game, but low enough that sums cannot overflow.
constexpr int kHighestCount = 1'000'000;

bool IsValidCount(int argCount) {
    return argCount >= 0 && argCount <= kHighestCount;
}

template <typename Saveable>
Json SaveAll(const std::vector<Saveable>& argItems) {
    Json list = Json::MakeArray();
    for (const Saveable& item : argItems) {
        if constexpr (std::is_pointer_v<Saveable>) {
            list.Add(SerializationExtensions::SaveData(*item));
        } else {
            list.Add(SerializationExtensions::SaveData(item));
        }
    }
    return list;
}

void Remove(std::vector<TileModel*>& argFrom, const std::vector<TileModel*>& argTiles) {
    for (TileModel* tile : argTiles) std::erase(argFrom, tile);
}

}  // namespace

void GameModel::SaveData(Json& argData) const {
    const auto leader = std::ranges::find(players, playerWhoWentFirstThisRound);
    argData.Set("GameConfig", SerializationExtensions::SaveData(config));
    argData.Set("Boneyard", SerializationExtensions::SaveData(boneyard));
    argData.Set("Players", SaveAll(players));
    argData.Set("Moves", SaveAll(movesStack));
    argData.Set("RoundNumber", roundNumber);
    argData.Set("IsRoundOver", isRoundOver);
    argData.Set("ActivePlayerIndex", activePlayerIndex);
    argData.Set("PlayerWhoWentFirst", leader == players.end() ? -1 : static_cast<int>(leader - players.begin()));
    argData.Set("ConsecutiveBoneyardDraws", consecutiveBoneyardDraws);
    argData.Set("HumanPlayerBoneyardTileDrawn", humanPlayerBoneyardTileDrawn);
    argData.Set("AiPlayerBoneyardTileDrawn", aiPlayerBoneyardTileDrawn);
    argData.Set("NumDragToMove", numDragToPlay);
    argData.Set("NumTapToMove", numTapToPlay);
    argData.Set("IsTutorialDeal", isTutorialDeal);
    argData.Set("TutorialDealIndex", tutorialDealIndex);
    argData.Set("TutorialBotRoundIndex", tutorialRoundBotTurnIndex);
}

bool GameModel::LoadData(const Json& argData) {
    if (!argData.IsObject()) {
        ModelLogger::LogError("Attempting to load GameModel with null Dictionary of data.");
        return false;
    }
    const Json& savedConfig = SerializationExtensions::GetDictionaryValue(argData, "GameConfig");
    if (!savedConfig.IsObject()) {
        ModelLogger::LogError("Failed to load GameConfig data.");
        return false;
    }
    const std::optional<GameConfig> loadedConfig = GameConfig::LoadGameConfigFromData(savedConfig);
    if (!loadedConfig || loadedConfig->scoreToWin <= 0 || !IsValidCount(loadedConfig->scoreToWin)) {
        ModelLogger::LogError("Failed to load GameConfig.");
        return false;
    }
    config = *loadedConfig;
    CreateTiles();
    board = Board(IsSpinnerEnabled());
    scorer = Scorer(config);

    // Tiles that have not been found in the data yet. Each tile must be found exactly once.
    std::vector<TileModel*> unplaced = allTiles;
    const Json& savedBoneyard = SerializationExtensions::GetDictionaryValue(argData, "Boneyard");
    if (!savedBoneyard.IsObject()) {
        ModelLogger::LogError("Failed to load Boneyard data.");
        return false;
    }
    std::optional<Boneyard> loadedBoneyard = Boneyard::LoadBoneyardFromData(savedBoneyard, config.random, unplaced);
    if (!loadedBoneyard) {
        ModelLogger::LogError("Failed to load Boneyard.");
        return false;
    }
    boneyard = std::move(*loadedBoneyard);
    Remove(unplaced, boneyard.GetTiles());
    if (!LoadSeats(argData, unplaced) || !LoadMoves(argData, unplaced)) return false;
    if (!unplaced.empty()) {
        ModelLogger::LogError("Failed to load TileModel data.");
        return false;
    }
    return LoadProgress(argData);
}

bool GameModel::LoadSeats(const Json& argData, std::vector<TileModel*>& argUnplaced) {
    const Json& saved = SerializationExtensions::GetListValue(argData, "Players");
    if (!saved.IsArray() || static_cast<int>(saved.Size()) != config.NumSeats()) {
        ModelLogger::LogError("Failed to load Players data.");
        return false;
    }
    seats.clear();
    players.clear();
    for (const Json& item : saved.Items()) {
        std::unique_ptr<Player> player = Player::LoadPlayerFromData(item, argUnplaced);
        if (!player || !IsValidCount(player->totalScore) || !IsValidCount(player->roundScore) ||
            !IsValidCount(player->allFivesMidRoundScore)) {
            ModelLogger::LogError("Failed to load Player.");
            return false;
        }
        Remove(argUnplaced, player->hand.GetTiles());
        players.push_back(player.get());
        seats.push_back(std::move(player));
    }
    return true;
}

bool GameModel::LoadMoves(const Json& argData, std::vector<TileModel*>& argUnplaced) {
    const Json& saved = SerializationExtensions::GetListValue(argData, "Moves");
    if (!saved.IsArray()) {
        ModelLogger::LogError("Failed to load Moves Stack data.");
        return false;
    }
    movesStack.clear();
    for (const Json& item : saved.Items()) {
        const std::optional<Move> move = Move::LoadMoveFromData(item, allTiles);
        if (!move || std::erase(argUnplaced, move->tileToPlace) == 0) {
            ModelLogger::LogError("Failed to load Move data.");
            return false;
        }
        movesStack.push_back(*move);
        if (!PlaceOnBoard(*move)) {
            ModelLogger::LogErrorFormat(move->isInitialPlacement ? "Failed to place initial tile on Board. {0}"
                                                                 : "Failed to place tile on Board. {0}",
                                        move->ToString());
            return false;
        }
    }
    return true;
}

bool GameModel::LoadProgress(const Json& argData) {
    using SerializationExtensions::GetIntValue;
    const auto isSeat = [this](int argIndex) { return argIndex >= 0 && argIndex < static_cast<int>(players.size()); };

    roundNumber = GetIntValue(argData, "RoundNumber", 0);
    isRoundOver = SerializationExtensions::GetBoolValue(argData, "IsRoundOver", false);
    const int activeIndex = GetIntValue(argData, "ActivePlayerIndex", -1);
    if (!isSeat(activeIndex)) {
        ModelLogger::LogErrorFormat("Invalid active player index: {0}", activeIndex);
        return false;
    }
    SetActivePlayer(activeIndex);
    const int leaderIndex = GetIntValue(argData, "PlayerWhoWentFirst", -1);
    if (!isSeat(leaderIndex)) {
        ModelLogger::LogErrorFormat("Invalid player who went first this round index: {0}", leaderIndex);
        return false;
    }
    playerWhoWentFirstThisRound = players[leaderIndex];

    consecutiveBoneyardDraws = GetIntValue(argData, "ConsecutiveBoneyardDraws", 0);
    humanPlayerBoneyardTileDrawn = GetIntValue(argData, "HumanPlayerBoneyardTileDrawn", 0);
    aiPlayerBoneyardTileDrawn = GetIntValue(argData, "AiPlayerBoneyardTileDrawn", 0);
    numDragToPlay = GetIntValue(argData, "NumDragToMove", 0);
    numTapToPlay = GetIntValue(argData, "NumTapToMove", 0);
    isTutorialDeal = SerializationExtensions::GetBoolValue(argData, "IsTutorialDeal", false);
    tutorialDealIndex = GetIntValue(argData, "TutorialDealIndex", -1);
    tutorialRoundBotTurnIndex = GetIntValue(argData, "TutorialBotRoundIndex", -1);

    for (const int count : {roundNumber, consecutiveBoneyardDraws, humanPlayerBoneyardTileDrawn,
                            aiPlayerBoneyardTileDrawn, numDragToPlay, numTapToPlay}) {
        if (IsValidCount(count)) continue;
        ModelLogger::LogErrorFormat("No game has counted to {0}", count);
        return false;
    }
    // If no player can move, but the round is not marked as over, the game could never continue.
    if (isRoundOver != CheckIfRoundShouldBeOver()) {
        ModelLogger::LogError("The saved IsRoundOver flag does not match the saved tiles");
        return false;
    }
    if (!isTutorialDeal) return true;
    if (tutorialDealIndex < 0) {
        ModelLogger::LogErrorFormat("Invalid tutorial Deal Index: {0}", tutorialDealIndex);
        return false;
    }
    if (tutorialRoundBotTurnIndex < 0 || !IsValidCount(tutorialRoundBotTurnIndex)) {
        ModelLogger::LogErrorFormat("Invalid tutorial Round Bot Turn Index: {0}", tutorialRoundBotTurnIndex);
        return false;
    }
    return true;
}

}  // namespace Tessaron
