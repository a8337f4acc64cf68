#include "app/dictionary_storage.h"
#include "foundation/date_time.h"
#include "game/bots/bot_factory.h"
#include "game/bots/tournament_game_logic.h"
#include "game/managers/game_leagues_manager.h"
#include "game/managers/game_progression_manager.h"
#include "game/managers/user_settings.h"
#include "platform/files/asset_folder.h"
#include "platform/scene/stage.h"

#include <benchmark/benchmark.h>

#include <cstdio>

namespace Tessaron {

namespace {

constexpr int kPlayers = 300;  // of each skill
constexpr int kGames = 1'600;
constexpr int kGamesADay = 5;
constexpr int kGamesToMeasure = 1'000;  // between a player and each kind of opponent

// The average result of a player against one kind of opponent.
struct Odds {
    double wins = 0.0;
    double experience = 0.0;  // per game
};

class RoundsOfGame : public TournamentGameListener {
public:
    void HandleRoundStarted(const GameModel&) override { ++rounds; }
    int rounds = 0;
};

// A player who plays like one of the bots. The odds are measured when they are first needed.
class Skill {
public:
    Skill(const char* argName, const BotLevels& argLevels) : name(argName), level(*argLevels.Find(argName)) {}

    const Odds& Against(GameType argType, const std::shared_ptr<const QDZILeaguesBotParameters>& argOpponent) {
        const auto [known, isNew] = odds.try_emplace({argType, argOpponent.get()});
        if (isNew) known->second = Measure(argType, std::dynamic_pointer_cast<const RulesBotParameters>(argOpponent));
        return known->second;
    }

    const char* const name;

private:
    Odds Measure(GameType argType, const std::shared_ptr<const RulesBotParameters>& argOpponent) const {
        const auto player = BotFactory::CreateRulesBot(1, "", level.For(argType));
        const auto opponent = BotFactory::CreateRulesBot(2, "", argOpponent);
        const int scoreToWin = TessaronUserSettings::instance.GetScoreToWinForGameType(argType);
        TournamentStatus status;
        status.Start();
        RoundsOfGame listener;
        int wins = 0;
        for (int seed = 0; seed < kGamesToMeasure; ++seed) {
            const GameConfig config(argType, PlayerCount::Two, scoreToWin, seed, false);
            wins += TournamentGameLogic(config, {player.get(), opponent.get()}, &listener).Play(status)->winnerID == 1;
        }
        const double rounds = static_cast<double>(listener.rounds) / kGamesToMeasure;
        return {static_cast<double>(wins) / kGamesToMeasure, 40.0 * (rounds - 1.0) + scoreToWin};
    }

    const BotLevels::Level& level;
    std::map<std::pair<GameType, const void*>, Odds> odds;
};

// The standings of all players of one skill after a number of games. All but the leagues are sums.
struct Standing {
    std::vector<int> leagues;
    double levels = 0.0;
    double ranks = 0.0;
    double wins = 0.0;  // in all games until then
};

// The games of one player, a few each day.
class Career {
public:
    Career(Skill& argSkill, TessaronLeaguesManager& argLeagues, TessaronProgressionManager& argProgression)
        : skill(argSkill), leagues(argLeagues), progression(argProgression) {
        KRTDictionaryStorage nothing;
        leagues.LoadMyData(nothing);
        progression.ResetAllProgression();
        leagues.HandleNewGameStarted(game);
    }

    void Play(int argGame, Random& argRandom) {
        if (argGame % kGamesADay == 0) SleepUntilTomorrow();
        GameType& type = TessaronUserSettings::instance.gameType;
        type = argGame % 2 == 0 ? GameType::AllFives : GameType::Draw;
        const Odds& odds = skill.Against(type, leagues.GetBotsForNewGame().front());
        const bool isWon = argRandom.NextReal() < odds.wins;
        wins += isWon;
        game.GetHumanPlayer()->totalScore = isWon ? 2 : 0;
        game.GetAIPlayers().front()->totalScore = 1;
        leagues.HandleGameComplete();
        progression.AddExpToPlayer(static_cast<std::uint32_t>(odds.experience), false);
    }

    void AddTo(Standing& argStanding) const {
        argStanding.leagues.push_back(leagues.GetCurrentLeagueTier());
        argStanding.levels += progression.PlayerLevel();
        argStanding.ranks += leagues.GetHumanPlayerParticipantData()->currentRankInTier;
        argStanding.wins += wins;
    }

private:
    void SleepUntilTomorrow() {
        static std::int64_t days = 0;
        KRTDateTime::SetClock(
            [today = ++days] { return DateTime(2026, 1, 1, 12).AddDays(static_cast<double>(today)); });
        KRTDictionaryStorage saved;
        leagues.SaveMyData(saved);
        leagues.LoadMyData(saved);
    }

    Skill& skill;
    TessaronLeaguesManager& leagues;
    TessaronProgressionManager& progression;
    GameModel game{GameConfig(GameType::Draw, PlayerCount::Two, 75)};
    int wins = 0;
};

void Write(const char* argSkill, const std::map<int, Standing>& argStandings,
           const TessaronLeaguesManager& argLeagues) {
    Standing before;
    int gamesBefore = 0;
    for (const auto& [games, standing] : argStandings) {
        std::vector<int> sorted = standing.leagues;
        std::ranges::sort(sorted);
        const auto at = [&](std::size_t percent) {
            const auto& tier = argLeagues.GetTier(sorted[sorted.size() * percent / 100]);
            return LocStringExtentions::Get(tier.tierTitle);
        };
        const double count = static_cast<double>(sorted.size());
        const double wins = (standing.wins - before.wins) / count / (games - gamesBefore);
        std::printf("| %s | %d | %s | %s | %s | %.1f | %.0f | %.0f%% |\n", argSkill, games, at(10).c_str(),
                    at(50).c_str(), at(90).c_str(), standing.ranks / count, standing.levels / count, 100.0 * wins);
        before = standing;
        gamesBefore = games;
    }
}

// Simulates how players of four skills rise in the leagues. Prints the table for assets/config/climb.md.
void Climb(benchmark::State& argState) {
    ResetStage();
    KRTDictionaryStorage nothing;
    TessaronUserSettings::instance.LoadMyData(nothing);
    auto& leagues = TheStage().Root().AddChild("leagues").Add<TessaronLeaguesManager>();
    auto& progression = TheStage().Root().AddChild("progression").Add<TessaronProgressionManager>();
    BotLevels levels;
    levels.ReadFile(Resources().Find("config/bots"));
    SharedRandom().Seed(1);
    Random random(1);
    for ([[maybe_unused]] auto _ : argState) {
        std::puts(
            "| plays like | games | lowest tenth | middle | highest tenth | place | level | wins "
            "|\n|---|--:|---|---|---|--:|--:|--:|");
        for (const char* name : {"Novice", "Gold", "GrandMaster", "Champion"}) {
            Skill skill(name, levels);
            std::map<int, Standing> standings;
            for (const int games : {10, 50, 200, 400, 800, 1600}) standings[games];
            for (int player = 0; player < kPlayers; ++player) {
                Career career(skill, leagues, progression);
                for (int game = 0; game < kGames; ++game) {
                    career.Play(game, random);
                    const auto standing = standings.find(game + 1);
                    if (standing != standings.end()) career.AddTo(standing->second);
                }
            }
            Write(name, standings, leagues);
        }
    }
    KRTDateTime::SetClock(nullptr);
    ResetStage();
}

BENCHMARK(Climb)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace

}  // namespace Tessaron
