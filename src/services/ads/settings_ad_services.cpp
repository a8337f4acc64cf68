#include "services/ads/settings_ad_services.h"

#include "platform/phone/phone.h"

namespace KRT {

namespace {

std::string Name(const std::string& argKey) {
    return phone::kRemoteParameters.Name(argKey);
}

}  // namespace

std::string KRTSettingsAdServices::GetAdParamString(const std::string& argKey, const std::string& argDefault) const {
    const std::string text = TheSettings().Text(Name(argKey));
    return text.empty() ? argDefault : text;
}

int KRTSettingsAdServices::GetAdParamInt(const std::string& argKey, int argDefault) const {
    return TheSettings().Int(Name(argKey), argDefault);
}

bool KRTSettingsAdServices::GetAdParamBool(const std::string& argKey, bool argDefault) const {
    return TheSettings().Flag(Name(argKey), argDefault);
}

}  // namespace KRT
