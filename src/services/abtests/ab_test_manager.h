#pragma once

#include "app/singleton.h"

#include <string>

namespace KRT {

// Puts players into the groups of running trials, as far as the application manager knows it.
class KRTABTestManager : public KRTSingletonManagerBehaviour<KRTABTestManager> {
public:
    virtual void InitializeTests(bool argIsNewUser) = 0;
    virtual void HandleLaunchUrl(const std::string& argTestName, const std::string& argBucketName) = 0;
};

}  // namespace KRT
