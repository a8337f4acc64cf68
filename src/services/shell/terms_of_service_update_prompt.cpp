#include "services/shell/terms_of_service_update_prompt.h"

#include "app/ad_services.h"
#include "app/app_manager.h"
#include "app/app_session_info.h"
#include "foundation/text_format.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "screens/standard_ui_manager.h"
#include "services/privacy/user_data_rights_manager.h"

namespace QDZ {

namespace {

constexpr const char* kSavedVersion = "CurrentUpdatePromptVersion";
constexpr const char* kVersionParam = "TermsOfServiceUpdatePromptVersion";
constexpr const char* kMainTextParam = "TermsOfServiceUpdatePromptMainText";

constexpr const char* kFirstVersion = "CCPA_2020";  // players are never asked to accept this one
constexpr const char* kFreshInstall = "FreshInstall";

constexpr const char* kMainText = "We've updated our {1} and {2} for {0}! Please review and \"Accept\" to continue";
constexpr const char* kTermsLink = "<link=\"TOS\"><color=blue><u>Terms of Service</u></color></link>";
constexpr const char* kPrivacyLink = "<link=\"PP\"><color=blue><u>Privacy Policy</u></color></link>";

}  // namespace

void QDZTermsOfServiceUpdatePrompt::OnAdParamsReady() {
    if (!KRTAppSessionInfo::instance.IsFreshInstall()) return;
    currentUpdatePromptVersion = KRTIAdServices::ParamString(kVersionParam, kFirstVersion);
}

void QDZTermsOfServiceUpdatePrompt::OnFreshInstall() {
    currentUpdatePromptVersion = KRTIAdServices::ParamString(kVersionParam, kFreshInstall);
}

bool QDZTermsOfServiceUpdatePrompt::AttemptToShow() {
    if (!ShouldShow()) return false;
    Show();
    return true;
}

bool QDZTermsOfServiceUpdatePrompt::ShouldShow() {
    const std::string version = KRTIAdServices::ParamString(kVersionParam, kFirstVersion);
    if (currentUpdatePromptVersion == kFreshInstall) {
        currentUpdatePromptVersion = version;
        return false;
    }
    latestUpdatePromptVersion = version;
    return version != currentUpdatePromptVersion && version != kFirstVersion;
}

void QDZTermsOfServiceUpdatePrompt::Show() {
    QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance();
    const Ref<QDZMessageBoxController> box = ui ? ui->CreateMessageBox() : nullptr;
    if (!box) return;
    box->SetTitle(KRTAppManager::instance->GetAppTitle());
    box->SetMainText(GetMainText());
    box->SetImage("img_messagebox_happy_king");
    box->SetCancelable(false);
    box->SetButton2Active(false);
    box->EnableTouchOnTextLinks(GetTextLinkActions());
    box->SetButton1(LocStringExtentions::Get(LocKey::QDZ_ACCEPT),
                    {this, &QDZTermsOfServiceUpdatePrompt::HandleAccepted}, QDZMessageBoxController::Blue);
    ui->ShowView(box);
}

std::string QDZTermsOfServiceUpdatePrompt::GetMainText() const {
    const std::string text = KRTIAdServices::ParamString(kMainTextParam, kMainText);
    return text::Format(text, KRTAppManager::instance->GetAppTitle(), kTermsLink, kPrivacyLink);
}

QDZMessageBoxController::LinkActions QDZTermsOfServiceUpdatePrompt::GetTextLinkActions() const {
    return {{"TOS", &KRTUserDataRightsManager::ShowTermsOfService},
            {"PP", &KRTUserDataRightsManager::ShowPrivacyPolicy}};
}

void QDZTermsOfServiceUpdatePrompt::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetString(kSavedVersion, currentUpdatePromptVersion);
}

void QDZTermsOfServiceUpdatePrompt::LoadMyData(KRTIStorageReader& argReader) {
    currentUpdatePromptVersion = argReader.GetString(kSavedVersion, kFirstVersion);
}

}  // namespace QDZ
