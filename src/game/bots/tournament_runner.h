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
    int seed = GameConfig::kUnseeded;  // with a fixed seed, rules bots always play the same games
};

// Plays a tournament, in which every combination of bots plays a number of games, on all cores. The IDs of the bots
// must be unique. The destructor cancels the tournament; no callback is called after it.
class TournamentRunner {
public:
    // Called on another thread, with nullopt if the tournament was cancelled.
    using Completion = std::function<void(const std::optional<TournamentResults>&)>;

    TournamentRunner();
    ~TournamentRunner();

    static std::unique_ptr<TournamentRunner> Run(const std::vector<std::unique_ptr<BotBase>>& argBots,
                                                 const TournamentConfig& argConfig, Completion argOnComplete);

    // Starts a tournament with copies of the bots. Logs an error and returns false if a tournament is running or if
    // there are fewer than two bots.
    bool RunTournament(const std::vector<std::unique_ptr<BotBase>>& argBots, const TournamentConfig& argConfig,
                       Completion argOnComplete);
    bool Cancel();  // false if no tournament is running
    const TournamentStatus& GetStatus() const;

    // Returns all combinations of argGroupSize items, each in the order of argItems.
    template <typename Item>
    static std::vector<std::vector<Item>> GetUniqueCombinations(const std::vector<Item>& argItems, int argGroupSize);
    static int GetNumberOfMatchesInTournament(int argNumBots, int argBotsPerMatch);
    static int GetNumberOfMatchesForEachBotInTournament(int argNumBots, int argBotsPerMatch);
    static double Factorial(double argValue);

private:
    static constexpr int FACTORIAL_MAX_VALUE = 170;  // the largest number whose factorial fits in a double

    struct Tournament;

    static std::vector<std::vector<std::size_t>> CombineIndices(std::size_t argCount, int argGroupSize);

    std::shared_ptr<Tournament> tournament;  // the latest one; a cancelled one may still be ending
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
