#pragma once

#include "app/singleton.h"
#include "foundation/event.h"
#include "game/animations/animations_parameters.h"
#include "game/animations/player_scoring_animation_group.h"
#include "game/model/game_model.h"
#include "game/view/hand_view.h"
#include "game/view/table_settings.h"
#include "platform/scene/camera.h"
#include "tween/tweener_base.h"

#include <array>
#include <memory>
#include <unordered_map>
#include <vector>

namespace Tessaron {

class BoardViewModel;
class TileSetAtlas;
struct TilePipsPositioner;

// Shows a game on the table. It owns a view for every tile of the set and a ghost for every end of the line, and
// forwards changes of the game to the playfield and the animations. The game's controller listens to its events.
class GameView : public KRTSingletonBehaviour<GameView> {
public:
    static constexpr int MAX_TILE_INDICATOR_COUNT = 4;

    struct Parts {
        Ref<Camera> mainCamera;
        GameViewSettings settings = {};
    };

    explicit GameView(const Parts& argParts) : parts(argParts) {}
    ~GameView() override;

    void DoFirstUpdate();  // can be repeated if it failed

    // --- Events ---
    KRTEvent<const Move&> onTileAtRest;  // called exactly once per move, when the played tile has arrived
    KRTEvent<> onPointsShown;            // called when the points of a move have reached the score card

    // Returns true during the human player's turn. Set by the game's controller.
    Callback<bool()> isHumansTurn;

    // --- Games and rounds ---
    GameModel* Game() const { return game.Get(); }  // the game on the table; null between games
    void HandleNewGameStarted(GameModel& argGameModel);
    void HandleNewRoundStarted(const GameModel& argGameModel);
    void HandleGameResumed(GameModel& argGameModel, std::unique_ptr<BoardViewModel> argSavedLayout,
                           bool argForceRebuild);
    void HandleForfeitGame();  // afterwards the table has no pointers to the game
    void ClearAllTiles();
    bool IsAnyTileVisible() const;

    // --- During a round ---
    void PerformDealingAnimation(const GameModel& argGameModel, Action argOnComplete);
    void PerformMove(const Player& argPlayer, const Move& argMove);  // called after the model has played the move
    void DrawTileFromBoneyard(const Player& argPlayer, const TileModel& argTile, Action argOnComplete);
    void UpdatePlayerHandTileState(const Player& argHumanPlayer, bool argImmediately);
    void PerformScoringAnimationForPlayer(const Player& argPlayer, const Move& argMove, int argScoreGained,
                                          bool argIsGameWon, bool argIsTutorial);
    void PerformInvalidMoveAnimation(const TileModel& argTile);

    // --- The tile taken by the player ---
    void SetTileViewScale(const TileModel& argTile, float argScale);
    void SetTileViewToTapPosition(const TileModel& argTile, float argScale);
    bool IsPickedUp(const TileView& argTileView) const;  // true until the tile is played or returned to the hand
    bool IsTileViewInPlayfield(const TileView& argTileView) const;
    void HandleTileSelected(TileModel& argTile, const AttachmentPoints& argTargets);
    void HandleInitialTileProjectedMove(TileModel& argTile);
    void UpdateInitialTileProjectedMove(const TileView& argSelected);
    void UpdateTileIndicatorSelectionState(const TileModel& argTile, const Move& argProjectedMove);
    void ResetTileIndicators();    // also hides the numbers beside them
    void ShowScoringAssistance();  // shows numbers beside the ghosts, if the player has enabled this

    // The ghosts for the tile that was selected last. Only active ones are visible.
    struct TileIndicatorRectData {
        Move move;
        Ref<TileView> tileIndicator;
        Rect indicatorRect;  // in world space
    };
    const std::vector<TileIndicatorRectData>& GetTileIndicatorMoveData() const { return tileIndicatorPlacementData; }

    // --- Tiles ---
    TileView* GetTileViewForModel(const TileModel& argTile) const;  // logs an error and returns null if there is none
    TileViews GetPlayableTilesForPlayer(const Player& argPlayer) const;
    ScoringTileFaces GetScoringTileViewFaces() const;
    void SetTileViewDimming(TileView& argTileView, bool argDim);
    void SetAllTileViewDimming(bool argDim);
    Color GetTileBodyBaseColor() const;
    Color GetTilePipsBaseColor() const { return GetTileBodyBaseColor(); }
    Color GetTileViewHintOutlineColor(float argSeconds, bool argIsAutoHint) const;
    Color GetTileViewHintBodyColor(float argSeconds, bool argIsAutoHint) const;
    float GetTileViewHintHighlightDuration(bool argIsAutoHint) const { return HintCurve(argIsAutoHint).EndTime(); }
    Ref<TileView> CreateBoneyardDummyTile();  // face down, in front of the interface, initially hidden

    // Detaches a tile from the hand or the board without moving it. Its local coordinates are then equal to its world
    // coordinates.
    void Detach(TileView& argTileView);
    void DetachFromHand(TileView& argTileView);  // also ends tweens that move it there
    // Moves a tile from a hand to the board.
    void PerformTilePlacementAnimation(TileView& argTileView, Vec3 argTargetPosition, TileRotation argTargetRotation,
                                       const HandTileToPlayfieldPlacementAnimationConfig& argConfig,
                                       Action argOnComplete);
    static TileAnimationTweenData CreateTileAnimationTweenData(
        Vec2 argFrom, Vec2 argTo, const HandTileToPlayfieldPlacementAnimationConfig& argConfig);

    // Converts a point on the table to the point of the interface that is at the same place on the screen.
    Vec3 GetMainCanvasPositionForPlayfieldPosition(Vec3 argWorldPoint) const;

    Camera& MainCamera() const { return *parts.mainCamera; }
    const GameViewSettings& Settings() const { return parts.settings; }
    const TilePipsPositioner& GetTilePipsPositioner() const { return *tilePipsPositioner; }
    const std::shared_ptr<TileSetAtlas>& GetTileSetAtlas() const {
        return activeTileSet;
    }  // null before the first update

private:
    const Curve& HintCurve(bool argIsAutoHint) const {
        return argIsAutoHint ? parts.settings.autoHintTileHighlightCurve : parts.settings.manualHintTileHighlightCurve;
    }
    Ref<TileView> CreateTileView(Node& argParent, bool argIsIndicator) const;
    void CreateTileViewsForTileSet(const TileSet& argTileSet);
    void CreateAllTileIndicators();
    void AssociateTileModelsWithTileViews(GameModel& argGameModel);
    void ResetAllTileViewVisuals();
    void ReleaseTiles();

    void UpdateTileIndicatorModelAndPosition(const std::vector<Move>& argMoves);
    void PickUp(TileView& argTileView, Callback<void(Node&, float)> argMove);  // argMove gets a factor from 0 to 1
    void SetTileIndicatorSelected(TileView& argIndicator, bool argSelected) const;
    bool ShouldShowScoringAssistance() const;

    const Parts parts;
    Ref<GameModel> game;
    std::shared_ptr<const TilePipsPositioner> tilePipsPositioner;
    std::shared_ptr<TileSetAtlas> activeTileSet;
    TileViews tileViews;
    std::unordered_map<int, Ref<TileView>> tileViewsByValueIdentifier;
    std::array<Ref<TileView>, MAX_TILE_INDICATOR_COUNT> tileIndicators;
    std::vector<TileIndicatorRectData> tileIndicatorPlacementData;
    std::unique_ptr<TileModel> boneyardDummyModel;
    Ref<TileView> pickedUpTile;  // the last tile that the player has taken; see IsPickedUp
    KRTTweenerPtr pickUpTweener;
    bool hasBeenInitialized = false;
};

}  // namespace Tessaron
