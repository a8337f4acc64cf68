#include "fuzz/fuzz.h"

#include "game/flow/game_state_serializer.h"
#include "game/model/serialization_extensions.h"

namespace {

using namespace Tessaron;

// Returns games with their layouts, as the game's controller saves them.
std::vector<std::string> SavedStates() {
    std::vector<std::string> states;
    for (int seed = 0; seed < 6; ++seed) {
        GameModel game(GameConfig(seed % 2 ? GameType::AllFives : GameType::Draw, PlayerCount::Two, 100, seed));
        game.StartNewRound();
        BoardViewModel layout(game, {16, 16});
        for (int turn = 0; turn < 3 * seed && !game.IsRoundOver(); ++turn) {
            Player& player = *game.GetActivePlayer();
            const std::vector<Move> moves = game.GetPossibleMovesForPlayer(player);
            if (!moves.empty() && game.PerformMove(player, moves.back())) layout.ReplayMove(moves.back());
            game.CycleToNextPlayer();
        }
        Json data = Json::MakeObject();
        data.Set("GameModel", SerializationExtensions::SaveData(game));
        data.Set("BoardViewModel", SerializationExtensions::SaveData(layout));
        data.Set("ZoomLevel", 2);
        data.Set("ScreenOrientation", 0);
        data.Set("PlayfieldWidth", 16);
        data.Set("BoneyardSlots", Json(Json::Array(14, Json(true))));
        states.push_back(data.Write());
    }
    return states;
}

const std::vector<std::string> kWords{"{",  "}",  "[",  "]",    ",",   ":",     "\"",        "null",
                                      "-1", "90", "14", "true", "1e9", "1e-40", "2147483647"};

const fuzz::Register gameState([] {
    return fuzz::Target{"game_state", SavedStates(), kWords, [](const std::string& argText) {
                            GameStateSerializer saved;
                            if (!SerializationExtensions::LoadDataFromJson(saved, argText)) return;
                            GameModel& game = *saved.gameModel;
                            fuzz::Require(game.GetHumanPlayer() && !game.GetAIPlayers().empty(),
                                          "The game has a human player and an opponent");
                            if (!saved.boardViewModel || game.IsRoundOver()) return;
                            Player& player = *game.GetActivePlayer();
                            const std::vector<Move> moves = game.GetPossibleMovesForPlayer(player);
                            if (moves.empty()) return;
                            fuzz::Require(game.PerformMove(player, moves.front()), "A move is possible");
                            saved.boardViewModel->AddTile(moves.front());
                            fuzz::Require(saved.boardViewModel->IsOnBoard(moves.front().tileToPlace),
                                          "The layout has a place for the next tile");
                        }};
});

}  // namespace
