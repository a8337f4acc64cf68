#include "game/layout/board_view_model.h"
#include "game/layout/layout_logger.h"
#include "game/model/game_model.h"
#include "game/model/serialization_extensions.h"

#include <cstdint>
#include <cstdlib>

namespace Tessaron {

namespace {

constexpr const char* BOARD_WIDTH_KEY = "Width";
constexpr const char* BOARD_HEIGHT_KEY = "Height";
constexpr const char* BOARD_PAN_X_KEY = "PanX";
constexpr const char* BOARD_PAN_Y_KEY = "PanY";
constexpr const char* BOARD_TILES_KEY = "Tiles";

// Returns true if the grid is large enough for a window of this size, panned by argPan.
bool FitsInGrid(std::int64_t argSize, std::int64_t argPan) {
    return std::abs(argSize) / 2 + std::abs(argPan) <= SharedConsts::maxConceivableNeededSizeOneSide;
}

}  // namespace

void BoardViewModel::SaveData(Json& argData) const {
    argData.Set(BOARD_WIDTH_KEY, SpacialGrid().CapacityWidth());
    argData.Set(BOARD_HEIGHT_KEY, SpacialGrid().CapacityHeight());
    argData.Set(BOARD_PAN_X_KEY, SpacialGrid().PanX());
    argData.Set(BOARD_PAN_Y_KEY, SpacialGrid().PanY());
    Json tiles = Json::MakeArray();
    for (const TileModel* model : gameModel->GetBoard().AllTiles()) {
        tiles.Add(SerializationExtensions::SaveData(*GetTileViewModel(model)));
    }
    argData.Set(BOARD_TILES_KEY, std::move(tiles));
}

std::unique_ptr<BoardViewModel> BoardViewModel::LoadBoardViewModelData(const Json& argData,
                                                                       const GameModel& argGameModel) {
    if (!argData.IsObject()) {
        LayoutLogger::LogError("Null data dictionary.");
        return nullptr;
    }
    const TileUnits size = {argData[BOARD_WIDTH_KEY].AsInt(), argData[BOARD_HEIGHT_KEY].AsInt()};
    const TileUnits pan = {argData[BOARD_PAN_X_KEY].AsInt(), argData[BOARD_PAN_Y_KEY].AsInt()};
    if (!FitsInGrid(size.x, pan.x) || !FitsInGrid(size.y, pan.y)) {
        LayoutLogger::LogErrorFormat("No board is {0} by {1}, moved by {2}, {3}.", size.x, size.y, pan.x, pan.y);
        return nullptr;
    }
    if (!argData[BOARD_TILES_KEY].IsArray()) {
        LayoutLogger::LogError("Failed to load collection of tiles.");
        return nullptr;
    }
    auto layout = std::make_unique<BoardViewModel>(argGameModel, size);
    layout->board.SpacialGrid().SetTotalPanAmount(pan);
    return layout->LoadTiles(argData[BOARD_TILES_KEY]) ? std::move(layout) : nullptr;
}

bool BoardViewModel::LoadTiles(const Json& argTiles) {
    for (const Json& data : argTiles.Items()) {
        const int major = data["Major"].AsInt(-1), minor = data["Minor"].AsInt(-1);
        TileViewModel* tile = board.GetTileViewModel(TileModel::Find(gameModel->GetAllTiles(), major, minor));
        if (!tile) {
            LayoutLogger::LogErrorFormat("Unable to find TileViewModel with value: {0}|{1}", major, minor);
            return false;
        }
        if (SpacialGrid().Contains(*tile) || !tile->LoadData(data)) {
            LayoutLogger::LogError("Failed to load TileViewModel data.");
            return false;
        }
        if (!SpacialGrid().IsInBounds(tile->position.bounds)) return false;
        board.AddTileInPosition(*tile, tile->position);
    }
    for (const TileModel* model : gameModel->GetBoard().AllTiles()) {
        if (IsOnBoard(model)) continue;
        LayoutLogger::LogErrorFormat("Saved layout has no place for tile {0}.", model->ToString());
        return false;
    }
    return true;
}

}  // namespace Tessaron
