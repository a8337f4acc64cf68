#include "game/view/game_view.h"

#include "game/animations/animation_manager.h"
#include "game/animations/dealing_animation.h"
#include "game/animations/invalid_hand_move_animation.h"
#include "game/animations/tile_move_animation.h"
#include "game/managers/game_audio_manager.h"
#include "game/managers/user_settings.h"
#include "game/view/i_hud_controller.h"
#include "game/view/playfield.h"
#include "game/view/tile_pips_positioner.h"
#include "game/view/tile_set_atlas.h"
#include "game/view/tile_view.h"
#include "tween/tween_manager.h"
#include "tween/value_tweeners.h"
#include "ui/ui_manager.h"

#include <algorithm>

namespace Tessaron {

namespace {

float DistanceTo(const Rect& argRect, Vec2 argPoint) {
    const Vec2 nearest{std::clamp(argPoint.x, argRect.x, argRect.XMax()),
                       std::clamp(argPoint.y, argRect.y, argRect.YMax())};
    return (argPoint - nearest).Length();
}

}  // namespace

GameView::~GameView() = default;

// --- Creation of tile views ---

void GameView::DoFirstUpdate() {
    if (hasBeenInitialized) return;
    tilePipsPositioner = TilePipsPositioner::OfThisGame();
    activeTileSet = TileSetAtlas::Load(TileSetVisualOption::Chosen());
    activeTileSet->SetLightDirection(parts.settings.tileLightDirection);
    CreateTileViewsForTileSet(TileSet::doubleSix);
    Playfield::instance->DoFirstUpdate();
    CreateAllTileIndicators();
    hasBeenInitialized = true;
}

Ref<TileView> GameView::CreateTileView(Node& argParent, bool argIsIndicator) const {
    Ref<TileView> view = Template<TileView>(TileViewTemplate).Instantiate(argParent);
    view->GetNode().SetLocalScale({1.0f, 1.0f, 1.0f});
    view->Init(activeTileSet, argIsIndicator);
    view->GetNode().SetActive(false);
    return view;
}

void GameView::CreateTileViewsForTileSet(const TileSet& argTileSet) {
    while (static_cast<int>(tileViews.size()) < argTileSet.totalTiles) {
        tileViews.push_back(CreateTileView(Playfield::instance->GetNode(), false));
    }
}

void GameView::CreateAllTileIndicators() {
    for (std::size_t i = 0; i < tileIndicators.size(); ++i) {
        if (tileIndicators[i]) continue;
        tileIndicators[i] = CreateTileView(Playfield::instance->GetBoardView().BoardParent(), true);
        tileIndicators[i]->SetTileViewName("Tile Indicator " + std::to_string(i));
        tileIndicators[i]->SetTileViewShadowActive(false);  // it would be visible through the ghost
    }
    ResetTileIndicators();
}

void GameView::AssociateTileModelsWithTileViews(GameModel& argGameModel) {
    CreateTileViewsForTileSet(argGameModel.GetConfig().tileSet);
    std::vector<TileModel*>& models = argGameModel.GetAllTiles();
    std::ranges::sort(models, {}, &TileModel::GetValueIdentifier);
    for (std::size_t i = 0; i < models.size(); ++i) {
        tileViews[i]->SetModel(*models[i], *tilePipsPositioner);
        tileViewsByValueIdentifier[models[i]->GetValueIdentifier()] = tileViews[i];
    }
}

TileView* GameView::GetTileViewForModel(const TileModel& argTile) const {
    const auto found = tileViewsByValueIdentifier.find(argTile.GetValueIdentifier());
    if (found != tileViewsByValueIdentifier.end()) return found->second.Get();
    KRTLogger::LogErrorFormat("Unable to find a TileView the matches TileModel: {0}", argTile.ToString());
    return nullptr;
}

Ref<TileView> GameView::CreateBoneyardDummyTile() {
    if (!boneyardDummyModel) boneyardDummyModel = std::make_unique<TileModel>(0, 0, TileSet::doubleSix);
    Ref<TileView> view = CreateTileView(Playfield::instance->GetNode(), false);
    view->SetModel(*boneyardDummyModel, *tilePipsPositioner);
    view->SetTileViewName("BoneyardDummyTile");
    view->SetTileFaceDown();
    view->SetTileViewShadowActive(true);
    view->SetTileViewShadowOffset(parts.settings.tileShadowOffset, TileRotation::Vertical, false);
    view->GetNode().SetLayerOfTree(layer::kOverlay);
    return view;
}

// --- Games and rounds ---

void GameView::HandleNewGameStarted(GameModel& argGameModel) {
    game = &argGameModel;
    AssociateTileModelsWithTileViews(argGameModel);
    Playfield::instance->HandleNewGameStarted(argGameModel);
}

void GameView::HandleNewRoundStarted(const GameModel& argGameModel) {
    ResetAllTileViewVisuals();
    Playfield::instance->HandleNewRoundStarted(argGameModel);
}

void GameView::HandleGameResumed(GameModel& argGameModel, std::unique_ptr<BoardViewModel> argSavedLayout,
                                 bool argForceRebuild) {
    game = &argGameModel;
    AssociateTileModelsWithTileViews(argGameModel);
    ResetAllTileViewVisuals();
    Playfield::instance->HandleGameResumed(argGameModel, std::move(argSavedLayout), argForceRebuild);
}

void GameView::HandleForfeitGame() {
    game = nullptr;  // callbacks of the animations cancelled below must not find a game
    AnimationManager::instance->ForceCompleteAllAnimations();
    ResetTileIndicators();
    ClearAllTiles();
    ReleaseTiles();
}

void GameView::ReleaseTiles() {
    Playfield::instance->ReleaseTiles();
    tileIndicatorPlacementData.clear();
    for (const Ref<TileView>& view : tileViews) view->ClearModel();
    for (const Ref<TileView>& indicator : tileIndicators) indicator->ClearModel();
}

void GameView::ClearAllTiles() {
    for (const Ref<TileView>& view : tileViews) view->GetNode().SetActive(false);
}

bool GameView::IsAnyTileVisible() const {
    return std::ranges::any_of(tileViews, [](const Ref<TileView>& view) { return view->GetNode().IsActive(); });
}

void GameView::ResetAllTileViewVisuals() {
    for (const Ref<TileView>& view : tileViews) {
        Node& node = view->GetNode();
        node.SetActive(true);
        node.SetParent(Playfield::instance->GetNode());
        node.SetLocalScale({1.0f, 1.0f, 1.0f});
        node.SetEuler({});
        node.SetLayerOfTree(layer::kTile);
        view->SetTileFaceUp();
        view->SetTileViewShadowActive(true);
        view->SetHintGlowOutlineEnabled(false);
        SetTileViewDimming(*view, false);
    }
}

// --- During a round ---

void GameView::PerformDealingAnimation(const GameModel& argGameModel, Action argOnComplete) {
    for (const Player* player : argGameModel.GetPlayers()) {
        for (const TileModel* tile : player->hand.GetTiles()) {
            TileView* view = GetTileViewForModel(*tile);
            if (!view) continue;
            view->SetTileViewVisible(false);
            view->SetTileViewShadowActive(false);
        }
    }
    const float delay = AnimationManager::instance->LoadingScreenDelay();
    AnimationManager::instance->PlayAnimation(std::make_shared<DealingAnimation>(argGameModel.GetPlayers(), delay),
                                              std::move(argOnComplete));
    TessaronAudioManager::Play(&TessaronAudioHooks::tessaronDealSounds, delay);
}

void GameView::PerformMove(const Player& argPlayer, const Move& argMove) {
    if (argPlayer.IsHumanPlayer()) {
        for (const TileModel* tile : argPlayer.hand.GetTiles()) {
            TileView* view = tile == argMove.tileToPlace ? nullptr : GetTileViewForModel(*tile);
            if (view) SetTileViewDimming(*view, true);
        }
    }
    Playfield::instance->PerformMove(argPlayer, argMove);
    ResetTileIndicators();
}

void GameView::DrawTileFromBoneyard(const Player& argPlayer, const TileModel& argTile, Action argOnComplete) {
    TileView* view = GetTileViewForModel(argTile);
    if (!view) return argOnComplete();
    Playfield::instance->DrawTileFromBoneyard(argPlayer, *view, std::move(argOnComplete));
}

TileViews GameView::GetPlayableTilesForPlayer(const Player& argPlayer) const {
    TileViews playable;
    if (!game) return playable;
    for (const Move& move : game->GetPossibleMovesForPlayer(argPlayer)) {
        TileView* view = GetTileViewForModel(*move.tileToPlace);
        if (view && std::ranges::find(playable, view) == playable.end()) playable.push_back(view);
    }
    return playable;
}

void GameView::UpdatePlayerHandTileState(const Player& argHumanPlayer, bool argImmediately) {
    Playfield::instance->UpdatePlayerHandTileState(
        argHumanPlayer, isHumansTurn() ? GetPlayableTilesForPlayer(argHumanPlayer) : TileViews(), argImmediately);
}

void GameView::PerformInvalidMoveAnimation(const TileModel& argTile) {
    AnimationManager::instance->PlayAnimation(std::make_shared<InvalidHandMoveAnimation>(GetTileViewForModel(argTile)));
}

// --- Points ---

ScoringTileFaces GameView::GetScoringTileViewFaces() const {
    ScoringTileFaces faces;
    if (!game) return faces;
    for (TileModel* tile : game->GetBoard().GetEndTiles()) {
        std::vector<AttachmentID> ids;
        if (tile->IsDouble()) {
            ids = {AttachmentID::Major, AttachmentID::Minor};
        } else {
            for (const AttachmentPoint* point : tile->OpenAttachments()) {
                const AttachmentID id = point->attachmentId;
                if (id == AttachmentID::Major || id == AttachmentID::Minor) ids.push_back(id);
            }
        }
        if (TileView* view = GetTileViewForModel(*tile)) faces.emplace_back(view, std::move(ids));
    }
    return faces;
}

void GameView::PerformScoringAnimationForPlayer(const Player& argPlayer, const Move& argMove, int argScoreGained,
                                                bool argIsGameWon, bool argIsTutorial) {
    const TessaronAnimationsParameters& timing = AnimationManager::instance->animationsParameters;
    const auto make = [&](const auto& argConfig) {
        return std::make_shared<PlayerScoringAnimationGroup>(argPlayer, argMove, argScoreGained,
                                                             GetScoringTileViewFaces(), argIsGameWon, argConfig);
    };
    AnimationManager::instance->PlayAnimation(
        argIsTutorial ? make(timing.ftueScoringAnimationTimingConfig) : make(timing.scoringAnimationTimingConfig),
        {this, [this] { onPointsShown.Trigger(); }});
}

// --- The tile taken by the player ---

void GameView::Detach(TileView& argTileView) {
    if (&argTileView == pickedUpTile) {
        pickedUpTile = nullptr;
        pickUpTweener->Remove(true, false);
    }
    argTileView.GetNode().SetParent(GetNode());
}

void GameView::DetachFromHand(TileView& argTileView) {
    // A shake uses the coordinates of the tile's parent, so it must end before the tile is detached.
    KRTTweenManager::instance->RemoveTweenersForTarget(&argTileView.GetNode(), true, true);
    Detach(argTileView);
}

void GameView::SetTileViewScale(const TileModel& argTile, float argScale) {
    TileView* view = GetTileViewForModel(argTile);
    if (!view) return;
    DetachFromHand(*view);
    view->GetNode().SetLayerOfTree(layer::kOverlay);  // in front of the numbers beside the ghosts
    const Vec3 from = view->GetNode().LocalScale(), to(argScale, argScale, 1.0f);
    PickUp(*view, [from, to](Node& argNode, float argFactor) { argNode.SetLocalScale(Lerp(from, to, argFactor)); });
}

void GameView::SetTileViewToTapPosition(const TileModel& argTile, float argScale) {
    TileView* view = GetTileViewForModel(argTile);
    if (!view) return;
    DetachFromHand(*view);
    view->GetNode().SetLayerOfTree(layer::kTile);  // a tile returning from a drag is still on the overlay layer
    const Vec3 from = view->GetNode().Position(), to = from + Vec3(0.0f, argScale * parts.settings.tappedTileRise);
    PickUp(*view, [from, to](Node& argNode, float argFactor) { argNode.SetPosition(Lerp(from, to, argFactor)); });
    view->SetTileViewShadowOffset(parts.settings.selectedTileShadowOffset, TileRotation::Vertical, false);
}

bool GameView::IsPickedUp(const TileView& argTileView) const {
    return pickedUpTile == &argTileView && argTileView.GetNode().Parent() == &GetNode();
}

// Calls argMove over a short time, as long as the tile remains taken.
void GameView::PickUp(TileView& argTileView, Callback<void(Node&, float)> argMove) {
    const TweenerSharedConfig& timing = AnimationManager::instance->animationsParameters.takeUp;
    if (pickUpTweener) pickUpTweener->Remove(false, false);  // otherwise it would also move this tile
    pickedUpTile = &argTileView;
    const auto step = [this, move = std::move(argMove)](float argFactor) {
        if (pickedUpTile && IsPickedUp(*pickedUpTile)) move(pickedUpTile->GetNode(), argFactor);
    };
    pickUpTweener = KRTGenericTweener::Create(KRTGenericTweener::OnTween(this, step), timing.duration, timing.delay,
                                              timing.tweenEasing);
    pickUpTweener->Start();
}

bool GameView::IsTileViewInPlayfield(const TileView& argTileView) const {
    return Playfield::instance->IsTileViewInputThresholdWithinBounds(argTileView);
}

void GameView::HandleTileSelected(TileModel& argTile, const AttachmentPoints& argTargets) {
    std::vector<Move> moves;
    for (AttachmentPoint* target : argTargets) moves.emplace_back(&argTile, target);
    UpdateTileIndicatorModelAndPosition(moves);
    ShowScoringAssistance();
}

void GameView::HandleInitialTileProjectedMove(TileModel& argTile) {
    UpdateTileIndicatorModelAndPosition({Move(&argTile)});
    ShowScoringAssistance();
}

void GameView::UpdateTileIndicatorModelAndPosition(const std::vector<Move>& argMoves) {
    tileIndicatorPlacementData.clear();
    ResetTileIndicators();
    for (std::size_t i = 0; i < std::min(argMoves.size(), tileIndicators.size()); ++i) {
        TileView& indicator = *tileIndicators[i];
        indicator.GetNode().SetActive(true);
        indicator.UpdateTileIndicatorModel(*argMoves[i].tileToPlace, *tilePipsPositioner);
        const Rect rect = Playfield::instance->PlaceTileIndicator(indicator, argMoves[i]);
        tileIndicatorPlacementData.push_back({argMoves[i], &indicator, rect});
    }
}

void GameView::ResetTileIndicators() {
    if (IHUDController::instance) IHUDController::instance->ResetAllScoringAssistance();
    for (const Ref<TileView>& indicator : tileIndicators) {
        if (!indicator) continue;
        Node& node = indicator->GetNode();
        node.SetLocalPosition({});
        node.SetLocalScale({1.0f, 1.0f, 1.0f});
        node.SetEuler({});
        indicator->SetTileBodyVertexColor(parts.settings.tileIndicatorColor);
        SetTileIndicatorSelected(*indicator, false);
        node.SetActive(false);
    }
}

void GameView::SetTileIndicatorSelected(TileView& argIndicator, bool argSelected) const {
    argIndicator.SetTileOutlineTexture(argSelected);
    argIndicator.SetTileOutlineVertexColor(argSelected ? parts.settings.tileIndicatorSelectedColor
                                                       : parts.settings.tileIndicatorNotSelectedColor);
    // Ghosts may overlap if two ends of the line are close to each other, so the selected one is in front.
    Node& node = argIndicator.GetNode();
    node.SetPosition(
        {node.Position().XY(), argSelected ? table_depth::kChosenTileIndicator : table_depth::tileIndicatorZValue});
}

void GameView::UpdateTileIndicatorSelectionState(const TileModel& argTile, const Move& argProjectedMove) {
    const TileView* selected = GetTileViewForModel(argTile);
    const bool isOverBoard = selected && IsTileViewInPlayfield(*selected);
    for (const TileIndicatorRectData& shown : tileIndicatorPlacementData) {
        const bool isMeant =
            shown.move.tileToPlace == argProjectedMove.tileToPlace &&
            (argProjectedMove.isInitialPlacement || shown.move.targetAttachment == argProjectedMove.targetAttachment);
        SetTileIndicatorSelected(*shown.tileIndicator, isOverBoard && isMeant);
    }
}

void GameView::UpdateInitialTileProjectedMove(const TileView& argSelected) {
    const bool isOverBoard = IsTileViewInPlayfield(argSelected);
    for (const TileIndicatorRectData& shown : tileIndicatorPlacementData) {
        SetTileIndicatorSelected(*shown.tileIndicator, isOverBoard);
    }
}

// --- Scoring assistance ---

bool GameView::ShouldShowScoringAssistance() const {
    if (!game) {
        KRTLogger::LogError("Active Game Model is null when checking for scoring assistance, this should never happen");
        return false;
    }
    return HasScoringMoves(game->GetConfig().gameType) && TessaronUserSettings::instance.isScoringAssistanceEnabled &&
           (!game->IsTutorialDeal() || game->GetScoringAssistanceEnabledForTutorialDealRound());
}

void GameView::ShowScoringAssistance() {
    IHUDController* hud = IHUDController::instance.Get();
    const bool areGhostsShown = !tileIndicatorPlacementData.empty() &&
                                tileIndicatorPlacementData.front().tileIndicator->GetNode().IsActiveSelf();
    if (!hud || !areGhostsShown || !ShouldShowScoringAssistance()) return;
    const std::vector<Ref<HUDScoreText>>& texts = hud->GetScoringAssistanceTexts();
    if (texts.size() < tileIndicatorPlacementData.size()) {
        KRTLogger::LogError("There are more moves than available scoring assistance texts!");
        return;
    }
    const float plainSize = hud->GetPlayerElementScoreLabelSize();
    for (std::size_t i = 0; i < tileIndicatorPlacementData.size(); ++i) {
        const TileIndicatorRectData& shown = tileIndicatorPlacementData[i];
        const int count = game->GetScorer().GetBoardScoreAfterMove(game->GetBoard(), shown.move);
        const bool isScoring = game->GetScorer().CalculatePointsForBoardScore(count) > 0;
        HUDScoreText& text = *texts[i];
        text.SetScoreText(std::to_string(count));
        text.SetLabelFontSize(isScoring ? plainSize * parts.settings.scoringAssistanceEarnPointsScale : plainSize);
        text.SetLabelColor(isScoring ? parts.settings.scoringAssistanceEarnPointsColor
                                     : parts.settings.scoringAssistanceNoPointColor);

        const std::optional<TilePosition> place = Playfield::instance->GetTileIndicatorPosition(shown.move);
        // The tile may have the same place on both sides of a double. Then only one number is shown.
        const auto first =
            std::ranges::find(tileIndicatorPlacementData, shown.indicatorRect, &TileIndicatorRectData::indicatorRect);
        if (!place || &*first != &shown) continue;
        ScoreTextPlayfieldPositionData places =
            Playfield::instance->GetPossibleScoreTextWorldPositions(*shown.tileIndicator, *place, text);
        std::erase_if(places.possiblePlayfieldPositions, [&](const Vec3& argPlace) {
            return std::ranges::any_of(tileIndicatorPlacementData, [&](const TileIndicatorRectData& argOther) {
                // A number closer to another ghost could be mistaken for that ghost's number.
                return argOther.indicatorRect != shown.indicatorRect &&
                       DistanceTo(argOther.indicatorRect, argPlace.XY()) <=
                           DistanceTo(shown.indicatorRect, argPlace.XY());
            });
        });
        Playfield::instance->AddPlacesOnGhost(places, shown.move, shown.indicatorRect);
        text.SetTextPosition(hud->GetValidScoringAssistanceCanvasPosition(places));
        text.SetTextVisibility(true);
    }
}

// --- Colours ---

Color GameView::GetTileBodyBaseColor() const {
    return activeTileSet->Definition().GetTileBodyColor();
}

void GameView::SetTileViewDimming(TileView& argTileView, bool argDim) {
    const bool isDimmed = argDim && TessaronUserSettings::instance.isTileHighlightingEnabled;
    const Color body = isDimmed ? parts.settings.tileDimColor : GetTileBodyBaseColor();
    const Color pips = isDimmed ? parts.settings.tileDimColor : GetTilePipsBaseColor();
    if (argTileView.IsActiveAndEnabled()) return argTileView.FadeTo(body, pips);
    argTileView.SetTileBodyVertexColor(body);
    argTileView.SetAllTilePipsVertexColor(pips);
}

void GameView::SetAllTileViewDimming(bool argDim) {
    for (const auto& [identifier, view] : tileViewsByValueIdentifier) SetTileViewDimming(*view, argDim);
}

Color GameView::GetTileViewHintOutlineColor(float argSeconds, bool argIsAutoHint) const {
    const float strength = std::clamp(HintCurve(argIsAutoHint).Evaluate(argSeconds), 0.0f, 1.0f);
    return Lerp(parts.settings.tileHintOutlineColorStart, parts.settings.tileHintOutlineColorEnd, strength);
}

Color GameView::GetTileViewHintBodyColor(float argSeconds, bool argIsAutoHint) const {
    const float strength = std::clamp(HintCurve(argIsAutoHint).Evaluate(argSeconds), 0.0f, 1.0f);
    return Lerp(parts.settings.tileHintBodyColorStart, parts.settings.tileHintBodyColorEnd, strength);
}

// --- Placement ---

TileAnimationTweenData GameView::CreateTileAnimationTweenData(
    Vec2 argFrom, Vec2 argTo, const HandTileToPlayfieldPlacementAnimationConfig& argConfig) {
    const float factor = std::clamp((argTo - argFrom).Length() / argConfig.distanceRatio,
                                    argConfig.minimumDurationScaling, argConfig.maximumDurationScaling);
    TileAnimationTweenData tweens = argConfig.tweens;
    for (TweenerSharedConfig* tween : {&tweens.positionTweenData, &tweens.rotationTweenData, &tweens.scaleTweenData}) {
        tween->duration *= factor;
    }
    return tweens;
}

void GameView::PerformTilePlacementAnimation(TileView& argTileView, Vec3 argTargetPosition,
                                             TileRotation argTargetRotation,
                                             const HandTileToPlayfieldPlacementAnimationConfig& argConfig,
                                             Action argOnComplete) {
    const Node& node = argTileView.GetNode();
    const float scale = Playfield::instance->playfieldCalculator.Sizes().boardTileScale;
    AnimationManager::instance->PlayAnimation(
        std::make_shared<HandToPlayfieldTileMoveAnimation>(
            TileMoveAnimation::TileAnimationConfigData{.tileView = &argTileView,
                                                       .startPosition = node.Position(),
                                                       .startRotation = node.Euler(),
                                                       .startScale = node.LocalScale(),
                                                       .targetPosition = argTargetPosition,
                                                       .targetRotation = argTargetRotation,
                                                       .targetScale = {scale, scale, 1.0f},
                                                       .isInitialTile = game && game->GetBoard().NumTiles() == 1,
                                                       .isInHand = argConfig.isInHand},
            CreateTileAnimationTweenData(node.Position().XY(), argTargetPosition.XY(), argConfig)),
        std::move(argOnComplete));
}

Vec3 GameView::GetMainCanvasPositionForPlayfieldPosition(Vec3 argWorldPoint) const {
    return KRTUIManager::instance->GetUiCamera().ScreenToWorld(parts.mainCamera->WorldToScreen(argWorldPoint));
}

}  // namespace Tessaron
