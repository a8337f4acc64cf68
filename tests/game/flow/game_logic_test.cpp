#include "game/flow/game_logic.h"

#include "game/flow/game_without_table.h"
#include "game/hud/player_bubbles_controller.h"
#include "services/ads/ad_manager.h"

namespace Tessaron {
namespace {

using TurnState = GameLogic::TurnState;

class GameLogicTest : public GameWithoutTable {
protected:
    void PlayToTheEnd() {
        int steps = 0;
        while (PlayStep()) ASSERT_LT(++steps, 5000) << "stuck in state " << static_cast<int>(Logic().ActiveTurnState());
        EXPECT_EQ(Logic().ActiveTurnState(), TurnState::None);
        EXPECT_TRUE(Game().GetGameWinner());
    }

    // Ends the round: on argWinner's turn, removes all tiles from its hand except one that fits, and plays that.
    void EndRound(Player& argWinner) {
        for (LoopLimit limit; !Game().IsRoundOver(); limit.Count()) {
            const bool isOn = IsHumansTurn() || Logic().ActiveTurnState() == TurnState::BotsActiveTurn;
            const std::vector<Move> moves = Game().GetPossibleMovesForPlayer(argWinner);
            if (isOn && Game().GetActivePlayer() == &argWinner && !moves.empty()) {
                argWinner.hand.ClearHand();
                argWinner.hand.AddToHand(moves.front().tileToPlace);
                Logic().PerformMove(argWinner, moves.front());
            } else {
                PlayStep();
            }
        }
    }
};

TEST_F(GameLogicTest, PlaysWholeGames) {
    StartWithoutLessons();
    for (const GameType type : {GameType::Draw, GameType::AllFives}) {
        for (int seed = 0; seed < 20; ++seed) {
            SCOPED_TRACE(testing::Message() << "type " << static_cast<int>(type) << ", seed " << seed);
            Logic().DealGame(GameConfig(type, PlayerCount::Two, 100, seed));
            PlayToTheEnd();
            EXPECT_EQ(Logic().LastGameScoreInfo(), Game().GetPlayersScoreInfo());
        }
    }
}

TEST_F(GameLogicTest, DealsAllLessonsBeforeTheFirstGameOfEachType) {
    Start();
    for (const GameType type : {GameType::Draw, GameType::AllFives}) {
        TessaronUserSettings::instance.gameType = type;
        Logic().DealNextGame();
        int lessons = 0;
        for (; Game().IsTutorialDeal(); ++lessons) {
            ASSERT_EQ(Game().GetTutorialDealIndex(), lessons);
            PlayToTheEnd();
            Restart();
            Logic().DealNextGame();
        }
        EXPECT_GT(lessons, 0);
        EXPECT_EQ(Game().GetConfig().gameType, type);
        EXPECT_EQ(Game().GetConfig().scoreToWin, type == GameType::Draw ? 75 : 150);
    }
}

TEST_F(GameLogicTest, DealsForTwoPlayersWhateverTheSettingsSay) {
    StartWithoutLessons();
    TessaronUserSettings::instance.numberOfPlayers = PlayerCount::Four;
    Logic().DealNextGame();
    EXPECT_EQ(Game().GetPlayers().size(), 2u);
    PlayToTheEnd();
}

TEST_F(GameLogicTest, ContinuesAfterARestartAtEveryStepOfAGame) {
    Start();  // with the lessons, because their bots count turns
    for (int games = 0; games < 8; ++games) {
        int steps = 0;
        do {
            const std::string before = SerializationExtensions::SaveDataToJson(Game());
            const TurnState state = Logic().ActiveTurnState();
            Restart();
            ASSERT_EQ(SerializationExtensions::SaveDataToJson(Game()), before);
            if (state != TurnState::Dealing) {
                ASSERT_EQ(Logic().ActiveTurnState(), state);
            }
        } while (PlayStep() && ++steps < 5000);
        ASSERT_LT(steps, 5000);
        Logic().DealNextGame();
    }
}

TEST_F(GameLogicTest, CancelsTheBotsPendingMoveWhenItsGameIsLeft) {
    StartWithoutLessons();
    const auto deal = [this](PlayerType argLeader) {
        for (int seed = 0;; ++seed) {
            Logic().DealGame(GameConfig(GameType::Draw, PlayerCount::Two, 100, seed));
            Wait(0.2f);
            if (Game().GetPlayerWhoWentFirstThisRound()->playerType == argLeader) return;
        }
    };
    deal(PlayerType::Human);
    PlayHumansTurn();
    ASSERT_EQ(Logic().ActiveTurnState(), TurnState::BotsActiveTurn);
    deal(PlayerType::Human);
    const std::string before = SerializationExtensions::SaveDataToJson(Game());
    Wait(10.0f);
    EXPECT_EQ(SerializationExtensions::SaveDataToJson(Game()), before);

    PlayHumansTurn();
    EXPECT_TRUE(Logic().ForfeitGame());
    Wait(10.0f);
    EXPECT_FALSE(Logic().activeGameModel);
    EXPECT_FALSE(Logic().ForfeitGame());
}

TEST_F(GameLogicTest, PlaysTheEndOfRoundAnimationIfTheHandsDecidedTheGame) {
    StartWithoutLessons();
    struct Case {
        GameType type;
        bool isRoundOver;
        int pipsLeft;
        PlayerType winner;  // of the game; the human wins the round
        bool isDecidedByHands;
    };
    for (const Case& row : {Case{GameType::AllFives, true, 8, PlayerType::Human, true},
                            Case{GameType::AllFives, true, 1, PlayerType::Human, false},
                            Case{GameType::AllFives, false, 8, PlayerType::Human, false},
                            Case{GameType::Draw, true, 1, PlayerType::Human, true},
                            Case{GameType::AllFives, true, 8, PlayerType::AI, false}}) {
        SCOPED_TRACE(testing::Message() << row.pipsLeft << " pips left");
        Logic().DealGame(GameConfig(row.type, PlayerCount::Two, 150, 1));
        Player& human = *Game().GetHumanPlayer();
        if (row.isRoundOver) EndRound(human);
        Hand& left = Game().GetAIPlayers().front()->hand;
        left.ClearHand();
        left.AddToHand(*std::ranges::find(Game().GetAllTiles(), row.pipsLeft, &TileModel::TotalPips));
        (*std::ranges::find(Game().GetPlayers(), row.winner, &Player::playerType))->totalScore = 152;
        EXPECT_EQ(Logic().ShouldPlayEndOfRoundAnimationBeforeGameEnd(), row.isDecidedByHands);
    }
}

TEST_F(GameLogicTest, DescribesEveryEndingOfARoundOrGame) {
    StartWithoutLessons();
    Logic().DealGame(GameConfig(GameType::Draw, PlayerCount::Two, 150, 1));
    EndRound(*Game().GetHumanPlayer());
    struct Case {
        int humansPips, opponentsPips;  // 0 for an empty hand
        const char* words;
    };
    for (const Case& row :
         {Case{0, 8, "Domino!"}, Case{3, 8, "Blocked, and you win!"}, Case{8, 8, "Blocked: no points"},
          Case{8, 3, "This one got away"}, Case{8, 0, "This one got away"}}) {
        const auto leave = [](Player& argPlayer, int argPips) {
            argPlayer.hand.ClearHand();
            if (argPips > 0)
                argPlayer.hand.AddToHand(*std::ranges::find(Game().GetAllTiles(), argPips, &TileModel::TotalPips));
        };
        leave(*Game().GetHumanPlayer(), row.humansPips);
        leave(*Game().GetAIPlayers().front(), row.opponentsPips);
        EXPECT_EQ(Logic().GetVictoryTextHeaderForRoundComplete(), row.words);
    }
    Game().GetHumanPlayer()->totalScore = 150;
    EXPECT_EQ(Logic().GetVictoryTextHeaderForGameComplete(), "You win!");
    Game().GetAIPlayers().front()->totalScore = 160;
    EXPECT_EQ(Logic().GetVictoryTextHeaderForGameComplete(), "Well played");
}

struct Bubbles : TessaronPlayerBubblesController {
    Bubbles() : TessaronPlayerBubblesController(Parts{}) {}
    void PlayEmote(PlayersBubble, Emote argEmote, bool, int) override { seen.push_back(argEmote); }
    void SetAllEmotePositions(Vec2, Vec2) override {}

    std::vector<Emote> seen;
};

TEST_F(GameLogicTest, OpponentReactsToPointsAndOnceToANearVictory) {
    using Emote = Bubbles::Emote;
    Bubbles& bubbles = managers.Add<Bubbles>();
    TessaronPlayerBubblesController::instance = &bubbles;
    StartWithoutLessons();
    Logic().DealGame(GameConfig(GameType::AllFives, PlayerCount::Two, 100, 1));
    struct Case {
        PlayerType scorer;
        int points, total;
        std::vector<Emote> reactions;
    };
    for (const Case& row :
         {Case{PlayerType::AI, 10, 84, {}}, Case{PlayerType::AI, 15, 84, {Emote::Sly}},
          Case{PlayerType::AI, 20, 84, {Emote::ExtremeHappy}}, Case{PlayerType::Human, 15, 84, {Emote::Sad}},
          Case{PlayerType::Human, 20, 84, {Emote::ExtremeSad}}, Case{PlayerType::Human, 20, 85, {Emote::Worried}},
          Case{PlayerType::AI, 5, 95, {}}}) {
        Player& scorer = row.scorer == PlayerType::Human ? *Game().GetHumanPlayer() : *Game().GetAIPlayers().front();
        scorer.totalScore = row.total;
        bubbles.seen.clear();
        Logic().PlayEmoteIfNeeded(scorer, row.points);
        EXPECT_EQ(bubbles.seen, row.reactions) << row.points << " points, " << row.total << " in all";
    }
    bubbles.seen.clear();
    Logic().PlayPlayerPassesEmote(*Game().GetHumanPlayer());
    Logic().DealNextGame();
    Game().GetHumanPlayer()->totalScore = Game().GetConfig().scoreToWin - 10;
    Logic().PlayEmoteIfNeeded(*Game().GetHumanPlayer(), 5);
    EXPECT_EQ(bubbles.seen, (std::vector{Emote::Sly, Emote::Worried}));
}

struct Ads : KRTAdManager {
    bool DisplayAd(Action, Action argOnFinished, Action argOnNoAd) override {
        (++shown % 2 ? argOnFinished : argOnNoAd)();
        return false;
    }

    int shown = 0;
};

TEST_F(GameLogicTest, SkipsEverySecondAdWhileThePlayerLoses) {
    const Ads& ads = managers.Add<Ads>();
    StartWithoutLessons();
    Logic().DealGame(GameConfig(GameType::Draw, PlayerCount::Two, 100000, 1));
    EXPECT_EQ(ads.shown, 1);  // at the first deal after a start

    struct Round {
        bool isWon, isAdShown;
    };
    int shown = 1;
    for (const Round& row : {Round{false, true}, Round{false, false}, Round{false, true}, Round{false, false},
                             Round{false, true}, Round{true, true}, Round{true, true}, Round{false, true}}) {
        EndRound(row.isWon ? *Game().GetHumanPlayer() : *Game().GetAIPlayers().front());
        PlayStep();
        shown += row.isAdShown;
        EXPECT_EQ(ads.shown, shown);
    }
}

}  // namespace
}  // namespace Tessaron
