#include "gallery/gallery.h"

#include "game/animations/end_of_round_scoring_animation_group.h"
#include "game/flow/game_hint_manager.h"
#include "game/hud/hud_controller.h"
#include "game/hud/player_bubbles_controller.h"
#include "game/played_game.h"
#include "game/table_stage.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "platform/scene/stage.h"
#include "screens/hints_banner.h"

// The screens of the game, each on a real game at a moment when the screen is shown. The game can be played on.
//
//   gallery boneyard_picker --device tablet

namespace {

using namespace Tessaron;

TableStage& BuildTable() {
    TheStage().Root().DestroyChildren();  // otherwise the gallery's felt would cover that of the table
    return TableStage::Build(TheStage().Root());
}

gallery::Page::Builder At(played_game::Moment argMoment) {
    return [argMoment](Build) { BuildTable().savedGame = played_game::Until(argMoment); };
}

const gallery::Page kPicker("boneyard_picker", At(played_game::HumanMustDraw));
const gallery::Page kPass("pass_button", At(played_game::HumanMustPass));

// Shows the results of a round or game, with their animations.
gallery::Page::Builder Results(played_game::Moment argMoment) {
    return [argMoment](Build) {
        TableStage& table = BuildTable();
        table.savedGame = played_game::Until(argMoment);
        table.onFrame = [frames = 0](float) mutable {  // the screen is measured in the first frames
            if (++frames != 5) return;
            TessaronUIManager& ui = *TessaronUIManager::gameInstance;
            ui.DismissAllViewsImmediately();
            if (GameLogic::ActiveGame()->IsGameComplete())
                ui.ShowGameResultsPopup(true);
            else
                ui.ShowRoundResultsPopup(true);
        };
    };
}

// Repeats the announcement at the end of a round.
gallery::Page::Builder Words(LocKey argWords) {
    return [argWords](Build) {
        TableStage& table = BuildTable();
        table.savedGame = played_game::Until(played_game::HumanHasTwoPlaces);
        table.onFrame = [argWords, step = std::shared_ptr<KRTISequence>(), isOver = true](float) mutable {
            if (!std::exchange(isOver, false)) return;
            step = TessaronUIManager::gameInstance->CreateVictorySequence(LocStringExtentions::Get(argWords));
            step->StartSequence([&isOver] { isOver = true; });
        };
    };
}

const gallery::Page kWonByDomino("victory", Words(LocKey::TESSARON_ROUND_END_DOMINO_VICTORY));
const gallery::Page kWonBlocked("victory_blocked", Words(LocKey::TESSARON_ROUND_END_BLOCK_VICTORY));
const gallery::Page kWonByNobody("victory_tie", Words(LocKey::TESSARON_ROUND_END_TIE));

const gallery::Page kRound("results", Results(played_game::IsRoundOver));
const gallery::Page kGameWon("game_results", Results(played_game::HasHumanWon));
const gallery::Page kGameLost("game_lost", Results(played_game::HasHumanLost));

// Repeats a hint, with a text above it.
const gallery::Page kHint("hint", [](Build) {
    TableStage& table = BuildTable();
    table.savedGame = played_game::Until(played_game::HumanHasTwoPlaces);
    table.onFrame = [](float) {
        if (!GameLogic::instance->HintManager().ShowingHints()) GameLogic::instance->PerformHint();
        const auto banner = TessaronUIManager::gameInstance->HintBanner();
        if (banner->GetNode().IsActive()) return;
        banner->ShowBannerWithText(LocStringExtentions::Get(LocKey::TESSARON_SITUATIONAL_TEXT_NO_SCORING_INITIAL_TILE),
                                   0.0f, 99.0f, 0.0f);
    };
});

const gallery::Page kHelp("help", [](Build) {
    TableStage& table = BuildTable();
    table.savedGame = played_game::Until(played_game::HumanHasTwoPlaces);
    table.onStarted = [] { TessaronUIManager::gameInstance->ShowTutorialPopup(0, false, nullptr); };
});

// Plays the human's last move, and the animations after it.
gallery::Page::Builder EndingWith(played_game::Moment argMoment) {
    return [argMoment](Build) {
        TableStage& table = BuildTable();
        table.savedGame = played_game::Until(argMoment);
        table.onStarted = [] {
            Player& human = *GameLogic::ActiveGame()->GetHumanPlayer();
            GameLogic::instance->PerformMove(human, GameLogic::ActiveGame()->GetPossibleMovesForPlayer(human).front());
        };
    };
}

const gallery::Page kWon("round_won", EndingWith(played_game::HumanCanGoOut));

// Counts both hands, as if the round were blocked.
const gallery::Page kBlocked("round_blocked", [](Build) {
    TableStage& table = BuildTable();
    table.savedGame = played_game::Until(played_game::HumanWouldWinBlock);
    table.onStarted = [] {
        const auto& timing = AnimationManager::instance->animationsParameters.endOfRoundScoringAnimationConfig;
        TessaronUIManager::gameInstance->HidePassButton();
        Player& human = *GameLogic::instance->activeGameModel->GetHumanPlayer();
        human.totalScore += 100;  // the game adds the points before it shows them
        AnimationManager::instance->PlayAnimation(
            std::make_shared<EndOfRoundScoringAnimationGroup>(*GameLogic::instance->activeGameModel, timing));
    };
});

// Shows all reactions, one after another.
const gallery::Page kReactions("reactions", [](Build) {
    TableStage& table = BuildTable();
    table.savedGame = played_game::Until(played_game::HumanCanGoOut);
    table.onFrame = [next = 0](float) mutable {
        using Bubbles = TessaronPlayerBubblesController;
        Bubbles& bubbles = *Bubbles::instance;
        TessaronPlayerBubble& top = bubbles.CurrentlyDisplayedElement()->Bubble(Bubbles::PlayersBubble::TopPlayer);
        if (top.IsAnimationPlaying() || top.IsWaiting()) return;
        constexpr int kEmotes = static_cast<int>(Bubbles::Emote::Pass) + 1;
        bubbles.PlayEmote(Bubbles::PlayersBubble::TopPlayer, static_cast<Bubbles::Emote>(next++ % kEmotes), 1.0f, true,
                          0);
    };
});

// Adds points to a card when it is tapped, with confetti from 100 points on.
void AddPointsWhenTapped(HUDPlayerElements& argCard) {
    argCard.GetNode().Add<Button>(Button::Parts{}).onClick.Add({&argCard, [&argCard] {
                                                                    argCard.AddToScore(5);
                                                                    argCard.PlayAllFivesScoringParticles();
                                                                    if (argCard.CurrentScore() < 100) return;
                                                                    argCard.SetScoreTextGold();
                                                                    argCard.PlayConfettiParticles();
                                                                }});
    argCard.GetNode().Find("tray")->Get<Image>()->catchesTouches = true;
}

const gallery::Page kCards("score_cards", [](Build) {
    TableStage& table = BuildTable();
    table.savedGame = played_game::Until(played_game::HumanMustDraw);
    table.onStarted = [] {
        KRTUIManager::instance->DismissAllViewsImmediately();
        const HUDElements& cards = *TessaronUIManager::gameInstance->Hud()->CurrentlyDisplayedElement();
        AddPointsWhenTapped(*cards.parts.topPlayer);
        AddPointsWhenTapped(*cards.parts.bottomPlayer);
    };
});

}  // namespace
