#include "game/bots/tournament_game_logic.h"

#include "game/bots/bot_factory.h"
#include "game/model/model_logger.h"

#include <algorithm>

namespace Tessaron {

namespace {

TournamentGameListener& NullListener() {
    static TournamentGameListener nobody;
    return nobody;
}

}  // namespace

TournamentGameLogic::TournamentGameLogic(const GameConfig& argConfig, const std::vector<const BotBase*>& argBots,
                                         TournamentGameListener* argListener)
    : gameModel(argConfig), listener(argListener ? argListener : &NullListener()) {
    for (const BotBase* bot : argBots) bots.push_back(BotFactory::CreateBot(*bot));
}

std::optional<TournamentGameResults> TournamentGameLogic::Play(const TournamentStatus& argStatus) {
    if (bots.size() != gameModel.GetPlayers().size()) {
        ModelLogger::LogError("Number of Players does not match number of Bots. This is not supported.");
        return std::nullopt;
    }
    while (!gameModel.IsGameComplete()) {
        gameModel.StartNewRound();
        listener->HandleRoundStarted(gameModel);
        while (!gameModel.IsRoundOver() && !gameModel.IsGameComplete()) {
            if (!argStatus.IsTournamentRunning() || !PlayTurn()) return std::nullopt;
        }
        if (gameModel.IsRoundOver()) listener->HandleRoundOver(gameModel);
    }
    listener->HandleGameOver(gameModel);
    return GetResults();
}

bool TournamentGameLogic::PlayTurn() {
    Player& player = *gameModel.GetActivePlayer();
    const int seat = gameModel.GetActivePlayerIndex();
    std::optional<Move> move = bots[seat]->DecideMove(gameModel, player);
    while (!move && gameModel.GetPossibleMovesForPlayer(player).empty()) {
        if (gameModel.GetNumTilesInBoneyard() == 0) {
            listener->HandlePass(gameModel, seat);
            gameModel.CycleToNextPlayer();
            return true;
        }
        const TileModel* drawn = gameModel.DrawRandomTileFromBoneyard(player);
        if (!drawn) {
            ModelLogger::LogError("Unable to draw random tile from the boneyard.");
            return false;
        }
        listener->HandleDraw(gameModel, seat, *drawn);
        if (gameModel.IsRoundOver()) return true;
        move = bots[seat]->DecideMove(gameModel, player);
    }
    if (!move || !gameModel.PerformMove(player, *move)) {
        ModelLogger::LogErrorFormat("The game ends because bot {0} returned an impossible move: {1}",
                                    bots[seat]->botName, move ? move->ToString() : "none");
        return false;
    }
    listener->HandleMove(gameModel, seat, *move);
    gameModel.CycleToNextPlayer();
    return true;
}

TournamentGameResults TournamentGameLogic::GetResults() const {
    const std::vector<Player*>& players = gameModel.GetPlayers();
    const auto winner = std::ranges::find(players, gameModel.GetGameWinner());
    TournamentGameResults results;
    results.winnerID = bots[winner - players.begin()]->uniqueID;
    for (std::size_t seat = 0; seat < bots.size(); ++seat)
        results.scorePerBot[bots[seat]->uniqueID] = players[seat]->totalScore;
    return results;
}

}  // namespace Tessaron
