#include "game/bots/tournament_runner.h"

#include "game/bots/bot_factory.h"
#include "game/bots/tournament_game_logic.h"
#include "game/model/model_logger.h"

#include <algorithm>
#include <limits>
#include <map>
#include <mutex>
#include <random>

namespace Tessaron {

// The state of one tournament. Each tournament has its own, so that the last games of a cancelled one are not counted
// in the next.
struct TournamentRunner::Tournament {
    void PlayAll(const Completion& argOnComplete);
    void PlayGames();
    void HandleGameComplete(const TournamentGameResults& argResults);
    TournamentResults GetResults() const;

    TournamentStatus status;
    std::vector<std::unique_ptr<BotBase>> bots;
    TournamentConfig config;
    std::vector<std::vector<const BotBase*>> groups;
    std::vector<int> seeds;  // of all games, group after group
    std::atomic<std::size_t> nextGame = 0;
    int gamesPerBot = 0;

    std::mutex winsLock;
    std::map<int, int> wins;
    std::mutex scoresLock;
    std::map<int, int> scores;
};

void TournamentRunner::Tournament::PlayAll(const Completion& argOnComplete) {
    std::vector<std::jthread> workers;
    for (unsigned i = std::max(1u, std::thread::hardware_concurrency()); i > 0; --i) {
        workers.emplace_back([this] { PlayGames(); });
    }
    for (std::jthread& worker : workers) worker.join();

    std::optional<TournamentResults> results;
    if (status.Complete()) results = GetResults();
    if (argOnComplete) argOnComplete(results);
}

void TournamentRunner::Tournament::PlayGames() {
    for (std::size_t i = nextGame++; i < seeds.size() && status.IsTournamentRunning(); i = nextGame++) {
        const GameConfig gameConfig(config.gameType, config.botsPerGame, config.scoreToWin, seeds[i], false);
        TournamentGameLogic game(gameConfig, groups[i / static_cast<std::size_t>(config.numGamesToPlayPerMatch)]);
        if (const auto results = game.Play(status)) HandleGameComplete(*results);
    }
}

void TournamentRunner::Tournament::HandleGameComplete(const TournamentGameResults& argResults) {
    {
        const std::lock_guard guard(winsLock);
        ++wins[argResults.winnerID];
    }
    {
        const std::lock_guard guard(scoresLock);
        for (const auto& [id, score] : argResults.scorePerBot) scores[id] += score;
    }
    ++status.gamesComplete;
}

TournamentResults TournamentRunner::Tournament::GetResults() const {
    TournamentResults results;
    const auto played = static_cast<float>(std::max(gamesPerBot, 1));
    for (const auto& bot : bots) {
        const int won = wins.at(bot->uniqueID);
        results.resultsPerBot.push_back({.botUniqueID = bot->uniqueID,
                                         .botName = bot->botName,
                                         .totalWins = won,
                                         .winPercentage = static_cast<float>(won) / played,
                                         .totalScore = scores.at(bot->uniqueID)});
    }
    return results;
}

TournamentRunner::TournamentRunner() : tournament(std::make_shared<Tournament>()) {}

TournamentRunner::~TournamentRunner() {
    Cancel();
    for (std::thread& master : masters) {
        // The completion callback may destroy the runner. This code then runs on the master thread, which cannot join
        // itself.
        if (master.get_id() == std::this_thread::get_id()) {
            master.detach();
        } else {
            master.join();
        }
    }
}

std::unique_ptr<TournamentRunner> TournamentRunner::Run(const std::vector<std::unique_ptr<BotBase>>& argBots,
                                                        const TournamentConfig& argConfig, Completion argOnComplete) {
    auto runner = std::make_unique<TournamentRunner>();
    runner->RunTournament(argBots, argConfig, std::move(argOnComplete));
    return runner;
}

bool TournamentRunner::RunTournament(const std::vector<std::unique_ptr<BotBase>>& argBots,
                                     const TournamentConfig& argConfig, Completion argOnComplete) {
    if (tournament->status.IsTournamentRunning()) {
        ModelLogger::LogError(
            "Tournament is already running. Cancel the existing tournament before running a new one.");
        return false;
    }
    if (argBots.size() < 2) {
        ModelLogger::LogError("There must be at least 2 bots in the tournament.");
        return false;
    }
    tournament = std::make_shared<Tournament>();
    tournament->status.Start();
    tournament->config = argConfig;
    tournament->config.numGamesToPlayPerMatch = std::max(0, argConfig.numGamesToPlayPerMatch);

    std::vector<const BotBase*> bots;
    for (const auto& bot : argBots) {
        tournament->bots.push_back(BotFactory::CreateBot(*bot));
        tournament->wins[bot->uniqueID] = 0;
        tournament->scores[bot->uniqueID] = 0;
        bots.push_back(tournament->bots.back().get());
    }
    const int groupSize = static_cast<int>(argConfig.botsPerGame);
    const int numBots = static_cast<int>(bots.size());
    tournament->groups = GetUniqueCombinations(bots, groupSize);
    tournament->gamesPerBot =
        argConfig.numGamesToPlayPerMatch * GetNumberOfMatchesForEachBotInTournament(numBots, groupSize);

    const bool isSeeded = argConfig.seed != GameConfig::kUnseeded;
    Random random(isSeeded ? static_cast<std::uint64_t>(argConfig.seed) : std::random_device()());
    tournament->seeds.resize(tournament->groups.size() *
                             static_cast<std::size_t>(tournament->config.numGamesToPlayPerMatch));
    std::ranges::generate(tournament->seeds, [&] { return random.NextInt(); });
    masters.emplace_back([run = tournament, argOnComplete = std::move(argOnComplete)] { run->PlayAll(argOnComplete); });
    return true;
}

bool TournamentRunner::Cancel() {
    return tournament->status.Cancel();
}

const TournamentStatus& TournamentRunner::GetStatus() const {
    return tournament->status;
}

std::vector<std::vector<std::size_t>> TournamentRunner::CombineIndices(std::size_t argCount, int argGroupSize) {
    if (argGroupSize <= 0) {
        ModelLogger::LogError("Invalid group size. argGroupSize must be greater than 0.");
        return {};
    }
    const auto size = static_cast<std::size_t>(argGroupSize);
    if (argCount < size) {
        ModelLogger::LogError("Group size exceeds the size of the collection. This is not supported.");
        return {};
    }
    std::vector<std::vector<std::size_t>> groups;
    std::vector<std::size_t> group(size);
    for (std::size_t i = 0; i < size; ++i) group[i] = i;
    while (true) {
        groups.push_back(group);
        // Increments the last index that can still grow, and sets the indices after it to the numbers that follow.
        std::size_t place = size;
        while (place > 0 && group[place - 1] == argCount - size + place - 1) --place;
        if (place == 0) return groups;
        ++group[place - 1];
        for (; place < size; ++place) group[place] = group[place - 1] + 1;
    }
}

int TournamentRunner::GetNumberOfMatchesInTournament(int argNumBots, int argBotsPerMatch) {
    if (argNumBots > FACTORIAL_MAX_VALUE) {
        ModelLogger::LogErrorFormat(
            "Unable to calculate number of matches in tournament. Number of bots exceeds the maximum factorial that "
            "can be calculated ({0}).",
            FACTORIAL_MAX_VALUE);
        return 0;
    }
    if (argNumBots <= argBotsPerMatch) return 1;
    const double matches =
        Factorial(argNumBots) / (Factorial(argBotsPerMatch) * Factorial(argNumBots - argBotsPerMatch));
    return static_cast<int>(std::min(std::round(matches), static_cast<double>(std::numeric_limits<int>::max())));
}

int TournamentRunner::GetNumberOfMatchesForEachBotInTournament(int argNumBots, int argBotsPerMatch) {
    return argNumBots <= argBotsPerMatch ? 1 : GetNumberOfMatchesInTournament(argNumBots - 1, argBotsPerMatch - 1);
}

double TournamentRunner::Factorial(double argValue) {
    if (argValue < 0.0) return 0.0;
    double product = 1.0;
    for (; argValue > 1.0; --argValue) product *= argValue;
    return product;
}

}  // namespace Tessaron
