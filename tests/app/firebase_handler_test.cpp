#include "app/firebase_handler.h"

#include "app/thread_manager.h"
#include "support/expected_log.h"
#include "support/fresh_stage.h"

#include <thread>

namespace KRT {
namespace {

struct Sdk : FirebaseSdk {
    void CheckAndFixDependencies(std::function<void(const std::string&)> argDone) override {
        if (!isThere) throw std::runtime_error("deliberate");
        std::thread([&] { argDone(missing); }).join();
    }
    bool isThere = true;
    std::string missing;
};

using FirebaseHandlerTest = FreshStage;

TEST_F(FirebaseHandlerTest, ReportsOnTheMainThreadThatFirebaseIsReady) {
    auto& threads = root.Add<KRTThreadManager>();
    Sdk sdk;
    KRTFirebaseHandler::SetSdk(&sdk);
    int told = 0;
    KRTFirebaseHandler::AddOnFirebaseInitializedListener([&] { ++told; });
    const auto initialize = [&] {
        KRTFirebaseHandler::Initialize();
        threads.DoUpdate(KRTTimeVals::ZERO);
        return KRTFirebaseHandler::IsFirebaseInitialized();
    };
    sdk.missing = "UnavailableUpdating";
    expected_log::Expect("Could not resolve all Firebase dependencies: UnavailableUpdating");
    EXPECT_FALSE(initialize());
    sdk.isThere = false;
    expected_log::Expect("[FirebaseApp] Could not initialize.");
    EXPECT_FALSE(initialize());
    EXPECT_EQ(told, 0);
    sdk = Sdk();
    EXPECT_TRUE(initialize());
    EXPECT_EQ(told, 1);
    KRTFirebaseHandler::SetSdk(nullptr);
}

}  // namespace
}  // namespace KRT
