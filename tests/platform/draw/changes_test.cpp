#include "painting.h"

#include "platform/draw/framebuffer.h"
#include "platform/draw/image.h"
#include "platform/draw/renderer.h"
#include "platform/program/window.h"
#include "platform/scene/canvas_group.h"

#include <functional>

namespace {

using namespace painting;

using PartialRedraws = Painting;

TEST_F(PartialRedraws, LookTheSameAsAFullRedraw) {
    At().Put<Image>("ground", Pixels(0, 0, 256, 256), {.color = Color::Hex(0x205060)});
    const auto back = At().Put<Image>("back", Pixels(20, 20, 60, 60), {.color = {1.0f, 0.0f, 0.0f, 0.5f}});
    const auto group = At().Add("group", Pixels(40, 40, 60, 60));
    const auto fade = group.Attach<CanvasGroup>({.alpha = 0.5f});
    const auto left = group.Put<Image>("left", Pixels(0, 0, 40, 40), {.color = {0.0f, 1.0f, 0.0f, 1.0f}});
    group.Put<Image>("right", Pixels(20, 20, 40, 40), {.color = {0.0f, 0.0f, 1.0f, 1.0f}});
    const auto front = At().Put<Image>("front", Pixels(60.3f, 60.7f, 9.5f, 9.5f), {.color = {1.0f, 1.0f, 1.0f, 0.5f}});

    Window window("test");
    Renderer renderer;
    const Framebuffer frame(256, 256);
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
        {"a position",
         [&] {
             move(front.GetNode(), {30.4f, -20.2f, 0.0f});
         }},
        {"a covered image",
         [&] {
             back->SetColor({0.0f, 1.0f, 1.0f, 0.5f});
         }},
        {"a fading group", [&] { fade->SetAlpha(0.3f); }},
        {"an image in the group",
         [&] {
             left->SetColor({1.0f, 1.0f, 0.0f, 1.0f});
         }},
        {"the position of that image",
         [&] {
             move(left.GetNode(), {-7.0f, 3.0f, 0.0f});
         }},
        {"a new image", [&] { At().Put<Image>("new", Pixels(200, 200, 20, 20), {.color = Color()}); }},
        {"a colour after that",
         [&] {
             front->SetColor({0.0f, 0.0f, 0.0f, 0.7f});
         }},
        {"a hidden image", [&] { back.GetNode().SetActive(false); }},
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

TEST_F(PartialRedraws, RequireAFullOneAfterTheWindowIsResized) {
    Window window("test");
    window.Swap();
    EXPECT_TRUE(window.ConsumePictureLoss()) << "the first size counts as a change";
    window.Swap();
    EXPECT_FALSE(window.ConsumePictureLoss());
    window.SetShape(300, 400);
    window.Swap();
    EXPECT_TRUE(window.ConsumePictureLoss());
}

}  // namespace
