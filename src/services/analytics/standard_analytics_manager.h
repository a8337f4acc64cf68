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

// Decides which services count what happens: each can be switched off from afar, which is remembered. A game derives
// its own manager, which adds what its events carry and tells of what its other managers do.
class QDZStandardAnalyticsManager : public KRTAnalyticsManager {
public:
    static QDZStandardAnalyticsManager* QdzInstance() {
        return dynamic_cast<QDZStandardAnalyticsManager*>(instance.Get());
    }

    QDZConversionValueAnalytics& ConversionAnalytics() { return *conversionAnalytics; }
    bool IsTreasureDataEnabled() const { return treasureData.isEnabled; }
    std::string TreasureDataSessionId() const;

    // A request that lets an advertiser know of this device; the text "device_id=device_id" in it is filled in.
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

    // One outside service: whether the makers want it, under which remote parameter and saved key, and who carries.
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

private:
    void CreateProviders();  // of all services that are wanted by now
    void CreateTreasureData();
    void HandleAdvertisingId();
    void HandleReady(const char* argService);
    void HandleAdParamsReady();
    void HandleDataDeleted();
    void HandleDailyAttribution();
    void TellTreasureDataId();

    std::unique_ptr<QDZConversionValueAnalytics> conversionAnalytics;
    std::set<std::string> awaited;  // services without which events wait
    Action onProvidersInitialized;
    std::vector<Callback<void(const std::string&)>> waitingOnTreasureDataId;
    std::array<bool, 7> dailyEventsSent{};
    bool wasBVIDEventSent = false;
    bool isAdvertisingIdKnown = false;
    mutable int eventSequence = 0;
};

}  // namespace QDZ
