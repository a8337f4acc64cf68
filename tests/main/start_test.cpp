#include "app/app_session_info.h"
#include "app/device.h"
#include "app/player_prefs.h"
#include "game/flow/game_logic.h"
#include "game/managers/avatar_manager.h"
#include "game/managers/game_audio_manager.h"
#include "game/managers/user_settings.h"
#include "main/game_fixture.h"
#include "meta/leagues/leagues_manager.h"
#include "platform/device/bridge.h"
#include "platform/files/asset_folder.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "platform/program/program.h"
#include "screens/loading_screen_controller.h"
#include "screens/toolbar_controller.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"

namespace Tessaron {
namespace {

std::string SavedState() {
    KRTPlayerPrefs store(KRTUtil::GetPersistentDataPath());
    store.LoadPrefs();
    return store.Serialize();
}

TEST_F(GameTest, RestoresSettingsAfterARestart) {
    Start();
    Restart();  // the second start still changes the save: it counts the day and shows another hint
    Restart();
    TessaronUserSettings& settings = TessaronUserSettings::instance;
    const auto makesSounds = [] {
        return TessaronAudioManager::gameInstance->AudioHooks().tessaronPassButtonSound.Play() != nullptr;
    };
    const auto isMirrored = [] {
        const QDZToolbarElements& bar = *UI().Toolbar()->CurrentlyDisplayedElement();
        return bar.GetButton(QDZToolbarButtonSlot::FarLeft)->GetNode().Position().x >
               bar.GetButton(QDZToolbarButtonSlot::FarRight)->GetNode().Position().x;
    };
    EXPECT_TRUE(makesSounds());
    EXPECT_FALSE(isMirrored());
    EXPECT_EQ(settings.GetScoreToWinForGameType(GameType::AllFives), 150);
    settings.areSoundsEnabled = false;
    settings.handednessPreference = KRTHandedness::Left;
    settings.gameType = GameType::Draw;
    settings.scoreToWinDraw = 125;  // not one of the options, but still used
    settings.isRulesHeaderCollapsed = true;
    TessaronAvatarManager::instance->SetUsersCurrentName("Ada");
    EXPECT_EQ(QDZLeaguesManager::instance->GetHumanPlayerParticipantData()->name, "Ada");
    App().SaveApplicationState(true, false, true);
    const std::string saved = SavedState();

    Restart();
    EXPECT_FALSE(makesSounds());
    EXPECT_EQ(settings.handednessPreference, KRTHandedness::Left);
    EXPECT_TRUE(isMirrored());
    EXPECT_EQ(settings.GetScoreToWinForGameType(settings.gameType), 125);
    EXPECT_TRUE(settings.isRulesHeaderCollapsed);
    App().SaveApplicationState(true, false, true);
    const auto withoutTimes = [](std::string argText) {
        const std::size_t at = argText.find("GameLastRanTime");
        return argText.erase(at, argText.find(" ; ", at) - at);
    };
    EXPECT_EQ(withoutTimes(SavedState()), withoutTimes(saved));
}

TEST_F(GameTest, StartsDespiteAFailureAtTheEndOfTheFirstUpdate) {
    Start();
    run->Restart();
    OpenGame();
    while (!TessaronAppManager::gameInstance) run->Step();
    App().steps.firstUpdate.push_back({"delicate", [fails = true]() mutable {
                                           if (std::exchange(fails, false)) throw std::runtime_error("deliberate");
                                       }});
    expected_log::Expect("There was an exception in DoFirstUpdate: delicate");
    run->StepSeconds(5.0);
    EXPECT_TRUE(App().FirstUpdatePerformed());
    GameLogic::instance->DealNextGame();
    run->StepSeconds(5.0);
    EXPECT_EQ(GameLogic::instance->ActiveTurnState(), GameLogic::TurnState::PlayerActiveTurn);
}

TEST_F(GameTest, ReplacesInvalidSettingsWithDefaults) {
    Start();
    TessaronUserSettings& settings = TessaronUserSettings::instance;
    settings.gameType = static_cast<GameType>(9);
    settings.numberOfPlayers = static_cast<PlayerCount>(1'000'000'000);
    settings.screenOrientationLock = static_cast<KRTAppScreenManager::ScreenOrientationLock>(-1);
    App().SaveApplicationState(true, false, true);
    App().SetSavingIsAllowed(false);
    for (const char* line : {"GameType cannot be 9", "NumberOfPlayers cannot be 1000000000", "OrientationLock"}) {
        expected_log::Expect(line);
    }
    Restart();
    EXPECT_EQ(settings.gameType, GameType::AllFives);
    EXPECT_EQ(settings.numberOfPlayers, PlayerCount::Two);
    GameLogic::instance->DealNextGame();
    run->StepSeconds(1.0);
    EXPECT_TRUE(GameLogic::instance->IsGameInProgress());
}

TEST_F(GameTest, StartsEvenIfCallsToThePhoneFail) {
    const char* calls[] = {"EnginePlayer.currentActivity",   "Build$VERSION.SDK_INT",
                           "KRTUtils.IsSoftNavigationBar",   "KRTUtils.GetUserCountryCode",
                           "KRTLaunchActivity.GetLaunchURL", "KRTUtils.RequestDeviceAdvertisingId"};
    for (const char* call : calls) Set(std::string("fail.") + call, "deliberate");
    expected_log::IgnoreAll();
    Start();
    Restart();
    EXPECT_FALSE(KRTAppSessionInfo::instance.IsFreshInstall()) << "the first start has been saved";
}

TEST(ShippedSettings, HaveOnlyKnownNamesEvenInExamples) {
    std::string text;
    ASSERT_TRUE(files::Read(Resources().Find("config/settings"), text));
    for (std::size_t at = 0; (at = text.find("\n#", at)) != std::string::npos; ++at) {
        if (text[at + 2] != ' ') text.erase(at + 1, 1);
    }
    Settings settings;
    settings.Read(text);
    EXPECT_TRUE(settings.Has("device.insetTop"));
    settings.WarnOfUnknownNames();
}

TEST_F(GameTest, KeepsPhonesInPortraitAndLetsTabletsRotate) {
    Start("phone", true);
    EXPECT_EQ(TheScreen().Orientation(), ScreenOrientation::Portrait);
    Start("tablet", true);
    EXPECT_EQ(TheScreen().Orientation(), ScreenOrientation::LandscapeLeft);
    TessaronUserSettings::instance.screenOrientationLock = KRTAppScreenManager::ScreenOrientationLock::Portrait;
    App().LockOrientationAsNeeded();
    run->Step(2);
    EXPECT_EQ(TheScreen().Orientation(), ScreenOrientation::Portrait);
}

TEST_F(GameTest, KeepsTheSizeOfAWindowResizedWhileLoading) {
    run.emplace("phone");
    OpenGame();
    constexpr engine::Surface::Size kResized{1920, 1050};
    run->Surface().size = kResized;
    run->StepSeconds(5.0);
    ASSERT_TRUE(App().FirstUpdatePerformed());
    EXPECT_EQ(run->Surface().PixelSize(), kResized);
    EXPECT_EQ(TheScreen().Width(), kResized.width);
}

TEST_F(GameTest, LowersTheFrameRateWhenIdle) {
    Start();
    run->StepSeconds(3.0);
    EXPECT_EQ(TheProgram().TargetFrameRate(), 30);
    run->Down({500.0f, 900.0f});
    run->Step();
    EXPECT_EQ(TheProgram().TargetFrameRate(), 60);

    run->Restart();
    OpenGame();
    while (QDZLoadingScreenController::IsLoadingScreenVisible()) run->Step();
    EXPECT_EQ(TheProgram().TargetFrameRate(), 60) << "the loading screen is still fading";
}

TEST_F(GameTest, MovesToTheBackgroundIfNoScreenHandlesTheBackKey) {
    Start();
    const auto calls = std::make_shared<int>(0);
    bridge::CurrentActivity()->On("moveTaskToBack", [calls](const BridgeArguments&) {
        ++*calls;
        return BridgeValue(true);
    });
    run->PressBack();
    EXPECT_EQ(*calls, 1);
    UI().ShowMessageBox({.bodyText = "Anything", .button1Text = "OK"});
    run->StepSeconds(0.6);
    run->PressBack();
    EXPECT_EQ(*calls, 1);
}

TEST_F(GameTest, AsksForNewTermsUntilTheyAreAccepted) {
    Start();
    EXPECT_FALSE(Message());
    Restart();
    EXPECT_FALSE(Message());

    Set("remote.TermsOfServiceUpdatePromptVersion", "2");
    Set("remote.TermsOfServiceUpdatePromptMainText", "{1}, {3}, {0 and }");  // malformed, as remote values can be
    Restart();
    ASSERT_TRUE(Message());
    run->PressBack();
    Restart();
    ASSERT_TRUE(Message()) << "the back key does not accept the terms";
    EXPECT_EQ(Message()->textLinkActions.size(), 2u);
    Press(Message()->parts.button1);
    EXPECT_FALSE(Message());
    Restart();
    EXPECT_FALSE(Message());
}

TEST_F(GameTest, AsksNewPlayersOnlyAboutLaterTerms) {
    Set("remote.TermsOfServiceUpdatePromptVersion", "2");
    Start();
    EXPECT_FALSE(Message());
    Restart();
    EXPECT_FALSE(Message());
    Set("remote.TermsOfServiceUpdatePromptVersion", "3");
    Restart();
    EXPECT_TRUE(Message());
    Set("remote.TermsOfServiceUpdatePromptVersion", "CCPA_2020");
    Restart();
    EXPECT_FALSE(Message()) << "no player is asked about these";
}

TEST_F(GameTest, AnnouncesANewVersionOnceADayUpToThreeTimes) {
    FixedTime clock(DateTime(2024, 3, 7, 12));
    Set("remote.UpdatePromptVersionNumber", "120");
    Start();
    EXPECT_FALSE(Message()) << "a new player has the newest version";
    enum Answer { None, Later, BackKey, Update };  // None: there is no message
    struct Case {
        int day, hour;
        const char* announced;
        Answer answer;
    };
    for (const Case& row : {
             Case{7, 13, "120", Later},
             Case{7, 23, "120", None},
             Case{8, 0, "120", BackKey},
             Case{8, 23, "120", None},
             Case{9, 12, "120", BackKey},
             Case{10, 12, "120", None},
             Case{10, 13, "121", Update},
             Case{20, 12, "121", None},
             Case{20, 13, "1", None},
         }) {
        clock.now = DateTime(2024, 3, row.day, row.hour);
        Set("remote.UpdatePromptVersionNumber", row.announced);
        Restart();
        ASSERT_EQ(Message() != nullptr, row.answer != None) << "on day " << row.day << " at " << row.hour;
        if (row.answer == BackKey) run->PressBack();
        if (row.answer == Later || row.answer == Update)
            Press(row.answer == Update ? Message()->parts.button2 : Message()->parts.button1);
    }
}

TEST_F(GameTest, AsksForNoRatingWithoutAStore) {
    FixedTime clock(DateTime(2024, 3, 7, 12));
    Start();
    clock.now = DateTime(2024, 3, 10, 13);
    EXPECT_FALSE(App().AttemptToShowAppRater());
}

TEST_F(GameTest, AsksForARatingInTheGameUntilThePlayerOptsOut) {
    Set("services", "local");
    Set("remote.DisableGPReviewSDK", "true");
    FixedTime clock(DateTime(2024, 3, 7, 12));
    Start();
    EXPECT_FALSE(App().AttemptToShowAppRater());
    clock.now = DateTime(2024, 3, 10, 13);
    App().PrepareAppRater();
    EXPECT_TRUE(App().AttemptToShowAppRater());
    run->StepSeconds(0.6);
    ASSERT_TRUE(Message());
    Message()->parts.checkBoxToggle->SetIsOn(true);
    Press(Message()->parts.button1);
    clock.now = DateTime(2024, 4, 10, 13);
    Restart();
    EXPECT_FALSE(App().AttemptToShowAppRater()) << "the player has opted out";
}

}  // namespace
}  // namespace Tessaron
