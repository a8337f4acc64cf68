#pragma once

#include "game/flow/game_logic.h"
#include "game/hud/boneyard_ui_controller.h"
#include "game/hud/game_results.h"
#include "game/hud/game_ui_manager.h"
#include "game/hud/hud_controller.h"
#include "game/hud/round_results.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "game/view/tile_view.h"
#include "meta/leagues/screens/hub_controller.h"
#include "meta/leagues/screens/promotion_popup.h"
#include "platform/base/random.h"
#include "platform/program/headless_run.h"
#include "screens/help_popup.h"
#include "screens/progression/level_up_controller.h"

#include <gtest/gtest.h>

namespace Tessaron {

// Plays by touch, like a person: it finds things on the screen and touches them. It chooses random legal moves, and
// drags or taps at random.
class TablePlayer {
public:
    TablePlayer(HeadlessRun& argRun, std::uint64_t argSeed) : run(argRun), random(argSeed) {}

    // Performs one action, or waits a few frames for the turn.
    void PlayStep() {
        TessaronUIManager& ui = *TessaronUIManager::gameInstance;
        if (PlayStepInLeagues()) return;
        if (const auto* round = ui.GetShowingUI<RoundResultsController>()) {
            if (IsFullyShown(*round)) return Press(round->CurrentlyDisplayedElement()->parts.nextButton);
        } else if (const auto* game = ui.GetShowingUI<GameResultsController>()) {
            if (IsFullyShown(*game)) return Press(game->CurrentlyDisplayedElement()->parts.nextButton);
        } else if (const auto* level = ui.GetShowingUI<QDZLevelUpController>()) {
            if (IsFullyShown(*level)) return Press(level->CurrentlyDisplayedElement()->parts.done);
        } else if (ui.IsShowingUI<BoneyardUIController>()) {
            if (IsFullyShown(*ui.BoneyardUI())) return PressSlot();
        } else if (PassButton()->IsActiveAndEnabled()) {
            return Press(PassButton());
        } else if (!ui.IsViewDisplayed() && Logic().ActiveTurnState() == GameLogic::TurnState::PlayerActiveTurn) {
            if (const std::optional<Move> move = ChooseMove()) return random.NextInt(2) ? Drag(*move) : Tap(*move);
        }
        run.Step(4);
    }

    void Drag(const Move& argMove) {
        const Vec2 from = OnScreen(View(argMove).GetNode().Position());
        run.Drag(from, OnScreen(Target(argMove)), 6 + random.NextInt(10));
        run.Step();
    }

    void Tap(const Move& argMove) {
        for (int tries = 0; tries < 2; ++tries) {  // if the tile is already chosen, the first tap puts it back
            run.Tap(OnScreen(View(argMove).GetNode().Position()));
            run.Step();
            for (const auto& ghost : GameView::instance->GetTileIndicatorMoveData()) {
                const AttachmentPoint* target = ghost.move.targetAttachment;
                if (!ghost.tileIndicator->IsActiveAndEnabled()) continue;
                if (target && target->tile != argMove.targetAttachment->tile) continue;
                run.Tap(OnScreen(ghost.indicatorRect.Center()));
                return run.Step();
            }
        }
        ADD_FAILURE() << "no ghost is visible for " << argMove.ToString();
    }

    template <typename Button>
    void Press(const Ref<Button>& argButton) {
        const Camera& camera = TessaronUIManager::gameInstance->GetUiCamera();
        run.Tap(camera.WorldToScreen(argButton->GetRect().WorldPoint({0.5f, 0.5f})).XY());
        run.Step(2);
    }

    std::optional<Move> ChooseMove() {
        const std::vector<Move> moves = Game().GetPossibleMovesForPlayer(*Game().GetHumanPlayer());
        if (moves.empty()) return std::nullopt;
        return moves[static_cast<std::size_t>(random.NextInt(static_cast<int>(moves.size())))];
    }

    static Ref<KRTTMPButton> PassButton() {
        return TessaronUIManager::gameInstance->Hud()->CurrentlyDisplayedElement()->parts.passButton;
    }
    static GameLogic& Logic() { return *GameLogic::instance; }
    static GameModel& Game() { return *Logic().activeGameModel; }
    static TileView& View(const Move& argMove) {
        return *GameView::instance->GetTileViewForModel(*argMove.tileToPlace);
    }
    static Vec2 OnScreen(Vec3 argTable) { return GameView::instance->MainCamera().WorldToScreen(argTable).XY(); }

    // Continues through the screens of the leagues between two games. Returns false if they are not open.
    bool PlayStepInLeagues() {
        TessaronUIManager& ui = *TessaronUIManager::gameInstance;
        const auto* hub = ui.GetShowingUI<QDZLeaguesHubController>();
        if (!hub) return false;
        if (const auto* help = ui.GetShowingUI<QDZFTUEHelpController>()) {
            if (IsFullyShown(*help)) Press(help->CurrentlyDisplayedElement()->parts.closeButton);
        } else if (const auto* promotion = ui.GetShowingUI<QDZLeaguesPromotionController>()) {
            if (IsFullyShown(*promotion)) Press(promotion->CurrentlyDisplayedElement()->parts.nextButton);
        } else if (IsFullyShown(*hub)) {
            Press(hub->CurrentlyDisplayedElement()->parts.nextGame->parts.buttonPlay);
        }
        run.Step(4);
        return true;
    }

private:
    template <typename View>
    static bool IsFullyShown(const View& argView) {
        return !TessaronUIManager::gameInstance->IsViewAnimating() && argView.IsActiveAndEnabled();
    }

    void PressSlot() {
        const auto& slots = TessaronUIManager::gameInstance->BoneyardUI()->GetBoneyardSlotsState();
        const auto free = std::ranges::find(slots, true) - slots.begin();
        if (free == std::ssize(slots)) return run.Step();  // the last tile is still moving
        Press(Ref(TessaronUIManager::gameInstance->BoneyardUI()->CurrentlyDisplayedElement()->GetTileButtonAtIndex(
            static_cast<int>(free))));
    }

    // Returns the place at which the table would put the tile.
    static Vec3 Target(const Move& argMove) {
        const Playfield& playfield = *Playfield::instance;
        const BoardViewModel* layout = playfield.GetBoardView().GetBoardViewModel();
        const std::optional<TilePosition> place = layout->GetTileIndicatorPosition(argMove);
        return playfield.ConvertTileSpaceRectToWorldSpace(place->bounds).Center();
    }

    HeadlessRun& run;
    Random random;
};

}  // namespace Tessaron
