#pragma once

#include "app/analytics_event.h"
#include "game/managers/i_game_logic.h"

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Tessaron {

// A text that can be used as a template argument.
template <std::size_t N>
struct AnalyticsEventName {
    constexpr AnalyticsEventName(const char (&argText)[N]) { std::copy_n(argText, N, text); }
    char text[N];
};

// All analytics events of the game. An event is logged where it happens:
//
//   KRTIEventLog::Log<TessaronAnalyticsEvents::GameWon>(hintsUsed);
struct TessaronAnalyticsEvents {
    // The services that receive a parameter.
    enum Audience { Both, OnlyTreasureData, OnlyFlurry };
    struct Parameter {
        const char* key;
        Json value;
        Audience audience = Both;
    };
    using Parameters = std::vector<Parameter>;

    // An event for both services. Treasure Data receives the parameters as JSON values, added to those that all events
    // have. Flurry receives them as texts, with the game type. If there is a game, its type is stored when the event is
    // created, because another game may have been dealt by the time the event is sent.
    class GameEvent : public KRTFlurryTdEventBase {
    public:
        explicit GameEvent(const std::string& argName, Parameters argParameters = {})
            : GameEvent(argName, argName, std::move(argParameters)) {}
        GameEvent(std::string argFlurryName, std::string argTdName, Parameters argParameters)
            : KRTFlurryTdEventBase(std::move(argFlurryName), std::move(argTdName)),
              parameters(std::move(argParameters)),
              modeInPlay(IGameLogic::ActiveGame() ? CurrentMode() : "") {}
        void FillTreasureDataParams(Json& argParameters) const override;
        void FillFlurryParameters(AnalyticsParameters& argParameters) const override;

    private:
        Parameters parameters;
        std::string modeInPlay;  // empty if there was no game
    };

    // An event without parameters.
    template <AnalyticsEventName kName>
    struct Plain : GameEvent {
        Plain() : GameEvent(kName.text) {}
    };

    static std::string GetStringOfGameType(GameType argGameType);  // as used by the services
    static std::string CurrentMode();                              // empty if there is no IGameLogic
    static std::string YesOrNo(bool argIsSo) { return argIsSo ? "True" : "False"; }

    // --- Start and end of the program ---
    class Start : public GameEvent {
    public:
        Start(int argGamesEverDealt, std::uint64_t argInstalledApps);
        void FillTreasureDataParams(Json& argParameters) const override;  // adds whether each other game is installed

    private:
        std::uint64_t installedApps;
    };
    struct LaunchSource : GameEvent {
        explicit LaunchSource(std::string argSource)
            : GameEvent("LaunchSource", {{"parameter_Source", std::move(argSource), OnlyTreasureData}}) {}
    };
    using NewUserInstall = Plain<"newUserInstall">;
    class LoadFailure : public KRTTreasureDataEventBase {
    public:
        LoadFailure(std::string argType, std::string argDescription)
            : KRTTreasureDataEventBase("load_save_failed"),
              type(std::move(argType)),
              description(std::move(argDescription)) {}
        void FillTreasureDataParams(Json& argParameters) const override;

    private:
        std::string type, description;
    };
    struct ComebackNotification : GameEvent {
        explicit ComebackNotification(std::int64_t argDay)
            : GameEvent("Comeback_Notification", {{"parameter_CBNotification", argDay}}) {}
    };

    // --- Games ---
    struct GameDealt : GameEvent {
        GameDealt(bool argIsFromPlayMenu, GameType argGameType)
            : GameEvent("Game dealt", {{"parameter_dealstart", argIsFromPlayMenu ? "playfield" : "league"},
                                       {"parameter_deal_type", GetStringOfGameType(argGameType), OnlyTreasureData}}) {}
    };
    using GameResumed = Plain<"Game resumed">;
    struct GameFirstMove : GameEvent {
        GameFirstMove() : GameEvent("Game First Move", "Game first move", {}) {}
    };
    struct GameWon : GameEvent {
        explicit GameWon(int argHintsUsed) : GameEvent("Game won", {{"parameter_hints", argHintsUsed}}) {}
    };
    struct GameLost : GameEvent {
        GameLost(GameType argGameType, int argHintsUsed)
            : GameEvent("Game lost", {{"parameter_hints", argHintsUsed},
                                      {"parameter_gamemode", GetStringOfGameType(argGameType), OnlyFlurry}}) {}
    };
    struct GamesWon : GameEvent {
        explicit GamesWon(int argGames) : GameEvent("Games Won: " + std::to_string(argGames)) {}
    };
    using CongratsShown = Plain<"CongratsShown">;
    using CongratsNewDealDone = Plain<"CongratsNewDealDone">;  // the player continues from the results of a game
    using CongratsNewDeal = Plain<"CongratsNewDeal">;          // the next game is dealt after a completed one

    // --- Rounds and moves ---
    struct RoundDealt : GameEvent {
        explicit RoundDealt(int argRound)
            : GameEvent("RoundDealt", {{"parameter_round", std::to_string(argRound), OnlyFlurry}}) {}
    };
    struct RoundEndEventData {
        bool didHumanPlayerWin = false;
        bool isDominoVictory = false;
        bool isGameComplete = false;
        int playerRank = 0;
        int playerTotalRank = 0;
        int humanPlayerBoneyardTilesDrawn = 0;
        int aiPlayerBoneyardTilesDrawn = 0;
        int humanPlayerAllFivesPointsEarnedThisRound = 0;
        int aiPlayerAllFivesPointsEarnedThisRound = 0;
        int numDragToPlay = 0;
        int numTapToPlay = 0;
    };
    struct RoundEnd : GameEvent {
        explicit RoundEnd(const RoundEndEventData& argRound);
    };
    struct OutOfTiles : GameEvent {
        OutOfTiles(int argRoundsOfAllFives, int argRoundsOfDraw)
            : GameEvent("OutOfTiles", {{"stat_out_of_tiles_all_fives", std::to_string(argRoundsOfAllFives), OnlyFlurry},
                                       {"stat_out_of_tiles_draw", std::to_string(argRoundsOfDraw), OnlyFlurry}}) {}
    };
    using BoneyardDraw = Plain<"BoneyardDraw">;
    using AllFivesPoint = Plain<"AllFivesPoint">;

    // --- Lessons ---
    struct TutorialRoundDealt : GameEvent {
        explicit TutorialRoundDealt(int argRound) : GameEvent("FTUE Round " + std::to_string(argRound) + " Dealt") {}
    };
    struct TutorialRoundComplete : GameEvent {
        explicit TutorialRoundComplete(int argRound)
            : GameEvent("FTUE Round " + std::to_string(argRound) + " Complete") {}
    };
    using TutorialSkipped = Plain<"FTUESkip">;
    using HowtoPlayShownFTUE = Plain<"HowtoPlayShown_FTUE">;
    using FirstTimeHowToPlayClosed = Plain<"HowToPlay_Close">;

    // --- Menus ---
    using HowToPlayShownFromToolbar = Plain<"HowToPlayShownFromToolbar">;
    using ToolbarGames = Plain<"ToolbarGames">;
    using LeaguesTierButtonClicked = Plain<"LeaguesTierClick">;
    using SettingsEnter = Plain<"SettingsEnter">;
    // A setting that was changed, or a row of the settings menu that was pressed, by its English name.
    struct SettingSelected : GameEvent {
        SettingSelected(GameType argGameType, const std::string& argSetting, int argEndScore = 0);
    };
    using SupportClick = Plain<"Support_Click">;
    using MoreGameSettings = Plain<"MoreGames">;
    using PlayerResetStats = Plain<"PlayerResetStats">;

    // --- Ads ---
    using AdData = std::vector<std::pair<std::string, std::string>>;  // names and values reported by the ad library
    struct AdClicked : GameEvent {
        AdClicked(const std::string& argSource, const std::string& argNetwork, const std::string& argPlacement)
            : GameEvent("AdClick", {{"parameter_AdSource", argSource},
                                    {"parameter_AdNet", argNetwork},
                                    {"parameter_Placement", argPlacement}}) {}
    };
    class TreasureDataAdDataLog : public KRTTreasureDataEventBase {
    public:
        explicit TreasureDataAdDataLog(const AdData& argData);
        void FillTreasureDataParams(Json& argParameters) const override;

    private:
        Json parameters;
    };
    class AppsFlyerAdDataLog : public KRTAppsFlyerEventBase {
    public:
        explicit AppsFlyerAdDataLog(const AdData& argData);  // also logs a click if there was one
        void FillAppsFlyerParams(AnalyticsParameters& argParameters) const override { argParameters = parameters; }

    private:
        AnalyticsParameters parameters;
    };
    class AppsFlyerAdClicked : public KRTAppsFlyerEventBase {
    public:
        AppsFlyerAdClicked(const std::string& argAdType, const std::string& argPlacement)
            : KRTAppsFlyerEventBase("af_ad_click"),
              parameters{{"af_adrev_ad_type", argAdType}, {"placement_id", argPlacement}} {}
        void FillAppsFlyerParams(AnalyticsParameters& argParameters) const override { argParameters = parameters; }

    private:
        AnalyticsParameters parameters;
    };
    using AdImpression = Plain<"InterstitialAdImpression">;
    struct AdShownAfterStart : GameEvent {
        explicit AdShownAfterStart(const std::string& argLastNetworks)
            : GameEvent("AdAfterGameStart", {{"last_3_networks", argLastNetworks, OnlyTreasureData}}) {}
    };
    using NativeAdClick = Plain<"NativeAd_Click">;
    using NativeAdImpression = Plain<"NativeAd_Impression">;
    using AdUserTrackingPrePopupShown = Plain<"AdUserTrackingPrePrompt">;
    using AdUserTrackingPrePopupClicked = Plain<"AdUserTrackingPreClick">;
    using AdUserTrackingPromptComplete = Plain<"AdUserTrackingPromptComplete">;
    // Logged when frames are slow, which is usually caused by ads.
    class BadAd : public KRTFlurryTdEventBase {
    public:
        explicit BadAd(std::string argCachedAdInfo = {})
            : KRTFlurryTdEventBase("BadAd"), cachedAdInfo(std::move(argCachedAdInfo)) {}
        void FillTreasureDataParams(Json& argParameters) const override {
            argParameters.Set("CachedAdInfo", cachedAdInfo);
        }

    private:
        std::string cachedAdInfo;
    };

    // --- Other games of the publisher ---
    struct CrossPromoTrayImpression : GameEvent {
        explicit CrossPromoTrayImpression(const AnalyticsParameters& argGames)
            : CrossPromoTrayImpression("CP_Tray_Impression", argGames) {}

    protected:
        CrossPromoTrayImpression(const std::string& argName, const AnalyticsParameters& argGames)
            : GameEvent(argName), games(argGames) {}
        void FillTreasureDataParams(Json& argParameters) const override;

    private:
        AnalyticsParameters games;
    };
    struct CrossPromoResultsTrayImpression : CrossPromoTrayImpression {
        explicit CrossPromoResultsTrayImpression(const AnalyticsParameters& argGames)
            : CrossPromoTrayImpression("CP_Results_Tray_Impression", argGames) {}
    };
    struct CrossPromoSpotClicked : GameEvent {
        CrossPromoSpotClicked(bool argIsInResults, const std::string& argGame, const std::string& argTag)
            : GameEvent(argIsInResults ? "CP_Results_Tray_Click" : "CP_Tray_Click",
                        {{"parameter_appname", argGame, OnlyTreasureData},
                         {"parameter_placementtag", argTag, OnlyTreasureData}}) {}
    };
    using CrossPromoTrayScrolled = Plain<"TrayScroll">;

    // --- Prompts ---
    using NewUpdateAppPromptShown = Plain<"NewUpdatePrompt_Show">;
    using NewUpdateAppPromptAccepted = Plain<"NewUpdatePrompt_Confirm">;
    using AppReviewPromptShown = Plain<"RateMessageShown">;
    using AppReviewPromptRated = Plain<"Rated">;
    using AppReviewPromptRemind = Plain<"Remind">;
    using AppReviewPromptNoRate = Plain<"NoRate">;

    // --- The player's rights ---
    using CcpaConfirm = Plain<"CCPAConfirm">;
    struct GdprConfirm : GameEvent {
        explicit GdprConfirm(bool argHasDeniedFirst)
            : GameEvent("gdpr_confirm", {{"parameter_gdpr_declinefirst", argHasDeniedFirst ? "yes" : "no"}}) {}
    };
    using CcpaPortabilitySubmit = Plain<"CCPADataRequest">;
    using GdprPortabilitySubmit = Plain<"gdpr_portability_submit">;
    struct CCPAStatusChange : GameEvent {
        explicit CCPAStatusChange(bool argHasOptedOut)
            : GameEvent("CCPAStatusChange", {{"data_rights", argHasOptedOut ? "CCPANoData" : "CCPAYesData"}}) {}
    };
};

}  // namespace Tessaron
