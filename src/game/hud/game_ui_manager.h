#pragma once

#include "game/hud/boneyard_ui_controller.h"
#include "game/hud/game_header_controller.h"
#include "game/hud/game_results.h"
#include "game/hud/help.h"
#include "game/hud/hud_controller.h"
#include "game/hud/player_bubbles_controller.h"
#include "game/hud/round_results.h"
#include "screens/standard_ui_manager.h"
#include "services/crosspromo/result_screen_tray.h"
#include "services/crosspromo/tray_controller.h"

#include <string>
#include <vector>

namespace Tessaron {

struct TessaronLazyLoadingDefinitions : QDZStandardLazyLoadingDefinitions {
    TessaronLazyLoadingDefinitions() { headerPath = "game/header"; }

    std::string hudPath = "game/hud";
    std::string boneyardUIPath = "game/boneyard";
    std::string roundResultsPopupPath = "game/round_results";
    std::string gameResultsPopupPath = "game/game_results";
    std::string playerBubblesPath = "game/player_bubbles";
    std::string ftuePopupPrefab = "game/help";
};

// The toolbar's buttons, by the slots that they stand in.
enum class TessaronToolbarButtons { MoreGames, Info, Play, Hint, Leagues };

enum class TessaronPlayMenuButtons { NewAllFivesGame, NewDrawGame, SkipTutorial };

// All that is on the screen besides the table. The game's controller tells it what to show; what the player presses
// goes back to the controller.
//
//   if (TessaronUIManager::gameInstance) TessaronUIManager::gameInstance->SetBoneyardCounterValue(14);
class TessaronUIManager : public QDZStandardUIManager {
public:
    static inline Ref<TessaronUIManager> gameInstance;

    struct Parts {
        KRTUIManager::Parts ui;
        Ref<RectNode> backgroundCanvasRoot;  // behind the tiles; the human's score card lies there
    };

    explicit TessaronUIManager(const Parts& argParts)
        : QDZStandardUIManager(argParts.ui), backgroundCanvasRoot(argParts.backgroundCanvasRoot) {
        headerBannerAdConfig.showBannerForPhonePortrait = true;
    }

    const TessaronLazyLoadingDefinitions& PrefabDefs() const override { return prefabDefs; }
    std::string GetMessageBoxAppIcon() const override { return "img_tessaron_icon_messagebox"; }

    // Made with the first update; none before.
    HUDController* Hud() const { return hud.Get(); }
    TessaronHeaderController* TessaronHeader() const { return dynamic_cast<TessaronHeaderController*>(Header()); }
    BoneyardUIController* BoneyardUI() const { return boneyardUIController.Get(); }  // made for the first round
    RectNode* BackgroundCanvasRoot() const { return backgroundCanvasRoot.Get(); }

    // --- A game is played, or none ---
    void SetUIForGameInProgress();
    void SetUIForNoGameInProgress();
    void SetHUDVisible(bool argVisible) override;
    void SetHUDButtonsInteractable(bool argAllow) override;  // but for while the player draws
    void OnScreenSizeChanged();                              // once the table has its new sizes

    // --- Passing ---
    void ShowPassButton(Action argOnPassPressed);  // which happens once
    void HidePassButton();

    // --- Boneyard ---
    void SetUpBoneyardUIForNewRound(int argBoneyardTiles);
    void SetUpBoneyardUIForGameInProgress(const std::vector<bool>& argBoneyardSlots);
    void ShowBoneyardUI();  // now, or when the last other view has gone and the player still has to draw
    void DismissBoneyardUI(bool argImmediately);
    void SetBoneyardCounterValue(int argTilesInBoneyard);

    // --- Help ---
    // How to play. It may have to be read to the end before it closes.
    Ref<QDZFTUEHelpController> ShowTutorialPopup(int argStartPage, bool argKeepOpenUntilEnd, Action argDoneCallback);

    // --- Hints ---
    void PositionHintBanner();
    void UpdateHintBannerTextOpacity(bool argTileSelected);  // the strip steps back for what lies below it

    // --- Results ---
    // Large words over the table, as a step between the last move and the results.
    std::shared_ptr<KRTISequence> CreateVictorySequence(const std::string& argHeaderText,
                                                        const std::string& argSubheaderText = {},
                                                        bool argGotNewRecord = false) const;
    // A round may end behind a menu, or a tile be wanted from the boneyard. What follows waits until nothing else
    // shows, and doesn't come at all when the game has been left by then.
    void OnceTableIsInSight(Action argThen);
    void ShowRoundResultsPopup(bool argShouldAnimate);
    void DismissRoundResultsPopup();
    void ShowGameResultsPopup(bool argIsEndGameFlow);
    void DisplayEndGamePrompt();  // another game's advertisement or the question for a rating, once a run
    void ShowReminderPrompt();    // once a run, to who has allowed none on a phone that asks for it

    // --- Another game ---
    void ShowPlayMenu(Action argOnTweenInComplete = nullptr);  // not while tiles are dealt
    void DismissPlayMenu(Action argOnTweenOutComplete = nullptr);
    void DismissPlayMenuImmediately();
    void ShowForfeitConfirmationDialog(Callback<void(bool)> argOnDialogClosed);  // true: give it up
    void WithdrawForfeitQuestion() { DismissView(forfeitQuestion); }             // the game has ended behind it

    // --- Leagues ---
    // Every next game is dealt from there; at once where the leagues have no screens. Right after a game, and its
    // results, the player's points are counted there first.
    void ShowLeaguesHub(bool argIsEndGameFlow = false);

    // --- The makers' other games; none where nobody recommends them ---
    bool ShowCrossPromoTrayIfAble();  // or closes it; false while there is nothing in it
    QDZCrossPromoTrayController* CrossPromoTray() const override { return crossPromoTray.Get(); }
    QDZCrossPromoResultScreenTray* ResultsScreenCrossPromoTray() const override {
        return resultsScreenCrossPromoTray.Get();
    }
    bool IsScreenPointBlockedByUI(Vec2 argScreenPoint) const override;

    // --- Menus ---
    using QDZStandardUIManager::ShowSettingsMenu;
    void ShowSettingsMenu() override;                      // on an unread answer from the makers, if there is one
    void UpdateCustomerServiceBadging(bool argIsWaiting);  // the gear, and the row that leads there
    void ShowVictoryScoreConfirmationDialog();

    // --- Toolbar ---
    static QDZToolbarButtonSlot GetToolbarSlotForButton(TessaronToolbarButtons argButton);  // what is none is Play
    void SetToolbarButtonFlashing(TessaronToolbarButtons argButton, bool argIsFlashing);
    void SetToolbarButtonBadged(TessaronToolbarButtons argButton, bool argIsBadged);
    using QDZStandardUIManager::SetToolbarButtonInteractable;
    void SetToolbarButtonInteractable(TessaronToolbarButtons argButton, bool argIsInteractable);
    void UpdateToolbarPlayButtonIconForCurrentGameType();

    bool playMenuDealNewGameClicked = false;  // the next deal was asked for there; who deals reads and clears it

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
    void GoOnInSight();
    void RestHUDButtonsIfNeeded();
    void RestToolbarButtons(bool argIsGameInProgress);  // those that have nothing to do
    void ShowMoreGames();
    void HandleLastViewPopped();
    void UpdatePlayMenu();
    void DealNewGameFromPlayMenu(GameType argGameType);
    void BeginChosenGame(GameType argGameType);
    void DealNextLesson();  // also instead of the one in play

    TessaronLazyLoadingDefinitions prefabDefs;
    Ref<RectNode> backgroundCanvasRoot;
    Ref<HUDController> hud;
    Ref<View> forfeitQuestion;
    Ref<TessaronPlayerBubblesController> playerBubbles;
    Ref<BoneyardUIController> boneyardUIController;
    Ref<QDZCrossPromoTrayController> crossPromoTray;
    Ref<QDZCrossPromoResultScreenTray> resultsScreenCrossPromoTray;
    Ref<RoundResultsController> roundResultsController;
    Action onceInSight;
    bool areHUDButtonsAllowed = true;
    bool hasShownEndGamePrompt = false;
    bool hasSeenAndroidNotificationPrompt = false;
};

// The cameras and canvases of the game's interface, before and behind the table.
TessaronUIManager::Parts AddGameUIRoot(Node& argParent);

// All that TessaronLazyLoadingDefinitions names, for templates::Find.
void RegisterGameTemplates();

}  // namespace Tessaron
