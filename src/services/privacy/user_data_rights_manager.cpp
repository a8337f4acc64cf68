#include "services/privacy/user_data_rights_manager.h"

#include "platform/files/settings.h"
#include "platform/program/program.h"

namespace KRT {

void KRTUserDataRightsManager::ShowTermsOfService() {
    TheProgram().OpenAddress(TheSettings().Text("links.termsOfService", "https://www.example.com/terms"));
}

void KRTUserDataRightsManager::ShowPrivacyPolicy() {
    TheProgram().OpenAddress(TheSettings().Text("links.privacyPolicy", "https://www.example.com/privacy"));
}

}  // namespace KRT
