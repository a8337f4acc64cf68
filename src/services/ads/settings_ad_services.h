#pragma once

#include "app/ad_services.h"
#include "platform/scene/component.h"

namespace KRT {

// Provides the remote parameters in a game without an ad manager: the settings named remote.NAME. They are available
// from the start.
class KRTSettingsAdServices : public Component, public KRTIAdServices {
public:
    std::string GetAdParamString(const std::string& argKey, const std::string& argDefault) const override;
    int GetAdParamInt(const std::string& argKey, int argDefault) const override;
    bool GetAdParamBool(const std::string& argKey, bool argDefault) const override;
    void RegisterOnAdParamsReadyCB(const Action& argCallback) override { argCallback(); }
    bool IsShowingAd() const override { return false; }
    std::string GetBVXID() override { return ""; }

protected:
    void Wake() override {
        if (!KRTIAdServices::instance) KRTIAdServices::instance = this;
    }
};

}  // namespace KRT
