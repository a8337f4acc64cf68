#include "services/shell/user_tracking_popup.h"

#include "app/ad_services.h"
#include "app/app_manager.h"
#include "app/user_device_info.h"
#include "foundation/text_format.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "screens/message_box_controller.h"
#include "screens/standard_ui_manager.h"
#include "services/ads/ad_manager.h"

#include <utility>

namespace QDZ {

namespace {

constexpr const char* kShown = "UserTrackingPrePopupShown";

}  // namespace

bool QDZUserTrackingPopup::AttemptToShow(const Action& argOnPopupDismissed, bool) {
    popupDismissedCallback = argOnPopupDismissed;
    return false;
}

std::string QDZUserTrackingPopup::GetPrePopupBody() {
    const std::string defaultBody =
        text::Format(LocStringExtentions::Get(LocKey::QDZ_USER_TRACKING_PRE_POPUP_DEFAULT_BODY),
                     KRTAppManager::instance->GetAppTitle());
    return KRTIAdServices::ParamString("UserTrackingPrePopupBody", defaultBody);
}

void QDZUserTrackingPopup::ShowPrePopup() {
    QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance();
    const Ref<QDZMessageBoxController> box = ui ? ui->CreateMessageBox() : nullptr;
    if (!box) return;
    box->SetTitle(LocStringExtentions::Get(LocKey::QDZ_USER_TRACKING_PRE_POPUP_TITLE));
    box->SetMainText(GetPrePopupBody());
    box->SetImage(ui->GetMessageBoxAppIcon());
    box->SetButton1(LocStringExtentions::Get(LocKey::QDZ_OK), {this, [this] { onPrePopupClicked.Trigger(); }},
                    QDZMessageBoxController::Blue);
    box->SetButton2Active(false);
    box->SetCancelable(false);
    box->SetOnDismissedCompleteAction({this, &QDZUserTrackingPopup::ShowPopup});
    ui->ShowView(box);
    onPrePopupShown.Trigger();
}

void QDZUserTrackingPopup::ShowPopup() {
    KRTAdManager* ads = KRTAdManager::instance.Get();
    if (!ads) return;
    ads->RegisterOnTrackingPopupCompleteCB({this, &QDZUserTrackingPopup::HandlePopupComplete});
    ads->ShowTrackingPopup();
}

void QDZUserTrackingPopup::HandlePopupComplete() {
    hasShownPopup = true;
    KRTUserDeviceInfo::RefreshAdvertisingIDAsync({this, [this] { onPopupComplete.Trigger(); }});
    std::exchange(popupDismissedCallback, nullptr)();
}

void QDZUserTrackingPopup::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetBool(kShown, hasShownPopup);
}

void QDZUserTrackingPopup::LoadMyData(KRTIStorageReader& argReader) {
    hasShownPopup = argReader.GetBool(kShown, false);
}

}  // namespace QDZ
