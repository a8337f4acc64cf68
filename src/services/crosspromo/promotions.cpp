#include "services/crosspromo/promotions.h"

#include "app/device.h"
#include "foundation/date_functions.h"
#include "foundation/text_format.h"
#include "platform/program/program.h"

#include <algorithm>
#include <initializer_list>

namespace QDZ {

namespace {

bool HasAll(const Json& argPromotion, std::initializer_list<const char*> argNames) {
    return std::ranges::none_of(argNames,
                                [&](const char* argName) { return argPromotion[argName].AsString().empty(); });
}

void ReadApp(const Json& argPromotion, const char* argPackageName, QDZCrossPromoApp& argApp) {
    argApp.titleText = argPromotion["titleText"].AsString();
    argApp.imageUrl = argPromotion["imageUrl"].AsString();
    argApp.analyticsAppName = argPromotion["analyticsAppName"].AsString();
    argApp.kochavaAttribution = argPromotion["kochavaAttribution"].AsString();
    argApp.androidBundleId = argPromotion[argPackageName].AsString();
    argApp.androidStoreUrl = argPromotion["androidStoreUrl"].AsString();
    argApp.bvxImpressionUrl = argPromotion["bvxImpressionTracker"].AsString();
    argApp.bvxClickUrl = argPromotion["bvxClickTracker"].AsString();
}

// The date must be the same for all players, so other formats than ISO 8601 are read as month/day/year in every
// language.
std::optional<DateTime> ReadDate(const Json& argDate) {
    const std::string& text = argDate.AsString();
    if (const std::optional<DateTime> date = KRTUtil::DateFromIso8601(text)) return date;
    return KRTUtil::DateFromMonthDayYear(text);
}

}  // namespace

bool QDZCrossPromoApp::IsPromoAppInstalled() const {
    return KRTUtil::ApplicationInstalled(androidBundleId);
}

std::optional<QDZCrossPromoGetXData> QDZCrossPromoGetXData::Read(const Json& argPromotion) {
    if (!HasAll(argPromotion, {"getXId", "titleText", "descriptionText", "startDate", "endDate", "imageUrl",
                               "kochavaAttribution", "analyticsAppName", "androidStoreUrl"})) {
        return std::nullopt;
    }
    // Ids must not contain control characters, because one of them separates the ids in the saved data.
    const auto isControl = [](unsigned char argLetter) { return argLetter < 0x20; };
    if (std::ranges::any_of(argPromotion["getXId"].AsString(), isControl)) return std::nullopt;
    const std::optional<DateTime> start = ReadDate(argPromotion["startDate"]), end = ReadDate(argPromotion["endDate"]);
    if (!start || !end) return std::nullopt;
    QDZCrossPromoGetXData promotion;
    ReadApp(argPromotion, "bundleId", promotion);
    promotion.id = argPromotion["getXId"].AsString();
    promotion.descriptionText = argPromotion["descriptionText"].AsString();
    promotion.dateStart = *start;
    promotion.dateEnd = *end;
    promotion.getButtonLabel = argPromotion["getButtonLabel"].AsString();
    promotion.cancelButtonLabel = argPromotion["cancelButtonLabel"].AsString();
    promotion.bvxDismissUrl = argPromotion["bvxDismissTracker"].AsString();
    promotion.specialTags = argPromotion["specialTags"].AsString();
    return promotion;
}

void QDZCrossPromoGetXData::NavigateToStorePage() const {
    TheProgram().OpenAddress(androidStoreUrl);
}

std::string QDZCrossPromoGetXData::ToString() const {
    using DateTimeExtensions::ToShortDateStringNoLeadingZero;
    return text::Format("GetXData - id: {0}, imageUrl: {1}, title: {2}, description: {3}, dateRange: {4} - {5}", id,
                        imageUrl, titleText, descriptionText, ToShortDateStringNoLeadingZero(dateStart),
                        ToShortDateStringNoLeadingZero(dateEnd));
}

std::optional<QDZCrossPromoSpotData> QDZCrossPromoSpotData::Read(const Json& argPromotion) {
    if (!HasAll(argPromotion, {"titleText", "imageUrl", "androidStoreUrl", "iOsStoreId", "kochavaAttribution"})) {
        return std::nullopt;
    }
    QDZCrossPromoSpotData promotion;
    ReadApp(argPromotion, "androidBundleId", promotion);
    promotion.androidAppUrl = argPromotion["androidAppUrl"].AsString();
    promotion.sortToBackWhenInstalled = argPromotion["clientSortWhenInstalled"].AsBool();
    promotion.appIsAlreadyInstalledOnClient = promotion.IsPromoAppInstalled();
    return promotion;
}

bool QDZCrossPromoSpotData::OpenAppOrNavigateToStorePage() const {
    if (IsPromoAppInstalled()) {
        if (!androidAppUrl.empty() && TheProgram().OpenAddress(androidAppUrl)) return true;
        if (KRTUtil::LaunchAndroidAppFromBundleId(androidBundleId)) return true;
    }
    if (!KRTUtil::IsInternetAvailable()) return false;
    TheProgram().OpenAddress(androidStoreUrl);
    return true;
}

std::string QDZCrossPromoSpotData::ToString() const {
    return text::Format("CrossPromoSpotData - text: {0}, imageUrl: {1} isInstalled: {2}", titleText, imageUrl,
                        appIsAlreadyInstalledOnClient);
}

}  // namespace QDZ
