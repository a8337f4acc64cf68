#include "services/shell/store_review.h"

#include "app/thread_manager.h"
#include "platform/device/bridge.h"

#include <memory>
#include <utility>

namespace KRT {

namespace {

class PhoneStoreReviews : public StoreReviewService {
public:
    void RequestFlow(Callback<void(const StoreReviewFlow&)> argDone) override {
        CallStore("requestFlow", "", [argDone](const StoreReviewFlow& argAnswer) { argDone(argAnswer); });
    }
    void LaunchFlow(const std::string& argInfo, Callback<void(const std::string&)> argDone) override {
        CallStore("launchFlow", argInfo, [argDone](const StoreReviewFlow& argAnswer) { argDone(argAnswer.error); });
    }

private:
    // Calls argDone only once, even if the store replies several times.
    static void CallStore(const char* argMethod, const std::string& argInfo,
                          Callback<void(const StoreReviewFlow&)> argDone) {
        const auto waiting = std::make_shared<Callback<void(const StoreReviewFlow&)>>(std::move(argDone));
        const auto listener = std::make_shared<BridgeObject>("StoreReviewListener");
        listener->On("onDone", [waiting](const BridgeArguments& argArguments) {
            const StoreReviewFlow answer{.info = argArguments.at(1).AsText(), .error = argArguments.at(0).AsText()};
            KRTThreadManager::ExecuteOnMainThread([waiting, answer] { std::exchange(*waiting, nullptr)(answer); });
            return BridgeValue();
        });
        try {
            bridge::CallStatic("StoreReviews", argMethod, {listener, argInfo});
        } catch (const BridgeFailure& failure) {
            std::exchange(*waiting, nullptr)({.error = failure.what()});
        }
    }
};

}  // namespace

StoreReviewService* StoreReviewService::OfPhone() {
    static PhoneStoreReviews reviews;
    return &reviews;
}

}  // namespace KRT
