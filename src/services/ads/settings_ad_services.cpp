#include "services/ads/settings_ad_services.h"

#include "platform/files/settings.h"

namespace KRT {

namespace {

// A setting without a value stands for none.
std::string Name(const std::string& argKey) {
    return "remote." + argKey;
}
bool IsSet(const std::string& argKey) {
    return !TheSettings().Text(Name(argKey)).empty();
}

}  // namespace

std::string KRTSettingsAdServices::GetAdParamString(const std::string& argKey, const std::string& argDefault) const {
    return IsSet(argKey) ? TheSettings().Text(Name(argKey)) : argDefault;
}

int KRTSettingsAdServices::GetAdParamInt(const std::string& argKey, int argDefault) const {
    return IsSet(argKey) ? TheSettings().Int(Name(argKey), argDefault) : argDefault;
}

bool KRTSettingsAdServices::GetAdParamBool(const std::string& argKey, bool argDefault) const {
    return IsSet(argKey) ? TheSettings().Flag(Name(argKey), argDefault) : argDefault;
}

}  // namespace KRT
