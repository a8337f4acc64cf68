#include "platform/files/preferences.h"
#include "platform/program/headless_run.h"
#include "platform/scene/stage.h"
#include "screens/loading_screen_controller.h"

#include <gtest/gtest.h>

namespace QDZ {
namespace {

class SampleLoadingScreen : public QDZLoadingScreenController {
public:
    using QDZLoadingScreenController::QDZLoadingScreenController;

protected:
    std::string GetAppName() const override { return "Sample"; }
};

// Services that answer when the test calls their actions.
class SampleServices : public QDZLoadingServices {
public:
    bool ShouldShowUserDataRightsConsent() const override { return asksForConsent; }
    void ShowConsent(const std::string& argAppName, const Action& argOnConfirmed) override {
        askedFor = argAppName;
        consent = argOnConfirmed;
    }
    void SetIABUSPrivacyString() override { storedPrivacyString = true; }
    void WhenFirstUpdateFinished(const Action& argAction) override { firstUpdate = argAction; }
    bool ShouldWaitForAdParamsToDismissLoadingScreen() const override { return isFirstRun; }
    void WhenAdParamsReady(const Action& argAction) override { adParams = argAction; }
    void HandleLoadingScreenDismissed() override { ++dismissed; }

    bool asksForConsent = false, isFirstRun = false, storedPrivacyString = false;
    std::string askedFor;
    Action consent, firstUpdate, adParams;
    int dismissed = 0;
};

class LoadingScreenTest : public testing::Test {
protected:
    void Begin() {
        TheStage().RegisterScene("main", [](Node& argRoot) { argRoot.AddChild("table"); });
        TheStage().RegisterScene("loading", [this](Node& argRoot) {
            QDZLoadingScreenController::Parts parts = LoadingScreenParts(argRoot);
            parts.services = services;
            hint = parts.loadingScreenTips->GetNode().Get<Label>();
            argRoot.Add<SampleLoadingScreen>(parts);
        });
        TheStage().LoadScene("loading");
        run.Step(3);
    }
    bool IsThere() const { return TheStage().SceneRoot("loading") != nullptr; }
    // Returns the seconds until the loading screen has disappeared, in steps of a tenth.
    double SecondsToGo() {
        for (int i = 0; i < 200; ++i) {
            if (!IsThere()) return i / 10.0;
            run.StepSeconds(0.1);
        }
        return -1.0;
    }

    HeadlessRun run;
    std::shared_ptr<SampleServices> services = std::make_shared<SampleServices>();
    Ref<Label> hint;
};

TEST_F(LoadingScreenTest, ClosesOnceTheFirstUpdateHasSucceeded) {
    Begin();
    EXPECT_TRUE(services->storedPrivacyString);
    EXPECT_TRUE(TheStage().SceneRoot("main"));
    run.StepSeconds(5.0);
    EXPECT_TRUE(IsThere()) << "the first update has not succeeded yet";
    EXPECT_TRUE(QDZLoadingScreenController::IsLoadingScreenVisible());
    services->firstUpdate();
    run.StepSeconds(0.3);
    EXPECT_FALSE(QDZLoadingScreenController::IsLoadingScreenVisible()) << "the loading screen is fading";
    EXPECT_NEAR(SecondsToGo(), 0.2, 0.11);
    EXPECT_EQ(services->dismissed, 1);
    EXPECT_TRUE(TheStage().SceneRoot("main"));
}

TEST_F(LoadingScreenTest, WaitsForConsentBeforeItLoadsAnything) {
    services->asksForConsent = true;
    Begin();
    run.StepSeconds(3.0);
    EXPECT_EQ(services->askedFor, "Sample");
    EXPECT_FALSE(TheStage().SceneRoot("main"));
    EXPECT_FALSE(services->storedPrivacyString);
    services->consent();
    run.Step(2);
    EXPECT_TRUE(TheStage().SceneRoot("main"));
}

TEST_F(LoadingScreenTest, WaitsUpToTwoSecondsForAdParametersOnTheFirstRun) {
    services->isFirstRun = true;
    Begin();
    services->firstUpdate();
    EXPECT_NEAR(SecondsToGo(), 2.0 + 0.5, 0.2) << "the parameters never arrive";
    services->adParams();  // too late to matter
    EXPECT_EQ(services->dismissed, 1);
}

TEST_F(LoadingScreenTest, ShowsAnotherHintAtEachStart) {
    struct Case {
        std::string hints;
        int index;
        std::string shown;
        int next;
        double seconds;  // minimum time for which the hint is visible
    };
    for (const Case& row : {Case{"A{B{C", 2, "C", 3, 2.0}, Case{"A{B{C", 3, "A", 1, 2.0}, Case{"A{{B", 1, "", 2, 2.0},
                            Case{"", 0, "", 0, 0.0}}) {
        ThePreferences().SetText("Hints", row.hints);
        ThePreferences().SetInt("Hint_Index", row.index);
        Begin();
        EXPECT_EQ(hint->Text(), row.shown);
        EXPECT_EQ(hint->IsEnabled(), !row.hints.empty());
        EXPECT_EQ(ThePreferences().GetInt("Hint_Index"), row.next);
        services->firstUpdate();
        EXPECT_NEAR(SecondsToGo(), row.seconds + 0.5, 0.2);
        ThePreferences().Flush();
        run.Restart();
    }
}

}  // namespace
}  // namespace QDZ
