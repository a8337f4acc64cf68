#include "game/managers/user_settings.h"

#include "foundation/logger.h"
#include "game/model/serialization_extensions.h"

namespace Tessaron {

TessaronUserSettings TessaronUserSettings::instance;

namespace {

constexpr const char* KEY_SOUNDS_ENABLED = "SoundsEnabled";
constexpr const char* ORIENTATION_LOCK_KEY = "OrientationLock";
constexpr const char* KEY_AUTO_HINTS_ENABLED = "AutoHintsEnabled";
constexpr const char* KEY_HANDEDNESS_PREFERENCE = "HandednessPreference";
constexpr const char* KEY_TILE_DRAGGING_ENABLED = "TileDraggingEnabled";
constexpr const char* KEY_TILE_HIGHLIGHTING_ENABLED = "TileHighlightingEnabled";
constexpr const char* KEY_SCORING_ASSISTANCE_ENABLED = "ScoringAssistanceEnabled";
constexpr const char* KEY_SHOW_REACTIONS_ENABLED = "ShowReactionsEnabled";
constexpr const char* KEY_GAME_TYPE = "GameType";
constexpr const char* KEY_SCORE_TO_WIN_ALL_FIVES = "ScoreToWinAllFives";
constexpr const char* KEY_SCORE_TO_WIN_DRAW = "ScoreToWinDraw";
constexpr const char* KEY_NUMBER_OF_PLAYERS = "NumberOfPlayers";
constexpr const char* KEY_HEADER_GAME_RULES_COLLAPSED = "SettingsGameRulesHeaderCollapsed";
constexpr const char* KEY_HEADER_PREFERENCES_COLLAPSED = "SettingsPreferencesHeaderCollapsed";
constexpr const char* KEY_HEADER_VISUAL_STYLE_COLLAPSED = "SettingsVisualStyleHeaderCollapsed";
constexpr const char* KEY_HEADER_RULES_COLLAPSED = "SettingsRulesHeaderCollapsed";
constexpr const char* KEY_HEADER_INFORMATION_COLLAPSED = "SettingsInformationHeaderCollapsed";

// Calls argCall with the key, the field and the default of every setting, for both saving and loading.
template <typename Settings, typename Call>
void ForEachSetting(Settings& argSettings, Call argCall) {
    using Lock = KRTAppScreenManager::ScreenOrientationLock;
    argCall(KEY_SOUNDS_ENABLED, argSettings.areSoundsEnabled, true);
    argCall(ORIENTATION_LOCK_KEY, argSettings.screenOrientationLock, Lock::Auto);
    argCall(KEY_AUTO_HINTS_ENABLED, argSettings.areAutoHintsEnabled, true);
    argCall(KEY_HANDEDNESS_PREFERENCE, argSettings.handednessPreference, KRTHandedness::Right);
    argCall(KEY_TILE_DRAGGING_ENABLED, argSettings.isTileDraggingEnabled, true);
    argCall(KEY_TILE_HIGHLIGHTING_ENABLED, argSettings.isTileHighlightingEnabled, false);
    argCall(KEY_SCORING_ASSISTANCE_ENABLED, argSettings.isScoringAssistanceEnabled, true);
    argCall(KEY_SHOW_REACTIONS_ENABLED, argSettings.isShowReactionsEnabled, true);
    argCall(KEY_GAME_TYPE, argSettings.gameType, GameType::AllFives);
    argCall(KEY_SCORE_TO_WIN_ALL_FIVES, argSettings.scoreToWinAllFives, Settings::winningScoreOptionsAllFives[1]);
    argCall(KEY_SCORE_TO_WIN_DRAW, argSettings.scoreToWinDraw, Settings::winningScoreOptionsDraw[0]);
    argCall(KEY_NUMBER_OF_PLAYERS, argSettings.numberOfPlayers, PlayerCount::Two);
    argCall(KEY_HEADER_GAME_RULES_COLLAPSED, argSettings.isGameRulesHeaderCollapsed, false);
    argCall(KEY_HEADER_PREFERENCES_COLLAPSED, argSettings.isPreferencesHeaderCollapsed, false);
    argCall(KEY_HEADER_VISUAL_STYLE_COLLAPSED, argSettings.isVisualStylesHeaderCollapsed, false);
    argCall(KEY_HEADER_RULES_COLLAPSED, argSettings.isRulesHeaderCollapsed, false);
    argCall(KEY_HEADER_INFORMATION_COLLAPSED, argSettings.isInformationHeaderCollapsed, false);
}

// These return false if a number from a saved file is not a valid value.
bool IsKnown(int) {
    return true;
}
bool IsKnown(GameType argType) {
    return IsSavedValue(argType);
}
bool IsKnown(PlayerCount argCount) {
    return IsSavedValue(argCount);
}
bool IsKnown(KRTHandedness argHand) {
    return argHand == KRTHandedness::Left || argHand == KRTHandedness::Right;
}
bool IsKnown(KRTAppScreenManager::ScreenOrientationLock argLock) {
    using Lock = KRTAppScreenManager::ScreenOrientationLock;
    return argLock >= Lock::Portrait && argLock <= Lock::Auto;
}

}  // namespace

void TessaronUserSettings::SaveMyData(KRTIStorageWriter& argWriter) {
    ForEachSetting(*this, [&]<typename T>(const char* argKey, const T& argValue, T) {
        if constexpr (std::is_same_v<T, bool>) {
            argWriter.SetBool(argKey, argValue);
        } else {
            argWriter.SetInt(argKey, static_cast<int>(argValue));
        }
    });
}

void TessaronUserSettings::LoadMyData(KRTIStorageReader& argReader) {
    ForEachSetting(*this, [&]<typename T>(const char* argKey, T& argValue, T argDefault) {
        if constexpr (std::is_same_v<T, bool>) {
            argValue = argReader.GetBool(argKey, argDefault);
        } else {
            argValue = static_cast<T>(argReader.GetInt(argKey, static_cast<int>(argDefault)));
            if (IsKnown(argValue)) return;
            KRTLogger::LogErrorFormat("{0} cannot be {1}, using the default", argKey, static_cast<int>(argValue));
            argValue = argDefault;
        }
    });
}

int TessaronUserSettings::GetScoreToWinForGameType(GameType argGameType) const {
    switch (argGameType) {
        case GameType::Draw:
            return scoreToWinDraw;
        case GameType::AllFives:
            return scoreToWinAllFives;
    }
    const int score = winningScoreOptionsDraw[1];
    KRTLogger::LogErrorFormat(
        "Unable to find correct score value for game type: {0}Score value set to a default value "
        "of {1}. This shouldn't happen",
        static_cast<int>(argGameType), score);
    return score;
}

}  // namespace Tessaron
