#pragma once

#include "platform/base/callback.h"

#include <string>

namespace KRT {

// What every part of the program may ask of the ad manager, who lives floors above: values that the makers change from
// afar, and whether an ad covers the game. The manager hands itself over when it wakes. Until there is one, every value
// is the default.
//
//   KRTIAdServices::ParamInt("minFpsTarget", 30)
class KRTIAdServices {
public:
    static inline Ref<KRTIAdServices> instance;

    virtual ~KRTIAdServices() = default;
    virtual std::string GetAdParamString(const std::string& argKey, const std::string& argDefault) const = 0;
    virtual int GetAdParamInt(const std::string& argKey, int argDefault) const = 0;
    virtual bool GetAdParamBool(const std::string& argKey, bool argDefault) const = 0;
    // At once when the values have arrived, else once when they do. An equal callback waits once.
    virtual void RegisterOnAdParamsReadyCB(const Action& argCallback) = 0;
    virtual bool IsShowingAd() const = 0;
    virtual std::string GetBVXID() = 0;  // the player across the makers' apps; empty while unknown

    // --- The same, with or without an ad manager ---
    static std::string ParamString(const std::string& argKey, const std::string& argDefault) {
        return instance ? instance->GetAdParamString(argKey, argDefault) : argDefault;
    }
    static int ParamInt(const std::string& argKey, int argDefault) {
        return instance ? instance->GetAdParamInt(argKey, argDefault) : argDefault;
    }
    static bool ParamBool(const std::string& argKey, bool argDefault) {
        return instance ? instance->GetAdParamBool(argKey, argDefault) : argDefault;
    }
    static void WhenParamsReady(const Action& argCallback) {  // never without an ad manager
        if (instance) instance->RegisterOnAdParamsReadyCB(argCallback);
    }
    static bool IsAdShowing() { return instance && instance->IsShowingAd(); }
};

}  // namespace KRT
