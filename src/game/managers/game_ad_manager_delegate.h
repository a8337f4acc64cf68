#pragma once

#include "app/app_screen_manager.h"
#include "game/managers/user_settings.h"
#include "services/ads/ad_manager_app_delegate.h"

namespace Tessaron {

class TessaronAdManagerAppDelegate final : public QDZStandardAdManagerAppDelegate {
public:
    bool IsRunningOnTablet() const override { return KRTAppScreenManager::IsDeviceTablet(); }
    bool IsAudioEnabled() const override { return TessaronUserSettings::instance.areSoundsEnabled; }
};

}  // namespace Tessaron
