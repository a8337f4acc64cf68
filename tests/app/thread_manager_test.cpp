#include "app/thread_manager.h"

#include "support/expected_log.h"
#include "support/fresh_stage.h"

#include <thread>

namespace KRT {
namespace {

using ThreadManagerTest = FreshStage;

TEST_F(ThreadManagerTest, RunsCallbacksFromOtherThreadsInItsUpdate) {
    auto& threads = root.Add<KRTThreadManager>();
    std::string done;
    KRTThreadManager::ExecuteOnMainThread([&] { done += "at once, "; });
    KRTThreadManager::ExecuteOnMainThread(nullptr);
    std::thread([&] {
        KRTThreadManager::ExecuteOnMainThread([&] {
            done += "first, ";
            // Waits until another thread has added a callback, which must not cause a deadlock.
            std::thread([&] { KRTThreadManager::ExecuteOnMainThread([&] { done += "later"; }); }).join();
        });
        KRTThreadManager::ExecuteOnMainThread([] { throw std::runtime_error("deliberate"); });
        KRTThreadManager::ExecuteOnMainThread([&] { done += "third, "; });
    }).join();
    EXPECT_EQ(done, "at once, ");
    expected_log::Expect("Error when executing callback. Reason:\ndeliberate");
    threads.DoUpdate(KRTTimeVals::ZERO);
    EXPECT_EQ(done, "at once, first, third, ");
    threads.DoUpdate(KRTTimeVals::ZERO);
    EXPECT_EQ(done, "at once, first, third, later");
}

}  // namespace
}  // namespace KRT
