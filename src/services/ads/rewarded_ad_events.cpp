#include "services/ads/rewarded_ad_events.h"

#include "services/ads/ad_manager.h"

namespace KRT {

namespace {

std::string TextOf(const Json& argValue) {
    if (argValue.IsNull()) return "";
    return argValue.IsString() ? argValue.AsString() : argValue.Write();
}

}  // namespace

KRTRewardedAdEventParams::KRTRewardedAdEventParams(const std::string& argGameLocation, const std::string& argRewardType,
                                                   int argRewardAmount) {
    Add("Entry_Point", argGameLocation);
    Add("Reward_Detail", argRewardType + "_" + std::to_string(argRewardAmount));
    Add("Gained_Reward", argRewardAmount);
}

void KRTRewardedAdEvent::FillTreasureDataParams(Json& argParameters) const {
    KRTFlurryTdEventBase::FillTreasureDataParams(argParameters);
    // The data warehouse expects numbers for this event, but texts for all others.
    const bool keepsNumbers = TdEventName() == "RVStarted";
    for (const auto& [key, value] : adEventParams.Members()) {
        argParameters.Set("parameter_" + key, keepsNumbers ? value : Json(TextOf(value)));
    }
}

void KRTRewardedAdEvent::FillFlurryParameters(AnalyticsParameters& argParameters) const {
    for (const auto& [key, value] : adEventParams.Members()) argParameters[key] = TextOf(value);
}

void KRTRewardedAdEventHandler::Log(const char* argEvent, const KRTRewardedAdEventParams& argParams) const {
    Json params = GetAdParams(argParams.ToDictionary());
    if (KRTAdManager::instance) {
        params.Set("rv_watched_current_session", KRTAdManager::instance->rvsWatchedInCurrentSession);
    }
    KRTIEventLog::Log<KRTRewardedAdEvent>(argEvent, std::move(params));
}

}  // namespace KRT
