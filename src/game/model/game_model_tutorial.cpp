#include "game/model/game_model.h"
#include "game/model/model_logger.h"

#include <algorithm>

namespace Tessaron {

namespace {

// Adds argTiles to argDealt. Returns false if one of them has already been dealt.
bool DealOnce(std::span<TileModel* const> argTiles, std::vector<TileModel*>& argDealt) {
    for (TileModel* tile : argTiles) {
        if (std::ranges::find(argDealt, tile) != argDealt.end()) return false;
        argDealt.push_back(tile);
    }
    return true;
}

}  // namespace

GameModel::GameModel(int argTutorialDealIndex, const TutorialDealScriptableObject& argDeal)
    : GameModel(argDeal.GetGameConfig()) {
    isTutorialDeal = true;
    tutorialDealIndex = argTutorialDealIndex;
    tutorialDeal = &argDeal;
}

bool GameModel::StartNewRoundForTutorialDeal() {
    if (!tutorialDeal) {
        ModelLogger::LogError("Unable to start new round - tutorial deal became null");
        return false;
    }
    const int round = roundNumber - 1;
    if (round >= tutorialDeal->GetNumberOfRounds()) {
        ModelLogger::LogFormat("Unable to start new round, round index out of range: {0}", round);
        return false;
    }

    std::vector<TileModel*> dealt;
    for (Player* player : players) {
        const std::vector<TileModel*> hand = player->IsHumanPlayer()
                                                 ? tutorialDeal->GetTilesInPlayersHand(allTiles, round)
                                                 : tutorialDeal->GetTilesInOpponentsHand(allTiles, round);
        if (!DealOnce(hand, dealt)) {
            ModelLogger::LogError("Unable to deal new tutorial round: There are duplicate tiles in player hands");
            return false;
        }
        player->hand.ClearHand();
        for (TileModel* tile : hand) player->hand.AddToHand(tile);
    }

    const std::vector<TileModel*> drawOrder = tutorialDeal->GetBoneyardDrawOrder(allTiles, round);
    if (!DealOnce(drawOrder, dealt)) {
        ModelLogger::LogError(
            "Unable to deal new tutorial round: There are duplicate tiles between boneyard and player hands");
        return false;
    }
    std::vector<TileModel*> others;
    std::ranges::copy_if(allTiles, std::back_inserter(others),
                         [&](TileModel* tile) { return std::ranges::find(dealt, tile) == dealt.end(); });
    boneyard.Clear();
    boneyard.AddTiles(drawOrder);
    boneyard.AddTiles(others);
    tutorialBoneyardDrawData = tutorialDeal->GetBoneyardDrawsPerTurn(round);
    return true;
}

TileModel* GameModel::GetForcedTutorialTile(const Player& argPlayer) const {
    if (!tutorialDeal) {
        ModelLogger::LogError("Unable to look for tutorial player move: Tutorial Deal became null");
        return nullptr;
    }
    TileModel* forced = tutorialDeal->GetForcedPlayerTileOnFirstMove(allTiles, roundNumber - 1);
    if (!forced || argPlayer.hand.Contains(forced)) return forced;
    ModelLogger::LogErrorFormat("Unable to force human player play tile {0}: Unable to find said tile in player's hand",
                                forced->ToString());
    return nullptr;
}

void GameModel::SetTutorialDeal(const TutorialDealScriptableObject& argDeal) {
    if (tutorialDeal) {
        ModelLogger::LogError("Game Model already contains a tutorial deal, this should never happen");
    }
    tutorialDeal = &argDeal;
    tutorialBoneyardDrawData = argDeal.GetBoneyardDrawsPerTurn(roundNumber - 1);
}

bool GameModel::ShouldTutorialBotSpecialDraw(int argTurnIndex) {
    for (auto& draw : tutorialBoneyardDrawData) {
        if (draw.turn != argTurnIndex || draw.tilesToDraw <= 0) continue;
        --draw.tilesToDraw;
        return true;
    }
    return false;
}

std::vector<TutorialDealScriptableObject::OpponentMove> GameModel::GetTutorialOpponentMovesForCurrentRound() const {
    if (!tutorialDeal) return {};
    return tutorialDeal->GetOpponentMoves(allTiles, roundNumber - 1);
}

int GameModel::GetTutorialOpponentMoveIndex() const {
    return std::max(0, tutorialRoundBotTurnIndex - 1);
}

std::vector<TutorialDealScriptableObject::SerializableDrawMove> GameModel::GetTutorialDrawData(
    int argRoundIndex) const {
    if (!tutorialDeal) return {};
    return tutorialDeal->GetBoneyardDrawsPerTurn(argRoundIndex);
}

bool GameModel::GetScoringAssistanceEnabledForTutorialDealRound() const {
    if (!HasScoringMoves(config.gameType)) return false;
    const int round = roundNumber - 1;
    if (tutorialDeal && round >= 0 && round < tutorialDeal->GetNumberOfRounds()) {
        return tutorialDeal->GetShouldShowScoringAssistanceForRoundIndex(round);
    }
    return !isScoringAssistanceEnabledByUser || isScoringAssistanceEnabledByUser();
}

}  // namespace Tessaron
