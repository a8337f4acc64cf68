#include "foundation/json.h"
#include "platform/base/clock.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "platform/phone/event_files.h"
#include "platform/phone/phone.h"
#include "platform/program/headless_run.h"
#include "platform/scene/camera.h"
#include "platform/scene/stage.h"
#include "screens/screen_stage.h"
#include "services/ads/ad_loading_template.h"
#include "services/ads/ad_manager.h"
#include "services/ads/native_ads.h"
#include "services/ads/revlane/event_service.h"

#include <gtest/gtest.h>

namespace KRT {
namespace {

// The local stand-ins for services, used through the game's own classes.
class StandInsTest : public testing::Test {
protected:
    StandInsTest() {
        TheSettings().Set("services", "local");
        phone::StartServices();
    }
    ~StandInsTest() override { TheSettings().Set("services", ""); }

    HeadlessRun run;
};

TEST_F(StandInsTest, WriteThePublishersEventsToAFile) {
    BVESControl events;
    std::string heard;
    const auto hear = [&](const char* argWhat) { return [&heard, argWhat] { heard += argWhat; }; };
    events.eventSentSuccess += {&events, hear("sent ")};
    events.eventSentFail += {&events, hear("failed ")};
    events.InitBVES("games", "rounds", "Tessaron");
    events.AddEvent({{"points", 15}, {"share", 0.5}, {"isWon", true}, {"winner", "\"Ada\""}}, "rounds");
    for (const char* act : {"", "rubbish"}) {
        TheSettings().Set("acts.events", act);
        events.UploadEvents();
        run.StepSeconds(1.0);
    }
    TheSettings().Set("acts.events", "");
    EXPECT_EQ(heard, "sent failed ");
    phone::FlushEventFiles();
    const auto line = Json::ReadFile(files::Join(files::DataDirectory(), "events_makers.jsonl"));
    ASSERT_TRUE(line);
    EXPECT_EQ((*line)["event"].Write(), R"({"isWon":true,"points":15,"share":0.5,"winner":"\"Ada\""})");
}

TEST_F(StandInsTest, ProvideRemoteParametersEvenWithoutAds) {
    TheSettings().Set("remote.rounds", "7");
    KRTAndroidAdParamsLite params("params");
    run.StepSeconds(2.0);
    EXPECT_TRUE(params.AdParamsReceived());
    EXPECT_EQ(params.GetInt("rounds", 1), 7);
    EXPECT_EQ(params.GetString("missing", "none"), "none");
    TheSettings().Set("remote.rounds", "");
}

// The result is reported once, even if the library reports it late or twice.
TEST_F(StandInsTest, ReportTheResultOfAVideoOnce) {
    templates::Register(kAdLoadingTemplate);
    QDZ::ScreenStage::onStarted = nullptr;
    QDZ::ScreenStage::Build(TheStage().Root());
    KRTAdManager& ads = TheStage().Root().Add<KRTAdManager>();
    run.Step();
    ads.InitializeAds(true, nullptr);
    const auto press = [&](const std::string& argPath) {
        Node& ad = *TheStage().Root().Find("advertisement");
        const Vec3 middle = ad.Find("canvas/ground/" + argPath)->AsRect()->WorldPoint({0.5f, 0.5f});
        run.Tap(ad.GetInChildren<Camera>()->WorldToScreen(middle).XY());
    };
    std::string heard;
    const auto note = [&](const char* argWhat) { return [&heard, argWhat] { heard += argWhat; }; };
    struct Case {
        const char* answer;
        const char* act;
        const char* heard;
    };
    for (const Case& row :
         {Case{"Rewarded", "", "reward"}, Case{"Rewarded", "twice", "reward"}, Case{"Rewarded", "late", "reward"},
          Case{"Rewarded", "never", ""}, Case{"Skipped", "", "skipped"}, Case{"Skipped", "twice", "skipped"},
          Case{"Failed", "", "skipped"}, Case{"Failed", "late", "skipped"}}) {
        SCOPED_TRACE(testing::Message() << row.answer << " " << row.act);
        TheSettings().Set("acts.ads", row.act);
        EXPECT_TRUE(ads.DisplayRewardedVideo(nullptr, note("reward"), note("skipped"), note("none")));
        press("menu");
        press("answers/Clicked");
        press(std::string("answers/") + row.answer);
        run.StepSeconds(30.0);
        EXPECT_EQ(std::exchange(heard, {}), row.heard);
        run.StepSeconds(*row.heard ? 0.0 : 60.0);
        EXPECT_FALSE(ads.IsShowingAd()) << "the game must continue";
    }
    TheSettings().Set("acts.ads", "");
}

TEST_F(StandInsTest, ProvideNativeAds) {
    KRTAdManager& ads = TheStage().Root().Add<KRTAdManager>();
    ads.DoFirstUpdate();
    ads.InitializeAds(true, nullptr);
    ads.RequestNativeAd();
    EXPECT_FALSE(ads.RetrieveNativeAd());
    run.StepSeconds(3.0);
    const std::optional<NativeAd> ad = ads.RetrieveNativeAd();
    ASSERT_TRUE(ad);
    EXPECT_TRUE(Bitmap::Decode(ad->iconImage) && Bitmap::Decode(ad->privacyImage));
    ads.DismissNativeAD(*ad);
    EXPECT_FALSE(ads.RetrieveNativeAd());
}

}  // namespace
}  // namespace KRT
