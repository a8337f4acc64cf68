#include "foundation/json.h"
#include "platform/base/clock.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "platform/phone/event_files.h"
#include "platform/phone/phone.h"
#include "platform/program/headless_run.h"
#include "platform/scene/stage.h"
#include "services/ads/ad_manager.h"
#include "services/ads/native_ads.h"
#include "services/ads/revlane/event_service.h"

#include <gtest/gtest.h>

namespace KRT {
namespace {

// What answers on the desktop, as the game's own classes see it.
class StandInsTest : public testing::Test {
protected:
    StandInsTest() {
        TheSettings().Set("services", "local");
        phone::StartServices();
    }
    ~StandInsTest() override { TheSettings().Set("services", ""); }

    HeadlessRun run;
};

TEST_F(StandInsTest, KeepTheEventsOfTheMakers) {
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

TEST_F(StandInsTest, HaveRemoteValuesAlsoWithoutAds) {
    TheSettings().Set("remote.rounds", "7");
    KRTAndroidAdParamsLite params("params");
    run.StepSeconds(2.0);
    EXPECT_TRUE(params.AdParamsReceived());
    EXPECT_EQ(params.GetInt("rounds", 1), 7);
    EXPECT_EQ(params.GetString("missing", "none"), "none");
    TheSettings().Set("remote.rounds", "");
}

TEST_F(StandInsTest, BringAnAdThatTheGameLaysOut) {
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
