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
    std::map<int, int> scorePerBot;  // by the bots' ids
};

// Hears what happens in a game between bots, right after it happened. Seats count from 0.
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

// One game between bots, without a human, a screen or a pause.
class TournamentGameLogic {
public:
    // Seats fresh copies of the bots, in their order.
    TournamentGameLogic(const GameConfig& argConfig, const std::vector<const BotBase*>& argBots,
                        TournamentGameListener* argListener = nullptr);

    // Plays to the end; none when stopped before, at the start of a turn.
    std::optional<TournamentGameResults> Play(const TournamentStatus& argStatus);

private:
    void PlayTurn();
    TournamentGameResults GetResults() const;

    GameModel gameModel;
    std::vector<std::unique_ptr<BotBase>> bots;  // by seat
    TournamentGameListener* listener;
};

}  // namespace Tessaron
