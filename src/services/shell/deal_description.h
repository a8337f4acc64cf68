#pragma once

#include "platform/base/families.h"

#include <memory>

namespace QDZ {

// Which deal somebody wants to see on the table. A game that deals to order derives its own.
class QDZDealDescription {
public:
    virtual ~QDZDealDescription() = default;
    virtual std::shared_ptr<const QDZDealDescription> MergedWith(const QDZDealDescription& argOther) const = 0;  // both
};

}  // namespace QDZ
