#include "screens/standard_ui_manager.h"

#include "audio/feature_audio_manager.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "platform/draw/texture.h"
#include "platform/ui/pointer_dispatcher.h"
#include "screens/gender_picker.h"
#include "screens/header_controller.h"
#include "screens/hints_banner.h"
#include "screens/loading_screen_controller.h"
#include "screens/log_viewer.h"
#include "screens/menus/list_view_controller.h"
#include "screens/message_box_controller.h"
#include "screens/play_menu.h"
#include "screens/progression/level_up_controller.h"
#include "screens/progression/progression_controller.h"
#include "screens/results_screen.h"
#include "screens/results_tray.h"
#include "screens/toasts/toast_system.h"
#include "screens/toolbar_controller.h"
#include "screens/weekly_events.h"
#include "services/ads/ad_manager.h"
#include "ui/kit_controls.h"

#include <utility>

namespace QDZ {

void RegisterStandardTemplates() {
    templates::Register(kHeaderTemplate);
    templates::Register(kToolbarTemplate);
    templates::Register(kVerticalToolbarTemplate);
    templates::Register(kPlayMenuTemplate);
    templates::Register(kResultsTemplate);
    templates::Register(kGenderPickerTemplate);
    templates::Register(kLogViewTemplate);
    templates::Register(kToastSystemTemplate);
    templates::Register(kToastTemplate);
    templates::Register(kHintsBannerTemplate);
    templates::Register(kMessageBoxTemplate);
    templates::Register(kListViewTemplate);
    templates::Register(kProgressionBarTemplate);
    templates::Register(kExperienceBannerTemplate);
    templates::Register(kLevelUpTemplate);
    templates::Register(kVictoryTemplate);
    templates::Register(Template<KRTBadge>("screens/badge", kit::BadgeTemplate));
    templates::Register(Template<KRTLoadingIndicator>("screens/loading_indicator", kit::LoadingIndicatorTemplate));
}

void QDZStandardUIManager::DoFirstUpdate() {
    KRTUIManager::DoFirstUpdate();
    // The first update may run again, but each screen must be created only once.
    if (!toolbar) {
        CreateToolbar();
        SetUpToolbar();
    }
    if (!header) {
        CreateHeader();
        SetUpHeader();
    }
    if (!playMenu) {
        CreatePlayMenu();
        SetUpPlayMenu();
    }
    if (!toastSystem) CreateToastSystem();
    if (!resultsScreen) {
        CreateResultsScreen();
        InitializeResultsScreen();
    }
    if (!settingsMenu) {
        CreateSettingsMenu();
        SetUpSettingsMenu();
    }
    if (!victoryAnimationUI) {
        CreateBasicVictoryUI();
        InitializeBasicVictoryAnimation();
    }
    if (!experienceAnimationUI && QDZProgressionManager::instance) {
        CreateExperienceAnimationUI();
        InitializeExperienceAnimation();
    }
    if (!hintBanner) {
        CreateHintTextBanner();
        InitializeHintTextBanner();
    }
    PrecacheProgressionUI();
    badgePrefab = templates::Find<KRTBadge>(PrefabDefs().badgePath);
    // Uploads the textures of popups, so that the first popup opens as fast as all others.
    for (const char* picture : {"panel", "img_messagebox_wifi"}) {
        if (const auto sprite = pictures::Find(picture)) sprite->texture->UploadSoon();
    }
}

void QDZStandardUIManager::DoUpdate(KRTTimeVals argTimeVals) {
    KRTUIManager::DoUpdate(argTimeVals);
    if (progressionBarController && QDZProgressionManager::IsProgressionEnabled())
        progressionBarController->DoUpdate(argTimeVals);
    if (toastSystem) toastSystem->DoUpdate(argTimeVals);
}

// --- Screens that are hidden until they are used ---

void QDZStandardUIManager::CreateResultsScreen() {
    resultsScreen = templates::Find<QDZResultsController>(PrefabDefs().resultsScreenPath).Instantiate(GetUiRoot());
    resultsScreen->GetNode().SetActive(false);
}

void QDZStandardUIManager::InitializeResultsScreen() {
    resultsScreen->Init(currentLayout, SupportedLayouts());
}

void QDZStandardUIManager::CreateBasicVictoryUI() {
    victoryAnimationUI =
        templates::Find<QDZVictoryAnimation>(PrefabDefs().victoryAnimationPath).Instantiate(GetUiRoot());
    victoryAnimationUI->GetNode().SetActive(false);
}

void QDZStandardUIManager::CreateExperienceAnimationUI() {
    experienceAnimationUI =
        templates::Find<QDZExperienceAnimation>(PrefabDefs().experienceBannerPath).Instantiate(GetUiRoot());
    experienceAnimationUI->GetNode().SetActive(false);
}

void QDZStandardUIManager::CreateHintTextBanner() {
    hintBanner = templates::Find<QDZHintsBannerController>(PrefabDefs().hintBannerPath).Instantiate(GetUiRoot());
    hintBanner->GetNode().SetActive(false);
}

void QDZStandardUIManager::InitializeHintTextBanner() {
    hintBanner->Init(currentLayout, SupportedLayouts());
}

// --- Popups that few games use ---

QDZResultsController* QDZStandardUIManager::ShowResultsScreen(Action argOnTweenInComplete) {
    ShowView(resultsScreen, {.onShown = std::move(argOnTweenInComplete)});
    return resultsScreen.Get();
}

void QDZStandardUIManager::DismissResultsScreen(Action argOnDismiss) {
    DismissView(resultsScreen, {.onDismissed = std::move(argOnDismiss)});
}

float QDZStandardUIManager::OpenResultsTray(float argShortestPhone, bool argIsOverToolbar) {
    QDZIResultsTray* tray = ResultsScreenCrossPromoTray();
    if (!tray || !tray->IsResultScreenTrayReady()) return 0.0f;
    const Vec2 screen = GetCanvasSize();
    const bool hasRoom = currentLayout.device == KRTLayout::Tablet || screen.y / screen.x >= argShortestPhone;
    if (!tray->TrayIsAttached()) tray->AttachCrossPromoTray();
    tray->UpdateTrayOpenedPosition(argIsOverToolbar);
    tray->UpdateCrossPromoTrayVisibility(hasRoom);
    if (!hasRoom) return 0.0f;
    return argIsOverToolbar ? GetToolbarTop() + tray->GetResultsTrayHeight(false) : tray->GetResultsTrayHeight(true);
}

void QDZStandardUIManager::CloseResultsTray() {
    if (QDZIResultsTray* tray = ResultsScreenCrossPromoTray()) tray->DetachCrossPromoTray();
}

void QDZStandardUIManager::ShowGenderPickerDialog(Action argDoneCallback) {
    const Ref<QDZGenderPickerController> picker =
        InstantiateMultiLayoutUI<QDZGenderPickerController>(PrefabDefs().genderPickerPath);
    picker->SetGenderPickedCallback([onDone = std::move(argDoneCallback)](KRTGender gender) {
        QDZAudioManager::Play(gender == KRTGender::Male ? &QDZAudioHooks::progressionGenderMalePicked
                                                        : &QDZAudioHooks::progressionGenderFemalePicked);
        if (QDZProgressionManager::instance) QDZProgressionManager::instance->SetTitleGender(gender);
        onDone();
    });
    ShowView(picker);
}

// --- Toasts ---

void QDZStandardUIManager::CreateToastSystem() {
    if (PrefabDefs().toastSystem.empty()) return;
    toastSystem = templates::Find<QDZToastSystem>(PrefabDefs().toastSystem).Instantiate(GetUiRoot());
    if (!toastSystem) return;
    toastSystem->Init(*this);
    SetupToastSystem();
}

void QDZStandardUIManager::DequeueNextToast() {
    if (toastSystem) toastSystem->DequeueNextToast();
}

bool QDZStandardUIManager::CanDisplayToast() const {
    return !IsViewDisplayed() && !QDZLoadingScreenController::IsLoadingScreenVisible() &&
           !KRTIAdServices::IsAdShowing();
}

bool QDZStandardUIManager::PerUpdateCanDismissToast() const {
    return !KRTIAdServices::IsAdShowing();
}

// --- Messages ---

Ref<QDZMessageBoxController> QDZStandardUIManager::CreateMessageBox() {
    return InstantiateMultiLayoutUI<QDZMessageBoxController>(PrefabDefs().messageBoxPath);
}

void QDZStandardUIManager::ShowMessageBox(const KRTMessageBoxConfig& argConfig) {
    const Ref<QDZMessageBoxController> box = CreateMessageBox();
    if (!box) return;
    box->SetupMessageBoxFromConfig(argConfig);
    ShowView(box);
}

void QDZStandardUIManager::ShowInternetConnectionRequired(Action argOnDismiss) {
    ShowMessageBox({.bodyText = LocStringExtentions::Get(LocKey::QDZ_NO_INTERNET_TEXT),
                    .iconResourceName = "img_messagebox_wifi",
                    .button1Text = LocStringExtentions::Get(LocKey::QDZ_OK),
                    .button1Color = message_box::kBlue,
                    .button1Action = std::move(argOnDismiss)});
}

void QDZStandardUIManager::ShowAdNotAvailableMessage(Action argOnConfirm) {
    ShowAdMessage(LocKey::QDZ_REWARDED_AD_NOT_AVAILABLE_TITLE, LocKey::QDZ_REWARDED_AD_NOT_AVAILABLE_BODY,
                  std::move(argOnConfirm));
}

void QDZStandardUIManager::ShowNoSkippingAdMessage(Action argOnConfirm) {
    ShowAdMessage(LocKey::QDZ_REWARDED_AD_SKIPPED_TITLE, LocKey::QDZ_REWARDED_AD_SKIPPED_BODY, std::move(argOnConfirm));
}

void QDZStandardUIManager::ShowAdMessage(LocKey argTitle, LocKey argBody, Action argOnConfirm) {
    ShowMessageBox({.headerText = LocStringExtentions::Get(argTitle),
                    .bodyText = LocStringExtentions::Get(argBody),
                    .button1Text = LocStringExtentions::Get(LocKey::QDZ_CLOSE),
                    .button1Color = message_box::kBlue,
                    .button1Action = std::move(argOnConfirm)});
}

// --- Loading indicator ---

unsigned QDZStandardUIManager::ShowLoadingIndicator(Action argOnCancel, float argVisualDelay, bool argAllowCancel) {
    if (!loadingIndicator) {
        loadingIndicator =
            templates::Find<KRTLoadingIndicator>(PrefabDefs().loadingIndicatorPath).Instantiate(GetUiRoot());
        loadingIndicator->setVisibilityDelegate = {this, &QDZStandardUIManager::SetLoadingIndicatorVisibility};
    }
    return loadingIndicator->StartLoading(std::move(argOnCancel), argVisualDelay, argAllowCancel);
}

void QDZStandardUIManager::DismissLoadingIndicator(unsigned argOperationId) {
    if (loadingIndicator) loadingIndicator->StopLoading(argOperationId);
}

void QDZStandardUIManager::SetLoadingIndicatorVisibility(bool argIsVisible) {
    if (argIsVisible) {
        ShowView(loadingIndicator);
    } else {
        DismissView(loadingIndicator);
    }
}

// --- Header and toolbar ---

void QDZStandardUIManager::CreateToolbar() {
    toolbar = templates::Find<QDZToolbarController>(PrefabDefs().defaultToolbarPath).Instantiate(GetUiRoot());
    if (toolbar) toolbar->GetNode().SetSiblingIndex(1);
}

void QDZStandardUIManager::SetUpToolbar() {
    if (!toolbar) return;
    toolbar->Init(currentLayout, SupportedLayouts());
    AddPersistentView(toolbar);
}

void QDZStandardUIManager::CreateHeader() {
    header = templates::Find<QDZHeaderController>(PrefabDefs().headerPath).Instantiate(GetUiRoot());
    if (header) header->GetNode().SetSiblingIndex(2);
}

void QDZStandardUIManager::SetUpHeader() {
    if (!header) return;
    header->Init(currentLayout, SupportedLayouts());
    AddPersistentView(header);
    header->DoFirstUpdate();
}

void QDZStandardUIManager::CreatePlayMenu() {
    playMenu = templates::Find<QDZPlayMenuController>(PrefabDefs().defaultPlayMenuPath).Instantiate(GetUiRoot());
    if (playMenu) playMenu->GetNode().SetActive(false);
}

void QDZStandardUIManager::SetUpPlayMenu() {
    if (playMenu) playMenu->Init(currentLayout, SupportedLayouts());
}

float QDZStandardUIManager::GetToolbarTop() const {
    const QDZIWeeklyEvents* events = QDZIWeeklyEvents::instance.Get();
    return (toolbar ? toolbar->GetTopPosition() : 0.0f) + (events ? events->GetHeightAboveToolbar() : 0.0f);
}

bool QDZStandardUIManager::IsScreenPointBlockedByUI(Vec2 argScreenPoint) const {
    return (toolbar && toolbar->BlocksScreenPoint(argScreenPoint, GetUiCamera())) ||
           (header && header->BlocksScreenPoint(argScreenPoint, GetUiCamera()));
}

void QDZStandardUIManager::SetHUDVisible(bool argVisible) {
    const auto show = [this](const auto& argBar) {
        argBar->GetNode().SetActive(true);
        AddPersistentView(argBar);
    };
    const auto hide = [this](const auto& argBar) {
        RemovePersistentView(argBar);
        if (argBar) argBar->GetNode().SetActive(false);
    };
    if (toolbar && toolbar->IsToolbarShowing() != argVisible) {
        toolbar->ToggleToolbar(argVisible ? Action() : Action(this, [this, hide] {
            if (!toolbar->IsToolbarShowing()) hide(toolbar);
        }));
        if (argVisible) show(toolbar);
    }
    if (QDZIWeeklyEvents::instance) QDZIWeeklyEvents::instance->HandleHUDVisible(argVisible);
    if (!header) return;
    if (toolbar && !argVisible && currentLayout.orientation == KRTLayout::Landscape)
        header->SetStatsContainerVisiblity(false, true);
    isHeaderShowing = argVisible;
    header->SetVisibility(argVisible, true, argVisible ? Action() : Action(this, [this, hide] {
                              if (!isHeaderShowing) hide(header);
                          }));
    if (argVisible) show(header);
}

void QDZStandardUIManager::SetToolbarShowing(bool argShow, Action argOnComplete) {
    if (toolbar && toolbar->IsToolbarShowing() != argShow) ToggleToolbar(std::move(argOnComplete));
}

void QDZStandardUIManager::ToggleToolbar(Action argOnCompleted) {
    if (!toolbar) return;
    toolbar->ToggleToolbar(std::move(argOnCompleted));
    if (QDZIWeeklyEvents::instance) QDZIWeeklyEvents::instance->HandleToolbarToggled(toolbar->IsToolbarShowing());
}

void QDZStandardUIManager::SetToolbarButtonInteractable(QDZToolbarButtonSlot argSlot, bool argAllow) {
    if (toolbar) toolbar->SetButtonInteractable(argSlot, argAllow);
}

void QDZStandardUIManager::SetToolbarButtonsInteractable(bool argAllow) {
    if (toolbar) toolbar->SetAllButtonsInteractable(argAllow);
}

void QDZStandardUIManager::SetHeaderButtonsInteractable(bool argAllow) {
    if (header) header->SetAllButtonsInteractable(argAllow);
}

void QDZStandardUIManager::SetHUDButtonsInteractable(bool argAllow) {
    SetHeaderButtonsInteractable(argAllow);
    SetToolbarButtonsInteractable(argAllow);
    if (QDZIWeeklyEvents::instance) QDZIWeeklyEvents::instance->SetEventButtonInteractable(argAllow);
}

void QDZStandardUIManager::DisableInput() {
    Pointers().SetEnabled(false);
}
void QDZStandardUIManager::EnableInput() {
    Pointers().SetEnabled(true);
}

// --- Banners ---

bool QDZStandardUIManager::PlayfieldBannerAdsLayoutConfig::BannerAdEnabledForLayout(const KRTLayout& argLayout) const {
    const bool isPortrait = argLayout.IsOrientationMatch(KRTLayout::Portrait);
    if (argLayout.IsDeviceMatch(KRTLayout::Phone))
        return isPortrait ? showBannerForPhonePortrait : showBannerForPhoneLandscape;
    return isPortrait ? showBannerForTabletPortrait : showBannerForTabletLandscape;
}

bool QDZStandardUIManager::ShouldCurrentLayoutEnableHeaderBannerAds() const {
    return headerBannerAdConfig.BannerAdEnabledForLayout(currentLayout);
}

// While a view without space for a banner is in front, the banner is dismissed.
void QDZStandardUIManager::CheckIfNeedToShowBannerAd(View* argView) {
    KRTAdManager* ads = KRTAdManager::instance.Get();
    if (!ads || !DoesGameSupportBannerAdsForDevicePlatform()) return;
    auto* displayer = dynamic_cast<KRTIBannerAdDisplayer*>(argView);
    if (ads->AreAdsEnabled() && displayer && displayer->ShouldShowBannerAd()) {
        ads->ShowBannerAd(displayer->GetBannerAdPosition());
        displayer->ShowBannerAd(ads->internalBannerAdDefinition);
        return;
    }
    ads->DismissBannerAd();
    if (displayer) displayer->HideBannerAd();
}

void QDZStandardUIManager::CheckIfNeedToShowBannerAd() {
    if (IsViewDisplayed()) CheckIfNeedToShowBannerAd(GetTopDisplayedView());
}

bool QDZStandardUIManager::ShouldBannerAdBeShowing() const {
    const auto* displayer = dynamic_cast<const KRTIBannerAdDisplayer*>(GetTopmostUI());
    return displayer && displayer->ShouldShowBannerAd();
}

// --- The view stack ---

void QDZStandardUIManager::HandlePushedView(View& argView) {
    KRTUIManager::HandlePushedView(argView);
    CheckIfNeedToShowBannerAd(&argView);
    if (!WillAnyViewBeShowing()) HandleFirstViewPushed();
}

void QDZStandardUIManager::HandleViewPushAnimationStarted(bool argPlayDefaultSound) {
    if (argPlayDefaultSound) QDZAudioManager::Play(&QDZAudioHooks::windowInSound);
}

void QDZStandardUIManager::HandleViewThatWillBeDismissed(View& argView) {
    KRTUIManager::HandleViewThatWillBeDismissed(argView);
    CheckIfNeedToShowBannerAd(GetTopDisplayedView());
}

void QDZStandardUIManager::HandlePoppedView(View* argView) {
    KRTUIManager::HandlePoppedView(argView);
    if (!WillAnyViewBeShowing()) onLastViewPopped.Trigger();
}

void QDZStandardUIManager::HandleViewPopAnimationStarted(bool argPlayDefaultSound) {
    if (argPlayDefaultSound) QDZAudioManager::Play(&QDZAudioHooks::windowOutSound);
}

void QDZStandardUIManager::UpdateDisplayedUILayout(const std::vector<Ref<View>>& argViews, const KRTLayout& argLayout) {
    KRTUIManager::UpdateDisplayedUILayout(argViews, argLayout);
    CheckIfNeedToShowBannerAd();
}

}  // namespace QDZ
