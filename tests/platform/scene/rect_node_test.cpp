#include "platform/scene/stage.h"
#include "readable.h"
#include "support/fresh_stage.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

class Rectangles : public FreshStage {
protected:
    Rectangles() {
        parent = &root.AddRectChild("parent");
        parent->SetSizeDelta({400, 200});
    }

    // Returns a rectangle relative to the parent's lower left corner.
    Rect InParent(const RectNode& argNode) {
        const Vec2 corner = argNode.WorldCorners()[0].XY() - parent->WorldCorners()[0].XY();
        return {corner.x, corner.y, argNode.Size().x, argNode.Size().y};
    }

    RectNode* parent;
};

TEST_F(Rectangles, FollowTheirAnchorsEvenInAHiddenParent) {
    struct Case {
        Vec2 anchorMin, anchorMax, pivot, position, sizeDelta;
        Rect before, after;
    };
    const Case cases[] = {
        {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {10, -5}, {100, 50}, {160, 70, 100, 50}, {260, 120, 100, 50}},
        {{0, 1}, {0, 1}, {0, 1}, {8, -8}, {100, 50}, {8, 142, 100, 50}, {8, 242, 100, 50}},
        {{0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 0}, {-20, -10}, {10, 5, 380, 190}, {10, 5, 580, 290}},
        {{0, 1}, {1, 1}, {0.5f, 1}, {0, -30}, {0, 60}, {0, 110, 400, 60}, {0, 210, 600, 60}},
        {{0.25f, 0}, {0.5f, 1}, {0, 0}, {0, 0}, {0, 0}, {100, 0, 100, 200}, {150, 0, 150, 300}},
        {{0, 0}, {1, 0}, {1, 0}, {-5, 0}, {-10, 20}, {5, 0, 390, 20}, {5, 0, 590, 20}},
    };
    for (const Case& row : cases) {
        parent->SetSizeDelta({400, 200});
        RectNode& node = parent->AddRectChild("node");
        node.SetAnchors(row.anchorMin, row.anchorMax);
        node.SetPivot(row.pivot);
        node.SetAnchoredPosition(row.position);
        node.SetSizeDelta(row.sizeDelta);
        EXPECT_EQ(InParent(node), row.before);
        parent->SetActive(false);
        parent->SetSizeDelta({600, 300});
        EXPECT_EQ(InParent(node), row.after);
        parent->SetActive(true);
    }
}

TEST_F(Rectangles, KeepTheOtherEdgeWhenOneIsSet) {
    RectNode& node = parent->AddRectChild("node");
    node.SetAnchors({0, 0}, {1, 1});
    node.SetPivot({0.2f, 0.7f});
    node.SetOffsetMin({10, 20});
    node.SetOffsetMax({-30, -40});
    EXPECT_EQ(InParent(node), (Rect{10, 20, 360, 140}));
    node.SetSize(Axis::Horizontal, 100);
    EXPECT_EQ(node.Size(), (Vec2{100, 140}));
    node.SetLocalPosition({0, 0, -3});
    EXPECT_EQ(node.WorldPoint({0.2f, 0.7f}), parent->Position() + Vec3(0, 0, -3));
}

TEST_F(Rectangles, AlignAPointToOneOfAnotherRectangle) {
    RectNode& other = root.AddRectChild("other");
    other.SetAnchoredPosition({1000, 0});
    other.SetLocalScale({2, 2, 1});
    RectNode& node = parent->AddRectChild("node");
    parent->SetLocalScale({-1, 1, 1});
    node.AlignTo({1, 0.5f}, other, {0, 0.5f});
    EXPECT_EQ(node.WorldPoint({1, 0.5f}), other.WorldPoint({0, 0.5f}));
    EXPECT_EQ(node.WorldPoint({1, 0.5f}), Vec3(900, 0, 0));
}

TEST_F(Rectangles, IncludeVisibleChildrenInTheirBounds) {
    RectNode& wide = parent->AddRectChild("wide");
    wide.SetSizeDelta({600, 10});
    RectNode& hidden = parent->AddRectChild("hidden");
    hidden.SetSizeDelta({5000, 5000});
    hidden.SetActive(false);
    EXPECT_EQ(parent->BoundsIn(*parent), (Rect{-300, -100, 600, 200}));
    parent->SetLocalScale({0.5f, 0.5f, 1});
    EXPECT_EQ(parent->BoundsIn(root), (Rect{-150, -50, 300, 100}));
}

struct SizeWatcher : Component {
    int changes = 0;
    void RectChanged() override { ++changes; }
};

TEST_F(Rectangles, ReportANewSizeToComponentsOncePerFrame) {
    RectNode& node = parent->AddRectChild("node");
    node.SetAnchors({0, 0}, {1, 1});
    SizeWatcher& watcher = node.Add<SizeWatcher>();
    const auto changesAfterFrame = [&] {
        TheStage().Layout();
        return std::exchange(watcher.changes, 0);
    };
    EXPECT_EQ(changesAfterFrame(), 1);
    EXPECT_EQ(changesAfterFrame(), 0);
    parent->SetSizeDelta({500, 200});
    parent->SetSizeDelta({500, 300});
    EXPECT_EQ(changesAfterFrame(), 1);
    parent->SetSizeDelta({1, 1});
    parent->SetSizeDelta({500, 300});
    EXPECT_EQ(changesAfterFrame(), 0);
    parent->SetActive(false);
    parent->SetSizeDelta({600, 300});
    EXPECT_EQ(changesAfterFrame(), 0);
    parent->SetActive(true);
    EXPECT_EQ(changesAfterFrame(), 1);
    watcher.SetEnabled(false);
    parent->SetSizeDelta({700, 300});
    EXPECT_EQ(changesAfterFrame(), 0);
    watcher.SetEnabled(true);
    EXPECT_EQ(changesAfterFrame(), 1);
}

}  // namespace

}  // namespace engine
