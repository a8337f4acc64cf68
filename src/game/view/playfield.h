#pragma once

#include "app/singleton.h"
#include "game/model/game_model.h"
#include "game/view/board_view.h"
#include "game/view/boneyard_view.h"
#include "game/view/hand_view.h"
#include "game/view/playfield_calculator.h"
#include "game/view/table_settings.h"

#include <memory>
#include <unordered_map>
#include <vector>

namespace Tessaron {

class GameViewBackground;
class HUDScoreText;

// World z coordinates on the table. Smaller ones are in front.
namespace table_depth {
inline constexpr float playfieldBottomTileZValue = 0.0f;           // the first tile on the board
inline constexpr float playfieldTileStackingZValueOffset = -0.1f;  // added for each later tile
inline constexpr float handViewTileZValue = -5.0f;
inline constexpr float kFlight = -6.0f;  // for tiles moving to the board or to the opponent's hand
inline constexpr float tileIndicatorZValue = -9.0f;
inline constexpr float kChosenTileIndicator = -9.2f;  // where the tile would land
inline constexpr float selectedTileZValue = -10.0f;   // under the finger
}  // namespace table_depth

// Possible places of the number beside a tile, the best one first, in world space.
struct ScoreTextPlayfieldPositionData {
    Ref<HUDScoreText> scoreText;
    std::vector<Vec3> possiblePlayfieldPositions;
    Vec3 fallbackPosition;
};

// The game's table: the board, a hand on either side of it, and the boneyard.
class Playfield : public KRTSingletonBehaviour<Playfield> {
public:
    struct Parts {
        Ref<Camera> gameCamera;
        Ref<GameViewBackground> gameBackground;
        TableSettings settings = {};
    };

    explicit Playfield(const Parts& argParts) : playfieldCalculator(argParts.gameCamera), parts(argParts) {}

    void DoFirstUpdate();
    void OnScreenSizeChanged();

    // --- The game ---
    void HandleNewGameStarted(const GameModel& argGameModel);
    void HandleNewRoundStarted(const GameModel& argGameModel);
    void HandleGameResumed(const GameModel& argGameModel, std::unique_ptr<BoardViewModel> argSavedLayout,
                           bool argForceRebuild);
    void ReleaseTiles();  // also clears the mapping of players to hands
    void SetZoomLevelForSavedGame(int argZoomLevel) { savedZoomLevel = argZoomLevel; }
    void PerformMove(const Player& argPlayer, const Move& argMove);
    void DrawTileFromBoneyard(const Player& argPlayer, TileView& argTileView, Action argOnComplete);
    void UpdatePlayerHandTileState(const Player& argPlayer, const TileViews& argPlayableTiles, bool argImmediately);

    // --- Parts ---
    PlayfieldCalculator playfieldCalculator;
    void CalculatePlayfieldAndTileSizes();
    const PlayfieldSettingsSO& GetPlayfieldSettingsForCurrentLayout() const;
    BoardView& GetBoardView() const { return *boardView; }
    HandView* GetHandViewForPlayer(const Player& argPlayer) const;  // logs an error and returns null if there is none
    TileRotation GetHandTileRotationForPlayer(const Player& argPlayer) const;

    // --- Places, in world space unless noted otherwise ---
    const Rect& GetBounds() const { return playfieldCalculator.Sizes().boardRect; }
    bool IsPositionWithinPlayfieldBounds(Vec3 argPoint) const { return GetBounds().Contains(argPoint.XY()); }
    Rect ConvertTileSpaceRectToWorldSpace(const Rect& argTileUnits) const;
    bool IsTileViewInputThresholdWithinBounds(const TileView& argTileView) const;  // a dragged tile is over the board
    int CalculateExtraWidthNeeded(TileUnits argExtraCapacity) const;               // in tile units

    // --- Ghosts, and numbers beside tiles ---
    std::optional<TilePosition> GetTileIndicatorPosition(const Move& argMove) const;  // nullopt if there is no layout
    Rect PlaceTileIndicator(TileView& argIndicator, const Move& argMove);
    ScoreTextPlayfieldPositionData GetPossibleScoreTextWorldPositions(const TileView& argTarget,
                                                                      const TilePosition& argPosition,
                                                                      HUDScoreText& argText) const;
    void AddPlacesOnGhost(ScoreTextPlayfieldPositionData& argPlaces, const Move& argMove, const Rect& argGhost) const;
    Vec3 GetScoringAnimationTextWorldPosition(const TileView& argTarget, const TilePosition& argPosition,
                                              HUDScoreText& argText) const;
    // The same for the place that argTarget has on the board.
    Vec3 GetScoringAnimationTextWorldPosition(const TileView& argTarget, HUDScoreText& argText) const;

private:
    void MapPlayersToHands(const GameModel& argGameModel);
    Rect GetScoreTextWorldRect(const HUDScoreText& argText) const;
    bool CanPlaceScoringTextAtPosition(const TileView& argTarget, Vec2 argPoint, Vec2 argTextSize) const;
    bool CheckForPlayfieldObstacleHit(const TileView& argTarget, Vec2 argPoint) const;

    const Parts parts;
    std::unique_ptr<BoardView> boardView;  // created by DoFirstUpdate, as are the views below
    std::unique_ptr<BoneyardView> boneyardView;
    std::vector<std::unique_ptr<HandView>> handViews;  // by HandPosition
    std::unordered_map<const Player*, HandView*> playerHandMapping;
    int savedZoomLevel = 0;
};

}  // namespace Tessaron
