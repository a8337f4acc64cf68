#include "platform/scene/stage.h"
#include "support/expected_log.h"
#include "support/fresh_stage.h"

#include <gtest/gtest.h>

#include <string>

namespace engine {

namespace {

void ExpectNear(Vec3 argActual, Vec3 argExpected) {
    EXPECT_NEAR(argActual.x, argExpected.x, 1e-3f);
    EXPECT_NEAR(argActual.y, argExpected.y, 1e-3f);
    EXPECT_NEAR(argActual.z, argExpected.z, 1e-3f);
}

class Nodes : public FreshStage {
protected:
    std::string ChildrenOf(const Node& argNode) {
        std::string names;
        for (const auto& child : argNode.Children()) names += child->Name();
        return names;
    }
};

TEST_F(Nodes, MoveToAClampedSiblingIndex) {
    struct Case {
        int from, to;
        const char* order;
    };
    for (const Case& row :
         {Case{0, 2, "bcad"}, Case{3, 1, "adbc"}, Case{1, 1, "abcd"}, Case{0, 9, "bcda"}, Case{2, -3, "cabd"}}) {
        Node& top = root.AddChild("top");
        for (const char* name : {"a", "b", "c", "d"}) top.AddChild(name);
        top.Child(row.from).SetSiblingIndex(row.to);
        EXPECT_EQ(ChildrenOf(top), row.order) << row.from << " to " << row.to;
    }
}

TEST_F(Nodes, KeepTheirWorldTransformInANewParentIfRequested) {
    Node& turned = root.AddChild("turned");
    turned.SetLocalPosition({10, 20, 3});
    turned.SetLocalEuler({0, 0, 90});
    turned.SetLocalScale({2, -2, 2});
    Node& node = root.AddChild("node");
    node.SetLocalPosition({5, 6, 7});
    node.SetLocalEuler({0, 0, 30});
    node.SetLocalScale({3, 3, 3});
    node.SetParent(turned);
    ExpectNear(node.Position(), {5, 6, 7});
    ExpectNear(node.Euler(), {0, 0, 30});
    node.SetParent(root, false);
    ExpectNear(node.Position(), node.LocalPosition());
    EXPECT_EQ(node.SiblingIndex(), 1);
    turned.SetParent(turned.AddChild("below"));
    EXPECT_EQ(ChildrenOf(root), "turnednode");
}

TEST_F(Nodes, FollowTheTransformsOfAllParents) {
    Node& top = root.AddChild("top");
    Node& leaf = top.AddChild("middle").AddChild("leaf");
    leaf.SetLocalPosition({1, 0, 0});
    ExpectNear(leaf.Position(), {1, 0, 0});
    top.SetLocalScale({-2, 1, 1});
    ExpectNear(leaf.Position(), {-2, 0, 0});
    ExpectNear(leaf.WorldScale(), {-2, 1, 1});
    top.SetLocalEuler({0, 0, 90});
    ExpectNear(leaf.Position(), {0, -2, 0});
    leaf.SetPosition({4, 5, 6});
    top.SetLocalPosition({1, 1, 1});
    ExpectNear(leaf.Position(), {5, 6, 7});
}

struct Named {
    virtual ~Named() = default;
};
struct Marker : Component, Named {};

TEST_F(Nodes, FindComponentsByInterfaceInChildOrder) {
    Marker& last = root.AddChild("b").AddChild("leaf").Add<Marker>();
    Node& hidden = root.AddChild("a");
    Marker& first = hidden.Add<Marker>();
    hidden.SetSiblingIndex(0);
    hidden.SetActive(false);
    EXPECT_EQ(root.GetInChildren<Named>(), &last);
    EXPECT_EQ(root.GetAllInChildren<Named>(true), (std::vector<Named*>{&first, &last}));
    EXPECT_EQ(last.GetNode().AddChild("deep").GetInParents<Named>(), &last);
    EXPECT_EQ(root.Find("b/leaf"), &last.GetNode());
    EXPECT_EQ(root.Find("b/none"), nullptr);
    first.DestroyComponent();
    EXPECT_EQ(root.GetAllInChildren<Named>(true).size(), 1u);
}

TEST_F(Nodes, LeaveTheTreeAtOnceWhenDestroyed) {
    const Ref<Node> node = &root.AddChild("node");
    const Ref<Marker> deep = &node->AddChild("deep").Add<Marker>();
    Node* raw = node.Get();
    node->Destroy();
    EXPECT_FALSE(node);
    EXPECT_FALSE(deep);
    EXPECT_EQ(root.ChildCount(), 0);
    EXPECT_EQ(raw->Name(), "node");  // still readable until the end of the frame
    raw->AddChild("late").Add<Marker>();
    raw->Destroy();
    TheStage().FreeDestroyed();
}

TEST_F(Nodes, ScenesLoadInTheNextFrameAndUnloadAtOnce) {
    std::string story;
    Stage& stage = TheStage();
    stage.RegisterScene("main", [&](Node& argRoot) {
        argRoot.AddChild("board").Add<Marker>();
        story += argRoot.GetInChildren<Marker>() ? "shown " : "built ";
    });
    stage.onSceneLoaded.Add([&](const std::string& argName) {
        story += argName;
        EXPECT_TRUE(stage.SceneRoot("main")->GetInChildren<Marker>());
    });
    stage.LoadScene("main");
    expected_log::Expect("There is no scene named attic");
    stage.LoadScene("attic");
    EXPECT_EQ(stage.SceneRoot("main"), nullptr);
    stage.BuildRequestedScenes();
    EXPECT_EQ(story, "built main");
    stage.UnloadScene("main");
    EXPECT_EQ(stage.SceneRoot("main"), nullptr);
    EXPECT_EQ(root.ChildCount(), 0);
}

}  // namespace

}  // namespace engine
