#include "game/view/board_view.h"

#include "game/animations/animation_manager.h"
#include "game/animations/tile_move_animation.h"
#include "game/animations/zoom_animation.h"
#include "game/managers/game_audio_manager.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "game/view/tile_view.h"

#include <algorithm>

namespace Tessaron {

// --- Rounds ---

void BoardView::HandleNewRoundStarted(const GameModel& argGameModel) {
    UpdateBoardTileScale();
    boardTileViews.clear();
    boardViewModel =
        std::make_unique<BoardViewModel>(argGameModel, playfield.playfieldCalculator.Sizes().boardSizeInTileUnits);
}

void BoardView::HandleGameResumed(const GameModel& argGameModel, std::unique_ptr<BoardViewModel> argSavedLayout,
                                  bool argForceRebuild) {
    CollectTileViews(argGameModel);
    const TileUnits boardSize = playfield.playfieldCalculator.Sizes().boardSizeInTileUnits;
    if (!argSavedLayout || argForceRebuild || !argSavedLayout->IsMadeForBoardSize(boardSize)) {
        RebuildBoardViewFromMovesStack(argGameModel);
        return;
    }
    boardViewModel = std::move(argSavedLayout);
    UpdateBoardTileScale();
    RepositionAllTiles();
}

void BoardView::ReleaseTiles() {
    boardTileViews.clear();
    ResetBoardViewModel();
}

void BoardView::OnScreenSizeChanged() {
    const GameModel* game = GameView::instance->Game();
    if (!game) return;
    CollectTileViews(*game);
    RebuildBoardViewFromMovesStack(*game);
}

void BoardView::CollectTileViews(const GameModel& argGameModel) {
    boardTileViews.clear();
    for (const TileModel* tile : argGameModel.GetBoard().AllTiles()) {
        if (TileView* view = GameView::instance->GetTileViewForModel(*tile)) boardTileViews.push_back(view);
    }
}

void BoardView::RebuildBoardViewFromMovesStack(const GameModel& argGameModel) {
    playfield.playfieldCalculator.ResetZoomLevel();
    playfield.CalculatePlayfieldAndTileSizes();
    boardViewModel =
        std::make_unique<BoardViewModel>(argGameModel, playfield.playfieldCalculator.Sizes().boardSizeInTileUnits);
    for (const Move& move : argGameModel.GetMovesStack()) UpdateZoomLevel(boardViewModel->ReplayMove(move));
    UpdateZoomLevel(boardViewModel->PreAdjustForHumanPlayer());
    UpdateBoardTileScale();
    RepositionAllTiles();
}

// --- Moves ---

void BoardView::MoveTileToBoard(const Player& argPlayer, const Move& argMove) {
    const TileModel& tile = *argMove.tileToPlace;
    TileView* view = GameView::instance->GetTileViewForModel(tile);
    if (view && ValidateMove(argMove)) {
        if (!IsOnBoard(tile)) boardTileViews.push_back(view);
        const TilePlacementResult result = boardViewModel->AddTile(argMove);
        if (result.failedToCreateValidPlacement) {
            KRTLogger::LogErrorFormat("ViewModel unable to find a valid placement for tile |{0}|{1}|", tile.minorValue,
                                      tile.majorValue);
        }
        if (!result.hadError) return AnimateTileOntoBoard(*view, argPlayer, argMove, result);
        KRTLogger::LogErrorFormat("Error attempting to place tile |{0}|{1}|", tile.minorValue, tile.majorValue);
    }
    // The game model has already played the move. The board is rebuilt from the model, so that the game can continue.
    OnScreenSizeChanged();
    AnnounceTileAtRest(argMove);
}

bool BoardView::ValidateMove(const Move& argMove) const {
    if (!boardViewModel) return false;
    if (argMove.isInitialPlacement) {
        if (boardTileViews.empty()) return true;
        KRTLogger::LogError("Tried to place an initial tile when other tiles are already on the playfield.");
        return false;
    }
    if (argMove.targetAttachment && IsOnBoard(*argMove.targetAttachment->tile)) return true;
    KRTLogger::LogError(
        "Tried to place the a tile view on the playfield, but its specified predecessor is not yet on the playfield.");
    return false;
}

bool BoardView::IsOnBoard(const TileModel& argTile) const {
    return std::ranges::any_of(boardTileViews,
                               [&](const Ref<TileView>& argView) { return argView->model() == &argTile; });
}

void BoardView::AnimateTileOntoBoard(TileView& argTileView, const Player& argPlayer, const Move& argMove,
                                     const TilePlacementResult& argResult) {
    GameView& gameView = *GameView::instance;
    gameView.DetachFromHand(argTileView);
    Node& node = argTileView.GetNode();
    node.SetPosition({node.Position().XY(), table_depth::kFlight});
    const bool isLaidAgain = argResult.RequiredArmAdjustment() || argResult.RequiredReLayout();
    if (argResult.RequiredAdjustment() && (!isLaidAgain || !IsInSight(argResult.preAdjustPosition))) {
        // Either the board only pans or zooms, or the tile's place before the adjustment is not visible. The tile then
        // moves to its final place together with the board.
        TessaronAudioManager::Play(&TessaronAudioHooks::tessaronTileGlideSounds);
        return AnimatePlayfield(argMove, argResult);
    }

    // The tile first moves to its place on the board as it was before any adjustment. If there is an adjustment, all
    // tiles then move together.
    const TilePosition& place = isLaidAgain ? argResult.preAdjustPosition : argResult.tile->position;
    const TessaronAnimationsParameters& timing = AnimationManager::instance->animationsParameters;
    gameView.PerformTilePlacementAnimation(
        argTileView, GetTileCenterWorldPositionOnBoard(*argMove.tileToPlace, place.bounds), place.rotation,
        argPlayer.IsHumanPlayer() ? timing.humanPlayerTilePlacementConfig : timing.opponentsTilePlacementConfig,
        {this, [this, argMove, argResult] { AnimatePlayfield(argMove, argResult); }});
}

// Returns true if the whole place is visible: on the screen and not covered by the interface.
bool BoardView::IsInSight(const TilePosition& argPlace) const {
    const Rect tile = playfield.ConvertTileSpaceRectToWorldSpace(argPlace.bounds);
    return playfield.GetBounds().Contains(tile.Min()) && playfield.GetBounds().Contains(tile.Max());
}

void BoardView::AnimatePlayfield(const Move& argMove, const TilePlacementResult& argResult) {
    if (argResult.RequiredAdjustment()) {
        UpdateZoomLevel(argResult);
        return PlayBoardAnimation(argResult, {this, [this, argMove] { AnnounceTileAtRest(argMove); }});
    }
    if (TileView* view = GameView::instance->GetTileViewForModel(*argMove.tileToPlace)) PutOnBoard(*view);
    AnnounceTileAtRest(argMove);
}

void BoardView::AnnounceTileAtRest(const Move& argMove) const {
    GameView::instance->onTileAtRest.Trigger(argMove);
}

void BoardView::AnimatePreAdjustBoneyardDraw(const TilePlacementResult& argResult) {
    if (!argResult.RequiredAdjustment()) return;
    UpdateZoomLevel(argResult);
    PlayBoardAnimation(argResult, nullptr);
}

// --- Adjustments of the whole board ---

void BoardView::PlayBoardAnimation(const TilePlacementResult& argResult, Action argOnComplete) {
    // The new animation is created first, so that it begins at the current places of the tiles. Then a previous one is
    // cancelled, which calls its callback.
    auto animation = std::make_shared<AnimationGroup>();
    for (const Ref<TileView>& view : boardTileViews) animation->AddAnimation(SetupPlayfieldTileMoveAnimation(*view));
    if (boardAnimation) boardAnimation->Cancel();
    boardAnimation = animation;
    for (const Ref<TileView>& view : boardTileViews) GameView::instance->Detach(*view);
    UpdateBoardTileScale();

    const auto settle = [this, moved = boardTileViews, argOnComplete] {
        for (const Ref<TileView>& view : moved) PutOnBoard(*view);
        argOnComplete();
    };
    AnimationManager::instance->PlayAnimation(animation, {this, settle});

    if (argResult.RequiredArmAdjustment() || argResult.RequiredReLayout()) {
        TessaronAudioManager::Play(&TessaronAudioHooks::tessaronArmAdjustmentSounds);
    } else if (argResult.RequiredPan()) {
        TessaronAudioManager::Play(&TessaronAudioHooks::tessaronPanningSounds);
    }
}

GameViewAnimationPtr BoardView::SetupPlayfieldTileMoveAnimation(TileView& argTileView) const {
    Node& node = argTileView.GetNode();
    node.SetActive(true);
    const TilePosition& place = boardViewModel->GetTileViewModel(argTileView.model())->position;
    const float scale = playfield.playfieldCalculator.Sizes().boardTileScale;
    return std::make_shared<PlayfieldTileMoveAnimation>(
        TileMoveAnimation::TileAnimationConfigData{
            .tileView = &argTileView,
            .startPosition = node.Position(),
            .startRotation = node.Euler(),
            .startScale = node.WorldScale(),
            .targetPosition = GetTileCenterWorldPositionOnBoard(*argTileView.model(), place.bounds),
            .targetRotation = place.rotation,
            .targetScale = {scale, scale, 1.0f}},
        AnimationManager::instance->animationsParameters.relayout);
}

void BoardView::PerformZoomOut(Action argOnComplete, bool argImmediately) {
    const PlayfieldSizes& sizes = playfield.playfieldCalculator.Sizes();
    const float previousScale = sizes.boardTileScale;
    playfield.CalculatePlayfieldAndTileSizes();
    if (boardViewModel) boardViewModel->SetCapacity(sizes.boardSizeInTileUnits);
    if (!argImmediately) return AnimateBoardScale(previousScale, std::move(argOnComplete));
    UpdateBoardTileScale();
    argOnComplete();
}

void BoardView::AnimateBoardScale(float argFrom, Action argOnComplete) {
    const auto animation =
        std::make_shared<ZoomAnimation>(argFrom, playfield.playfieldCalculator.Sizes().boardTileScale);
    // Not played by AnimationManager, because it cannot be cancelled. The callback keeps the animation alive until it
    // ends.
    animation->Play({this, [this, animation, argOnComplete] {
                         UpdateBoardTileScale();
                         argOnComplete();
                     }});
}

void BoardView::AdjustArmImmediately(const TilePlacementResult& argResult) {
    if (argResult.RequiredZoom()) PerformZoomOut(nullptr, true);
    if (!argResult.armAdjustmentData) return;
    for (const TileViewModel* tile : argResult.armAdjustmentData->adjustedTiles) RepositionTile(*tile);
}

// --- Places and sizes ---

void BoardView::RepositionAllTiles() {
    for (const Ref<TileView>& view : boardTileViews) {
        if (const TileViewModel* tile = boardViewModel->GetTileViewModel(view->model())) RepositionTile(*tile);
    }
}

void BoardView::RepositionTile(const TileViewModel& argTile) {
    TileView& view = *GameView::instance->GetTileViewForModel(*argTile.model);
    const TilePosition& place = argTile.position;
    Node& node = view.GetNode();
    node.SetActive(true);
    view.SetTileFaceUp();
    node.SetPosition(GetTileCenterWorldPositionOnBoard(*argTile.model, place.bounds));
    node.SetEuler({0.0f, 0.0f, static_cast<float>(place.rotation)});
    PutOnBoard(view);
    view.SetTileViewShadowOffset(GameView::instance->Settings().tileShadowOffset, place.rotation, true);
}

void BoardView::PutOnBoard(TileView& argTileView) const {
    argTileView.GetNode().SetLayerOfTree(layer::kTile);
    argTileView.GetNode().SetParent(*boardParent);
    argTileView.GetNode().SetLocalScale({1.0f, 1.0f, 1.0f});
}

Vec3 BoardView::GetTileCenterWorldPositionOnBoard(const TileModel& argTile, const Rect& argBounds) const {
    const auto found = std::ranges::find_if(boardTileViews,
                                            [&](const Ref<TileView>& argView) { return argView->model() == &argTile; });
    const auto index = found == boardTileViews.end() ? 0 : found - boardTileViews.begin();
    return Vec3(playfield.ConvertTileSpaceRectToWorldSpace(argBounds).Center(),
                table_depth::playfieldBottomTileZValue +
                    table_depth::playfieldTileStackingZValueOffset * static_cast<float>(index));
}

void BoardView::UpdateZoomLevel(const TilePlacementResult& argResult) {
    if (!argResult.RequiredZoom()) return;
    const TileUnits needed = boardViewModel->GetCapacity();
    PlayfieldCalculator& calculator = playfield.playfieldCalculator;
    const TileUnits& size = calculator.Sizes().boardSizeInTileUnits;
    int extraWidth = playfield.CalculateExtraWidthNeeded(argResult.zoomSize) & ~1;
    do {
        calculator.IncrementZoomLevel(extraWidth);
        playfield.CalculatePlayfieldAndTileSizes();
        extraWidth = 2;  // if rounding has left too few rows
    } while ((size.x < needed.x || size.y < needed.y) &&
             calculator.ZoomLevel() < SharedConsts::maxConceivableNeededSize);
    // If the board has no height, there are never enough rows. The line of play then extends beyond the board.
    boardViewModel->SetCapacity({std::max(size.x, needed.x), std::max(size.y, needed.y)});
}

// The playfield has the scale of the tiles in the hands. The board's scale is therefore set while it is attached to
// GameView.
void BoardView::UpdateBoardTileScale() {
    const float scale = playfield.playfieldCalculator.Sizes().boardTileScale;
    boardParent->SetParent(GameView::instance->GetNode());
    boardParent->SetPosition(playfield.playfieldCalculator.CenterOfBoard());
    boardParent->SetLocalScale({scale, scale, 1.0f});  // z is 1 as for arriving tiles, or shadows would cover tiles
    boardParent->SetParent(playfield.GetNode());
}

}  // namespace Tessaron
