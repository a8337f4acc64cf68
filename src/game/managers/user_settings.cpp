#include "game/managers/user_settings.h"

#include "foundation/logger.h"

namespace Tessaron {

TessaronUserSettings TessaronUserSettings::instance;

namespace {

// Every setting once, for saving and loading alike: its key, its place and what a new player gets.
template <typename Settings, typename Call>
void ForEachSetting(Settings& argSettings, Call argCall) {
    using Lock = KRTAppScreenManager::ScreenOrientationLock;
    argCall("SoundsEnabled", argSettings.areSoundsEnabled, true);
    argCall("OrientationLock", argSettings.screenOrientationLock, Lock::Auto);
    argCall("AutoHintsEnabled", argSettings.areAutoHintsEnabled, true);
    argCall("HandednessPreference", argSettings.handednessPreference, KRTHandedness::Right);
    argCall("TileDraggingEnabled", argSettings.isTileDraggingEnabled, true);
    argCall("TileHighlightingEnabled", argSettings.isTileHighlightingEnabled, false);
    argCall("ScoringAssistanceEnabled", argSettings.isScoringAssistanceEnabled, true);
    argCall("ShowReactionsEnabled", argSettings.isShowReactionsEnabled, true);
    argCall("GameType", argSettings.gameType, GameType::AllFives);
    argCall("ScoreToWinAllFives", argSettings.scoreToWinAllFives, Settings::winningScoreOptionsAllFives[1]);
    argCall("ScoreToWinDraw", argSettings.scoreToWinDraw, Settings::winningScoreOptionsDraw[0]);
    argCall("NumberOfPlayers", argSettings.numberOfPlayers, PlayerCount::Two);
    argCall("SettingsGameRulesHeaderCollapsed", argSettings.isGameRulesHeaderCollapsed, false);
    argCall("SettingsPreferencesHeaderCollapsed", argSettings.isPreferencesHeaderCollapsed, false);
    argCall("SettingsVisualStyleHeaderCollapsed", argSettings.isVisualStylesHeaderCollapsed, false);
    argCall("SettingsRulesHeaderCollapsed", argSettings.isRulesHeaderCollapsed, false);
    argCall("SettingsInformationHeaderCollapsed", argSettings.isInformationHeaderCollapsed, false);
}

// A file may hold any number; only those that name something are taken.
bool IsKnown(int) {
    return true;
}
bool IsKnown(GameType argType) {
    return argType == GameType::Draw || argType == GameType::AllFives;
}
bool IsKnown(PlayerCount argCount) {
    return argCount == PlayerCount::Two || argCount == PlayerCount::Four;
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
            KRTLogger::LogErrorFormat("{0} cannot be {1}, taking the usual one", argKey, static_cast<int>(argValue));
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
