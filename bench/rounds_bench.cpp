#include "game/bots/bot_factory.h"
#include "game/bots/tournament_game_logic.h"

#include <benchmark/benchmark.h>

namespace Tessaron {

namespace {

class RoundCounter : public TournamentGameListener {
public:
    void HandleRoundStarted(const GameModel&) override { ++rounds; }

    int rounds = 0;
};

// Plays whole games between two rules bots on one core. The rate counts their rounds.
void Rounds(benchmark::State& argState) {
    const auto type = static_cast<GameType>(argState.range(0));
    const auto parameters = std::make_shared<RulesBotParameters>();
    const auto first = BotFactory::CreateRulesBot(1, "First", parameters);
    const auto second = BotFactory::CreateRulesBot(2, "Second", parameters);
    TournamentStatus status;
    status.Start();
    RoundCounter counter;
    int seed = 0;
    for ([[maybe_unused]] auto _ : argState) {
        TournamentGameLogic game(GameConfig(type, PlayerCount::Two, 150, seed++, false), {first.get(), second.get()},
                                 &counter);
        benchmark::DoNotOptimize(game.Play(status));
    }
    argState.SetItemsProcessed(counter.rounds);
}

BENCHMARK(Rounds)->ArgName("AllFives")->Arg(0)->Arg(1);

}  // namespace

}  // namespace Tessaron
