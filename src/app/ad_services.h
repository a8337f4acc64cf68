#pragma once

#include "platform/base/callback.h"

#include <string>

namespace KRT {

// Interface of the ad manager for the floors below it: remote parameters of the publisher, and whether an ad covers the
// game. The ad manager, or its substitute in a game without ads, sets `instance` when it wakes. While `instance` is
// null, every parameter has its default value.
//
//   KRTIAdServices::ParamInt("minFpsTarget", 30)
class KRTIAdServices {
public:
    static inline Ref<KRTIAdServices> instance;

    virtual ~KRTIAdServices() = default;
    virtual std::string GetAdParamString(const std::string& argKey, const std::string& argDefault) const = 0;
    virtual int GetAdParamInt(const std::string& argKey, int argDefault) const = 0;
    virtual bool GetAdParamBool(const std::string& argKey, bool argDefault) const = 0;
    // Calls argCallback once the remote parameters have arrived, or at once if they are there already. While it waits,
    // an equal callback is not added again.
    virtual void RegisterOnAdParamsReadyCB(const Action& argCallback) = 0;
    virtual bool IsShowingAd() const = 0;
    virtual std::string GetBVXID() = 0;  // identifies the player in all games of the publisher; empty if unknown

    // --- The same, but also usable while `instance` is null ---
    static std::string ParamString(const std::string& argKey, const std::string& argDefault) {
        return instance ? instance->GetAdParamString(argKey, argDefault) : argDefault;
    }
    static int ParamInt(const std::string& argKey, int argDefault) {
        return instance ? instance->GetAdParamInt(argKey, argDefault) : argDefault;
    }
    static bool ParamBool(const std::string& argKey, bool argDefault) {
        return instance ? instance->GetAdParamBool(argKey, argDefault) : argDefault;
    }
    static void WhenParamsReady(const Action& argCallback) {  // argCallback is lost if `instance` is null
        if (instance) instance->RegisterOnAdParamsReadyCB(argCallback);
    }
    static bool IsAdShowing() { return instance && instance->IsShowingAd(); }
};

}  // namespace KRT
