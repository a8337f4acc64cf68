#include "services/ads/settings_ad_services.h"

#include "platform/files/settings.h"

namespace KRT {

std::string KRTSettingsAdServices::GetAdParamString(const std::string& argKey, const std::string& argDefault) const {
    return TheSettings().Text("remote." + argKey, argDefault);
}

int KRTSettingsAdServices::GetAdParamInt(const std::string& argKey, int argDefault) const {
    return TheSettings().Int("remote." + argKey, argDefault);
}

bool KRTSettingsAdServices::GetAdParamBool(const std::string& argKey, bool argDefault) const {
    return TheSettings().Flag("remote." + argKey, argDefault);
}

}  // namespace KRT
