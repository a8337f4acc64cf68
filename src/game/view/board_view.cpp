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
    TakeTiles(argGameModel);
    const TileUnits boardSize = playfield.playfieldCalculator.Sizes().boardSizeInTileUnits;
    if (!argSavedLayout || argForceRebuild || !argSavedLayout->IsMadeForBoardSize(boardSize)) {
        RebuildBoardViewFromMovesStack(argGameModel);
        return;
    }
    boardViewModel = std::move(argSavedLayout);
    UpdateBoardTileScale();
    RepositionAllTiles();
}

void BoardView::LetGoOfTiles() {
    boardTileViews.clear();
    ResetBoardViewModel();
}

void BoardView::OnScreenSizeChanged() {
    const GameModel* game = GameView::instance->Game();
    if (!game) return;
    TakeTiles(*game);
    RebuildBoardViewFromMovesStack(*game);
}

void BoardView::TakeTiles(const GameModel& argGameModel) {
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

// --- A move ---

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
    // The game has played the move, so the table follows it as well as it can, and the game goes on.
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
        // The board only moves as a whole, or has no room yet, and the tile comes along with it.
        TessaronAudioManager::Play(&TessaronAudioHooks::tessaronTileGlideSounds);
        return AnimatePlayfield(argMove, argResult);
    }

    // First to where the tile would lie if nothing had to make room, then everything moves together.
    const TilePosition& place = isLaidAgain ? argResult.preAdjustPosition : argResult.tile->position;
    const TessaronAnimationsParameters& timing = AnimationManager::instance->animationsParameters;
    gameView.PerformTilePlacementAnimation(
        argTileView, GetTileCenterWorldPositionOnBoard(*argMove.tileToPlace, place.bounds), place.rotation,
        argPlayer.IsHumanPlayer() ? timing.humanPlayerTilePlacementConfig : timing.opponentsTilePlacementConfig,
        {this, [this, argMove, argResult] { AnimatePlayfield(argMove, argResult); }});
}

// Nothing of the interface covers it, and it doesn't reach beyond the screen.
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

// --- Every tile moves ---

void BoardView::PlayBoardAnimation(const TilePlacementResult& argResult, Action argOnComplete) {
    // One that still runs is over for whoever waits for it, while its tiles go on from where they are.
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
    // It is not among those that can be cut short, so it is kept here until it ends.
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
        extraWidth = 2;  // where rounding has left a row too few
    } while ((size.x < needed.x || size.y < needed.y) &&
             calculator.ZoomLevel() < SharedConsts::maxConceivableNeededSize);
    // A board without height never has rows enough: there the line reaches beyond it.
    boardViewModel->SetCapacity({std::max(size.x, needed.x), std::max(size.y, needed.y)});
}

// Its parent has the scale of the hands' tiles.
void BoardView::UpdateBoardTileScale() {
    const float scale = playfield.playfieldCalculator.Sizes().boardTileScale;
    boardParent->SetParent(GameView::instance->GetNode());
    boardParent->SetPosition(playfield.playfieldCalculator.CenterOfBoard());
    boardParent->SetLocalScale({scale, scale, 1.0f});  // as tiles arrive, or their shadows would rise above others
    boardParent->SetParent(playfield.GetNode());
}

}  // namespace Tessaron
