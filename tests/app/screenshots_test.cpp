#include "app/screenshots.h"
#include "platform/draw/material.h"
#include "platform/draw/mesh.h"
#include "platform/draw/mesh_renderer.h"
#include "platform/program/headless_run.h"
#include "platform/scene/camera.h"
#include "platform/scene/stage.h"
#include "support/expected_log.h"
#include "support/scratch_folder.h"

#include <gtest/gtest.h>

namespace KRT {
namespace {

Bitmap Stripes() {
    Bitmap bitmap(2, 1);
    for (int channel = 0; channel < 4; ++channel) {
        bitmap.At(0, 0)[channel] = 100;
        bitmap.At(1, 0)[channel] = 200;
    }
    return bitmap;
}

TEST(Screenshots, ShowTheScaledScreenOrASingleCamera) {
    HeadlessRun run;
    run.Surface().size = {120, 200};
    Node& root = TheStage().Root();
    Camera& first = root.AddChild("first").Add<Camera>(Camera::Parts{.layers = 1u << 1});
    Camera& second = root.AddChild("second").Add<Camera>(Camera::Parts{.layers = 1u << 2, .order = 1});
    Node& plate = root.AddChild("plate");
    plate.SetLayer(2);
    plate.SetPosition({0.0f, 0.0f, 5.0f});
    plate.Add<MeshRenderer>(
        MeshRenderer::Parts{.mesh = Mesh::Quad(2.0f, 2.0f), .material = std::make_shared<Material>()});
    run.Step();

    const ScratchFolder folder;
    const auto middle = [](const Bitmap& argPicture) {
        return int{argPicture.At(argPicture.width / 2, argPicture.height / 2)[0]};
    };
    ASSERT_TRUE(KRTUtil::TakeScreenshot(folder / "all.png", 2));
    const Bitmap all = Bitmap::Load(folder / "all.png").value();
    EXPECT_EQ(all.width, 2 * first.PixelWidth());
    EXPECT_EQ(middle(all), 255);

    ASSERT_TRUE(KRTUtil::TakeScreenshot(first, folder / "one.png"));
    EXPECT_EQ(middle(Bitmap::Load(folder / "one.png").value()), 0);
    EXPECT_EQ(TheStage().Cameras().size(), 2u);

    second.SetEnabled(false);
    ASSERT_TRUE(KRTUtil::TakeScreenshot(second, folder / "off.png"));
    EXPECT_EQ(middle(Bitmap::Load(folder / "off.png").value()), 255);
    EXPECT_EQ(TheStage().Cameras().size(), 1u);
    EXPECT_FALSE(KRTUtil::TakeScreenshot(folder / "missing/all.png"));
}

TEST(Screenshots, InterpolatePixelsWhenScaled) {
    const Bitmap wider = KRTUtil::CreateScaledTexture(Stripes(), 4, 2);
    EXPECT_EQ(wider.height, 2);
    const int expected[] = {100, 100, 150, 200};
    for (int x = 0; x < 4; ++x) EXPECT_EQ(wider.At(x, 1)[2], expected[x]) << x;
}

TEST(Screenshots, GetTheFileExtensionOfTheirFormat) {
    const ScratchFolder folder;
    bool saved = false;
    const Callback<void(bool)> note = [&](bool argSaved) { saved = argSaved; };
    const std::pair<KRTUtil::KRTImageFormats, const char*> cases[] = {{KRTUtil::KRTImageFormats::PNG, "a.png"},
                                                                      {KRTUtil::KRTImageFormats::JPG, "a.jpg"}};
    for (const auto& [format, name] : cases) {
        KRTUtil::SaveOutImage(folder / "a.bmp", format, Stripes(), note);
        EXPECT_TRUE(saved) << name;
        EXPECT_EQ(Bitmap::Load(folder / name).value_or(Bitmap()).width, 2) << name;
    }
    expected_log::Expect("cannot be written");
    KRTUtil::SaveOutImage(folder / "a", KRTUtil::KRTImageFormats::EXR, Stripes(), note);
    EXPECT_FALSE(saved);
}

}  // namespace
}  // namespace KRT
