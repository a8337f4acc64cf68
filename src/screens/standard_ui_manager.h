#pragma once

#include "app/sequence.h"
#include "localization/loc_string.h"
#include "screens/menus/list_view_entry_models.h"
#include "screens/progression/experience_animation.h"
#include "screens/toasts/toast_config.h"
#include "screens/victory_animation.h"
#include "ui/badge.h"
#include "ui/loading_indicator.h"
#include "ui/ui_manager.h"

#include <string>

namespace QDZ {

class QDZCrossPromoTrayController;
class QDZHeaderController;
class QDZHintsBannerController;
class QDZIResultsTray;
class QDZLevelUpController;
class QDZListViewController;
class QDZMessageBoxController;
class QDZPlayMenuController;
class QDZProgressionController;
class QDZResultsController;
class QDZToastSystem;
class QDZToolbarController;
enum class QDZToolbarButtonSlot;

// The resource names of the templates for the standard screens. Games derive their own list, in which they replace
// names and add others.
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

    // The avatar manager and weekly events register these templates themselves.
    std::string avatarSelectorPath = "avatar_selector";
    std::string weeklyEventPlayfieldButtonPath = "features/event_button";
    std::string weeklyEventNewEventPromptPath = "features/event_prompt";  // for all prompts
    std::string weeklyEventsBadgeWidget = "features/event_badge";         // for a new badge, in front of the map
    std::string weeklyEventsBadgeScreenPath = "features/event_badges";
    std::string eventsSagaMapPath = "events/map";
};

// The view stack, with the screens that all games of the house share, such as header, toolbar and message boxes. Games
// derive their own manager from it.
class QDZStandardUIManager : public KRTUIManager, public QDZIGameToastBehavior {
public:
    using KRTUIManager::KRTUIManager;

    static QDZStandardUIManager* QdzInstance() { return dynamic_cast<QDZStandardUIManager*>(instance.Get()); }

    virtual const QDZStandardLazyLoadingDefinitions& PrefabDefs() const = 0;

    // --- Messages ---
    virtual Ref<QDZMessageBoxController> CreateMessageBox();  // a new one, which the caller fills and shows
    void ShowMessageBox(const KRTMessageBoxConfig& argConfig) override;
    void ShowInternetConnectionRequired(Action argOnDismiss) override;
    void ShowAdNotAvailableMessage(Action argOnConfirm) override;
    void ShowNoSkippingAdMessage(Action argOnConfirm) override;
    virtual std::string GetMessageBoxAppIcon() const = 0;  // name of a message picture

    // For phones that close pages as soon as the player leaves them: explains how to change that setting. Shown instead
    // of such a page.
    void ShowDisableDontKeepActivitiesPrompt(Action argOnDismiss = nullptr);

    // --- Menus ---
    // Creates a menu without showing it. The default text of the button is "Done". argOnClose has to dismiss the menu.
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
    virtual void RefreshSettingsMenu();                                             // after a change made elsewhere
    QDZListViewController* StatisticsMenu() const { return statisticsMenu.Get(); }  // null until it is first shown
    void ShowStatisticsMenu();
    void DismissStatisticsMenu();
    virtual void ShowResetStatisticsPrompt();
    virtual void ShowLegalSettings();
    void DismissLegalSettings();
    virtual void ShowUserDataRightsSettings();
    void DismissUserDataRightsSettings();

    // --- Popups that few games use ---
    QDZResultsController* ResultsScreen() const { return resultsScreen.Get(); }  // must be filled before it is shown
    virtual QDZResultsController* ShowResultsScreen(Action argOnTweenInComplete = nullptr);
    virtual void DismissResultsScreen(Action argOnDismiss = nullptr);
    // The strip of other games below results. It opens on tablets, and on phones whose height / width is at least
    // argShortestPhone.
    virtual QDZIResultsTray* ResultsScreenCrossPromoTray() const { return nullptr; }
    float OpenResultsTray(float argShortestPhone, bool argIsOverToolbar);  // its upper edge, or 0 if it is closed
    void CloseResultsTray();
    void ShowGenderPickerDialog(Action argDoneCallback);  // calls back after the choice, which is saved with the titles

    // --- Toasts, shown only while no view is open; their time is paused during ads ---
    QDZToastSystem* ToastSystem() const { return toastSystem.Get(); }
    void DequeueNextToast();
    bool CanEnqueueToast(const QDZToastBaseConfig&) const override { return true; }
    bool CanDisplayToast() const override;
    bool PerUpdateCanDismissToast() const override;

    // --- Loading indicator ---
    // Blocks touches at once and shows the spinner after argVisualDelay. argOnCancel is called once, when the operation
    // is dismissed or when the player cancels it.
    unsigned ShowLoadingIndicator(Action argOnCancel, float argVisualDelay, bool argAllowCancel);  // its id, never 0
    void DismissLoadingIndicator(unsigned argOperationId);

    // --- Experience ---
    // The bar is in front of the header and of all views that were shown before it. If the game has no bar, callbacks
    // that wait for it to appear are called at once.
    QDZProgressionController* ProgressionBar() const { return progressionBarController.Get(); }
    void ShowProgressionUI(bool argWithInteraction, Action argOnShown = nullptr);
    void HideProgressionUI(Action argOnHidden = nullptr);  // no callback if it is hidden
    void ShowProgressionAutomaticTitle();
    bool OnAndroidBackButtonPressed() override;  // first closes the list of titles, which is in front of the views
    // Creates a sequence that shows the oldest pending award. Returns null if the game has no experience bar.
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
    virtual QDZCrossPromoTrayController* CrossPromoTray() const { return nullptr; }  // opens above the toolbar
    virtual float GetToolbarTop() const;  // in canvas units from the lower edge, with what is on top of it
    virtual bool IsScreenPointBlockedByUI(Vec2 argScreenPoint) const;
    virtual void SetHUDVisible(bool argVisible);
    virtual void SetToolbarShowing(bool argShow, Action argOnComplete = nullptr);  // no callback if nothing changes
    virtual void ToggleToolbar(Action argOnCompleted = nullptr);
    void SetToolbarButtonInteractable(QDZToolbarButtonSlot argSlot, bool argAllow);
    virtual void SetToolbarButtonsInteractable(bool argAllow);
    virtual void SetHeaderButtonsInteractable(bool argAllow);
    virtual void SetHUDButtonsInteractable(bool argAllow);

    const Template<KRTBadge>& BadgePrefab() const { return badgePrefab; }

    // --- Banners ---
    // The layouts in which the header has space for a banner.
    struct PlayfieldBannerAdsLayoutConfig {
        bool showBannerForPhonePortrait = false;
        bool showBannerForPhoneLandscape = false;
        bool showBannerForTabletPortrait = false;
        bool showBannerForTabletLandscape = false;

        bool BannerAdEnabledForLayout(const KRTLayout& argLayout) const;
    };
    virtual bool ShouldCurrentLayoutEnableHeaderBannerAds() const;
    virtual bool DoesGameSupportBannerAdsForDevicePlatform() const { return true; }
    // Shows or dismisses the banner, depending on the front view. Called automatically when the front view changes.
    void CheckIfNeedToShowBannerAd();
    bool ShouldBannerAdBeShowing() const;

    // Disable and enable all touches on the user interface.
    void DisableInput();
    void EnableInput();

    KRTEvent<> onLastViewPopped;  // a view was dismissed and no other will stay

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
    virtual void CreateResultsScreen();
    virtual void InitializeResultsScreen();
    virtual void CreateBasicVictoryUI();
    virtual void InitializeBasicVictoryAnimation() {}
    virtual void CreateExperienceAnimationUI();
    virtual void InitializeExperienceAnimation() {}
    virtual void CreateHintTextBanner();
    virtual void InitializeHintTextBanner();
    virtual void SetupToastSystem() {}  // adds the game's toasts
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
    Ref<QDZVictoryAnimation> victoryAnimationUI;                                    // hidden while it does not play
    KRTIntTuple youWinStandardFontSize{200, 100}, youWinSmallerFontSize{150, 100};  // largest and smallest
    Ref<QDZLevelUpController> levelUpController;                                    // the one that was shown last
    Ref<KRTLoadingIndicator> loadingIndicator;                                      // created for the first operation
    Ref<QDZListViewController> settingsMenu, statisticsMenu;
    Ref<QDZListViewController> legalSettings, userDataRightsSettings;  // null while they are not shown

private:
    Ref<QDZListViewController> CreateListViewController();
    void CreateToastSystem();
    void CheckIfNeedToShowBannerAd(View* argView);
    void SetLoadingIndicatorVisibility(bool argIsVisible);
    void ShowAdMessage(LocKey argTitle, LocKey argBody, Action argOnConfirm);

    bool isHeaderShowing = true;
};

// Registers the templates of the standard screens for templates::Find.
void RegisterStandardTemplates();

}  // namespace QDZ
