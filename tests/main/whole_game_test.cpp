#include "main/whole_game.h"

#include "game/hud/game_results.h"
#include "game/hud/hud_controller.h"
#include "game/hud/round_results.h"
#include "game/league_place.h"
#include "game/managers/game_statistics.h"
#include "game/written_events.h"
#include "meta/progression/progression_manager.h"
#include "platform/base/clock.h"
#include "platform/ui/button.h"
#include "screens/play_menu.h"
#include "screens/progression/level_up_controller.h"
#include "screens/progression/progression_controller.h"
#include "screens/toolbar_controller.h"
#include "ui/rect_node_functions.h"

#include <map>
#include <tuple>
#include <utility>

namespace Tessaron {
namespace {

bool IsBotDrawing() {
    const GameModel& game = *GameLogic::instance->activeGameModel;
    const Player& active = *game.GetActivePlayer();
    return active.IsAIPlayer() && !game.IsRoundOver() && !game.IsGameComplete() &&
           game.GetPossibleMovesForPlayer(active).empty();
}

class LostGameTest : public WholeGameTest {
protected:
    void PlayUntilLostWithTheNextMove() {
        const auto canGoOut = [](const Player& argPlayer) {
            return argPlayer.IsAIPlayer() && argPlayer.hand.GetTiles().size() == 1 && !Game().IsRoundOver() &&
                   !Game().GetPossibleMovesForPlayer(argPlayer).empty();
        };
        while (!canGoOut(*Game().GetActivePlayer())) player->PlayStep();
        Game().GetActivePlayer()->totalScore = Game().GetConfig().scoreToWin - 1;
    }
    Ref<KRTTMPButton> Offer(TessaronPlayMenuButtons argButton) {
        return {UI().PlayMenu()->CurrentlyDisplayedElement()->GetButton(static_cast<int>(argButton))};
    }
};

TEST_F(WholeGameTest, IsPlayedByTouchToItsEnd) {
    struct Case {
        const char* device;
        bool isLandscape;
        GameType type;
        std::uint64_t seed;
    };
    for (const Case& row : {Case{"phone", false, GameType::Draw, 1}, Case{"phone", false, GameType::AllFives, 2},
                            Case{"tablet", false, GameType::AllFives, 3}, Case{"tablet", true, GameType::Draw, 4}}) {
        SCOPED_TRACE(testing::Message() << row.device << ", seed " << row.seed);
        StartGame(row.device, row.isLandscape, row.type, row.seed);
        for (int steps = 0; Logic().IsGameInProgress(); ++steps) {
            ASSERT_LT(steps, 20000) << "state " << static_cast<int>(Logic().ActiveTurnState());
            player->PlayStep();
            if (AnimationManager::instance->IsTableStill()) CheckBoard();
            if (HasFailure()) return;
        }
        EXPECT_TRUE(Game().GetGameWinner());
        for (int steps = 0; !UI().IsShowingUI<GameResultsController>(); ++steps) {
            ASSERT_LT(steps, 400);  // first the last points and the experience are counted
            player->PlayStep();
        }
        for (const Player* one : Game().GetPlayers()) {
            const HUDElements& hud = *TessaronUIManager::gameInstance->Hud()->CurrentlyDisplayedElement();
            EXPECT_EQ(hud.GetPlayerElements(HUDController::GetHUDPositionForPlayer(*one))->CurrentScore(),
                      one->totalScore);
        }
    }
}

// In the tutorial each open end shows its score, and two ends may be at the same gap.
TEST_F(WholeGameTest, ShowsTheScoresOfOpenEndsWithoutOverlap) {
    Start();
    player.emplace(*run, 3);
    std::map<const HUDScoreText*, Vec3> before;
    while (!UI().IsShowingUI<GameResultsController>()) {
        player->PlayStep();
        std::vector<Rect> resting;
        for (const Ref<HUDScoreText>& text : TessaronUIManager::gameInstance->Hud()->GetTutorialScoringTexts()) {
            const Vec3 place = text->GetNode().Position();
            if (std::exchange(before[text.Get()], place) != place || text->GetTextCanvasGroupAlpha() == 0.0f) continue;
            const Rect rect = UIRectExtensions::GetCanvasSpaceRect(text->GetRect(), true);
            for (const Rect& other : resting) EXPECT_FALSE(rect.Overlaps(other)) << text->GetTextLabel().Text();
            resting.push_back(rect);
        }
    }
}

// Measures the time from the last tile of a round to the next deal. It is short, and even shorter if the player touches
// the table meanwhile.
TEST_F(WholeGameTest, StartsTheNextRoundSoonerIfThePlayerTaps) {
    for (const bool isImpatient : {false, true}) {
        StartGame("phone", false, GameType::AllFives, 4);
        float allSeconds = 0.0f;
        int rounds = 0;
        while (rounds < 12) {
            while (!Game().IsRoundOver() && !Game().IsGameComplete()) player->PlayStep();
            const bool isLast = Game().IsGameComplete();
            const float before = Clock().GameTime();
            while (Logic().ActiveTurnState() != GameLogic::TurnState::Dealing) {
                if (isImpatient && !UI().IsViewDisplayed())
                    run->Tap({static_cast<float>(TheScreen().Width()) * 0.5f,
                              static_cast<float>(TheScreen().Height()) * 0.6f});
                player->PlayStep();
            }
            if (isLast) continue;
            const float seconds = Clock().GameTime() - before;
            EXPECT_LT(seconds, isImpatient ? 2.0f : 8.0f);
            allSeconds += seconds;
            ++rounds;
        }
        EXPECT_LT(allSeconds / static_cast<float>(rounds), isImpatient ? 1.5f : 6.5f);
    }
}

TEST_F(WholeGameTest, IsForfeitedForANewGameAfterConfirmation) {
    StartGame("phone", false, GameType::Draw, 1);
    const auto play = [] {
        return Ref(UI().Toolbar()->CurrentlyDisplayedElement()->GetButton(QDZToolbarButtonSlot::Center));
    };
    const auto choose = [](TessaronPlayMenuButtons argButton) {
        return Ref<KRTTMPButton>(UI().PlayMenu()->CurrentlyDisplayedElement()->GetButton(static_cast<int>(argButton)));
    };
    Press(play());
    EXPECT_FALSE(UI().IsViewDisplayed()) << "the menu does not open while tiles are dealt";
    run->StepSeconds(2.0);
    const int lost = TessaronStatistics::instance.GetTotalLossesByGameType(GameType::Draw);
    Press(play());
    Press(choose(TessaronPlayMenuButtons::NewAllFivesGame));
    Press(Message()->parts.button1);
    EXPECT_TRUE(Logic().IsGameInProgress());
    Press(play());
    Press(choose(TessaronPlayMenuButtons::NewAllFivesGame));
    Press(Message()->parts.button2);
    while (player->PlayStepInLeagues()) {
    }
    EXPECT_EQ(Game().GetConfig().gameType, GameType::AllFives);
    EXPECT_EQ(TessaronStatistics::instance.GetTotalLossesByGameType(GameType::Draw), lost) << "no tile was played";
}

TEST_F(LostGameTest, ShowsItsResultsOnceTheLeaguesAreClosed) {
    for (const bool isResized : {false, true}) {
        SCOPED_TRACE(isResized ? "in a window that is resized meanwhile" : "");
        StartGame("phone", false, GameType::AllFives, 11);
        PlayUntilLostWithTheNextMove();
        const int dealt = TessaronStatistics::instance.numGamesEverDealt;
        TessaronUIManager::gameInstance->ShowLeaguesHub();
        for (int frames = 0; frames < 240; ++frames) {
            run->Step();
            ASSERT_EQ(UI().GetUiRoot().GetInChildren<QDZVictoryAnimation>(), nullptr) << "the leagues must be visible";
        }
        EXPECT_FALSE(Logic().IsGameInProgress());
        if (isResized) run->Surface().size.height -= 100;
        run->StepSeconds(1.0);
        EXPECT_FALSE(UI().IsShowingUI<GameResultsController>()) << "the results are in front of the leagues";
        while (player->PlayStepInLeagues()) {
        }
        for (int steps = 0; !UI().IsShowingUI<GameResultsController>(); ++steps) {
            ASSERT_LT(steps, 400);
            player->PlayStep();
        }
        EXPECT_EQ(TessaronStatistics::instance.numGamesEverDealt, dealt) << "no new game is dealt before the results";
    }
}

TEST_F(LostGameTest, ClosesTheForfeitDialogWhenItEnds) {
    StartGame("phone", false, GameType::AllFives, 11);
    PlayUntilLostWithTheNextMove();
    TessaronUIManager::gameInstance->ShowForfeitConfirmationDialog([](bool) {});
    while (Logic().IsGameInProgress()) run->Step();
    run->StepSeconds(1.0);
    EXPECT_FALSE(Message());
}

// A player who starts the next game while the last tile is still flying has lost anyway, and only once.
TEST_F(LostGameTest, CountsOnceIfTheNextGameStartsDuringTheLastMove) {
    StartGame("phone", false, GameType::AllFives, 11);
    JoinLeague(*QDZLeaguesManager::instance, 2, 5);
    PlayUntilLostWithTheNextMove();
    TessaronUIManager::gameInstance->ShowPlayMenu();
    while (Logic().IsGameInProgress()) run->Step();
    const auto record = [] {
        return std::tuple(TessaronStatistics::instance.GetTotalLossesByGameType(GameType::AllFives),
                          QDZLeaguesManager::instance->GetPlayerCurrentPoints(),
                          QDZProgressionManager::instance->GetTotalPlayerExp());
    };
    const auto [losses, points, experience] = record();
    const std::tuple lost(losses + 1, points + QDZLeaguesManager::instance->GetPointsForGameResultPlacement(1),
                          experience + 150);
    WrittenEvents events;
    KRTIEventLog::instance = &events;
    Press(Offer(TessaronPlayMenuButtons::NewDrawGame));
    const auto* hub = UI().GetShowingUI<QDZLeaguesHubController>();
    ASSERT_TRUE(hub);
    EXPECT_EQ(hub->CurrentlyDisplayedElement()->parts.leaderboard->PlayerRow().parts.pointsNumberLabel->Text(),
              std::to_string(std::get<1>(lost)));
    EXPECT_EQ(record(), lost);
    RestartUntilLoaded();
    EXPECT_EQ(record(), lost);
    EXPECT_FALSE(Logic().activeGameModel);
    Logic().DealNextGame();
    run->StepSeconds(3.0);
    EXPECT_EQ(record(), lost);
    EXPECT_EQ(std::ranges::count(events.lines, "Game lost {\"parameter_hints\":0}"), 1);
}

TEST_F(WholeGameTest, LeavesAnEmptyTableWheneverItIsForfeited) {
    StartGame("phone", false, GameType::AllFives, 7);
    Random random(7);
    for (int games = 0; games < 40; ++games) {
        SCOPED_TRACE(testing::Message() << "after " << games << " forfeited games");
        for (int steps = random.NextInt(40); steps > 0; --steps) player->PlayStep();
        run->Step(random.NextInt(40));
        if (!Logic().ForfeitGame()) UI().DismissAllViewsImmediately();
        run->StepSeconds(1.5);
        EXPECT_EQ(Logic().ActiveTurnState(), GameLogic::TurnState::None);
        EXPECT_FALSE(UI().IsViewDisplayed());
        EXPECT_FALSE(TablePlayer::PassButton()->IsActiveAndEnabled());
        EXPECT_TRUE(AnimationManager::instance->IsTableStill());
        Logic().DealNextGame();
        if (HasFailure()) return;
    }
}

TEST_F(WholeGameTest, StaysPlayableAfterRandomTouches) {
    StartGame("phone", false, GameType::AllFives, 8);
    Random random(8);
    const auto somewhere = [&](float argFrom, float argTo) {  // fractions of the height
        const auto column = static_cast<float>(random.NextInt(TheScreen().Width()));
        const float row = argFrom + (argTo - argFrom) * static_cast<float>(random.NextInt(100)) / 100.0f;
        return Vec2{column, row * static_cast<float>(TheScreen().Height())};
    };
    const auto inHand = [&] { return somewhere(0.13f, 0.23f); };
    for (int touches = 0; touches < 600; ++touches) {
        SCOPED_TRACE(testing::Message() << "after " << touches << " touches");
        switch (random.NextInt(5)) {
            case 0:
                run->Tap(inHand());
                break;
            case 1:
                run->Drag(inHand(), somewhere(0.0f, 1.0f), 2 + random.NextInt(12));
                break;
            case 2: {  // two fingers, the first of which is lifted last
                const Vec2 first = inHand(), second = somewhere(0.0f, 1.0f);
                run->Down(first);
                run->Step(random.NextInt(3));
                run->Down(second, 1);
                run->Step();
                run->Up(second, 1);
                run->Up(first);
                run->Step(2);
                break;
            }
            default:
                if (Message()) Press(Message()->parts.button1);
                run->StepSeconds(0.7);  // tiles go back to their places
                player->PlayStep();
        }
        if (AnimationManager::instance->IsTableStill()) CheckBoard();
        if (HasFailure()) return;
    }
    EXPECT_GT(Game().GetNumberOfMoves(), 0);
}

// Presses any visible button and the back key, in random order and at random moments.
TEST_F(WholeGameTest, StaysPlayableAfterRandomButtonPresses) {
    StartGame("phone", false, GameType::Draw, 10);
    Random random(10);
    for (int presses = 0; presses < 1000; ++presses) {
        SCOPED_TRACE(testing::Message() << "after " << presses << " presses");
        const std::vector<Button*> buttons = UI().GetUiRoot().GetAllInChildren<Button>();
        const RectNode& button = buttons[static_cast<std::size_t>(random.NextInt(std::ssize(buttons)))]->GetRect();
        run->Tap(UI().GetUiCamera().WorldToScreen(button.WorldPoint({0.5f, 0.5f})).XY());
        run->Step(random.NextInt(40));
        if (random.NextInt(4) == 0) player->PlayStep();
        if (random.NextInt(8) == 0) run->PressBack();
        run->Surface().minimized = false;  // the back key minimizes the game if no screen is open
        if (HasFailure()) return;
    }
    UI().DismissAllViewsImmediately();
    Logic().ForfeitGame();
    Logic().DealNextGame();
    for (int steps = 0; !Game().IsRoundOver(); ++steps) {
        ASSERT_LT(steps, 5000);
        player->PlayStep();
    }
}

TEST_F(WholeGameTest, ShowsAndHidesTheProgressionBarWithThePlayMenu) {
    StartGame("phone", false, GameType::Draw, 1);
    run->StepSeconds(3.0);  // until the tiles are dealt
    TessaronUIManager& ui = *TessaronUIManager::gameInstance;
    ui.ShowPlayMenu();
    EXPECT_GT(ui.ProgressionBar()->GetLowerEdge(), 0.0f);
    ui.DismissAllViewsImmediately();
    EXPECT_EQ(ui.ProgressionBar()->GetLowerEdge(), 0.0f);
}

// The window is resized while the points are flying, or while the popup is open.
TEST_F(WholeGameTest, AnnouncesANewLevelEvenIfTheWindowIsResized) {
    for (const bool isPopupOpen : {true, false}) {
        SCOPED_TRACE(isPopupOpen ? "while the popup is open" : "before the popup opens");
        StartGame("phone", false, GameType::Draw, 9);
        QDZProgressionManager& progression = *QDZProgressionManager::instance;
        progression.SetExpForCurrentPlayerLevel(progression.GetExpThresholdForNextPlayerLevel() - 1);
        while (!Game().IsRoundOver()) player->PlayStep();
        const auto isMomentReached = [&] {
            return isPopupOpen ? UI().IsShowingUI<QDZLevelUpController>() : Logic().IsEndOfRoundSequencePlaying();
        };
        for (int frames = 0; !isMomentReached(); ++frames, run->Step()) ASSERT_LT(frames, 1800);
        run->Surface().size.height -= 100;
        run->StepSeconds(2.0);
        const auto* level = UI().GetShowingUI<QDZLevelUpController>();
        ASSERT_TRUE(level);
        EXPECT_EQ(level->CurrentlyDisplayedElement()->parts.level->Text(),
                  "Level " + std::to_string(progression.PlayerLevel()));
        EXPECT_FALSE(UI().IsShowingUI<RoundResultsController>());
        const auto toggleTitles = [&] {
            player->Press(UI().ProgressionBar()->CurrentlyDisplayedElement()->parts.titleButton);
            run->StepSeconds(0.5);
        };
        toggleTitles();
        EXPECT_TRUE(UI().ProgressionBar()->IsTitlePopupVisible());
        toggleTitles();
        Press(level->CurrentlyDisplayedElement()->parts.done);
        run->StepSeconds(1.0);
        EXPECT_TRUE(UI().IsShowingUI<RoundResultsController>());
    }
}

TEST_F(WholeGameTest, CanBePlayedWhileTheWindowIsResized) {
    for (const char* device : {"tablet", "phone"}) {
        StartGame(device, false, GameType::AllFives, 6);
        Random random(6);
        for (int resizes = 0; resizes < 60; ++resizes) {
            SCOPED_TRACE(testing::Message() << device << " resized " << resizes << " times");
            for (int steps = random.NextInt(10); steps > 0; --steps) player->PlayStep();
            run->Step(random.NextInt(30));
            const int width = 900 + random.NextInt(1200), height = 900 + random.NextInt(1200);
            run->Surface().size = {width, height};
            run->Step(60);
            if (AnimationManager::instance->IsTableStill()) CheckBoard();
            if (HasFailure()) return;
        }
    }
}

TEST_F(WholeGameTest, ContinuesWhereItWasClosed) {
    StartGame("phone", false, GameType::AllFives, 5);
    Random random(5);
    for (int closed = 0; closed < 40; ++closed) {
        SCOPED_TRACE(testing::Message() << "after closing " << closed << " times");
        for (int steps = random.NextInt(12); steps > 0; --steps) player->PlayStep();
        run->Step(random.NextInt(60));
        while (IsBotDrawing()) run->Step();  // otherwise the bot would draw another tile in the first frame
        const bool wasStill = AnimationManager::instance->IsTableStill();
        const Json before = SerializationExtensions::SaveData(GameStateSerializer());
        RestartUntilLoaded();
        const Json after = SerializationExtensions::SaveData(GameStateSerializer());
        ASSERT_EQ(after["GameModel"].Write(), before["GameModel"].Write());
        ASSERT_EQ(after["BoneyardSlots"].Write(), before["BoneyardSlots"].Write());
        if (wasStill && !Game().IsRoundOver()) {
            ASSERT_EQ(after["BoardViewModel"].Write(), before["BoardViewModel"].Write());
        }
        CheckBoard();
        run->StepSeconds(3.0);
    }
}

// The last tile may still be flying, or the end of the round or its results may be visible.
TEST_F(WholeGameTest, CountsARoundOnceWheneverTheWindowIsClosed) {
    const auto counted = [] {
        const TessaronStatistics& statistics = TessaronStatistics::instance;
        return std::tuple(statistics.GetNumberOfRoundsCompletedByGameType(GameType::Draw),
                          QDZProgressionManager::instance->GetTotalPlayerExp());
    };
    std::optional<decltype(counted())> usual;
    for (const int frames : {600, 0, 4, 40, 120}) {
        SCOPED_TRACE(testing::Message() << frames << " frames after the last move");
        StartGame("phone", false, GameType::Draw, 9);
        while (!Game().IsRoundOver()) player->PlayStep();
        run->Step(frames);
        if (!usual) App().SetSavingIsAllowed(false);  // once, as after a power failure
        RestartUntilLoaded();
        if (!usual) usual = counted();
        EXPECT_EQ(counted(), *usual);
        EXPECT_TRUE(UI().IsShowingUI<RoundResultsController>());
        RestartUntilLoaded();
        EXPECT_EQ(counted(), *usual);
    }
}

TEST_F(WholeGameTest, CountsARoundIfForfeitedDuringItsLastMove) {
    StartGame("phone", false, GameType::Draw, 9);
    while (!Game().IsRoundOver()) player->PlayStep();
    const int rounds = TessaronStatistics::instance.GetNumberOfRoundsCompletedByGameType(GameType::Draw);
    Logic().ForfeitGame();
    EXPECT_EQ(TessaronStatistics::instance.GetNumberOfRoundsCompletedByGameType(GameType::Draw), rounds + 1);
    EXPECT_EQ(QDZProgressionManager::instance->GetTotalPlayerExp(), 40u * static_cast<unsigned>(rounds + 1));
}

}  // namespace
}  // namespace Tessaron
