#pragma once

#include "app/singleton.h"

#include <string>

namespace QDZ {

// Recommends the makers' other games, as far as the application manager knows it.
class QDZCrossPromoManager : public KRTSingletonManagerBehaviour<QDZCrossPromoManager> {
public:
    virtual void Initialize(const std::string& argDeviceId) = 0;
    virtual bool IsCpxBurstConfigured() const = 0;
    virtual bool DisplayBurstPromotionForDate(DateTime argDate) = 0;  // false when there is none to show
};

}  // namespace QDZ
