#include "features/saga/world_space_button.h"
#include "platform/device/screen.h"
#include "support/fresh_stage.h"

#include <gtest/gtest.h>

#include <string>

namespace QDZ {
namespace {

class WorldSpaceButtonTest : public FreshStage {
protected:
    // Returns the events of a press: (d)own, (u)p and (c)lick, in capitals if the button is not interactable.
    std::string EventsOfPress(const QDZWorldSpaceButton2D::Parts& argParts, Vec2 argPoint,
                              void (*argMeanwhile)(QDZWorldSpaceButton2D&, const PointerEvent&) = nullptr) {
        auto& button = root.AddRectChild("button").Add<QDZWorldSpaceButton2D>(argParts);
        std::string heard;
        const auto note = [&heard](char argWhat) { return [&heard, argWhat](Vec2) { heard += argWhat; }; };
        auto& events = button.pointerEvents;
        events.onPointerDownEvent += note('d');
        events.onPointerUpEvent += note('u');
        events.onPointerClickEvent += note('c');
        events.onPointerDownWhileNotInteractable += note('D');
        events.onPointerUpWhileNotInteractable += note('U');
        events.onPointerClickWhileNotInteractable += [&heard] { heard += 'C'; };
        const PointerEvent event{.position = argPoint};
        button.HandlePointerDown(event);
        if (argMeanwhile) argMeanwhile(button, event);
        button.HandlePointerUp(event);
        button.HandlePointerClick(event);
        return heard;
    }
};

TEST_F(WorldSpaceButtonTest, ClicksUnlessDisabledOrCancelled) {
    const Vec2 middle = TheScreen().SafeArea().Center(), beyond = TheScreen().SafeArea().Max() + Vec2{5.0f, 5.0f};
    const auto leave = [](QDZWorldSpaceButton2D& argButton, const PointerEvent& argEvent) {
        argButton.HandlePointerExit(argEvent);
    };
    const auto scroll = [](QDZWorldSpaceButton2D& argButton, const PointerEvent&) { argButton.CancelButtonClick(); };
    EXPECT_EQ(EventsOfPress({}, middle), "duc");
    EXPECT_EQ(EventsOfPress({}, middle, scroll), "du") << "the map has been scrolled";
    EXPECT_EQ(EventsOfPress({}, middle, leave), "duc");
    EXPECT_EQ(EventsOfPress({.cancelOnPointerExit = true}, middle, leave), "du");
    EXPECT_EQ(EventsOfPress({.isInteractable = false}, middle), "DUC");
    EXPECT_EQ(EventsOfPress({}, beyond), "") << "the phone uses this margin for its own gestures";
}

TEST_F(WorldSpaceButtonTest, TintsItsPicturesByStateExceptWhenPressed) {
    using State = QDZWorldSpaceButton2D::ButtonState;
    Image& picture = root.AddRectChild("picture").Add<Image>();
    const Color rest = Color::Hex(0x808080), off = Color::Hex(0x404040);
    auto& button = root.AddRectChild("button").Add<QDZWorldSpaceButton2D>(
        QDZWorldSpaceButton2D::Parts{.targetSprites = {{.spriteRenderer = &picture}}});
    button.SetColorBlockForSprite(0, {.normal = rest, .disabled = off});
    button.SetColorBlockForSprite(1, {});  // there is no second picture
    button.SetButtonState(State::Disabled);
    button.SetButtonState(State::Pressed);
    EXPECT_EQ(picture.GetColor(), off);
    EXPECT_EQ(button.CurrentButtonState(), State::Disabled);
    button.SetButtonState(State::Normal);
    EXPECT_EQ(picture.GetColor(), rest);
}

}  // namespace
}  // namespace QDZ
