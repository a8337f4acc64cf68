#include "platform/scene/canvas.h"
#include "platform/device/profile.h"
#include "platform/device/screen.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas_group.h"
#include "platform/scene/stage.h"
#include "support/fresh_stage.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

void Show(int argWidth, int argHeight) {
    TheScreen().Show(ScreenOrientation::Portrait, argWidth, argHeight, DeviceProfile());
}

class Canvases : public FreshStage {
protected:
    Canvases() {
        Show(1080, 2160);
        Node& node = root.AddChild("camera");
        node.SetLocalPosition({100, 50, -20});
        camera = &node.Add<Camera>(Camera::Parts{.halfHeight = 5});
        canvas = &root.AddRectChild("canvas").Add<Canvas>(Canvas::Parts{.camera = camera, .planeDistance = 30});
    }

    Camera* camera;
    Canvas* canvas;
};

TEST_F(Canvases, FillTheirCamerasViewInEveryShapeOfTheWindow) {
    struct Case {
        int width, height;
        Vec2 size;
    };
    for (const Case& row :
         {Case{1080, 2160, {2048, 4096}}, Case{2048, 1536, {2730.6667f, 2048}}, Case{512, 512, {2048, 2048}}}) {
        Show(row.width, row.height);
        const RectNode& rect = canvas->GetRect();
        EXPECT_FLOAT_EQ(rect.Size().x, row.size.x);
        EXPECT_FLOAT_EQ(rect.Size().y, row.size.y);
        const Vec3 low = camera->WorldToScreen(rect.WorldCorners()[0]);
        const Vec3 high = camera->WorldToScreen(rect.WorldCorners()[2]);
        EXPECT_NEAR(low.x, 0, 0.01f);
        EXPECT_NEAR(low.y, 0, 0.01f);
        EXPECT_NEAR(high.x, row.width, 0.01f);
        EXPECT_NEAR(high.y, row.height, 0.01f);
        EXPECT_FLOAT_EQ(low.z, 30);
    }
}

TEST_F(Canvases, CamerasConvertPointsInBothDirections) {
    camera->GetNode().SetLocalEuler({0, 0, 90});
    const Vec3 corner = camera->ViewportToWorld({1, 1, 7});
    EXPECT_NEAR(corner.x, 95, 1e-3f);
    EXPECT_NEAR(corner.y, 52.5f, 1e-3f);
    EXPECT_NEAR(corner.z, -13, 1e-3f);
    const Vec3 back = camera->WorldToScreen(camera->ScreenToWorld({123, 456, 7}));
    EXPECT_NEAR(back.x, 123, 0.01f);
    EXPECT_NEAR(back.y, 456, 0.01f);
}

TEST_F(Canvases, AreListedInTheOrderOfDrawing) {
    Camera& overlay = root.AddChild("overlay").Add<Camera>(Camera::Parts{.order = -1});
    Node& node = root.AddRectChild("back");
    Canvas& back = node.Add<Canvas>(Canvas::Parts{.camera = camera, .order = -3});
    Canvas& behind = root.AddRectChild("behind").Add<Canvas>(Canvas::Parts{.camera = &overlay, .order = 9});
    EXPECT_EQ(TheStage().Canvases(), (std::vector<Canvas*>{&behind, &back, canvas}));
    EXPECT_EQ(TheStage().Cameras(), (std::vector<Camera*>{&overlay, camera}));
    node.Destroy();
    EXPECT_EQ(TheStage().Canvases(), (std::vector<Canvas*>{&behind, canvas}));
}

struct GroupWatcher : Component {
    int changes = 0;
    void GroupChanged() override { ++changes; }
};

TEST_F(Canvases, GroupsMultiplyTheirAlphaUnlessOneIgnoresItsParents) {
    Node& top = canvas->GetNode().AddChild("top");
    Node& middle = top.AddChild("middle");
    Node& leaf = middle.AddChild("leaf");
    GroupWatcher& watcher = leaf.Add<GroupWatcher>();
    CanvasGroup& upper = top.Add<CanvasGroup>(CanvasGroup::Parts{.alpha = 0.5f, .interactable = false});
    CanvasGroup& lower = middle.Add<CanvasGroup>(CanvasGroup::Parts{.alpha = 0.5f});
    EXPECT_EQ(CanvasGroup::AlphaAt(leaf), 0.25f);
    EXPECT_FALSE(CanvasGroup::IsInteractableAt(leaf));
    lower.SetIgnoresParents(true);
    EXPECT_EQ(CanvasGroup::AlphaAt(leaf), 0.5f);
    EXPECT_TRUE(CanvasGroup::IsInteractableAt(leaf));
    watcher.changes = 0;
    upper.SetAlpha(0.7f);
    upper.SetAlpha(0.7f);
    EXPECT_EQ(watcher.changes, 1);
}

}  // namespace

}  // namespace engine
