#pragma once

#include "game/model/game_types.h"
#include "localization/loc_string.h"
#include "meta/statistics/statistics.h"
#include "screens/menus/list_view_entry_models.h"

#include <array>
#include <string>
#include <vector>

namespace Tessaron {

class GameModel;
class Player;

// A game won by the player.
struct GameWonData {
    const GameModel& model;
    int numHintsUsed = 0;  // only those requested by the player
};

// The player's statistics, for all games together and for each game type. Updated by the game's controller.
//
//   TessaronStatistics::instance.GetTotalWinsByGameType(GameType::Draw)
class TessaronStatistics : public KRTStatistics {
public:
    static TessaronStatistics instance;

    TessaronStatistics();

    // --- Called by the game's controller ---
    void UpdateGameStartStatistics(GameType argGameType);
    void UpdateRoundCompleteStatistics(const GameModel& argModel);
    void UpdateGameWonStatistics(const GameWonData& argGame);
    void UpdateGameLostStatistics(const GameModel& argModel);  // also called for a forfeited game
    void UpdateNumRoundsOutOfTiles(const GameModel& argModel);
    void UpdateNumberOfRoundsWon(const GameModel& argModel);
    void UpdateNumberOfRoundsLost(const GameModel& argModel);
    void UpdateActivePlayerGetsAllFivesPointCount(const Player& argPlayer);
    void UpdateBoneyardDraws(const GameModel& argModel, const Player& argPlayer);

    // --- Values ---
    int numGamesEverDealt = 0;  // these two are kept when the player resets the statistics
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
    int GetAverageRoundsPlayed() const;  // per game, rounded down

    // Returns the rows of the statistics menu. Their values are read when they are shown, and formatted for the
    // language at that time.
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
    void AddGameTypeEntries(GameType argGameType, QDZListViewEntries& argEntries);

    bool isAllFivesGameModeHeaderCollapsed = false;
    bool isDrawGameModeHeaderCollapsed = false;
    bool isLeaguesHeaderCollapsed = false;
    bool isLevelsHeaderCollapsed = false;
};

}  // namespace Tessaron
