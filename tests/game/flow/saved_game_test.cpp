#include "game/flow/game_state_serializer.h"
#include "game/flow/game_without_table.h"
#include "game/league_place.h"
#include "platform/device/screen.h"

namespace Tessaron {
namespace {

class SavedGameTest : public GameWithoutTable {
protected:
    // Returns the saved state of a round of All Fives after a few moves, with the layout of its table.
    Json SaveRound() {
        Logic().DealGame(GameConfig(GameType::AllFives, PlayerCount::Two, 100, 3));
        while (Game().GetNumberOfMoves() < 5) PlayStep();
        BoardViewModel layout(Game(), {16, 16});
        for (const Move& move : Game().GetMovesStack()) layout.ReplayMove(move);
        Json data = SerializationExtensions::SaveData(GameStateSerializer());
        data.Set("BoardViewModel", SerializationExtensions::SaveData(layout));
        data.Set("ZoomLevel", 2);
        data.Set("PlayfieldWidth", 16);
        return data;
    }

    void StartWith(const std::string& argGameState) {
        KRTDictionaryStorage saved;
        saved.SetString("GameState", argGameState);
        saved.SetBool("HasGameEverBeenDealt", true);
        saved.SetInt("TutorialAllFivesDealIndex", 99);
        Start(saved);
    }
};

TEST_F(SavedGameTest, IsDiscardedIfDamaged) {
    StartWithoutLessons();
    const std::string whole = SaveRound().Write();
    const auto changed = [&](std::string_view argFrom, std::string_view argTo) {
        std::string text = whole;
        const std::size_t at = text.find(argFrom);
        EXPECT_NE(at, std::string::npos) << argFrom;
        return text.replace(at, argFrom.size(), argTo);
    };
    GameModel forFour(GameConfig(GameType::Draw, PlayerCount::Four, 100, 1));
    forFour.StartNewRound();
    Json fourSeats = Json::MakeObject();
    fourSeats.Set("GameModel", SerializationExtensions::SaveData(forFour));
    struct Case {
        std::string document;
        std::vector<std::string> reasons;
    };
    for (const Case& row : {
             Case{whole.substr(0, whole.size() / 2), {"SerializationExtensions"}},
             Case{"[1,2]", {"could not be cast"}},
             Case{R"({"GameModel":7})", {"null Dictionary"}},
             Case{changed(R"("PlayerType":0)", R"("PlayerType":1)"), {"must have one human player"}},
             Case{changed(R"("PlayerType":1)", R"("PlayerType":0)"), {"must have one human player"}},
             Case{fourSeats.Write(), {"must have one human player"}},
             Case{changed(R"("ActivePlayerIndex":)", R"("ActivePlayerIndex":7)"), {"Invalid active player index: 7"}},
             Case{changed(R"("ActivePlayerIndex":)", R"("ActivePlayerIndex":-)"), {"Invalid active player index: -"}},
         }) {
        SCOPED_TRACE(row.document.substr(0, 200));
        for (const std::string& reason : row.reasons) expected_log::Expect(reason);
        expected_log::Expect("Cannot load the saved game");
        StartWith(row.document);
        EXPECT_FALSE(Logic().activeGameModel);
    }
}

TEST_F(SavedGameTest, IsKeptIfOnlyItsTableIsDamaged) {
    StartWithoutLessons();
    const Json whole = SaveRound();
    struct Case {
        const char* what;
        Json value;
        bool hasLayout;
        int numFreeSlots;
        std::vector<std::string> messages;
    };
    const Json taken = Json(Json::Array(14, Json(false)));
    for (const Case& row : {
             Case{"BoneyardSlots", taken, true, 0, {}},
             Case{"BoneyardSlots", Json(Json::Array(13, Json(false))), true, 14, {}},
             Case{"ScreenOrientation", 2, false, 14, {}},
             Case{"BoardViewModel", Json::MakeArray(), false, 14, {"Null data dictionary."}},
             Case{"ZoomLevel", -2, false, 14, {}},
             Case{"ZoomLevel", 1000000, false, 14, {}},
         }) {
        SCOPED_TRACE(row.what);
        for (const std::string& message : row.messages) expected_log::Expect(message);
        Json data = whole;
        data.Set(row.what, row.value);
        GameStateSerializer saved;
        ASSERT_TRUE(saved.LoadData(data));
        EXPECT_EQ(saved.gameModel->GetNumberOfMoves(), 5);
        EXPECT_EQ(saved.boardViewModel != nullptr, row.hasLayout);
        EXPECT_EQ(std::ranges::count(saved.boneyardSlots, true), row.numFreeSlots);
        EXPECT_EQ(saved.boneyardSlots.size(), 14u);
    }
}

TEST_F(SavedGameTest, IsEmptyBetweenGames) {
    StartWithoutLessons();
    EXPECT_FALSE(Logic().activeGameModel) << "an experienced player chooses the next game";
    Logic().DealNextGame();
    Logic().ForfeitGame();
    KRTDictionaryStorage saved;
    Logic().SaveMyData(saved);
    EXPECT_EQ(saved.GetString("GameState", ""), "{}");
}

TEST_F(SavedGameTest, KeepsItsOpponentAfterTheLeaguesHaveChosenAnother) {
    const auto opponent = [] {
        return BotManager::instance->GetBotAttributesForAIPlayer(*Game().GetAIPlayers().front())->GetUniqueID();
    };
    QDZLeaguesManager& leagues = *QDZLeaguesManager::instance;
    for (const bool isPromoted : {false, true}) {
        StartWithoutLessons();
        JoinLeague(leagues, 3, 5, isPromoted);
        Logic().DealNextGame();
        const int played = opponent();
        while (!IsHumansTurn()) PlayStep();
        Game().GetHumanPlayer()->totalScore = 1000;
        PlayHumansTurn();
        ASSERT_EQ(leagues.GetCurrentLeagueTier(), isPromoted ? 4 : 3);
        EXPECT_NE(leagues.GetActiveOpponentParticipants().front()->uniqueId, played);
        for (int restarts = 0; restarts < 2; ++restarts) {
            Restart();
            EXPECT_EQ(opponent(), played);
        }
    }
}

}  // namespace
}  // namespace Tessaron
