#include "game/model/serialization_extensions.h"
#include "game/model/table.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

namespace Tessaron {

namespace {

std::vector<std::string> MovesOf(const GameModel& argModel) {
    std::vector<std::string> moves;
    for (const Move& move : argModel.GetPossibleMovesForPlayer(*argModel.GetActivePlayer())) {
        moves.push_back(SerializationExtensions::SaveDataToJson(move));
    }
    return moves;
}

// Returns a game after argTurns turns of random play, which may span several rounds.
std::unique_ptr<GameModel> Play(GameType argType, int argSeed, int argTurns) {
    auto model = std::make_unique<GameModel>(GameConfig(argType, PlayerCount::Two, 1000, argSeed));
    Random random(argSeed);
    for (model->StartNewRound(); argTurns > 0; --argTurns) {
        if (model->IsRoundOver()) model->StartNewRound();
        table::TakeTurn(*model,
                        [&](const auto& moves) { return moves[random.NextInt(static_cast<int>(moves.size()))]; });
    }
    return model;
}

TEST(SavedGame, IsRestoredUnchanged) {
    for (int seed = 0; seed < 100; ++seed) {
        const auto saved = Play(seed % 2 ? GameType::AllFives : GameType::Draw, seed, seed);
        const std::string text = SerializationExtensions::SaveDataToJson(*saved);
        GameModel loaded;
        ASSERT_TRUE(SerializationExtensions::LoadDataFromJson(loaded, text)) << text;
        EXPECT_EQ(SerializationExtensions::SaveDataToJson(loaded), text);
        EXPECT_EQ(MovesOf(loaded), MovesOf(*saved)) << text;
        EXPECT_EQ(loaded.GetScorer().GetBoardScore(loaded.GetBoard()),
                  saved->GetScorer().GetBoardScore(saved->GetBoard()));
    }
}

// Replaces the value at a path such as "Players/0/Hand". Null removes it.
void Change(Json& argTree, std::string_view argPath, const Json& argValue) {
    const std::size_t slash = argPath.find('/');
    const std::string_view name = argPath.substr(0, slash);
    if (argTree.IsArray()) {
        const std::size_t index = static_cast<std::size_t>(name.front() - '0');
        Json::Array items = argTree.Items();
        Change(items[index], argPath.substr(slash + 1), argValue);
        argTree = std::move(items);
        return;
    }
    if (slash != std::string_view::npos) {
        Json child = argTree[name];
        Change(child, argPath.substr(slash + 1), argValue);
        argTree.Set(name, std::move(child));
        return;
    }
    Json::Object members = argTree.Members();
    std::erase_if(members, [&](const Json::Member& member) { return member.first == name; });
    argTree = std::move(members);
    if (!argValue.IsNull()) argTree.Set(name, argValue);
}

TEST(SavedGame, IsRefusedIfDamaged) {
    const Json whole = SerializationExtensions::SaveData(*Play(GameType::AllFives, 4, 6));
    const Json::Array& moves = whole["Moves"].Items();
    const Json stranger = *Json::Parse(R"({"Major":3,"Minor":5})");
    const Json bonus = *Json::Parse(R"({"IsInitialPlacement":false,"TargetTile":{"Major":6,"Minor":5},)"
                                    R"("TargetAttachmentID":3,"TileToPlace":{"Major":6,"Minor":5}})");
    struct Case {
        std::string path;
        Json value;
        std::vector<std::string> messages;
    };
    const Case cases[] = {
        {"GameConfig", nullptr, {"Failed to load GameConfig data."}},
        {"GameConfig/ScoreToWin", 0, {"Failed to load GameConfig."}},
        {"Boneyard", nullptr, {"Failed to load Boneyard data."}},
        {"Boneyard/BoneyardTiles", nullptr, {"Failed to load Boneyard tile data.", "Failed to load Boneyard."}},
        {"Boneyard/BoneyardTiles/Tiles", Json::MakeArray(), {"Failed to load TileModel data."}},
        {"Players", 5, {"Failed to load Players data."}},
        {"Players", Json::MakeArray(), {"Failed to load Players data."}},
        {"Players/0/Hand", nullptr, {"Failed to load Hand tile data.", "Failed to load Player."}},
        {"Players/0/Hand/Tiles",
         Json(Json::Array{stranger}),
         {"Failed to load TileModel data.", "Failed to load Hand tiles.", "Failed to load Player."}},
        {"Players/1/Hand",
         whole["Players"].Items()[0]["Hand"],
         {"Failed to load TileModel data.", "Failed to load Hand tiles.", "Failed to load Player."}},
        {"Players/1/TotalScore", 2'000'000'000, {"Failed to load Player."}},
        {"Moves", nullptr, {"Failed to load Moves Stack data."}},
        {"Moves", Json(Json::Array{bonus}), {"Unable to find attachment with ID: Bonus1", "Failed to load Move data."}},
        {"Moves", Json(Json::Array{moves[0], moves[0]}), {"Failed to load Move data."}},
        {"Moves",
         Json(Json::Array{moves[1]}),
         {"Attempt to place tile against non-end-attachment", "Failed to place tile on Board."}},
        {"ActivePlayerIndex", 2, {"Invalid active player index: 2"}},
        {"PlayerWhoWentFirst", nullptr, {"Invalid player who went first this round index: -1"}},
        {"IsRoundOver", true, {"does not match the saved tiles"}},
        {"RoundNumber", -5, {"No game has counted to -5"}},
        {"IsTutorialDeal", true, {"Invalid tutorial Deal Index: -1"}},
    };
    for (const Case& row : cases) {
        SCOPED_TRACE(row.path + " = " + row.value.Write());
        Json damaged = whole;
        Change(damaged, row.path, row.value);
        for (const std::string& message : row.messages) expected_log::Expect(message);
        GameModel model;
        EXPECT_FALSE(model.LoadData(damaged));
    }
}

TEST(SavedGame, UsesDefaultsForMissingOrUnknownValues) {
    Json saved = SerializationExtensions::SaveData(*Play(GameType::AllFives, 4, 6));
    Change(saved, "GameConfig/ScoreToWin", nullptr);
    Change(saved, "GameConfig/GameType", 7);
    Change(saved, "Players/0/PlayerType", nullptr);
    Change(saved, "RoundNumber", "3");
    expected_log::Expect("Unable to convert 7 to enum of type GameType. Returning default value.");
    GameModel model;
    ASSERT_TRUE(model.LoadData(saved));
    EXPECT_EQ(model.GetConfig().scoreToWin, 150);
    EXPECT_EQ(model.GetConfig().gameType, GameType::AllFives);
    EXPECT_TRUE(model.GetPlayers()[0]->IsAIPlayer());
    EXPECT_EQ(model.GetCurrentRoundNumber(), 3);
}

TEST(SavedGame, IsRefusedIfTheTextIsNoGame) {
    GameModel model;
    expected_log::Expect("Attempting to load data from a null JSON string.");
    EXPECT_FALSE(SerializationExtensions::LoadDataFromJson(model, ""));
    expected_log::Expect("JSON string was deserialized into a null object.");
    EXPECT_FALSE(SerializationExtensions::LoadDataFromJson(model, "null"));
    expected_log::Expect("JSON object could not be cast into Dictionary<string, object>.");
    EXPECT_FALSE(SerializationExtensions::LoadDataFromJson(model, "[1]"));
    expected_log::Expect("Exception while deserializing JSON string: {\"GameConfig\":");
    EXPECT_FALSE(SerializationExtensions::LoadDataFromJson(model, "{\"GameConfig\":"));
}

// A damaged game is either refused or its round can be played to the end.
TEST(SavedGame, CanBePlayedToTheEndIfItLoads) {
    expected_log::IgnoreAll();
    Random random(7);
    int accepted = 0;
    for (int i = 0; i < 1000; ++i) {
        std::string text = SerializationExtensions::SaveDataToJson(*Play(GameType::AllFives, i % 40, i % 23));
        for (int changes = 1 + random.NextInt(3); changes > 0; --changes) {
            const std::size_t at = text.find_first_of(
                "0123456789", static_cast<std::size_t>(random.NextInt(static_cast<int>(text.size()))));
            if (at != std::string::npos) text[at] = static_cast<char>('0' + random.NextInt(10));
        }
        GameModel model;
        if (!SerializationExtensions::LoadDataFromJson(model, text)) continue;
        ++accepted;
        for (int turns = 0; !model.IsRoundOver(); ++turns) {
            ASSERT_LT(turns, 200) << text;
            table::TakeTurn(model, [](const auto& moves) { return moves.front(); });
        }
    }
    EXPECT_GT(accepted, 50);
}

}  // namespace

}  // namespace Tessaron
