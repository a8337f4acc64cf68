#include "main/whole_game.h"
#include "platform/base/plain_text.h"
#include "platform/phone/event_files.h"
#include "services/ads/ad_manager.h"

#include <map>
#include <set>

namespace Tessaron {
namespace {

std::vector<Json> ReadEvents(const std::string& argService) {
    std::string content;
    files::Read(files::Join(files::DataDirectory(), "events_" + argService + ".jsonl"), content);
    std::vector<Json> events;
    for (const std::string_view line : plain_text::Split(content, "\n")) events.push_back(*Json::Parse(line));
    return events;
}

const char* KindOf(const Json& argValue) {
    return argValue.IsString()    ? "text"
           : argValue.IsInteger() ? "whole"
           : argValue.IsNumber()  ? "real"
           : argValue.IsBool()    ? "flag"
                                  : "other";
}

std::string ListKinds(const Json& argColumns, const std::set<std::string>& argWithout = {}) {
    std::string list;
    for (const auto& [name, value] : argColumns.Members()) {
        if (!argWithout.contains(name)) list += " " + name + ":" + KindOf(value);
    }
    return list;
}

// A list of events, one per line. Equal events in a row share a line with their number.
class Trail {
public:
    void Add(const std::string& argLine) {
        if (argLine == last) {
            ++count;
            return;
        }
        Flush();
        last = argLine;
        count = 1;
    }
    std::string Text() {
        Flush();
        return text;
    }

private:
    void Flush() {
        if (count > 0) text += last + (count > 1 ? " x" + std::to_string(count) : "") + "\n";
        count = 0;
    }
    std::string text, last;
    int count = 0;
};

class TrailTest : public WholeGameTest {
protected:
    TrailTest() {
        Set("services", "local");
        Set("analytics.appsFlyerKey", "a key");
    }

    // Plays the first tutorial, which does not depend on random numbers, and an ad before the next game.
    void PlayALesson() {
        Start();
        player.emplace(*run, 1);
        for (int steps = 0; Logic().IsGameInProgress(); ++steps) {
            ASSERT_LT(steps, 5000);
            player->PlayStep();
        }
        run->StepSeconds(10.0);
        for (LoopLimit limit; !Logic().IsTutorialCompleteForGameType(GameType::AllFives); limit.Count())
            Logic().SkipTutorialIndex();
        UI().DismissAllViewsImmediately();
        Logic().DealNextGame();
        run->StepSeconds(5.5);
        run->PressBack();
        run->StepSeconds(1.0);
        run->Surface().minimized = true;
        run->Step();
        phone::FlushEventFiles();
    }
};

// The events for each service, in order, with the names and types of their parameters.
constexpr const char* kWarehouse = R"(newUserInstall parameter_round:whole
ab_Calibration parameter_round:whole
Start parameter_round:whole parameter_games:text parameter_nogames:text
HowtoPlayShown_FTUE parameter_round:whole
FTUE Round 1 Dealt parameter_round:whole
RoundDealt parameter_round:whole
HowToPlay_Close parameter_round:whole
Game first move parameter_round:whole
AllFivesPoint parameter_round:whole x3
FTUE Round 1 Complete parameter_round:whole
Game won parameter_round:whole parameter_hints:whole
CongratsShown parameter_round:whole
Game dealt parameter_dealstart:text parameter_deal_type:text
InterstitialAdImpression parameter_round:whole
RoundDealt parameter_round:whole
Ad parameter_round:whole parameter_network:text parameter_placementid:text parameter_price:text parameter_clicked:text
)";
constexpr const char* kFlurry = R"(newUserInstall parameter_gamemode:text
Start Games:text parameter_gamemode:text
HowtoPlayShown_FTUE parameter_gamemode:text
FTUE Round 1 Dealt parameter_gamemode:text
RoundDealt parameter_round:text parameter_gamemode:text
HowToPlay_Close parameter_gamemode:text
Game First Move parameter_gamemode:text
AllFivesPoint parameter_gamemode:text x3
FTUE Round 1 Complete parameter_gamemode:text
Game won parameter_hints:text parameter_gamemode:text
CongratsShown parameter_gamemode:text
Game dealt parameter_dealstart:text parameter_gamemode:text
InterstitialAdImpression parameter_gamemode:text
RoundDealt parameter_round:text parameter_gamemode:text
)";
constexpr const char* kFirebase = R"(games_dealt_1
games_dealt_2
imp_1
paid_imp_1
)";
constexpr const char* kAppsFlyer = R"(BVID_Set
games_dealt_1
games_dealt_2
imp_1
paid_imp_1
af_ad_view af_adrev_ad_type:text placement_id:text af_currency:text af_revenue:text revenue_source:text revenue_rl2:text
)";

// The columns that the warehouse receives with every event.
constexpr const char* kColumns =
    " td_session_event:text idfa:text device_id:text bv_global_id:text eventsequence:whole"
    " td_locale_country:text td_locale_lang:text first_time_played:whole AppsFlyerId:text localTime:whole"
    " migrated_user:flag device_orientation:text device_width:text device_height:text device_ram:text"
    " game_version:text device_isandroidgo:text setting_avatar:whole setting_sounds:text"
    " setting_endscoreallfives:text setting_endscoredraw:text setting_auto_hints:text"
    " setting_all_fives_scoring_assistance:text setting_tile_highlighting:text setting_show_reactions:text"
    " setting_righthanded:text limit_ad_tracking:text ad_user_tracking_status:whole ads_shown_today:text"
    " ads_shown_this_session:text setting_adversion:text setting_adnet:text stat_currwinstreak_all_fives:whole"
    " stat_currwinstreak_draw:whole stat_highestwinstreak_all_fives:whole stat_highestwinstreak_draw:whole"
    " stat_averageroundscore_all_fives:whole stat_averageroundscore_draw:whole"
    " stat_totalroundswon_all_fives:whole stat_totalroundswon_draw:whole stat_totalroundslost_all_fives:whole"
    " stat_totalroundslost_draw:whole stat_roundscompleted_all_fives:whole stat_roundscompleted_draw:whole"
    " stat_gamescompleted_all_fives:whole stat_gamescompleted_draw:whole stat_out_of_tiles_all_fives:whole"
    " stat_out_of_tiles_draw:whole stat_winsnohints_all_fives:whole stat_winsnohints_draw:whole stat_level:text"
    " stat_totalxp:text stat_xptolevel:text stat_totalwins_leagues:whole stat_totallosses_leagues:whole"
    " stat_totalroundswon_leagues:whole stat_totalroundslost_leagues:whole stat_roundscompleted_leagues:whole"
    " stat_gamescompleted_leagues:whole stat_currwinstreak_leagues:whole stat_highestwinstreak_leagues:whole"
    " stat_mostrounds_leagues:whole stat_avg_rounds_leagues:whole stat_boneyarddraw_player_all_fives:whole"
    " stat_boneyarddraw_bot_all_fives:whole stat_boneyarddraw_player_draw:whole"
    " stat_boneyarddraw_bot_draw:whole stat_allfivespoint_player:whole stat_allfivespoint_bot:whole"
    " parameter_progression_currentlevel:text parameter_progression_currenttitle:text"
    " parameter_progression_currentxp:text parameter_progression_gamesxp:text"
    " parameter_progression_titlesunlocked:text parameter_round:whole parameter_gamemode:text"
    " parameter_data_rights:text parameter_leaguetier:whole parameter_competetivepoints:whole"
    " parameter_leagueposition:whole parameter_league_rating:whole abtest_bucket:text td_app:text"
    " td_app_version:text td_record:text td_installation:text td_model:text td_system:text"
    " server_upload_time:text";

TEST_F(TrailTest, ContainsTheEventsOfATutorialForEachService) {
    PlayALesson();
    const std::vector<Json> events = ReadEvents("treasuredata");
    std::map<std::string, std::size_t> uses;
    for (const Json& event : events) {
        for (const auto& [name, value] : event.Members()) ++uses[name];
    }
    std::set<std::string> common;
    for (const auto& [name, count] : uses) {
        if (count == events.size()) common.insert(name);
    }
    Trail warehouse;
    for (const Json& event : events) warehouse.Add(event["td_session_event"].AsString() + ListKinds(event, common));
    EXPECT_EQ(warehouse.Text(), kWarehouse);
    EXPECT_EQ(ListKinds(events.front()), kColumns);
    for (const auto& [service, expected] :
         {std::pair("flurry", kFlurry), {"firebase", kFirebase}, {"appsflyer", kAppsFlyer}}) {
        Trail trail;
        for (const Json& event : ReadEvents(service)) {
            trail.Add(event["event"].AsString() + ListKinds(event["parameters"]));
        }
        EXPECT_EQ(trail.Text(), expected) << service;
    }
}

TEST_F(TrailTest, DistinguishesAdsBetweenRoundsFromAdsBeforeAGame) {
    Set("remote.roundsPerAd", "0");
    StartGame("phone", false, GameType::AllFives, 1);
    KRTAdManager::instance->onLogAdImpression.Trigger();
    for (int steps = 0; Game().GetCurrentRoundNumber() == 1; ++steps) {
        ASSERT_LT(steps, 5000);
        player->PlayStep();
    }
    KRTAdManager::instance->onLogAdImpression.Trigger();
    phone::FlushEventFiles();
    std::string ads;
    for (const Json& event : ReadEvents("flurry")) {
        const std::string& name = event["event"].AsString();
        if (name == "InterstitialAdImpression" || name == "AdAfterGameStart") ads += name + " ";
    }
    EXPECT_EQ(ads, "InterstitialAdImpression InterstitialAdImpression AdAfterGameStart ");
}

}  // namespace
}  // namespace Tessaron
