#pragma once

#include "app/app_screen_manager.h"
#include "app/storage.h"
#include "game/model/game_types.h"
#include "ui/view.h"

#include <array>

namespace Tessaron {

// What the player prefers, and the rules of the next game. Whoever needs a setting reads it here at that moment:
//
//   if (TessaronUserSettings::instance.areSoundsEnabled) ...
//
// Nothing is set before the saved state has been loaded; a test that needs the usual settings loads them from an empty
// store. Changes are kept with the next save, at the latest when the settings menu closes.
class TessaronUserSettings : public KRTISaveable, public Tracked {
public:
    static TessaronUserSettings instance;

    // Entries of the settings menu that others look for.
    static constexpr const char* MORE_GAMES_SETTINGS_ENTRY_ID = "MoreGames";
    static constexpr const char* FACEBOOK_SETTINGS_ENTRY_ID = "LikeUsOnFacebook";

    // What a game to each of them earns stands in config/progression.json and game_progression_manager.cpp; the rules
    // in assets/pages name them, too.
    static constexpr std::array<int, 2> winningScoreOptionsAllFives{100, 150};
    static constexpr std::array<int, 3> winningScoreOptionsDraw{75, 100, 150};

    bool areSoundsEnabled = false;
    KRTAppScreenManager::ScreenOrientationLock screenOrientationLock{};  // of a tablet; a phone stays upright
    bool areAutoHintsEnabled = false;
    KRTHandedness handednessPreference{};
    bool isTileDraggingEnabled = false;
    bool isTileHighlightingEnabled = false;  // dims the tiles that cannot be played
    bool isScoringAssistanceEnabled = false;
    bool isShowReactionsEnabled = false;

    // --- The next game ---
    GameType gameType{};
    int scoreToWinAllFives = 0;
    int scoreToWinDraw = 0;
    PlayerCount numberOfPlayers{};
    int GetScoreToWinForGameType(GameType argGameType) const;

    // --- Folded parts of the settings menu ---
    bool isGameRulesHeaderCollapsed = false;
    bool isPreferencesHeaderCollapsed = false;
    bool isVisualStylesHeaderCollapsed = false;
    bool isRulesHeaderCollapsed = false;
    bool isInformationHeaderCollapsed = false;

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;
};

}  // namespace Tessaron
