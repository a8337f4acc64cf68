#include "game/flow/input_processor.h"

#include "app/ad_services.h"
#include "game/flow/game_logic.h"
#include "game/hud/game_ui_manager.h"
#include "game/managers/game_audio_manager.h"
#include "game/managers/game_input_manager.h"
#include "game/model/attachment_utils.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "platform/input/input.h"

#include <algorithm>
#include <limits>

namespace Tessaron {

namespace {

struct Touch {
    Ref<TileView> inputStartTileView;  // tile of the hand, or ghost, at which the touch started
    Vec3 tileDragStartWorldPosition;
    AttachmentPoints possibleAttachmentPoints;
    Vec2 lastWorldTouchPos;
    Vec2 dragInputStartWorldPos;
    bool isDraggingATile = false;
};

Touch touch;
Ref<TileView> tapSelectedTile;

GameLogic& Logic() {
    return *GameLogic::instance;
}
GameView& View() {
    return *GameView::instance;
}
GameModel* Game() {
    return GameLogic::instance ? GameLogic::instance->activeGameModel.get() : nullptr;
}
Vec2 ToWorld(Vec2 argScreen) {
    return View().MainCamera().ScreenToWorld({argScreen.x, argScreen.y, 0.0f}).XY();
}

HandView* HumanHand() {
    const Player* human = Game() ? Game()->GetHumanPlayer() : nullptr;
    return human ? Playfield::instance->GetHandViewForPlayer(*human) : nullptr;
}

void RepositionPlayerHandTilesImmediately() {
    if (HandView* hand = HumanHand()) hand->RepositionAllTilesImmediately();
}

bool IsTableCovered() {
    const TessaronUIManager* ui = TessaronUIManager::gameInstance.Get();
    return KRTIAdServices::IsAdShowing() || (ui && ui->IsViewDisplayed());
}

// Returns false if an ad, a dialog or another part of the interface covers the table at this point.
bool IsTableVisibleAt(Vec2 argScreen) {
    const TessaronUIManager* ui = TessaronUIManager::gameInstance.Get();
    return !IsTableCovered() && !(ui && ui->IsScreenPointBlockedByUI(argScreen));
}

bool IsTouchable(const TileView* argTile) {
    return argTile && argTile->model() && Logic().IsTileTouchable(argTile->model());
}

// Ghosts may overlap if two ends of the line are close to each other. The one with the nearest centre is returned.
const GameView::TileIndicatorRectData* FindGhost(Vec2 argWorld) {
    const GameView::TileIndicatorRectData* nearest = nullptr;
    float least = std::numeric_limits<float>::infinity();
    for (const auto& ghost : View().GetTileIndicatorMoveData()) {
        const bool isShown = ghost.tileIndicator && ghost.tileIndicator->IsActiveAndEnabled();
        const float distance = (ghost.indicatorRect.Center() - argWorld).Length();
        if (!isShown || !ghost.indicatorRect.Contains(argWorld) || distance >= least) continue;
        nearest = &ghost;
        least = distance;
    }
    return nearest;
}

// Ghosts are in front of the tiles, so they are checked first.
TileView* GetTileViewForScreenPosition(Vec2 argScreen) {
    if (!Game() || !Game()->GetActivePlayer()) return nullptr;
    const Vec2 world = ToWorld(argScreen);
    const auto* ghost = FindGhost(world);
    if (ghost && IsTouchable(ghost->tileIndicator.Get())) return ghost->tileIndicator.Get();
    const HandView* hand = Playfield::instance->GetHandViewForPlayer(*Game()->GetActivePlayer());
    if (!hand) return nullptr;
    for (const Ref<TileView>& tile : hand->TilesInHand()) {
        if (IsTouchable(tile.Get()) && tile->Covers(world)) return tile.Get();
    }
    return nullptr;
}

// Returns the point to which a tile at argWorld would be joined, or null on an empty board. A ghost stands for its own
// point, even if another end of the line is nearer. Elsewhere, the nearest end tile counts.
AttachmentPoint* FindClosestAttachmentPoint(Vec2 argWorld) {
    const auto* ghost = FindGhost(argWorld);
    if (ghost && touch.possibleAttachmentPoints.Contains(ghost->move.targetAttachment))
        return ghost->move.targetAttachment;
    AttachmentPoint* closest = nullptr;
    float least = std::numeric_limits<float>::infinity();
    for (AttachmentPoint* point : touch.possibleAttachmentPoints) {
        const TileView* owner = View().GetTileViewForModel(*point->tile);
        if (!owner) continue;
        const float distance = (owner->GetNode().Position().XY() - argWorld).Length();
        if (distance < least) {
            least = distance;
            closest = point;
        }
    }
    return closest;
}

// Ignores tiles of the opponent, on which a touch may start during the opponent's turn.
void ReturnToHand(TileView& argTile) {
    HandView* hand = HumanHand();
    if (!hand || !Game()->GetHumanPlayer()->hand.Contains(argTile.model())) return;
    argTile.GetNode().SetParent(hand->PlayableTilesParent());
    argTile.GetNode().SetLocalScale({1.0f, 1.0f, 1.0f});
}

// Returns a tile to the hand with an animation, for example after a move that is not allowed.
void AnimateBackToHand(TileView& argTile) {
    argTile.SetTileViewShadowOffset(View().Settings().tileShadowOffset, TileRotation::Vertical, false);
    InputProcessor::ResetTile();
    if (HandView* hand = HumanHand()) hand->RepositionAllTiles();
    TessaronAudioManager::Play(&TessaronAudioHooks::tessaronTileHandPutDownSounds);
}

// argIncrementCount is also called if PerformMove rejects the move.
bool Play(TileModel& argTile, AttachmentPoint* argTarget, void (GameModel::*argIncrementCount)()) {
    if (!argTarget && !Logic().CanPlaceInitialTile()) return false;
    const Move move = argTarget ? Move(&argTile, argTarget) : Move(&argTile);
    const bool isPlayed = Logic().PerformMove(*Game()->GetActivePlayer(), move);
    if (Game()) (Game()->*argIncrementCount)();
    return isPlayed;
}

// As in the preview, the position of the tile's centre counts, not that of the finger.
void Drop() {
    TileView& tile = *touch.inputStartTileView;
    const bool isPlayed = InputProcessor::IsTileViewInPlayArea(tile) && tile.model() &&
                          Play(*tile.model(), FindClosestAttachmentPoint(tile.GetNode().Position().XY()),
                               &GameModel::IncrementDragToPlayCount);
    if (!isPlayed) AnimateBackToHand(tile);
}

void ResetTouch() {
    touch = {};
    InputProcessor::currentlySelectedTileView = nullptr;
}

void Deselect() {
    InputProcessor::ResetTile();
    RepositionPlayerHandTilesImmediately();
}

void PlayAtGhost(TileView& argGhost) {
    TileView* chosen = tapSelectedTile.Get();
    const bool isPlayed = Play(*argGhost.model(), FindClosestAttachmentPoint(touch.lastWorldTouchPos),
                               &GameModel::IncrementTapToPlayCount);
    if (!isPlayed && chosen) return AnimateBackToHand(*chosen);
    tapSelectedTile = nullptr;
}

void Select(TileView& argTile) {
    tapSelectedTile = &argTile;
    Logic().OnTileSelected(*argTile.model(),
                           InputProcessor::GetAttachmentPointsToDisplayTileIndicator(touch.possibleAttachmentPoints),
                           true);
    TessaronAudioManager::Play(&TessaronAudioHooks::tessaronTileHandTouchSounds);
}

void HandleTap(TileView* argTile, Vec2 argScreen) {
    const bool isHumansTurn = Logic().ActiveTurnState() == GameLogic::TurnState::PlayerActiveTurn;
    // A click before the player's turn is not the first half of a double click: the next one must count.
    if (!isHumansTurn && !Game()->IsRoundOver()) TheInput().clickedAt = 0;
    if (!argTile || !argTile->model()) {
        if (tapSelectedTile) Deselect();
    } else if (!Logic().CanPlaceTile(Game()->GetHumanPlayer(), argTile->model())) {
        // In the player's turn, the hand must be in place before the tile shakes. While tiles are dealt, their
        // animation must continue.
        if (isHumansTurn) Deselect();
        Logic().HandleInvalidMoveMade(*argTile->model());
    } else if (argTile == tapSelectedTile.Get()) {
        Deselect();
        TessaronAudioManager::Play(&TessaronAudioHooks::tessaronTileHandDeselectTouchSound);
    } else if (argTile->isTileViewTileIndicator()) {
        if (GetTileViewForScreenPosition(argScreen)) PlayAtGhost(*argTile);  // not if the finger has left the ghost
    } else {
        if (tapSelectedTile) Deselect();
        Select(*argTile);
    }
}

}  // namespace

Ref<TileView> InputProcessor::currentlySelectedTileView;

void InputProcessor::Init() {
    touch = {};
    tapSelectedTile = nullptr;
    currentlySelectedTileView = nullptr;
    KRTInputManager* input = KRTInputManager::instance.Get();
    if (!input || !GameView::instance) return;
    input->onTouchStarted.Resubscribe(&InputProcessor::OnTouchStarted);
    input->onTouchHappening.Resubscribe(&InputProcessor::OnTouchHappening);
    input->onTouchBecameDrag.Resubscribe(&InputProcessor::OnTouchBecameDrag);
    input->onTouchEnded.Resubscribe(&InputProcessor::OnTouchEnded);
    input->onTouchCancelled.Resubscribe(&InputProcessor::OnTouchCancelled);
}

bool InputProcessor::IsInteractingWithTile() {
    return tapSelectedTile || touch.isDraggingATile;
}

AttachmentPoints InputProcessor::GetAttachmentPointsToDisplayTileIndicator(const AttachmentPoints& argTargets) {
    AttachmentPoints shown;
    for (AttachmentPoint* target : argTargets) {
        if (std::ranges::find(shown, target->tile, &AttachmentPoint::tile) != shown.end()) continue;
        AttachmentPoint* first = AttachmentUtils::GetPriorityAttachmentPointForSpinnerTile(target->tile);
        shown.Add(first ? first : target);
    }
    return shown;
}

bool InputProcessor::IsTileViewInPlayArea(const TileView& argTileView) {
    return View().IsTileViewInPlayfield(argTileView);
}

void InputProcessor::OnTouchStarted(Vec2 argScreen) {
    if (!IsTableVisibleAt(argScreen)) return;
    touch.inputStartTileView = GetTileViewForScreenPosition(argScreen);
    if (!touch.inputStartTileView) return;
    touch.tileDragStartWorldPosition = touch.inputStartTileView->GetNode().Position();
    touch.possibleAttachmentPoints =
        AttachmentUtils::GetTargetableAttachmentsOnBoard(touch.inputStartTileView->model(), Game()->GetBoard());
}

void InputProcessor::OnTouchBecameDrag() {
    TileView* tile = touch.inputStartTileView.Get();
    if (IsTouchable(tile) && !tile->isTileViewTileIndicator() &&
        Logic().CanPlaceTile(Game()->GetActivePlayer(), tile->model())) {
        if (tapSelectedTile) Deselect();
        touch.isDraggingATile = true;
        currentlySelectedTileView = tile;
        TessaronAudioManager::Play(&TessaronAudioHooks::tessaronTileHandPickUpSounds);
        Logic().OnTileSelected(*tile->model(),
                               GetAttachmentPointsToDisplayTileIndicator(touch.possibleAttachmentPoints), false);
        tile->SetTileViewShadowOffset(View().Settings().selectedTileShadowOffset, TileRotation::Vertical, false);
    }
    touch.dragInputStartWorldPos = touch.lastWorldTouchPos;
}

void InputProcessor::OnTouchHappening(Vec2 argScreen) {
    if (!IsTouchable(touch.inputStartTileView.Get())) return;
    touch.lastWorldTouchPos = ToWorld(argScreen);
    if (!touch.isDraggingATile) return;
    // Another finger or the game itself may have opened a dialog, and the tile would be in front of it.
    if (IsTableCovered()) return CancelTouch();
    const Vec2 position =
        touch.tileDragStartWorldPosition.XY() + touch.lastWorldTouchPos - touch.dragInputStartWorldPos;
    touch.inputStartTileView->GetNode().SetPosition({position.x, position.y, table_depth::selectedTileZValue});
    TileModel& model = *touch.inputStartTileView->model();
    if (Logic().CanPlaceInitialTile()) {
        View().UpdateInitialTileProjectedMove(*touch.inputStartTileView);
    } else if (AttachmentPoint* target = FindClosestAttachmentPoint(position)) {
        Logic().OnProjectedMoveChanged(model, Move(&model, target));
    }
}

void InputProcessor::OnTouchEnded(Vec2 argScreen) {
    const bool isTap = IsTableVisibleAt(argScreen) && !KRTInputManager::IsCurrentTouchARepeatedClick();
    if (isTap && GameLogic::instance && !Logic().AttemptToSkipLastPoints()) {
        Logic().AttemptToSkipEndOfRoundSequence();
        Logic().AttemptToSkipEndOfGameSequence();
        if (!touch.inputStartTileView) Logic().AttemptToSkipReadingTime();
    }
    if (touch.isDraggingATile && touch.inputStartTileView) {
        Drop();
    } else if (isTap && Game()) {
        HandleTap(touch.inputStartTileView.Get(), argScreen);
    }
    ResetTouch();
}

// A tile that was selected before this touch stays selected.
void InputProcessor::OnTouchCancelled() {
    if (touch.isDraggingATile && touch.inputStartTileView) AnimateBackToHand(*touch.inputStartTileView);
    ResetTouch();
}

void InputProcessor::ResetTile() {
    if (!GameLogic::instance || !Logic().IsGameInProgress()) return;
    View().ResetTileIndicators();
    if (TessaronUIManager* ui = TessaronUIManager::gameInstance.Get()) ui->UpdateHintBannerTextOpacity(false);
    if (touch.inputStartTileView && !touch.inputStartTileView->isTileViewTileIndicator())
        ReturnToHand(*touch.inputStartTileView);
    ResetTap();
}

void InputProcessor::ResetTap() {
    if (tapSelectedTile && Logic().IsGameInProgress()) ReturnToHand(*tapSelectedTile);
    tapSelectedTile = nullptr;
}

void InputProcessor::CancelTouch() {
    if (IsInteractingWithTile()) Deselect();
    ResetTap();  // needed if the game has ended, since ResetTile does nothing then
    ResetTouch();
}

}  // namespace Tessaron
