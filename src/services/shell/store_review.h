#pragma once

#include "platform/base/callback.h"

#include <string>

namespace KRT {

// The store's permission to ask for a rating, or an error.
struct StoreReviewFlow {
    std::string info = {};
    std::string error = {};  // empty on success
};

// The store's own dialog that asks for a rating. Each function calls argDone once on the main thread, at once or later.
class StoreReviewService {
public:
    static inline StoreReviewService* instance = nullptr;  // null on a device without a store
    static StoreReviewService* OfPhone();

    virtual ~StoreReviewService() = default;
    virtual void RequestFlow(Callback<void(const StoreReviewFlow&)> argDone) = 0;
    virtual void LaunchFlow(const std::string& argInfo,
                            Callback<void(const std::string&)> argDone) = 0;  // called with the error
};

}  // namespace KRT
