#include "services/ads/ad_manager_app_delegate.h"

#include "app/firebase_crashlytics.h"

namespace QDZ {

void QDZStandardAdManagerAppDelegate::LogAdCrashData(const std::string& argKey, const std::string& argValue) {
    KRTFirebaseCrashlytics::SetCustomKey(argKey, argValue);
}

}  // namespace QDZ
