#include "main/whole_game.h"
#include "services/ads/ad_manager.h"
#include "support/expected_log.h"

namespace Tessaron {
namespace {

class AdsTest : public WholeGameTest {
protected:
    AdsTest() { Set("services", "local"); }

    static Node* Ad() { return TheStage().Root().Find("advertisement"); }
    static bool IsDealing() { return Logic().ActiveTurnState() == GameLogic::TurnState::Dealing; }

    void PressOnAd(const std::string& argPath) {
        const RectNode& button = *Ad()->Find("canvas/ground/" + argPath)->AsRect();
        const Camera& camera = *Ad()->GetInChildren<Camera>();
        run->Tap(camera.WorldToScreen(button.WorldPoint({0.5f, 0.5f})).XY());
    }
    void CloseAd() { PressOnAd("bar/close"); }
};

TEST_F(AdsTest, StartTheRoundOnceEvenIfTheLibraryFails) {
    struct Case {
        const char* setting;
        const char* value;
        bool isAdShown;
        float seconds;  // at most, from closing the ad until the deal begins
    };
    for (const Case& row : {
             Case{"acts.ads", "", true, 2.0f},
             Case{"acts.ads", "late", true, 5.0f},
             Case{"acts.ads", "never", true, 5.0f},
             Case{"acts.ads", "twice", true, 2.0f},
             Case{"acts.ads", "rubbish", true, 5.0f},
             Case{"remote.roundsPerAd", "0", false, 2.0f},
             Case{"fail.EngineRevlane.displayAd", "no memory", false, 2.0f},
             Case{"fail.EngineRevlane.isAdDisplaying", "no answer", true, 3.0f},
             Case{"fail.EngineRevlane.new", "no library", false, 2.0f},
         }) {
        SCOPED_TRACE(testing::Message() << row.setting << " = " << row.value);
        if (*row.value) expected_log::IgnoreAll();
        Set(row.setting, row.value);
        StartGame("phone", false, GameType::Draw, 1);
        EXPECT_EQ(Ad() != nullptr, row.isAdShown);
        if (Ad()) {
            run->StepSeconds(4.5);
            EXPECT_TRUE(IsDealing()) << "the round waits for the ad";
            CloseAd();
            EXPECT_TRUE(Ad()) << "it can't be closed in the first five seconds";
            run->StepSeconds(0.6);
            CloseAd();
            EXPECT_FALSE(Ad());
        }
        run->StepSeconds(row.seconds + 2.0);  // plus the time of the deal itself
        EXPECT_FALSE(IsDealing());
        for (int seconds = 0; seconds < 30; ++seconds) {
            run->StepSeconds(1.0);
            ASSERT_FALSE(IsDealing()) << "dealt a second time";
        }
        Set(row.setting, "");
    }
}

TEST_F(AdsTest, StartTheRoundOnceAfterTheyAreSeenOrTimeOut) {
    struct Case {
        const char* answer;
        bool isAdOver;
        float seconds;  // at most, until the deal begins
    };
    for (const Case& row : {Case{"Clicked", false, 0.0f}, Case{"Seen", true, 2.0f}, Case{"Timed out", true, 8.0f}}) {
        SCOPED_TRACE(row.answer);
        StartGame("phone", false, GameType::Draw, 1);
        PressOnAd("menu");
        PressOnAd(std::string("answers/") + row.answer);
        run->Step();
        EXPECT_EQ(Ad() == nullptr, row.isAdOver);
        run->StepSeconds(row.seconds + 2.0);
        EXPECT_EQ(IsDealing(), !row.isAdOver);
        for (int seconds = 0; seconds < 10; ++seconds) {
            run->StepSeconds(1.0);
            ASSERT_EQ(IsDealing(), !row.isAdOver);
        }
    }
}

TEST_F(AdsTest, CanBeClosedWhileABannerIsVisible) {
    StartGame("phone", false, GameType::Draw, 1);
    KRTAdManager::instance->ShowBannerAd(KRTAdManager::BannerAdPosition::TopRight);
    run->StepSeconds(5.1);
    CloseAd();
    EXPECT_FALSE(Ad());
}

TEST_F(AdsTest, AreDisabledWithoutServices) {
    Set("services", "none");
    StartGame("phone", false, GameType::Draw, 1);
    EXPECT_FALSE(Ad());
    EXPECT_FALSE(KRTAdManager::instance);
}

TEST_F(AdsTest, IncludeABannerUnlessAMessageBoxIsOpen) {
    Set("remote.roundsPerAd", "0");
    StartGame("phone", false, GameType::Draw, 1);
    run->StepSeconds(3.0);
    const auto banner = [] { return TheStage().Root().Find("banner") != nullptr; };
    EXPECT_TRUE(banner());
    UI().ShowSettingsMenu();
    EXPECT_TRUE(banner()) << "menus leave room for the banner";
    UI().ShowMessageBox({.bodyText = "One moment"});
    EXPECT_FALSE(banner());
}

}  // namespace
}  // namespace Tessaron
