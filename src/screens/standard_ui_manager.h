#pragma once

#include "app/sequence.h"
#include "localization/loc_key.h"
#include "screens/header_controller.h"
#include "screens/hints_banner.h"
#include "screens/menus/list_view_controller.h"
#include "screens/message_box_controller.h"
#include "screens/play_menu.h"
#include "screens/progression/experience_animation.h"
#include "screens/progression/level_up_controller.h"
#include "screens/progression/progression_controller.h"
#include "screens/results_tray.h"
#include "screens/toasts/toast_config.h"
#include "screens/toolbar_controller.h"
#include "screens/victory_animation.h"
#include "ui/loading_indicator.h"
#include "ui/ui_manager.h"

#include <string>

namespace QDZ {

class QDZCrossPromoTrayController;
class QDZResultsController;
class QDZToastSystem;

// The resource names of the templates that the standard screens are made from. A game's own list derives from it,
// changes what it has a template of its own for, and adds the game's.
struct QDZStandardLazyLoadingDefinitions {
    std::string headerPath = "screens/header";
    std::string defaultToolbarPath = "screens/toolbar";
    std::string defaultPlayMenuPath = "screens/play_menu";
    std::string hintBannerPath = "screens/hints_banner";
    std::string messageBoxPath = "screens/message_box";
    std::string badgePath = "screens/badge";
    std::string listViewPath = "screens/list_view";
    std::string loadingIndicatorPath = "screens/loading_indicator";
    std::string progressionBarPath = "screens/progression_bar";
    std::string experienceBannerPath = "screens/experience_banner";
    std::string levelUpPath = "screens/level_up";
    std::string victoryAnimationPath = "screens/victory";
    std::string resultsScreenPath = "screens/results";
    std::string genderPickerPath = "screens/gender_picker";
    std::string debugLogViewPath = "screens/log_view";
    std::string toastSystem = "screens/toasts";  // empty for a game without toasts
    std::string basicToastUi = "screens/toast";
};

// The view stack together with what every game of the house has on it: header, toolbar, message boxes. A game derives
// its own manager from it.
class QDZStandardUIManager : public KRTUIManager, public QDZIGameToastBehavior {
public:
    using KRTUIManager::KRTUIManager;

    static QDZStandardUIManager* QdzInstance() { return dynamic_cast<QDZStandardUIManager*>(instance.Get()); }

    virtual const QDZStandardLazyLoadingDefinitions& PrefabDefs() const = 0;

    // --- Messages ---
    virtual Ref<QDZMessageBoxController> CreateMessageBox();  // new, for the caller to fill and show
    void ShowMessageBox(const KRTMessageBoxConfig& argConfig) override;
    void ShowInternetConnectionRequired(Action argOnDismiss) override;
    void ShowAdNotAvailableMessage(Action argOnConfirm) override;
    void ShowNoSkippingAdMessage(Action argOnConfirm) override;
    virtual std::string GetMessageBoxAppIcon() const = 0;  // one of the message pictures

    // Where the phone closes pages as soon as they are left: how to change that, instead of the page.
    void ShowDisableDontKeepActivitiesPrompt(Action argOnDismiss = nullptr);

    // --- Menus ---
    // Ready to be shown. Without a text the button says "Done"; closing is up to the action.
    virtual Ref<QDZListViewController> CreateASettingsMenu(const std::string& argTitle,
                                                           const QDZListViewEntries& argEntries, Action argOnClose,
                                                           const std::string& argButtonText = {},
                                                           bool argDestroyOnDismiss = false);
    Ref<QDZListViewController> CreateAndShowListView(const std::string& argTitle, const QDZListViewEntries& argEntries,
                                                     Action argOnClose, const std::string& argButtonText = {},
                                                     bool argDestroyOnDismiss = false);
    QDZListViewController* SettingsMenu() const { return settingsMenu.Get(); }
    virtual void ShowSettingsMenu();
    virtual void ShowSettingsMenu(Action argOnTweenInComplete);
    virtual void DismissSettingsMenu();
    virtual void RefreshSettingsMenu();                                             // after a change from elsewhere
    QDZListViewController* StatisticsMenu() const { return statisticsMenu.Get(); }  // made for its first showing
    void ShowStatisticsMenu();
    void DismissStatisticsMenu();
    virtual void ShowResetStatisticsPrompt();
    virtual void ShowLegalSettings();
    void DismissLegalSettings();
    virtual void ShowUserDataRightsSettings();
    void DismissUserDataRightsSettings();

    // --- Popups that few games show ---
    QDZResultsController* ResultsScreen() const { return resultsScreen.Get(); }  // fill it before it shows
    virtual QDZResultsController* ShowResultsScreen(Action argOnTweenInComplete = nullptr);
    virtual void DismissResultsScreen(Action argOnDismiss = nullptr);
    // The strip of other games below results, on tablets and on phones of at least this shape, height by width.
    virtual QDZIResultsTray* ResultsScreenCrossPromoTray() const { return nullptr; }
    float OpenResultsTray(float argShortestPhone, bool argIsOverToolbar);  // how far it reaches up; 0 where none is
    void CloseResultsTray();
    void ShowGenderPickerDialog(Action argDoneCallback);  // once the player has chosen; kept with the titles

    // --- Toasts: only over the table, and their time stands still while an ad covers it ---
    QDZToastSystem* ToastSystem() const { return toastSystem.Get(); }
    void DequeueNextToast();
    bool CanEnqueueToast(const QDZToastBaseConfig&) const override { return true; }
    bool CanDisplayToast() const override;
    bool PerUpdateCanDismissToast() const override;

    // --- While something takes its time ---
    // Touches are blocked at once, the spinner comes after the delay. The callback comes once, when the operation is
    // dismissed or the player cancels it.
    unsigned ShowLoadingIndicator(Action argOnCancel, float argVisualDelay, bool argAllowCancel);  // its id, never 0
    void DismissLoadingIndicator(unsigned argOperationId);

    // --- Experience ---
    // The bar lies over the header and in front of every view that was shown before. Without one, whoever waits to see
    // it goes on at once.
    QDZProgressionController* ProgressionBar() const { return progressionBarController.Get(); }
    void ShowProgressionUI(bool argWithInteraction, Action argOnShown = nullptr);
    void HideProgressionUI(Action argOnHidden = nullptr);  // no callback where it is hidden
    void ShowProgressionAutomaticTitle();
    bool OnAndroidBackButtonPressed() override;  // closes the titles first, which lie over the views
    // Shows the oldest award that waits. None where there is no experience.
    std::shared_ptr<KRTISequence> CreateExperienceAnimationSequence(std::uint32_t argExperienceEarned,
                                                                    QDZExperienceAnimation::ClipType argClipType,
                                                                    bool argShouldHideProgressionUIAtEnd,
                                                                    const QDZGameWonExpResult& argResult);
    void StartProgressionAnimation(const Node& argStart, std::uint32_t argAwardXp, Action argOnComplete);
    void CancelProgressionAnimations(bool argUseOnCompleteCallback);
    virtual Ref<QDZLevelUpController> ShowLevelUpDialog(std::uint32_t argNewLevel,
                                                        const std::shared_ptr<Texture>& argRewardPicture,
                                                        std::string_view argRewardText, Action argDoneCallback);

    // --- Header and toolbar ---
    QDZHeaderController* Header() const { return header.Get(); }
    QDZToolbarController* Toolbar() const { return toolbar.Get(); }
    QDZPlayMenuController* PlayMenu() const { return playMenu.Get(); }
    QDZHintsBannerController* HintBanner() const { return hintBanner.Get(); }
    virtual QDZCrossPromoTrayController* CrossPromoTray() const { return nullptr; }  // opens over the toolbar
    virtual float GetToolbarTop() const;  // canvas units from the lower edge, with what stands on it
    virtual bool IsScreenPointBlockedByUI(Vec2 argScreenPoint) const;
    virtual void SetHUDVisible(bool argVisible);
    virtual void SetToolbarShowing(bool argShow, Action argOnComplete = nullptr);  // no callback where nothing changes
    virtual void ToggleToolbar(Action argOnCompleted = nullptr);
    void SetToolbarButtonInteractable(QDZToolbarButtonSlot argSlot, bool argAllow);
    virtual void SetToolbarButtonsInteractable(bool argAllow);
    virtual void SetHeaderButtonsInteractable(bool argAllow);
    virtual void SetHUDButtonsInteractable(bool argAllow);

    const Template<KRTBadge>& BadgePrefab() const { return badgePrefab; }

    // --- Banners ---
    // On which screens the header has room for one.
    struct PlayfieldBannerAdsLayoutConfig {
        bool showBannerForPhonePortrait = false;
        bool showBannerForPhoneLandscape = false;
        bool showBannerForTabletPortrait = false;
        bool showBannerForTabletLandscape = false;

        bool BannerAdEnabledForLayout(const KRTLayout& argLayout) const;
    };
    virtual bool ShouldCurrentLayoutEnableHeaderBannerAds() const;
    virtual bool DoesGameSupportBannerAdsForDevicePlatform() const { return true; }
    // Shows or dismisses the banner as the view in front wants it. Comes by itself when that changes.
    void CheckIfNeedToShowBannerAd();
    bool ShouldBannerAdBeShowing() const;

    // All touches on the interface.
    void DisableInput();
    void EnableInput();

    KRTEvent<> onLastViewPopped;  // nothing is on the stack any more

    void DoFirstUpdate() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;

protected:
    virtual void PrecacheProgressionUI();
    virtual void CreateToolbar();
    virtual void SetUpToolbar();
    virtual void CreateHeader();
    virtual void SetUpHeader();
    virtual void CreatePlayMenu();
    virtual void SetUpPlayMenu();
    virtual void SetupToastSystem() {}  // which toasts there are
    virtual void HandleFirstViewPushed() {}

    virtual void CreateSettingsMenu();
    virtual void SetUpSettingsMenu();
    virtual QDZListViewEntries GetSettingsMenuEntries() = 0;
    virtual Ref<QDZListViewController> CreateStatisticsMenu() { return CreateListViewController(); }
    virtual void InitializeStatisticsMenu();
    virtual QDZListViewEntries GetStatisticsMenuEntries() = 0;
    virtual void HandleResetStatistics() = 0;

    void HandlePushedView(View& argView) override;
    void HandleViewPushAnimationStarted(bool argPlayDefaultSound) override;
    void HandleViewThatWillBeDismissed(View& argView) override;
    void HandlePoppedView(View* argView) override;
    void HandleViewPopAnimationStarted(bool argPlayDefaultSound) override;
    void UpdateDisplayedUILayout(const std::vector<Ref<View>>& argViews, const KRTLayout& argLayout) override;

    PlayfieldBannerAdsLayoutConfig headerBannerAdConfig;

    Ref<QDZHeaderController> header;
    Ref<QDZToolbarController> toolbar;
    Ref<QDZPlayMenuController> playMenu;
    Ref<QDZResultsController> resultsScreen;
    Ref<QDZToastSystem> toastSystem;
    Ref<QDZHintsBannerController> hintBanner;
    Template<KRTBadge> badgePrefab;
    Ref<QDZProgressionController> progressionBarController;
    Ref<QDZExperienceAnimation> experienceAnimationUI;
    Ref<QDZVictoryAnimation> victoryAnimationUI;                                    // hidden between its moments
    KRTIntTuple youWinStandardFontSize{200, 100}, youWinSmallerFontSize{150, 100};  // largest and smallest
    Ref<QDZLevelUpController> levelUpController;                                    // the one that was shown last
    Ref<KRTLoadingIndicator> loadingIndicator;                                      // made for the first operation
    Ref<QDZListViewController> settingsMenu, statisticsMenu;
    Ref<QDZListViewController> legalSettings, userDataRightsSettings;  // while they show

private:
    Ref<QDZListViewController> CreateListViewController();
    void CreateToastSystem();
    void CheckIfNeedToShowBannerAd(View* argView);
    void SetLoadingIndicatorVisibility(bool argIsVisible);
    void ShowAdMessage(LocKey argTitle, LocKey argBody, Action argOnConfirm);

    bool isHeaderShowing = true;
};

// All that QDZStandardLazyLoadingDefinitions names, for templates::Find.
void RegisterStandardTemplates();

}  // namespace QDZ
