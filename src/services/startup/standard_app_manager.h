#pragma once

#include "app/app_manager.h"

namespace QDZ {

// The application manager of every game of the house: start-up prompts, and what the loading screen waits for.
class QDZStandardAppManager : public KRTAppManager {
public:
    static inline Ref<QDZStandardAppManager> qdzInstance;

    virtual bool IsRightHandedMode() const = 0;

    // On the very first start the loading screen waits for the remote parameters.
    virtual bool ShouldWaitForAdParamsToDismissLoadingScreen() const;

protected:
    void RegisterInstance() override;
};

}  // namespace QDZ
