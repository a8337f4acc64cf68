#include "platform/draw/image.h"
#include "screens/menus/list_view_controller.h"
#include "screens/message_box_controller.h"
#include "screens/sample_data_rights.h"
#include "screens/screen_fixture.h"
#include "support/expected_log.h"

namespace QDZ {
namespace {

using Menu = QDZListViewController;

// A short settings menu. Its values are members of this fixture.
class MenuTest : public ScreenTest {
protected:
    ~MenuTest() override {
        SampleUIManager::settings = SampleUIManager::statistics = {};
    }  // their callbacks use members of this fixture
    void Open(const std::string& argDevice = "phone", bool argLandscape = false) {
        SampleUIManager::settings = MakeEntries();
        SampleUIManager::statistics = {
            ListEntry<QDZListViewEntryModelStat>("Wins", "Wins", [this](const Culture&) { return value; })};
        Begin(argDevice, argLandscape);
        ui->ShowSettingsMenu();
        Settle();
    }

    QDZListViewEntries MakeEntries() {
        const auto note = [this](std::string what) { return [this, what] { told += what + " "; }; };
        auto resting = ListEntry<QDZListViewEntryModelLink>("Resting", "Resting", note("rested"));
        resting->isAvailable = [] { return false; };
        auto link = ListEntry<QDZListViewEntryModelLink>("Link", "Link", note("pressed"));
        link->onLongPressed = note("held");
        return {
            link,
            resting,
            ListEntry<QDZListViewEntryModelHeader>(
                "Header", "Header", false, [this](bool isFolded) { told += isFolded ? "folded " : "unfolded "; }),
            ListEntry<QDZListViewEntryModelToggle>(
                "Toggle", "Toggle", [this] { return isOn; },
                [this](bool isNowOn) {
                    isOn = isNowOn;
                    told += isOn ? "on " : "off ";
                }),
            ListEntry<QDZListViewEntryModelToggleGroup>(
                "Choice", "Choice", std::vector<std::string>{"1", "2", "3"}, [this] { return chosen; },
                [this](int option) {
                    chosen = option;
                    told += std::to_string(option) + " ";
                }),
            ListEntry<QDZListViewEntryModelHeader>("Last", "Last", true),
            ListEntry<QDZListViewEntryModelLink>("Hidden", "Hidden"),
        };
    }

    QDZListViewEntryBase& Row(const char* argID) const {
        const auto rows = ui->SettingsMenu()->GetAllListViewEntriesForID(argID);
        const auto shown = std::ranges::find_if(rows, [](const auto* row) { return row->GetNode().IsActive(); });
        return **shown;
    }
    // Taps near the lower edge of a row, because all of it reacts to touches.
    void TapRow(const char* argID, float argAcross = 0.1f) {
        run->Tap(PixelsOf(Row(argID).GetRect(), {argAcross, 0.05f}));
        run->Step();
    }
    const QDZListViewElements& Shown() const { return *ui->SettingsMenu()->CurrentlyDisplayedElement(); }

    std::string told, value = "0";
    bool isOn = false;
    int chosen = 1;
};

TEST_F(MenuTest, ReportsEachChangeOnce) {
    struct Case {
        const char* row;
        float across;  // where the row is touched, from 0 (left) to 1 (right)
        const char* told;
    };
    Open();
    for (const Case& row : {Case{"Link", 0.5f, "pressed "}, Case{"Resting", 0.5f, ""}, Case{"Toggle", 0.1f, "on "},
                            Case{"Toggle", 0.95f, "off "}, Case{"Choice", 0.95f, "2 "}, Case{"Choice", 0.95f, ""},
                            Case{"Choice", 0.2f, ""}}) {
        told.clear();
        TapRow(row.row, row.across);
        EXPECT_EQ(told, row.told) << row.row << " at " << row.across;
    }
}

TEST_F(MenuTest, GivesAllOptionsTheSameWidthAndTextSize) {
    SampleUIManager::settings = {ListEntry<QDZListViewEntryModelToggleGroup>(
        "Words", "Words", std::vector<std::string>{"Long", "Extraordinarily", "Auto"}, [] { return 0; }, nullptr)};
    Begin();
    ui->ShowSettingsMenu();
    Settle();
    const auto* options = Shown().GetNode().GetInChildren<KRTToggleGroup>();
    const auto option = [&](int argIndex) { return options->GetToggleAtIndex(argIndex); };
    for (int i = 0; i < 3; ++i) {
        const Label& label = *option(i)->GetLabel();
        EXPECT_FLOAT_EQ(option(i)->GetRect().Size().x, option(0)->GetRect().Size().x) << i;
        EXPECT_FLOAT_EQ(label.LargestSize(), option(0)->GetLabel()->LargestSize()) << i;
        EXPECT_LE(label.PreferredWidth(), label.GetRect().Size().x) << i;
    }
}

TEST_F(MenuTest, CollapsesASectionOnceIfItsHeaderIsPressedTwice) {
    Open();
    const float last = PixelsOf(Row("Last").GetRect()).y;
    TapRow("Header");
    TapRow("Header");
    Settle();
    EXPECT_EQ(told, "folded ");
    EXPECT_GT(PixelsOf(Row("Last").GetRect()).y, last) << "the following rows move up";
    told.clear();
    TapRow("Header");
    Settle();
    EXPECT_EQ(told, "unfolded ");
    EXPECT_FLOAT_EQ(PixelsOf(Row("Last").GetRect()).y, last);

    // This section is collapsed from the start. Hiding a row moves the following rows up.
    const auto& header = dynamic_cast<QDZListViewEntryViewHeader&>(Row("Last"));
    EXPECT_FLOAT_EQ(header.Container()->GetRect().Size().y, 0.0f);
    ui->SettingsMenu()->ToggleEntrySetting("Toggle", false);
    EXPECT_GT(PixelsOf(Row("Last").GetRect()).y, last);
}

TEST_F(MenuTest, CollapsesSectionsForItsOwnerInAnyLayout) {
    for (const bool isLandscape : {false, true}) {
        Open("phone", isLandscape);
        told.clear();
        const auto isCollapsed = [this](const char* argID) {
            return dynamic_cast<QDZListViewEntryViewHeader&>(Row(argID)).Container()->IsCollapsed();
        };
        ui->SettingsMenu()->ToggleHeaderCollapseState("Header", true);
        Settle();
        EXPECT_TRUE(isCollapsed("Header"));
        ui->SettingsMenu()->ExpandAllHeaders();
        Settle();
        EXPECT_FALSE(isCollapsed("Header") || isCollapsed("Last"));
        EXPECT_EQ(told, "folded unfolded ");
    }
}

TEST_F(MenuTest, KeepsItsStateWhenTheScreenIsRotated) {
    Open("tablet");
    TapRow("Toggle");
    TapRow("Header");
    isOn = false;  // changed outside of the menu
    Turn(ScreenOrientation::LandscapeLeft);
    Settle();
    EXPECT_TRUE(dynamic_cast<QDZListViewEntryViewHeader&>(Row("Header")).Container()->IsCollapsed());
    ui->DismissSettingsMenu();
    Settle();
    ui->ShowSettingsMenu();
    Settle();
    told.clear();
    TapRow("Header");
    Settle();
    TapRow("Toggle");
    EXPECT_EQ(told, "unfolded on ") << "the toggle shows the current value";
}

TEST_F(MenuTest, DimsTheTableUnlessItCoversIt) {
    Open();
    const auto isDark = [&] { return ui->SharedBackgroundDimmer()->IsVisible(); };
    EXPECT_FALSE(isDark()) << "the menu covers the screen";
    Turn(ScreenOrientation::LandscapeLeft);
    Settle();
    EXPECT_TRUE(isDark());
    Turn(ScreenOrientation::Portrait);
    Settle();
    EXPECT_FALSE(isDark());
}

TEST_F(MenuTest, ScrollsToAnEntry) {
    Begin();
    QDZListViewEntries entries;
    for (int i = 0; i < 40; ++i) entries.push_back(ListEntry<QDZListViewEntryModelLink>(std::to_string(i), "Link"));
    const auto menu = ui->CreateAndShowListView("Links", entries, nullptr);
    Settle();
    QDZListViewElements& shown = *menu->CurrentlyDisplayedElement();
    shown.FocusOnEntry(*entries[20], 0.0f, true);
    Settle();
    const auto upperEdge = [&](const RectNode& argRect) { return PixelsOf(argRect, {0.5f, 1.0f}).y; };
    EXPECT_NEAR(upperEdge(shown.EntryViews()[20]->GetRect()), upperEdge(shown.parts.scrollRect->Viewport()), 0.5f);
}

TEST_F(MenuTest, SkipsRowsWithoutATemplate) {
    class Odd : public QDZListViewEntryModelLink {
        using QDZListViewEntryModelLink::QDZListViewEntryModelLink;
        const std::type_info& ViewType() const override { return typeid(int); }
    };
    SampleUIManager::settings = {};
    Begin();
    for (int layouts = 0; layouts < 2; ++layouts) expected_log::Expect("Could not find prefab that matches type i.");
    const Ref<Menu> menu = ui->CreateAndShowListView(
        "Odd", {ListEntry<Odd>("Odd", "Odd"), ListEntry<QDZListViewEntryModelLink>("Next", "Next")}, nullptr, {}, true);
    EXPECT_EQ(menu->GetAllListViewEntriesForID("Next").size(), menu->GetInstancedLayouts().size());
    EXPECT_TRUE(menu->GetAllListViewEntriesForID("Odd").empty());
    int models = 0;
    menu->ForEachEntryModel([&](QDZListViewEntryModelBase& argModel) { models += argModel.ID == "Next" ? 1 : 0; });
    EXPECT_EQ(models, 1) << "the layouts share their entries";
    ui->DismissView(menu);
    Settle();
    EXPECT_FALSE(menu) << "the menu is destroyed when it is closed";
}

TEST_F(MenuTest, UsesTheRoomOfAHiddenBanner) {
    Open();
    const float before = PixelsOf(Row("Link").GetRect()).y;
    Shown().parts.bannerAd->Hide(true);
    run->Step();
    EXPECT_NEAR(PixelsOf(Row("Link").GetRect()).y - before, 284.0f * ui->GetCanvasScaleFactor().y, 1.0f);
}

// On phones menus are stacked on each other, on tablets only one is visible.
TEST_F(MenuTest, ReturnsToTheMenuFromWhichItWasOpened) {
    for (const char* device : {"phone", "tablet"}) {
        Open(device);
        const bool isTablet = std::string(device) == "tablet";
        ui->ShowStatisticsMenu();
        Settle();
        EXPECT_EQ(ui->IsViewDisplayed(ui->SettingsMenu()), !isTablet);
        run->PressBack();
        Settle();
        EXPECT_EQ(ui->GetTopDisplayedView(), ui->SettingsMenu()) << device;

        ui->ShowLegalSettings();
        Settle();
        EXPECT_EQ(ui->GetShowingUI<Menu>() == ui->SettingsMenu(), !isTablet);
        run->Tap({4.0f, 400.0f});  // beside the panel
        Settle();
        EXPECT_EQ(ui->GetTopDisplayedView() == ui->SettingsMenu(), isTablet) << device;
    }
}

TEST_F(MenuTest, OffersTheDataRightsOfThePlayersLaw) {
    struct Case {
        UserDataRightsDesignation law;
        const char* wanted;  // the requests after pressing each row
    };
    for (const Case& row :
         {Case{UserDataRightsDesignation::None, ""}, Case{UserDataRightsDesignation::GDPR, "copy delete revoke "},
          Case{UserDataRightsDesignation::CCPA, "copy delete choose "}}) {
        Open("tablet");
        auto& rights = TheStage().Root().AddChild("rights").Add<SampleDataRights>(row.law);
        ui->ShowLegalSettings();
        Settle();
        const auto press = [&](std::size_t argRow) {
            const auto& rows = ui->GetShowingUI<Menu>()->CurrentlyDisplayedElement()->EntryViews();
            if (argRow >= rows.size()) return false;
            run->Tap(PixelsOf(rows[argRow]->GetRect()));
            Settle();
            return true;
        };
        EXPECT_EQ(press(2), row.law != UserDataRightsDesignation::None);
        if (row.law == UserDataRightsDesignation::None) continue;
        for (std::size_t i = 0; press(i); ++i) {
        }
        EXPECT_EQ(rights.wanted, row.wanted);

        rights.designation = UserDataRightsDesignation::None;  // changes while the menu is open
        run->PressBack();
        Settle();
        EXPECT_EQ(ui->GetShowingUI<Menu>()->CurrentlyDisplayedElement()->EntryViews().size(), 2u);
    }
}

TEST_F(MenuTest, ResetsStatisticsOnlyAfterConfirmation) {
    Open();
    ui->ShowStatisticsMenu();
    Settle();
    const auto& parts = ui->StatisticsMenu()->CurrentlyDisplayedElement()->parts;
    const auto answer = [&](bool isSure) {
        Tap(parts.resetButton);
        Settle();
        const auto& box = ui->GetShowingUI<QDZMessageBoxController>()->CurrentlyDisplayedElement()->parts;
        value = "none";
        Tap(isSure ? box.button1 : box.button2);
        Settle();
        return static_cast<SampleUIManager*>(ui)->timesReset;
    };
    EXPECT_EQ(answer(false), 0);
    EXPECT_EQ(answer(true), 1);
    EXPECT_EQ(ui->StatisticsMenu()
                  ->GetAllListViewEntriesForID("Wins")
                  .front()
                  ->GetNode()
                  .Find("content/value")
                  ->Get<Label>()
                  ->Text(),
              "none");
}

}  // namespace
}  // namespace QDZ
