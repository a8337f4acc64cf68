#include "painting.h"

#include "platform/draw/image.h"
#include "platform/draw/picture_frame.h"
#include "platform/draw/renderer.h"
#include "platform/program/window.h"
#include "platform/scene/canvas_group.h"

#include <functional>

namespace {

using namespace painting;

using Changes = Painting;

TEST_F(Changes, LookAsIfEverythingWereDrawnAnew) {
    At().Put<Image>("ground", Pixels(0, 0, 256, 256), {.color = Color::Hex(0x205060)});
    const auto back = At().Put<Image>("back", Pixels(20, 20, 60, 60), {.color = {1.0f, 0.0f, 0.0f, 0.5f}});
    const auto group = At().Add("group", Pixels(40, 40, 60, 60));
    const auto fade = group.Attach<CanvasGroup>({.alpha = 0.5f});
    const auto left = group.Put<Image>("left", Pixels(0, 0, 40, 40), {.color = {0.0f, 1.0f, 0.0f, 1.0f}});
    group.Put<Image>("right", Pixels(20, 20, 40, 40), {.color = {0.0f, 0.0f, 1.0f, 1.0f}});
    const auto front = At().Put<Image>("front", Pixels(60.3f, 60.7f, 9.5f, 9.5f), {.color = {1.0f, 1.0f, 1.0f, 0.5f}});

    Window window("test");
    Renderer renderer;
    const PictureFrame frame(256, 256);
    const auto move = [](Node& argNode, Vec3 argPixels) {
        argNode.SetLocalPosition(argNode.LocalPosition() + argPixels * kUnits);
    };
    const std::vector<std::pair<const char*, std::function<void()>>> changes{
        {"nothing yet", [] {}},
        {"a colour",
         [&] {
             front->SetColor({1.0f, 1.0f, 0.0f, 0.7f});
         }},
        {"another colour",
         [&] {
             front->SetColor({1.0f, 0.0f, 1.0f, 0.7f});
         }},
        {"a place",
         [&] {
             move(front.GetNode(), {30.4f, -20.2f, 0.0f});
         }},
        {"one behind others",
         [&] {
             back->SetColor({0.0f, 1.0f, 1.0f, 0.5f});
         }},
        {"a fading group", [&] { fade->SetAlpha(0.3f); }},
        {"a part of the group",
         [&] {
             left->SetColor({1.0f, 1.0f, 0.0f, 1.0f});
         }},
        {"the place of that part",
         [&] {
             move(left.GetNode(), {-7.0f, 3.0f, 0.0f});
         }},
        {"one more picture", [&] { At().Put<Image>("new", Pixels(200, 200, 20, 20), {.color = Color()}); }},
        {"a colour after that",
         [&] {
             front->SetColor({0.0f, 0.0f, 0.0f, 0.7f});
         }},
        {"one picture less", [&] { back.GetNode().SetActive(false); }},
    };
    for (const auto& [what, change] : changes) {
        change();
        run.Step();
        EXPECT_TRUE(renderer.DrawChanges(TheStage(), 256, 256)) << what;
        const Bitmap changed = renderer.Capture();
        EXPECT_FALSE(renderer.DrawChanges(TheStage(), 256, 256)) << what;
        renderer.Draw(TheStage(), 256, 256);
        EXPECT_EQ(changed.pixels, renderer.Capture().pixels) << what;
    }
}

TEST_F(Changes, AreDrawnOnceMoreWhereTheWindowHasAnotherSize) {
    Window window("test");
    window.Swap();
    EXPECT_TRUE(window.TakeLoss()) << "as it has at first";
    window.Swap();
    EXPECT_FALSE(window.TakeLoss());
    window.SetShape(300, 400);
    window.Swap();
    EXPECT_TRUE(window.TakeLoss());
}

}  // namespace
