#include "game/view/playfield_calculator.h"

#include "game/hud/ui_manager.h"
#include "game/view/tile_view.h"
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
    const TessaronUIManager* game = TessaronUIManager::gameInstance.Get();
    if (const HUDController* hud = game ? game->Hud() : nullptr) {
        measured.scoreCardHeight = hud->GetPlayersHUDRect(HUDElements::Bottom).height;
    }
    return measured;
}

int RoundDownToEven(float argUnits) {
    constexpr float kRoundingError = 0.001f;
    return static_cast<int>(std::floor(argUnits + kRoundingError)) & ~1;
}

}  // namespace

PlayfieldSizes PlayfieldCalculator::Calculate(const PlayfieldSettingsSO& argSettings,
                                              const PlayfieldSurroundings& argSurroundings, const Rect& argFullscreen,
                                              int argZoomLevel) {
    const PlayfieldSettingsSO::PlayfieldOffsets& offsets = argSettings.playfieldOffsets;
    const float worldPerCanvasUnit = argFullscreen.width / argSurroundings.canvasSize.x;
    const auto toWorld = [worldPerCanvasUnit](float argCanvasUnits) { return argCanvasUnits * worldPerCanvasUnit; };

    // Both sides keep clear of the wider panel, so that the board stays in the middle.
    const float panel = std::max(argSurroundings.headerLeftPanel, argSurroundings.headerRightPanel);
    const Edges insets{
        .left = toWorld(panel + static_cast<float>(offsets.leftOffset)),
        .bottom = toWorld(argSurroundings.toolbarTop + static_cast<float>(offsets.toolbarToHandOffset)),
        .right = toWorld(panel + static_cast<float>(offsets.rightOffset)),
        .top = toWorld(argSurroundings.headerTopPanel + static_cast<float>(offsets.headerToPlayfieldOffset))};
    PlayfieldSizes sizes;
    sizes.fullscreenRect = argFullscreen;
    const Rect playfield{argFullscreen.x + insets.left, argFullscreen.y + insets.bottom,
                         argFullscreen.width - insets.left - insets.right,
                         argFullscreen.height - insets.top - insets.bottom};
    sizes.playfieldRect = playfield;

    const Vec2 tileSize = TileView::absoluteTileSize;
    const auto scaleFor = [&](int argTileUnitsAcross) {
        return playfield.width / (static_cast<float>(argTileUnitsAcross) * 0.25f * tileSize.y);
    };
    const int boardWidth = argSettings.playfieldWidthForBoardTileSize + argZoomLevel;
    sizes.nominalTileScale = scaleFor(argSettings.playfieldWidthForNominalTileSize);
    sizes.nominalTileSize = tileSize * sizes.nominalTileScale;
    sizes.boardTileScale = scaleFor(boardWidth);
    sizes.boardTileSize = tileSize * sizes.boardTileScale;

    const float handHeight = sizes.nominalTileSize.y;
    sizes.handRects = {
        Rect{playfield.x, playfield.y, playfield.width, handHeight},
        Rect{playfield.x, playfield.YMax() + toWorld(static_cast<float>(offsets.topHandToPlayfieldOffset)),
             playfield.width, handHeight}};

    const float belowBoard =
        handHeight + toWorld(static_cast<float>(offsets.bottomHandToPlayfieldOffset) + argSurroundings.scoreCardHeight +
                             static_cast<float>(offsets.scoreCardToBoardOffset));
    sizes.boardRect = {playfield.x, playfield.y + belowBoard, playfield.width, playfield.height - belowBoard};

    const float unit = sizes.boardRect.width / static_cast<float>(boardWidth);
    sizes.tileUnitSizeInWorldSpace = unit;
    sizes.boardSizeInTileUnits = {boardWidth, RoundDownToEven(sizes.boardRect.height / unit)};
    sizes.boardRectExtraSpace =
        sizes.boardRect.Size() -
        Vec2(static_cast<float>(sizes.boardSizeInTileUnits.x), static_cast<float>(sizes.boardSizeInTileUnits.y)) * unit;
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
    const Vec3 bottomCenter(sizes.boardRect.Center().x, sizes.boardRect.y);
    return KRTUIManager::instance->WorldToUISpace(bottomCenter, *gameCamera);
}

}  // namespace Tessaron
