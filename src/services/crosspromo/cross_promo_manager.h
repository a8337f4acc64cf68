#pragma once

#include "app/analytics_event.h"
#include "app/singleton.h"
#include "foundation/event.h"
#include "platform/base/vectors.h"
#include "platform/files/files.h"
#include "services/crosspromo/promotions.h"
#include "services/net/web_image_cache.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace KRT {
class KRTRESTResponse;
}

namespace QDZ {

// Recommends the makers' other games. Their servers say which ones; the last answer is kept, so that the games are
// there at the next start, also without a network. Three places show them: a message box now and then (the burst), the
// tray over the toolbar, and a strip below results. A button of the last two asks by its tag for the game that it
// stands for.
class QDZCrossPromoManager : public KRTSingletonManagerBehaviour<QDZCrossPromoManager> {
public:
    struct ImageSizes {  // what the servers are asked for, in pixels
        Vec2 tray, results, burst;
    };
    // A tray's buttons ask by these, which a strip of results begins with "results-".
    static constexpr int kButtonsInTray = 7;
    static std::string TagOfButton(int argIndex) { return "games-" + std::to_string(argIndex + 1); }

    struct Settings {
        ImageSizes phone{{160.0f, 160.0f}, {160.0f, 160.0f}, {320.0f, 200.0f}};
        ImageSizes tablet = phone;
        bool scalePhoneSizeWithDeviceDpi = true;  // those sizes are for 160 pixels an inch
        bool scaleTabletSizeWithDeviceDpi = true;
        std::vector<std::string> crossPromoAdTags = ListTags();  // who gets a game to show, in this order
        // All results tags show different games. Else each shows the next one of a rotation.
        bool resultsScreenTrayEnabled = true;
        float resultsScreenTrayMinAspectRatioPhone = 1.75f;
        bool useAlternateResultScreenUIForCrossPromoTray = true;  // one for screens that lie on their side, too
        bool pulseAnimationOnResultsScreenPromo = true;
    };
    using SpotData = std::shared_ptr<const QDZCrossPromoSpotData>;

    QDZCrossPromoManager() : QDZCrossPromoManager(Settings()) {}
    explicit QDZCrossPromoManager(Settings argSettings);

    // Reads what the servers said last, so that the prompts of the same start have it. The id, by which the data
    // warehouse knows this device, may come later, and they are asked anew then.
    void DoFirstUpdate() override;
    virtual void Initialize(const std::string& argDeviceId);
    void HandleAppPause(bool argIsPaused);

    // --- Burst ---
    virtual bool IsCpxBurstConfigured() const { return cpxBurstConfigured; }
    virtual bool DisplayBurstPromotionForDate(DateTime argDate);  // false when there is none to show
    const QDZCrossPromoGetXData* GetValidGetXPromoForDate(DateTime argDate) const;

    // --- Buttons of the trays ---
    bool IsCrossPromoAdReady(const std::string& argTag) const { return bvxAssignedPromos.contains(argTag); }
    std::shared_ptr<Texture> GetCrossPromoSpotImage(const std::string& argTag) const;  // null where there is none
    std::string GetCrossPromoButtonText(const std::string& argTag) const;
    void CrossPromoSpotImpression(const std::string& argTag);
    void CrossPromoAdClick(const std::string& argTag);
    void ReloadCrossPromoAd(const std::string& argTag);  // another game, where there is one
    static bool IsPlacementForResults(const std::string& argTag);

    // --- Trays ---
    void TrayOpenImpression();
    void ResultsTrayOpenImpression();
    int GetNumberOfHighPriorityPromos() const { return numHighPriorityPromos; }  // those not on the device yet
    bool ShouldBadgeCrossPromoTray() const;                                      // there is something new in it
    void ClearCrossPromoTrayBadge();

    // "<!GameName!>" stands for this game.
    static std::string GetXPromoTextReplace(std::string argText);

    static std::vector<std::string> ListTags();

    // What the servers have said and sent.
    static FileResult DeleteFiles();

    const Settings settings;
    Callback<std::string()> getResultsTrayAnimation;  // its name, from the tray that is in use

    KRTEvent<const std::string&> CrossPromoAdReady;  // the tag
    KRTEvent<const AnalyticsTexts&> trayImpression;  // the games by their tags
    KRTEvent<const AnalyticsTexts&> resultsTrayImpressions;
    KRTEvent<const std::string&, const SpotData&, bool> promoSpotClicked;  // the tag, and whether it is of the results
    KRTEvent<const QDZCrossPromoGetXData&> burstImpression, burstAccepted, burstDeclined;
    KRTEvent<> trayScrolled;
    KRTEvent<> trayClickedDuringAnimation;

    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

protected:
    void RegisterInstance() override;

private:
    struct Assignment {
        SpotData promotion;
        std::shared_ptr<KRTAsset<Texture>> texture;  // its own share, so that tags may show the same game
    };
    enum LoadConfigTypes { Burst = 1, TrayResults = 2 };

    // --- What the servers say ---
    void LoadLocalCpxConfig(int argTypes);
    void ForgetEverything();
    void HandleDataDeleted();
    void InitializeCpxBurst(const Json& argConfig);
    void InitializeCpxTrayResults(const Json& argConfig);
    void ParseTrayPromos(const Json& argTray);
    void ParseResultPromos(const Json& argResults);
    std::vector<SpotData> ReadSpots(const Json& argPromotions);
    void HandleAdParamsReady();
    void HandleAdvertisingIDReady(const std::string& argId);
    void DownloadCacheNextCpxConfig();
    std::string FillEndpoint() const;
    std::string ImageSize(Vec2 ImageSizes::*argPlacement) const;
    void HandleConfigResponse(const KRTRESTResponse& argResponse);
    bool KeepConfig(const std::string& argText);
    void FilterActiveGetXWithNextConfig(const Json& argConfig);

    // --- Who shows what ---
    void AssignAll();
    void AssignBvxAdForTag(const std::string& argTag);
    Assignment FindPromotion(const std::string& argTag);
    Assignment TryToShow(const SpotData& argPromotion, bool argMayRepeat) const;
    AnalyticsTexts GetCrossPromoTrayAnalyticParameters(bool argForResults) const;

    // --- Burst ---
    bool ShouldGetXPromoBeDisplayed(const QDZCrossPromoGetXData& argPromotion, DateTime argDate) const;
    bool DisplayBurstPromo(const QDZCrossPromoGetXData& argPromotion);
    void MarkGetXPromoAsSeen(const QDZCrossPromoGetXData& argPromotion);

    std::unique_ptr<KRTWebImageCache> crossPromoImageCache;
    std::string bvCrossPromoConfigMD5;  // of the last one's file; another is none of ours
    Json loadedConfigData;
    std::string treasureDataUdid;
    bool initAdvertisingId = false, initAdParamsReady = false;
    std::string cachedEndpointUrl;  // empty: the makers have switched all of this off
    bool cachedUseCPXForTray = false;
    DateTime lastAttemptedSync, lastSuccessfulSync;

    std::vector<QDZCrossPromoGetXData> activeGetX;  // the first one that fits is shown
    std::vector<std::string> seenGetXOrdered;
    bool cpxBurstConfigured = false;

    std::vector<SpotData> trayPromos, resultPromos;
    int numHighPriorityPromos = 0;
    int currentResultPromoIndex = 0;
    std::string lastResultsId;
    std::string currentTrayBadgeId, lastUsedTrayBadgeId;
    std::string bvxCrossPromoTrayOpenTracker;
    std::map<std::string, Assignment> bvxAssignedPromos;
    bool clickActionLock = false;
};

}  // namespace QDZ
