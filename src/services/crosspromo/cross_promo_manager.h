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

// Recommends other games of the publisher. The servers determine which ones; their last reply is saved, so that the
// games are available at the next start even without a network. They appear in three places: occasionally in a message
// box (the "burst"), in the tray above the toolbar, and in a strip below results. Each button of the last two has a
// tag, for which the manager chooses a game.
class QDZCrossPromoManager : public KRTSingletonManagerBehaviour<QDZCrossPromoManager> {
public:
    struct ImageSizes {  // requested from the servers, in pixels
        Vec2 tray, results, burst;
    };
    // Tags of the tray's buttons. Those of the strip below results have the prefix "results-".
    static constexpr int kButtonsInTray = 7;
    static std::string TagOfButton(int argIndex) { return "games-" + std::to_string(argIndex + 1); }

    struct Settings {
        ImageSizes phone{{160.0f, 160.0f}, {160.0f, 160.0f}, {320.0f, 200.0f}};
        ImageSizes tablet = phone;
        bool scalePhoneSizeWithDeviceDpi = true;  // true if these sizes are for 160 dpi
        bool scaleTabletSizeWithDeviceDpi = true;
        std::vector<std::string> crossPromoAdTags = ListTags();  // the buttons that get a game, in this order
        // If true, the buttons below results show different games. Otherwise each shows the next one of a rotation.
        bool resultsScreenTrayEnabled = true;
        float resultsScreenTrayMinAspectRatioPhone = 1.75f;
        bool useAlternateResultScreenUIForCrossPromoTray = true;  // allows the strip on phones in landscape, too
        bool pulseAnimationOnResultsScreenPromo = true;
    };
    using SpotData = std::shared_ptr<const QDZCrossPromoSpotData>;

    QDZCrossPromoManager() : QDZCrossPromoManager(Settings()) {}
    explicit QDZCrossPromoManager(Settings argSettings);

    // Loads the last reply of the servers, so that it is available for the dialogs at the start. Initialize, which
    // needs the id of this device in the data warehouse, requests a new reply later.
    void DoFirstUpdate() override;
    virtual void Initialize(const std::string& argDeviceId);
    void HandleAppPause(bool argIsPaused);

    // --- Burst ---
    virtual bool IsCpxBurstConfigured() const { return cpxBurstConfigured; }
    virtual bool DisplayBurstPromotionForDate(DateTime argDate);  // returns false if there is none to show
    const QDZCrossPromoGetXData* GetValidGetXPromoForDate(DateTime argDate) const;

    // --- Buttons of the trays ---
    bool IsCrossPromoAdReady(const std::string& argTag) const { return bvxAssignedPromos.contains(argTag); }
    std::shared_ptr<Texture> GetCrossPromoSpotImage(const std::string& argTag) const;  // null if there is none
    std::string GetCrossPromoButtonText(const std::string& argTag) const;
    void CrossPromoSpotImpression(const std::string& argTag);
    void CrossPromoAdClick(const std::string& argTag);
    void ReloadCrossPromoAd(const std::string& argTag);  // chooses a game again
    static bool IsPlacementForResults(const std::string& argTag);

    // --- Trays ---
    void TrayOpenImpression();
    void ResultsTrayOpenImpression();
    int GetNumberOfHighPriorityPromos() const { return numHighPriorityPromos; }  // those that were not moved to the end
    bool ShouldBadgeCrossPromoTray() const;  // true if it has new games, but not within three days of installation
    void ClearCrossPromoTrayBadge();

    // Replaces "<!GameName!>" with the name of this game.
    static std::string GetXPromoTextReplace(std::string argText);

    static std::vector<std::string> ListTags();

    // Deletes the last reply of the servers and the downloaded images.
    static FileResult DeleteFiles();

    const Settings settings;
    Callback<std::string()> getResultsTrayAnimation;  // returns the name of its opening animation

    KRTEvent<const std::string&> CrossPromoAdReady;       // the tag
    KRTEvent<const AnalyticsParameters&> trayImpression;  // names of the games by tag
    KRTEvent<const AnalyticsParameters&> resultsTrayImpressions;
    KRTEvent<const std::string&, const SpotData&, bool> promoSpotClicked;  // tag, game, true for the results strip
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
        std::shared_ptr<KRTAsset<Texture>> texture;  // one per tag, since tags may show the same game
    };
    enum LoadConfigTypes { Burst = 1, TrayResults = 2 };

    // --- Replies of the servers ---
    void LoadLocalCpxConfig(int argTypes);
    void DeleteConfigAndImages();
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
    bool SaveConfig(const std::string& argText);
    void FilterActiveGetXWithNextConfig(const Json& argConfig);

    // --- Assigning games to buttons ---
    void AssignAll();
    void AssignBvxAdForTag(const std::string& argTag);
    Assignment FindPromotion(const std::string& argTag);
    Assignment MakeAssignment(const SpotData& argPromotion, bool argMayRepeat) const;
    AnalyticsParameters GetCrossPromoTrayAnalyticParameters(bool argForResults) const;

    // --- Burst ---
    bool ShouldGetXPromoBeDisplayed(const QDZCrossPromoGetXData& argPromotion, DateTime argDate) const;
    bool DisplayBurstPromo(const QDZCrossPromoGetXData& argPromotion);
    void MarkGetXPromoAsSeen(const QDZCrossPromoGetXData& argPromotion);

    std::unique_ptr<KRTWebImageCache> crossPromoImageCache;
    std::string bvCrossPromoConfigMD5;  // of the last saved reply; a file with another MD5 is ignored
    Json loadedConfigData;
    std::string treasureDataUdid;
    bool initAdvertisingId = false, initAdParamsReady = false;
    std::string cachedEndpointUrl;  // empty if the publisher has disabled all recommendations
    bool cachedUseCPXForTray = false;
    DateTime lastAttemptedSync, lastSuccessfulSync;

    std::vector<QDZCrossPromoGetXData> activeGetX;  // the first valid one is shown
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
