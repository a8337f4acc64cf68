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

// Shows the game that it is given on the table: it has a view for every tile of the set and a ghost for every end of
// the line, and passes what happens in the game on to playfield and animations. Whoever runs the game listens to it.
class GameView : public KRTSingletonBehaviour<GameView> {
public:
    static constexpr int MAX_TILE_INDICATOR_COUNT = 4;

    struct Parts {
        Ref<Camera> mainCamera;
        GameViewSettings settings = {};
    };

    explicit GameView(const Parts& argParts) : parts(argParts) {}
    ~GameView() override;

    void DoFirstUpdate();  // one that failed may run again

    // --- What it announces ---
    KRTEvent<const Move&> onTileAtRest;  // a played tile has arrived; exactly once for every move
    KRTEvent<> onPointsShown;            // those of a move have reached the card

    // Whether the human may play now, as far as the table has to show it. Set by whoever runs the game.
    Callback<bool()> isHumansTurn;

    // --- Games and rounds ---
    GameModel* Game() const { return game.Get(); }  // on the table; none between games
    void HandleNewGameStarted(GameModel& argGameModel);
    void HandleNewRoundStarted(const GameModel& argGameModel);
    void HandleGameResumed(GameModel& argGameModel, std::unique_ptr<BoardViewModel> argSavedLayout,
                           bool argForceRebuild);
    void HandleForfeitGame();  // nothing on the table points into the game any more
    void ClearAllTiles();

    // --- What happens in a round ---
    void PerformDealingAnimation(const GameModel& argGameModel, Action argOnComplete);
    void PerformMove(const Player& argPlayer, const Move& argMove);  // after the model has played it
    void DrawTileFromBoneyard(const Player& argPlayer, const TileModel& argTile, Action argOnComplete);
    void UpdatePlayerHandTileState(const Player& argHumanPlayer, bool argImmediately);
    void PerformScoringAnimationForPlayer(const Player& argPlayer, const Move& argMove, int argScoreGained,
                                          bool argIsGameWon, bool argIsTutorial);
    void PerformInvalidMoveAnimation(const TileModel& argTile);

    // --- A tile that the human has taken ---
    void SetTileViewScale(const TileModel& argTile, float argScale);
    void SetTileViewToTapPosition(const TileModel& argTile, float argScale);
    bool IsTaken(const TileView& argTileView) const;  // and neither played nor put back
    bool IsTileViewInPlayfield(const TileView& argTileView) const;
    void HandleTileSelected(TileModel& argTile, const AttachmentPoints& argTargets);
    void HandleInitialTileProjectedMove(TileModel& argTile);
    void UpdateInitialTileProjectedMove(const TileView& argSelected);
    void UpdateTileIndicatorSelectionState(const TileModel& argTile, const Move& argProjectedMove);
    void ResetTileIndicators();    // and the numbers beside them
    void ShowScoringAssistance();  // beside the ghosts, if the player wants it

    // The ghosts of the last selection; those that are still active are on the table.
    struct TileIndicatorRectData {
        Move move;
        Ref<TileView> tileIndicator;
        Rect indicatorRect;  // world
    };
    const std::vector<TileIndicatorRectData>& GetTileIndicatorMoveData() const { return tileIndicatorPlacementData; }

    // --- Tiles ---
    TileView* GetTileViewForModel(const TileModel& argTile) const;  // null, and reported, where there is none
    TileViews GetPlayableTilesForPlayer(const Player& argPlayer) const;
    ScoringTileFaces GetScoringTileViewFaces() const;
    void SetTileViewDimming(TileView& argTileView, bool argDim);
    void SetAllTileViewDimming(bool argDim);
    Color GetTileBodyBaseColor() const;
    Color GetTilePipsBaseColor() const { return GetTileBodyBaseColor(); }
    Color GetTileViewHintOutlineColor(float argSeconds, bool argIsAutoHint) const;
    Color GetTileViewHintBodyColor(float argSeconds, bool argIsAutoHint) const;
    float GetTileViewHintHighlightDuration(bool argIsAutoHint) const { return HintCurve(argIsAutoHint).EndTime(); }
    Ref<TileView> CreateBoneyardDummyTile();  // face down, above the interface, hidden at first

    // Takes a tile out of the hand or off the board, where it is; its local placement is its world placement then.
    void Detach(TileView& argTileView);
    void DetachFromHand(TileView& argTileView);  // which may have moved there
    // From a hand to the board.
    void PerformTilePlacementAnimation(TileView& argTileView, Vec3 argTargetPosition, TileRotation argTargetRotation,
                                       const HandTileToPlayfieldPlacementAnimationConfig& argConfig,
                                       Action argOnComplete);
    static TileAnimationTweenData CreateTileAnimationTweenData(
        Vec2 argFrom, Vec2 argTo, const HandTileToPlayfieldPlacementAnimationConfig& argConfig);

    // The point of the interface that shows at the same place of the screen.
    Vec3 GetMainCanvasPositionForPlayfieldPosition(Vec3 argWorldPoint) const;

    Camera& MainCamera() const { return *parts.mainCamera; }
    const GameViewSettings& Settings() const { return parts.settings; }
    const TilePipsPositioner& GetTilePipsPositioner() const { return *tilePipsPositioner; }
    const std::shared_ptr<TileSetAtlas>& GetTileSetAtlas() const {
        return activeTileSet;
    }  // none before the first update

private:
    const Curve& HintCurve(bool argIsAutoHint) const {
        return argIsAutoHint ? parts.settings.autoHintTileHighlightCurve : parts.settings.manualHintTileHighlightCurve;
    }
    Ref<TileView> CreateTileView(Node& argParent, bool argIsIndicator) const;
    void CreateTileViewsForTileSet(const TileSet& argTileSet);
    void CreateAllTileIndicators();
    void AssociateTileModelsWithTileViews(GameModel& argGameModel);
    void ResetAllTileViewVisuals();
    void LetGoOfTiles();

    void UpdateTileIndicatorModelAndPosition(const std::vector<Move>& argMoves);
    void TakeUp(TileView& argTileView, Callback<void(Node&, float)> argMove);  // from 0 to 1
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
    Ref<TileView> takenTile;  // the last one, as long as it stays where the finger has put it
    KRTTweenerPtr takeUpTweener;
    bool hasBeenInitialized = false;
};

}  // namespace Tessaron
