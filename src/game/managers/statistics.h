#pragma once

#include "app/storage.h"
#include "game/model/game_types.h"

namespace Tessaron {

// What the player has done with this game so far.
class TessaronStatistics : public KRTISaveable, public Tracked {
public:
    static TessaronStatistics instance;

    int numGamesEverDealt = 0;

    void UpdateGameStartStatistics(GameType) { ++numGamesEverDealt; }

    void SaveMyData(KRTIStorageWriter& argWriter) override {
        argWriter.SetInt(KEY_NUM_GAMES_DEALT_EVER, numGamesEverDealt);
    }
    void LoadMyData(KRTIStorageReader& argReader) override {
        numGamesEverDealt = argReader.GetInt(KEY_NUM_GAMES_DEALT_EVER, 0);
    }

private:
    static constexpr const char* KEY_NUM_GAMES_DEALT_EVER = "Statistics_GamesDealtEver";
};

inline TessaronStatistics TessaronStatistics::instance;

}  // namespace Tessaron
