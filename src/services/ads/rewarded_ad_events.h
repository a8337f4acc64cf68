#pragma once

#include "app/analytics_event.h"

#include <string>

namespace KRT {

// Where a video was asked for and what it was to earn, for analytics.
class KRTRewardedAdEventParams {
public:
    KRTRewardedAdEventParams() = default;
    KRTRewardedAdEventParams(const std::string& argGameLocation, const std::string& argRewardType, int argRewardAmount);

    void Add(const std::string& argKey, Json argValue) { adParams.Set(argKey, std::move(argValue)); }
    const Json& ToDictionary() const { return adParams; }

private:
    Json adParams = Json::MakeObject();
};

// One step of a video, under one name for every service.
class KRTRewardedAdEvent final : public KRTFlurryTdEventBase {
public:
    KRTRewardedAdEvent(const std::string& argName, Json argParams)
        : KRTFlurryTdEventBase(argName), adEventParams(std::move(argParams)) {}

    void FillTreasureDataParams(Json& argParameters) const override;
    void FillFlurryParameters(AnalyticsTexts& argParameters) const override;

private:
    Json adEventParams;
};

// Hears of every step of a rewarded video and tells analytics. A game that wants to say more there derives from it.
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
