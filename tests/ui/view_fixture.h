#pragma once

#include "app/app_screen_manager.h"
#include "app/timer_manager.h"
#include "platform/base/clock.h"
#include "platform/device/profile.h"
#include "platform/scene/canvas_group.h"
#include "platform/scene/stage.h"
#include "support/fresh_stage.h"
#include "tween/tween_manager.h"
#include "ui/message_box_config.h"
#include "ui/screen_steps.h"
#include "ui/ui_root.h"

#include <string>
#include <vector>

namespace KRT {

class PlainUIManager : public KRTUIManager {
public:
    using KRTUIManager::KRTUIManager;
    void ShowMessageBox(const KRTMessageBoxConfig&) override {}
    void ShowInternetConnectionRequired(Action) override {}
    void ShowAdNotAvailableMessage(Action) override {}
    void ShowNoSkippingAdMessage(Action) override {}
};

// A view that records its callbacks.
class LoggedView : public Component, public virtual KRTIPresentableUIView {
public:
    struct Parts {
        std::vector<std::string>* log;
        bool slides = true;
    };
    explicit LoggedView(const Parts& argParts) : parts(argParts) {}

    void ViewWillBeShown() override { Note("comes"); }
    void ViewWasShown() override { Note("is there"); }
    void ViewWillBeDismissed() override { Note("goes"); }
    void ViewWasDismissed() override { Note("is gone"); }
    bool HandleBackButtonPressed() override {
        Note("hears back");
        return true;
    }
    std::shared_ptr<const KRTPresentationParams> GetPresentationParams() const override {
        return parts.slides ? presentation::SlideFromBelow() : nullptr;
    }
    Node* GetPresentationTarget() const override { return nullptr; }
    void DoFirstUpdate() override {}
    void DoUpdate(KRTTimeVals) override {}

private:
    void Note(const std::string& argWhat) { parts.log->push_back(GetNode().Name() + " " + argWhat); }

    Parts parts;
};

class CoveringView : public LoggedView, public virtual KRTIFullScreenCover {
public:
    using LoggedView::LoggedView;
    bool IsCovering() const override { return covers; }
    bool covers = true;
};

class DimmedView : public LoggedView, public virtual KRTIDimmableView {
public:
    using LoggedView::LoggedView;
    bool ClickingDimmerDismissesView() const override { return closesByTap; }
    void ViewDismissedByClickingDimmer() override { ++taps; }
    bool ShouldDoSafeAreaDim() const override { return false; }
    bool closesByTap = false;
    int taps = 0;
};

class AlwaysThere : public Component, public virtual KRTIPersistentUI {};

// A phone of 1080 by 2340 pixels with a notch of 132, and the managers that views need.
class ViewTest : public FreshStage {
protected:
    ViewTest() {
        TakeDevice(1080, 2340, 440.0f);
        TheDevice().insetTop = 132.0f;
        Turn(ScreenOrientation::Portrait);
        Node& managers = root.AddChild("managers");
        managers.Add<KRTTimerManager>();
        managers.Add<KRTAppScreenManager>();
        managers.Add<KRTTweenManager>();
        ui = &managers.Add<PlainUIManager>(AddUIRoot(root));
        Begin();
    }
    ~ViewTest() override {
        ResetStage();
        TheDevice() = DeviceProfile();
    }

    void Begin() {
        for (const KRTAppSteps::Start& step : steps.firstUpdate) step.run();
        ui->DoUpdate(KRTTimeVals::ZERO);
    }

    static void TakeDevice(int argWidth, int argHeight, float argDensity) {
        DeviceProfile device;
        device.width = argWidth;
        device.height = argHeight;
        device.density = argDensity;
        TheDevice() = device;
    }
    static void Turn(ScreenOrientation argSide) {
        const auto [shorter, longer] = std::minmax({TheDevice().width, TheDevice().height});
        const bool portrait = IsPortrait(argSide);
        TheScreen().Show(argSide, portrait ? shorter : longer, portrait ? longer : shorter, TheDevice());
    }

    void Step(float argSeconds = 0.05f, int argFrames = 1) {
        for (int i = 0; i < argFrames; ++i) {
            const KRTTimeVals time{argSeconds, argSeconds};
            Clock().Advance(argSeconds);
            TheStage().StartAndUpdate();
            for (const KRTAppSteps::Frame& step : steps.frame) step.run(time);
            TheStage().LateUpdate();
            TheStage().Layout();
            TheStage().FreeDestroyed();
        }
    }
    void Settle() { Step(0.05f, 12); }

    template <typename View = LoggedView>
    View& MakeView(const std::string& argName, bool argSlides = true) {
        RectNode& node = ui->GetUiRoot().AddRectChild(argName);
        node.SetActive(false);
        node.SetSize({1000.0f, 600.0f});
        node.Add<CanvasGroup>();
        return node.Add<View>(LoggedView::Parts{&log, argSlides});
    }
    template <typename View>
    void Show(View& argView) {
        ui->ShowView(&argView,
                     {.onShown = [this, &argView] { log.push_back(argView.GetNode().Name() + " called back"); }});
    }

    using Log = std::vector<std::string>;
    Log TakeLog() { return std::exchange(log, {}); }

    const KRTAppSteps steps = ScreenSteps();
    PlainUIManager* ui = nullptr;
    Log log;
};

}  // namespace KRT
