#include "game/view/playfield.h"

#include "game/managers/game_input_manager.h"
#include "game/view/game_view.h"
#include "game/view/game_view_background.h"
#include "game/view/hud_score_text.h"
#include "game/view/table_background_option.h"
#include "game/view/tile_view.h"
#include "ui/rect_functions.h"
#include "ui/rect_node_functions.h"
#include "ui/ui_manager.h"

#include <algorithm>
#include <cmath>

namespace Tessaron {

void Playfield::DoFirstUpdate() {
    if (boardView) return;
    Node& table = GetNode();
    boardView = std::make_unique<BoardView>(*this, table.AddChild("Board"));
    boneyardView = std::make_unique<BoneyardView>(table.AddChild("Boneyard"));
    handViews.push_back(std::make_unique<HandView>(HandPosition::Bottom, table.AddChild("BottomHand")));
    handViews.push_back(std::make_unique<HandView>(HandPosition::Top, table.AddChild("TopHand")));
    if (parts.gameBackground) parts.gameBackground->ChangeBackground(BackgroundOption::Chosen());
}

void Playfield::OnScreenSizeChanged() {
    CalculatePlayfieldAndTileSizes();
    for (std::size_t i = 0; i < handViews.size(); ++i) {
        handViews[i]->SetHandBounds(playfieldCalculator.Sizes().handRects[i]);
        if (GameView::instance->Game()) handViews[i]->RepositionAllTilesImmediately();
    }
    if (parts.gameBackground) parts.gameBackground->ReloadBackground();
}

void Playfield::CalculatePlayfieldAndTileSizes() {
    playfieldCalculator.CalculatePlayfieldAndTileSize(GetPlayfieldSettingsForCurrentLayout());
    const float scale = playfieldCalculator.Sizes().nominalTileScale;
    GetNode().SetLocalScale({scale, scale, scale});
}

const PlayfieldSettingsSO& Playfield::GetPlayfieldSettingsForCurrentLayout() const {
    const std::vector<PlayfieldSettingsSO>& all = parts.settings.playfieldSettings;
    const auto found = std::ranges::find_if(all, [](const PlayfieldSettingsSO& argSettings) {
        return KRTLayout::IsMatch(argSettings.layoutType, KRTUIManager::currentLayout);
    });
    if (found != all.end()) return *found;
    KRTLogger::LogError("Unable to find PlayfieldSettings that match the current layout");
    static const PlayfieldSettingsSO kPlain;
    return all.empty() ? kPlain : all.front();
}

// --- The game ---

void Playfield::MapPlayersToHands(const GameModel& argGameModel) {
    playerHandMapping.clear();
    const std::vector<Player*>& players = argGameModel.GetPlayers();
    for (std::size_t i = 0; i < std::min(players.size(), handViews.size()); ++i) {
        playerHandMapping[players[i]] = handViews[i].get();
    }
}

HandView* Playfield::GetHandViewForPlayer(const Player& argPlayer) const {
    const auto found = playerHandMapping.find(&argPlayer);
    if (found != playerHandMapping.end()) return found->second;
    KRTLogger::LogError("Unable to find HandView for Player.");
    return nullptr;
}

TileRotation Playfield::GetHandTileRotationForPlayer(const Player& argPlayer) const {
    if (const HandView* hand = GetHandViewForPlayer(argPlayer)) return hand->GetTileRotationForHandPosition();
    KRTLogger::LogError("Unable find correct hand position: defaulting to Vertical instead.");
    return TileRotation::Vertical;
}

void Playfield::HandleNewGameStarted(const GameModel& argGameModel) {
    MapPlayersToHands(argGameModel);
}

void Playfield::HandleNewRoundStarted(const GameModel& argGameModel) {
    playfieldCalculator.ResetZoomLevel();
    CalculatePlayfieldAndTileSizes();
    boardView->HandleNewRoundStarted(argGameModel);
    boneyardView->CollectTileViews(argGameModel);
    for (const Player* player : argGameModel.GetPlayers()) {
        HandView* hand = GetHandViewForPlayer(*player);
        if (!hand) continue;
        hand->SetInitialTilesInHand(player->hand, player->IsAIPlayer());
        hand->RepositionAllTilesImmediately();
    }
}

void Playfield::HandleGameResumed(const GameModel& argGameModel, std::unique_ptr<BoardViewModel> argSavedLayout,
                                  bool argForceRebuild) {
    playfieldCalculator.SetZoomLevel(savedZoomLevel);
    CalculatePlayfieldAndTileSizes();
    boardView->HandleGameResumed(argGameModel, std::move(argSavedLayout), argForceRebuild);
    boneyardView->CollectTileViews(argGameModel);
    MapPlayersToHands(argGameModel);
    for (const Player* player : argGameModel.GetPlayers()) {
        HandView* hand = GetHandViewForPlayer(*player);
        if (!hand) continue;
        hand->SetInitialTilesInHand(player->hand, player->IsAIPlayer());
        if (player->IsHumanPlayer()) {
            UpdatePlayerHandTileState(*player, GameView::instance->GetPlayableTilesForPlayer(*player), true);
        } else {
            hand->RepositionAllTilesImmediately();
        }
    }
}

void Playfield::ReleaseTiles() {
    boardView->ReleaseTiles();
    for (const std::unique_ptr<HandView>& hand : handViews) hand->ReleaseTiles();
    playerHandMapping.clear();
}

void Playfield::PerformMove(const Player& argPlayer, const Move& argMove) {
    TileView* view = GameView::instance->GetTileViewForModel(*argMove.tileToPlace);
    HandView* hand = GetHandViewForPlayer(argPlayer);
    if (view && hand) {
        view->SetTileFaceUp();
        hand->RemoveTileFromHand(*view);
        GameView::instance->DetachFromHand(*view);  // otherwise it would jump if the scale of the row changes
        if (argPlayer.IsHumanPlayer()) hand->SetPlayableTiles({});
        hand->RepositionAllTiles();
    }
    boardView->MoveTileToBoard(argPlayer, argMove);
}

void Playfield::DrawTileFromBoneyard(const Player& argPlayer, TileView& argTileView, Action argOnComplete) {
    boneyardView->RemoveTileFromBoneyard(argTileView);
    HandView* hand = GetHandViewForPlayer(argPlayer);
    if (!hand) return argOnComplete();
    hand->AddTileToHandFromBoneyard(argTileView, GameView::instance->GetPlayableTilesForPlayer(argPlayer),
                                    std::move(argOnComplete));
}

void Playfield::UpdatePlayerHandTileState(const Player& argPlayer, const TileViews& argPlayableTiles,
                                          bool argImmediately) {
    HandView* hand = GetHandViewForPlayer(argPlayer);
    if (!hand) return;
    hand->SetPlayableTiles(argPlayableTiles);
    hand->UpdatePlayerHandTileHighlighting();
    if (argImmediately) {
        hand->RepositionAllTilesImmediately();
    } else {
        hand->RepositionAllTiles();
    }
}

// --- Places ---

Rect Playfield::ConvertTileSpaceRectToWorldSpace(const Rect& argTileUnits) const {
    const float unit = playfieldCalculator.Sizes().boardTileScale;
    const Vec2 middle = playfieldCalculator.Sizes().boardRect.Center();
    return {middle.x + unit * argTileUnits.x, middle.y + unit * argTileUnits.y, unit * argTileUnits.width,
            unit * argTileUnits.height};
}

bool Playfield::IsTileViewInputThresholdWithinBounds(const TileView& argTileView) const {
    const TessaronInputManager* input = TessaronInputManager::gameInstance.Get();
    const float threshold = input ? input->GetTileInputPlacingThreshold() : 0.0f;
    const float y = argTileView.GetNode().Position().y + argTileView.scaledSize().y * threshold;
    return y > playfieldCalculator.GetPlayerDragInputTreshold() && y < GetBounds().YMax();
}

// The board keeps its proportions, so more rows also require more columns.
int Playfield::CalculateExtraWidthNeeded(TileUnits argExtraCapacity) const {
    const float aspect = GetBounds().height / GetBounds().width;
    const float width = std::ceil(static_cast<float>(argExtraCapacity.y) / aspect + GetBounds().width);
    const int extraWidth = static_cast<int>(width - GetBounds().width);
    return std::max(argExtraCapacity.x, extraWidth + (extraWidth & 1));
}

// --- Ghosts, and numbers beside tiles ---

std::optional<TilePosition> Playfield::GetTileIndicatorPosition(const Move& argMove) const {
    const BoardViewModel* layout = boardView->GetBoardViewModel();
    return layout ? layout->GetTileIndicatorPosition(argMove) : std::nullopt;
}

Rect Playfield::PlaceTileIndicator(TileView& argIndicator, const Move& argMove) {
    const std::optional<TilePosition> place = GetTileIndicatorPosition(argMove);
    if (!place) return {};
    const Rect rect = ConvertTileSpaceRectToWorldSpace(place->bounds);
    GameView::instance->Detach(argIndicator);
    argIndicator.GetNode().SetPosition(Vec3(rect.Center(), table_depth::tileIndicatorZValue));
    argIndicator.SetIndicatorRotation(place->rotation);
    argIndicator.GetNode().SetParent(boardView->BoardParent());
    argIndicator.GetNode().SetLocalScale({1.0f, 1.0f, 1.0f});
    return rect;
}

Rect Playfield::GetScoreTextWorldRect(const HUDScoreText& argText) const {
    return UIRectExtensions::GetWorldSpaceRectRelativeToCamera(
        argText.GetRectTransform(), KRTUIManager::instance->GetUiCamera(), *parts.gameCamera);
}

ScoreTextPlayfieldPositionData Playfield::GetPossibleScoreTextWorldPositions(const TileView& argTarget,
                                                                             const TilePosition& argPosition,
                                                                             HUDScoreText& argText) const {
    const Rect tile = ConvertTileSpaceRectToWorldSpace(argPosition.bounds);
    const Vec2 text = GetScoreTextWorldRect(argText).Size();
    const GameModel* game = GameView::instance->Game();
    const bool isLesson = game && game->IsTutorialDeal();
    const float above = text.y * parts.settings.scoringAssistanceVerticalOffset;
    const float beside = text.x * (isLesson ? parts.settings.scoringAssistanceFTUEHorizontalOffset
                                            : parts.settings.scoringAssistanceHorizontalOffset);
    ScoreTextPlayfieldPositionData data{&argText, {}, tile.Center()};
    for (const Vec2 point : {Vec2(tile.Center().x, tile.YMax() + above), Vec2(tile.x - beside, tile.Center().y),
                             Vec2(tile.XMax() + beside, tile.Center().y), Vec2(tile.Center().x, tile.y - above)}) {
        if (CanPlaceScoringTextAtPosition(argTarget, point, text)) data.possiblePlayfieldPositions.push_back(point);
    }
    return data;
}

// Adds places on the ghost itself, in case there is no free place beside it. The first one is next to the tile that the
// ghost would join, so that the numbers of two ghosts in the same gap remain separate.
void Playfield::AddPlacesOnGhost(ScoreTextPlayfieldPositionData& argPlaces, const Move& argMove,
                                 const Rect& argGhost) const {
    const BoardViewModel* layout = boardView->GetBoardViewModel();
    const TileViewModel* end =
        layout && argMove.targetAttachment ? layout->GetTileViewModel(argMove.targetAttachment->tile) : nullptr;
    if (!end) return;
    const Vec2 middle = argGhost.Center();
    const Vec2 toEnd = ConvertTileSpaceRectToWorldSpace(end->position.bounds).Center() - middle;
    const bool isWide = argGhost.width > argGhost.height;
    const Vec2 along = isWide ? Vec2{std::copysign(argGhost.width / 4.0f, toEnd.x), 0.0f}
                              : Vec2{0.0f, std::copysign(argGhost.height / 4.0f, toEnd.y)};
    const Vec2 text = GetScoreTextWorldRect(*argPlaces.scoreText).Size();
    const Vec2 across = isWide ? Vec2{0.0f, text.y} : Vec2{text.x, 0.0f};
    argPlaces.fallbackPosition = middle + along;
    for (const Vec2 place : {middle + along, middle - along, middle + along + across, middle + along - across})
        argPlaces.possiblePlayfieldPositions.push_back(place);
}

Vec3 Playfield::GetScoringAnimationTextWorldPosition(const TileView& argTarget, const TilePosition& argPosition,
                                                     HUDScoreText& argText) const {
    const ScoreTextPlayfieldPositionData data = GetPossibleScoreTextWorldPositions(argTarget, argPosition, argText);
    return data.possiblePlayfieldPositions.empty() ? data.fallbackPosition : data.possiblePlayfieldPositions.front();
}

Vec3 Playfield::GetScoringAnimationTextWorldPosition(const TileView& argTarget, HUDScoreText& argText) const {
    const BoardViewModel* layout = boardView->GetBoardViewModel();
    const TileViewModel* tile = layout ? layout->GetTileViewModel(argTarget.model()) : nullptr;
    if (!tile) return argTarget.GetNode().Position();
    return GetScoringAnimationTextWorldPosition(argTarget, tile->position, argText);
}

bool Playfield::CanPlaceScoringTextAtPosition(const TileView& argTarget, Vec2 argPoint, Vec2 argTextSize) const {
    if (!IsPositionWithinPlayfieldBounds(argPoint)) return false;
    const Rect text = KRTUtil::CreateRectWithSizeAndCenter(argTextSize, argPoint);
    const auto isHit = [&](Vec2 argProbe) { return CheckForPlayfieldObstacleHit(argTarget, argProbe); };
    return !isHit(argPoint) && !isHit({text.x, text.YMax()}) && !isHit(text.Max()) && !isHit(text.Min()) &&
           !isHit({text.XMax(), text.y});
}

// Returns true if there is a tile at argPoint, except for the one under the finger. If argTarget is a ghost, other
// ghosts count as well.
bool Playfield::CheckForPlayfieldObstacleHit(const TileView& argTarget, Vec2 argPoint) const {
    constexpr float kBelowSelectedTile = (table_depth::selectedTileZValue + table_depth::tileIndicatorZValue) * 0.5f;
    for (const TileView* hit : TileView::At(argPoint, kBelowSelectedTile)) {
        if (!hit->isTileViewTileIndicator()) return true;
        if (argTarget.isTileViewTileIndicator() && hit != &argTarget) return true;
    }
    return false;
}

}  // namespace Tessaron
