#include "game/hud/customer_service.h"

#include "app/app_manager.h"
#include "game/hud/game_ui_manager.h"
#include "game/managers/avatar_manager.h"
#include "game/managers/game_statistics.h"
#include "game/managers/i_game_logic.h"
#include "game/managers/user_settings.h"
#include "localization/loc_string.h"
#include "meta/leagues/leagues_manager.h"
#include "meta/progression/progression_manager.h"
#include "services/ads/ad_manager.h"

#include <array>

namespace Tessaron {

namespace {

using Settings = TessaronUserSettings;

const Settings& UserSettings() {
    return Settings::instance;
}

Json YesOrNo(bool argIsSo) {
    return argIsSo ? "Yes" : "No";
}
template <bool Settings::*kSetting>
Json IsOn() {
    return YesOrNo(UserSettings().*kSetting);
}
template <GameType kType>
Json GamesPlayed() {
    return TessaronStatistics::instance.GetNumberOfGamesCompletedByGameType(kType);
}

Json Orientation() {
    constexpr std::array kNames{"Portrait", "Landscape", "Auto"};
    return kNames.at(static_cast<std::size_t>(UserSettings().screenOrientationLock));
}

Json LeaguesTier() {
    const QDZLeaguesManager& leagues = *QDZLeaguesManager::instance;
    const int tier = leagues.GetCurrentLeagueTier();
    return text::Format("{0} - {1}", tier, LocStringExtentions::GetEnglish(leagues.GetTier(tier).tierTitle));
}

Json Environment() {
    constexpr std::array kNames{"Local", "Dev", "Test", "Stage", "Prod"};
    return text::Format("{0}{1}", kNames.at(static_cast<std::size_t>(KRTAppManager::ENV)),
                        KRTAppManager::DEBUG ? " Debug" : "");
}

struct GameRow {
    const char* name;
    Json (*value)();
};
const GameRow kRows[] = {
    // --- Settings ---
    {"Sounds Enabled", &IsOn<&Settings::areSoundsEnabled>},
    {"Screen Orientation", &Orientation},
    {"Current Game Type", [] { return Json(GetName(UserSettings().gameType)); }},
    {"All Fives Winning Score", [] { return Json(UserSettings().scoreToWinAllFives); }},
    {"Draw Winning Score", [] { return Json(UserSettings().scoreToWinDraw); }},
    {"All Fives Scoring Assistance Enabled", &IsOn<&Settings::isScoringAssistanceEnabled>},
    {"Auto Hints Enabled", &IsOn<&Settings::areAutoHintsEnabled>},
    {"Tile Highlighting Enabled", &IsOn<&Settings::isTileHighlightingEnabled>},
    {"Emotes", &IsOn<&Settings::isShowReactionsEnabled>},
    {"Left Handed", [] { return YesOrNo(UserSettings().handednessPreference == KRTHandedness::Left); }},
    // --- State of the game ---
    {"Game Is In Progress", [] { return YesOrNo(IGameLogic::instance->IsGameInProgress()); }},
    {"Last Game Score Info", [] { return Json(IGameLogic::instance->LastGameScoreInfo()); }},
    {"Avatar ID", [] { return Json(TessaronAvatarManager::instance->GetUsersCurrAvatarId()); }},
    {"Leagues Tier", &LeaguesTier},
    {"Leagues Points", [] { return Json(QDZLeaguesManager::instance->GetPlayerCurrentPoints()); }},
    {"All Fives Games Played", &GamesPlayed<GameType::AllFives>},
    {"Draw Games Played", &GamesPlayed<GameType::Draw>},
    {"Progression Level", [] { return Json(std::to_string(QDZProgressionManager::instance->PlayerLevel())); }},
    {"Environment", &Environment},
};

}  // namespace

void TessaronCustomerServiceManager::RegisterInstance() {
    KRTCustomerServiceManager::RegisterInstance();
    if (instance != this) return;
    SetEventHandler(this);
    std::vector<Row> rows;
    for (const GameRow& row : kRows) {
        rows.push_back(std::make_shared<KRTDynamicKeyValuePair<std::string, Json>>(row.name, row.value));
    }
    for (const auto& row : KRTAdManager::GetAdMetaData()) {
        rows.push_back(std::make_shared<KRTDynamicKeyValuePair<std::string, std::string>>(row));
    }
    RegisterMetaData(rows);
}

void TessaronCustomerServiceManager::HandleOnCustomerServiceResponseReceived(int argCount) {
    if (TessaronUIManager::gameInstance) TessaronUIManager::gameInstance->UpdateCustomerServiceBadging(argCount > 0);
}

void TessaronCustomerServiceManager::HandleCustomerServiceSessionBegan() {
    RequestUnreadCount();
    AddHelpshiftSessionEndedListener({this, &TessaronCustomerServiceManager::helpshiftSessionEnded});
}

void TessaronCustomerServiceManager::RequestUnreadCount() {
    GetUnreadMessagesCount({this, &TessaronCustomerServiceManager::HandleOnCustomerServiceResponseReceived});
}

}  // namespace Tessaron
