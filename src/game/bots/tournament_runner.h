#pragma once

#include "game/bots/bot_base.h"
#include "game/bots/tournament_results.h"
#include "game/bots/tournament_status.h"

#include <functional>
#include <memory>
#include <optional>
#include <thread>
#include <vector>

namespace Tessaron {

struct TournamentConfig {
    GameType gameType = GameType::AllFives;
    PlayerCount botsPerGame = PlayerCount::Two;
    int scoreToWin = 150;
    int numGamesToPlayPerMatch = 100;
    int seed = GameConfig::kUnseeded;  // rules bots replay a seeded tournament
};

// Lets every group of bots play a number of games, on all cores. The bots' ids must differ. Destroying the runner stops
// its games; nothing is called back afterwards.
class TournamentRunner {
public:
    // On a thread of its own; without results after a cancelled tournament.
    using Completion = std::function<void(const std::optional<TournamentResults>&)>;

    TournamentRunner();
    ~TournamentRunner();

    static std::unique_ptr<TournamentRunner> Run(const std::vector<std::unique_ptr<BotBase>>& argBots,
                                                 const TournamentConfig& argConfig, Completion argOnComplete);

    // False, with a line in the log, while one runs or with fewer than two bots. Copies the bots.
    bool RunTournament(const std::vector<std::unique_ptr<BotBase>>& argBots, const TournamentConfig& argConfig,
                       Completion argOnComplete);
    bool Cancel();  // false when none runs
    const TournamentStatus& GetStatus() const;

    // Every group of so many different items once, in the items' order.
    template <typename Item>
    static std::vector<std::vector<Item>> GetUniqueCombinations(const std::vector<Item>& argItems, int argGroupSize);
    static int GetNumberOfMatchesInTournament(int argNumBots, int argBotsPerMatch);
    static int GetNumberOfMatchesForEachBotInTournament(int argNumBots, int argBotsPerMatch);
    static double Factorial(double argValue);

private:
    static constexpr int FACTORIAL_MAX_VALUE = 170;  // the last one that a double holds

    struct Tournament;

    static std::vector<std::vector<std::size_t>> CombineIndices(std::size_t argCount, int argGroupSize);

    std::shared_ptr<Tournament> tournament;  // the latest; a cancelled one may still be ending
    std::vector<std::thread> masters;
};

template <typename Item>
std::vector<std::vector<Item>> TournamentRunner::GetUniqueCombinations(const std::vector<Item>& argItems,
                                                                       int argGroupSize) {
    std::vector<std::vector<Item>> groups;
    for (const std::vector<std::size_t>& indices : CombineIndices(argItems.size(), argGroupSize)) {
        std::vector<Item>& group = groups.emplace_back();
        for (const std::size_t index : indices) group.push_back(argItems[index]);
    }
    return groups;
}

}  // namespace Tessaron
