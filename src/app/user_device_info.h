#pragma once

#include "app/analytics_event.h"
#include "platform/base/callback.h"

#include <string>

namespace KRT {

// By which names this device is known to outside services. The advertising id comes later, when first asked for;
// players may have none, which then reads as the id of zeros.
class KRTUserDeviceInfo {
public:
    KRTUserDeviceInfo() = delete;
    using IdCallback = Callback<void(const std::string&)>;

    // At once when the id is known, else once when it arrives.
    static void GetAdvertisingIdAsync(const IdCallback& argCallbackIDFA);
    static void RefreshAdvertisingIDAsync(const Action& argCB);  // asks anew; who waited before is forgotten

    // The answer, for everybody who waits; the id is kept even with an error. A later change tells nobody.
    static void HandleAdvertisingIdInitiallyFetched(const std::string& argAdvertisingID, bool argTrackingEnabled,
                                                    const std::string& argErrorMessage);
    static void SetAdvertisingID(const std::string& argAdvertisingID, bool argTrackingEnabled,
                                 const std::string& argErrorMessage);

    // Only once AdInfoReady; before that they log an error.
    static bool AdInfoReady();
    static std::string DeviceAdvertisingId();
    static bool DeviceLatEnabled();  // the player limits the tracking by ads

    static std::string GetAndroidID();

    // Every name that is known, for requests about the player's data.
    static void AddDeviceIdentifiersToDictionary(AnalyticsTexts& argDataDictionary);
};

}  // namespace KRT
