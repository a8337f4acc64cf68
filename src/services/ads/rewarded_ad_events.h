#pragma once

#include "app/analytics_event.h"

#include <string>

namespace KRT {

// Analytics parameters of a rewarded video: where it was requested, and for which reward.
class KRTRewardedAdEventParams {
public:
    KRTRewardedAdEventParams() = default;
    KRTRewardedAdEventParams(const std::string& argGameLocation, const std::string& argRewardType, int argRewardAmount);

    void Add(const std::string& argKey, Json argValue) { adParams.Set(argKey, std::move(argValue)); }
    const Json& ToDictionary() const { return adParams; }

private:
    Json adParams = Json::MakeObject();
};

// Analytics event for one step of a rewarded video. It has the same name in all services.
class KRTRewardedAdEvent final : public KRTFlurryTdEventBase {
public:
    KRTRewardedAdEvent(const std::string& argName, Json argParams)
        : KRTFlurryTdEventBase(argName), adEventParams(std::move(argParams)) {}

    void FillTreasureDataParams(Json& argParameters) const override;
    void FillFlurryParameters(AnalyticsParameters& argParameters) const override;

private:
    Json adEventParams;
};

// Logs each step of a rewarded video to analytics. Games can derive from it to add parameters.
class KRTRewardedAdEventHandler {
public:
    virtual ~KRTRewardedAdEventHandler() = default;
    virtual void OnAdRequested(const KRTRewardedAdEventParams& argParams) { Log("RVRequested", argParams); }
    virtual void OnAdStarted(const KRTRewardedAdEventParams& argParams) { Log("RVStarted", argParams); }
    virtual void OnAdCompleted(const KRTRewardedAdEventParams& argParams) { Log("RVCompleted", argParams); }
    virtual void OnAdRewarded(const KRTRewardedAdEventParams& argParams) { Log("RVRewarded", argParams); }
    virtual void OnAdSkipped(const KRTRewardedAdEventParams& argParams) { Log("RVSkipped", argParams); }
    virtual void OnAdFailed(const std::string& argErrorMessage, KRTRewardedAdEventParams argParams) {
        argParams.Add("Failed_Reason", argErrorMessage);
        Log("RVFailed", argParams);
    }
    virtual void OnAdClicked(const KRTRewardedAdEventParams& argParams) { Log("RVClicked", argParams); }

protected:
    virtual Json GetAdParams(Json argParams) const { return argParams; }

private:
    void Log(const char* argEvent, const KRTRewardedAdEventParams& argParams) const;
};

}  // namespace KRT
