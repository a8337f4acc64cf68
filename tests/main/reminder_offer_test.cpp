#include "game/hud/game_results.h"
#include "game/managers/game_statistics.h"
#include "main/whole_game.h"
#include "platform/phone/reminders.h"
#include "services/notifications/notification_manager.h"

namespace Tessaron {
namespace {

// The offer of reminders, for players who have won ten games of one type.
class ReminderOfferTest : public WholeGameTest {
protected:
    ReminderOfferTest() {
        Set("services", "local");
        Set("remote.roundsPerAd", "0");
    }

    // Plays until the results of the game appear, or a dialog that comes before them.
    void PlayToTheEnd(int argGamesWon) {
        StartGame("phone", false, GameType::Draw, 1);
        for (int games = 0; games < argGamesWon; ++games) {
            TessaronStatistics::instance.UpdateGameWonStatistics({.model = Game()});
        }
        Game().GetHumanPlayer()->totalScore = Game().GetConfig().scoreToWin - 1;
        for (int steps = 0; !UI().IsViewDisplayed() || Logic().IsGameInProgress(); ++steps) {
            ASSERT_LT(steps, 4000);
            player->PlayStep();
        }
        run->StepSeconds(0.6);
    }
};

TEST_F(ReminderOfferTest, AppearsBeforeTheResultsOfTheTenthWin) {
    struct Case {
        int gamesWon;  // before this one, which is won as well
        bool isYes;
        std::size_t reminders;
    };
    for (const Case& row : {Case{9, true, 3}, Case{9, false, 0}, Case{8, false, 0}}) {
        SCOPED_TRACE(testing::Message() << row.gamesWon << " games won, then " << (row.isYes ? "yes" : "no"));
        PlayToTheEnd(row.gamesWon);
        KRTNotificationManager::instance->ClearAllLocalNotifications();
        ASSERT_EQ(Message() != nullptr, row.gamesWon >= 9);
        if (Message()) {
            EXPECT_FALSE(UI().IsShowingUI<GameResultsController>());
            Press(row.isYes ? Message()->parts.button2 : Message()->parts.button1);
            run->StepSeconds(2.0);  // time for the phone's own permission dialog
        }
        EXPECT_FALSE(Message());
        EXPECT_TRUE(UI().IsShowingUI<GameResultsController>());
        EXPECT_EQ(KRTNotificationManager::instance->LocalNotificationsEnabled(), row.isYes);
        EXPECT_EQ(reminders::ReadAll(files::DataDirectory()).size(), row.reminders);
    }
}

}  // namespace
}  // namespace Tessaron
