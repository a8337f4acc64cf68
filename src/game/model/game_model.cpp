#include "game/model/game_model.h"

#include "game/model/attachment_utils.h"
#include "game/model/model_logger.h"

#include <algorithm>
#include <utility>

namespace Tessaron {

namespace {

void ShuffleList(std::vector<TileModel*>& argTiles, Random& argRandom) {
    const int count = static_cast<int>(argTiles.size());
    for (int i = 0; i < count; ++i) std::swap(argTiles[i], argTiles[i + argRandom.NextInt() % (count - i)]);
}

}  // namespace

GameModel::GameModel()
    : config(GameType::AllFives, PlayerCount::Two, 0), board(false), boneyard(config.random), scorer(config) {}

GameModel::GameModel(const GameConfig& argConfig)
    : config(argConfig), board(IsSpinnerEnabled()), boneyard(config.random), scorer(config) {
    CreateTiles();
    if (config.includeHumanPlayer) AddSeat(PlayerType::Human);
    while (static_cast<int>(players.size()) < config.NumSeats()) AddSeat(PlayerType::AI);
}

GameModel::~GameModel() = default;

bool GameModel::IsSpinnerEnabled() const {
    switch (config.gameType) {
        case GameType::Draw:
            return false;
        case GameType::AllFives:
            return true;
    }
    return false;
}

void GameModel::CreateTiles() {
    tiles = TileSet::CreateTilesForTileSet(config.tileSet);
    allTiles.clear();
    for (const auto& tile : tiles) allTiles.push_back(tile.get());
}

void GameModel::AddSeat(PlayerType argPlayerType) {
    seats.push_back(std::make_unique<Player>(argPlayerType));
    players.push_back(seats.back().get());
}

void GameModel::StartNewRound() {
    isRoundOver = false;
    ++roundNumber;
    board.Reset();
    for (TileModel* tile : allTiles) tile->Reset();
    movesStack.clear();

    tutorialRoundBotTurnIndex = 0;
    tutorialBoneyardDrawData.clear();
    if (!isTutorialDeal || !StartNewRoundForTutorialDeal()) {
        if (isTutorialDeal) ModelLogger::Log("Unable to deal tutorial round, dealing a random round instead.");
        DealRandomRound();
    }

    for (Player* player : players) player->ResetRoundScore();
    SetActivePlayer(DetermineWhichPlayerHasFirstMove());
    playerWhoWentFirstThisRound = activePlayer;
    humanPlayerBoneyardTileDrawn = 0;
    aiPlayerBoneyardTileDrawn = 0;
    numTapToPlay = 0;
    numDragToPlay = 0;
}

void GameModel::DealRandomRound() {
    ShuffleList(allTiles, config.random);
    const std::vector<TileModel*> remaining = InitializePlayerHands();
    boneyard.Clear();
    boneyard.AddTiles(remaining);
}

std::vector<TileModel*> GameModel::InitializePlayerHands() {
    const std::size_t handSize = std::min<std::size_t>(config.initialTilesInHand, allTiles.size() / players.size());
    std::vector<TileModel*> remaining(allTiles.begin() + handSize * players.size(), allTiles.end());
    auto next = allTiles.begin();
    for (Player* player : players) {
        std::vector<TileModel*> dealt(next, next + handSize);
        next += handSize;
        if (player->IsAIPlayer()) PreventFullSuit(dealt, remaining);
        player->hand.ClearHand();
        for (TileModel* tile : dealt) player->hand.AddToHand(tile);
    }
    if (IsFirstRound()) LetHumanAnswerFirstTile(remaining);
    return remaining;
}

// If a bot had all seven tiles of one value, the other players could never play that value.
void GameModel::PreventFullSuit(std::vector<TileModel*>& argDealt, std::vector<TileModel*>& argRemaining) const {
    for (std::size_t swaps = 0; swaps < argRemaining.size() && DoesTileCollectionContainFullSetOfValues(argDealt);
         ++swaps) {
        ModelLogger::LogFormat(
            "Overriding AI player's initial hand to prevent a full set of values. Replacing {0} with {1}.",
            argDealt.front(), argRemaining.front());
        std::swap(argDealt.front(), argRemaining.front());
        std::rotate(argDealt.begin(), argDealt.begin() + 1, argDealt.end());
        std::rotate(argRemaining.begin(), argRemaining.begin() + 1, argRemaining.end());
    }
}

bool GameModel::DoesTileCollectionContainFullSetOfValues(std::span<TileModel* const> argTiles) const {
    for (int value = config.tileSet.minTileValue; value <= config.tileSet.maxTileValue; ++value) {
        const auto count =
            std::ranges::count_if(argTiles, [=](const TileModel* tile) { return tile->HasValue(value); });
        if (count >= config.tileSet.NumTileValues()) return true;
    }
    return false;
}

// If a bot begins the game with a double, ensures that the human player can answer it. Otherwise the player's first
// turn could begin with drawing tiles.
void GameModel::LetHumanAnswerFirstTile(std::vector<TileModel*>& argRemaining) {
    const Player* leader = players[DetermineWhichPlayerHasFirstMove()];
    const TileModel* lead = leader->hand.GetHighestValueDoubleInHand();
    Player* human = GetHumanPlayer();
    if (!leader->IsAIPlayer() || !lead || !human) return;

    const auto answersLead = [=](const TileModel* tile) { return tile->HasValue(lead->majorValue); };
    if (std::ranges::any_of(human->hand.GetTiles(), answersLead)) return;
    const auto answer = std::ranges::find_if(argRemaining, answersLead);
    if (answer == argRemaining.end()) return;

    TileModel* replaced = human->hand.GetTiles().front();
    ModelLogger::LogFormat(
        "Overriding human player's initial hand to prevent immediate boneyard draw. Replacing {0} with {1}.", replaced,
        *answer);
    human->hand.RemoveFromHand(replaced);
    human->hand.AddToHand(*answer);
    argRemaining.erase(answer);
    argRemaining.push_back(replaced);
}

int GameModel::DetermineWhichPlayerHasFirstMove() const {
    const int numSeats = static_cast<int>(players.size());
    if (!IsFirstRound()) {
        const auto leader = std::ranges::find(players, playerWhoWentFirstThisRound);
        return static_cast<int>(leader - players.begin() + 1) % numSeats;
    }
    // Any double beats all other tiles. In a tie, the earlier player starts.
    const auto bestLead = [](const Player* player) {
        if (const TileModel* highestDouble = player->hand.GetHighestValueDoubleInHand()) {
            return std::pair(true, highestDouble->TotalPips());
        }
        const std::vector<TileModel*> ascending = player->hand.GetTilesInAscendingOrder();
        return std::pair(false, ascending.empty() ? 0 : ascending.back()->TotalPips());
    };
    return static_cast<int>(std::ranges::max_element(players, {}, bestLead) - players.begin());
}

std::vector<Player*> GameModel::GetAIPlayers() const {
    std::vector<Player*> bots;
    std::ranges::copy_if(players, std::back_inserter(bots), &Player::IsAIPlayer);
    return bots;
}

Player* GameModel::GetHumanPlayer() const {
    const auto human = std::ranges::find_if(players, &Player::IsHumanPlayer);
    return human == players.end() ? nullptr : *human;
}

Player* GameModel::GetNextPlayer() const {
    return players[NextPlayerIndex()];
}

void GameModel::CycleToNextPlayer() {
    SetActivePlayer(NextPlayerIndex());
}

int GameModel::NextPlayerIndex() const {
    return (activePlayerIndex + 1) % static_cast<int>(players.size());
}

void GameModel::SetActivePlayer(int argIndex) {
    activePlayerIndex = argIndex;
    activePlayer = players[argIndex];
}

Player* GameModel::GetRandomAIPlayer() {
    const std::vector<Player*> bots = GetAIPlayers();
    return bots.empty() ? nullptr : bots[config.random.NextInt(static_cast<int>(bots.size()))];
}

std::vector<Move> GameModel::GetPossibleMovesForPlayer(const Player& argPlayer) const {
    if (board.NumTiles() == 0) return GetPossibleFirstMoves(argPlayer);
    std::vector<Move> moves;
    moves.reserve(argPlayer.hand.GetTiles().size());
    const AttachmentPoints ends = board.OpenAttachments();
    for (TileModel* tile : argPlayer.hand.GetTiles()) {
        for (AttachmentPoint* end : ends) {
            if (AttachmentUtils::CanAttach(tile, end)) moves.emplace_back(tile, end);
        }
    }
    return moves;
}

std::vector<Move> GameModel::GetPossibleFirstMoves(const Player& argPlayer) const {
    if (isTutorialDeal && argPlayer.IsHumanPlayer()) {
        if (TileModel* forced = GetForcedTutorialTile(argPlayer)) return {Move(forced)};
    }
    if (IsFirstRound()) {
        if (TileModel* highestDouble = argPlayer.hand.GetHighestValueDoubleInHand()) return {Move(highestDouble)};
    }
    std::vector<Move> moves;
    for (TileModel* tile : argPlayer.hand.GetTiles()) moves.emplace_back(tile);
    return moves;
}

bool GameModel::HasPossibleMove(const Player& argPlayer) const {
    if (board.NumTiles() == 0) return !argPlayer.hand.IsHandEmpty();
    return std::ranges::any_of(argPlayer.hand.GetTiles(), [this](TileModel* tile) { return CanJoinBoard(tile); });
}

bool GameModel::CanJoinBoard(TileModel* argTile) const {
    return !AttachmentUtils::GetTargetableAttachmentsOnBoard(argTile, board).empty();
}

bool GameModel::DoesPlayerMovesContainTile(const Player& argPlayer, const TileModel* argTile) const {
    return std::ranges::any_of(GetPossibleMovesForPlayer(argPlayer),
                               [=](const Move& move) { return move.tileToPlace == argTile; });
}

TileModel* GameModel::DrawRandomTileFromBoneyard(Player& argPlayer) {
    if (isRoundOver) {
        ModelLogger::LogError("Attempting to draw from the boneyard while the round is over.");
        return nullptr;
    }
    TileModel* tile = nullptr;
    if (isTutorialDeal) {
        tile = boneyard.DrawFirstTile();
    } else {
        if (argPlayer.IsHumanPlayer()) tile = DrawPlayableTile(argPlayer);
        if (!tile) tile = boneyard.DrawRandomTile();
    }
    if (!tile) {
        ModelLogger::LogError("Unable to draw a random tile from the boneyard.");
        return nullptr;
    }
    HandleTileDrawnFromBoneyard(argPlayer, tile);
    return tile;
}

// Returns a playable tile, or null for an ordinary random draw. The chance of a playable tile grows with the size of
// the hand and with the number of unplayable tiles drawn in a row.
TileModel* GameModel::DrawPlayableTile(const Player& argPlayer) {
    const float chance = std::min(0.04f * static_cast<float>(argPlayer.hand.GetTiles().size()) +
                                      0.06f * static_cast<float>(consecutiveBoneyardDraws),
                                  1.0f);
    const bool isForced = config.random.NextReal() < chance;
    ModelLogger::LogFormat("Should Force Draw Playable Tile: {0}, Percent Chance: {1}%", isForced, chance * 100.0f);
    if (!isForced) return nullptr;
    const auto playable =
        std::ranges::find_if(boneyard.GetTiles(), [this](TileModel* tile) { return CanJoinBoard(tile); });
    if (playable == boneyard.GetTiles().end()) return nullptr;
    ModelLogger::Log("Forcing a playable tile to be drawn from the boneyard.");
    TileModel* tile = *playable;
    boneyard.RemoveTile(tile);
    return tile;
}

bool GameModel::DrawSpecificTileFromBoneyard(Player& argPlayer, TileModel* argTile) {
    if (isRoundOver) {
        ModelLogger::LogError("Attempting to draw from the boneyard while the round is over.");
        return false;
    }
    if (!boneyard.RemoveTile(argTile)) {
        ModelLogger::LogErrorFormat("Unable to draw tile ({0}) from the boneyard.",
                                    argTile ? argTile->ToString() : "none");
        return false;
    }
    HandleTileDrawnFromBoneyard(argPlayer, argTile);
    return true;
}

void GameModel::HandleTileDrawnFromBoneyard(Player& argPlayer, TileModel* argTile) {
    if (!argPlayer.hand.AddToHand(argTile)) {
        ModelLogger::LogError(
            "Unable to add tile to player's hand. Does this tile already exist in the player's hand?");
        return;
    }
    ++(argPlayer.IsAIPlayer() ? aiPlayerBoneyardTileDrawn : humanPlayerBoneyardTileDrawn);
    if (HasPossibleMove(argPlayer)) {
        CheckForConsecutiveDraws(argPlayer);
        consecutiveBoneyardDraws = 0;
    } else {
        ++consecutiveBoneyardDraws;
    }
    EndRoundIfOver();
}

void GameModel::CheckForConsecutiveDraws(Player& argPlayer) {
    const int draws = consecutiveBoneyardDraws + 1;
    const int worthMentioning = argPlayer.IsAIPlayer() ? 3 : 4;
    if (draws >= worthMentioning) onConsecutiveDraws(argPlayer, draws);
}

bool GameModel::PerformMove(Player& argPlayer, const Move& argMove) {
    if (isRoundOver) {
        ModelLogger::LogError("Attempting to perform move while the round is over.");
        return false;
    }
    TileModel* tile = argMove.tileToPlace;
    if (!argPlayer.hand.RemoveFromHand(tile)) {
        ModelLogger::LogError(
            "Unable to remove tile from player's hand. Are you sure this tile exists in this player's hand?");
        return false;
    }
    if (!PlaceOnBoard(argMove)) {
        ModelLogger::LogError("Unable to place tile on board.");
        argPlayer.hand.AddToHand(tile);
        return false;
    }
    movesStack.push_back(argMove);
    const int points = scorer.CalculatePointsForBoard(board);
    argPlayer.IncrementScore(points);
    argPlayer.IncrementAllFivesScore(points);
    EndRoundIfOver();
    return true;
}

bool GameModel::PlaceOnBoard(const Move& argMove) {
    return argMove.isInitialPlacement ? board.TryPlaceInitialTile(argMove.tileToPlace)
                                      : board.TryPlaceTile(argMove.tileToPlace, argMove.targetAttachment);
}

void GameModel::EndRoundIfOver() {
    isRoundOver = CheckIfRoundShouldBeOver();
    if (isRoundOver) HandleRoundOver();
}

bool GameModel::IsDominoVictory() const {
    return std::ranges::any_of(players, [](const Player* player) { return player->hand.IsHandEmpty(); });
}

bool GameModel::IsBlockVictory() const {
    return boneyard.GetNumTiles() == 0 &&
           std::ranges::none_of(players, [this](const Player* player) { return HasPossibleMove(*player); });
}

Player* GameModel::GetRoundWinner() const {
    if (!isRoundOver) {
        ModelLogger::Log("Round is not yet over, returning null winner.");
        return nullptr;
    }
    const auto finished =
        std::ranges::find_if(players, [](const Player* player) { return player->hand.IsHandEmpty(); });
    if (finished != players.end()) return *finished;

    const auto pips = [](const Player* player) { return player->hand.GetHandPipValue(); };
    Player* lowest = *std::ranges::min_element(players, {}, pips);
    return std::ranges::count(players, pips(lowest), pips) > 1 ? nullptr : lowest;
}

void GameModel::HandleRoundOver() {
    Player* winner = GetRoundWinner();
    // The move that ended the round may also have won the game. Another player must not overtake the winner then.
    if (!winner || (IsGameComplete() && winner != GetGameWinner())) return;
    std::vector<const Hand*> hands;
    for (const Player* player : players) hands.push_back(&player->hand);
    winner->IncrementScore(scorer.CalculatePointsForEndOfRound(hands));
}

bool GameModel::IsGameComplete() const {
    return std::ranges::any_of(players,
                               [this](const Player* player) { return player->totalScore >= config.scoreToWin; });
}

Player* GameModel::GetGameWinner() const {
    if (!IsGameComplete()) {
        ModelLogger::Log("Game is not yet complete, returning null winner.");
        return nullptr;
    }
    const auto winner = std::ranges::max_element(players, {}, &Player::totalScore);
    return (*winner)->totalScore > 0 ? *winner : nullptr;
}

std::string GameModel::GetPlayersScoreInfo() const {
    const Player* human = GetHumanPlayer();
    std::string info = text::Format("Player: {0}", human ? human->totalScore : 0);
    int number = 0;
    for (const Player* bot : GetAIPlayers()) info += text::Format(", Bot{0}: {1}", number++, bot->totalScore);
    return info;
}

bool GameModel::DidHumanPlayerMakeAnyMoveThisGame() const {
    if (!IsFirstRound()) return true;
    const bool humanLed = playerWhoWentFirstThisRound && playerWhoWentFirstThisRound->IsHumanPlayer();
    return GetNumberOfMoves() >= (humanLed ? 1 : 2);
}

}  // namespace Tessaron
