#include "screens/results_screen.h"
#include "screens/screen_fixture.h"

namespace QDZ {
namespace {

class ResultsScreenTest : public ScreenTest {
protected:
    void Open() {
        Begin();
        const auto format = [](float value) { return std::to_string(static_cast<int>(value)); };
        results = ui->ShowResultsScreen();
        results->InsertTableEntries(
            {"You", "Best", {{"Score", QDZResultsTweenedValue{150.0f, format}, "90"}, {"Rounds", "4", "3"}}});
        run->Step();
    }
    // Returns the visible texts, row by row.
    std::string Table() const {
        std::string all;
        for (const auto& row : results->CurrentlyDisplayedElement()->parts.resultRows) {
            for (const Label* cell : row->GetNode().GetAllInChildren<Label>()) all += cell->Text() + " ";
        }
        return all;
    }

    QDZResultsController* results = nullptr;
};

TEST_F(ResultsScreenTest, CountsUpToItsValues) {
    Open();
    EXPECT_EQ(Table(), "Score 0 90 Rounds 4 3 ");
    run->StepSeconds(2.0);
    EXPECT_EQ(Table(), "Score 150 90 Rounds 4 3 ");
}

TEST_F(ResultsScreenTest, MarksResultsWithAStarOrTheirRank) {
    Begin();
    results = ui->ShowResultsScreen();
    results->InsertTableEntries(
        {"You", "Best", {{"Score", "9", "9", true, 1}, {"Rounds", "4", "3", false, 12}, {"Draws", "1", "0"}}});
    Settle();
    std::string marks;
    for (const auto& row : results->CurrentlyDisplayedElement()->parts.resultRows) {
        const auto shows = [&](const char* argName) { return row->GetNode().Find(argName)->IsActive(); };
        marks += shows("title/star") ? "star " : shows("title/rank") ? "rank " : "- ";
    }
    EXPECT_EQ(marks, "star rank - - - ");
    const Node& star = *results->CurrentlyDisplayedElement()->parts.resultRows.front()->GetNode().Find("title/star");
    run->StepSeconds(1.5);
    const float turned = star.LocalEuler().z;
    run->StepSeconds(0.5);
    EXPECT_NE(star.LocalEuler().z, turned);
}

TEST_F(ResultsScreenTest, ShowsItsFinalValuesIfClosedWhileCounting) {
    Open();
    run->StepSeconds(1.0);
    ui->DismissResultsScreen();
    Settle();
    ui->ShowResultsScreen();
    run->Step();
    EXPECT_EQ(Table(), "Score 150 90 Rounds 4 3 ");
}

TEST_F(ResultsScreenTest, LeavesClosingToItsButtonCallbacks) {
    Open();
    std::string pressed;
    results->SetupButtonOne("Close", [&] { pressed += "one "; });
    results->SetupButtonTwo("Next", [&] { pressed += "two "; });
    Settle();
    const QDZResultsElements::Parts& parts = results->CurrentlyDisplayedElement()->parts;
    EXPECT_FALSE(parts.leaderboardButton->IsActiveAndEnabled()) << "it has no callback yet";
    results->SetupLeaderboardButton("Best players", [&] { pressed += "leaderboard "; });
    run->Step();
    Tap(parts.leaderboardButton);
    Tap(parts.buttonTwo);
    run->PressBack();
    run->Tap({20, 20});
    EXPECT_EQ(pressed, "leaderboard two one ");
    EXPECT_TRUE(ui->IsViewDisplayed(results));
}

}  // namespace
}  // namespace QDZ
