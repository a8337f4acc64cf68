#include "platform/phone/support_screen.h"

#include "platform/files/files.h"
#include "platform/input/input.h"
#include "platform/phone/letters.h"
#include "platform/program/headless_run.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"
#include "platform/scene/stage.h"
#include "platform/text/label.h"
#include "platform/ui/text_field.h"

#include <gtest/gtest.h>

namespace engine::phone {
namespace {

class SupportScreenTest : public testing::Test {
protected:
    void Open(const char* argDevice, bool argIsLandscape = false) {
        run.reset();
        run.emplace(argDevice, argIsLandscape);
        letters::Write(files::DataDirectory(), Letter::From::Player, "It is at " + kAddress + "!");
        screen = SupportScreen::Open(SupportScreen::kLetters, nullptr, nullptr);
        run->Step(3);
        field = screen->GetNode().GetInChildren<TextField>();
        run->Tap(PixelsOf(field->GetRect(), {0.5f, 0.5f}));
    }
    void Type(const std::string& argText) {
        TheInput().AddText(argText);
        run->Step(2);
    }
    Vec2 PixelsOf(const RectNode& argRect, Vec2 argFraction) const {
        return CameraOf().WorldToScreen(argRect.WorldPoint(argFraction)).XY();
    }
    // Both return the bounds on the screen, in pixels.
    Rect BoundsOf(const Label& argLabel) const {
        const Rect text = argLabel.TextBounds();
        const auto pixelsAt = [&](Vec2 argPoint) {
            return CameraOf().WorldToScreen(argLabel.GetNode().ToWorldPoint({argPoint.x, argPoint.y})).XY();
        };
        return Rect::Between(pixelsAt(text.Min()), pixelsAt(text.Max()));
    }
    Rect BoundsOf(const RectNode& argRect) const {
        return Rect::Between(PixelsOf(argRect, {0.0f, 0.0f}), PixelsOf(argRect, {1.0f, 1.0f}));
    }
    const Camera& CameraOf() const { return *screen->GetNode().GetInParents<Canvas>()->parts.camera; }

    const std::string kAddress = "https://example.com/" + std::string(90, 'x');
    std::optional<HeadlessRun> run;
    Ref<SupportScreen> screen;
    Ref<TextField> field;
};

TEST_F(SupportScreenTest, FitsTheFieldToTheMessageWhileThePlayerTypes) {
    for (const char* device : {"phone", "tablet"}) {
        for (const bool isLandscape : {false, true}) {
            Open(device, isLandscape);
            const Label& written = *field->GetNode().GetInChildren<Label>();
            const RectNode& caret = *field->GetNode().Find("caret")->AsRect();
            const RectNode& paper = *screen->GetNode().Find("room/paper")->AsRect();
            for (const std::string& more : {std::string("My double six has gone. "), kAddress, std::string(300, 'y')}) {
                Type(more);
                const Rect room = BoundsOf(field->GetRect()), text = BoundsOf(written);
                EXPECT_GE(text.x, room.x) << device;
                EXPECT_LE(text.XMax(), room.XMax()) << device;
                EXPECT_TRUE(room.Contains(BoundsOf(caret).Center())) << device;
                EXPECT_LT(room.YMax(), BoundsOf(paper).y) << device;
                EXPECT_TRUE(text.YMax() <= room.YMax() || more.size() == 300) << "a short message must fit completely";
            }
            const float large = field->GetRect().Size().y;
            screen->Send();
            run->Step(2);
            EXPECT_LT(field->GetRect().Size().y, large / 3.0f);
        }
    }
}

TEST_F(SupportScreenTest, KeepsLongAddressesInTheirBubbles) {
    Open("phone");
    int letters = 0;
    for (const Label* label : screen->GetNode().GetAllInChildren<Label>()) {
        if (label->Text().find(kAddress) == std::string::npos) continue;
        ++letters;
        EXPECT_LE(BoundsOf(*label).XMax(), BoundsOf(label->GetRect()).XMax());
    }
    EXPECT_EQ(letters, 1);
}

}  // namespace
}  // namespace engine::phone
