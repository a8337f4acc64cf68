#pragma once

#include "platform/base/callback.h"

#include <string>

namespace KRT {

// The store's leave to ask for a rating, or why it gives none.
struct StoreReviewFlow {
    std::string info = {};
    std::string error = {};  // empty when all is well
};

// The store's own way of asking for a rating. Each step answers once, later or at once, on the main thread.
class StoreReviewService {
public:
    static inline StoreReviewService* instance = nullptr;  // null on a device without a store
    static StoreReviewService* OfPhone();

    virtual ~StoreReviewService() = default;
    virtual void RequestFlow(Callback<void(const StoreReviewFlow&)> argDone) = 0;
    virtual void LaunchFlow(const std::string& argInfo,
                            Callback<void(const std::string&)> argDone) = 0;  // told the error
};

}  // namespace KRT
