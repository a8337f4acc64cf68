#include "game/view/playfield_calculator.h"

#include "game/view/i_hud_controller.h"
#include "game/view/tile_view.h"
#include "screens/header_controller.h"
#include "screens/standard_ui_manager.h"
#include "screens/toolbar_controller.h"
#include "ui/rect_node_functions.h"

#include <algorithm>
#include <cmath>

namespace Tessaron {

namespace {

PlayfieldSurroundings MeasureSurroundings(const QDZStandardUIManager& argUI) {
    PlayfieldSurroundings measured{.canvasSize = argUI.GetCanvasSize()};
    if (const QDZHeaderController* header = argUI.Header()) {
        measured.headerLeftPanel = header->GetLeftPanelSize();
        measured.headerRightPanel = header->GetRightPanelSize();
        measured.headerTopPanel = header->GetTopPanelSize();
    }
    if (const QDZToolbarController* toolbar = argUI.Toolbar()) measured.toolbarTop = toolbar->GetTopPosition();
    if (const IHUDController* hud = IHUDController::instance.Get()) {
        measured.scoreCardHeight = hud->GetPlayersHUDRect(IHUDController::Bottom).height;
    }
    return measured;
}

// Returns the height of the space for hints, in canvas units. Only screens that are more than twice as high as wide
// have it; on others it would make the tiles much smaller.
float RoomForHints(const PlayfieldSettingsSO& argSettings, Vec2 argCanvasSize) {
    return std::clamp(argCanvasSize.y - 2.0f * argCanvasSize.x, 0.0f,
                      static_cast<float>(argSettings.playfieldOffsets.hintStripOffset));
}

int RoundDownToEven(float argUnits) {
    constexpr float kRoundingError = 0.001f;
    return static_cast<int>(std::floor(argUnits + kRoundingError)) & ~1;
}

// Low, wide windows need smaller tiles, or there would be no room for the board between the hands. Returns the number
// of tile units by which this makes the table wider.
int ExtraUnitsForMinRows(const PlayfieldSettingsSO& argSettings, float argWidth, float argHeight) {
    constexpr float kMinRows = 10.0f;
    constexpr int kMaxExtraUnits = 200;
    const auto heightWith = [&](int argExtra) {
        return argWidth * SharedConsts::TileLengthInTileUnits /
                   static_cast<float>(argSettings.playfieldWidthForNominalTileSize + argExtra) +
               argWidth * kMinRows / static_cast<float>(argSettings.playfieldWidthForBoardTileSize + argExtra);
    };
    int extra = 0;
    while (heightWith(extra) > argHeight && extra < kMaxExtraUnits) extra += 2;
    return extra;
}

}  // namespace

PlayfieldSizes PlayfieldCalculator::Calculate(const PlayfieldSettingsSO& argSettings,
                                              const PlayfieldSurroundings& argSurroundings, const Rect& argFullscreen,
                                              int argZoomLevel) {
    const PlayfieldSettingsSO::PlayfieldOffsets& offsets = argSettings.playfieldOffsets;
    const auto toWorld = [&](float argCanvasUnits) {
        return argCanvasUnits / argSurroundings.canvasSize.x * argFullscreen.width;
    };

    // Both margins include the width of the wider panel, so that the board is in the middle.
    const float panel = std::max(argSurroundings.headerLeftPanel, argSurroundings.headerRightPanel);
    const float left = toWorld(panel + static_cast<float>(offsets.leftOffset));
    const float right = toWorld(panel + static_cast<float>(offsets.rightOffset));
    const float above = toWorld(argSurroundings.headerTopPanel + static_cast<float>(offsets.headerToPlayfieldOffset));
    const float below = toWorld(argSurroundings.toolbarTop + static_cast<float>(offsets.toolbarToHandOffset));
    const Rect playfield{argFullscreen.x + left, argFullscreen.y + below, argFullscreen.width - left - right,
                         argFullscreen.height - above - below};
    PlayfieldSizes sizes;
    sizes.hintStripHeight = toWorld(RoomForHints(argSettings, argSurroundings.canvasSize));
    const float betweenHandAndBoard =
        toWorld(static_cast<float>(offsets.bottomHandToPlayfieldOffset) + argSurroundings.scoreCardHeight +
                static_cast<float>(offsets.scoreCardToBoardOffset)) +
        sizes.hintStripHeight;
    sizes.fullscreenRect = argFullscreen;
    sizes.playfieldRect = playfield;
    const int extraUnits = ExtraUnitsForMinRows(argSettings, playfield.width, playfield.height - betweenHandAndBoard);
    const int unitsAtHandSize = argSettings.playfieldWidthForNominalTileSize + extraUnits;
    const int unitsOnBoard = argSettings.playfieldWidthForBoardTileSize + extraUnits + argZoomLevel;
    sizes.nominalTileScale = playfield.width / static_cast<float>(unitsAtHandSize);
    sizes.nominalTileSize = TileView::absoluteTileSize * sizes.nominalTileScale;
    sizes.boardTileScale = playfield.width / static_cast<float>(unitsOnBoard);

    const float handHeight = sizes.nominalTileSize.y;
    const float opponentsHand = playfield.YMax() + toWorld(static_cast<float>(offsets.topHandToPlayfieldOffset));
    sizes.handRects = {Rect{playfield.x, playfield.y, playfield.width, handHeight},
                       Rect{playfield.x, opponentsHand, playfield.width, handHeight}};
    const float belowBoard = handHeight + betweenHandAndBoard;
    sizes.boardRect = {playfield.x, playfield.y + belowBoard, playfield.width, playfield.height - belowBoard};
    sizes.boardSizeInTileUnits = {unitsOnBoard, RoundDownToEven(sizes.boardRect.height / sizes.boardTileScale)};
    return sizes;
}

void PlayfieldCalculator::CalculatePlayfieldAndTileSize(const PlayfieldSettingsSO& argSettings) {
    const QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance();
    if (!ui || !gameCamera) return;
    const PlayfieldSurroundings surroundings = MeasureSurroundings(*ui);
    const Rect fullscreen =
        UIRectExtensions::GetWorldSpaceRectRelativeToCamera(ui->GetUiRoot(), ui->GetUiCamera(), *gameCamera);
    canvasWidth = surroundings.canvasSize.x;
    sizes = Calculate(argSettings, surroundings, fullscreen, zoomLevel);
}

float PlayfieldCalculator::ConvertUIScalarToWorldSpace(float argCanvasUnits) const {
    return argCanvasUnits / canvasWidth * sizes.fullscreenRect.width;
}

float PlayfieldCalculator::GetPlayerDragInputTreshold() const {
    const QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance();
    const float toolbarTop = ui ? ui->GetToolbarTop() : 0.0f;
    return sizes.fullscreenRect.y + ConvertUIScalarToWorldSpace(toolbarTop) + GetHandRect(HandPosition::Bottom).height;
}

Vec2 PlayfieldCalculator::GetBottomCenterOfBoardInCanvasSpace() const {
    const Vec3 bottomCenter(sizes.boardRect.Center().x, sizes.boardRect.y - sizes.hintStripHeight);
    return KRTUIManager::instance->WorldToUISpace(bottomCenter, *gameCamera);
}

}  // namespace Tessaron
