#pragma once

#include "platform/base/families.h"

#include <string>

namespace KRT {

// Functions of the game that the ad manager calls.
class KRTIAdManagerAppDelegate {
public:
    virtual ~KRTIAdManagerAppDelegate() = default;
    virtual bool IsRunningOnTablet() const = 0;
    virtual bool IsAudioEnabled() const = 0;
    // Adds a value of the advertising library to crash reports.
    virtual void LogAdCrashData(const std::string& argKey, const std::string& argValue) = 0;
    virtual std::string GetDebugAdParamUrl() const = 0;
};

}  // namespace KRT

namespace QDZ {

class QDZStandardAdManagerAppDelegate : public KRTIAdManagerAppDelegate {
public:
    void LogAdCrashData(const std::string& argKey, const std::string& argValue) override;
    std::string GetDebugAdParamUrl() const override { return ""; }
};

}  // namespace QDZ
