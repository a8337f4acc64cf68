#pragma once

#include "game/bots/bot_base.h"
#include "game/bots/tournament_status.h"

#include <map>
#include <memory>
#include <optional>
#include <vector>

namespace Tessaron {

struct TournamentGameResults {
    int winnerID = 0;
    std::map<int, int> scorePerBot;  // by bot ID
};

// Listener for the events of a game between bots. Each function is called right after its event. Seats count from 0.
class TournamentGameListener {
public:
    virtual ~TournamentGameListener() = default;
    virtual void HandleRoundStarted(const GameModel&) {}
    virtual void HandleMove(const GameModel&, int /*seat*/, const Move&) {}
    virtual void HandleDraw(const GameModel&, int /*seat*/, const TileModel&) {}
    virtual void HandlePass(const GameModel&, int /*seat*/) {}
    virtual void HandleRoundOver(const GameModel&) {}
    virtual void HandleGameOver(const GameModel&) {}
};

// Plays one game between bots, without a human player, display or delays.
class TournamentGameLogic {
public:
    // Creates copies of the bots and seats them in the given order.
    TournamentGameLogic(const GameConfig& argConfig, const std::vector<const BotBase*>& argBots,
                        TournamentGameListener* argListener = nullptr);

    // Plays the game to its end. Returns nullopt if the tournament is no longer running, which is checked before each
    // turn. Also logs an error and returns nullopt if the number of bots is wrong or the game cannot continue, for
    // example because a bot returned an impossible move.
    std::optional<TournamentGameResults> Play(const TournamentStatus& argStatus);

protected:
    std::vector<std::unique_ptr<BotBase>> bots;  // by seat

private:
    bool PlayTurn();  // false if the game cannot continue
    TournamentGameResults GetResults() const;

    GameModel gameModel;
    TournamentGameListener* listener;
};

}  // namespace Tessaron
