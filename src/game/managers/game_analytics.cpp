#include "game/managers/game_analytics.h"

#include "app/app_screen_manager.h"
#include "app/app_session_info.h"
#include "app/device.h"
#include "app/user_device_info.h"
#include "foundation/date_functions.h"
#include "game/managers/analytics_events.h"
#include "game/managers/avatar_manager.h"
#include "game/managers/game_app_manager.h"
#include "game/managers/game_statistics.h"
#include "game/managers/i_game_logic.h"
#include "meta/leagues/leagues_manager.h"
#include "meta/progression/progression_manager.h"
#include "platform/device/screen.h"
#include "services/abtests/ab_test_manager.h"
#include "services/ads/ad_manager.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "services/privacy/user_data_rights_manager.h"
#include "services/support/customer_service_manager.h"

#include <algorithm>
#include <string>

namespace Tessaron {

namespace {

using Events = TessaronAnalyticsEvents;
using Statistics = TessaronStatistics;

constexpr GameType kFives = GameType::AllFives;
constexpr GameType kDraw = GameType::Draw;

// A parameter of every event. It is left out if `value` returns null.
struct Column {
    const char* name;
    Json (*value)();
    bool isFallback = false;  // does not replace an existing value
};

std::string YesOrNo(bool argIsSo) {
    return Events::YesOrNo(argIsSo);
}
std::string Text(std::int64_t argNumber) {
    return std::to_string(argNumber);
}
Json TextOrNull(const std::string& argText) {
    return argText.empty() ? Json() : Json(argText);
}

const TessaronUserSettings& Settings() {
    return TessaronUserSettings::instance;
}
KRTAdManager* Ads() {
    return KRTAdManager::instance.Get();
}
QDZProgressionManager* Progression() {
    return QDZProgressionManager::IsInitialized() ? QDZProgressionManager::instance.Get() : nullptr;
}

template <int (Statistics::*kGet)(GameType) const, GameType kType>
Json Of() {
    return (Statistics::instance.*kGet)(kType);
}
template <int (Statistics::*kGet)(GameType) const>
Json SumOfGameTypes() {
    int sum = 0;
    for (const GameType type : kGameTypes) sum += (Statistics::instance.*kGet)(type);
    return sum;
}

template <std::uint32_t (QDZProgressionManager::*kGet)() const>
Json ProgressionValue() {
    const QDZProgressionManager* progression = Progression();
    return progression ? Json(Text((progression->*kGet)())) : Json();
}

std::string DataRights() {
    const KRTUserDataRightsManager* rights = KRTUserDataRightsManager::instance.Get();
    if (!rights || rights->CurrentDesignation() != UserDataRightsDesignation::CCPA) return "GDPRConsent";
    return rights->HasUserOptedOut() ? "CCPAOptOut" : "CCPAOptIn";
}

const Column kColumns[] = {
    // --- The device ---
    {"localTime", [] { return Json(DateTimeExtensions::SecondsSinceEpoch(KRTDateTime::Now())); }},
    {"migrated_user", [] { return Json(KRTAppSessionInfo::instance.IsExistingUser()); }},
    {"device_orientation", [] { return Json(TheScreen().Height() > TheScreen().Width() ? "portrait" : "landscape"); }},
    {"device_width", [] { return Json(Text(TheScreen().Width())); }},
    {"device_height", [] { return Json(Text(TheScreen().Height())); }},
    {"device_ram", [] { return Json(Text(KRTUtil::GetDeviceRAMSize())); }},
    {"game_version", [] { return Json(KRTUtil::VersionFull()); }},
    {"device_isandroidgo", [] { return Json(YesOrNo(KRTUtil::IsAndroidGoDevice())); }},
    // --- Settings ---
    {"setting_avatar",
     [] {
         return TessaronAvatarManager::instance ? Json(TessaronAvatarManager::instance->GetUsersCurrAvatarId())
                                                : Json();
     }},
    {"setting_sounds", [] { return Json(YesOrNo(Settings().areSoundsEnabled)); }},
    {"setting_endscoreallfives", [] { return Json(Text(Settings().scoreToWinAllFives)); }, true},
    {"setting_endscoredraw", [] { return Json(Text(Settings().scoreToWinDraw)); }, true},
    {"setting_auto_hints", [] { return Json(YesOrNo(Settings().areAutoHintsEnabled)); }},
    {"setting_all_fives_scoring_assistance", [] { return Json(YesOrNo(Settings().isScoringAssistanceEnabled)); }},
    {"setting_tile_highlighting", [] { return Json(YesOrNo(Settings().isTileHighlightingEnabled)); }},
    {"setting_show_reactions", [] { return Json(YesOrNo(Settings().isShowReactionsEnabled)); }},
    {"setting_righthanded",
     [] { return Json(Settings().handednessPreference == KRTHandedness::Left ? "Left" : "Right"); }},
    // --- Ads ---
    {"limit_ad_tracking",
     [] { return KRTUserDeviceInfo::AdInfoReady() ? Json(YesOrNo(!KRTUserDeviceInfo::DeviceLatEnabled())) : Json(); }},
    {"ad_user_tracking_status",
     [] { return Ads() && KRTUserDeviceInfo::AdInfoReady() ? Json(Ads()->GetTrackingAuthorizationStatus()) : Json(); }},
    {"ads_shown_today", [] { return Ads() ? Json(Text(Ads()->Counts().adsShownToday)) : Json(); }},
    {"ads_shown_this_session", [] { return Ads() ? Json(Text(Ads()->Counts().adsShownInSession)) : Json(); }},
    {"setting_adversion", [] { return Ads() ? Json(Ads()->GetRevlaneVersion()) : Json(); }},
    {"setting_adnet", [] { return Ads() ? TextOrNull(Ads()->GetLastAdNets()) : Json(); }},
    {"demo_gender_2", [] { return Ads() ? TextOrNull(Ads()->GetDemographicGender()) : Json(); }},
    {"demo_age_range_2", [] { return Ads() ? TextOrNull(Ads()->GetDemographicAgeRange()) : Json(); }},
    // --- Statistics ---
    {"stat_currwinstreak_all_fives", &Of<&Statistics::GetCurrentWinStreakByGameType, kFives>},
    {"stat_currwinstreak_draw", &Of<&Statistics::GetCurrentWinStreakByGameType, kDraw>},
    {"stat_highestwinstreak_all_fives", &Of<&Statistics::GetLongestWinStreakByGameType, kFives>},
    {"stat_highestwinstreak_draw", &Of<&Statistics::GetLongestWinStreakByGameType, kDraw>},
    {"stat_averageroundscore_all_fives",
     [] { return Json(Statistics::instance.GetAverageScorePerRoundByGameType(kFives)); }},
    {"stat_averageroundscore_draw", [] { return Json(Statistics::instance.GetAverageScorePerRoundByGameType(kDraw)); }},
    {"stat_totalroundswon_all_fives", &Of<&Statistics::GetNumberOfRoundsWonByGameType, kFives>},
    {"stat_totalroundswon_draw", &Of<&Statistics::GetNumberOfRoundsWonByGameType, kDraw>},
    {"stat_totalroundslost_all_fives", &Of<&Statistics::GetNumberOfRoundsLostByGameType, kFives>},
    {"stat_totalroundslost_draw", &Of<&Statistics::GetNumberOfRoundsLostByGameType, kDraw>},
    {"stat_roundscompleted_all_fives", &Of<&Statistics::GetNumberOfRoundsCompletedByGameType, kFives>},
    {"stat_roundscompleted_draw", &Of<&Statistics::GetNumberOfRoundsCompletedByGameType, kDraw>},
    {"stat_gamescompleted_all_fives", &Of<&Statistics::GetNumberOfGamesCompletedByGameType, kFives>},
    {"stat_gamescompleted_draw", &Of<&Statistics::GetNumberOfGamesCompletedByGameType, kDraw>},
    {"stat_out_of_tiles_all_fives", &Of<&Statistics::GetNumberOfRoundsOutOfTilesByGameType, kFives>, true},
    {"stat_out_of_tiles_draw", &Of<&Statistics::GetNumberOfRoundsOutOfTilesByGameType, kDraw>, true},
    {"stat_winsnohints_all_fives", &Of<&Statistics::GetNumberOfGamesWonNoHintByGameType, kFives>},
    {"stat_winsnohints_draw", &Of<&Statistics::GetNumberOfGamesWonNoHintByGameType, kDraw>},
    {"stat_level", &ProgressionValue<&QDZProgressionManager::PlayerLevel>},
    {"stat_totalxp", &ProgressionValue<&QDZProgressionManager::Exp>},
    {"stat_xptolevel", &ProgressionValue<&QDZProgressionManager::GetRemainingExpThresholdForNextPlayerLevel>},
    {"stat_totalwins_leagues", &SumOfGameTypes<&Statistics::GetTotalWinsByGameType>},
    {"stat_totallosses_leagues", &SumOfGameTypes<&Statistics::GetTotalLossesByGameType>},
    {"stat_totalroundswon_leagues", &SumOfGameTypes<&Statistics::GetNumberOfRoundsWonByGameType>},
    {"stat_totalroundslost_leagues", &SumOfGameTypes<&Statistics::GetNumberOfRoundsLostByGameType>},
    {"stat_roundscompleted_leagues", &SumOfGameTypes<&Statistics::GetNumberOfRoundsCompletedByGameType>},
    {"stat_gamescompleted_leagues", &SumOfGameTypes<&Statistics::GetNumberOfGamesCompletedByGameType>},
    {"stat_currwinstreak_leagues", &SumOfGameTypes<&Statistics::GetCurrentWinStreakByGameType>},
    {"stat_highestwinstreak_leagues", &SumOfGameTypes<&Statistics::GetLongestWinStreakByGameType>},
    {"stat_mostrounds_leagues", &SumOfGameTypes<&Statistics::GetMostRoundsPlayerHasEncounteredByGameType>},
    {"stat_avg_rounds_leagues", [] { return Json(Statistics::instance.GetAverageRoundsPlayed()); }},
    {"stat_boneyarddraw_player_all_fives", &Of<&Statistics::GetBoneyardDrawsPlayerByGameType, kFives>},
    {"stat_boneyarddraw_bot_all_fives", &Of<&Statistics::GetBoneyardDrawsBotByGameType, kFives>},
    {"stat_boneyarddraw_player_draw", &Of<&Statistics::GetBoneyardDrawsPlayerByGameType, kDraw>},
    {"stat_boneyarddraw_bot_draw", &Of<&Statistics::GetBoneyardDrawsBotByGameType, kDraw>},
    {"stat_allfivespoint_player", [] { return Json(Statistics::instance.GetPlayersCountOfAllFivesPoint()); }},
    {"stat_allfivespoint_bot", [] { return Json(Statistics::instance.GetBotsCountOfAllFivesPoint()); }},
    // --- Level and title ---
    {"parameter_progression_currentlevel", &ProgressionValue<&QDZProgressionManager::PlayerLevel>},
    {"parameter_progression_currenttitle",
     [] { return Progression() ? Json(LocStringExtentions::GetEnglish(Progression()->GetPlayerTitle())) : Json(); }},
    {"parameter_progression_currentxp", &ProgressionValue<&QDZProgressionManager::Exp>},
    {"parameter_progression_gamesxp", &ProgressionValue<&QDZProgressionManager::GetExpEarnedOnGameWon>},
    {"parameter_progression_titlesunlocked",
     [] { return Progression() ? Json(Text(Progression()->CountUnlockedTitles(true))) : Json(); }},
    // --- Current game ---
    {"parameter_round",
     [] {
         const GameModel* game = IGameLogic::ActiveGame();
         return game && game->GetCurrentRoundNumber() > 0 ? Json(game->GetCurrentRoundNumber()) : Json();
     },
     true},
    {"parameter_gamemode", [] { return TextOrNull(Events::CurrentMode()); }, true},
    {"parameter_data_rights", [] { return Json(DataRights()); }},
};

template <typename Event>
void Log() {
    KRTIEventLog::Log<Event>();
}

}  // namespace

void TessaronAnalyticsManager::PopulateAllTreasureDataParameters(Json& argParameters) const {
    QDZStandardAnalyticsManager::PopulateAllTreasureDataParameters(argParameters);
    if (const KRTTreasureDataAnalyticsProvider* warehouse = treasureData.provider.get()) {
        if (!warehouse->PreviousSessionId().empty()) {
            argParameters.Set("previous_session_id", warehouse->PreviousSessionId());
            argParameters.Set("previous_session_date",
                              Text(DateTimeExtensions::SecondsSinceEpoch(warehouse->PreviousSessionDate())));
        }
        argParameters.Set("first_time_played", DateTimeExtensions::SecondsSinceEpoch(warehouse->FirstSessionDate()));
    }
    if (appsFlyer.provider) argParameters.Set("AppsFlyerId", appsFlyer.provider->GetAppsFlyerId());
    for (const Column& column : kColumns) {
        if (column.isFallback && argParameters.Find(column.name)) continue;
        if (Json value = column.value(); !value.IsNull()) argParameters.Set(column.name, std::move(value));
    }
    if (QDZLeaguesManager::instance) QDZLeaguesManager::instance->PopulateTreasureDataParameters(argParameters);
    if (KRTABTestManager::instance) KRTABTestManager::instance->PopulateTreasureDataParameters(argParameters);
}

// --- Events of other managers ---

void TessaronAnalyticsManager::RegisterGameSystemAnalytics() {
    RegisterAdManagerAnalytics();
    if (KRTCustomerServiceManager::instance) {
        KRTCustomerServiceManager::instance->RegisterMetaData(CustomerServiceTreasureDataMetaData());
    }
    RegisterCrossPromoManagerAnalytics();
    RegisterPromptAnalytics();
}

void TessaronAnalyticsManager::RegisterAdManagerAnalytics() {
    KRTAdManager* ads = Ads();
    if (!ads) return;
    Listen(ads->onLogAdData, [](const KRTAdManager::AdData& argData) {
        KRTIEventLog::Log<Events::TreasureDataAdDataLog>(argData);
        KRTIEventLog::Log<Events::AppsFlyerAdDataLog>(argData);
    });
    Listen(ads->onLogAdClick, [](const AdClickEventArgs& argClick) {
        KRTIEventLog::Log<Events::AdClicked>(argClick.adSource, argClick.adNet, argClick.placement);
    });
    Listen(ads->onLogAdImpression, &TessaronAnalyticsManager::HandleAdImpression);
    Listen(ads->onLogNativeAdImpression, [] { Log<Events::NativeAdImpression>(); });
    Listen(ads->onLogNativeAdClick, [] { Log<Events::NativeAdClick>(); });
}

void TessaronAnalyticsManager::HandleAdImpression() {
    Log<Events::AdImpression>();
    ConversionAnalytics().LogEvent(QDZConversionEventType::InterstitialImpression, Ads()->Counts().adsShownLifetime);
    const GameModel* game = IGameLogic::ActiveGame();
    const bool hasBegun = game && (game->GetCurrentRoundNumber() > 1 || game->GetNumberOfMoves() > 0);
    if (hasBegun && IGameLogic::instance->IsGameInProgress()) {
        KRTIEventLog::Log<Events::AdShownAfterStart>(Ads()->GetLastAdNets());
    }
}

void TessaronAnalyticsManager::RegisterCrossPromoManagerAnalytics() {
    QDZCrossPromoManager* promotions = QDZCrossPromoManager::instance.Get();
    if (!promotions) return;
    Listen(promotions->promoSpotClicked,
           [](const std::string& argTag, const QDZCrossPromoManager::SpotData& argSpot, bool argIsInResults) {
               KRTIEventLog::Log<Events::CrossPromoSpotClicked>(argIsInResults, argSpot->AnalyticsName(), argTag);
           });
    Listen(promotions->trayImpression,
           [](const AnalyticsParameters& argGames) { KRTIEventLog::Log<Events::CrossPromoTrayImpression>(argGames); });
    Listen(promotions->resultsTrayImpressions, [](const AnalyticsParameters& argGames) {
        KRTIEventLog::Log<Events::CrossPromoResultsTrayImpression>(argGames);
    });
    Listen(promotions->trayScrolled, [] { Log<Events::CrossPromoTrayScrolled>(); });
}

void TessaronAnalyticsManager::RegisterPromptAnalytics() {
    TessaronAppManager* app = TessaronAppManager::gameInstance.Get();
    if (!app) return;
    Listen(app->UpdateAppPrompt().onPromptShown, [] { Log<Events::NewUpdateAppPromptShown>(); });
    Listen(app->UpdateAppPrompt().onPromptAccepted, [] { Log<Events::NewUpdateAppPromptAccepted>(); });
    Listen(app->UserTrackingPopup().onPrePopupShown, [] { Log<Events::AdUserTrackingPrePopupShown>(); });
    Listen(app->UserTrackingPopup().onPrePopupClicked, [] { Log<Events::AdUserTrackingPrePopupClicked>(); });
    Listen(app->UserTrackingPopup().onPopupComplete, [] { Log<Events::AdUserTrackingPromptComplete>(); });
}

std::vector<std::shared_ptr<const KRTIKeyValuePair>> TessaronAnalyticsManager::CustomerServiceTreasureDataMetaData() {
    using Row = KRTDynamicKeyValuePair<std::string, std::string>;
    const Ref<TessaronAnalyticsManager> self(this);
    return {std::make_shared<Row>("TD", [self] { return YesOrNo(self && self->IsTreasureDataEnabled()); }),
            std::make_shared<Row>("TD UDID", [self] { return self ? self->TreasureDataUuid() : ""; }),
            std::make_shared<Row>("TD Session", [self] { return self ? self->TreasureDataSessionId() : ""; })};
}

std::unique_ptr<QDZConversionValueAnalytics> TessaronAnalyticsManager::CreateConversionAnalytics() const {
    auto values = QDZStandardAnalyticsManager::CreateConversionAnalytics();
    values->AddValuesToEvent(QDZConversionEventType::InterstitialImpression,
                             {22, 30, 36, 40, 44, 47, 49, 51, 63, 73, 82, 88});
    return values;
}

}  // namespace Tessaron
