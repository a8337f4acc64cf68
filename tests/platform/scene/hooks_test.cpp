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
struct HookRecorder : Component {
    static inline std::string calls;
    using Function = std::function<void(HookRecorder&)>;

    explicit HookRecorder(std::string argName, Function argOnWake = {}, Function argOnEnable = {})
        : name(std::move(argName)), onWake(std::move(argOnWake)), onEnable(std::move(argOnEnable)) {}

    void Record(const char* argWhat, const Function& argFunction = {}) {
        calls += name + argWhat + " ";
        if (argFunction) argFunction(*this);
    }
    void Wake() override { Record(".wake", onWake); }
    void Enable() override { Record(".on", onEnable); }
    void Start() override { Record(".start"); }
    void Disable() override { Record(".off", onDisable); }
    void Destroyed() override { Record(".gone"); }
    void Update() override { Record(".update", onUpdate); }
    void UpdateEveryFrame() { SetUpdatesEnabled(true); }

    std::string name;
    Function onWake, onEnable, onDisable, onUpdate;
};

class ComponentHooks : public FreshStage {
protected:
    ComponentHooks() { HookRecorder::calls.clear(); }
    std::string TakeCalls() { return std::exchange(HookRecorder::calls, {}); }
};

TEST_F(ComponentHooks, WakeOnceAndAllBeforeAnyIsEnabled) {
    Node& top = root.AddChild("top");
    top.SetActive(false);
    top.Add<HookRecorder>("a");
    Node& child = top.AddChild("child");
    child.Add<HookRecorder>("b");
    HookRecorder& off = child.Add<HookRecorder>("c");
    off.SetEnabled(false);
    EXPECT_EQ(TakeCalls(), "");
    top.SetActive(true);
    EXPECT_EQ(TakeCalls(), "a.wake b.wake c.wake a.on b.on ");
    off.SetEnabled(true);
    TheStage().StartAndUpdate();
    EXPECT_EQ(TakeCalls(), "c.on a.start b.start c.start ");
    top.SetActive(false);
    top.SetActive(true);
    TheStage().StartAndUpdate();
    EXPECT_EQ(TakeCalls(), "a.off b.off c.off a.on b.on c.on ");
    top.Destroy();
    EXPECT_EQ(TakeCalls(), "a.off b.off c.off a.gone b.gone c.gone ");
}

TEST_F(ComponentHooks, RunInsideTheCallThatAddsToAnActiveNode) {
    root.AddChild("node").Add<HookRecorder>("a");
    EXPECT_EQ(TakeCalls(), "a.wake a.on ");
}

TEST_F(ComponentHooks, MayDestroyTheirOwnNodeAndOthersBeforeTheyWake) {
    Node& top = root.AddChild("top");
    top.SetActive(false);
    Ref<Node> first = &top.AddChild("first");
    Ref<Node> second = &top.AddChild("second");
    Ref<Node> third = &top.AddChild("third");
    const Ref<HookRecorder> selfish = &first->Add<HookRecorder>("a", [&](HookRecorder& argSelf) {
        second->Destroy();
        argSelf.GetNode().Destroy();
    });
    second->Add<HookRecorder>("b");
    third->Add<HookRecorder>("c");
    top.SetActive(true);
    EXPECT_EQ(TakeCalls(), "a.wake a.gone c.wake c.on ");
    EXPECT_FALSE(first);
    EXPECT_FALSE(second);
    EXPECT_FALSE(selfish);
    EXPECT_EQ(top.ChildCount(), 1);
    TheStage().FreeDestroyed();
    TheStage().StartAndUpdate();
    EXPECT_EQ(TakeCalls(), "c.start ");
}

TEST_F(ComponentHooks, MayHideTheTreeThatIsBeingShown) {
    Node& top = root.AddChild("top");
    top.SetActive(false);
    top.Add<HookRecorder>("a", nullptr, [&](HookRecorder&) { top.SetActive(false); });
    top.AddChild("child").Add<HookRecorder>("b");
    top.SetActive(true);
    EXPECT_EQ(TakeCalls(), "a.wake b.wake a.on a.off ");
    EXPECT_FALSE(top.IsActive());
}

TEST_F(ComponentHooks, MayDestroyTheParentOfTheNodeThatIsBeingDestroyed) {
    Node& top = root.AddChild("top");
    const Ref<Node> child = &top.AddChild("child");
    HookRecorder& recorder = child->Add<HookRecorder>("a");
    recorder.onDisable = [&](HookRecorder&) { top.Destroy(); };
    child->Destroy();
    EXPECT_EQ(TakeCalls(), "a.wake a.on a.off a.gone ");
    EXPECT_EQ(root.ChildCount(), 0);
    TheStage().FreeDestroyed();
}

TEST_F(ComponentHooks, AreLoggedIfTheyThrowAndTheNextOneRuns) {
    Node& top = root.AddChild("top");
    top.SetActive(false);
    top.Add<HookRecorder>("a", [](HookRecorder&) { throw std::runtime_error("no table"); });
    top.Add<HookRecorder>("b");
    expected_log::Expect("Exception in Wake on top: no table");
    top.SetActive(true);
    EXPECT_EQ(TakeCalls(), "a.wake b.wake a.on b.on ");
}

TEST_F(ComponentHooks, UpdateEveryFrameWhileEnabledAndAfterAllStarts) {
    HookRecorder& first = root.AddChild("first").Add<HookRecorder>("a");
    HookRecorder& second = root.AddChild("second").Add<HookRecorder>("b");
    first.UpdateEveryFrame();
    second.UpdateEveryFrame();
    first.onUpdate = [&](HookRecorder&) { second.GetNode().SetActive(false); };
    TakeCalls();
    TheStage().StartAndUpdate();
    EXPECT_EQ(TakeCalls(), "a.start b.start a.update b.off ");
    second.GetNode().SetActive(true);
    first.DestroyComponent();
    TheStage().FreeDestroyed();
    TakeCalls();
    TheStage().StartAndUpdate();
    EXPECT_EQ(TakeCalls(), "b.update ");
}

}  // namespace

}  // namespace engine
