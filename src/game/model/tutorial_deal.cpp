#include "game/model/tutorial_deal.h"

#include "game/model/model_logger.h"

namespace Tessaron {

namespace {

using SerializableTile = TutorialDealScriptableObject::SerializableTile;
using Tiles = TutorialDealScriptableObject::Tiles;

TileModel* Find(SerializableTile argTile, Tiles argTiles) {
    if (TileModel* tile = TileModel::Find(argTiles, argTile.major, argTile.minor)) return tile;
    ModelLogger::LogErrorFormat("Unable to find TileModel that matches tile: {0}|{1}", argTile.major, argTile.minor);
    return nullptr;
}

std::vector<TileModel*> FindAll(const std::vector<SerializableTile>& argNamed, Tiles argTiles) {
    std::vector<TileModel*> found;
    for (const SerializableTile named : argNamed) {
        if (TileModel* tile = Find(named, argTiles)) found.push_back(tile);
    }
    return found;
}

SerializableTile Name(const TileModel* argTile) {
    return argTile ? SerializableTile{argTile->majorValue, argTile->minorValue} : SerializableTile::invalid;
}

std::vector<SerializableTile> NameAll(Tiles argTiles) {
    std::vector<SerializableTile> names;
    for (const TileModel* tile : argTiles) names.push_back(Name(tile));
    return names;
}

}  // namespace

const SerializableTile SerializableTile::invalid{};

GameConfig TutorialDealScriptableObject::GetGameConfig() const {
    return GameConfig(gameType, numPlayers, scoreToWin);
}

std::vector<TileModel*> TutorialDealScriptableObject::GetTilesInPlayersHand(Tiles argTiles, int argRound) const {
    return FindAll(Round(argRound).playerHand, argTiles);
}

std::vector<TileModel*> TutorialDealScriptableObject::GetTilesInOpponentsHand(Tiles argTiles, int argRound) const {
    return FindAll(Round(argRound).opponentHand, argTiles);
}

std::vector<TileModel*> TutorialDealScriptableObject::GetBoneyardDrawOrder(Tiles argTiles, int argRound) const {
    return FindAll(Round(argRound).boneyardDrawOrder, argTiles);
}

std::vector<TutorialDealScriptableObject::OpponentMove> TutorialDealScriptableObject::GetOpponentMoves(
    Tiles argTiles, int argRound) const {
    std::vector<OpponentMove> moves;
    for (const SerializableMove& move : Round(argRound).opponentMoves) {
        const bool isLead = move.tileToAttachTo == SerializableTile::invalid;
        moves.push_back({Find(move.tileToPlace, argTiles), isLead ? nullptr : Find(move.tileToAttachTo, argTiles)});
    }
    return moves;
}

TileModel* TutorialDealScriptableObject::GetForcedPlayerTileOnFirstMove(Tiles argTiles, int argRound) const {
    const SerializableTile forced = Round(argRound).forcedPlayerTileOnFirstMove;
    return forced == SerializableTile::invalid ? nullptr : Find(forced, argTiles);
}

std::vector<TutorialDealScriptableObject::SerializableDrawMove> TutorialDealScriptableObject::GetBoneyardDrawsPerTurn(
    int argRound) const {
    return Round(argRound).boneyardDrawsPerTurn;
}

bool TutorialDealScriptableObject::GetShouldShowScoringAssistanceForRoundIndex(int argRound) const {
    return Round(argRound).shouldShowScoringAssistance;
}

void TutorialDealScriptableObject::RemoveRound(int argRound) {
    roundConfig.erase(roundConfig.begin() + argRound);
}

void TutorialDealScriptableObject::SetShouldShowScoringAssistanceForRound(bool argShow, int argRound) {
    roundConfig.at(argRound).shouldShowScoringAssistance = argShow;
}

void TutorialDealScriptableObject::SetPlayersHand(Tiles argTiles, int argRound) {
    roundConfig.at(argRound).playerHand = NameAll(argTiles);
}

void TutorialDealScriptableObject::SetOpponentsHand(Tiles argTiles, int argRound) {
    roundConfig.at(argRound).opponentHand = NameAll(argTiles);
}

void TutorialDealScriptableObject::SetBoneyardDrawOrder(Tiles argTiles, int argRound) {
    roundConfig.at(argRound).boneyardDrawOrder = NameAll(argTiles);
}

void TutorialDealScriptableObject::SetOpponentMoves(std::span<const OpponentMove> argMoves, int argRound) {
    std::vector<SerializableMove>& moves = roundConfig.at(argRound).opponentMoves;
    moves.clear();
    for (const OpponentMove& move : argMoves) moves.push_back({Name(move.tileToPlace), Name(move.tileToAttachTo)});
}

void TutorialDealScriptableObject::SetDrawMoves(std::vector<SerializableDrawMove> argDraws, int argRound) {
    roundConfig.at(argRound).boneyardDrawsPerTurn = std::move(argDraws);
}

void TutorialDealScriptableObject::SetForcedPlayerTileOnFirstMove(const TileModel* argTile, int argRound) {
    roundConfig.at(argRound).forcedPlayerTileOnFirstMove = Name(argTile);
}

const TutorialDealScriptableObject::SerializableRound& TutorialDealScriptableObject::Round(int argRound) const {
    static const SerializableRound kNoScript;
    return argRound >= 0 && argRound < GetNumberOfRounds() ? roundConfig[static_cast<std::size_t>(argRound)]
                                                           : kNoScript;
}

}  // namespace Tessaron
