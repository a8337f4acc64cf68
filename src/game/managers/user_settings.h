#pragma once

#include "app/app_screen_manager.h"
#include "app/storage.h"
#include "game/model/game_types.h"
#include "ui/view.h"

#include <array>

namespace Tessaron {

// The player's settings, and the rules of the next game. Settings are read where they are needed:
//
//   if (TessaronUserSettings::instance.areSoundsEnabled) ...
//
// LoadMyData sets the defaults, so tests load them from an empty storage. Changes are written with the next save, at
// the latest when the settings menu is closed.
class TessaronUserSettings : public KRTISaveable, public Tracked {
public:
    static TessaronUserSettings instance;

    // IDs of entries in the settings menu.
    static constexpr const char* MORE_GAMES_SETTINGS_ENTRY_ID = "MoreGames";
    static constexpr const char* FACEBOOK_SETTINGS_ENTRY_ID = "LikeUsOnFacebook";

    // The experience for each of these scores is defined in assets/config/progression.json and
    // game_progression_manager.cpp. The rules in assets/pages mention the scores, too.
    static constexpr std::array<int, 2> winningScoreOptionsAllFives{100, 150};
    static constexpr std::array<int, 3> winningScoreOptionsDraw{75, 100, 150};

    bool areSoundsEnabled = false;
    KRTAppScreenManager::ScreenOrientationLock screenOrientationLock{};  // only for tablets: phones are always upright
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

    // --- Collapsed sections of the settings menu ---
    bool isGameRulesHeaderCollapsed = false;
    bool isPreferencesHeaderCollapsed = false;
    bool isVisualStylesHeaderCollapsed = false;
    bool isRulesHeaderCollapsed = false;
    bool isInformationHeaderCollapsed = false;

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;
};

}  // namespace Tessaron
