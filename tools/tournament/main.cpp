#include "shown_game.h"
#include "transcript.h"

#include "game/bots/bot_factory.h"
#include "game/bots/bot_levels.h"
#include "game/bots/tournament_runner.h"
#include "platform/base/plain_text.h"
#include "platform/files/asset_folder.h"

#include <algorithm>
#include <future>
#include <iostream>
#include <optional>

namespace Tessaron {

namespace {

constexpr const char* kHelp =
    R"(Lets bots play against each other.

tournament [options]               plays 100 games with every group of bots, and prints wins and scores as CSV
tournament --transcript [options]  plays one game, and prints every move as JSON, one object per line
tournament --show [options]        plays one game, and prints the board after each move

  --type AllFives|Draw   the game type, by default AllFives
  --target N             the score that wins a game, by default 150 in All Fives and 100 in Draw
  --games N              plays another number of games
  --seats 2|4            the number of bots in a game, by default 2
  --seed N               makes the games repeatable, except those with Random
  --bots NAME,NAME,...   levels in assets/config/bots.json, or Random; a name may be given twice. By default all of them
                         play, or with --transcript and --show the strongest one on each seat
)";

enum class Task { Tournament, Transcript, Show };

struct Options {
    Task task = Task::Tournament;
    TournamentConfig tournament;
    std::optional<int> games;
    std::optional<int> target;
    std::vector<std::string> bots;
};

bool ReadNumber(std::string_view argText, int argLowest, int& argResult) {
    return plain_text::ReadNumber(argText, argResult) && argResult >= argLowest;
}

int DefaultTarget(GameType argGameType) {
    switch (argGameType) {
        case GameType::Draw:
            return 100;
        case GameType::AllFives:
            return 150;
    }
    return 0;
}

// Prints an error and returns nullopt if the command line is invalid.
std::optional<Options> ReadOptions(const std::vector<std::string>& argWords) {
    Options options;
    for (std::size_t i = 0; i < argWords.size(); ++i) {
        const std::string& word = argWords[i];
        if (word == "--transcript" || word == "--show") {
            options.task = word == "--show" ? Task::Show : Task::Transcript;
            continue;
        }
        const std::string value = i + 1 < argWords.size() ? argWords[++i] : "";
        int number = 0;
        bool isValid = true;
        if (word == "--type") {
            const auto type = std::ranges::find(kGameTypes, value, GetName);
            isValid = type != kGameTypes.end();
            if (isValid) options.tournament.gameType = *type;
        } else if (word == "--games") {
            isValid = ReadNumber(value, 1, number);
            options.games = number;
        } else if (word == "--target") {
            isValid = ReadNumber(value, 1, number);
            options.target = number;
        } else if (word == "--seats") {
            isValid = value == "2" || value == "4";
            options.tournament.botsPerGame = value == "4" ? PlayerCount::Four : PlayerCount::Two;
        } else if (word == "--seed") {
            isValid = ReadNumber(value, 0, options.tournament.seed);
        } else if (word == "--bots") {
            const std::vector<std::string_view> names = plain_text::Split(value, ",");
            options.bots.assign(names.begin(), names.end());
            isValid = !options.bots.empty();
        } else {
            std::cerr << "There is no " << word << ".\n\n" << kHelp;
            return std::nullopt;
        }
        if (!isValid) {
            std::cerr << word << " cannot be \"" << value << "\".\n\n" << kHelp;
            return std::nullopt;
        }
    }
    return options;
}

// Creates the named bots, each with its own id. Prints an error and returns nullopt if a name is unknown.
std::optional<std::vector<std::unique_ptr<BotBase>>> MakeBots(const std::vector<std::string>& argNames,
                                                              const BotLevels& argLevels, GameType argGameType) {
    std::vector<std::unique_ptr<BotBase>> bots;
    for (const std::string& name : argNames) {
        const int id = static_cast<int>(bots.size());
        const BotLevels::Level* level = argLevels.Find(name);
        if (level) {
            bots.push_back(BotFactory::CreateRulesBot(id, name, level->For(argGameType)));
        } else if (name == "Random") {
            bots.push_back(BotFactory::CreateRandomBot(id, name));
        } else {
            std::cerr << "No bot is called \"" << name << "\".\n";
            return std::nullopt;
        }
    }
    return bots;
}

int RunTournament(const std::vector<std::unique_ptr<BotBase>>& argBots, const TournamentConfig& argConfig) {
    std::promise<std::optional<TournamentResults>> finished;
    TournamentRunner runner;
    if (!runner.RunTournament(argBots, argConfig, [&](const auto& results) { finished.set_value(results); })) return 1;
    std::optional<TournamentResults> results = finished.get_future().get();
    results->GetSortedResults(ResultsSortingProperty::WinPercentage, ResultsOrder::Descending);
    std::cout << results->ToCSV();
    return 0;
}

// Plays the games one after another and reports them to argListener. Their seeds are derived from argConfig.seed, or
// random if it is not set.
int PlayGames(const std::vector<std::unique_ptr<BotBase>>& argBots, const TournamentConfig& argConfig,
              TournamentGameListener& argListener) {
    std::vector<const BotBase*> seats;
    for (const auto& bot : argBots) seats.push_back(bot.get());
    TournamentStatus status;
    status.Start();
    Random seeds =
        argConfig.seed == GameConfig::kUnseeded ? SharedRandom() : Random(static_cast<std::uint64_t>(argConfig.seed));
    for (int i = 0; i < argConfig.numGamesToPlayPerMatch; ++i) {
        const GameConfig config(argConfig.gameType, argConfig.botsPerGame, argConfig.scoreToWin, seeds.NextInt(),
                                false);
        if (!TournamentGameLogic(config, seats, &argListener).Play(status)) return 1;
    }
    return 0;
}

int Run(Options argOptions) {
    BotLevels levels;
    const std::string error = levels.ReadFile(Resources().Path() + "/config/bots.json");
    if (!error.empty()) {
        std::cerr << error << '\n';
        return 1;
    }
    TournamentConfig& config = argOptions.tournament;
    const bool isTournament = argOptions.task == Task::Tournament;
    const auto numSeats = static_cast<std::size_t>(config.botsPerGame);
    config.numGamesToPlayPerMatch = argOptions.games.value_or(isTournament ? 100 : 1);
    config.scoreToWin = argOptions.target.value_or(DefaultTarget(config.gameType));

    std::vector<std::string>& names = argOptions.bots;
    if (names.empty() && isTournament) {
        for (const BotLevels::Level& level : levels.opponents) names.push_back(level.name);
        names.push_back("Random");
    }
    if (names.empty()) names.assign(numSeats, levels.opponents.back().name);
    if (names.size() < numSeats || (names.size() > numSeats && !isTournament)) {
        std::cerr << "There are " << numSeats << " seats and " << names.size() << " bots.\n";
        return 2;
    }
    const auto bots = MakeBots(names, levels, config.gameType);
    if (!bots) return 2;
    if (isTournament) return RunTournament(*bots, config);
    Transcript transcript(std::cout);
    ShownGame shown(std::cout);
    return argOptions.task == Task::Show ? PlayGames(*bots, config, shown) : PlayGames(*bots, config, transcript);
}

}  // namespace

}  // namespace Tessaron

int main(int argCount, char** argValues) {
    const std::vector<std::string> words(argValues + 1, argValues + argCount);
    if (std::ranges::find(words, "--help") != words.end()) {
        std::cout << Tessaron::kHelp;
        return 0;
    }
    const std::optional<Tessaron::Options> options = Tessaron::ReadOptions(words);
    const int result = options ? Tessaron::Run(*options) : 2;
    if (std::cout.flush()) return result;
    std::cerr << "The output cannot be written.\n";
    return 1;
}
