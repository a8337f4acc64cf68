#include "game/managers/game_statistics.h"

#include "foundation/logger.h"
#include "game/model/game_model.h"
#include "localization/loc_key.h"
#include "localization/localization.h"
#include "meta/leagues/leagues_manager.h"
#include "meta/progression/progression_manager.h"

#include <ranges>

namespace Tessaron {

TessaronStatistics TessaronStatistics::instance;

namespace {

constexpr const char* STAT_GAMES_DEALT = "gamesDealt";
constexpr const char* STAT_WINS = "wins";
constexpr const char* STAT_LOSSES = "loses";
constexpr const char* STAT_ROUND_COMPLETE = "roundsCompleted";
constexpr const char* STAT_HIGH_SCORE_GAME = "gameHighScore";
constexpr const char* STAT_HIGH_SCORE_ROUND = "roundHighScore";
constexpr const char* STAT_AVERAGE_SCORE_GAME = "gameAverageScore";
constexpr const char* STAT_AVERAGE_SCORE_ROUND = "roundAverageScore";
constexpr const char* STAT_CURRENT_WIN_STREAK = "currentWinStreak";
constexpr const char* STAT_LONGEST_WIN_STREAK = "longestWinStreak";
constexpr const char* STAT_MOST_ROUNDS_PER_GAME = "mostRoundsPerGame";
constexpr const char* STAT_AVERAGE_ROUNDS_PER_GAME = "averageRoundsPerGame";
constexpr const char* STAT_NUM_ROUNDS_OUT_OF_TILES = "roundsOutOfTiles";
constexpr const char* STAT_NUM_ROUNDS_WON = "roundsWon";
constexpr const char* STAT_NUM_ROUNDS_LOST = "roundsLost";
constexpr const char* STAT_NUM_GAMES_COMPLETE = "gamesCompleted";
constexpr const char* STAT_WINS_NO_HINT = "statWinsNoHint";
constexpr const char* STAT_BONEYARD_DRAW_PLAYER = "statBoneyardDrawPlayer";
constexpr const char* STAT_BONEYARD_DRAW_BOT = "statBoneyardDrawBot";
// These exist only for all games together.
constexpr const char* STAT_HIGHEST_LEAGUES_RATING = "highestLeaguesRating";
constexpr const char* STAT_PLAYER_ALL_FIVES_POINT = "playerAllFivesPoint";
constexpr const char* STAT_BOT_ALL_FIVES_POINT = "playerBotFivesPoint";

constexpr const char* KEY_NUM_GAMES_DEALT_EVER = "Statistics_GamesDealtEver";
constexpr const char* KEY_NUM_WINS_EVER = "Statistics_WinsEver";
constexpr const char* KEY_HEADER_ALL_FIVES_MODE_COLLAPSED = "StatisticsHeaderAllFivesCollapsed";
constexpr const char* KEY_HEADER_DRAW_COLLAPSED = "StatisticsHeaderDrawCollapsed";
constexpr const char* KEY_HEADER_LEAGUES_COLLAPSED = "StatisticsHeaderLeaguesCollapsed";
constexpr const char* KEY_HEADER_LEVELS_COLLAPSED = "StatisticsHeaderLevelsCollapsed";

using Records = std::vector<std::unique_ptr<KRTRecord>>;

template <typename Record, typename... Keys>
void AddRecords(Records& argRecords, const std::string& argPrefix, Keys... argKeys) {
    (argRecords.push_back(std::make_unique<Record>(argPrefix + argKeys)), ...);
}

std::string PrefixOf(GameType argGameType) {
    return std::string(GetName(argGameType)) + "_";
}

Records MakeRecords() {
    Records records;
    std::vector<std::string> prefixes{""};
    for (const GameType type : kGameTypes) prefixes.push_back(PrefixOf(type));
    for (const std::string& prefix : prefixes) {
        AddRecords<KRTCumulativeIntRecord>(records, prefix, STAT_GAMES_DEALT, STAT_WINS, STAT_LOSSES,
                                           STAT_ROUND_COMPLETE, STAT_NUM_ROUNDS_OUT_OF_TILES, STAT_NUM_ROUNDS_WON,
                                           STAT_NUM_ROUNDS_LOST, STAT_NUM_GAMES_COMPLETE, STAT_WINS_NO_HINT,
                                           STAT_BONEYARD_DRAW_PLAYER, STAT_BONEYARD_DRAW_BOT);
        AddRecords<KRTMaximumIntRecord>(records, prefix, STAT_HIGH_SCORE_GAME, STAT_HIGH_SCORE_ROUND,
                                        STAT_LONGEST_WIN_STREAK, STAT_MOST_ROUNDS_PER_GAME);
        AddRecords<KRTAverageRecord>(records, prefix, STAT_AVERAGE_SCORE_GAME, STAT_AVERAGE_SCORE_ROUND,
                                     STAT_AVERAGE_ROUNDS_PER_GAME);
        AddRecords<KRTIntRecord>(records, prefix, STAT_CURRENT_WIN_STREAK);
    }
    AddRecords<KRTIntRecord>(records, "", STAT_HIGHEST_LEAGUES_RATING);
    AddRecords<KRTCumulativeIntRecord>(records, "", STAT_PLAYER_ALL_FIVES_POINT, STAT_BOT_ALL_FIVES_POINT);
    return records;
}

std::string FormatStatValueStringWithPercent(int argValue, int argDenominator) {
    if (argDenominator < argValue) {
        KRTLogger::LogError(
            "[Statistics] Percent formatted stat value greater than denominator. Are both stats being updated "
            "correctly?");
    }
    const double part = argDenominator == 0 ? 0.0 : static_cast<double>(argValue) / argDenominator;
    return KRTLocalization::CurrentCulture().Number(argValue) + " (" + KRTLocalization::ToPercent(part) + ")";
}

}  // namespace

TessaronStatistics::TessaronStatistics() : KRTStatistics(MakeRecords()) {}

std::string TessaronStatistics::GetGameTypeStatKey(GameType argGameType, const char* argKey) {
    return PrefixOf(argGameType) + argKey;
}

TessaronStatistics::BothKeys TessaronStatistics::GetStatKeysForGame(GameType argGameType, const char* argKey) {
    return {argKey, GetGameTypeStatKey(argGameType, argKey)};
}

// --- Counting ---

void TessaronStatistics::Count(const GameModel& argModel, const char* argKey) {
    UpdateCumulativeRecord(1, GetStatKeysForGame(argModel.GetConfig().gameType, argKey));
}

void TessaronStatistics::UpdateGameStartStatistics(GameType argGameType) {
    ++numGamesEverDealt;
    UpdateCumulativeRecord(1, GetStatKeysForGame(argGameType, STAT_GAMES_DEALT));
}

void TessaronStatistics::UpdateRoundCompleteStatistics(const GameModel& argModel) {
    const GameType type = argModel.GetConfig().gameType;
    const Player* human = argModel.GetHumanPlayer();
    if (!human) return;
    Count(argModel, STAT_ROUND_COMPLETE);
    UpdateMinMaxRecord(human->roundScore, GetStatKeysForGame(type, STAT_HIGH_SCORE_ROUND));
    UpdateAverageRecord(human->roundScore, GetStatKeysForGame(type, STAT_AVERAGE_SCORE_ROUND));
}

// Streaks are counted for each game type separately.
void TessaronStatistics::UpdateGameWonStatistics(const GameWonData& argGame) {
    const GameType type = argGame.model.GetConfig().gameType;
    const int streak = GetCurrentWinStreakByGameType(type) + 1;
    const std::string streakKeys[]{GetGameTypeStatKey(type, STAT_CURRENT_WIN_STREAK),
                                   GetGameTypeStatKey(type, STAT_LONGEST_WIN_STREAK)};
    ++numGamesEverWon;
    Count(argGame.model, STAT_WINS);
    UpdateIntRecord(streak, streakKeys);
    UpdateMinMaxRecord(streak, streakKeys);
    if (argGame.numHintsUsed == 0) Count(argGame.model, STAT_WINS_NO_HINT);
    UpdateGameCompleteStatistics(argGame.model);
}

void TessaronStatistics::UpdateGameLostStatistics(const GameModel& argModel) {
    Count(argModel, STAT_LOSSES);
    UpdateIntRecord(0, GetStatKeysForGame(argModel.GetConfig().gameType, STAT_CURRENT_WIN_STREAK));
    UpdateGameCompleteStatistics(argModel);
}

void TessaronStatistics::UpdateGameCompleteStatistics(const GameModel& argModel) {
    const GameType type = argModel.GetConfig().gameType;
    const int rounds = argModel.GetCurrentRoundNumber();
    Count(argModel, STAT_NUM_GAMES_COMPLETE);
    if (const Player* human = argModel.GetHumanPlayer()) {
        UpdateMinMaxRecord(human->totalScore, GetStatKeysForGame(type, STAT_HIGH_SCORE_GAME));
        UpdateAverageRecord(human->totalScore, GetStatKeysForGame(type, STAT_AVERAGE_SCORE_GAME));
    }
    UpdateMinMaxRecord(rounds, GetStatKeysForGame(type, STAT_MOST_ROUNDS_PER_GAME));
    UpdateAverageRecord(rounds, GetStatKeysForGame(type, STAT_AVERAGE_ROUNDS_PER_GAME));
}

void TessaronStatistics::UpdateNumRoundsOutOfTiles(const GameModel& argModel) {
    Count(argModel, STAT_NUM_ROUNDS_OUT_OF_TILES);
}
void TessaronStatistics::UpdateNumberOfRoundsWon(const GameModel& argModel) {
    Count(argModel, STAT_NUM_ROUNDS_WON);
}
void TessaronStatistics::UpdateNumberOfRoundsLost(const GameModel& argModel) {
    Count(argModel, STAT_NUM_ROUNDS_LOST);
}

void TessaronStatistics::UpdateActivePlayerGetsAllFivesPointCount(const Player& argPlayer) {
    const std::string keys[]{argPlayer.IsHumanPlayer() ? STAT_PLAYER_ALL_FIVES_POINT : STAT_BOT_ALL_FIVES_POINT};
    UpdateCumulativeRecord(1, keys);
}

void TessaronStatistics::UpdateBoneyardDraws(const GameModel& argModel, const Player& argPlayer) {
    Count(argModel, argPlayer.IsHumanPlayer() ? STAT_BONEYARD_DRAW_PLAYER : STAT_BONEYARD_DRAW_BOT);
}

// --- Reading ---

int TessaronStatistics::GetValue(const std::string& argKey) const {
    return GetRecord<KRTSingleIntRecordBase>(argKey)->Value();
}
int TessaronStatistics::GetValue(GameType argGameType, const char* argKey) const {
    return GetValue(GetGameTypeStatKey(argGameType, argKey));
}

int TessaronStatistics::GetTotalWinsByGameType(GameType argGameType) const {
    return GetValue(argGameType, STAT_WINS);
}
int TessaronStatistics::GetTotalLossesByGameType(GameType argGameType) const {
    return GetValue(argGameType, STAT_LOSSES);
}
int TessaronStatistics::GetCurrentWinStreakByGameType(GameType argGameType) const {
    return GetValue(argGameType, STAT_CURRENT_WIN_STREAK);
}
int TessaronStatistics::GetLongestWinStreakByGameType(GameType argGameType) const {
    return GetValue(argGameType, STAT_LONGEST_WIN_STREAK);
}
float TessaronStatistics::GetAverageScorePerRoundByGameType(GameType argGameType) const {
    return GetRecord<KRTAverageRecord>(GetGameTypeStatKey(argGameType, STAT_AVERAGE_SCORE_ROUND))->Value();
}
int TessaronStatistics::GetNumberOfRoundsOutOfTilesByGameType(GameType argGameType) const {
    return GetValue(argGameType, STAT_NUM_ROUNDS_OUT_OF_TILES);
}
int TessaronStatistics::GetNumberOfRoundsWonByGameType(GameType argGameType) const {
    return GetValue(argGameType, STAT_NUM_ROUNDS_WON);
}
int TessaronStatistics::GetNumberOfRoundsLostByGameType(GameType argGameType) const {
    return GetValue(argGameType, STAT_NUM_ROUNDS_LOST);
}
int TessaronStatistics::GetNumberOfRoundsCompletedByGameType(GameType argGameType) const {
    return GetValue(argGameType, STAT_ROUND_COMPLETE);
}
int TessaronStatistics::GetNumberOfGamesCompletedByGameType(GameType argGameType) const {
    return GetValue(argGameType, STAT_NUM_GAMES_COMPLETE);
}
int TessaronStatistics::GetNumberOfGamesWonNoHintByGameType(GameType argGameType) const {
    return GetValue(argGameType, STAT_WINS_NO_HINT);
}
int TessaronStatistics::GetMostRoundsPlayerHasEncounteredByGameType(GameType argGameType) const {
    return GetValue(argGameType, STAT_MOST_ROUNDS_PER_GAME);
}
int TessaronStatistics::GetBoneyardDrawsPlayerByGameType(GameType argGameType) const {
    return GetValue(argGameType, STAT_BONEYARD_DRAW_PLAYER);
}
int TessaronStatistics::GetBoneyardDrawsBotByGameType(GameType argGameType) const {
    return GetValue(argGameType, STAT_BONEYARD_DRAW_BOT);
}
int TessaronStatistics::GetPlayersCountOfAllFivesPoint() const {
    return GetValue(STAT_PLAYER_ALL_FIVES_POINT);
}
int TessaronStatistics::GetBotsCountOfAllFivesPoint() const {
    return GetValue(STAT_BOT_ALL_FIVES_POINT);
}

int TessaronStatistics::GetAverageRoundsPlayed() const {
    const auto sum = [this](const char* key) {
        std::int64_t total = 0;
        for (const GameType type : kGameTypes) total += GetValue(type, key);
        return total;
    };
    const std::int64_t games = sum(STAT_NUM_GAMES_COMPLETE);
    return games == 0 ? 0 : static_cast<int>(sum(STAT_ROUND_COMPLETE) / games);
}

// --- The statistics menu ---

namespace {

using Stat = QDZListViewEntryModelStat;

template <typename Manager, typename Number>
std::shared_ptr<Stat> NumberEntry(const char* argID, LocKey argName, Number (Manager::*argGet)() const) {
    return ListEntry<Stat>(argID, LocStringExtentions::Get(argName), [argGet](const Culture& argCulture) {
        return argCulture.Number((Manager::instance.Get()->*argGet)());
    });
}

}  // namespace

std::shared_ptr<QDZListViewEntryModelBase> TessaronStatistics::Header(std::string argID, LocKey argName,
                                                                      bool TessaronStatistics::*argIsCollapsed) {
    return ListEntry<QDZListViewEntryModelHeader>(
        std::move(argID), LocStringExtentions::Get(argName), this->*argIsCollapsed,
        [this, argIsCollapsed](bool isCollapsed) { this->*argIsCollapsed = isCollapsed; });
}

void TessaronStatistics::AddGameTypeEntries(GameType argGameType, QDZListViewEntries& argEntries) {
    const std::string suffix = std::string("_") + GetName(argGameType);
    switch (argGameType) {
        case GameType::Draw:
            argEntries.push_back(Header("Header" + suffix, LocKey::TESSARON_GAME_MODE_DRAW,
                                        &TessaronStatistics::isDrawGameModeHeaderCollapsed));
            break;
        case GameType::AllFives:
            argEntries.push_back(Header("Header" + suffix, LocKey::TESSARON_GAME_MODE_ALL_FIVES,
                                        &TessaronStatistics::isAllFivesGameModeHeaderCollapsed));
            break;
    }
    argEntries.push_back(ListEntry<Stat>(
        "Wins" + suffix, LocStringExtentions::Get(LocKey::QDZ_GAMES_WON), [this, argGameType](const Culture&) {
            const int wins = GetTotalWinsByGameType(argGameType);
            return FormatStatValueStringWithPercent(wins, wins + GetTotalLossesByGameType(argGameType));
        }));

    struct Row {
        const char* id;
        const char* key;
        LocKey name;
        LocKey part = LocKey::INVALID_KEY;  // inserted into the name
    };
    constexpr LocKey best = LocKey::TESSARON_STATISTICS_HIGH_SCORE_FOR_GAME_OR_ROUND;
    constexpr LocKey average = LocKey::TESSARON_STATISTICS_AVERAGE_FOR_GAME_OR_ROUND;
    constexpr LocKey game = LocKey::TESSARON_STATISTICS_GAME;
    constexpr LocKey round = LocKey::TESSARON_STATISTICS_ROUND;
    for (const Row& row : {
             Row{"Lost", STAT_LOSSES, LocKey::QDZ_GAMES_LOST},
             Row{"RoundsCompleted", STAT_ROUND_COMPLETE, LocKey::TESSARON_STATISTICS_ROUNDS_COMPLETED},
             Row{"GameHighScore", STAT_HIGH_SCORE_GAME, best, game},
             Row{"RoundHighScore", STAT_HIGH_SCORE_ROUND, best, round},
             Row{"GameAverageScore", STAT_AVERAGE_SCORE_GAME, average, game},
             Row{"RoundAverageScore", STAT_AVERAGE_SCORE_ROUND, average, round},
             Row{"CurrentWinStreak", STAT_CURRENT_WIN_STREAK, LocKey::QDZ_CURRENT_WINNING_STREAK},
             Row{"LongestWinStreak", STAT_LONGEST_WIN_STREAK, LocKey::QDZ_LONGEST_WINNING_STREAK},
             Row{"MostRoundsPerGame", STAT_MOST_ROUNDS_PER_GAME, LocKey::TESSARON_STATISTICS_MOST_ROUNDS_PER_GAME},
             Row{"AverageRoundsPerGame", STAT_AVERAGE_ROUNDS_PER_GAME,
                 LocKey::TESSARON_STATISTICS_AVERAGE_ROUNDS_PER_GAME},
         }) {
        const KRTRecord* record = GetRecord(GetGameTypeStatKey(argGameType, row.key));
        argEntries.push_back(ListEntry<Stat>(
            row.id + suffix,
            row.part == LocKey::INVALID_KEY ? LocStringExtentions::Get(row.name)
                                            : LocStringExtentions::Format(row.name, LocStringExtentions::Get(row.part)),
            [record](const Culture& argCulture) { return record->ValueString(argCulture); }));
    }
}

QDZListViewEntries TessaronStatistics::GetListViewEntriesForStatisticsMenu() {
    QDZListViewEntries entries;
    for (const GameType type : std::views::reverse(kGameTypes)) AddGameTypeEntries(type, entries);  // All Fives first
    if (QDZLeaguesManager::instance) {
        entries.push_back(Header("Header_Leagues", LocKey::TESSARON_STATISTICS_LEAGUES_HEADER,
                                 &TessaronStatistics::isLeaguesHeaderCollapsed));
        entries.push_back(ListEntry<Stat>("LeaguesHighestRating",
                                          LocStringExtentions::Get(LocKey::TESSARON_STATISTICS_LEAGUES_HIGHEST_RATING),
                                          [leagues = QDZLeaguesManager::instance](const Culture& argCulture) {
                                              return leagues->GetPlayerHighestEarnedTierName() + " (" +
                                                     argCulture.Number(leagues->GetPlayersHighestEarnedRating()) + ")";
                                          }));
    }
    if (QDZProgressionManager::instance) {
        using Progression = QDZProgressionManager;
        entries.push_back(Header("LEVELING", LocKey::QDZ_LEVELING, &TessaronStatistics::isLevelsHeaderCollapsed));
        entries.push_back(NumberEntry("LEVEL", LocKey::QDZ_LEVEL, &Progression::PlayerLevel));
        entries.push_back(NumberEntry("TOTAL_XP", LocKey::QDZ_TOTAL_XP, &Progression::GetTotalPlayerExp));
        entries.push_back(NumberEntry("XP_TO_NEXT_LEVEL", LocKey::QDZ_XP_TO_NEXT_LEVEL,
                                      &Progression::GetRemainingExpThresholdForNextPlayerLevel));
    }
    return entries;
}

// --- Saving ---

void TessaronStatistics::SaveMyData(KRTIStorageWriter& argWriter) {
    KRTStatistics::SaveMyData(argWriter);
    argWriter.SetInt(KEY_NUM_GAMES_DEALT_EVER, numGamesEverDealt);
    argWriter.SetInt(KEY_NUM_WINS_EVER, numGamesEverWon);
    argWriter.SetBool(KEY_HEADER_ALL_FIVES_MODE_COLLAPSED, isAllFivesGameModeHeaderCollapsed);
    argWriter.SetBool(KEY_HEADER_DRAW_COLLAPSED, isDrawGameModeHeaderCollapsed);
    argWriter.SetBool(KEY_HEADER_LEAGUES_COLLAPSED, isLeaguesHeaderCollapsed);
    argWriter.SetBool(KEY_HEADER_LEVELS_COLLAPSED, isLevelsHeaderCollapsed);
}

void TessaronStatistics::LoadMyData(KRTIStorageReader& argReader) {
    ResetAllRecords();  // records that are missing from the saved data must not keep their old values
    KRTStatistics::LoadMyData(argReader);
    numGamesEverDealt = argReader.GetInt(KEY_NUM_GAMES_DEALT_EVER, 0);
    numGamesEverWon = argReader.GetInt(KEY_NUM_WINS_EVER, 0);
    isAllFivesGameModeHeaderCollapsed = argReader.GetBool(KEY_HEADER_ALL_FIVES_MODE_COLLAPSED, false);
    isDrawGameModeHeaderCollapsed = argReader.GetBool(KEY_HEADER_DRAW_COLLAPSED, false);
    isLeaguesHeaderCollapsed = argReader.GetBool(KEY_HEADER_LEAGUES_COLLAPSED, false);
    isLevelsHeaderCollapsed = argReader.GetBool(KEY_HEADER_LEVELS_COLLAPSED, false);
}

}  // namespace Tessaron
