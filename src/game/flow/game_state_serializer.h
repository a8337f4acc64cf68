#pragma once

#include "game/layout/board_view_model.h"
#include "game/model/game_model.h"

#include <memory>
#include <vector>

namespace Tessaron {

// The saved game: its model, and how it lies on the table. Saves the game in play as it is at that moment; what was
// read stands in the fields.
class GameStateSerializer {
public:
    void SaveData(Json& argData) const;
    bool LoadData(const Json& argData);  // false when there is no game in it that could go on

    std::unique_ptr<GameModel> gameModel;
    std::unique_ptr<BoardViewModel> boardViewModel;  // none when it must be made anew from the moves
    int savedZoomLevel = 0;
    int savedPlayfieldWidthForBoardTileSize = 0;
    std::vector<bool> boneyardSlots;  // true where a tile still lies
    int opponentId = 0;               // of the leagues' participant; 0 where older games don't say
};

}  // namespace Tessaron
