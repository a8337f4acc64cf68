#pragma once

#include "app/analytics_event.h"
#include "game/managers/user_settings.h"

#include <cstdint>
#include <string>

namespace Tessaron {

// What the game counts. Whoever notices something logs it:
//
//   KRTIEventLog::Log<TessaronAnalyticsEvents::NewUserInstall>();
struct TessaronAnalyticsEvents {
    // Tells Flurry the kind of game that the player has chosen.
    class GameEvent : public KRTFlurryTdEventBase {
    public:
        using KRTFlurryTdEventBase::KRTFlurryTdEventBase;
        void FillFlurryParameters(AnalyticsTexts& argParameters) const override {
            const bool isAllFives = TessaronUserSettings::instance.gameType == GameType::AllFives;
            argParameters["parameter_gamemode"] = isAllFives ? "AllFives" : "Draw";
        }
    };

    // One text of its own.
    class TextEvent : public GameEvent {
    public:
        TextEvent(const std::string& argName, std::string argKey, std::string argText)
            : GameEvent(argName), key(std::move(argKey)), text(std::move(argText)) {}
        void FillTreasureDataParams(Json& argParameters) const override {
            GameEvent::FillTreasureDataParams(argParameters);
            argParameters.Set(key, text);
        }
        void FillFlurryParameters(AnalyticsTexts& argParameters) const override {
            argParameters[key] = text;
            GameEvent::FillFlurryParameters(argParameters);
        }

    private:
        std::string key, text;
    };

    // --- Start and end of the program ---
    class Start : public GameEvent {
    public:
        Start(int argGamesEverDealt, std::uint64_t argInstalledApps)
            : GameEvent("Start"), games(std::to_string(argGamesEverDealt)), hasOtherApps(argInstalledApps > 1) {}
        void FillTreasureDataParams(Json& argParameters) const override {
            GameEvent::FillTreasureDataParams(argParameters);
            argParameters.Set("parameter_games", games);
            argParameters.Set("parameter_nogames", hasOtherApps ? "False" : "True");
        }
        void FillFlurryParameters(AnalyticsTexts& argParameters) const override {
            argParameters["Games"] = games;
            GameEvent::FillFlurryParameters(argParameters);
        }

    private:
        std::string games;
        bool hasOtherApps;
    };
    struct LaunchSource : TextEvent {
        explicit LaunchSource(std::string argSource)
            : TextEvent("LaunchSource", "parameter_Source", std::move(argSource)) {}
    };
    struct NewUserInstall : GameEvent {
        NewUserInstall() : GameEvent("newUserInstall") {}
    };
    class LoadFailure : public KRTTreasureDataEventBase {
    public:
        LoadFailure(std::string argType, std::string argDescription)
            : KRTTreasureDataEventBase("load_save_failed"),
              type(std::move(argType)),
              description(std::move(argDescription)) {}
        void FillTreasureDataParams(Json& argParameters) const override {
            KRTTreasureDataEventBase::FillTreasureDataParams(argParameters);
            argParameters.Set("parameter_load_save_fail_type", type);
            argParameters.Set("parameter_load_save_fail_desc", description);
        }

    private:
        std::string type, description;
    };
    class ComebackNotification : public GameEvent {
    public:
        explicit ComebackNotification(std::int64_t argDay) : GameEvent("Comeback_Notification"), day(argDay) {}
        void FillTreasureDataParams(Json& argParameters) const override {
            GameEvent::FillTreasureDataParams(argParameters);
            argParameters.Set("parameter_CBNotification", day);
        }
        void FillFlurryParameters(AnalyticsTexts& argParameters) const override {
            argParameters["parameter_CBNotification"] = std::to_string(day);
            GameEvent::FillFlurryParameters(argParameters);
        }

    private:
        std::int64_t day;
    };
    // Slow frames, for which ads are the usual suspects.
    struct BadAd : KRTFlurryTdEventBase {
        BadAd() : KRTFlurryTdEventBase("BadAd") {}
        void FillTreasureDataParams(Json&) const override {}
    };

    // --- Games ---
    struct CongratsShown : GameEvent {
        CongratsShown() : GameEvent("CongratsShown") {}
    };
    struct CongratsNewDealDone : GameEvent {  // on from the results of a game
        CongratsNewDealDone() : GameEvent("CongratsNewDealDone") {}
    };
    struct CongratsNewDeal : GameEvent {  // on from a finished game to the next
        CongratsNewDeal() : GameEvent("CongratsNewDeal") {}
    };

    // --- Menus ---
    struct SettingsEnter : GameEvent {
        SettingsEnter() : GameEvent("SettingsEnter") {}
    };
    // A setting that was changed or a row that was pressed, by its English name.
    class SettingSelected : public TextEvent {
    public:
        SettingSelected(GameType argGameType, const std::string& argSetting, int argEndScore = 0)
            : TextEvent("SettingSelected", "parameter_settingselection", argSetting),
              scoreKey(argGameType == GameType::AllFives ? "setting_endscoreallfives" : "setting_endscoredraw"),
              endScore(argEndScore) {}
        void FillTreasureDataParams(Json& argParameters) const override {
            TextEvent::FillTreasureDataParams(argParameters);
            if (endScore > 0) argParameters.Set(scoreKey, endScore);
        }
        void FillFlurryParameters(AnalyticsTexts& argParameters) const override {
            if (endScore > 0) argParameters[scoreKey] = std::to_string(endScore);
            TextEvent::FillFlurryParameters(argParameters);
        }

    private:
        std::string scoreKey;
        int endScore;
    };
    struct SupportClick : GameEvent {
        SupportClick() : GameEvent("Support_Click") {}
    };
    struct MoreGameSettings : GameEvent {
        MoreGameSettings() : GameEvent("MoreGames") {}
    };
    struct PlayerResetStats : GameEvent {
        PlayerResetStats() : GameEvent("PlayerResetStats") {}
    };

    // --- The player's rights ---
    struct CcpaConfirm : GameEvent {
        CcpaConfirm() : GameEvent("CCPAConfirm") {}
    };
    struct GdprConfirm : TextEvent {
        explicit GdprConfirm(bool argHasDeniedFirst)
            : TextEvent("gdpr_confirm", "parameter_gdpr_declinefirst", argHasDeniedFirst ? "yes" : "no") {}
    };
    struct CcpaPortabilitySubmit : GameEvent {
        CcpaPortabilitySubmit() : GameEvent("CCPADataRequest") {}
    };
    struct GdprPortabilitySubmit : GameEvent {
        GdprPortabilitySubmit() : GameEvent("gdpr_portability_submit") {}
    };
    struct CCPAStatusChange : TextEvent {
        explicit CCPAStatusChange(bool argHasOptedOut)
            : TextEvent("CCPAStatusChange", "data_rights", argHasOptedOut ? "CCPANoData" : "CCPAYesData") {}
    };

    // --- Asking for a rating ---
    struct AppReviewPromptShown : GameEvent {
        AppReviewPromptShown() : GameEvent("RateMessageShown") {}
    };
    struct AppReviewPromptRated : GameEvent {
        AppReviewPromptRated() : GameEvent("Rated") {}
    };
    struct AppReviewPromptRemind : GameEvent {
        AppReviewPromptRemind() : GameEvent("Remind") {}
    };
    struct AppReviewPromptNoRate : GameEvent {
        AppReviewPromptNoRate() : GameEvent("NoRate") {}
    };
};

}  // namespace Tessaron
