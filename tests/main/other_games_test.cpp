#include "game/flow/game_logic.h"
#include "game/hud/game_ui_manager.h"
#include "game/hud/round_results.h"
#include "main/game_fixture.h"
#include "platform/net/http.h"
#include "screens/results_screen.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "services/crosspromo/tray_controller.h"
#include "support/fixed_time.h"
#include "tools/servers/servers.h"

#include <algorithm>
#include <chrono>
#include <mutex>
#include <thread>

namespace Tessaron {
namespace {

// The whole game, with local servers that recommend other games.
class OtherGamesTest : public GameTest {
protected:
    OtherGamesTest() {
        Set("services", "local");
        Set("servers.address", servers->Address());
        Set("remote.CpxEndpointUrl", servers->Address() + "/promotions?validationId=[configValidationId]");
        Set("remote.CpxTrayResults", "true");
    }
    ~OtherGamesTest() override { http::Stop(); }

    static QDZCrossPromoTrayController& Tray() { return *TessaronUIManager::gameInstance->CrossPromoTray(); }
    int CountRequests(const std::string& argBeginning) {
        const std::lock_guard guard(lock);
        return static_cast<int>(std::ranges::count_if(
            requests, [&](const std::string& argLine) { return argLine.starts_with("GET " + argBeginning); }));
    }

    std::mutex lock;
    std::vector<std::string> requests;
    std::optional<Servers> servers{std::in_place, 0, [this](const std::string& argLine) {
                                       const std::lock_guard guard(lock);
                                       requests.push_back(argLine);
                                   }};
};

TEST_F(OtherGamesTest, SlideOutOfTheToolbarAndLeadToTheStore) {
    Start();
    ASSERT_TRUE(StepUntil([] { return Tray().IsTrayReady(); }));
    TessaronUIManager& ui = *TessaronUIManager::gameInstance;
    ASSERT_TRUE(ui.ShowCrossPromoTrayIfAble());
    run->StepSeconds(2.0);
    EXPECT_TRUE(StepUntil([&] { return CountRequests("/trackers/impression") == 5; })) << "this many fit on the screen";
    EXPECT_TRUE(StepUntil([&] { return CountRequests("/trackers/tray") == 1; }));

    const auto& button = *Tray().CurrentlyDisplayedElement()->parts.crossPromoButtons[1];
    const Vec2 onGame = ui.GetUiCamera().WorldToScreen(button.GetRect().WorldPoint({0.5f, 0.5f})).XY();
    EXPECT_TRUE(ui.IsScreenPointBlockedByUI(onGame));
    run->Tap(onGame);
    run->Tap(onGame);
    EXPECT_TRUE(StepUntil([&] { return CountRequests("/trackers/click of squares") == 1; }));

    int closings = 0;
    Tray().RegisterCallbackForWhenTrayIsClosed({&Tray(), [&] { ++closings; }});
    run->Drag(onGame, {540.0f, 1500.0f});
    EXPECT_TRUE(Tray().IsTrayVisible()) << "a touch that begins on the tray does not close it";
    run->Tap({540.0f, 1500.0f});
    run->StepSeconds(0.5);
    EXPECT_FALSE(Tray().IsTrayVisible());
    EXPECT_EQ(closings, 1);
    EXPECT_FALSE(ui.IsScreenPointBlockedByUI(onGame));
    run->StepSeconds(3.0);
    EXPECT_EQ(CountRequests("/trackers/click"), 1);

    ASSERT_TRUE(ui.ShowCrossPromoTrayIfAble());
    run->StepSeconds(0.5);
    run->Surface().size = {1920, 1050};
    run->StepSeconds(0.5);
    EXPECT_FLOAT_EQ(Tray().CurrentlyDisplayedElement()->GetRect().AnchoredPosition().y, ui.GetToolbarTop())
        << "the tray stays on the toolbar, which is lower now";
}

TEST_F(OtherGamesTest, AreAvailableWithoutServersAfterTheFirstReply) {
    FixedTime clock(KRTDateTime::UtcNow());
    Start();
    ASSERT_TRUE(StepUntil([] { return Tray().IsTrayReady(); }));
    Set("services", "none");
    Restart();
    EXPECT_FALSE(QDZCrossPromoManager::instance);
    EXPECT_FALSE(TessaronUIManager::gameInstance->ShowCrossPromoTrayIfAble());
    Set("services", "local");
    servers.reset();
    clock.now = clock.now.AddDays(2);
    Restart();
    EXPECT_TRUE(Message()) << "the game shows one at the start, except to new players";
    EXPECT_TRUE(StepUntil([] { return Tray().IsTrayReady(); }));
}

TEST_F(OtherGamesTest, DoNotBlockTheGameIfTheServersFail) {
    using Clock = std::chrono::steady_clock;
    for (const char* act : {"late", "never", "rubbish", "slow"}) {
        SCOPED_TRACE(act);
        Set("acts.servers", act);
        Start();
        Clock::duration longest{};
        for (int frames = 0; frames < 120; ++frames) {
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            const Clock::time_point begin = Clock::now();
            run->Step();
            longest = std::max(longest, Clock::now() - begin);
        }
        EXPECT_LT(longest, std::chrono::seconds(2)) << "no frame waits for an answer, which takes longer than that";
        EXPECT_FALSE(TessaronUIManager::gameInstance->ShowCrossPromoTrayIfAble());
        EXPECT_TRUE(GameLogic::instance->IsGameInProgress());
    }
}

TEST_F(OtherGamesTest, AppearBelowResultsIfThereIsRoom) {
    for (const auto& [height, hasRoom] : {std::pair{1920, true}, {1800, false}}) {
        Start();
        run->Surface().size.height = height;
        run->StepSeconds(1.0);
        QDZCrossPromoResultScreenTray& strip = *TessaronUIManager::gameInstance->ResultsScreenCrossPromoTray();
        ASSERT_TRUE(StepUntil([] { return Tray().IsTrayReady(); }));
        EXPECT_EQ(strip.IsResultScreenTrayReady(), hasRoom);
        EXPECT_EQ(strip.GetResultsTrayHeight(false) > 0.0f, hasRoom);
        strip.OpenCrossPromoTray();
        run->Step(2);
        EXPECT_FALSE(strip.CurrentlyDisplayedElement()->IsTrayOpen()) << "it has not been attached";
        strip.AttachCrossPromoTray();
        strip.OpenCrossPromoTray();
        run->Step(2);
        EXPECT_EQ(strip.CurrentlyDisplayedElement()->IsTrayInteractable(), hasRoom);
        strip.DetachCrossPromoTray();
        run->Step(2);
        EXPECT_FALSE(strip.CurrentlyDisplayedElement()->IsTrayOpen());

        float heights[2];
        for (float& height : heights) {
            TessaronUIManager::gameInstance->ShowRoundResultsPopup(false);
            height = UI().GetShowingUI<RoundResultsController>()->GetRect().Size().y;
            UI().DismissAllViewsImmediately();
        }
        EXPECT_EQ(heights[0] < UI().GetCanvasSize().y, hasRoom);
        EXPECT_EQ(heights[0], heights[1]) << "the popup is smaller when it is shown again";
    }
}

TEST_F(OtherGamesTest, NeedALowResultsLayoutOnPhonesInLandscape) {
    Start();
    KRTAppScreenManager::instance->LockScreenOrientation(KRTAppScreenManager::ScreenOrientationLock::Landscape);
    run->StepSeconds(1.0);
    ASSERT_TRUE(StepUntil([] { return Tray().IsTrayReady(); }));
    const QDZCrossPromoResultScreenTray& strip = *TessaronUIManager::gameInstance->ResultsScreenCrossPromoTray();
    for (const auto* layouts : {&kResultsTemplate, &kResultsBesideGamesTemplate}) {
        const bool hasRoom = layouts == &kResultsBesideGamesTemplate;
        const auto results = UI().InstantiateMultiLayoutUI(*layouts);
        UI().ShowView(results);
        run->StepSeconds(1.0);
        const auto& games = *strip.CurrentlyDisplayedElement();
        EXPECT_EQ(games.IsTrayOpen(), hasRoom);
        const float lowest =
            results->CurrentlyDisplayedElement()->parts.buttonOne->GetRect().WorldPoint({0.5f, 0.0f}).y;
        const float top = games.parts.crossPromoButtons.front()->GetRect().WorldPoint({0.5f, 1.0f}).y;
        EXPECT_TRUE(!hasRoom || lowest > top) << "the results overlap the games";
        results->Dismiss();
        run->StepSeconds(1.0);
    }
}

TEST_F(OtherGamesTest, IgnoreClicksDuringTheOpeningAnimation) {
    Start();
    ASSERT_TRUE(StepUntil([] { return Tray().IsTrayReady(); }));
    QDZCrossPromoResultScreenTray& strip = *TessaronUIManager::gameInstance->ResultsScreenCrossPromoTray();
    strip.SetTrayOpenAnimTypeSelector([] { return ResultsTrayOpenAnimType::Bounce; });
    strip.AttachCrossPromoTray();
    strip.UpdateTrayOpenedPosition(true);
    strip.OpenCrossPromoTray();
    run->StepSeconds(0.2);
    const auto& button = *strip.CurrentlyDisplayedElement()->parts.crossPromoButtons[1];
    const Vec2 onGame =
        TessaronUIManager::gameInstance->GetUiCamera().WorldToScreen(button.GetRect().WorldPoint({0.5f, 0.5f})).XY();
    int clicks = 0, early = 0;
    QDZCrossPromoManager& manager = *QDZCrossPromoManager::instance;
    manager.promoSpotClicked += [&](const std::string&, const QDZCrossPromoManager::SpotData&, bool) { ++clicks; };
    manager.trayClickedDuringAnimation += [&] { ++early; };
    run->Tap(onGame);
    EXPECT_EQ(std::pair(clicks, early), std::pair(0, 1));
    run->StepSeconds(2.0);
    run->Tap(onGame);
    EXPECT_EQ(std::pair(clicks, early), std::pair(1, 1));
}

TEST(TrayPips, CountPages) {
    using Tray = QDZCrossPromoTrayElements;
    for (const auto& [buttons, pips] : {std::pair{4, 0}, {5, 2}, {8, 2}, {9, 3}}) {
        EXPECT_EQ(Tray::CountPips(buttons, 1000.0f, 200.0f, 20.0f, 20.0f), pips) << buttons;
    }
}

}  // namespace
}  // namespace Tessaron
