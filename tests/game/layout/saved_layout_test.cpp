#include "game/layout/laid_round.h"
#include "game/model/serialization_extensions.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

namespace Tessaron {

namespace {

constexpr const char* kMoves = "6|3, 3|1 left, 6|2 right, 2|2 right, 2|0 right";

std::unique_ptr<BoardViewModel> Load(const std::string& argText, const GameModel& argGame) {
    return BoardViewModel::LoadBoardViewModelData(Json::Parse(argText).value_or(Json()), argGame);
}

std::string Replace(std::string argText, const std::string& argOld, const std::string& argNew) {
    const std::size_t at = argText.find(argOld);
    return at == std::string::npos ? "" : argText.replace(at, argOld.size(), argNew);
}

TEST(SavedLayout, IsRestoredUnchanged) {
    LaidRound round(GameType::Draw, {8, 8});
    round.Play(kMoves);
    const std::string text = SerializationExtensions::SaveDataToJson(round.layout);
    const auto loaded = Load(text, round.game);
    ASSERT_TRUE(loaded);
    EXPECT_EQ(SerializationExtensions::SaveDataToJson(*loaded), text);
    EXPECT_EQ(loaded->SpacialGrid().LogContents(), round.layout.SpacialGrid().LogContents());
    EXPECT_TRUE(loaded->IsMadeForBoardSize(round.layout.GetCapacity()));
    EXPECT_FALSE(loaded->IsMadeForBoardSize({40, 8}));
}

TEST(SavedLayout, HasTheFormatOfExistingSaves) {
    LaidRound round(GameType::Draw);
    round.Play("6|6");
    EXPECT_EQ(SerializationExtensions::SaveDataToJson(round.layout),
              R"({"Width":16,"Height":12,"PanX":0,"PanY":0,"Tiles":)"
              R"([{"Major":6,"Minor":6,"X":-1,"Y":-2,"W":2,"H":4,"R":0}]})");
}

TEST(SavedLayout, MovesATileThatAlreadyHasAPlaceWhenPlayed) {
    LaidRound round(GameType::Draw);
    round.Play("6|3");
    const auto loaded = Load(Replace(SerializationExtensions::SaveDataToJson(round.layout), "]}",
                                     R"(,{"Major":3,"Minor":1,"X":4,"Y":4,"W":4,"H":2,"R":90}]})"),
                             round.game);
    ASSERT_TRUE(loaded);
    const Move move(table::Tile(round.game, "3|1"), round.game.GetBoard().LeftAttachment());
    ASSERT_TRUE(round.game.PerformMove(*round.game.GetPlayers()[1], move));
    EXPECT_EQ(PlaceOf(*loaded->AddTile(move).tile), "3|1 -6,-1 90");
    EXPECT_FALSE(loaded->SpacialGrid().TileAt(4, 4));
}

TEST(SavedLayout, IsRefusedIfDamaged) {
    LaidRound round(GameType::Draw);
    round.Play("6|3, 3|1 left");
    const std::string whole = SerializationExtensions::SaveDataToJson(round.layout);
    struct Case {
        std::string old, damaged, message;
    };
    const Case cases[] = {
        {whole, "[]", "[LL] Null data dictionary."},
        {"Tiles", "Files", "[LL] Failed to load collection of tiles."},
        {R"("Width":16)", R"("Width":2000000000)", "[LL] No board is"},
        {R"("PanX":0)", R"("PanX":-100)", "[LL] No board is"},
        {R"("Major":3,"Minor":1)", R"("Major":1,"Minor":3)", "Unable to find TileViewModel with value: 1|3"},
        {"[{", "[7,{", "Unable to find TileViewModel with value: -1|-1"},
        {R"("Major":3,"Minor":1)", R"("Major":6,"Minor":3)", "Failed to load TileViewModel data."},
        {R"("Major":3,"Minor":1)", R"("Major":5,"Minor":1)", "Saved layout has no place for tile 3|1."},
        {R"("X":-6)", R"("X":1e30)", "Saved place of tile 3|1"},
        {R"("X":-6)", R"("X":-6.5)", "Saved place of tile 3|1"},
        {R"("W":4)", R"("W":400)", "Saved place of tile 6|3"},
        {R"("R":90)", R"("R":45)", "Saved place of tile 6|3"},
        {R"("R":90)", R"("R":0)", "Saved place of tile 6|3"},
    };
    for (const Case& row : cases) {
        const std::string damaged = Replace(whole, row.old, row.damaged);
        ASSERT_FALSE(damaged.empty()) << row.old;
        expected_log::Expect(row.message);
        if (row.message.starts_with("Saved place")) expected_log::Expect("[LL] Failed to load TileViewModel data.");
        EXPECT_FALSE(Load(damaged, round.game)) << damaged;
    }
}

// With any numbers, the layout is either refused or the round can continue on it.
TEST(SavedLayout, LetsTheRoundContinueIfItLoads) {
    expected_log::IgnoreAll();
    const std::string moves = "6|3, 3|1 left, 6|2 right, 2|2 right";
    LaidRound saved(GameType::Draw);
    saved.Play(moves);
    const std::string whole = SerializationExtensions::SaveDataToJson(saved.layout);
    int loadedLayouts = 0;
    for (std::size_t at = whole.find(':'); at != std::string::npos; at = whole.find(':', at + 1)) {
        const std::size_t end = whole.find_first_of(",}", at);
        for (const char* number : {"-2147483648", "2147483647", "1e38", "-3.5", "-1", "0", "3", "90", "100", "180"}) {
            LaidRound round(GameType::Draw);
            round.Play(moves);
            const auto layout = Load(whole.substr(0, at + 1) + number + whole.substr(end), round.game);
            if (!layout) continue;
            ++loadedLayouts;
            for (const char* tile : {"2|0", "4|0", "4|4", "5|4"}) {
                const Move move(table::Tile(round.game, tile), round.game.GetBoard().RightAttachment());
                ASSERT_TRUE(round.game.PerformMove(*round.game.GetPlayers()[1], move));
                EXPECT_FALSE(layout->AddTile(move).hadError);
                EXPECT_TRUE(layout->IsOnBoard(move.tileToPlace));
            }
        }
    }
    EXPECT_GT(loadedLayouts, 0);
}

}  // namespace

}  // namespace Tessaron
