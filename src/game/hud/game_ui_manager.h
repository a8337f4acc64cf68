#pragma once

#include "game/model/game_types.h"
#include "screens/standard_ui_manager.h"
#include "services/crosspromo/result_screen_tray.h"

#include <string>
#include <vector>

namespace QDZ {
class QDZFTUEHelpController;
}

namespace Tessaron {

class BoneyardUIController;
class HUDController;
class RoundResultsController;
class TessaronHeaderController;
class TessaronPlayerBubblesController;

struct TessaronLazyLoadingDefinitions : QDZStandardLazyLoadingDefinitions {
    TessaronLazyLoadingDefinitions() { headerPath = "game/header"; }

    std::string hudPath = "game/hud";
    std::string boneyardUIPath = "game/boneyard";
    std::string roundResultsPopupPath = "game/round_results";
    std::string gameResultsPopupPath = "game/game_results";
    std::string playerBubblesPath = "game/player_bubbles";
    std::string ftuePopupPrefab = "game/help";
    std::string crossPromoTrayPath = "crosspromo/tray";
};

// The buttons of the toolbar, in the order of their slots.
enum class TessaronToolbarButtons { MoreGames, Info, Play, Hint, Leagues };

enum class TessaronPlayMenuButtons { NewAllFivesGame, NewDrawGame, SkipTutorial };

// Manages everything on the screen except the table. The game's controller decides what is shown, and is called when
// the player presses something.
//
//   if (TessaronUIManager::gameInstance) TessaronUIManager::gameInstance->SetBoneyardCounterValue(14);
class TessaronUIManager : public QDZStandardUIManager {
public:
    static inline Ref<TessaronUIManager> gameInstance;

    struct Parts {
        KRTUIManager::Parts ui;
        Ref<RectNode> backgroundCanvasRoot;  // behind the tiles; contains the player's score card
    };

    explicit TessaronUIManager(const Parts& argParts)
        : QDZStandardUIManager(argParts.ui), backgroundCanvasRoot(argParts.backgroundCanvasRoot) {
        headerBannerAdConfig.showBannerForPhonePortrait = true;
    }

    const TessaronLazyLoadingDefinitions& PrefabDefs() const override { return prefabDefs; }
    std::string GetMessageBoxAppIcon() const override { return "img_tessaron_icon_messagebox"; }

    // Hud and TessaronHeader are null before the first update.
    HUDController* Hud() const { return hud.Get(); }
    TessaronHeaderController* TessaronHeader() const;
    BoneyardUIController* BoneyardUI() const { return boneyardUIController.Get(); }  // null before the first round
    RectNode* BackgroundCanvasRoot() const { return backgroundCanvasRoot.Get(); }

    // --- Game in progress or not ---
    void SetUIForGameInProgress();
    void SetUIForNoGameInProgress();
    void SetHUDVisible(bool argVisible) override;
    void SetHUDButtonsInteractable(bool argAllow) override;  // they stay disabled while the player draws
    void OnScreenSizeChanged();                              // called after the table has been resized

    // --- Passing ---
    void ShowPassButton(Action argOnPassPressed);  // argOnPassPressed is called once
    void HidePassButton();

    // --- Boneyard ---
    void SetUpBoneyardUIForNewRound(int argBoneyardTiles);
    void SetUpBoneyardUIForGameInProgress(const std::vector<bool>& argBoneyardSlots);
    void ShowBoneyardUI();  // once no other view is visible, if the player still has to draw then
    void DismissBoneyardUI(bool argImmediately);
    void SetBoneyardCounterValue(int argTilesInBoneyard);

    // --- Help ---
    // Shows how to play. With argKeepOpenUntilEnd, the popup can only be closed once its last page has been shown.
    Ref<QDZFTUEHelpController> ShowTutorialPopup(int argStartPage, bool argKeepOpenUntilEnd, Action argDoneCallback);

    // --- Hints ---
    void PositionHintBanner();
    void UpdateHintBannerTextOpacity(bool argTileSelected);  // fades the hint while a tile is selected

    // --- Results ---
    // Returns the step that shows large words over the table, between the last move and the results.
    std::shared_ptr<KRTISequence> CreateVictorySequence(const std::string& argHeaderText,
                                                        const std::string& argSubheaderText = {},
                                                        bool argGotNewRecord = false) const;
    // Calls argThen once no other view is visible, because a round may end behind a menu. Does not call it if the game
    // is left before that, or if this function is called again.
    void WhenTableIsVisible(Action argThen);
    void ShowRoundResultsPopup(bool argShouldAnimate);
    void DismissRoundResultsPopup();
    void ShowGameResultsPopup(bool argIsEndGameFlow);
    void DisplayEndGamePrompt();  // an ad for another game or a request for a rating, once per program start
    void ShowReminderPrompt();    // asks for permission to send notifications if necessary, once per program start

    // --- Next game ---
    void ShowPlayMenu(Action argOnTweenInComplete = nullptr);  // not while tiles are dealt
    void DismissPlayMenu(Action argOnTweenOutComplete = nullptr);
    void DismissPlayMenuImmediately();
    void ShowForfeitConfirmationDialog(Callback<void(bool)> argOnDialogClosed);  // called with true to forfeit
    void DismissForfeitDialog() { DismissView(forfeitDialog); }                  // called if the game ends meanwhile

    // --- Leagues ---
    // Shows the leagues, from which the next game is dealt. If the leagues have no screens, it is dealt at once.
    // argIsEndGameFlow is true after the results of a game: the player's points are then counted first.
    void ShowLeaguesHub(bool argIsEndGameFlow = false);

    // --- Other games of the publisher. The trays are null without cross-promotion ---
    bool ShowCrossPromoTrayIfAble();  // or closes it; false if it is not ready
    QDZCrossPromoTrayController* CrossPromoTray() const override { return crossPromoTray.Get(); }
    QDZCrossPromoResultScreenTray* ResultsScreenCrossPromoTray() const override {
        return resultsScreenCrossPromoTray.Get();
    }
    bool IsScreenPointBlockedByUI(Vec2 argScreenPoint) const override;

    // --- Menus ---
    using QDZStandardUIManager::ShowSettingsMenu;
    void ShowSettingsMenu() override;                      // scrolls to the section of support if an answer is unread
    void UpdateCustomerServiceBadging(bool argIsWaiting);  // on the settings button and the support entry
    void ShowVictoryScoreConfirmationDialog();

    // --- Toolbar ---
    static QDZToolbarButtonSlot GetToolbarSlotForButton(TessaronToolbarButtons argButton);  // Center if invalid
    void SetToolbarButtonFlashing(TessaronToolbarButtons argButton, bool argIsFlashing);
    void SetToolbarButtonBadged(TessaronToolbarButtons argButton, bool argIsBadged);
    using QDZStandardUIManager::SetToolbarButtonInteractable;
    void SetToolbarButtonInteractable(TessaronToolbarButtons argButton, bool argIsInteractable);
    void UpdateToolbarPlayButtonIconForCurrentGameType();

    bool playMenuDealNewGameClicked = false;  // true if the next deal was requested in the play menu; reset by the deal

    void DoFirstUpdate() override;

protected:
    void RegisterInstance() override;
    void SetUpToolbar() override;
    void SetUpHeader() override;
    void SetUpPlayMenu() override;
    QDZListViewEntries GetSettingsMenuEntries() override;
    QDZListViewEntries GetStatisticsMenuEntries() override;
    void HandleResetStatistics() override;

private:
    void CreateHUD();
    void CreateCrossPromoTrays();
    void ShowChosenAvatar();
    void SetupPlayerBubbleController();
    void CreateAndInitializeBoneyardUI();
    void ShowResults(Action argShow);
    void CheckTableVisible();
    void UpdateHUDButtonsInteractable();
    void UpdateToolbarButtons(bool argIsGameInProgress);  // disables those without a function
    void ShowMoreGames();
    void HandleLastViewPopped();
    void UpdatePlayMenu();
    void DealNewGameFromPlayMenu(GameType argGameType);
    void BeginChosenGame(GameType argGameType);
    void DealNextLesson();  // also replaces a lesson in progress

    TessaronLazyLoadingDefinitions prefabDefs;
    Ref<RectNode> backgroundCanvasRoot;
    Ref<HUDController> hud;
    Ref<View> forfeitDialog;
    Ref<TessaronPlayerBubblesController> playerBubbles;
    Ref<BoneyardUIController> boneyardUIController;
    Ref<QDZCrossPromoTrayController> crossPromoTray;
    Ref<QDZCrossPromoResultScreenTray> resultsScreenCrossPromoTray;
    Ref<RoundResultsController> roundResultsController;
    Action onTableVisible;
    bool areHUDButtonsAllowed = true;
    bool hasShownEndGamePrompt = false;
    bool hasSeenAndroidNotificationPrompt = false;
};

// Adds the cameras and canvases of the game's interface, in front of and behind the table.
TessaronUIManager::Parts AddGameUIRoot(Node& argParent);

// Registers the standard templates and those that TessaronLazyLoadingDefinitions adds.
void RegisterGameTemplates();

}  // namespace Tessaron
