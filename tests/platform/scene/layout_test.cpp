#include "platform/base/random.h"
#include "platform/scene/build.h"
#include "readable.h"
#include "support/fresh_stage.h"

#include <gtest/gtest.h>

#include <cmath>

namespace engine {

namespace {

// Has the size of a text with letters of 10 by 20 units, which wraps at the width of its rectangle.
class Words : public Component, public LayoutSource {
public:
    struct Parts {
        int letters = 0;
    };
    explicit Words(const Parts& argParts) : letters(argParts.letters) {}

    void SetLetters(int argLetters) {
        letters = argLetters;
        MarkForLayout();
    }
    LayoutSize Measure(Axis argAxis) const override {
        ++measured;
        const float length = static_cast<float>(letters) * 10;
        if (argAxis == Axis::Horizontal) return {10, length, 0};
        const float height = 20 * std::ceil(length / std::max(GetRect().Size().x, 10.0f));
        return {height, height, 0};
    }

    static inline int measured = 0;

private:
    int letters;
};

class Layouts : public FreshStage {
protected:
    Layouts() { Words::measured = 0; }

    // Returns a rectangle measured from the parent's upper left corner, with y downwards.
    static Rect Placed(const RectNode& argNode) {
        const RectNode& above = *argNode.ParentRect();
        const Vec2 corner = argNode.LocalPosition().XY() + Vec2{argNode.LocalRect().x, argNode.LocalRect().YMax()};
        return {corner.x - above.LocalRect().x, above.LocalRect().YMax() - corner.y, argNode.Size().x,
                argNode.Size().y};
    }

    Build top{root.AddRectChild("top")};
};

TEST_F(Layouts, ColumnTakesItsHeightFromTextsThatWrapInItsWidth) {
    const Build panel = top.Group(Flow::Column, "panel", Center(220), {.padding = {10, 10, 30, 5}, .spacing = 8});
    const Built<Words> title = panel.Put<Words>("title", Flowing(), {.letters = 6});
    const Built<Words> body = panel.Put<Words>("body", Flowing(), {.letters = 50});
    const Build picture = panel.Add("picture", Flowing(40, 40));
    EXPECT_EQ(Placed(title.GetRect()), (Rect{80, 30, 60, 20}));
    EXPECT_EQ(Placed(body.GetRect()), (Rect{10, 58, 200, 60}));
    EXPECT_EQ(Placed(picture.GetRect()), (Rect{90, 126, 40, 40}));
    EXPECT_EQ(panel.GetRect().Size(), (Vec2{220, 171}));
    body->SetLetters(20);
    EXPECT_EQ(panel.GetRect().Size(), (Vec2{220, 131}));
    title.GetNode().SetActive(false);
    EXPECT_EQ(Placed(picture.GetRect()), (Rect{90, 58, 40, 40}));
}

TEST_F(Layouts, RowAssignsMinimumThenPreferredThenFlexibleWidths) {
    struct Case {
        float width;
        Rect first, second, third;
    };
    const Case cases[] = {
        {150, {0, 0, 50, 10}, {50, 0, 50, 10}, {100, 0, 50, 10}},
        {200, {0, 0, 50, 10}, {50, 0, 75, 10}, {125, 0, 75, 10}},
        {250, {0, 0, 50, 10}, {50, 0, 100, 10}, {150, 0, 100, 10}},
        {350, {0, 0, 50, 10}, {50, 0, 125, 10}, {175, 0, 175, 10}},
    };
    const Build row = top.Group(Flow::Row, "row", Center({100, 10}));
    const LayoutElement::Parts layoutElement{.min = {50, 10}, .preferred = {100, 10}, .flexible = {1, 0}};
    const Build first = row.Add("first", Flowing(50, 10));
    const Build second = row.Add("second", Flowing(layoutElement));
    const Build third = row.Add("third", Flowing(layoutElement));
    third.GetNode().Get<LayoutElement>()->SetFlexible(Axis::Horizontal, 3);
    for (const Case& figures : cases) {
        row.GetRect().SetSize({figures.width, 10});
        EXPECT_EQ(Placed(first.GetRect()), figures.first) << figures.width;
        EXPECT_EQ(Placed(second.GetRect()), figures.second) << figures.width;
        EXPECT_EQ(Placed(third.GetRect()), figures.third) << figures.width;
    }
}

TEST_F(Layouts, FlowAlignsChildrenThatDoNotFillIt) {
    struct Case {
        FlowGroup::Parts parts;
        Rect first, second;
    };
    const Case cases[] = {
        {{.spacing = 10, .align = Pin::TopLeft}, {0, 0, 50, 20}, {0, 30, 30, 20}},
        {{.spacing = 10, .align = Pin::BottomRight}, {150, 50, 50, 20}, {170, 80, 30, 20}},
        {{.spacing = 10, .stretch = true}, {0, 25, 200, 20}, {0, 55, 200, 20}},
        {{.align = Pin::TopLeft, .share = true}, {0, 0, 50, 50}, {0, 50, 30, 50}},
        {{.align = Pin::TopLeft, .backwards = true}, {0, 20, 50, 20}, {0, 0, 30, 20}},
        {{.flow = Flow::Row, .align = Pin::Right}, {120, 40, 50, 20}, {170, 40, 30, 20}},
    };
    for (const Case& row : cases) {
        const Built<FlowGroup> group = top.Put<FlowGroup>("group", Center({200, 100}), row.parts);
        const Build first = group.Add("first", Flowing(50, 20));
        const Build second = group.Add("second", Flowing(30, 20));
        EXPECT_EQ(Placed(first.GetRect()), row.first);
        EXPECT_EQ(Placed(second.GetRect()), row.second);
    }
}

TEST_F(Layouts, GridWrapsAtItsWidth) {
    const Build grid = top.Grid("grid", Center(329), {.cell = {100, 50}, .spacing = {10, 5}, .padding = 5});
    std::vector<Build> cells;
    for (int i = 0; i < 7; ++i) cells.push_back(grid.Add("cell", Flowing()));
    EXPECT_EQ(Placed(cells[1].GetRect()), (Rect{115, 5, 100, 50}));
    EXPECT_EQ(Placed(cells[6].GetRect()), (Rect{5, 170, 100, 50}));
    EXPECT_EQ(grid.GetRect().Size().y, 225);
    grid.GetRect().SetSize(Axis::Horizontal, 330);
    EXPECT_EQ(Placed(cells[6].GetRect()), (Rect{5, 115, 100, 50}));
    EXPECT_EQ(grid.GetRect().Size().y, 170);
}

TEST_F(Layouts, HiddenTreeIsMeasuredOnlyWhenShownOrRead) {
    const Build screen = top.Add("screen").Hidden();
    const Build list = screen.Group(Flow::Column, "list", Center(100));
    const Built<Words> words = list.Put<Words>("words", Flowing(), {.letters = 10});
    TheStage().Layout();
    words->SetLetters(30);
    TheStage().Layout();
    EXPECT_EQ(Words::measured, 0);
    screen.GetNode().SetActive(true);
    EXPECT_EQ(list.GetRect().Size().y, 60);
    screen.GetNode().SetActive(false);
    words->SetLetters(10);
    EXPECT_EQ(list.GetRect().Size().y, 20);
}

TEST_F(Layouts, MeasureNothingIfNothingHasChanged) {
    const Build outer = top.Group(Flow::Column, "outer", Center(300));
    const Build inner = outer.Group(Flow::Row, "inner", Flowing());
    inner.Put<Words>("words", Flowing(), {.letters = 10});
    inner.Add("picture", Flowing(50, 50));
    TheStage().Layout();
    Words::measured = 0;
    TheStage().Layout();
    inner.GetRect().WorldCorners();
    EXPECT_EQ(Words::measured, 0);
    outer.GetRect().LayoutNow();
    EXPECT_GT(Words::measured, 0);
}

TEST_F(Layouts, UpdateGroupsInsideOfResizedNodes) {
    const Build outer = top.Group(Flow::Row, "outer", Center({300, 100}));
    const Build cell = outer.Add("cell", Flowing({.min = {0, 100}, .flexible = {1, 0}}));
    const Build inner = cell.Group(Flow::Row, "inner", Fill(10), {.align = Pin::Right});
    const Build leaf = inner.Add("leaf", Flowing(50, 50));
    EXPECT_EQ(Placed(leaf.GetRect()), (Rect{230, 15, 50, 50}));
    outer.GetRect().SetSize({400, 100});
    EXPECT_EQ(Placed(leaf.GetRect()), (Rect{330, 15, 50, 50}));
    outer.Add("more", Flowing(100, 10));
    EXPECT_EQ(Placed(leaf.GetRect()), (Rect{230, 15, 50, 50}));
}

// Two trees get the same changes. One is read after each change, so that it caches sizes and positions; the other one
// is read only at the end.
TEST_F(Layouts, DoNotDependOnHowOftenTheyAreRead) {
    using Tree = std::vector<RectNode*>;
    const auto change = [](Tree& argTree, int argDeed, int argAt, int argA, int argB) {
        RectNode& node = *argTree[static_cast<std::size_t>(argAt) % argTree.size()];
        const bool isPlaced = node.ParentRect() && node.ParentRect()->Get<FlowGroup>();
        const Vec2 pair{static_cast<float>(argA), static_cast<float>(argB)};
        switch (argDeed) {
            case 0:
                argTree.push_back(&node.AddRectChild("plain"));
                break;
            case 1:
                argTree.push_back(&node.AddRectChild("words"));
                argTree.back()->Add<Words>(Words::Parts{argA % 60});
                break;
            case 2:
                if (node.ChildCount() > 0 || node.Get<FlowGroup>()) break;
                node.Add<FlowGroup>(FlowGroup::Parts{
                    .flow = argA % 2 ? Flow::Row : Flow::Column, .padding = argB % 9, .stretch = argB % 2 == 0});
                break;
            case 3:
                node.SetSizeDelta(pair);
                break;
            case 4:
                if (!isPlaced) node.SetAnchors({}, pair / 1000);
                break;
            case 5:
                node.SetPivot(pair / 1000);
                break;
            case 6:
                node.SetActive(argA % 2 == 0);
                break;
            case 7:
                node.SetSiblingIndex(argA % 4);
                break;
            case 8:
                if (Words* words = node.Get<Words>()) words->SetLetters(argA % 80);
                break;
            case 9:
                if (!node.Get<ContentFit>()) node.Add<ContentFit>();
                break;
        }
    };
    for (std::uint64_t seed = 1; seed <= 200; ++seed) {
        Random random(seed);
        Tree often{&root.AddRectChild("often")}, once{&root.AddRectChild("once")};
        for (int step = 0; step < 50; ++step) {
            const int deed = random.NextInt(10), at = random.NextInt(1000), a = random.NextInt(1000),
                      b = random.NextInt(1000);
            change(often, deed, at, a, b);
            change(once, deed, at, a, b);
            often[static_cast<std::size_t>(b) % often.size()]->WorldCorners();
        }
        for (std::size_t i = 0; i < once.size(); ++i) {
            if (!once[i]->IsActive()) continue;
            EXPECT_LT((once[i]->WorldCorners()[0] - often[i]->WorldCorners()[0]).Length(), 0.05f)
                << "seed " << seed << ", node " << i;
            EXPECT_LT((once[i]->WorldCorners()[2] - often[i]->WorldCorners()[2]).Length(), 0.05f)
                << "seed " << seed << ", node " << i;
        }
        root.DestroyChildren();
        TheStage().FreeDestroyed();
    }
}

TEST_F(Layouts, AspectFitKeepsItsShapeWhileTheParentChanges) {
    using Mode = AspectFit::Mode;
    struct Case {
        Mode mode;
        Rect inWide, inTall;
    };
    const Case cases[] = {
        {Mode::FitInParent, {100, 0, 200, 100}, {0, 175, 100, 50}},
        {Mode::EnvelopParent, {0, -50, 400, 200}, {-350, 0, 800, 400}},
    };
    for (const Case& row : cases) {
        top.GetRect().SetSize({400, 100});
        const Built<AspectFit> fit =
            top.Put<AspectFit>("fit", Pinned(Pin::TopLeft, {10, 10}), {.mode = row.mode, .ratio = 2});
        EXPECT_EQ(Placed(fit.GetRect()), row.inWide);
        top.GetRect().SetSize({100, 400});
        EXPECT_EQ(Placed(fit.GetRect()), row.inTall);
    }
    const Built<AspectFit> high =
        top.Put<AspectFit>("high", Center({30, 1}), {.mode = Mode::WidthControlsHeight, .ratio = 0.5f});
    EXPECT_EQ(high.GetRect().Size(), (Vec2{30, 60}));
}

}  // namespace

}  // namespace engine
