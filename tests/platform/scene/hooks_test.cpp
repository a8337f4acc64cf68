#include "platform/scene/stage.h"
#include "support/expected_log.h"
#include "support/fresh_stage.h"

#include <gtest/gtest.h>

#include <functional>
#include <stdexcept>
#include <string>

namespace engine {

namespace {

// Appends the calls of its hooks to one text, and runs the functions that a test has set for them.
struct Teller : Component {
    static inline std::string story;
    using Deed = std::function<void(Teller&)>;

    explicit Teller(std::string argName, Deed argOnWake = {}, Deed argOnEnable = {})
        : name(std::move(argName)), onWake(std::move(argOnWake)), onEnable(std::move(argOnEnable)) {}

    void Tell(const char* argWhat, const Deed& argDeed = {}) {
        story += name + argWhat + " ";
        if (argDeed) argDeed(*this);
    }
    void Wake() override { Tell(".wake", onWake); }
    void Enable() override { Tell(".on", onEnable); }
    void Start() override { Tell(".start"); }
    void Disable() override { Tell(".off", onDisable); }
    void Destroyed() override { Tell(".gone"); }
    void Update() override { Tell(".update", onUpdate); }
    void UpdateEveryFrame() { SetUpdatesEnabled(true); }

    std::string name;
    Deed onWake, onEnable, onDisable, onUpdate;
};

class ComponentHooks : public FreshStage {
protected:
    ComponentHooks() { Teller::story.clear(); }
    std::string Told() { return std::exchange(Teller::story, {}); }
};

TEST_F(ComponentHooks, WakeOnceAndAllBeforeAnyIsEnabled) {
    Node& top = root.AddChild("top");
    top.SetActive(false);
    top.Add<Teller>("a");
    Node& child = top.AddChild("child");
    child.Add<Teller>("b");
    Teller& off = child.Add<Teller>("c");
    off.SetEnabled(false);
    EXPECT_EQ(Told(), "");
    top.SetActive(true);
    EXPECT_EQ(Told(), "a.wake b.wake c.wake a.on b.on ");
    off.SetEnabled(true);
    TheStage().StartAndUpdate();
    EXPECT_EQ(Told(), "c.on a.start b.start c.start ");
    top.SetActive(false);
    top.SetActive(true);
    TheStage().StartAndUpdate();
    EXPECT_EQ(Told(), "a.off b.off c.off a.on b.on c.on ");
    top.Destroy();
    EXPECT_EQ(Told(), "a.off b.off c.off a.gone b.gone c.gone ");
}

TEST_F(ComponentHooks, RunInsideTheCallThatAddsToAnActiveNode) {
    root.AddChild("node").Add<Teller>("a");
    EXPECT_EQ(Told(), "a.wake a.on ");
}

TEST_F(ComponentHooks, MayDestroyTheirOwnNodeAndOthersBeforeTheyWake) {
    Node& top = root.AddChild("top");
    top.SetActive(false);
    Ref<Node> first = &top.AddChild("first");
    Ref<Node> second = &top.AddChild("second");
    Ref<Node> third = &top.AddChild("third");
    const Ref<Teller> selfish = &first->Add<Teller>("a", [&](Teller& argSelf) {
        second->Destroy();
        argSelf.GetNode().Destroy();
    });
    second->Add<Teller>("b");
    third->Add<Teller>("c");
    top.SetActive(true);
    EXPECT_EQ(Told(), "a.wake a.gone c.wake c.on ");
    EXPECT_FALSE(first);
    EXPECT_FALSE(second);
    EXPECT_FALSE(selfish);
    EXPECT_EQ(top.ChildCount(), 1);
    TheStage().FreeDestroyed();
    TheStage().StartAndUpdate();
    EXPECT_EQ(Told(), "c.start ");
}

TEST_F(ComponentHooks, MayHideTheTreeThatIsBeingShown) {
    Node& top = root.AddChild("top");
    top.SetActive(false);
    top.Add<Teller>("a", nullptr, [&](Teller&) { top.SetActive(false); });
    top.AddChild("child").Add<Teller>("b");
    top.SetActive(true);
    EXPECT_EQ(Told(), "a.wake b.wake a.on a.off ");
    EXPECT_FALSE(top.IsActive());
}

TEST_F(ComponentHooks, MayDestroyTheParentOfTheNodeThatIsBeingDestroyed) {
    Node& top = root.AddChild("top");
    const Ref<Node> child = &top.AddChild("child");
    Teller& teller = child->Add<Teller>("a");
    teller.onDisable = [&](Teller&) { top.Destroy(); };
    child->Destroy();
    EXPECT_EQ(Told(), "a.wake a.on a.off a.gone ");
    EXPECT_EQ(root.ChildCount(), 0);
    TheStage().FreeDestroyed();
}

TEST_F(ComponentHooks, AreLoggedIfTheyThrowAndTheNextOneRuns) {
    Node& top = root.AddChild("top");
    top.SetActive(false);
    top.Add<Teller>("a", [](Teller&) { throw std::runtime_error("no table"); });
    top.Add<Teller>("b");
    expected_log::Expect("Exception in Wake on top: no table");
    top.SetActive(true);
    EXPECT_EQ(Told(), "a.wake b.wake a.on b.on ");
}

TEST_F(ComponentHooks, UpdateEveryFrameWhileEnabledAndAfterAllStarts) {
    Teller& first = root.AddChild("first").Add<Teller>("a");
    Teller& second = root.AddChild("second").Add<Teller>("b");
    first.UpdateEveryFrame();
    second.UpdateEveryFrame();
    first.onUpdate = [&](Teller&) { second.GetNode().SetActive(false); };
    Told();
    TheStage().StartAndUpdate();
    EXPECT_EQ(Told(), "a.start b.start a.update b.off ");
    second.GetNode().SetActive(true);
    first.DestroyComponent();
    TheStage().FreeDestroyed();
    Told();
    TheStage().StartAndUpdate();
    EXPECT_EQ(Told(), "b.update ");
}

}  // namespace

}  // namespace engine
