#include "app/app_manager.h"
#include "app/outside_pages.h"
#include "game/hud/game_ui_manager.h"
#include "game/managers/analytics_events.h"
#include "game/managers/i_game_logic.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "meta/leagues/leagues_manager.h"
#include "screens/message_box_controller.h"
#include "screens/play_menu.h"
#include "screens/toolbar_controller.h"

#include <utility>

// The toolbar and the views that it opens, mainly the play menu, which leads to the next game.

namespace Tessaron {

namespace {

using Buttons = TessaronToolbarButtons;
using Events = TessaronAnalyticsEvents;

QDZILeaguesUI* LeaguesHub() {
    const QDZLeaguesManager* leagues = QDZLeaguesManager::instance.Get();
    return leagues ? leagues->uiManager.get() : nullptr;
}

}  // namespace

// --- Toolbar ---

QDZToolbarButtonSlot TessaronUIManager::GetToolbarSlotForButton(Buttons argButton) {
    const bool isOne = argButton >= Buttons::MoreGames && argButton <= Buttons::Leagues;
    return isOne ? static_cast<QDZToolbarButtonSlot>(argButton) : QDZToolbarButtonSlot::Center;
}

void TessaronUIManager::SetUpToolbar() {
    QDZStandardUIManager::SetUpToolbar();
    const auto set = [&](Buttons argButton, const std::string& argPicture, LocKey argName, Action argCallback) {
        Toolbar()->SetButton(GetToolbarSlotForButton(argButton), {argPicture, argPicture + "_pressed"},
                             LocStringExtentions::Get(argName), std::move(argCallback));
    };
    set(Buttons::MoreGames, "disc_games", LocKey::QDZ_GAMES, {this, &TessaronUIManager::ShowMoreGames});
    set(Buttons::Info, "disc_info", LocKey::QDZ_INFO, {this, [this] {
                                                           ShowTutorialPopup(0, false, nullptr);
                                                           KRTIEventLog::Log<Events::HowToPlayShownFromToolbar>();
                                                       }});
    set(Buttons::Play, "disc_play", LocKey::QDZ_PLAY, {this, [this] { ShowPlayMenu(); }});
    set(Buttons::Hint, "disc_hint", LocKey::QDZ_HINT, [] { IGameLogic::instance->PerformHint(); });
    Toolbar()->SetPressReleaseToolbarButtonCallbacks(
        GetToolbarSlotForButton(Buttons::Hint), [] { IGameLogic::instance->HintButtonPressedDown(); }, nullptr);
    set(Buttons::Leagues, "disc_leagues", LocKey::TESSARON_TOOLBAR_LEAGUES, [] {
        LeaguesHub()->ShowLeaguesHubUI(false);
        KRTIEventLog::Log<Events::LeaguesTierButtonClicked>();
    });
}

void TessaronUIManager::SetToolbarButtonFlashing(Buttons argButton, bool argIsFlashing) {
    Toolbar()->SetButtonFlashing(GetToolbarSlotForButton(argButton), argIsFlashing);
}

void TessaronUIManager::SetToolbarButtonInteractable(Buttons argButton, bool argIsInteractable) {
    SetToolbarButtonInteractable(GetToolbarSlotForButton(argButton), argIsInteractable);
}

void TessaronUIManager::SetToolbarButtonBadged(Buttons argButton, bool argIsBadged) {
    if (argIsBadged)
        Toolbar()->AttachButtonBadge(GetToolbarSlotForButton(argButton), BadgePrefab());
    else
        Toolbar()->RemoveButtonBadge(GetToolbarSlotForButton(argButton));
}

void TessaronUIManager::UpdateToolbarPlayButtonIconForCurrentGameType() {
    std::string picture;
    switch (IGameLogic::CurrentGameType()) {
        case GameType::Draw:
            picture = "disc_play_draw";
            break;
        case GameType::AllFives:
            picture = "disc_play";
            break;
    }
    Toolbar()->SetButtonSprite(GetToolbarSlotForButton(Buttons::Play), {picture, picture + "_pressed"});
}

void TessaronUIManager::UpdateToolbarButtons(bool argIsGameInProgress) {
    UpdateToolbarPlayButtonIconForCurrentGameType();
    SetToolbarButtonInteractable(Buttons::Hint, argIsGameInProgress);
    SetToolbarButtonInteractable(Buttons::Leagues, LeaguesHub() != nullptr);
}

void TessaronUIManager::HandleLastViewPopped() {
    SetToolbarButtonFlashing(Buttons::Play, !IGameLogic::instance || !IGameLogic::instance->IsGameInProgress());
}

void TessaronUIManager::ShowMoreGames() {
    KRTIEventLog::Log<Events::ToolbarGames>();
    if (ShowCrossPromoTrayIfAble()) return;
    const Ref<QDZMessageBoxController> box = CreateMessageBox();
    using Box = QDZMessageBoxController;
    box->SetTitle(LocStringExtentions::Get(LocKey::QDZ_MORE_GAMES))
        .SetMainText(LocStringExtentions::Get(LocKey::QDZ_MORE_GAMES_POPUP_MESSAGE))
        .SetImage("img_messagebox_new_features")
        .SetButton1(LocStringExtentions::Get(LocKey::QDZ_CLOSE), nullptr, Box::Grey)
        .SetButton2(LocStringExtentions::Get(LocKey::QDZ_MORE_GAMES_POPUP_CONFIRM),
                    &KRTAppManager::NavigateToBrisvaneStorePage, Box::Blue);
    box->SetButton2Interactable(outside_pages::Exists("storePage"));
    ShowView(box);
}

// --- Play menu ---

void TessaronUIManager::SetUpPlayMenu() {
    QDZStandardUIManager::SetUpPlayMenu();
    PlayMenu()->SetCancelButtonCallback({this, [this] {
                                             DismissPlayMenu();
                                             playMenuDealNewGameClicked = false;
                                         }});
    Listen(PlayMenu()->onViewWillShow, [this] { ShowProgressionUI(true); });
    Listen(PlayMenu()->onViewWillLeave, [this] { HideProgressionUI(); });
}

// Offers the next lesson until those of the current game type are complete, then a new game of either type.
void TessaronUIManager::UpdatePlayMenu() {
    using Offer = TessaronPlayMenuButtons;
    const auto offer = [&](Offer argOffer, LocKey argName, auto argAction) {
        return QDZPlayButtonConfig{static_cast<int>(argOffer), argName, Action(this, argAction)};
    };
    if (!IGameLogic::instance->IsTutorialCompleteForGameType(IGameLogic::CurrentGameType())) {
        const bool isInPlay = IGameLogic::instance->IsGameInProgress();
        PlayMenu()->ConfigureWithButtons(
            {offer(Offer::SkipTutorial, isInPlay ? LocKey::TESSARON_SKIP_TUTORIAL : LocKey::QDZ_PLAY_NOW,
                   [this] { DealNextLesson(); })});
        return;
    }
    PlayMenu()->ConfigureWithButtons({offer(Offer::NewAllFivesGame, LocKey::TESSARON_PLAY_MENU_ALL_FIVES,
                                            [this] { DealNewGameFromPlayMenu(GameType::AllFives); }),
                                      offer(Offer::NewDrawGame, LocKey::TESSARON_PLAY_MENU_DRAW,
                                            [this] { DealNewGameFromPlayMenu(GameType::Draw); })});
}

void TessaronUIManager::ShowPlayMenu(Action argOnTweenInComplete) {
    const IGameLogic* logic = IGameLogic::instance.Get();
    if (!logic || logic->ActiveTurnState() == IGameLogic::TurnState::Dealing) return;
    UpdatePlayMenu();
    ShowView(PlayMenu(), {.onShown = std::move(argOnTweenInComplete)});
}

void TessaronUIManager::DismissPlayMenu(Action argOnTweenOutComplete) {
    DismissView(PlayMenu(), {.onDismissed = std::move(argOnTweenOutComplete)});
}

void TessaronUIManager::DismissPlayMenuImmediately() {
    DismissViewImmediately(PlayMenu());
}

void TessaronUIManager::DealNewGameFromPlayMenu(GameType argGameType) {
    if (IGameLogic::instance->IsGameInProgress()) {
        ShowForfeitConfirmationDialog({this, [this, argGameType](bool argIsSure) {
                                           if (argIsSure) BeginChosenGame(argGameType);
                                       }});
        DismissPlayMenu();
    } else {
        DismissPlayMenu();
        BeginChosenGame(argGameType);
    }
}

void TessaronUIManager::BeginChosenGame(GameType argGameType) {
    TessaronUserSettings::instance.gameType = argGameType;
    IGameLogic::instance->ForfeitGame();
    UpdateToolbarPlayButtonIconForCurrentGameType();
    playMenuDealNewGameClicked = true;
    ShowLeaguesHub();
}

void TessaronUIManager::DealNextLesson() {
    // If the lesson has ended, for example behind the menu, the next one is selected when its end is recorded, at the
    // latest by ForfeitGame.
    if (IGameLogic::instance->IsGameInProgress()) IGameLogic::instance->SkipTutorialIndex();
    IGameLogic::instance->ForfeitGame();
    DismissPlayMenuImmediately();
    SetToolbarButtonFlashing(Buttons::Play, false);
    IGameLogic::instance->DealNextGame();
}

}  // namespace Tessaron
