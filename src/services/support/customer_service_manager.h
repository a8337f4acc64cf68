#pragma once

#include "app/singleton.h"
#include "platform/base/callback.h"

#include <string>

namespace KRT {

// Lets players write to the makers and read their answers, as far as the menus know it.
class KRTCustomerServiceManager : public KRTSingletonManagerBehaviour<KRTCustomerServiceManager> {
public:
    virtual void IsCustomerServiceResponseWaiting(Callback<void(bool)> argOnAnswer) = 0;  // one that is not read yet
    virtual void ContactUs() = 0;
    virtual void ShowFaqs() = 0;
    virtual void ShowFaqPage(const std::string& argPublishId) = 0;
    virtual void ComposeCustomerServiceEmail() = 0;
};

}  // namespace KRT
