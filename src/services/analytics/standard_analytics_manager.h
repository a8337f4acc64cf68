#pragma once

#include "services/analytics/conversion_values.h"
#include "services/analytics/providers.h"
#include "services/analytics/treasure_data_provider.h"

#include <array>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace QDZ {

// Creates the analytics services. Each can be disabled by a remote parameter, whose last value is saved. Games derive
// their own manager, which adds parameters to events and logs what the other managers do.
class QDZStandardAnalyticsManager : public KRTAnalyticsManager {
public:
    static QDZStandardAnalyticsManager* QdzInstance() {
        return dynamic_cast<QDZStandardAnalyticsManager*>(instance.Get());
    }

    QDZConversionValueAnalytics& ConversionAnalytics() { return *conversionAnalytics; }
    bool IsTreasureDataEnabled() const { return treasureData.isEnabled; }
    std::string TreasureDataSessionId() const;

    // Sends a request that reports this device to an advertiser. The text "device_id=device_id" in argUrl is replaced
    // by the device's advertising id, if that is available and the player does not limit ad tracking.
    static void TriggerAttributionUrl(std::string argUrl);

    std::string TreasureDataUuid() const override;
    void GetTreasureDataUdidAsync(Callback<void(const std::string&)> argCallback) override;
    void OnAppPause() override;
    void OnAppResume() override;
    void PopulateAllTreasureDataParameters(Json& argParameters) const override;

    void DoFirstUpdate() override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

protected:
    virtual void RegisterGameSystemAnalytics() = 0;
    virtual std::unique_ptr<QDZConversionValueAnalytics> CreateConversionAnalytics() const {
        return std::make_unique<QDZConversionValueAnalytics>();
    }

    void RegisterInstance() override;
    void InitializeProviders(Action argOnInitialized) override;

    // One service: the remote parameter and the saved key of its switch, whether it is enabled, and its provider.
    template <typename Provider>
    struct Service {
        const char* remoteSwitch;
        const char* savedKey;
        bool isEnabled = true;
        std::unique_ptr<Provider> provider = nullptr;
    };
    Service<KRTFlurryAnalyticsProvider> flurry{"flurryEnabled", "FlurryDataEnabled"};
    Service<KRTFirebaseAnalyticsProvider> firebase{"firebaseAnalytics", "FirebaseAnalyticsEnabled"};
    Service<KRTAppsFlyerProvider> appsFlyer{"appsflyer", "AppsFlyerEnabled"};
    Service<KRTTreasureDataAnalyticsProvider> treasureData{"treasuredata", "TreasureDataEnabled"};

    // An event that is logged if the game is started exactly dayQty days after its installation.
    struct DailyAttribution {
        const char* eventName;
        int dayQty;
        bool hasBeenSent = false;

        std::string ToString() const;  // for logs
    };
    // Saves refer to these events by index, so their order must not change.
    std::array<DailyAttribution, 7> dailyEvents{{{"FirstDay", 1},
                                                 {"SeventhDay", 7},
                                                 {"FourteenthDay", 14},
                                                 {"ThirtyDay", 30},
                                                 {"ThirdDay", 3},
                                                 {"FifthDay", 5},
                                                 {"TenthDay", 10}}};

private:
    void CreateProviders();  // creates the missing providers of enabled services
    void CreateTreasureData();
    void HandleAdvertisingId();
    void HandleReady(const char* argService);
    void HandleAdParamsReady();
    void HandleDataDeleted();
    void HandleDailyAttribution();
    void ReportTreasureDataId();

    std::unique_ptr<QDZConversionValueAnalytics> conversionAnalytics;
    std::set<std::string> awaited;  // events are queued until these services are ready
    Action onProvidersInitialized;
    std::vector<Callback<void(const std::string&)>> waitingOnTreasureDataId;
    bool wasBVIDEventSent = false;
    bool isAdvertisingIdKnown = false;
    mutable int eventSequence = 0;
};

}  // namespace QDZ
