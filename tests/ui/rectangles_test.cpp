#include "platform/draw/texture.h"
#include "support/expected_log.h"
#include "ui/aspect_ratio_lerped_value.h"
#include "ui/quad_mesh.h"
#include "ui/rect_functions.h"
#include "ui/rect_node_functions.h"
#include "ui/scroll_view_functions.h"
#include "ui/view_fixture.h"

namespace KRT {
namespace {

using namespace UIRectExtensions;

void ExpectNear(const Rect& argA, const Rect& argB, float argBy = 0.01f) {
    EXPECT_NEAR(argA.x, argB.x, argBy);
    EXPECT_NEAR(argA.y, argB.y, argBy);
    EXPECT_NEAR(argA.width, argB.width, argBy);
    EXPECT_NEAR(argA.height, argB.height, argBy);
}

TEST_F(ViewTest, ConvertsARectangleToScreenAndTable) {
    Camera& table = root.AddChild("tableCamera").Add<Camera>(Camera::Parts{.halfHeight = 7.0f, .isMain = true});
    table.GetNode().SetPosition({3.0f, -2.0f, -10.0f});
    RectNode& rect = ui->GetUiRoot().AddRectChild("rect");
    rect.SetAnchors({0.25f, 0.5f}, {0.5f, 1.0f});
    rect.SetSizeDelta({});

    for (const ScreenOrientation side : {ScreenOrientation::Portrait, ScreenOrientation::LandscapeLeft}) {
        Turn(side);
        const float width = static_cast<float>(TheScreen().Width()), height = static_cast<float>(TheScreen().Height());
        const Rect onScreen{width * 0.25f, height * 0.5f, width * 0.25f, height * 0.5f};
        ExpectNear(GetScreenSpaceRect(rect, ui->GetUiCamera()), onScreen);
        ExpectNear(GetScreenSpaceRect(rect, ui->GetUIRootCanvas(), ui->GetUiCamera()), onScreen);

        ExpectNear(GetScreenSpaceRect(rect), {width * -0.25f, height * -0.5f, width * 0.25f, height * 0.5f});

        const float tableWidth = 14.0f * width / height;
        ExpectNear(GetWorldSpaceRectRelativeToCamera(rect, ui->GetUiCamera(), table),
                   {3.0f - tableWidth * 0.25f, -2.0f, tableWidth * 0.25f, 7.0f});

        const Vec2 canvas = ui->GetCanvasSize();
        ExpectNear(GetCanvasSpaceRect(rect, true), {canvas.x * -0.25f, 0.0f, canvas.x * 0.25f, canvas.y * 0.5f});
        EXPECT_NEAR(GetCanvasSpaceRect(rect, false).y, canvas.y * -0.5f, 0.01f) << "measured from the top";
    }
}

TEST_F(ViewTest, AlignsTwoRectanglesByTheirPivots) {
    RectNode& target = ui->GetUiRoot().AddRectChild("target");
    target.SetAnchoredPosition({300.0f, -500.0f});
    target.SetSize({400.0f, 200.0f});
    RectNode& own = ui->GetUiRoot().AddRectChild("own");
    own.SetSize({80.0f, 60.0f});
    const Vec3 way = AlignToContainer(own, ui->GetUIRootCanvas(), ui->GetUiCamera(), target, PivotPreset::BottomLeft,
                                      PivotPreset::TopRight);
    own.SetPosition(own.Position() + way);
    EXPECT_NEAR(own.AnchoredPosition().x, 300.0f + 200.0f + 40.0f, 0.1f);
    EXPECT_NEAR(own.AnchoredPosition().y, -500.0f + 100.0f + 30.0f, 0.1f);
}

TEST_F(ViewTest, KeepsTheCornersOfARectangleWhenItsPivotChanges) {
    RectNode& rect = ui->GetUiRoot().AddRectChild("rect");
    rect.SetLocalEuler({0.0f, 0.0f, 30.0f});
    rect.SetLocalScale({2.0f, 1.0f, 1.0f});
    const auto corners = rect.WorldCorners();
    SetPivotAndKeepPosition(rect, {1.0f, 0.25f});
    for (std::size_t i = 0; i < corners.size(); ++i) {
        EXPECT_LT((rect.WorldCorners()[i] - corners[i]).Length(), 1e-3f);
    }
}

TEST_F(ViewTest, ScrollsUntilAnItemIsVisible) {
    const Build view = Build(ui->GetUiRoot()).Add("view", Center({500.0f, 1000.0f}));
    RectNode& content = view.GetRect().AddRectChild("content");
    content.SetAnchors({0.0f, 1.0f}, {1.0f, 1.0f});
    content.SetPivot({0.5f, 1.0f});
    content.SetSizeDelta({0.0f, 5000.0f});
    std::vector<RectNode*> items;
    for (int i = 0; i < 50; ++i) {
        items.push_back(&content.AddRectChild("item"));
        SetAnchor(*items.back(), AnchorPreset::TopCenter);
        items.back()->SetSize({400.0f, 100.0f});
        items.back()->SetAnchoredPosition({0.0f, -50.0f - 100.0f * static_cast<float>(i)});
    }
    ScrollView& scroll = *view.Attach<ScrollView>({.content = &content});

    struct Case {
        std::size_t item;
        bool center;
        float position;
    };
    for (const Case& row : {Case{0, false, 0.0f}, Case{20, false, 2000.0f}, Case{20, true, 1550.0f},
                            Case{0, true, 0.0f}, Case{49, false, 4000.0f}}) {
        const Vec2 position = ScrollViewExtensions::AutoPositionToItem(scroll, *items[row.item], {}, row.center);
        EXPECT_NEAR(position.y, row.position, 0.1f) << row.item;
        EXPECT_EQ(position.x, 0.0f);
        EXPECT_TRUE(ScrollViewExtensions::isItemVisible(scroll, *items[row.item]));
        EXPECT_FALSE(ScrollViewExtensions::isItemVisible(scroll, *items[row.item < 25 ? 49 : 0]));
    }

    scroll.SetVerticalPosition(1.2f);
    ScrollViewExtensions::ResetToTop(scroll);
    EXPECT_NEAR(scroll.VerticalPosition(), 1.2f, 0.001f) << "the list springs back by itself";
    scroll.SetVerticalPosition(0.3f);
    ScrollViewExtensions::ResetToTop(scroll);
    EXPECT_EQ(scroll.VerticalPosition(), 1.0f);

    expected_log::Expect("You can not auto position the scroll rect to itself!");
    EXPECT_EQ(ScrollViewExtensions::AutoPositionToItem(scroll, view.GetRect()), Vec2());
}

TEST(Rectangles, ContainTheirEdgesButDoNotIntersectAtThem) {
    const Rect rect{0.0f, 0.0f, 4.0f, 2.0f};
    EXPECT_TRUE(RectExtensions::Contains(rect, rect));
    EXPECT_FALSE(RectExtensions::Intersects(rect, {4.0f, 0.0f, 1.0f, 1.0f}));
    EXPECT_EQ(RectExtensions::Intersection(rect, {3.0f, -1.0f, 5.0f, 2.0f}), (Rect{3.0f, 0.0f, 1.0f, 1.0f}));
    EXPECT_EQ(RectExtensions::AspectRatio(rect), 2.0f);
    EXPECT_EQ(RectExtensions::AspectRatio({0.0f, 0.0f, 0.0f, 5.0f}), 0.0f);
    EXPECT_EQ(RectExtensions::GetPointOnPerimeterSegment(rect, 7.0f), Vec3(3.0f, 2.0f));
}

TEST(AspectRatioLerpedValue, IsInterpolatedBetweenTheGivenRatios) {
    const KRTAspectRatioLerpedValue value({{2.0f, 20.0f}, {1.5f, 10.0f}});
    struct Case {
        float ratio, value;
    };
    for (const Case& row : {Case{1.3f, 10.0f}, Case{1.75f, 15.0f}, Case{2.0f, 20.0f}, Case{2.4f, 20.0f}}) {
        EXPECT_FLOAT_EQ(value.GetValue(row.ratio), row.value);
    }
    EXPECT_FLOAT_EQ(value.GetValue(Rect{0.0f, 0.0f, 100.0f, 175.0f}), 15.0f);
    EXPECT_EQ(KRTAspectRatioLerpedValue({{1.5f, 10.0f}, {1.5f, 30.0f}}).GetValue(1.6f), 30.0f);
}

TEST(QuadMesh, IsCentredOnItsOffset) {
    Mesh mesh;
    KRTUtil::CreateSimpleQuadMesh(mesh, 2.0f, 1.0f, {0.5f, 0.0f, 0.5f, 1.0f});
    KRTUtil::SetQuadMeshSize(mesh, 2.0f, 1.0f, 10.0f, 0.0f);
    EXPECT_EQ(mesh.vertices, (std::vector<Vec3>{{9.0f, -0.5f}, {9.0f, 0.5f}, {11.0f, -0.5f}, {11.0f, 0.5f}}));
    EXPECT_EQ(mesh.uv, (std::vector<Vec2>{{0.5f, 0.0f}, {0.5f, 1.0f}, {1.0f, 0.0f}, {1.0f, 1.0f}}));
}

}  // namespace
}  // namespace KRT
