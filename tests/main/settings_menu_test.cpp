#include "game/hud/hud_controller.h"
#include "main/settings_menu_fixture.h"
#include "screens/header_controller.h"
#include "screens/menus/list_view_controller.h"
#include "screens/sample_support.h"
#include "services/ads/ad_manager.h"

namespace Tessaron {
namespace {

TEST_F(SettingsMenuTest, ChangesSettingsAtOnceAndKeepsThem) {
    TessaronUserSettings& mine = TessaronUserSettings::instance;
    struct Case {
        const char* row;
        bool TessaronUserSettings::*value;
        const char* name;  // in analytics events
    };
    const Case cases[] = {
        {"Sounds", &TessaronUserSettings::areSoundsEnabled, "Sound"},
        {"ScoringAssistance", &TessaronUserSettings::isScoringAssistanceEnabled, "Help me count"},
        {"AutoHints", &TessaronUserSettings::areAutoHintsEnabled, "Hints"},
        {"TileHighlighting", &TessaronUserSettings::isTileHighlightingEnabled, "Show what fits"},
        {"ShowReactions", &TessaronUserSettings::isShowReactionsEnabled, "Reactions"},
        {"Header_VisualStyle", &TessaronUserSettings::isVisualStylesHeaderCollapsed, "Look and feel"},
    };
    Start();
    Open();
    EXPECT_EQ(Rows().size(), 23u);
    for (const Case& row : cases) {
        const bool before = mine.*row.value;
        PressRow(row.row);
        EXPECT_EQ(mine.*row.value, !before) << row.row;
        EXPECT_EQ(events.lines, Selected(row.name));
    }
    Restart();
    Open();
    const bool changed[] = {false, false, false, true, false, true};
    for (std::size_t i = 0; i < std::size(cases); ++i) EXPECT_EQ(mine.*cases[i].value, changed[i]) << cases[i].row;
    EXPECT_FALSE(mine.isPreferencesHeaderCollapsed);
    PressRow("ScoringAssistance");
    EXPECT_TRUE(mine.isScoringAssistanceEnabled);
    EXPECT_TRUE(events.lines.empty()) << "an event is only logged for switching it off";
}

TEST_F(SettingsMenuTest, KeepsChangesEvenIfTheGameIsKilled) {
    Start();
    Open();
    PressRow("Sounds");
    run->PressBack();
    App().SetSavingIsAllowed(false);  // as if it were killed
    Restart();
    EXPECT_FALSE(TessaronUserSettings::instance.areSoundsEnabled);
}

TEST_F(SettingsMenuTest, MutesAdsTogetherWithSounds) {
    struct Ads : KRTAdManager {
        void SetAdAudioEnabled(bool argIsEnabled) override { calls += argIsEnabled ? "aloud " : "silent "; }
        std::string calls;
    };
    Start();
    const Ads& ads = TheStage().Root().AddChild("ads").Add<Ads>();
    Open();
    PressRow("Sounds");
    PressRow("Sounds");
    EXPECT_EQ(ads.calls, "silent aloud ");
}

TEST_F(SettingsMenuTest, TogglesTheScoresOfAChosenTileAtOnce) {
    StartGame("phone", false, GameType::AllFives, 1);
    while (Logic().ActiveTurnState() != GameLogic::TurnState::PlayerActiveTurn || !player->ChooseMove())
        player->PlayStep();
    run->Tap(TablePlayer::OnScreen(TablePlayer::View(*player->ChooseMove()).GetNode().Position()));
    const auto numbers = [] {
        return std::ranges::count_if(TessaronUIManager::gameInstance->Hud()->GetScoringAssistanceTexts(),
                                     [](const auto& argText) { return argText->GetTextCanvasGroupAlpha() > 0.0f; });
    };
    const auto shown = numbers();
    EXPECT_GT(shown, 0);
    Open();
    PressRow("ScoringAssistance");
    EXPECT_EQ(numbers(), 0);
    PressRow("ScoringAssistance");
    EXPECT_EQ(numbers(), shown);
    Logic().ForfeitGame();
    PressRow("ScoringAssistance");
    PressRow("ScoringAssistance");
    EXPECT_EQ(numbers(), 0);
}

TEST_F(SettingsMenuTest, SetsTheWinningScoreOfTheNextGame) {
    TessaronUserSettings& mine = TessaronUserSettings::instance;
    StartGame("phone", false, GameType::AllFives, 1);
    mine.scoreToWinAllFives = 125;  // not one of the options
    Open();
    PressRow("AllFivesWinningScore", 0.95f);
    EXPECT_EQ(mine.scoreToWinAllFives, 125) << "the menu shows 150, so choosing 150 changes nothing";
    PressRow("AllFivesWinningScore", 0.8f);
    EXPECT_EQ(mine.scoreToWinAllFives, 100);
    EXPECT_EQ(events.lines,
              std::vector<std::string>(
                  {"SettingSelected {\"parameter_settingselection\":\"All Fives\",\"setting_endscoreallfives\":100}"}));
    ASSERT_NE(Message(), nullptr) << "a message says that the current game keeps its score";
    Press(Message()->parts.button1);
    PressRow("DrawWinningScore", 0.95f);
    EXPECT_EQ(mine.scoreToWinDraw, 150);
    EXPECT_EQ(Message(), nullptr) << "the current game has the other type";
    IGameLogic::instance->ForfeitGame();
    PressRow("AllFivesWinningScore", 0.95f);
    EXPECT_EQ(mine.scoreToWinAllFives, 150);
    EXPECT_EQ(Message(), nullptr) << "no game is in progress";
}

TEST_F(SettingsMenuTest, MirrorsTheTableForLeftHandedPlayers) {
    Start();
    Open();
    const RectNode& gear = UI().Header()->GetButton(QDZHeaderElements::Left)->GetRect();
    const float before = gear.WorldPoint({0.5f, 0.5f}).x;
    PressRow("RightHanded");
    EXPECT_EQ(TessaronUserSettings::instance.handednessPreference, KRTHandedness::Left);
    EXPECT_NEAR(gear.WorldPoint({0.5f, 0.5f}).x, -before, 0.01f);

    Player& opponent = *Game().GetAIPlayers().front();
    Logic().DrawRandomTileFromBoneyard(opponent);
    const Node& drawn = GameView::instance->GetTileViewForModel(*opponent.hand.GetTiles().back())->GetNode();
    EXPECT_LT(drawn.Position().x, 0.0f) << "it comes from the boneyard counter, which is now at the left";
}

TEST_F(SettingsMenuTest, SetsAndKeepsTheOrientationOfATablet) {
    Start("tablet");
    Open();
    EXPECT_EQ(Rows().size(), 24u);
    PressRow("Orientation", 0.7f);
    EXPECT_TRUE(KRTAppScreenManager::instance->IsLandscape());
    EXPECT_EQ(events.lines, Selected("Screen Landscape"));
    PressRow("Orientation", 0.5f);
    EXPECT_TRUE(KRTAppScreenManager::instance->IsPortrait());

    run->Surface().size = {2048, 1100};  // the window is resized
    run->StepSeconds(0.5);
    PressRow("Orientation", 0.9f);
    EXPECT_TRUE(KRTAppScreenManager::instance->IsLandscape()) << "the last option rotates the screen with the device";
    PressRow("Orientation", 0.5f);
    EXPECT_TRUE(KRTAppScreenManager::instance->IsPortrait());
    Restart();
    EXPECT_EQ(TessaronUserSettings::instance.screenOrientationLock,
              KRTAppScreenManager::ScreenOrientationLock::Portrait);
}

// Pages open in a browser, which is disabled in tests. The events show which rows have an effect.
TEST_F(SettingsMenuTest, OpensOnlyAvailablePages) {
    Start();
    Open();
    EXPECT_TRUE(UI().SettingsMenu()->GetAllListViewEntriesForID("LikeUsOnFacebook").empty());
    PressRow("Copyright");
    EXPECT_TRUE(events.lines.empty()) << "it only shows the version";
    PressRow("BasicRules");
    EXPECT_EQ(events.lines, Selected("The rules in brief"));
    PressRow("MoreGames");
    EXPECT_EQ(events.lines.size(), 2u);
    Set("links.socialPage", "https://example.com");
    Restart();
    Open();
    PressRow("LikeUsOnFacebook");
    EXPECT_EQ(events.lines.size(), 1u);

    TheSettings().Set("device.keepsNoActivities", "true");
    PressRow("CustomerSupport");
    TheSettings().Set("device.keepsNoActivities", "false");
    EXPECT_NE(Message(), nullptr) << "this phone would close the page at once";
}

TEST_F(SettingsMenuTest, LeadsToAnAnswerFromSupport) {
    Start();
    const SampleSupport support(true);
    TheStage().Root().AddChild("support").Add<KRTCustomerServiceManager>();
    Open();
    const auto badges = [] {
        return UI().Header()->GetButton(QDZHeaderElements::Left)->GetNode().GetAllInChildren<KRTBadge>(true).size() +
               Shown().GetNode().GetAllInChildren<KRTBadge>(true).size();
    };
    EXPECT_EQ(badges(), 2u) << "on the settings button and on the row";
    EXPECT_LT(Shown().parts.scrollRect->VerticalPosition(), 0.5f) << "the row is visible";
    PressRow("CustomerSupport");
    PressRow("Terminology");
    EXPECT_EQ(support.state->opened, "talk 3805 ");

    support.state->hasAnswered = false;
    UI().DismissSettingsMenu();
    run->StepSeconds(0.5);
    Open();
    EXPECT_EQ(badges(), 0u);
    PressRow("CustomerSupport");
    EXPECT_EQ(support.state->opened, "talk 3805 questions ");
}

}  // namespace
}  // namespace Tessaron
