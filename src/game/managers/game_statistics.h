#pragma once

#include "game/model/game_types.h"
#include "localization/loc_key.h"
#include "meta/statistics/statistics.h"
#include "screens/menus/list_view_entry_models.h"

#include <array>
#include <string>
#include <vector>

namespace Tessaron {

class GameModel;
class Player;

// The same in every language: for keys, logs and reports.
const char* GetName(GameType argGameType);

// A game that the human has won.
struct GameWonData {
    const GameModel& model;
    int numHintsUsed = 0;  // that the player asked for
};

// What the player has done with this game so far, for all games together and for each type of game. The game's
// controller tells of everything that happens.
//
//   TessaronStatistics::instance.GetTotalWinsByGameType(GameType::Draw)
class TessaronStatistics : public KRTStatistics {
public:
    static TessaronStatistics instance;

    TessaronStatistics();

    // --- Told by the game's controller ---
    void UpdateGameStartStatistics(GameType argGameType);
    void UpdateRoundCompleteStatistics(const GameModel& argModel);
    void UpdateGameWonStatistics(const GameWonData& argGame);
    void UpdateGameLostStatistics(const GameModel& argModel);  // also for a game given up
    void UpdateNumRoundsOutOfTiles(const GameModel& argModel);
    void UpdateNumberOfRoundsWon(const GameModel& argModel);
    void UpdateNumberOfRoundsLost(const GameModel& argModel);
    void UpdateActivePlayerGetsAllFivesPointCount(const Player& argPlayer);
    void UpdateBoneyardDraws(const GameModel& argModel, const Player& argPlayer);

    // --- What it has come to ---
    int numGamesEverDealt = 0;  // these two outlive a reset by the player
    int numGamesEverWon = 0;
    int GetTotalWinsByGameType(GameType argGameType) const;
    int GetTotalLossesByGameType(GameType argGameType) const;
    int GetCurrentWinStreakByGameType(GameType argGameType) const;
    int GetLongestWinStreakByGameType(GameType argGameType) const;
    float GetAverageScorePerRoundByGameType(GameType argGameType) const;
    int GetNumberOfRoundsOutOfTilesByGameType(GameType argGameType) const;
    int GetNumberOfRoundsWonByGameType(GameType argGameType) const;
    int GetNumberOfRoundsLostByGameType(GameType argGameType) const;
    int GetNumberOfRoundsCompletedByGameType(GameType argGameType) const;
    int GetNumberOfGamesCompletedByGameType(GameType argGameType) const;
    int GetNumberOfGamesWonNoHintByGameType(GameType argGameType) const;
    int GetMostRoundsPlayerHasEncounteredByGameType(GameType argGameType) const;
    int GetBoneyardDrawsPlayerByGameType(GameType argGameType) const;
    int GetBoneyardDrawsBotByGameType(GameType argGameType) const;
    int GetPlayersCountOfAllFivesPoint() const;
    int GetBotsCountOfAllFivesPoint() const;
    int GetAverageRoundsPlayed() const;  // whole rounds a game

    // What the statistics menu shows. A row's value is asked for when it is shown, and in the language of that moment.
    QDZListViewEntries GetListViewEntriesForStatisticsMenu();

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;

private:
    using BothKeys = std::array<std::string, 2>;
    static std::string GetGameTypeStatKey(GameType argGameType, const char* argKey);
    static BothKeys GetStatKeysForGame(GameType argGameType, const char* argKey);

    void UpdateGameCompleteStatistics(const GameModel& argModel);
    void Count(const GameModel& argModel, const char* argKey);
    int GetValue(const std::string& argKey) const;
    int GetValue(GameType argGameType, const char* argKey) const;
    std::shared_ptr<QDZListViewEntryModelBase> Header(std::string argID, LocKey argName,
                                                      bool TessaronStatistics::*argIsCollapsed);
    void ListGameType(GameType argGameType, QDZListViewEntries& argEntries);

    bool isAllFivesGameModeHeaderCollapsed = false;
    bool isDrawGameModeHeaderCollapsed = false;
    bool isLeaguesHeaderCollapsed = false;
    bool isLevelsHeaderCollapsed = false;
};

}  // namespace Tessaron
