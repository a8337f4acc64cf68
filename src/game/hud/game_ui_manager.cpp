#include "game/hud/game_ui_manager.h"

#include "app/device.h"
#include "game/hud/boneyard_ui_controller.h"
#include "game/hud/game_header_controller.h"
#include "game/hud/game_results.h"
#include "game/hud/help.h"
#include "game/hud/hud_controller.h"
#include "game/hud/player_bubbles_controller.h"
#include "game/hud/round_results.h"
#include "game/managers/analytics_events.h"
#include "game/managers/avatar_manager.h"
#include "game/managers/game_app_manager.h"
#include "game/managers/game_audio_manager.h"
#include "game/managers/i_game_logic.h"
#include "game/managers/user_settings.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "meta/leagues/leagues_manager.h"
#include "platform/input/input.h"
#include "screens/progression/progression_controller.h"
#include "screens/toolbar_controller.h"
#include "screens/victory_sequence.h"
#include "screens/weekly_events.h"
#include "services/crosspromo/tray_controller.h"
#include "services/notifications/notification_manager.h"
#include "ui/ui_root.h"

#include <algorithm>
#include <utility>

namespace Tessaron {

namespace {

constexpr int kFirstApiLevelWithPermission = 33;  // Android API level from which notifications need permission
constexpr int kBehindTiles = -10;                 // order of the background camera, which is in front of the felt

}  // namespace

TessaronUIManager::Parts AddGameUIRoot(Node& argParent) {
    Camera& camera =
        argParent.AddChild("backgroundCamera").Add<Camera>(Camera::Parts{.layers = 0, .order = kBehindTiles});
    Canvas& background = argParent.AddRectChild("backgroundCanvas").Add<Canvas>(Canvas::Parts{.camera = &camera});
    TessaronUIManager::Parts parts{.ui = AddUIRoot(argParent), .backgroundCanvasRoot = &background.GetRect()};
    parts.ui.secondaryCanvases.push_back(&background);
    return parts;
}

void RegisterGameTemplates() {
    RegisterStandardTemplates();
    templates::Register(kGameHeaderTemplate);
    templates::Register(kHUDTemplate);
    templates::Register(kBoneyardUITemplate);
    templates::Register(kRoundResultsTemplate);
    templates::Register(kGameResultsTemplate);
    templates::Register(kPlayerBubblesTemplate);
    templates::Register(kHelpTemplate);
    templates::Register(kCrossPromoTrayTemplate);
}

TessaronHeaderController* TessaronUIManager::TessaronHeader() const {
    return dynamic_cast<TessaronHeaderController*>(Header());
}

// --- Start ---

void TessaronUIManager::RegisterInstance() {
    QDZStandardUIManager::RegisterInstance();
    if (instance == this) gameInstance = this;
}

void TessaronUIManager::DoFirstUpdate() {
    if (roundResultsController) return;  // all first updates run again if one has failed
    QDZStandardUIManager::DoFirstUpdate();
    const KRTHandedness hand = TessaronUserSettings::instance.handednessPreference;
    Header()->HandleHandednessChanged(hand);
    Toolbar()->HandleHandednessChanged(hand);
    if (!hud) CreateHUD();
    if (!playerBubbles) SetupPlayerBubbleController();
    CreateCrossPromoTrays();
    roundResultsController = InstantiateMultiLayoutUI<RoundResultsController>(prefabDefs.roundResultsPopupPath);
    roundResultsController->GetNode().SetActive(false);
    SetUIForNoGameInProgress();
    if (ProgressionBar()) ProgressionBar()->SetGenderSelectionAvailable(false);  // titles are the same for everybody
    TheInput().isMultiTouchEnabled = false;
    Listen(onLastViewPopped, &TessaronUIManager::HandleLastViewPopped);
}

void TessaronUIManager::CreateHUD() {
    hud = InstantiateMultiLayoutUI<HUDController>(prefabDefs.hudPath);
    hud->GetNode().SetSiblingIndex(HintBanner()->GetNode().SiblingIndex() + 1);  // in front of the hints
    IHUDController::instance = hud;
    AddPersistentView(hud);
    if (TessaronAvatarManager* avatars = TessaronAvatarManager::instance.Get())
        Listen(avatars->onAvatarChosen, &TessaronUIManager::ShowChosenAvatar);
}

void TessaronUIManager::ShowChosenAvatar() {
    const GameModel* game = IGameLogic::ActiveGame();
    if (game) hud->SetPlayerAvatar(*game->GetHumanPlayer(), TessaronAvatarManager::GetUsersCurrAvatar());
}

void TessaronUIManager::SetupPlayerBubbleController() {
    playerBubbles = InstantiateMultiLayoutUI<TessaronPlayerBubblesController>(prefabDefs.playerBubblesPath);
    playerBubbles->GetNode().SetSiblingIndex(hud->GetNode().SiblingIndex() + 1);
    AddPersistentView(playerBubbles);
}

void TessaronUIManager::SetUpHeader() {
    QDZStandardUIManager::SetUpHeader();
    Header()->SetButtonVisible(QDZHeaderElements::Left, true);
    Header()->SetButtonCallback(QDZHeaderElements::Left, {this, [this] { ShowSettingsMenu(); }});
    Header()->SetButtonVisible(QDZHeaderElements::Right, true);
    // Players who are told to draw may press the boneyard's counter.
    Header()->SetButtonCallback(QDZHeaderElements::Right, [] { IGameLogic::instance->AttemptToSkipReadingTime(); });
}

// --- Game in progress or not ---

void TessaronUIManager::SetUIForGameInProgress() {
    SetHUDVisible(true);
    Header()->SetButtonVisible(QDZHeaderElements::Right, true);
    UpdateToolbarButtons(true);
}

void TessaronUIManager::SetUIForNoGameInProgress() {
    onTableVisible = nullptr;
    DismissBoneyardUI(true);
    DismissRoundResultsPopup();
    if (auto* results = GetShowingUI<GameResultsController>()) results->Dismiss();
    SetHUDVisible(true);
    SetHUDButtonsInteractable(true);  // they are disabled if a round was still being counted
    hud->SetPlayerElementsEnabled(false);
    hud->ResetScoringAnimationText();  // this text also shows "Pass"
    playerBubbles->HideAllBubbles();
    HidePassButton();
    Header()->SetButtonVisible(QDZHeaderElements::Right, false);
    UpdateToolbarButtons(false);
}

void TessaronUIManager::SetHUDVisible(bool argVisible) {
    QDZStandardUIManager::SetHUDVisible(argVisible);
    hud->SetPlayerElementsEnabled(argVisible);
    if (crossPromoTray && !argVisible) crossPromoTray->ForceCloseTray();
}

void TessaronUIManager::SetHUDButtonsInteractable(bool argAllow) {
    areHUDButtonsAllowed = argAllow;
    UpdateHUDButtonsInteractable();
}

// The buttons look the same while disabled, because this is only for moments.
void TessaronUIManager::UpdateHUDButtonsInteractable() {
    const bool isPicking = std::ranges::find(displayedViews, boneyardUIController) != displayedViews.end();
    const bool isAllowed = areHUDButtonsAllowed && !isPicking;
    for (const Node* bar : {&Header()->GetNode(), &Toolbar()->GetNode()}) {
        bar->Get<CanvasGroup>()->SetInteractable(isAllowed, false);
    }
    if (QDZIWeeklyEvents::instance) QDZIWeeklyEvents::instance->SetEventButtonInteractable(isAllowed);
}

void TessaronUIManager::OnScreenSizeChanged() {
    hud->RepositionHUDElements();
    PositionHintBanner();
    if (boneyardUIController) boneyardUIController->CurrentlyDisplayedElement()->PositionBoneyardTileButtons();
}

// --- Passing ---

void TessaronUIManager::ShowPassButton(Action argOnPassPressed) {
    hud->SetPassButtonCallback({this, [this, onPassPressed = std::move(argOnPassPressed)] {
                                    TessaronAudioManager::Play(&TessaronAudioHooks::tessaronPassButtonSound);
                                    HidePassButton();
                                    onPassPressed();
                                }});
    hud->SetPassButtonEnabled(true);
}

void TessaronUIManager::HidePassButton() {
    hud->SetPassButtonEnabled(false);
}

// --- Boneyard ---

void TessaronUIManager::CreateAndInitializeBoneyardUI() {
    if (boneyardUIController) return;
    boneyardUIController = InstantiateMultiLayoutUI<BoneyardUIController>(prefabDefs.boneyardUIPath);
    boneyardUIController->GetNode().SetActive(false);
    IBoneyardUIController::instance = boneyardUIController;
}

void TessaronUIManager::SetUpBoneyardUIForNewRound(int argBoneyardTiles) {
    SetUpBoneyardUIForGameInProgress(std::vector<bool>(static_cast<std::size_t>(argBoneyardTiles), true));
}

void TessaronUIManager::SetUpBoneyardUIForGameInProgress(const std::vector<bool>& argBoneyardSlots) {
    CreateAndInitializeBoneyardUI();
    boneyardUIController->InitializeBoneyardUI(argBoneyardSlots);
}

void TessaronUIManager::ShowBoneyardUI() {
    WhenTableIsVisible({this, [this] {
                            if (!IGameLogic::instance->ShouldBoneyardUIBeShown()) return;
                            ShowView(boneyardUIController, {.isSilent = true});
                            TessaronAudioManager::Play(&TessaronAudioHooks::tessaronBoneyardWindowOpenSounds);
                            UpdateHUDButtonsInteractable();
                        }});
}

void TessaronUIManager::DismissBoneyardUI(bool argImmediately) {
    const bool wasSeen = IsViewDisplayed(boneyardUIController.Get());
    if (argImmediately) {
        DismissViewImmediately(boneyardUIController, false);
        UpdateHUDButtonsInteractable();
    } else {
        DismissView(boneyardUIController,
                    {.onDismissed = {this, &TessaronUIManager::UpdateHUDButtonsInteractable}, .isSilent = true});
    }
    const GameModel* game = IGameLogic::ActiveGame();
    if (!game || !wasSeen) return;
    if (game->GetNumTilesInBoneyard() == 0)
        TessaronAudioManager::Play(&TessaronAudioHooks::tessaronBoneyardEmptiedSound);
    else
        TessaronAudioManager::Play(&TessaronAudioHooks::tessaronBoneyardWindowCloseSounds);
}

void TessaronUIManager::SetBoneyardCounterValue(int argTilesInBoneyard) {
    if (TessaronHeader()) TessaronHeader()->SetBoneyardCounter(argTilesInBoneyard);
}

// --- Next game ---

void TessaronUIManager::ShowForfeitConfirmationDialog(Callback<void(bool)> argOnDialogClosed) {
    const Action stay = [argOnDialogClosed] { argOnDialogClosed(false); };
    ShowMessageBox({.headerText = LocStringExtentions::Get(LocKey::TESSARON_FORFEIT_GAME_HEADER),
                    .bodyText = LocStringExtentions::Get(LocKey::TESSARON_FORFEIT_GAME_BODY),
                    .iconResourceName = "img_messagebox_privacy",
                    .button1Text = LocStringExtentions::Get(LocKey::QDZ_CANCEL),
                    .button1Color = message_box::kGrey,
                    .button1Action = stay,
                    .button2Text = LocStringExtentions::Get(LocKey::TESSARON_FORFEIT_GAME_CONFIRM),
                    .button2Color = message_box::kBlue,
                    .button2Action = [argOnDialogClosed] { argOnDialogClosed(true); },
                    .cancelAction = stay});
    forfeitDialog = GetTopDisplayedView();
}

// --- Leagues ---

void TessaronUIManager::ShowLeaguesHub(bool argIsEndGameFlow) {
    QDZLeaguesManager* leagues = QDZLeaguesManager::instance.Get();
    if (!leagues) return IGameLogic::instance->DealNextGame();
    if (!leagues->uiManager) return leagues->DealNextLeaguesGame();
    if (argIsEndGameFlow)
        leagues->OnEndGameFlowFinishedForLeaguesDeal();
    else
        leagues->uiManager->ShowLeaguesHubUI(false);
}

// --- Results ---

std::shared_ptr<KRTISequence> TessaronUIManager::CreateVictorySequence(const std::string& argHeaderText,
                                                                       const std::string& argSubheaderText,
                                                                       bool argGotNewRecord) const {
    const Vec3 board = Playfield::instance->playfieldCalculator.CenterOfBoard();
    const GameModel* game = IGameLogic::ActiveGame();
    const Player* winner = !game ? nullptr : game->IsGameComplete() ? game->GetGameWinner() : game->GetRoundWinner();
    victoryAnimationUI->SetMiddle(GameView::instance->GetMainCanvasPositionForPlayfieldPosition(board).XY());
    return std::make_shared<QDZVictoryAnimationSequence>(
        QDZVictoryAnimationSequence::Parts{.victoryUI = victoryAnimationUI,
                                           .headerText = argHeaderText,
                                           .subheaderText = argSubheaderText,
                                           .gotNewRecord = argGotNewRecord,
                                           .isCelebrated = !winner || winner->IsHumanPlayer(),
                                           .standardFontSize = youWinStandardFontSize,
                                           .smallFontSize = youWinSmallerFontSize});
}

void TessaronUIManager::ShowRoundResultsPopup(bool argShouldAnimate) {
    ShowResults({this, [this, argShouldAnimate] {
                     DismissViewImmediately(roundResultsController, false);  // may still be closing
                     ShowView(roundResultsController, {.isAnimated = argShouldAnimate});
                     if (argShouldAnimate) roundResultsController->PerformRoundResultsAnimation();
                 }});
}

void TessaronUIManager::DismissRoundResultsPopup() {
    roundResultsController->Dismiss();
}

void TessaronUIManager::ShowGameResultsPopup(bool argIsEndGameFlow) {
    ShowResults({this, [this, argIsEndGameFlow] {
                     const auto popup =
                         InstantiateMultiLayoutUI<GameResultsController>(prefabDefs.gameResultsPopupPath);
                     popup->SetDisplayContext(argIsEndGameFlow);
                     ShowView(popup, {.isAnimated = argIsEndGameFlow});
                     if (argIsEndGameFlow) KRTIEventLog::Log<TessaronAnalyticsEvents::CongratsShown>();
                 }});
}

void TessaronUIManager::ShowResults(Action argShow) {
    if (IsShowingUI<RoundResultsController>() || IsShowingUI<GameResultsController>()) return;
    WhenTableIsVisible(std::move(argShow));
}

void TessaronUIManager::WhenTableIsVisible(Action argThen) {
    onTableVisible = std::move(argThen);
    CheckTableVisible();
}

void TessaronUIManager::CheckTableVisible() {
    const Action recheck{this, &TessaronUIManager::CheckTableVisible};
    onLastViewPopped.Unsubscribe(recheck);
    if (!onTableVisible) return;
    if (WillAnyViewBeShowing()) return onLastViewPopped.Subscribe(recheck);
    std::exchange(onTableVisible, nullptr)();
}

void TessaronUIManager::DisplayEndGamePrompt() {
    TessaronAppManager* app = TessaronAppManager::gameInstance.Get();
    if (hasShownEndGamePrompt || !app) return;
    hasShownEndGamePrompt = app->ShowBurstPromotion() || app->AttemptToShowAppRater();
}

void TessaronUIManager::ShowReminderPrompt() {
    KRTNotificationManager* reminders = KRTNotificationManager::instance.Get();
    if (!reminders || hasSeenAndroidNotificationPrompt || reminders->LocalNotificationsEnabled() ||
        KRTUtil::GetAndroidSDKLevel() < kFirstApiLevelWithPermission) {
        return;
    }
    hasSeenAndroidNotificationPrompt = true;
    const Action allow = [] {
        KRTNotificationManager::instance->RegisterForLocalNotifications([](bool argAreAllowed) {
            if (argAreAllowed && TessaronAppManager::gameInstance)
                TessaronAppManager::gameInstance->RefreshComeBackNotifications();
        });
    };
    ShowMessageBox({.headerText = LocStringExtentions::Get(LocKey::QDZ_ANDROID_COMEBACK_HOOK_PROMPT_TITLE),
                    .bodyText = LocStringExtentions::Format(LocKey::QDZ_ANDROID_COMEBACK_HOOK_PROMPT_BODY,
                                                            LocStringExtentions::Get(LocKey::TESSARON_APP_NAME)),
                    .iconResourceName = GetMessageBoxAppIcon(),
                    .button1Text = LocStringExtentions::Get(LocKey::QDZ_NO_THANKS),
                    .button1Color = message_box::kGrey,
                    .button2Text = LocStringExtentions::Get(LocKey::QDZ_YES),
                    .button2Color = message_box::kGreen,
                    .button2Action = allow});
}

}  // namespace Tessaron
