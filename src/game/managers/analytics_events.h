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
    struct GameDealt : TextEvent {
        GameDealt(bool argIsFromPlayMenu, GameType argGameType)
            : TextEvent("Game dealt", "parameter_dealstart", argIsFromPlayMenu ? "playfield" : "league"),
              type(argGameType) {}
        void FillTreasureDataParams(Json& argParameters) const override {
            TextEvent::FillTreasureDataParams(argParameters);
            argParameters.Set("parameter_deal_type", type == GameType::AllFives ? "All Fives" : "Draw");
        }

    private:
        GameType type;
    };
    struct GameResumed : GameEvent {
        GameResumed() : GameEvent("Game resumed") {}
    };
    class GameWon : public GameEvent {
    public:
        explicit GameWon(int argHints) : GameEvent("Game won"), hints(argHints) {}
        void FillTreasureDataParams(Json& argParameters) const override {
            GameEvent::FillTreasureDataParams(argParameters);
            argParameters.Set("parameter_hints", hints);
        }
        void FillFlurryParameters(AnalyticsTexts& argParameters) const override {
            argParameters["parameter_hints"] = std::to_string(hints);
            GameEvent::FillFlurryParameters(argParameters);
        }

    private:
        int hints;
    };
    // Names the kind of game that was lost, which need not be the one chosen now.
    class GameLost : public KRTFlurryTdEventBase {
    public:
        GameLost(GameType argGameType, int argHints)
            : KRTFlurryTdEventBase("Game lost"), type(argGameType), hints(argHints) {}
        void FillTreasureDataParams(Json& argParameters) const override {
            KRTFlurryTdEventBase::FillTreasureDataParams(argParameters);
            argParameters.Set("parameter_hints", hints);
        }
        void FillFlurryParameters(AnalyticsTexts& argParameters) const override {
            argParameters["parameter_hints"] = std::to_string(hints);
            argParameters["parameter_gamemode"] = type == GameType::AllFives ? "AllFives" : "Draw";
        }

    private:
        GameType type;
        int hints;
    };
    struct GamesWon : GameEvent {  // a number worth telling
        explicit GamesWon(int argCount) : GameEvent("Games Won: " + std::to_string(argCount)) {}
    };
    struct GameFirstMove : GameEvent {  // of each round
        GameFirstMove() : GameEvent("Game First Move", "Game first move") {}
    };

    // --- Rounds ---
    struct RoundDealt : GameEvent {
        explicit RoundDealt(int argRound) : GameEvent("RoundDealt"), round(argRound) {}
        void FillFlurryParameters(AnalyticsTexts& argParameters) const override {
            argParameters["parameter_round"] = std::to_string(round);
            GameEvent::FillFlurryParameters(argParameters);
        }

    private:
        int round;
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
    class RoundEnd : public GameEvent {
    public:
        explicit RoundEnd(const RoundEndEventData& argData) : GameEvent("RoundEnd"), data(argData) {}
        void FillTreasureDataParams(Json& argParameters) const override {
            GameEvent::FillTreasureDataParams(argParameters);
            if (data.didHumanPlayerWin) argParameters.Set(kWinType, WinType());
            ForEachNumber([&](const char* name, int value) { argParameters.Set(name, value); });
        }
        void FillFlurryParameters(AnalyticsTexts& argParameters) const override {
            if (data.didHumanPlayerWin) argParameters[kWinType] = WinType();
            ForEachNumber([&](const char* name, int value) { argParameters[name] = std::to_string(value); });
            GameEvent::FillFlurryParameters(argParameters);
        }

    private:
        static constexpr const char* kWinType = "parameter_tessaronwintype";
        const char* WinType() const {
            if (data.isGameComplete) return "Game Won";
            return data.isDominoVictory ? "Domino" : "Block";
        }
        template <typename Call>
        void ForEachNumber(Call argCall) const {
            argCall("parameter_rank", data.playerRank);
            argCall("parameter_total_rank", data.playerTotalRank);
            argCall("parameter_boneyarddraw_player", data.humanPlayerBoneyardTilesDrawn);
            argCall("parameter_boneyarddraw_bot", data.aiPlayerBoneyardTilesDrawn);
            argCall("parameter_allfivespoint_player", data.humanPlayerAllFivesPointsEarnedThisRound);
            argCall("parameter_allfivespoint_bot", data.aiPlayerAllFivesPointsEarnedThisRound);
            argCall("parameter_drags", data.numDragToPlay);
            argCall("parameter_taps", data.numTapToPlay);
        }

        RoundEndEventData data;
    };
    class OutOfTiles : public GameEvent {
    public:
        OutOfTiles(int argRoundsOfAllFives, int argRoundsOfDraw)
            : GameEvent("OutOfTiles"), allFives(argRoundsOfAllFives), draw(argRoundsOfDraw) {}
        void FillFlurryParameters(AnalyticsTexts& argParameters) const override {
            argParameters["stat_out_of_tiles_all_fives"] = std::to_string(allFives);
            argParameters["stat_out_of_tiles_draw"] = std::to_string(draw);
            GameEvent::FillFlurryParameters(argParameters);
        }

    private:
        int allFives, draw;
    };
    struct BoneyardDraw : GameEvent {
        BoneyardDraw() : GameEvent("BoneyardDraw") {}
    };
    struct AllFivesPoint : GameEvent {
        AllFivesPoint() : GameEvent("AllFivesPoint") {}
    };

    // --- Lessons ---
    struct TutorialRoundDealt : GameEvent {
        explicit TutorialRoundDealt(int argRound) : GameEvent("FTUE Round " + std::to_string(argRound) + " Dealt") {}
    };
    struct TutorialRoundComplete : GameEvent {
        explicit TutorialRoundComplete(int argRound)
            : GameEvent("FTUE Round " + std::to_string(argRound) + " Complete") {}
    };
    struct TutorialSkipped : GameEvent {
        TutorialSkipped() : GameEvent("FTUESkip") {}
    };
    struct HowtoPlayShownFTUE : GameEvent {
        HowtoPlayShownFTUE() : GameEvent("HowtoPlayShown_FTUE") {}
    };
    struct FirstTimeHowToPlayClosed : GameEvent {
        FirstTimeHowToPlayClosed() : GameEvent("HowToPlay_Close") {}
    };

    // --- Results ---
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
