#pragma once

#include "game/layout/board_view_model.h"
#include "game/model/game_model.h"

#include <memory>
#include <vector>

namespace Tessaron {

// The saved game in play: its model, and how it lies on the table.
class GameStateSerializer {
public:
    void SaveData(Json& argData) const;  // of the game and the table as they are now
    bool LoadData(const Json& argData);  // false when there is no game in it

    std::unique_ptr<GameModel> gameModel;
    std::unique_ptr<BoardViewModel> boardViewModel;  // none when it must be rebuilt from the moves
    int savedPlayfieldWidthForBoardTileSize = 0;
    std::vector<bool> boneyardSlots;  // true where a tile still lies
};

}  // namespace Tessaron
