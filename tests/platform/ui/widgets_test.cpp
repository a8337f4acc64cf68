#include "platform/scene/canvas_group.h"
#include "platform/ui/button.h"
#include "platform/ui/slider.h"
#include "platform/ui/toggle.h"
#include "platform/ui/touched_canvas.h"

#include <string>

namespace engine {

namespace {

class Widgets : public TouchedCanvas {};

TEST_F(Widgets, ButtonClicksOnlyWhileInteractable) {
    const Built<Surface> face = canvas.Put<Surface>("face", Center({200, 200}));
    const Ref<Button> button = face.Attach<Button>({.target = face, .content = face, .slidePressed = {7, -7}});
    int clicks = 0;
    button->onClick.Add([&] { ++clicks; });
    Down({0, 0});
    EXPECT_EQ(button->State(), SelectableState::Pressed);
    EXPECT_EQ(face.GetRect().AnchoredPosition(), (Vec2{7, -7}));
    EndFrame(1);
    EXPECT_EQ(face->Tint(), button->Colors().pressed);
    Up({0, 0});
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(button->State(), SelectableState::Selected);
    EXPECT_EQ(face.GetRect().AnchoredPosition(), Vec2());

    button->SetInteractable(false);
    EndFrame(1);
    EXPECT_EQ(face->Tint(), button->Colors().disabled);
    Tap({0, 0});
    button->SetInteractable(true);
    const Ref<CanvasGroup> group = canvas.Attach<CanvasGroup>({.interactable = false});
    EXPECT_EQ(button->State(), SelectableState::Disabled);
    Tap({0, 0});
    button->Click();
    EXPECT_EQ(clicks, 1);
    group->SetInteractable(true);
    Tap({0, 0});
    EXPECT_EQ(clicks, 2);
}

TEST_F(Widgets, ButtonMayBeDestroyedByItsOwnClick) {
    const Built<Surface> face = canvas.Put<Surface>("face", Center({200, 200}));
    const Ref<Button> button = face.Attach<Button>({.target = face});
    int clicks = 0;
    button->onClick.Add([&] {
        ++clicks;
        face.GetNode().Destroy();
    });
    button->onClick.Add([&] { ++clicks; });
    Tap({0, 0});
    TheStage().FreeDestroyed();
    EXPECT_EQ(clicks, 2);
}

TEST_F(Widgets, ToggleGroupHasOneActiveToggle) {
    const Ref<ToggleGroup> group = canvas.Attach<ToggleGroup>({});
    std::string told;
    std::vector<Ref<Toggle>> toggles;
    for (int i = 0; i < 3; ++i) {
        const Build node = canvas.Put<Surface>("toggle", Center({100, 100}, {i * 200.0f, 0}));
        toggles.push_back(node.Attach<Toggle>({.group = group, .isOn = i != 0}));
        toggles.back()->onValueChanged.Add([&, i](bool argIsOn) {
            told += std::to_string(i) + (argIsOn ? "+" : "-");
            EXPECT_EQ(group->ActiveToggle(), toggles[0].Get());
        });
    }
    EXPECT_EQ(group->ActiveToggle(), toggles[1].Get());
    Tap({200, 0});
    EXPECT_EQ(told, "");
    Tap({0, 0});
    EXPECT_EQ(told, "1-0+");
    toggles[0]->SetIsOn(true);
    EXPECT_EQ(told, "1-0+");
    toggles[2]->SetIsOnQuietly(true);
    EXPECT_EQ(told, "1-0+");
    EXPECT_FALSE(toggles[0]->IsOn());
    group->parts.mayBeEmpty = true;
    toggles[2]->onValueChanged.Clear();
    Tap({400, 0});
    EXPECT_EQ(group->ActiveToggle(), nullptr);
}

TEST_F(Widgets, SliderFollowsTheFingerWithinItsEnds) {
    const Build track = canvas.Put<Surface>("track", Center({1000, 100}));
    const Build handle = track.Put<Surface>("handle", Center({100, 100}));
    const Ref<Slider> slider =
        track.Attach<Slider>({.handle = handle, .low = 10, .high = 20, .wholeNumbers = true, .value = 30});
    EXPECT_EQ(slider->Value(), 20);
    std::string told;
    slider->onValueChanged.Add([&](float argValue) { told += std::to_string(static_cast<int>(argValue)) + " "; });
    Down({0, 0});
    EXPECT_EQ(handle.GetRect().LocalPosition().x, 0);
    Move({140, 0});
    Move({120, 0});
    Up({9000, 0});
    EXPECT_EQ(told, "15 16 20 ");
    Down({470, 0});  // if pressed beside its centre, the handle does not jump
    Move({370, 0});
    EXPECT_EQ(told, "15 16 20 19 ");
}

}  // namespace

}  // namespace engine
