#include "game/view/hand_view.h"

#include "game/animations/animation_manager.h"
#include "game/animations/boneyard_to_hand_tile_animation.h"
#include "game/animations/tile_move_animation.h"
#include "game/managers/game_audio_manager.h"
#include "game/view/game_view.h"
#include "game/view/i_boneyard_ui_controller.h"
#include "game/view/playfield.h"
#include "game/view/tile_view.h"
#include "screens/header_controller.h"
#include "screens/standard_ui_manager.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace Tessaron {

namespace {

int MostTilesInOneHand() {
    const GameModel* game = GameView::instance->Game();
    if (!game) return TileSet::doubleSix.totalTiles;
    return game->GetConfig().initialTilesInHand + game->GetConfig().initialTilesInBoneyard;
}

// Returns the place from which the opponent's drawn tiles come: the boneyard counter in the header. Its side depends on
// whether the player is right-handed.
Vec2 HeaderBoneyardPosition() {
    const QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance();
    const QDZHeaderController* header = ui ? ui->Header() : nullptr;
    const QDZHeaderElements* elements = header ? header->CurrentlyDisplayedElement() : nullptr;
    const KRTTMPButton* counter = elements ? elements->GetButton(QDZHeaderElements::Right) : nullptr;
    if (!counter) return Playfield::instance->playfieldCalculator.Sizes().fullscreenRect.Max();
    const Vec3 onScreen = ui->GetUiCamera().WorldToScreen(counter->GetRect().WorldPoint({0.5f, 0.0f}));
    return GameView::instance->MainCamera().ScreenToWorld(onScreen).XY();
}

}  // namespace

HandView::HandView(HandPosition argPosition, Node& argNode)
    : handPosition(argPosition),
      playableTilesParent(&argNode.AddChild("PlayableTiles")),
      nonPlayableTilesParent(&argNode.AddChild("NonPlayableTiles")) {}

// --- Tiles ---

void HandView::SetInitialTilesInHand(const Hand& argHand, bool argFaceDown) {
    ReleaseTiles();
    for (const TileModel* tile : argHand.GetTiles()) {
        TileView* view = GameView::instance->GetTileViewForModel(*tile);
        if (!view) continue;
        tilesInHand.push_back(view);
        if (argFaceDown) {
            view->SetTileFaceDown();
        } else {
            view->SetTileFaceUp();
        }
    }
    SortTilesInHand();
}

void HandView::ReleaseTiles() {
    tilesInHand.clear();
    playableTiles.clear();
}

void HandView::SortTilesInHand() {
    std::ranges::sort(tilesInHand, {}, [](const Ref<TileView>& argView) {
        return std::pair(argView->model()->minorValue, argView->model()->majorValue);
    });
}

void HandView::AddTileToHand(TileView& argTileView) {
    tilesInHand.push_back(&argTileView);
    SortTilesInHand();
}

void HandView::RemoveTileFromHand(const TileView& argTileView) {
    std::erase(tilesInHand, &argTileView);
    std::erase(playableTiles, &argTileView);
}

bool HandView::IsTilePlayable(const TileView& argTileView) const {
    return std::ranges::any_of(playableTiles, [&](const Ref<TileView>& argView) { return argView == &argTileView; });
}

void HandView::UpdatePlayerHandTileHighlighting() {
    const bool isTurn = GameView::instance->isHumansTurn();
    for (const Ref<TileView>& view : tilesInHand) {
        GameView::instance->SetTileViewDimming(*view, !isTurn || !IsTilePlayable(*view));
    }
}

// --- Places ---

HandView::Row HandView::LayOut(const std::vector<bool>& argPlayable, HandPosition argPosition, const Rect& argBounds,
                               Vec2 argTileSize, int argMostTiles) {
    Row row;
    const int count = static_cast<int>(argPlayable.size());
    if (count == 0) return row;
    const float gap = HAND_TILE_SPACING * argTileSize.x;
    const float step = argTileSize.x + gap;
    const float middle = argBounds.Center().y;
    if (static_cast<int>(std::floor(argBounds.width / step)) >= count) {
        const float first = argBounds.Center().x - step * static_cast<float>(count - 1) * 0.5f;
        for (int i = 0; i < count; ++i) row.centers.push_back({first + step * static_cast<float>(i), middle});
        return row;
    }

    // Tiles that cannot be played get at least the width that tiles have in the fullest hand. Playable tiles keep their
    // full size if there is enough room.
    const int playable = static_cast<int>(std::ranges::count(argPlayable, true));
    const int others = count - playable;
    const float room = argBounds.width + gap;
    const float leastStep = room / static_cast<float>(argMostTiles);
    if (gap * static_cast<float>(argMostTiles) > argBounds.width) {
        KRTLogger::LogErrorFormat(
            "Tile spacing exceeds hand bounds when calculating worst case scenario of {0} tiles in "
            "the hand. Consider lowering the tile spacing value.",
            argMostTiles);
    }
    const auto scaleFor = [&](float argStep) { return std::clamp((argStep - gap) / argTileSize.x, 0.0f, 1.0f); };
    const float left = room - step * static_cast<float>(playable);
    if (left < leastStep * static_cast<float>(others)) {
        row.nonPlayableScale = scaleFor(leastStep);
        const float leftForPlayable = room - leastStep * static_cast<float>(others);
        if (playable > 0) row.playableScale = scaleFor(leftForPlayable / static_cast<float>(playable));
    } else if (others > 0) {
        row.nonPlayableScale = scaleFor(left / static_cast<float>(others));
    }

    float x = argBounds.x;
    for (const bool isPlayable : argPlayable) {
        const Vec2 size = argTileSize * (isPlayable ? row.playableScale : row.nonPlayableScale);
        // The opponent's tiles are aligned at the bottom, because only their lower part is visible.
        const float y = argPosition == HandPosition::Top ? argBounds.y + size.y * 0.5f : middle;
        row.centers.push_back({x + size.x * 0.5f, y});
        x += size.x + gap;
    }
    return row;
}

HandView::TilePositions HandView::CalculateTilePositions() {
    const Vec2 tileSize = Playfield::instance->playfieldCalculator.Sizes().nominalTileSize;
    std::vector<bool> playable;
    for (const Ref<TileView>& view : tilesInHand) playable.push_back(IsTilePlayable(*view));
    const Row row = LayOut(playable, handPosition, handBounds, tileSize, MostTilesInOneHand());

    const auto scale = [](float argScale) { return Vec3(argScale, argScale, argScale); };
    playableTilesParent->SetLocalScale(scale(row.playableScale));
    nonPlayableTilesParent->SetLocalScale(scale(row.nonPlayableScale));
    TilePositions positions;
    for (std::size_t i = 0; i < tilesInHand.size(); ++i) {
        positions.push_back({tilesInHand[i], Vec3(row.centers[i], table_depth::handViewTileZValue),
                             playable[i] ? playableTilesParent : nonPlayableTilesParent});
    }
    return positions;
}

void HandView::SetTilePosition(const TilePositionInHand& argPosition) const {
    TileView& view = *argPosition.tileView;
    Node& node = view.GetNode();
    node.SetActive(true);
    node.SetLayerOfTree(layer::kTile);
    node.SetParent(*argPosition.parentContainer);
    node.SetPosition(argPosition.tilePosition);
    node.SetEuler({});
    node.SetLocalScale({1.0f, 1.0f, 1.0f});
    view.SetTileViewShadowOffset(GameView::instance->Settings().tileShadowOffset, TileRotation::Vertical, false);
}

void HandView::RepositionAllTilesImmediately() {
    if (HandAnimationPlaying()) handAnimation->Cancel();
    for (const TilePositionInHand& position : CalculateTilePositions()) SetTilePosition(position);
}

// --- Animations ---

// Moves tiles to their places, except for the one that the player has taken.
void HandView::SetTilePositions(const TilePositions& argPositions) const {
    for (const TilePositionInHand& position : argPositions) {
        const bool isStillHere = std::ranges::find(tilesInHand, position.tileView) != tilesInHand.end();
        if (isStillHere && !GameView::instance->IsPickedUp(*position.tileView)) SetTilePosition(position);
    }
}

// Ends the current animation and detaches the tiles, so that the scales of their parents can be changed. Tiles that
// were moving stay where they are visible. Returns the new places, without the tile that the player has taken.
HandView::TilePositions HandView::DetachTiles() {
    std::map<const TileView*, Vec3> places;
    if (HandAnimationPlaying()) {
        for (const Ref<TileView>& view : tilesInHand) places[view.Get()] = view->GetNode().Position();
        handAnimation->Cancel();
    }
    for (const Ref<TileView>& view : tilesInHand) {
        if (GameView::instance->IsPickedUp(*view)) continue;
        view->GetNode().SetActive(true);
        GameView::instance->DetachFromHand(*view);
        if (const auto place = places.find(view.Get()); place != places.end())
            view->GetNode().SetPosition(place->second);
    }
    handAnimation = std::make_shared<AnimationGroup>();
    TilePositions positions = CalculateTilePositions();
    std::erase_if(positions, [](const TilePositionInHand& argPosition) {
        return GameView::instance->IsPickedUp(*argPosition.tileView);
    });
    return positions;
}

void HandView::PlayHandAnimation(TilePositions argPositions, Action argOnComplete) {
    const auto settle = [this, positions = std::move(argPositions), argOnComplete] {
        SetTilePositions(positions);
        argOnComplete();
    };
    AnimationManager::instance->PlayAnimation(handAnimation, {this, settle});
}

void HandView::RepositionAllTiles(Action argOnComplete) {
    TilePositions positions = DetachTiles();
    for (const TilePositionInHand& position : positions) {
        handAnimation->AddAnimation(GetHandTileAnimation(position, position.tileView->GetNode().Position()));
    }
    PlayHandAnimation(std::move(positions), std::move(argOnComplete));
}

void HandView::AddTileToHandFromBoneyard(TileView& argTileView, const TileViews& argPlayableTiles,
                                         Action argOnComplete) {
    AddTileToHand(argTileView);
    if (IsHumanPlayersHand()) SetPlayableTiles(argPlayableTiles);

    TilePositions positions = DetachTiles();
    argTileView.SetTileFaceDown();
    for (const TilePositionInHand& position : positions) {
        handAnimation->AddAnimation(position.tileView == &argTileView
                                        ? GetBoneyardToHandAnimation(position)
                                        : GetHandTileAnimation(position, position.tileView->GetNode().Position()));
    }
    PlayHandAnimation(std::move(positions), {this, [this, argOnComplete] {
                                                 if (IsHumanPlayersHand()) UpdatePlayerHandTileHighlighting();
                                                 argOnComplete();
                                             }});
}

GameViewAnimationPtr HandView::GetHandTileAnimation(const TilePositionInHand& argTo, Vec3 argFrom) const {
    const Node& node = argTo.tileView->GetNode();
    return std::make_shared<HandTileMoveAnimation>(
        TileMoveAnimation::TileAnimationConfigData{.tileView = argTo.tileView,
                                                   .startPosition = argFrom,
                                                   .startRotation = node.Euler(),
                                                   .startScale = node.WorldScale(),
                                                   .targetPosition = argTo.tilePosition,
                                                   .targetScale = argTo.parentContainer->WorldScale()},
        AnimationManager::instance->animationsParameters.addTileToHand);
}

GameViewAnimationPtr HandView::GetBoneyardToHandAnimation(const TilePositionInHand& argTo) const {
    TileView& view = *argTo.tileView;
    Node& node = view.GetNode();
    if (!IsHumanPlayersHand()) {
        TilePositionInHand inFront = argTo;
        inFront.tilePosition.z = table_depth::kFlight;
        const GameViewAnimationPtr animation =
            GetHandTileAnimation(inFront, Vec3(HeaderBoneyardPosition(), table_depth::kFlight));
        animation->AddOnComplete(
            [] { TessaronAudioManager::Play(&TessaronAudioHooks::tessaronBotDrawsBoneyardTileSounds); });
        return animation;
    }

    const IBoneyardUIController* picker = IBoneyardUIController::instance.Get();
    node.SetLayerOfTree(layer::kOverlay);  // in front of the picker, which may still be visible
    const TessaronAnimationsParameters& timing = AnimationManager::instance->animationsParameters;
    return std::make_shared<BoneyardToHandTileAnimation>(
        BoneyardToHandTileAnimation::BoneyardToHandAnimationConfigData{
            .tileView = &view,
            .startPosition = Vec3(picker ? picker->GetLastPressedBoneyardTilePosition().XY() : Vec2(),
                                  table_depth::handViewTileZValue),
            .startScale = picker ? picker->GetLastPressedBoneyardTileScale() : node.WorldScale(),
            .targetPosition = argTo.tilePosition,
            .targetScale = argTo.parentContainer->WorldScale()},
        BoneyardToHandTileAnimation::BoneyardToHandTweenData{
            timing.boneyardToHandPosition, timing.boneyardToHandFlipPart1, timing.boneyardToHandFlipPart2},
        IsTilePlayable(view));
}

}  // namespace Tessaron
