#include "services/shell/update_app_prompt.h"

#include "app/ad_services.h"
#include "app/app_manager.h"
#include "app/device.h"
#include "foundation/text_format.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "screens/standard_ui_manager.h"
#include "ui/message_box_config.h"

#include <charconv>

namespace QDZ {

namespace {

constexpr const char* kVersion = "UpdatePromptVersionNumber";  // saved key and remote parameter
constexpr const char* kCount = "UpdatePromptCount";
constexpr const char* kFutureDate = "UpdatePromptFutureDate";

}  // namespace

QDZUpdateAppPrompt::Version QDZUpdateAppPrompt::ReadVersion(std::string_view argText) {
    Version version;
    const char* end = argText.data() + argText.size();
    const auto [dot, error] = std::from_chars(argText.data(), end, version.major);
    if (error == std::errc() && dot != end && *dot == '.') std::from_chars(dot + 1, end, version.minor);
    return version;
}

QDZUpdateAppPrompt::Version QDZUpdateAppPrompt::GetCurrentVersion() {
    return {KRTUtil::AndroidGetVersionCode(), 0};
}

QDZUpdateAppPrompt::Version QDZUpdateAppPrompt::GetUpdateVersion() {
    return {KRTIAdServices::ParamInt(kVersion, 0), 0};
}

bool QDZUpdateAppPrompt::AttemptToShow() {
    if (!ShouldShow()) return false;
    Show();
    return true;
}

bool QDZUpdateAppPrompt::ShouldShow() {
    const Version update = GetUpdateVersion();
    if (GetCurrentVersion() >= update) return false;
    if (currentUpdatePromptVersion < update) {
        currentUpdatePromptVersion = update;
        timesPrompted = 0;
        scheduledTime = DateTime::kMinValue;
        return true;
    }
    return timesPrompted < MAX_PROMPT_COUNT && scheduledTime <= KRTDateTime::Now();
}

void QDZUpdateAppPrompt::Show() {
    QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance();
    if (!ui) return;
    ui->ShowMessageBox({
        .headerText = LocStringExtentions::Get(LocKey::QDZ_UPDATE_APP_PROMPT_TITLE),
        .bodyText = text::Format(LocStringExtentions::Get(LocKey::QDZ_UPDATE_APP_PROMPT_MESSAGE),
                                 KRTAppManager::instance->GetAppTitle()),
        .iconResourceName = ui->GetMessageBoxAppIcon(),
        .button1Text = LocStringExtentions::Get(LocKey::QDZ_UPDATE_APP_PROMPT_NO_BUTTON),
        .button1Color = message_box::kBlue,
        .button1Action = {this, &QDZUpdateAppPrompt::HandlePostponed},
        .button2Text = LocStringExtentions::Get(LocKey::QDZ_UPDATE_APP_PROMPT_YES_BUTTON),
        .button2Color = message_box::kGreen,
        .button2Action = {this, &QDZUpdateAppPrompt::HandleAccepted},
        .cancelAction = {this, &QDZUpdateAppPrompt::HandlePostponed},
    });
    onPromptShown.Trigger();
}

void QDZUpdateAppPrompt::HandlePostponed() {
    ++timesPrompted;
    scheduledTime = KRTDateTime::Today().AddDays(1);
}

void QDZUpdateAppPrompt::HandleAccepted() {
    onPromptAccepted.Trigger();
    KRTUtil::LaunchAppStorePage(KRTAppManager::instance->GetAppStoreID());
    timesPrompted = MAX_PROMPT_COUNT;
    scheduledTime = DateTime::kMinValue;
}

void QDZUpdateAppPrompt::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetString(kVersion,
                        text::Format("{0}.{1}", currentUpdatePromptVersion.major, currentUpdatePromptVersion.minor));
    argWriter.SetInt(kCount, timesPrompted);
    argWriter.SetDateTime(kFutureDate, scheduledTime);
}

void QDZUpdateAppPrompt::LoadMyData(KRTIStorageReader& argReader) {
    currentUpdatePromptVersion = ReadVersion(argReader.GetString(kVersion, "0.0"));
    timesPrompted = argReader.GetInt(kCount, 0);
    scheduledTime = argReader.GetDateTime(kFutureDate, DateTime::kMinValue);
}

}  // namespace QDZ
