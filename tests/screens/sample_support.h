#pragma once

#include "services/support/customer_service_manager.h"

#include <string>

namespace QDZ {

// Makers who may have answered, and what the player opens of them.
class SampleSupport : public KRTCustomerServiceManager {
public:
    explicit SampleSupport(bool argHasAnswered) : hasAnswered(argHasAnswered) {}

    void IsCustomerServiceResponseWaiting(Callback<void(bool)> argOnAnswer) override { argOnAnswer(hasAnswered); }
    void ContactUs() override { opened += "talk "; }
    void ShowFaqs() override { opened += "questions "; }
    void ShowFaqPage(const std::string& argPublishId) override { opened += argPublishId + " "; }
    void ComposeCustomerServiceEmail() override { opened += "letter "; }

    void DoFirstUpdate() override {}
    void DoUpdate(KRTTimeVals) override {}
    void LoadMyData(KRTIStorageReader&) override {}
    void SaveMyData(KRTIStorageWriter&) override {}

    bool hasAnswered;
    std::string opened;
};

}  // namespace QDZ
