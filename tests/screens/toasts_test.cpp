#include "app/ad_services.h"
#include "platform/device/profile.h"
#include "screens/screen_fixture.h"
#include "screens/toasts/toast_system.h"

namespace QDZ {
namespace {

using State = QDZToastSystem::ToastState;

struct Notice : QDZToastBaseConfig {
    bool IsStillValid() const override { return isTrue; }
    bool isTrue = true;
};
struct OtherNotice : QDZToastBaseConfig {};

class ToastTest : public ScreenTest {
protected:
    void Begin(const std::string& argDevice = "phone") {
        ScreenTest::Begin(argDevice);
        toasts = ui->ToastSystem();
        toasts->AddToastSupport<Notice>(kToastTemplate);
    }
    template <typename Kind = Notice>
    std::shared_ptr<Kind> Offer(const std::string& argText) {
        const auto toast = std::make_shared<Kind>();
        toast->text = argText;
        toast->showDuration = 1.0f;
        toast->showingCB = [this, argText] { told += argText + " "; };
        toast->dismissedCB = [this, argText] { told += "-" + argText + " "; };
        wasTaken = toasts->EnqueueToast(toast);
        return toast;
    }
    // Returns the distance from the lower edge of the screen.
    float Height() const {
        const auto* toast = toasts->GetNode().GetInChildren<KRTTMPButton>();
        return toast ? PixelsOf(toast->GetRect(), {0.5f, 0.0f}).y : 0.0f;
    }

    QDZToastSystem* toasts = nullptr;
    bool wasTaken = false;
    std::string told;
};

TEST_F(ToastTest, WaitForTheTableAndAppearOneByOne) {
    Begin();
    ui->ShowSettingsMenu();
    Offer("first");
    const auto outdated = Offer("outdated");
    Offer("last");
    run->StepSeconds(3.0);
    EXPECT_EQ(told, "") << "a menu is in front";
    ui->DismissSettingsMenu();
    outdated->isTrue = false;
    run->StepSeconds(1.0);
    EXPECT_EQ(told, "first ");
    run->StepSeconds(4.0);
    EXPECT_EQ(told, "first -first last -last ");
    EXPECT_EQ(toasts->CurrentState(), State::Done);
}

TEST_F(ToastTest, PauseWhileAnAdCoversThem) {
    struct Ads : KRTIAdServices, Tracked {
        std::string GetAdParamString(const std::string&, const std::string& argDefault) const override {
            return argDefault;
        }
        int GetAdParamInt(const std::string&, int argDefault) const override { return argDefault; }
        bool GetAdParamBool(const std::string&, bool argDefault) const override { return argDefault; }
        void RegisterOnAdParamsReadyCB(const Action&) override {}
        bool IsShowingAd() const override { return isShowing; }
        std::string GetBVXID() override { return {}; }
        bool isShowing = true;
    } ads;
    Begin();
    KRTIAdServices::instance = &ads;
    Offer("toast");
    run->StepSeconds(3.0);
    EXPECT_EQ(told, "") << "the toast waits until the ad has ended";
    ads.isShowing = false;
    run->StepSeconds(0.7);
    ads.isShowing = true;
    run->StepSeconds(3.0);
    EXPECT_EQ(told, "toast ");
    ads.isShowing = false;
    run->StepSeconds(2.0);
    EXPECT_EQ(told, "toast -toast ");
}

TEST_F(ToastTest, CloseEarlyOnlyIfAllowedOrForced) {
    struct Case {
        float seconds;  // time before the toast is dismissed
        bool mayLeave, isForced;
        State then;
    };
    for (const Case& row : {Case{0.1f, true, true, State::AnimateIn}, Case{0.5f, true, false, State::AnimateOut},
                            Case{0.5f, false, false, State::Showing}, Case{0.5f, false, true, State::AnimateOut}}) {
        Begin();
        Offer("toast")->canBeDismissedEarly = row.mayLeave;
        run->StepSeconds(row.seconds);
        toasts->DismissCurrentToast(row.isForced);
        EXPECT_EQ(toasts->CurrentState(), row.then) << row.seconds << " " << row.mayLeave << " " << row.isForced;
    }
}

TEST_F(ToastTest, AreRejectedOrDismissedByType) {
    Begin();
    Offer<OtherNotice>("unknown");
    EXPECT_FALSE(wasTaken);
    toasts->AddToastSupport<OtherNotice>(kToastTemplate);
    Offer("first");
    Offer("second");
    Offer<OtherNotice>("other");
    run->StepSeconds(0.5);
    toasts->DismissToastsOfType<Notice>();
    run->StepSeconds(0.5);
    EXPECT_EQ(told, "first -first other ");
}

TEST_F(ToastTest, SlideForTheDurationOfTheirController) {
    Begin();
    const QDZToastController::LayoutVariants layouts{[](Build argAt, const KRTLayout& argLayout) {
        const Build screen = argAt.Add("toast");
        const Build area = ToastAreaTemplate(screen, argLayout);
        return screen.Attach<QDZToastElements>({.clickableArea = area.Attach<KRTTMPButton>({}),
                                                .toastLabel = ToastLabelTemplate(area),
                                                .toastIcon = area.Picture("icon", Fill(), {})});
    }};
    toasts->AddToastSupport<OtherNotice>(Template<QDZToastController>("slow_toast", [&](Build argAt) {
        const Build root = argAt.Add("toast");
        root.Attach<CanvasGroup>();
        return root.Attach<QDZToastController>({.layouts = layouts, .tweenDuration = 2.0f});
    }));
    Offer<OtherNotice>("slow");
    run->StepSeconds(1.0);
    EXPECT_EQ(toasts->CurrentState(), State::AnimateIn);
    const float halfway = Height();
    run->StepSeconds(1.5);
    EXPECT_EQ(toasts->CurrentState(), State::Showing);
    EXPECT_LT(halfway, Height());
}

TEST_F(ToastTest, AreRepositionedWhenTheScreenIsRotated) {
    Begin();
    TheDevice().insetBottom = 90.0f;
    TheScreen().Show(ScreenOrientation::Portrait, 1080, 1900, TheDevice());
    Offer("toast")->showDuration = 60.0f;
    run->StepSeconds(0.5);
    const float upright = Height();
    Turn(ScreenOrientation::LandscapeLeft);
    const float across = Height();
    toasts->DismissCurrentToast(true);
    run->StepSeconds(0.5);
    Offer("next");
    run->StepSeconds(0.5);
    EXPECT_NEAR(across, Height(), 0.1f);
    Turn(ScreenOrientation::Portrait);
    EXPECT_NEAR(upright, Height(), 0.1f);
}

}  // namespace
}  // namespace QDZ
