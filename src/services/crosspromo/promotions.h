#pragma once

#include "assets/asset.h"
#include "foundation/date_time.h"
#include "foundation/json.h"
#include "platform/draw/texture.h"

#include <optional>
#include <string>

namespace QDZ {

// Another game of the publisher, as described by the servers.
struct QDZCrossPromoApp {
    std::string titleText;
    std::string imageUrl;
    std::string analyticsAppName;
    std::string kochavaAttribution;
    std::string androidBundleId;
    std::string androidStoreUrl;
    // Requested when the game is shown and when it is clicked. Empty if this is not tracked.
    std::string bvxImpressionUrl;
    std::string bvxClickUrl;

    const std::string& AnalyticsName() const { return analyticsAppName.empty() ? titleText : analyticsAppName; }
    bool IsPromoAppInstalled() const;
    bool operator==(const QDZCrossPromoApp&) const = default;
};

// A game that is recommended in a message box, from one date to another.
struct QDZCrossPromoGetXData : QDZCrossPromoApp {
    std::string id;
    std::string descriptionText;
    DateTime dateStart, dateEnd;
    std::string getButtonLabel, cancelButtonLabel;  // default texts if empty
    std::string bvxDismissUrl;
    std::string specialTags;

    // Returns null if a required value is missing or not valid.
    static std::optional<QDZCrossPromoGetXData> Read(const Json& argPromotion);

    bool HasSignificantDifference(const QDZCrossPromoGetXData& argOther) const { return *this != argOther; }
    void NavigateToStorePage() const;
    std::string ToString() const;  // for logs
    bool operator==(const QDZCrossPromoGetXData&) const = default;
};

// A game that is shown by a button of the tray or the strip.
struct QDZCrossPromoSpotData : QDZCrossPromoApp {
    std::string androidAppUrl;  // opens the game if it is installed
    bool sortToBackWhenInstalled = false;
    bool appIsAlreadyInstalledOnClient = false;

    static std::optional<QDZCrossPromoSpotData> Read(const Json& argPromotion);

    bool IsSortedToBack() const { return sortToBackWhenInstalled && appIsAlreadyInstalledOnClient; }
    bool OpenAppOrNavigateToStorePage() const;  // false if it requires a network and there is none
    std::string ToString() const;               // for logs
};

}  // namespace QDZ
