#include "game/view/background_border.h"
#include "game/view/game_view_background.h"
#include "game/view/table_background_option.h"
#include "platform/draw/image.h"
#include "platform/draw/mesh.h"
#include "platform/draw/mesh_renderer.h"
#include "platform/draw/texture.h"
#include "platform/program/headless_run.h"
#include "platform/scene/camera.h"
#include "platform/scene/rect_node.h"

#include <gtest/gtest.h>

namespace Tessaron {

namespace {

using Option = QDZBackgroundOption;

TEST(BackgroundOption, ShowsThePartOfThePictureThatFitsTheScreen) {
    struct Case {
        Option::BgScaleMode scale;
        Option::BgPortraitCropMode portrait;
        Option::BgLandscapeCropMode landscape;
        Vec2 size;
        Rect shown;
    };
    using enum Option::BgScaleMode;
    constexpr auto kCenter = Option::BgPortraitCropMode::Center;
    constexpr auto kMiddle = Option::BgLandscapeCropMode::Center;
    for (const Case& row : {
             Case{Crop, kCenter, kMiddle, {1, 2}, {0.25f, 0, 0.5f, 1}},
             Case{Crop, Option::BgPortraitCropMode::Left, kMiddle, {1, 2}, {0, 0, 0.5f, 1}},
             Case{Crop, Option::BgPortraitCropMode::Right, kMiddle, {1, 2}, {0.5f, 0, 0.5f, 1}},
             Case{Crop, kCenter, Option::BgLandscapeCropMode::Top, {4, 2}, {0, 0.5f, 1, 0.5f}},
             Case{Crop, kCenter, Option::BgLandscapeCropMode::Bottom, {4, 2}, {0, 0, 1, 0.5f}},
             Case{ScaleToFit, kCenter, kMiddle, {4, 2}, {0, 0, 1, 1}},
             Case{QuadFit, kCenter, kMiddle, {4, 2}, {0, 0, 2, 2}},
         }) {
        BackgroundOption option;
        option.scaleMode = row.scale;
        option.portraitCropMode = row.portrait;
        option.landscapeCropMode = row.landscape;
        EXPECT_EQ(option.GetUVRectForBackground(row.size.x, row.size.y), row.shown)
            << static_cast<int>(row.scale) << " on " << row.size.x;
    }
}

TEST(GameViewBackground, FillsTheScreenAfterEveryResize) {
    HeadlessRun run;
    Camera& camera = TheStage().Root().AddChild("camera").Add<Camera>(Camera::Parts{});
    const Ref<GameViewBackground> background = GameViewBackgroundTemplate(TheStage().Root(), camera);
    const auto felt = std::make_shared<BackgroundOption>(*BackgroundOption::Find("felt_green"));
    felt->rotationMode = Option::BgRotationMode::RotateInLandscape;
    background->ChangeBackground(felt);
    const MeshRenderer& renderer = *background->GetNode().Get<MeshRenderer>();
    for (const Vec2 pixels : {Vec2{1080, 1920}, Vec2{1600, 900}, Vec2{700, 700}}) {
        run.Surface().size = {static_cast<int>(pixels.x), static_cast<int>(pixels.y)};
        run.StepSeconds(0.5);
        background->ReloadBackground();
        Vec3 corner = background->GetNode().ToWorldPoint(renderer.mesh->vertices[0]);
        EXPECT_NEAR(std::abs(corner.x), 10.0f * pixels.x / pixels.y, 0.01f) << pixels.x;
        EXPECT_NEAR(std::abs(corner.y), 10.0f, 0.01f) << pixels.x;
    }
}

TEST(BackgroundBorder, StretchesBetweenTheHandsAndReachesTheScreensEdge) {
    ResetStage();
    struct Case {
        Rect screen;
        Vec2 size;
        float turn;
    };
    for (const Case& row : {Case{{-5, -10, 10, 20}, {6, 5}, 0}, Case{{-12, -5, 24, 10}, {5, 6}, 270}}) {
        RectNode& node = TheStage().Root().AddRectChild("border");
        Image& image = node.Add<Image>(Image::Parts{});
        BackgroundBorder& border =
            node.Add<BackgroundBorder>(BackgroundBorder::Parts{.sprite = &image, .spriteBorderPixelDist = 300.0f});
        border.SetBackgroundBorderDimensions({.minimumBackgroundBorderScale = 1.0f}, row.screen, {-6, -4, 12, 8},
                                             {-6, -7, 12, 3}, {-6, 4, 12, 3});
        EXPECT_EQ(node.SizeDelta(), row.size);
        EXPECT_NEAR(node.LocalEuler().z, row.turn, 0.01f);
        EXPECT_EQ(node.LocalPosition().y, 0.0f);
    }
}

}  // namespace

}  // namespace Tessaron
