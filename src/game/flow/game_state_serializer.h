#pragma once

#include "game/layout/board_view_model.h"
#include "game/model/game_model.h"

#include <memory>
#include <vector>

namespace Tessaron {

// The saved game: its model and its layout on the table. SaveData writes the current game, LoadData sets the fields.
class GameStateSerializer {
public:
    void SaveData(Json& argData) const;
    bool LoadData(const Json& argData);  // false if the data contains no playable game

    std::unique_ptr<GameModel> gameModel;
    std::unique_ptr<BoardViewModel> boardViewModel;  // null if the layout has to be rebuilt from the moves
    int savedZoomLevel = 0;
    int savedPlayfieldWidthForBoardTileSize = 0;
    std::vector<bool> boneyardSlots;  // true if there is still a tile
    int opponentId = 0;               // participant of the leagues; 0 if missing in an older saved game
};

}  // namespace Tessaron
