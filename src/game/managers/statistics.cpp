#include "game/managers/statistics.h"

#include "foundation/logger.h"
#include "game/model/game_model.h"
#include "localization/localization.h"
#include "meta/leagues/leagues_manager.h"
#include "meta/progression/progression_manager.h"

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
// For all games together only.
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

Records MakeRecords() {
    Records records;
    for (const std::string prefix : {"", "AllFives_", "Draw_"}) {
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

const char* GetName(GameType argGameType) {
    return argGameType == GameType::Draw ? "Draw" : "AllFives";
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
    return std::string(GetName(argGameType)) + "_" + argKey;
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

// A streak is one of games of the same type.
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
        return std::int64_t{GetValue(GameType::AllFives, key)} + GetValue(GameType::Draw, key);
    };
    const std::int64_t games = sum(STAT_NUM_GAMES_COMPLETE);
    return games == 0 ? 0 : static_cast<int>(sum(STAT_ROUND_COMPLETE) / games);
}

// --- The statistics screen ---

TessaronStatistics::Section TessaronStatistics::ListGameType(GameType argGameType) {
    const bool isDraw = argGameType == GameType::Draw;
    const std::string suffix = std::string("_") + GetName(argGameType);
    const auto text = [](LocKey key) { return LocStringExtentions::Get(key); };
    const auto format = [](LocKey key, LocKey part) {
        return LocStringExtentions::Format(key, LocStringExtentions::Get(part));
    };
    const auto row = [&](const std::string& id, std::string name, const char* key) {
        const KRTRecord* record = GetRecord(GetGameTypeStatKey(argGameType, key));
        return Row{id + suffix, std::move(name),
                   [record](const Culture& argCulture) { return record->ValueString(argCulture); }};
    };
    constexpr LocKey best = LocKey::TESSARON_STATISTICS_HIGH_SCORE_FOR_GAME_OR_ROUND;
    constexpr LocKey average = LocKey::TESSARON_STATISTICS_AVERAGE_FOR_GAME_OR_ROUND;
    return {
        "Header" + suffix,
        isDraw ? LocKey::TESSARON_GAME_MODE_DRAW : LocKey::TESSARON_GAME_MODE_ALL_FIVES,
        isDraw ? &isDrawGameModeHeaderCollapsed : &isAllFivesGameModeHeaderCollapsed,
        {
            {"Wins" + suffix, text(LocKey::QDZ_GAMES_WON),
             [this, argGameType](const Culture&) {
                 const int wins = GetTotalWinsByGameType(argGameType);
                 return FormatStatValueStringWithPercent(wins, wins + GetTotalLossesByGameType(argGameType));
             }},
            row("Lost", text(LocKey::QDZ_GAMES_LOST), STAT_LOSSES),
            row("RoundsCompleted", text(LocKey::TESSARON_STATISTICS_ROUNDS_COMPLETED), STAT_ROUND_COMPLETE),
            row("GameHighScore", format(best, LocKey::TESSARON_STATISTICS_GAME), STAT_HIGH_SCORE_GAME),
            row("RoundHighScore", format(best, LocKey::TESSARON_STATISTICS_ROUND), STAT_HIGH_SCORE_ROUND),
            row("GameAverageScore", format(average, LocKey::TESSARON_STATISTICS_GAME), STAT_AVERAGE_SCORE_GAME),
            row("RoundAverageScore", format(average, LocKey::TESSARON_STATISTICS_ROUND), STAT_AVERAGE_SCORE_ROUND),
            row("CurrentWinStreak", text(LocKey::QDZ_CURRENT_WINNING_STREAK), STAT_CURRENT_WIN_STREAK),
            row("LongestWinStreak", text(LocKey::QDZ_LONGEST_WINNING_STREAK), STAT_LONGEST_WIN_STREAK),
            row("MostRoundsPerGame", text(LocKey::TESSARON_STATISTICS_MOST_ROUNDS_PER_GAME), STAT_MOST_ROUNDS_PER_GAME),
            row("AverageRoundsPerGame", text(LocKey::TESSARON_STATISTICS_AVERAGE_ROUNDS_PER_GAME),
                STAT_AVERAGE_ROUNDS_PER_GAME),
        },
    };
}

std::vector<TessaronStatistics::Section> TessaronStatistics::GetStatisticsMenu() {
    std::vector<Section> menu{ListGameType(GameType::AllFives), ListGameType(GameType::Draw)};
    if (QDZLeaguesManager::instance) {
        menu.push_back(
            {"Header_Leagues",
             LocKey::TESSARON_STATISTICS_LEAGUES_HEADER,
             &isLeaguesHeaderCollapsed,
             {{"LeaguesHighestRating", LocStringExtentions::Get(LocKey::TESSARON_STATISTICS_LEAGUES_HIGHEST_RATING),
               [leagues = QDZLeaguesManager::instance](const Culture& argCulture) {
                   return leagues->GetPlayerHighestEarnedTierName() + " (" +
                          argCulture.Number(leagues->GetPlayersHighestEarnedRating()) + ")";
               }}}});
    }
    if (QDZProgressionManager::instance) {
        const auto row = [](const char* id, LocKey name, std::uint32_t (QDZProgressionManager::*get)() const) {
            return Row{id, LocStringExtentions::Get(name),
                       [get, progression = QDZProgressionManager::instance](const Culture& argCulture) {
                           return argCulture.Number((progression.Get()->*get)());
                       }};
        };
        menu.push_back({"LEVELING",
                        LocKey::QDZ_LEVELING,
                        &isLevelsHeaderCollapsed,
                        {row("LEVEL", LocKey::QDZ_LEVEL, &QDZProgressionManager::PlayerLevel),
                         row("TOTAL_XP", LocKey::QDZ_TOTAL_XP, &QDZProgressionManager::GetTotalPlayerExp),
                         row("XP_TO_NEXT_LEVEL", LocKey::QDZ_XP_TO_NEXT_LEVEL,
                             &QDZProgressionManager::GetRemainingExpThresholdForNextPlayerLevel)}});
    }
    return menu;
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
    ResetAllRecords();  // what the save lacks begins at nothing
    KRTStatistics::LoadMyData(argReader);
    numGamesEverDealt = argReader.GetInt(KEY_NUM_GAMES_DEALT_EVER, 0);
    numGamesEverWon = argReader.GetInt(KEY_NUM_WINS_EVER, 0);
    isAllFivesGameModeHeaderCollapsed = argReader.GetBool(KEY_HEADER_ALL_FIVES_MODE_COLLAPSED, false);
    isDrawGameModeHeaderCollapsed = argReader.GetBool(KEY_HEADER_DRAW_COLLAPSED, false);
    isLeaguesHeaderCollapsed = argReader.GetBool(KEY_HEADER_LEAGUES_COLLAPSED, false);
    isLevelsHeaderCollapsed = argReader.GetBool(KEY_HEADER_LEVELS_COLLAPSED, false);
}

}  // namespace Tessaron
