#include "services/ads/ad_manager.h"

#include "foundation/logger.h"
#include "foundation/text_functions.h"
#include "platform/base/clock.h"
#include "ui/ui_manager.h"

#include <algorithm>
#include <utility>

namespace KRT {

namespace {

constexpr double kMinRequestInterval = 1.0;  // in seconds
constexpr const char* kInternalTier = "InternalVideo";

std::string JoinNames(const std::vector<std::string>& argNames) {
    std::string list;
    for (const std::string& name : argNames) list += (list.empty() ? "" : ", ") + name;
    return list;
}

}  // namespace

void KRTAdManager::ActivateRewardedAds() {
    if (!libraryClient) return;
    const std::string json = QueryLibrary(std::string(), &Revlane::getRewardTierNames);
    if (json.empty()) {
        KRTLogger::LogErrorFormat("[Rewarded Video] No rewarded video tiers were activated. JSON from RL2: {0}", json);
        return;
    }
    std::string error;
    const std::optional<Json> tiers = Json::Parse(json, &error);
    if (tiers && !tiers->Find("arraydata")) error = "there is no arraydata";
    for (const Json& tier : tiers ? (*tiers)["arraydata"].Items() : Json::Array()) {
        if (!tier.IsString()) {
            error = "a tier is not a string";
            break;
        }
        ActivateTier(tier.AsString());
    }
    if (error.empty()) return;
    KRTLogger::LogErrorFormat("[Rewarded Video] Failed to activate rewarded video tiers for {0} with exception: {1}.",
                              json, error);
}

void KRTAdManager::ActivateRewardedAdTier(const std::string& argTierName) {
    if (!StringExtensions::Contains(activatedRewardedTiers, argTierName)) ActivateTier(argTierName);
}

void KRTAdManager::ActivateTier(const std::string& argTierName) {
    const bool isActive = CallLibrary([&](Revlane& argLibrary) { argLibrary.activateRewardedAd(argTierName); });
    if (isActive) activatedRewardedTiers.push_back(argTierName);
}

bool KRTAdManager::IsRewardedAdAvailable() const {
    return AreAdsEnabled() && QueryLibrary(false, &Revlane::isRewardedAdAvailable);
}

bool KRTAdManager::DisplayedIncentivizedAd(Action argOnAdShowStarted, Action argOnAdFinishedDisplaying,
                                           Action argOnNoAdShown) {
    return DisplayAd({.type = AdType::Rewarded,
                      .display = [](Revlane& argLibrary) { return argLibrary.displayRewardedAd(); },
                      .onStarted = std::move(argOnAdShowStarted),
                      .onFinished = std::move(argOnAdFinishedDisplaying),
                      .onNoAd = std::move(argOnNoAdShown)});
}

bool KRTAdManager::DisplayRewardedVideo(Action argOnAdShowStarted, Action argOnAdRewarded, Action argOnAdSkipped,
                                        Action argOnNoAdShown, KRTRewardedAdEventParams argAdEventParams) {
    const double now = Clock().RealTime();
    if (lastTimeRVRequested && now - *lastTimeRVRequested < kMinRequestInterval) return false;  // ignores double taps
    lastTimeRVRequested = now;
    const auto eventParams = std::make_shared<KRTRewardedAdEventParams>(std::move(argAdEventParams));
    rewardedAdEventHandler->OnAdRequested(*eventParams);

    const auto displays = [&](const std::string& argTier, const std::function<bool(Revlane&)>& argDisplay) {
        const auto start = [=, this] {
            isInternalAdShowing = argTier == kInternalTier;
            lastRewardedParams = eventParams;
            argOnAdShowStarted();
            eventParams->Add("rv_event_tier", argTier);
            rewardedAdEventHandler->OnAdStarted(*eventParams);
        };
        const auto takeResult = [=, this](bool argIsRewarded) {
            HandleRewardedAdResult(argIsRewarded, argOnAdRewarded, argOnAdSkipped, *eventParams);
        };
        return DisplayAd({.type = AdType::Rewarded,
                          .display = argDisplay,
                          .onStarted = {this, start},
                          .onFinished = {this, [=, this] { rewardedAdEventHandler->OnAdCompleted(*eventParams); }},
                          .onNoAd = nullptr,
                          .onRewarded = {this, takeResult}});
    };
    const auto displaysTier = [&](const std::string& argTier) {
        return displays(argTier,
                        [&](Revlane& argLibrary) { return argLibrary.displayRewardedAdWithTierName(argTier); });
    };
    // While the result of a video is awaited, no other can start: it would receive this result.
    if (!isRewardProcessing &&
        (std::ranges::any_of(activatedRewardedTiers, displaysTier) ||
         displays(kInternalTier, [](Revlane& argLibrary) { return argLibrary.displayInternalRewardedAd(); }))) {
        isRewardProcessing = true;
        return true;
    }

    if (argOnNoAdShown) {
        argOnNoAdShown();
    } else {
        KRTUIManager::instance->ShowAdNotAvailableMessage(nullptr);
    }
    rewardedAdEventHandler->OnAdFailed("Tiers: " + JoinNames(activatedRewardedTiers) + " failed.", *eventParams);
    return false;
}

void KRTAdManager::HandleRewardedAdResult(bool argIsRewarded, const Action& argOnAdRewarded,
                                          const Action& argOnAdSkipped,
                                          const KRTRewardedAdEventParams& argEventParams) {
    if (argIsRewarded) {
        ++rvsWatchedInCurrentSession;
        argOnAdRewarded();
        rewardedAdEventHandler->OnAdRewarded(argEventParams);
    } else {
        if (argOnAdSkipped) {
            argOnAdSkipped();
        } else {
            KRTUIManager::instance->ShowNoSkippingAdMessage(nullptr);
        }
        rewardedAdEventHandler->OnAdSkipped(argEventParams);
    }
    // A late result must not end another ad.
    if (std::exchange(isRewardProcessing, false)) OnAdNoLongerShowing();
}

void KRTAdManager::HandleRewardedAdClick(const AdClickEventArgs& argClick) {
    lastRewardedParams->Add("AdSource", argClick.adSource);
    lastRewardedParams->Add("AdNet", argClick.adNet);
    lastRewardedParams->Add("Placement", argClick.placement);
    rewardedAdEventHandler->OnAdClicked(*lastRewardedParams);
}

std::string KRTAdManager::CurrentRewardedAdNetwork() const {
    return isInternalAdShowing ? kInternalTier : LastRewardedAdNetwork();
}

std::string KRTAdManager::CurrentRewardedAdSource() const {
    return isInternalAdShowing ? kInternalTier : LastRewardedAdSource();
}

std::string KRTAdManager::LastRewardedAdNetwork() const {
    return QueryLibrary(std::string(), &Revlane::getLastRewardedAdNetworkName);
}

std::string KRTAdManager::LastRewardedAdSource() const {
    return QueryLibrary(std::string(), &Revlane::getLastRewardedAdSourceName);
}

}  // namespace KRT
