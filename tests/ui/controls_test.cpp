#include "platform/scene/canvas_group.h"
#include "support/expected_log.h"
#include "ui/button_visual_disable.h"
#include "ui/kit_controls.h"
#include "ui/long_press_button.h"
#include "ui/press_release_tmp_button.h"
#include "ui/state_colors.h"
#include "ui/swipe_handler.h"
#include "ui/view_fixture.h"

namespace KRT {

namespace {

class ControlsTest : public ViewTest {
protected:
    template <typename T>
    T& Add(const typename T::Parts& argParts = {}) {
        return ui->GetUiRoot().AddRectChild("control").Add<T>(argParts);
    }
    KRTToggleGroup& AddChoice() { return *kit::Choice(Build(ui->GetUiRoot()), "choice", 300.0f); }

    // Returns one character per option: "*" for the selected one, "." if it can be tapped, "-" if it can't.
    static std::string StateOf(const KRTToggleGroup& argGroup, int argCount) {
        std::string state;
        for (int i = 0; i < argCount; ++i) {
            const KRTToggle& toggle = *argGroup.GetToggleAtIndex(i);
            state += toggle.IsOn() ? (toggle.IsInteractable() ? "!" : "*") : (toggle.IsInteractable() ? "." : "-");
        }
        return state;
    }
};

TEST_F(ControlsTest, AButtonDistinguishesTapsFromLongPresses) {
    struct Case {
        const char* what;
        float held;
        bool slipsAway;  // the button moves away from under a resting finger
        std::string heard, heardByTMPButton;
    };
    for (const Case& row : {Case{"tap", 0.5f, false, "click ", "click "},
                            Case{"long press, let go at once", 0.75f, false, "long ", "long "},
                            Case{"long press, let go later", 1.0f, false, "long click ", "long click "},
                            Case{"moved away before the long press", 1.0f, true, "click ", "long click "}}) {
        for (const bool isTMPButton : {false, true}) {
            KRTLongPressButton& button = isTMPButton ? Add<KRTLongPressTMPButton>() : Add<KRTLongPressButton>();
            std::string heard;
            button.onClick.Add([&] { heard += "click "; });
            button.onLongPress.Add([&] { heard += "long "; });
            button.HandlePointerEnter({});
            button.HandlePointerDown({});
            Step();
            if (row.slipsAway) button.HandlePointerExit({});
            Step(0.05f, static_cast<int>(row.held / 0.05f + 0.5f));
            button.HandlePointerUp({});
            button.HandlePointerClick({});
            button.HandlePointerExit({});
            EXPECT_EQ(heard, isTMPButton ? row.heardByTMPButton : row.heard) << row.what;
            EXPECT_EQ(button.State(), SelectableState::Normal) << row.what;
            Step(0.05f, 4);
        }
    }
}

TEST_F(ControlsTest, ADisabledOrDestroyedButtonIgnoresLongPresses) {
    KRTLongPressButton& button = Add<KRTLongPressButton>();
    int heard = 0;
    button.onLongPress.Add([&] { ++heard; });
    button.SetInteractable(false);
    button.HandlePointerDown({});
    Step(0.1f, 10);
    EXPECT_EQ(heard, 0);
    button.SetInteractable(true);
    button.HandlePointerDown({});
    button.GetNode().Destroy();
    Step(0.1f, 10);
    EXPECT_EQ(heard, 0);
}

TEST_F(ControlsTest, ASwipeNeedsTheSameSpeedOnFasterScreens) {
    struct Pages : KRTSwipeHandler {
        Pages() : KRTSwipeHandler(10.0f) {}
        bool HandleSwipe(int argStep) override { return turned += argStep; }
        int turned = 0;
    };
    const float pixelsPerSecond = 10.0f * 60.0f * TheDevice().density / 160.0f;
    for (const float framesPerSecond : {60.0f, 75.0f, 100.0f}) {
        for (const float speed : {0.9f, 1.1f}) {
            Clock().Advance(1.0 / framesPerSecond);
            Pages pages;
            pages.HandleDrag({.delta = {-speed * pixelsPerSecond / framesPerSecond, 0.0f}});
            EXPECT_EQ(pages.turned, speed > 1.0f ? 1 : 0) << framesPerSecond;
        }
    }
    Clock().Advance(0.0005);
    Pages pages;
    pages.HandleDrag({.delta = {-2.0f, 0.0f}});
    EXPECT_EQ(pages.turned, 0) << "a frame that a key has ended early";
}

TEST_F(ControlsTest, EachPressIsReleasedOnce) {
    KRTPressReleaseTMPButton& button = Add<KRTPressReleaseTMPButton>();
    std::string heard;
    button.onPress.Add([&] { heard += "press "; });
    button.onRelease.Add([&] { heard += "release "; });
    button.HandlePointerDown({});
    button.HandlePointerUp({});
    button.HandlePointerExit({});
    button.HandlePointerDown({});
    button.HandlePointerExit({});
    button.HandlePointerUp({});
    EXPECT_EQ(heard, "press release press release ");
}

TEST_F(ControlsTest, AdditionalGraphicsOfAButtonHaveTheirOwnColours) {
    const auto icon = Build(ui->GetUiRoot()).Picture("icon", Center({96, 96}), {});
    const KRTStateColors colors{.normalColor = {1, 0, 0, 1}, .disabledColor = {0, 1, 0, 1}};
    auto& button = Add<KRTTMPButton>({.button = {}, .additionalTransitionTargets = {{icon, colors}}});
    EXPECT_EQ(icon->Tint(), colors.normalColor);
    button.SetInteractable(false);
    Step(0.05f, 4);
    EXPECT_EQ(icon->Tint(), colors.disabledColor);
}

TEST_F(ControlsTest, AButtonMayLookDisabledAndWork) {
    const auto button = kit::TextButton(Build(ui->GetUiRoot()), "next", Center({500, 244}), kit::ButtonColor::Green);
    auto& look = button.GetNode().Add<KRTButtonVisualDisable>(KRTButtonVisualDisable::Parts{button});
    int clicks = 0;
    button->onClick.Add([&] { ++clicks; });
    look.SetShowDisabled(true);
    look.SetShowDisabled(true);
    EXPECT_EQ(button->State(), SelectableState::Disabled);
    button->Click();
    EXPECT_EQ(clicks, 1);
    look.SetShowDisabled(false);
    EXPECT_EQ(button->State(), SelectableState::Normal);
}

TEST_F(ControlsTest, AToggleGroupAlwaysHasOneOptionOn) {
    KRTToggleGroup& choice = AddChoice();
    std::string heard;
    choice.onSelectionChanged = [&](int argIndex) { heard += std::to_string(argIndex); };
    choice.Populate({"100", "150", "200", "250"}, 99);
    EXPECT_EQ(StateOf(choice, 4), "...*");
    EXPECT_EQ(heard, "") << "the player has not chosen yet";
    for (int i = 0; i < 4; ++i) {
        EXPECT_EQ(choice.GetToggleAtIndex(i)->GetLabel()->Text(), std::to_string(100 + 50 * i));
        if (i > 0) {
            EXPECT_GT(choice.GetToggleAtIndex(i)->GetRect().Position().x,
                      choice.GetToggleAtIndex(i - 1)->GetRect().Position().x);
        }
    }
    choice.GetToggleAtIndex(1)->HandlePointerClick({});
    choice.GetToggleAtIndex(1)->HandlePointerClick({});
    EXPECT_EQ(StateOf(choice, 4), ".*..");
    choice.SetToggleActive(-3);
    EXPECT_EQ(StateOf(choice, 4), "*...");
    EXPECT_EQ(heard, "10");
    choice.SetInteractable(false);
    EXPECT_EQ(StateOf(choice, 4), "*---");
    choice.SetInteractable(true);
    EXPECT_EQ(StateOf(choice, 4), "*...");

    expected_log::Expect("KRTToggleGroup - Unable to access toggle at index 4");
    EXPECT_EQ(choice.GetToggleAtIndex(4), nullptr);
    expected_log::Expect("Trying to populate a KRTToggleGroup that has already been populated!");
    choice.Populate({"a", "b"}, 0);
    expected_log::Expect("Trying to populate a KRTToggleGroup with less than two options!");
    AddChoice().Populate({"only"}, 0);
}

TEST_F(ControlsTest, FewOptionsFillTheWidthOfTheMinimumNumber) {
    struct Case {
        int options, minimum;
        float width;
    };
    for (const Case& row : {Case{2, 3, 450.0f}, Case{2, 0, 300.0f}, Case{5, 3, 300.0f}}) {
        KRTToggleGroup& choice = AddChoice();
        choice.Populate(std::vector<std::string>(static_cast<std::size_t>(row.options), "x"), 0, row.minimum);
        for (int i = 0; i < row.options; ++i)
            EXPECT_FLOAT_EQ(choice.GetToggleAtIndex(i)->GetRect().Size().x, row.width) << row.options;
    }
}

TEST_F(ControlsTest, AToggleGroupMayBeDestroyedByItsCallback) {
    KRTToggleGroup& choice = AddChoice();
    choice.Populate({"a", "b", "c"}, 2);
    choice.onSelectionChanged = [&](int) { choice.GetNode().Destroy(); };
    choice.SetToggleActive(0);
    EXPECT_TRUE(choice.GetNode().IsDestroyed());
}

TEST_F(ControlsTest, GraphicsShowTheStateOfAToggle) {
    Image& graphic = Add<Image>();
    const Color colors[] = {{1, 0, 0, 1}, {0, 1, 0, 1}, {0, 0, 1, 1}, {1, 1, 0, 1}};
    const auto on = std::make_shared<const Sprite>(), off = std::make_shared<const Sprite>();
    KRTToggle& toggle = Add<KRTToggle>({.targetIcon = &graphic,
                                        .iconOff = off,
                                        .iconOn = on,
                                        .colorTargets = {{&graphic, colors[0], colors[1], colors[2], colors[3]}}});
    EXPECT_EQ(graphic.GetColor(), colors[1]);
    toggle.SetIsOnQuietly(true);
    EXPECT_EQ(graphic.GetColor(), colors[0]);
    EXPECT_EQ(graphic.GetSprite(), on);
    CanvasGroup& screen = toggle.GetNode().Add<CanvasGroup>();
    screen.SetInteractable(false, false);  // as while the screen is closing
    toggle.UpdateColorTargets();
    EXPECT_EQ(graphic.GetColor(), colors[0]);
    screen.SetInteractable(true);
    toggle.SetInteractable(false);
    EXPECT_EQ(graphic.GetColor(), colors[2]);
    toggle.SetIsOn(false);
    EXPECT_EQ(graphic.GetColor(), colors[3]);
    EXPECT_EQ(graphic.GetSprite(), off);

    KRTToggleColorTarget& target = toggle.ColorTargets().front();
    const auto unknown = static_cast<KRTToggleColorTarget::ColorState>(7);
    expected_log::Expect("Unable to get the correct color for graphic. State 7 is unknown.");
    EXPECT_EQ(target.GetColor(unknown), colors[0]);
    expected_log::Expect("Unable to update colors for graphic. State 7 is unknown.");
    EXPECT_FALSE(target.UpdateColors(unknown, colors[1]));
    EXPECT_TRUE(target.UpdateColors(KRTToggleColorTarget::ColorState::ActiveOff, colors[2]));
    EXPECT_EQ(target.GetColorForState(true, false), colors[2]);
}

}  // namespace

}  // namespace KRT
