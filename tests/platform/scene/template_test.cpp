#include "platform/scene/template.h"
#include "readable.h"
#include "support/fresh_stage.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>

namespace engine {

namespace {

struct Titled {
    virtual ~Titled() = default;
    virtual std::string Title() const = 0;
};

struct Badge : Component {
    struct Parts {
        std::string text = {};
    };
    explicit Badge(const Parts& argParts) : parts(argParts) {}
    Parts parts;
};

struct Card : Component, Titled {
    struct Parts {
        Ref<Badge> badge;
        Ref<RectNode> panel = {};
    };
    explicit Card(const Parts& argParts) : parts(argParts) {}
    void Wake() override { seen = parts.badge->parts.text + parts.panel->Name(); }
    std::string Title() const override { return seen; }
    Parts parts;
    std::string seen;
};

Ref<Card> CardTemplate(Build argAt) {
    const Build root = argAt.Add("card", Center({300, 200}));
    const Build panel = root.Add("panel", Fill(20));
    const auto badge = panel.Put<Badge>("badge", Pinned(Pin::TopRight, {50, 50}, {10, 10}), {.text = "new "});
    return root.Attach<Card>({.badge = badge, .panel = panel});
}

class Templates : public FreshStage {};

TEST_F(Templates, WakeDuringInstantiateWithAllFieldsSet) {
    const Ref<Card> card = Template<Card>(CardTemplate).Instantiate(root);
    EXPECT_EQ(card->seen, "new panel");
    EXPECT_TRUE(card->IsActiveAndEnabled());
    EXPECT_EQ(root.ChildCount(), 1);
}

TEST_F(Templates, LeaveNothingBehindWhenTheyThrow) {
    const Template<Card> broken([](Build argAt) -> Ref<Card> {
        CardTemplate(argAt);
        throw std::runtime_error("no picture");
    });
    EXPECT_THROW(broken.Instantiate(root), std::runtime_error);
    EXPECT_EQ(root.ChildCount(), 0);
    EXPECT_TRUE(Template<Card>(CardTemplate).Instantiate(root)->IsActiveAndEnabled());
}

TEST_F(Templates, AreFoundByNameAndTypeOfTheirComponent) {
    templates::Register(Template<Card>("cards/new", CardTemplate));
    EXPECT_EQ(templates::Find<Titled>("cards/new").Instantiate(root)->Title(), "new panel");
    EXPECT_FALSE(templates::Find<Badge>("cards/new").Instantiate(root));
    EXPECT_EQ(root.ChildCount(), 1);
    EXPECT_FALSE(templates::Find<Card>("cards/old"));
}

TEST_F(Templates, PlaceRectanglesByPinsEdgesAndParts) {
    struct Case {
        Place place;
        Rect rect;
    };
    const Case cases[] = {
        {Fill(), {0, 0, 400, 200}},
        {Fill({.left = 10, .top = 50}), {10, 0, 390, 150}},
        {Center({100, 50}, {5, 0}), {155, 75, 100, 50}},
        {Pinned(Pin::TopRight, {100, 50}, {8, 16}), {292, 134, 100, 50}},
        {Pinned(Pin::Bottom, {100, 50}, {0, 16}), {150, 16, 100, 50}},
        {Strip(Edge::Top, 30, 5, 20), {20, 165, 360, 30}},
        {Strip(Edge::Left, 30, 5), {5, 0, 30, 200}},
        {Part({0.5f, 0, 0.5f, 1}), {200, 0, 200, 200}},
        {Pinned(Pin::TopLeft, {100, 50}).Pivoted({1, 0}), {0, 150, 100, 50}},
    };
    const Build top(root.AddRectChild("top"));
    top.GetRect().SetSizeDelta({400, 200});
    for (const Case& row : cases) {
        const RectNode& rect = top.Add("rect", row.place).GetRect();
        const Vec3 corner = rect.WorldCorners()[0] - top.GetRect().WorldCorners()[0];
        EXPECT_EQ((Rect{corner.x, corner.y, rect.Size().x, rect.Size().y}), row.rect);
    }
}

}  // namespace

}  // namespace engine
