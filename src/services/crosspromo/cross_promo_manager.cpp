#include "services/crosspromo/cross_promo_manager.h"

#include "app/ad_services.h"
#include "app/app_manager.h"
#include "app/app_screen_manager.h"
#include "app/app_session_info.h"
#include "app/device.h"
#include "app/timer_manager.h"
#include "app/user_device_info.h"
#include "assets/file_asset_loader.h"
#include "foundation/digest.h"
#include "foundation/text_functions.h"
#include "localization/localization.h"
#include "platform/base/plain_text.h"
#include "platform/device/profile.h"
#include "platform/files/files.h"
#include "services/net/networking_manager.h"
#include "ui/ui_manager.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <utility>

namespace QDZ {

namespace {

constexpr float STANDARD_TRAY_IMAGE_DPI = 160.0f;
constexpr float CLICK_ACTION_COOLDOWN_TIMER = 3.0f;  // in seconds
constexpr double NUM_MINS_BETWEEN_ATTEMPTS = 10.0;
constexpr double NUM_HOURS_BETWEEN_SUCCESS = 12.0;
constexpr double kDaysBeforeFirstBadge = 3.0;
constexpr const char* UKNOWN_APP_ANALYTIC_DESCRIPTION = "Unknown";
constexpr const char* RESULT_CROSS_PROMO_SPOT_TAG_CONTAINS = "result";
constexpr std::string_view SEEN_GET_X_SEPARATOR = "\x02";

constexpr const char* kConfig = "xpromo/xpromoconfig.json";
constexpr const char* kImages = "xpromo/images";

std::string PathOf(const char* argName) {
    return files::Join(KRTUtil::GetPersistentDataPath(), argName);
}

}  // namespace

QDZCrossPromoManager::QDZCrossPromoManager(Settings argSettings) : settings(std::move(argSettings)) {}

std::vector<std::string> QDZCrossPromoManager::ListTags() {
    std::vector<std::string> tags;
    for (const char* prefix : {"", "results-"}) {
        for (int i = 0; i < kButtonsInTray; ++i) tags.push_back(prefix + TagOfButton(i));
    }
    return tags;
}

void QDZCrossPromoManager::RegisterInstance() {
    KRTSingletonManagerBehaviour::RegisterInstance();
    crossPromoImageCache = std::make_unique<KRTWebImageCache>(PathOf(kImages));
}

void QDZCrossPromoManager::DoFirstUpdate() {
    LoadLocalCpxConfig(Burst);
    if (KRTAppManager* app = KRTAppManager::instance.Get()) {
        app->onThirdPartyDataDeleted.Resubscribe({this, &QDZCrossPromoManager::HandleDataDeleted});
    }
}

void QDZCrossPromoManager::Initialize(const std::string& argDeviceId) {
    treasureDataUdid = argDeviceId;
    KRTIAdServices::WhenParamsReady({this, &QDZCrossPromoManager::HandleAdParamsReady});
    KRTUserDeviceInfo::GetAdvertisingIdAsync({this, &QDZCrossPromoManager::HandleAdvertisingIDReady});
}

// --- Replies of the servers ---

void QDZCrossPromoManager::LoadLocalCpxConfig(int argTypes) {
    if (cachedEndpointUrl.empty()) return DeleteConfigAndImages();
    std::string content;
    // A file that was written after the last save is ignored, because the state that belongs to it is lost.
    if (KRTUtil::CalcMD5FromFile(PathOf(kConfig)) != bvCrossPromoConfigMD5 || !files::Read(PathOf(kConfig), content)) {
        return;
    }
    std::string problem;
    const std::optional<Json> config = Json::Parse(content, &problem);
    if (!config) {
        return KRTLogger::LogErrorFormat(
            "QDZCrossPromoManager.ValidateBVCrossPromoConfig - Validation of dynamic config failed. Reason: {0}",
            problem);
    }
    loadedConfigData = *config;
    if (argTypes & Burst) InitializeCpxBurst(loadedConfigData);
    if (argTypes & TrayResults) InitializeCpxTrayResults(loadedConfigData);
}

void QDZCrossPromoManager::DeleteConfigAndImages() {
    cpxBurstConfigured = false;
    activeGetX.clear();
    seenGetXOrdered.clear();
    files::Delete(PathOf(kConfig));
    crossPromoImageCache->DeleteAll();
}

// Removes all promotions when the player's data has been deleted. Those that are still visible are no longer tracked.
void QDZCrossPromoManager::HandleDataDeleted() {
    DeleteConfigAndImages();
    bvxAssignedPromos.clear();
    bvxCrossPromoTrayOpenTracker.clear();
}

FileResult QDZCrossPromoManager::DeleteFiles() {
    FileResult result = files::Delete(PathOf(kConfig));
    for (const std::string& image : files::List(PathOf(kImages))) {
        result = FileResult::FirstFailure({result, files::Delete(files::Join(PathOf(kImages), image))});
    }
    return result;
}

void QDZCrossPromoManager::InitializeCpxTrayResults(const Json& argConfig) {
    if (!cachedUseCPXForTray) return;
    ParseTrayPromos(argConfig["tray"]);
    ParseResultPromos(argConfig["resultscreen"]);
    crossPromoImageCache->WaitForAllDownloadsToComplete({this, &QDZCrossPromoManager::AssignAll});
}

// Reads the promotions. Games that the player already has are moved to the end if their promotion says so.
std::vector<QDZCrossPromoManager::SpotData> QDZCrossPromoManager::ReadSpots(const Json& argPromotions) {
    std::vector<SpotData> spots;
    for (const Json& promotion : argPromotions.Items()) {
        std::optional<QDZCrossPromoSpotData> spot = QDZCrossPromoSpotData::Read(promotion);
        if (!spot) continue;
        crossPromoImageCache->CacheImage(spot->imageUrl);
        spots.push_back(std::make_shared<const QDZCrossPromoSpotData>(*std::move(spot)));
    }
    std::stable_partition(spots.begin(), spots.end(), [](const auto& argSpot) { return !argSpot->IsSortedToBack(); });
    return spots;
}

void QDZCrossPromoManager::ParseTrayPromos(const Json& argTray) {
    trayPromos.clear();
    if (!argTray["promotions"].IsArray()) return;
    currentTrayBadgeId = argTray["badgeId"].AsString();
    bvxCrossPromoTrayOpenTracker = argTray["bvxTrayOpenTracker"].AsString();
    trayPromos = ReadSpots(argTray["promotions"]);
    numHighPriorityPromos =
        static_cast<int>(std::ranges::count(trayPromos, false, &QDZCrossPromoSpotData::IsSortedToBack));
}

void QDZCrossPromoManager::ParseResultPromos(const Json& argResults) {
    resultPromos.clear();
    if (!argResults["promotions"].IsArray()) return;
    if (const std::string& id = argResults["resetIndexId"].AsString(); id != lastResultsId) {
        currentResultPromoIndex = 0;
        lastResultsId = id;
    }
    resultPromos = ReadSpots(argResults["promotions"]);
    // In a rotation, games that were moved to the end are shown only if there are no others.
    const bool hasOthers = !resultPromos.empty() && !resultPromos.front()->IsSortedToBack();
    if (hasOthers && !settings.resultsScreenTrayEnabled) {
        std::erase_if(resultPromos, std::mem_fn(&QDZCrossPromoSpotData::IsSortedToBack));
    }
}

void QDZCrossPromoManager::HandleAdParamsReady() {
    cachedEndpointUrl = KRTIAdServices::ParamString("CpxEndpointUrl", "");
    cachedUseCPXForTray = KRTIAdServices::ParamBool("CpxTrayResults", false);
    initAdParamsReady = true;
    DownloadCacheNextCpxConfig();
}

void QDZCrossPromoManager::HandleAdvertisingIDReady(const std::string&) {
    initAdvertisingId = true;
    DownloadCacheNextCpxConfig();
}

void QDZCrossPromoManager::DownloadCacheNextCpxConfig() {
    if (KRTAppManager::IsPlayerDeleted() || !initAdvertisingId || !initAdParamsReady || cachedEndpointUrl.empty())
        return;
    lastAttemptedSync = KRTDateTime::Now();
    KRTNetworkingManager::ExecuteAsyncBrisvaneRESTRequest(KRTRESTMethod::GET, FillEndpoint(), "",
                                                          {this, &QDZCrossPromoManager::HandleConfigResponse});
}

std::string QDZCrossPromoManager::FillEndpoint() const {
    const bool hasAdId = KRTUserDeviceInfo::AdInfoReady();
    const std::string globalId = KRTIAdServices::instance ? KRTIAdServices::instance->GetBVXID() : "";
    std::string url = cachedEndpointUrl;
    if (globalId.empty()) StringExtensions::ReplaceAll(url, "&bvGlobalId=[bvGlobalId]", "");
    const std::array<std::pair<const char*, std::string>, 13> values{{
        {"[configValidationId]", loadedConfigData["validationId"].AsString()},
        {"[appVersion]", KRTUtil::VersionFull()},
        {"[appLanguage]", KRTLocalization::CurrentLoadedLanguage()},
        {"[deviceRegion]", KRTUtil::GetCountryCode(false)},
        {"[deviceOsVersion]", KRTUtil::GetAndroidOSVersionString()},
        {"[treasureDataId]", treasureDataUdid},
        {"[deviceId]", hasAdId ? KRTUserDeviceInfo::DeviceAdvertisingId() : "0000-0000-0000-0000"},
        {"[latEnabled]", hasAdId && KRTUserDeviceInfo::DeviceLatEnabled() ? "True" : "False"},
        {"[bvGlobalId]", globalId.empty() ? "[bvGlobalId]" : globalId},
        {"[deviceModel]", KRTNetworkingManager::UrlEncode(KRTUtil::GetAndroidDeviceModel())},
        {"[burstImageSize]", ImageSize(&ImageSizes::burst)},
        {"[trayImageSize]", ImageSize(&ImageSizes::tray)},
        {"[resultsImageSize]", ImageSize(&ImageSizes::results)},
    }};
    for (const auto& [placeholder, value] : values) StringExtensions::ReplaceAll(url, placeholder, value);
    return url;
}

std::string QDZCrossPromoManager::ImageSize(Vec2 ImageSizes::*argPlacement) const {
    const KRTAppScreenManager* screen = KRTAppScreenManager::instance.Get();
    const bool isTablet = screen && screen->IsTablet();
    const bool isScaled = isTablet ? settings.scaleTabletSizeWithDeviceDpi : settings.scalePhoneSizeWithDeviceDpi;
    const Vec2 size = (isTablet ? settings.tablet : settings.phone).*argPlacement *
                      (isScaled ? KRTUtil::GetScreenDPI() / STANDARD_TRAY_IMAGE_DPI : 1.0f);
    return text::Format("{0}x{1}", static_cast<int>(std::nearbyint(size.x)), static_cast<int>(std::nearbyint(size.y)));
}

void QDZCrossPromoManager::HandleConfigResponse(const KRTRESTResponse& argResponse) {
    if (KRTAppManager::IsPlayerDeleted()) return;
    if (argResponse.responseStatus == KRTResponseStatus::Completed) {
        const bool isUnchanged = argResponse.statusCode == KRTHttpStatusCode::NoContent;
        if (isUnchanged || SaveConfig(argResponse.content)) lastSuccessfulSync = KRTDateTime::Now();
    }
    if (cachedUseCPXForTray) LoadLocalCpxConfig(TrayResults);
    crossPromoImageCache->DeleteUnusedImages();
}

// Returns false and keeps the last configuration if argText is invalid or cannot be written.
bool QDZCrossPromoManager::SaveConfig(const std::string& argText) {
    const std::optional<Json> config = Json::Parse(argText);
    if (!config || !config->IsObject() || !files::Replace(PathOf(kConfig), argText)) return false;
    bvCrossPromoConfigMD5 = KRTUtil::CalcMD5FromFile(PathOf(kConfig));
    for (const Json& promotion : (*config)["getx"].Items()) {
        crossPromoImageCache->CacheImage(promotion["imageUrl"].AsString());
    }
    FilterActiveGetXWithNextConfig(*config);
    return true;
}

// --- Assigning games to buttons ---

void QDZCrossPromoManager::AssignAll() {
    for (const std::string& tag : settings.crossPromoAdTags) AssignBvxAdForTag(tag);
}

void QDZCrossPromoManager::AssignBvxAdForTag(const std::string& argTag) {
    bvxAssignedPromos.erase(argTag);
    Assignment found = FindPromotion(argTag);
    if (!found.promotion) return;
    bvxAssignedPromos[argTag] = std::move(found);
    CrossPromoAdReady.Trigger(argTag);
}

QDZCrossPromoManager::Assignment QDZCrossPromoManager::FindPromotion(const std::string& argTag) {
    const bool isForResults = IsPlacementForResults(argTag);
    const std::vector<SpotData>& promotions = isForResults ? resultPromos : trayPromos;
    const int count = static_cast<int>(promotions.size());
    const bool isRotating = isForResults && !settings.resultsScreenTrayEnabled;
    if (isForResults && (!isRotating || currentResultPromoIndex >= count)) currentResultPromoIndex = 0;
    const int first = isRotating ? currentResultPromoIndex : 0;
    for (int i = 0; i < count; ++i) {
        const int index = (first + i) % count;
        Assignment assignment = MakeAssignment(promotions[static_cast<std::size_t>(index)], isRotating);
        if (!assignment.promotion) continue;
        if (isRotating) currentResultPromoIndex = index;
        return assignment;
    }
    return {};
}

QDZCrossPromoManager::Assignment QDZCrossPromoManager::MakeAssignment(const SpotData& argPromotion,
                                                                      bool argMayRepeat) const {
    const auto shows = [&](const auto& argEntry) { return argEntry.second.promotion == argPromotion; };
    const std::string& url = argPromotion->imageUrl;
    if (!crossPromoImageCache->IsImageCached(url)) return {};
    if (!argMayRepeat && std::ranges::any_of(bvxAssignedPromos, shows)) return {};
    KRTAssetPtr<Texture> texture = KRTFileAssetLoader::LoadTexture(crossPromoImageCache->GetFilepathForUrl(url));
    if (texture->GetAsset()) return {argPromotion, std::move(texture)};
    crossPromoImageCache->DeleteImage(url);
    return {};
}

void QDZCrossPromoManager::ReloadCrossPromoAd(const std::string& argTag) {
    if (IsCrossPromoAdReady(argTag)) AssignBvxAdForTag(argTag);
}

bool QDZCrossPromoManager::IsPlacementForResults(const std::string& argTag) {
    return argTag.find(RESULT_CROSS_PROMO_SPOT_TAG_CONTAINS) != std::string::npos;
}

std::shared_ptr<Texture> QDZCrossPromoManager::GetCrossPromoSpotImage(const std::string& argTag) const {
    const auto found = bvxAssignedPromos.find(argTag);
    return found == bvxAssignedPromos.end() ? nullptr : found->second.texture->GetAsset();
}

std::string QDZCrossPromoManager::GetCrossPromoButtonText(const std::string& argTag) const {
    const auto found = bvxAssignedPromos.find(argTag);
    return found == bvxAssignedPromos.end() ? "" : found->second.promotion->titleText;
}

void QDZCrossPromoManager::CrossPromoSpotImpression(const std::string& argTag) {
    const auto found = bvxAssignedPromos.find(argTag);
    if (found == bvxAssignedPromos.end()) return;
    if (KRTUtil::IsInternetAvailable()) KRTNetworkingManager::SendTracker(found->second.promotion->bvxImpressionUrl);
    if (IsPlacementForResults(argTag)) ++currentResultPromoIndex;
}

void QDZCrossPromoManager::CrossPromoAdClick(const std::string& argTag) {
    if (std::exchange(clickActionLock, true)) return;
    KRTTimerManager::instance->StartCountdownTimer(CLICK_ACTION_COOLDOWN_TIMER,
                                                   {this, [this](KRTTimerBase&) { clickActionLock = false; }});
    const auto found = bvxAssignedPromos.find(argTag);
    if (found == bvxAssignedPromos.end()) return;
    const SpotData promotion = found->second.promotion;
    KRTNetworkingManager::SendTracker(promotion->bvxClickUrl);
    promoSpotClicked.Trigger(argTag, promotion, IsPlacementForResults(argTag));
    if (!promotion->OpenAppOrNavigateToStorePage()) KRTUIManager::instance->ShowInternetConnectionRequired(nullptr);
}

// --- Trays ---

void QDZCrossPromoManager::TrayOpenImpression() {
    KRTNetworkingManager::SendTracker(bvxCrossPromoTrayOpenTracker);
    trayImpression.Trigger(GetCrossPromoTrayAnalyticParameters(false));
}

void QDZCrossPromoManager::ResultsTrayOpenImpression() {
    resultsTrayImpressions.Trigger(GetCrossPromoTrayAnalyticParameters(true));
}

AnalyticsParameters QDZCrossPromoManager::GetCrossPromoTrayAnalyticParameters(bool argForResults) const {
    AnalyticsParameters parameters;
    if (!cachedUseCPXForTray || bvxAssignedPromos.empty()) return parameters;
    for (const auto& [tag, assignment] : bvxAssignedPromos) {
        const std::string& name = assignment.promotion->analyticsAppName;
        if (IsPlacementForResults(tag) != argForResults) continue;
        parameters[tag] = name.empty() ? UKNOWN_APP_ANALYTIC_DESCRIPTION : name;
    }
    if (argForResults) parameters["cp_animation"] = getResultsTrayAnimation();
    return parameters;
}

bool QDZCrossPromoManager::ShouldBadgeCrossPromoTray() const {
    const TimeSpan age = KRTDateTime::Now() - KRTAppSessionInfo::instance.FreshInstallDateTime();
    return !currentTrayBadgeId.empty() && currentTrayBadgeId != lastUsedTrayBadgeId &&
           age.TotalDays() >= kDaysBeforeFirstBadge;
}

void QDZCrossPromoManager::ClearCrossPromoTrayBadge() {
    if (!currentTrayBadgeId.empty()) lastUsedTrayBadgeId = currentTrayBadgeId;
}

std::string QDZCrossPromoManager::GetXPromoTextReplace(std::string argText) {
    const KRTAppManager* app = KRTAppManager::instance.Get();
    StringExtensions::ReplaceAll(argText, "<!GameName!>", app ? app->GetAppTitle() : TheDevice().productName);
    return argText;
}

void QDZCrossPromoManager::HandleAppPause(bool argIsPaused) {
    clickActionLock = false;
    if (argIsPaused || cachedEndpointUrl.empty() || !KRTUtil::IsInternetAvailable()) return;
    const DateTime now = KRTDateTime::Now();
    const bool hasSucceeded = lastSuccessfulSync != DateTime::kMinValue;
    const bool hasTried = lastAttemptedSync != DateTime::kMinValue;
    const bool isDue = hasSucceeded ? (now - lastSuccessfulSync).TotalHours() > NUM_HOURS_BETWEEN_SUCCESS
                                    : hasTried && (now - lastAttemptedSync).TotalMinutes() > NUM_MINS_BETWEEN_ATTEMPTS;
    if (isDue) DownloadCacheNextCpxConfig();
}

// --- Saving ---

void QDZCrossPromoManager::SaveMyData(KRTIStorageWriter& argWriter) {
    std::string seen;
    for (const std::string& id : seenGetXOrdered) seen.append(id).append(SEEN_GET_X_SEPARATOR);
    argWriter.SetString("LastUsedBadgeID", lastUsedTrayBadgeId);
    argWriter.SetString("BVCrossPromoConfigMD5", bvCrossPromoConfigMD5);
    argWriter.SetString("SeenGetXPromos", seen);
    argWriter.SetString("LastUsedResultsID", lastResultsId);
    argWriter.SetInt("ResultPromoIndex", currentResultPromoIndex);
    argWriter.SetString("CrossPromoCachedEndpoint", cachedEndpointUrl);
    argWriter.SetBool("UseCPXTray", cachedUseCPXForTray);
    argWriter.SaveMyDataWithPrefix(*crossPromoImageCache, "CROSS_PROMO_IMAGE_CACHE");
}

void QDZCrossPromoManager::LoadMyData(KRTIStorageReader& argReader) {
    lastUsedTrayBadgeId = argReader.GetString("LastUsedBadgeID", "");
    bvCrossPromoConfigMD5 = argReader.GetString("BVCrossPromoConfigMD5", "");
    seenGetXOrdered.clear();
    const std::string seen = argReader.GetString("SeenGetXPromos", "");
    for (const std::string_view id : plain_text::Split(seen, SEEN_GET_X_SEPARATOR)) {
        if (!id.empty()) seenGetXOrdered.emplace_back(id);
    }
    lastResultsId = argReader.GetString("LastUsedResultsID", "");
    currentResultPromoIndex = std::max(argReader.GetInt("ResultPromoIndex", 0), 0);
    cachedEndpointUrl = argReader.GetString("CrossPromoCachedEndpoint", "");
    cachedUseCPXForTray = argReader.GetBool("UseCPXTray", false);
    argReader.LoadMyDataWithPrefix(*crossPromoImageCache, "CROSS_PROMO_IMAGE_CACHE");
}

}  // namespace QDZ
