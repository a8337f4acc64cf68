#include "screens/log_viewer.h"
#include "screens/screen_fixture.h"

namespace QDZ {
namespace {

class LogViewerTest : public ScreenTest {
protected:
    void Open(std::vector<std::string> argStatements) {
        Begin();
        viewer = ui->InstantiateMultiLayoutUI(kLogViewTemplate);
        ui->ShowView(viewer);
        viewer->SetStatements(std::move(argStatements));
        Settle();
    }
    const QDZLogViewElements::Parts& Parts() const { return viewer->CurrentlyDisplayedElement()->parts; }
    std::vector<QDZLogViewEntry*> Entries() const { return Parts().logViewLayout->GetAllInChildren<QDZLogViewEntry>(); }
    std::string Listed() const {
        std::string all;
        for (const QDZLogViewEntry* entry : Entries()) all += entry->Text() + " ";
        return all;
    }
    void SearchFor(const std::string& argText) {
        Parts().searchInputField->SetText(argText);
        Tap(Parts().searchButton);
    }

    Ref<QDZLogViewController> viewer;
};

TEST_F(LogViewerTest, ListsTheSearchResultsUntilItIsCleared) {
    Open({"Older", "old", "new"});
    EXPECT_EQ(Listed(), "new old Older ");
    SearchFor("OLD");
    EXPECT_EQ(Listed(), "old Older ");
    SearchFor("unheard");
    EXPECT_EQ(Listed(), "");
    SearchFor("");
    EXPECT_EQ(Listed(), "new old Older ");
    Tap(Parts().clearButton);
    EXPECT_EQ(Listed(), "");
    SearchFor("");
    EXPECT_EQ(Listed(), "") << "cleared statements do not come back";
}

TEST_F(LogViewerTest, ExpandsALongStatementWhenTapped) {
    std::string story;
    for (int i = 0; i < 200; ++i) story += "and it goes on ";
    Open({"short", story});
    const RectNode& entry = Entries().front()->GetRect();
    EXPECT_FLOAT_EQ(entry.Size().y, QDZLogViewEntry::COLLAPSED_TEXT_HEIGHT);
    EXPECT_LT(Entries().back()->GetRect().Size().y, 200.0f);
    for (const bool isExpanded : {true, false}) {
        run->Tap(PixelsOf(entry, {0.5f, 0.99f}));
        Settle();
        EXPECT_EQ(entry.Size().y > QDZLogViewEntry::COLLAPSED_TEXT_HEIGHT, isExpanded);
    }
}

TEST_F(LogViewerTest, CreatesAnEmailWithTheNewestStatementsFirst) {
    const std::string event = "Treasure Data event " + std::string(100, 'x');
    Open({"a & b", event + "(td_session_event 7(more", event});
    const std::string begin = "mailto:?subject=&body=%28Sorted%20by%20newest%20first%29%3A%0A%0A";
    const std::string eventBegin = "Treasure%20Data%20event%20";
    EXPECT_EQ(viewer->GetMailAddress(), begin + eventBegin + std::string(80, 'x') + "...%0A%0A" + eventBegin +
                                            std::string(57, 'x') + "...%20%28td_session_event%207...%0A%0A" +
                                            "a%20%26%20b%0A%0A");
}

}  // namespace
}  // namespace QDZ
