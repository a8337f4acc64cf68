#include "game/model/lessons.h"
#include "game/bots/tutorial_bot.h"
#include "support/loop_limit.h"
#include "support/scratch_folder.h"

#include <gtest/gtest.h>

#include <fstream>

namespace Tessaron {

namespace {

void DrawWhileItMust(GameModel& argGame, Player& argPlayer) {
    for (LoopLimit limit; argGame.GetPossibleMovesForPlayer(argPlayer).empty() && argGame.GetNumTilesInBoneyard() > 0;
         limit.Count()) {
        argGame.DrawRandomTileFromBoneyard(argPlayer);
    }
}

void PlayOpponentTurn(GameModel& argGame, Player& argPlayer) {
    argGame.IncrementTutorialRoundBotTurnIndex();
    for (LoopLimit limit; argGame.ShouldTutorialBotSpecialDraw(argGame.GetTutorialRoundBotTurnIndex()); limit.Count()) {
        argGame.DrawRandomTileFromBoneyard(argPlayer);
    }
    DrawWhileItMust(argGame, argPlayer);
    TutorialBot bot(1, "Tutor");
    if (const std::optional<Move> move = bot.DecideMove(argGame, argPlayer)) argGame.PerformMove(argPlayer, *move);
}

// Plays a lesson with every possible sequence of the player's moves. Each call of PlayNext plays one of them.
class LessonExplorer {
public:
    explicit LessonExplorer(const TutorialDealScriptableObject& argLesson) : lesson(argLesson) {}

    std::unique_ptr<GameModel> PlayNext() {
        auto game = std::make_unique<GameModel>(0, lesson);
        turn = 0;
        LoopLimit turns;
        while (!game->IsGameComplete() && game->GetCurrentRoundNumber() < lesson.GetNumberOfRounds()) {
            for (game->StartNewRound(); !game->IsRoundOver() && !game->IsGameComplete(); game->CycleToNextPlayer()) {
                turns.Count();
                Player& player = *game->GetActivePlayer();
                if (player.IsHumanPlayer()) {
                    PlayHumanTurn(*game, player);
                } else {
                    PlayOpponentTurn(*game, player);
                }
            }
        }
        while (!choices.empty() && ++choices.back().taken == choices.back().count) choices.pop_back();
        return game;
    }

    bool IsDone() const { return choices.empty(); }

private:
    void PlayHumanTurn(GameModel& argGame, Player& argPlayer) {
        DrawWhileItMust(argGame, argPlayer);
        const std::vector<Move> moves = argGame.GetPossibleMovesForPlayer(argPlayer);
        if (moves.empty()) return;
        if (turn == choices.size()) choices.push_back({0, moves.size()});
        argGame.PerformMove(argPlayer, moves[choices[turn++].taken]);
    }

    struct Choice {
        std::size_t taken, count;
    };

    const TutorialDealScriptableObject& lesson;
    std::vector<Choice> choices;
    std::size_t turn = 0;
};

// Describes a game whose lesson has failed: its scores and all moves.
std::string Describe(const GameModel& argGame) {
    std::string moves;
    for (const Move& move : argGame.GetMovesStack()) moves += ", " + move.ToString();
    return argGame.GetPlayersScoreInfo() + moves;
}

// The script must fit whatever the player does. Otherwise the game logs an error, which also fails the test.
TEST(Lessons, AreWonWhateverThePlayerDoes) {
    Lessons lessons;
    ASSERT_EQ(lessons.ReadFile("assets/config/lessons.json"), "");
    for (const GameType type : {GameType::Draw, GameType::AllFives}) {
        ASSERT_GE(lessons.For(type).size(), 3u);
        for (const TutorialDealScriptableObject& lesson : lessons.For(type)) {
            SCOPED_TRACE(testing::Message() << "type " << static_cast<int>(type) << ", to " << lesson.GetScoreToWin());
            LessonExplorer explorer(lesson);
            int count = 0;
            do {
                const auto game = explorer.PlayNext();
                ASSERT_TRUE(game->IsGameComplete()) << Describe(*game);
                ASSERT_TRUE(game->GetGameWinner()->IsHumanPlayer()) << Describe(*game);
                ASSERT_EQ(game->GetCurrentRoundNumber(), lesson.GetNumberOfRounds()) << Describe(*game);
                ++count;
            } while (!explorer.IsDone());
            EXPECT_GT(count, 10);
        }
    }
}

// The lessons teach that the highest double opens the game. It must therefore be the only possible move, and in All
// Fives no other tile may score.
TEST(Lessons, OpenWithTheHighestDouble) {
    Lessons lessons;
    ASSERT_EQ(lessons.ReadFile("assets/config/lessons.json"), "");
    for (const GameType type : {GameType::Draw, GameType::AllFives}) {
        for (const TutorialDealScriptableObject& lesson : lessons.For(type)) {
            GameModel game(0, lesson);
            game.StartNewRound();
            const Player& opener = *game.GetActivePlayer();
            const std::vector<Move> moves = game.GetPossibleMovesForPlayer(opener);
            ASSERT_EQ(moves.size(), 1u);
            EXPECT_EQ(moves[0].tileToPlace, opener.hand.GetHighestValueDoubleInHand())
                << moves[0].tileToPlace->ToString();
            if (type == GameType::Draw) continue;
            for (const TileModel* tile : opener.hand.GetTiles()) {
                EXPECT_TRUE(tile == moves[0].tileToPlace || tile->TotalPips() % 5 != 0)
                    << "the player would expect to play " << tile->ToString() << ", because it scores";
            }
        }
    }
}

TEST(Lessons, ReportTheFieldThatIsWrong) {
    const std::pair<std::string, std::string> cases[] = {
        {R"("playerHand":"6|6 7|1")", "playerHand: \"7|1\" is no tile"},
        {R"("playerHand":"6|6 1|5")", "playerHand: \"1|5\" is no tile"},
        {R"("playerHand":"6|6","opponentHand":"5|0 6|6")", "opponentHand: 6|6 is dealt twice"},
        {R"("opponentMoves":"6|6, 6|5 -> 66")", "opponentMoves: \"66\" is no tile"},
        {R"("opponentMoves":"6|6, , 6|5")", "opponentMoves: \"\" is no tile"},
        {R"("boneyard":"6|6")", "boneyard: this field is not known"},
    };
    const ScratchFolder folder;
    for (const auto& [round, expected] : cases) {
        std::ofstream(folder / "lessons.json") << R"({"Draw":[{"rounds":[{)" << round << "}]}]}";
        Lessons lessons;
        EXPECT_EQ(lessons.ReadFile(folder / "lessons.json"), "lessons.json: Draw.0.rounds.0." + expected);
        EXPECT_TRUE(lessons.For(GameType::Draw).empty());
    }
}

}  // namespace

}  // namespace Tessaron
