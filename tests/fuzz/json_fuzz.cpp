#include "fuzz/fuzz.h"

#include "foundation/json.h"
#include "game/model/game_model.h"
#include "game/model/serialization_extensions.h"

namespace {

using namespace Tessaron;

const std::vector<std::string> kJsonWords{"{",    "}",    "[",     "]",       ",",    ":",
                                      "\"",   "null", "true",  "-1",      "0",    "28",
                                      "1e99", "1e-9", "\\u00", "\\ud800", "\\\"", "9223372036854775808"};

// Returns rounds of different lengths, as they are saved.
std::vector<std::string> SavedGames() {
    std::vector<std::string> games;
    for (int turns = 0; turns < 24; turns += 3) {
        GameModel model(GameConfig(turns % 2 ? GameType::AllFives : GameType::Draw, PlayerCount::Two, 100, turns));
        model.StartNewRound();
        for (int i = 0; i < turns && !model.IsRoundOver(); ++i) {
            Player& player = *model.GetActivePlayer();
            while (model.GetPossibleMovesForPlayer(player).empty() && model.DrawRandomTileFromBoneyard(player)) {
            }
            const std::vector<Move> moves = model.GetPossibleMovesForPlayer(player);
            if (!moves.empty()) model.PerformMove(player, moves.front());
            if (!model.IsRoundOver()) model.CycleToNextPlayer();
        }
        games.push_back(SerializationExtensions::SaveDataToJson(model));
    }
    return games;
}

const fuzz::Register json([] {
    return fuzz::Target{"json", SavedGames(), kJsonWords, [](const std::string& argText) {
                            const std::optional<Json> value = Json::Parse(argText);
                            if (!value) return;
                            const std::optional<Json> again = Json::Parse(value->Write());
                            fuzz::Require(again && again->Write() == value->Write(),
                                          "A value is unchanged after it is written and read again");
                        }};
});

const fuzz::Register savedGame([] {
    return fuzz::Target{"saved_game", SavedGames(), kJsonWords, [](const std::string& argText) {
                            GameModel model;
                            const std::optional<Json> data = Json::Parse(argText);
                            if (!data || !model.LoadData(*data) || model.IsRoundOver()) return;
                            for (const Move& move : model.GetPossibleMovesForPlayer(*model.GetActivePlayer())) {
                                fuzz::Require(model.PerformMove(*model.GetActivePlayer(), move),
                                              "A loaded game accepts the next possible move");
                                break;
                            }
                        }};
});

}  // namespace
