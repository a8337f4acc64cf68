#pragma once

#include "assets/asset.h"
#include "foundation/date_time.h"
#include "foundation/json.h"
#include "platform/draw/texture.h"

#include <optional>
#include <string>

namespace QDZ {

// One of the makers' other games, as their servers present it.
struct QDZCrossPromoApp {
    std::string titleText;
    std::string imageUrl;
    std::string analyticsAppName;
    std::string kochavaAttribution;
    std::string androidBundleId;
    std::string androidStoreUrl;
    // Told when it is seen and when it is chosen; empty where nobody wants to know.
    std::string bvxImpressionUrl;
    std::string bvxClickUrl;

    const std::string& AnalyticsName() const { return analyticsAppName.empty() ? titleText : analyticsAppName; }
    bool IsPromoAppInstalled() const;
    bool operator==(const QDZCrossPromoApp&) const = default;
};

// A game that a message box presents, on the days from one date to another.
struct QDZCrossPromoGetXData : QDZCrossPromoApp {
    std::string id;
    std::string descriptionText;
    DateTime dateStart, dateEnd;
    std::string getButtonLabel, cancelButtonLabel;  // the usual ones where empty
    std::string bvxDismissUrl;
    std::string specialTags;

    static std::optional<QDZCrossPromoGetXData> Read(const Json& argPromotion);  // none where something is missing

    bool HasSignificantDifference(const QDZCrossPromoGetXData& argOther) const { return *this != argOther; }
    void NavigateToStorePage() const;
    bool operator==(const QDZCrossPromoGetXData&) const = default;
};

// A game that a button of a tray stands for.
struct QDZCrossPromoSpotData : QDZCrossPromoApp {
    std::string androidAppUrl;  // opens the game itself
    bool sortToBackWhenInstalled = false;
    bool appIsAlreadyInstalledOnClient = false;

    static std::optional<QDZCrossPromoSpotData> Read(const Json& argPromotion);

    bool IsForTheBack() const { return sortToBackWhenInstalled && appIsAlreadyInstalledOnClient; }
    bool OpenAppOrNavigateToStorePage() const;  // false where that takes a network and there is none
};

}  // namespace QDZ
