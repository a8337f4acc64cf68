#include "game/bots/bot_factory.h"
#include "game/bots/tournament_game_logic.h"
#include "game/layout/board_view_model.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <limits>

namespace Tessaron {

namespace {

// Lays out the games of bots as on the table, and measures the time for each tile. One seat counts as the player's, so
// for half of the tiles the layout makes room for replies.
class TimedLayout : public TournamentGameListener {
public:
    explicit TimedLayout(TileUnits argBoardSize) : boardSize(argBoardSize) {}

    void StartAgain() {
        placed = 0;
        seconds = 0.0;
    }
    void HandleRoundStarted(const GameModel& argGame) override {
        layout = std::make_unique<BoardViewModel>(argGame, boardSize);
    }
    void HandleMove(const GameModel&, int, const Move& argMove) override {
        const auto start = std::chrono::steady_clock::now();
        benchmark::DoNotOptimize(layout->AddTile(argMove));
        const double taken = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        seconds += taken;
        if (placed == fastest.size()) fastest.push_back(std::numeric_limits<double>::max());
        // The shortest time of all repetitions, because other work on the machine only adds to it.
        fastest[placed] = std::min(fastest[placed], taken);
        ++placed;
    }

    double Seconds() const { return seconds; }
    std::vector<double> SortedTimes() const {
        std::vector<double> times = fastest;
        std::ranges::sort(times);
        return times;
    }

private:
    const TileUnits boardSize;
    std::unique_ptr<BoardViewModel> layout;
    std::vector<double> fastest;
    std::size_t placed = 0;
    double seconds = 0.0;
};

// Plays a hundred games. The counters are microseconds per tile.
void LayoutPlaceTiles(benchmark::State& argState) {
    TimedLayout layout({static_cast<int>(argState.range(0)), static_cast<int>(argState.range(1))});
    const auto bot = BotFactory::CreateRulesBot(1, "bot", std::make_shared<RulesBotParameters>());
    TournamentStatus status;
    status.Start();
    for (auto _ : argState) {
        layout.StartAgain();
        for (int seed = 0; seed < 100; ++seed) {
            const GameConfig config(seed % 2 ? GameType::AllFives : GameType::Draw, PlayerCount::Two, 100, seed);
            TournamentGameLogic(config, {bot.get(), bot.get()}, &layout).Play(status);
        }
        argState.SetIterationTime(layout.Seconds());
    }
    const std::vector<double> times = layout.SortedTimes();
    const auto microseconds = [&](double argShare) {
        return times[static_cast<std::size_t>(argShare * static_cast<double>(times.size() - 1))] * 1e6;
    };
    argState.counters["tiles"] = static_cast<double>(times.size());
    argState.counters["median"] = microseconds(0.5);
    argState.counters["p99"] = microseconds(0.99);
    argState.counters["worst"] = microseconds(1.0);
}
BENCHMARK(LayoutPlaceTiles)->Args({16, 18})->Args({34, 12})->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace Tessaron
