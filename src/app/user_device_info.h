#pragma once

#include "app/analytics_event.h"
#include "platform/base/callback.h"

#include <string>

namespace KRT {

// The ids of this device for outside services. The advertising id is requested when it is first needed, and arrives
// later. It consists of zeros if the player has none.
class KRTUserDeviceInfo {
public:
    KRTUserDeviceInfo() = delete;
    using IdCallback = Callback<void(const std::string&)>;

    // Calls argCallbackIDFA at once if the id is known, otherwise once when it arrives.
    static void GetAdvertisingIdAsync(const IdCallback& argCallbackIDFA);
    static void RefreshAdvertisingIDAsync(const Action& argCB);  // requests it again and drops waiting callbacks

    // Called when the id has arrived. Calls all waiting callbacks. The id is used even if there is an error message.
    // SetAdvertisingID changes it later, without calling anything.
    static void HandleAdvertisingIdInitiallyFetched(const std::string& argAdvertisingID, bool argTrackingEnabled,
                                                    const std::string& argErrorMessage);
    static void SetAdvertisingID(const std::string& argAdvertisingID, bool argTrackingEnabled,
                                 const std::string& argErrorMessage);

    // The id and DeviceLatEnabled are available once AdInfoReady is true. Before that, they log an error.
    static bool AdInfoReady();
    static std::string DeviceAdvertisingId();
    static bool DeviceLatEnabled();  // the player has limited ad tracking

    static std::string GetAndroidID();

    // Adds all known ids, for requests about the player's data.
    static void AddDeviceIdentifiersToDictionary(AnalyticsParameters& argDataDictionary);
};

}  // namespace KRT
