#include "game/managers/user_settings.h"

#include "app/player_prefs.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

namespace Tessaron {

namespace {

// Players' files contain these keys, types and numbers. If one of them changed, a setting would be lost.
TEST(UserSettings, KeepTheFormatOfExistingSaves) {
    TessaronUserSettings settings;
    KRTPlayerPrefs store("");
    settings.LoadMyData(store);
    settings.SaveMyData(store);
    EXPECT_EQ(store.Serialize(),
              "SoundsEnabled : True : System.Boolean ; "
              "OrientationLock : 2 : System.Int32 ; "
              "AutoHintsEnabled : True : System.Boolean ; "
              "HandednessPreference : 1 : System.Int32 ; "
              "TileDraggingEnabled : True : System.Boolean ; "
              "TileHighlightingEnabled : False : System.Boolean ; "
              "ScoringAssistanceEnabled : True : System.Boolean ; "
              "ShowReactionsEnabled : True : System.Boolean ; "
              "GameType : 1 : System.Int32 ; "
              "ScoreToWinAllFives : 150 : System.Int32 ; "
              "ScoreToWinDraw : 75 : System.Int32 ; "
              "NumberOfPlayers : 2 : System.Int32 ; "
              "SettingsGameRulesHeaderCollapsed : False : System.Boolean ; "
              "SettingsPreferencesHeaderCollapsed : False : System.Boolean ; "
              "SettingsVisualStyleHeaderCollapsed : False : System.Boolean ; "
              "SettingsRulesHeaderCollapsed : False : System.Boolean ; "
              "SettingsInformationHeaderCollapsed : False : System.Boolean");
}

TEST(UserSettings, UseAScoreOf100ForAnUnknownGameType) {
    expected_log::Expect("Unable to find correct score value for game type: 7");
    EXPECT_EQ(TessaronUserSettings().GetScoreToWinForGameType(static_cast<GameType>(7)), 100);
}

}  // namespace

}  // namespace Tessaron
