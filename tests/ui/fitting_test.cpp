#include "support/expected_log.h"
#include "ui/dynamic_grid.h"
#include "ui/kit_controls.h"
#include "ui/safe_area.h"
#include "ui/screen_fitting.h"
#include "ui/view_fixture.h"

namespace KRT {
namespace {

using Edge4 = KRTSafeAreaEdges;

TEST_F(ViewTest, PadsLayoutGroupsForTheSafeArea) {
    const Build list = Build(ui->GetUiRoot()).Group(Flow::Column, "list", Fill(), {.padding = Padding(10)});
    const auto padding = list.Attach<KRTSafeAreaPadding>({.paddingOptions = Edge4::Top | Edge4::Left});
    const auto* group = list.GetNode().Get<LayoutGroup>();
    EXPECT_EQ(group->GetPadding(), Padding(10, 10, 260, 10));
    Turn(ScreenOrientation::LandscapeLeft);  // the notch is on the left now
    Step();
    EXPECT_EQ(group->GetPadding(), Padding(260, 10, 10, 10));
    padding->SetEnabled(false);
    EXPECT_EQ(group->GetPadding(), Padding(10));

    expected_log::Expect("No layout group attached to object alone, unable to adjust padding");
    Build(ui->GetUiRoot()).Add("alone").Attach<KRTSafeAreaPadding>(KRTSafeAreaPadding::Parts{});
}

TEST_F(ViewTest, OffsetsEdgesForTheSafeArea) {
    const float height = ui->GetCanvasSize().y;
    struct Case {
        KRTSafeAreaOffset::Parts parts;
        Place place;
        float top;  // expected distance of the upper edge from that of the canvas
    };
    const Case cases[] = {
        {{.offsetOptions = Edge4::Top}, Fill({.top = 40}), 290.3f},
        {{.offsetOptions = Edge4::Bottom}, Fill({.top = 40}), 40.0f},
        {{.invertOffset = Edge4::Top}, Fill(), -250.3f},
        // This strip begins 100 below the upper edge, so only the rest of the margin overlaps it.
        {{.useOverlapMode = true}, Part({0.0f, 0.0f, 1.0f, 1.0f - 100.0f / height}), 250.3f},
        {{.useOverlapMode = true}, Part({0.0f, 0.0f, 1.0f, 0.5f}), height / 2.0f},
    };
    for (const Case& row : cases) {
        const Build box = Build(ui->GetUiRoot()).Add("box", row.place);
        const Vec2 start = box.GetRect().OffsetMax();
        const auto offset = box.Attach<KRTSafeAreaOffset>(row.parts);
        const Vec3 upper = ui->GetUiRoot().ToLocalPoint(box.GetRect().WorldPoint({0.5f, 1.0f}));
        EXPECT_NEAR(height / 2.0f - upper.y, row.top, 0.1f);
        offset->SetEnabled(false);
        EXPECT_EQ(box.GetRect().OffsetMax(), start);
    }
}

TEST_F(ViewTest, KeepsAPanelOnTheScreenBelowItsCloseButton) {
    const KRTLayout upright{.device = KRTLayout::Phone, .orientation = KRTLayout::Portrait};
    const Build screen = Build(ui->GetUiRoot()).Add("popup");
    const Build panel = kit::PopupPanel(screen, upright, {1830.0f, 1840.0f}, -96.0f);
    const auto disc = kit::CornerCloseButton(screen, upright);
    const Build notice = Build(ui->GetUiRoot()).Add("notice");
    const Build longOne = kit::PopupPanel(notice, upright);
    longOne.Add("text", Flowing(1000.0f, 2600.0f));
    for (const int height : {1160, 1300, 2340}) {
        SCOPED_TRACE(height);
        TheScreen().Show(ScreenOrientation::Portrait, 960, height, DeviceProfile());
        Step(0.05f, 2);
        EXPECT_LE(panel.GetRect().WorldPoint({0.5f, 1.0f}).y, disc.GetRect().WorldPoint({0.5f, 0.0f}).y);
        EXPECT_GE(panel.GetRect().WorldPoint({0.5f, 0.0f}).y, screen.GetRect().WorldPoint({0.5f, 0.0f}).y);
        EXPECT_LE(longOne.GetRect().WorldPoint({0.5f, 1.0f}).y, notice.GetRect().WorldPoint({0.5f, 1.0f}).y);
        EXPECT_GE(longOne.GetRect().WorldPoint({0.5f, 0.0f}).y, notice.GetRect().WorldPoint({0.5f, 0.0f}).y);
    }
}

TEST_F(ViewTest, DividesAGridIntoEqualCells) {
    using Grid = KRTDynamicGridGroupLayout;
    struct Case {
        Grid::Parts parts;
        int children;
        Vec2 cell;
        Vec2 last;  // upper left corner of the last child, relative to that of the grid
    };
    const Case cases[] = {
        {{.spacing = {10, 20}}, 7, {327, 187}, {0, 414}},
        {{.startCorner = Grid::Corner::UpperRight, .spacing = {10, 20}}, 7, {327, 187}, {674, 414}},
        {{.startCorner = Grid::Corner::LowerLeft, .spacing = {10, 20}}, 7, {327, 187}, {0, 0}},
        {{}, 2, {500, 600}, {500, 0}},
        {{.rowConstraint = 2, .columnConstraint = 0}, 5, {334, 300}, {668, 0}},
        {{.rowConstraint = 0, .columnConstraint = 0}, 0, {0, 0}, {}},
    };
    for (const Case& row : cases) {
        const Build box = Build(ui->GetUiRoot()).Add("grid", Center({1000, 600}));
        const auto grid = box.Attach<Grid>(row.parts);
        Ref<RectNode> last;
        for (int i = 0; i < row.children; ++i) last = box.Add("cell");
        box.GetRect().LayoutNow();
        EXPECT_EQ(grid->CalculateCellSize(), row.cell) << row.children;
        if (!last) continue;
        EXPECT_EQ(last->Size(), row.cell);
        const Vec3 corner = box.GetRect().ToLocalPoint(last->WorldPoint({0.0f, 1.0f}));
        EXPECT_NEAR(corner.x + 500.0f, row.last.x, 0.01f);
        EXPECT_NEAR(300.0f - corner.y, row.last.y, 0.01f);
    }
}

TEST_F(ViewTest, ScalesContentToTheAvailableRoom) {
    const Build slot = Build(ui->GetUiRoot()).Add("slot", Center({300, 150}));
    struct Case {
        Vec2 content;
        float scale;
    };
    for (const Case& row : {Case{{200, 50}, 1.5f}, Case{{100, 100}, 1.5f}, Case{{50, 200}, 0.75f}}) {
        const Build content = slot.Add("content", Center(row.content));
        content.Attach<KRTAspectRatioScaler>();
        Step();
        EXPECT_FLOAT_EQ(content.GetNode().LocalScale().x, row.scale) << row.content.x;
    }

    for (const auto& [uniform, expected] : {std::pair(false, Vec3(3, 1.5f, 1)), std::pair(true, Vec3(1.5f, 1.5f, 1))}) {
        const Build object = slot.Add("object");
        object.Attach<KRTRectScaledWorldSpaceObject>({.forceUniformScale = uniform});
        Step();
        EXPECT_EQ(object.GetNode().LocalScale(), expected);
    }
}

TEST_F(ViewTest, ChangesAnchorsWithTheOrientation) {
    const Build canvas(ui->GetUiRoot());
    const auto turn = canvas.Attach<KRTOrientationChangeEvent>({.mainCamera = &ui->GetUiCamera()});
    const Build box = canvas.Add("box");
    box.Attach<KRTOrientationAnchors>(
        {.portrait = {{0, 0}, {1, 0.5f}}, .landscape = {{0, 0}, {0.5f, 1}}, .orientationReference = turn});
    Step();
    EXPECT_EQ(box.GetRect().AnchorMax(), Vec2(1, 0.5f));
    Turn(ScreenOrientation::LandscapeLeft);
    Step();
    EXPECT_EQ(box.GetRect().AnchorMax(), Vec2(0.5f, 1));
}

}  // namespace
}  // namespace KRT
