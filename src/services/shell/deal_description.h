#pragma once

#include "platform/base/families.h"

#include <memory>

namespace QDZ {

// Describes the deal that a goal requires. Games that can deal on request derive their own class.
class QDZDealDescription {
public:
    virtual ~QDZDealDescription() = default;
    // Returns a description of a deal that fulfils both.
    virtual std::shared_ptr<const QDZDealDescription> MergedWith(const QDZDealDescription& argOther) const = 0;
};

}  // namespace QDZ
