#include "app/debug_exception_notifier.h"
#include "app/social_manager.h"
#include "support/expected_log.h"
#include "support/fresh_stage.h"

namespace KRT {
namespace {

using SingletonTest = FreshStage;

TEST_F(SingletonTest, IsTheFirstInstanceUntilItIsDestroyed) {
    Node& node = root.AddChild("first");
    const KRTSocialManager* first = &node.Add<KRTSocialManager>();
    expected_log::Expect("Singleton object already exists!");
    root.Add<KRTSocialManager>();
    EXPECT_EQ(KRTSocialManager::instance, first);
    node.Destroy();
    EXPECT_FALSE(KRTSocialManager::instance);
}

TEST_F(SingletonTest, RemovesTheExceptionNotifierInTheReleasedGame) {
    const Ref<Node> node = &root.AddChild("exceptions");
    node->Add<KRTDebugExceptionNotifier>();
    EXPECT_FALSE(KRTDebugExceptionNotifier::instance);
    EXPECT_FALSE(node);
}

}  // namespace
}  // namespace KRT
