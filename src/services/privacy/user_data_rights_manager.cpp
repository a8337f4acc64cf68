#include "services/privacy/user_data_rights_manager.h"

#include "app/outside_pages.h"

namespace KRT {

void KRTUserDataRightsManager::ShowTermsOfService() {
    outside_pages::Open("termsOfService");
}

void KRTUserDataRightsManager::ShowPrivacyPolicy() {
    outside_pages::Open("privacyPolicy");
}

}  // namespace KRT
