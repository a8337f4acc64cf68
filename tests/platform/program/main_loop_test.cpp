#include "platform/program/main_loop.h"

#include "platform/audio/audio_clip.h"
#include "platform/audio/voice.h"
#include "platform/base/clock.h"
#include "platform/base/main_thread.h"
#include "platform/device/bridge.h"
#include "platform/device/screen.h"
#include "platform/draw/image.h"
#include "platform/files/preferences.h"
#include "platform/files/settings.h"
#include "platform/input/input.h"
#include "platform/program/headless_run.h"
#include "platform/program/program.h"
#include "platform/program/single_instance.h"
#include "platform/scene/build.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"
#include "platform/scene/stage.h"
#include "platform/ui/button.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

#include <csignal>
#include <stdexcept>

namespace engine {

namespace {

using Journal = std::vector<std::string>;

// Records the calls that it receives.
struct Recorder : UpdatedComponent, Application {
    explicit Recorder(Journal& argJournal) : journal(argJournal) {}

    void Wake() override {
        journal.push_back("wake");
        TheProgram().SetApplication(this);
    }
    void Start() override { journal.push_back("component starts"); }
    void Update() override { journal.push_back("update"); }
    void LateUpdate() override {}
    void StartApplication() override { journal.push_back("start"); }
    void RunFrame() override {
        journal.push_back("frame");
        if (throws) throw std::runtime_error("deliberate");
    }
    void HandleAppPause(bool argPaused) override { journal.push_back(argPaused ? "pause" : "resume"); }
    void HandleAppFocus(bool argHasFocus) override { journal.push_back(argHasFocus ? "focus" : "no focus"); }
    void HandleAppQuit() override { journal.push_back("quit"); }
    void OnDeepLinkActivated(const std::string& argLink) override { journal.push_back(argLink); }

    Journal& journal;
    bool throws = false;
};

TEST(MainLoop, CallsTheApplicationInOrder) {
    Journal journal;
    {
        HeadlessRun run;
        TheStage().onSceneLoaded.Add([&](const std::string& argName) { journal.push_back(argName + " loaded"); });
        TheStage().RegisterScene("main", [&](Node& argRoot) { argRoot.Add<Recorder>(journal); });
        run.Step();
        TheStage().LoadScene("main");
        main_thread::Post([&] { journal.push_back("reply"); });
        run.Step();
        EXPECT_EQ(std::exchange(journal, {}),
                  (Journal{"wake", "main loaded", "reply", "start", "component starts", "update", "frame"}));
        run.Step();
        EXPECT_EQ(std::exchange(journal, {}), (Journal{"focus", "update", "frame"}));

        run.Surface().minimized = true;
        run.Step(2);
        TheProgram().ActivateLink("app://launch");
        run.Surface().minimized = false;
        run.Step();
        EXPECT_EQ(std::exchange(journal, {}),
                  (Journal{"no focus", "pause", "resume", "focus", "app://launch", "update", "frame"}));
    }
    EXPECT_EQ(journal, Journal{"quit"});
}

TEST(MainLoop, ComesToTheFrontAndOpensTheLinkOfALaterCopy) {
    const HeadlessRun fresh;
    Journal journal;
    TheStage().Root().Add<Recorder>(journal);
    const TemporaryDirectory folder;
    SingleInstance first(folder.Path());
    const SingleInstance later(folder.Path());
    RunOptions options;
    options.offscreen = true;
    options.copy = &first;
    MainLoop loop(options);
    loop.RunFrame();
    loop.Memory()->minimized = true;
    loop.RunFrame();
    journal.clear();
    later.Call({"app://launch", "a note"});
    loop.RunFrame();
    EXPECT_EQ(std::exchange(journal, {}), (Journal{"resume", "focus", "app://launch", "update", "frame"}));
    EXPECT_EQ(TheSettings().Text("launch.data"), "a note");
    TheSettings().Set("launch.data", "");

    later.Call({});
    loop.RunFrame();
    EXPECT_EQ(journal, (Journal{"no focus", "focus", "update", "frame"})) << "focus is reported again";
}

TEST(MainLoop, ContinuesAfterAnExceptionAndWithoutAnApplication) {
    Journal journal;
    HeadlessRun run;
    Recorder& recorder = TheStage().Root().Add<Recorder>(journal);
    recorder.throws = true;
    expected_log::Expect("deliberate");
    expected_log::Expect("broken reply");
    main_thread::Post([] { throw std::runtime_error("broken reply"); });
    run.Step();
    recorder.DestroyComponent();
    run.Step();
    EXPECT_EQ(std::count(journal.begin(), journal.end(), "frame"), 1);
}

TEST(MainLoop, SavesPreferencesWhenItPausesAndWhenItEnds) {
    HeadlessRun run;
    ThePreferences().SetInt("paused", 1);
    run.Surface().minimized = true;
    run.Step();
    ResetPreferences();
    EXPECT_TRUE(ThePreferences().Has("paused"));
    ThePreferences().SetInt("ended", 1);
    run.Restart();
    EXPECT_TRUE(ThePreferences().Has("ended"));
}

TEST(MainLoop, AdvancesTheClockAndSoundsWithEachStep) {
    HeadlessRun run;
    Voice voice;
    voice.SetClip(AudioClip::FromSamples("second", {100, 1, std::vector<float>(100)}));
    voice.Play();
    run.StepSeconds(0.9);
    EXPECT_NEAR(Clock().RealTime(), 0.9, 1e-6);
    EXPECT_TRUE(voice.IsPlaying());
    run.StepSeconds(0.2);
    EXPECT_FALSE(voice.IsPlaying());
}

TEST(MainLoop, FollowsAResizedWindowAtOnceButNotInEveryFrame) {
    HeadlessRun run("tablet");
    Screen& screen = TheScreen();
    EXPECT_EQ(screen.Width(), 1536);
    int sizes = 0;
    for (int width = 1500; width >= 1000; width -= 10) {
        const int before = screen.Width();
        run.Surface().size.width = width;
        run.Step();
        if (screen.Width() != before) ++sizes;
        ASSERT_GE(sizes, 1);
    }
    EXPECT_LT(sizes, 6);
    run.StepSeconds(0.2);
    EXPECT_EQ(screen.Width(), 1000);
    EXPECT_NEAR(screen.Density(), 264.0f * 1000.0f / 1536.0f, 0.01f);

    run.Surface().size = {1800, 1000};
    run.Step();
    EXPECT_EQ(screen.Orientation(), ScreenOrientation::LandscapeLeft);
}

TEST(MainLoop, KeepsTheScreensSizeInAThinWindow) {
    HeadlessRun run("tablet");
    for (const Surface::Size strip : {Surface::Size{1916, 40}, {40, 1916}}) {
        run.Surface().size = strip;
        run.StepSeconds(0.5);
        EXPECT_EQ(TheScreen().Width(), 1536);
        EXPECT_EQ(TheScreen().Height(), 2048);
    }
    run.Surface().size = {1916, 1160};
    run.StepSeconds(0.5);
    EXPECT_EQ(TheScreen().Height(), 1160);
}

TEST(MainLoop, RotatesAResizedWindowOnlyIfThePlayerRequestsIt) {
    constexpr Surface::Size kUpright{1536, 2048}, kPulled{1800, 1000};
    struct Case {
        const char* what;
        bool isPulled, isTurnedByPlayer, desktopRefuses;
        Surface::Size size;
    };
    for (const Case& row :
         {Case{"as it was opened", false, false, false, kUpright}, Case{"resized", true, false, false, kPulled},
          Case{"resized and rotated", true, true, false, kUpright}, Case{"refused", true, true, true, kPulled}}) {
        SCOPED_TRACE(row.what);
        HeadlessRun run("tablet", true);
        if (row.isPulled) run.Surface().size = kPulled;
        run.Surface().refuses = row.desktopRefuses;
        run.Step();
        TheScreen().AllowOrientation(ScreenOrientation::LandscapeLeft, false);
        TheScreen().AllowOrientation(ScreenOrientation::LandscapeRight, false);
        if (row.isTurnedByPlayer) TheScreen().TurnWindow();
        run.Step();
        EXPECT_EQ(run.Surface().PixelSize(), row.size);
        EXPECT_EQ(TheScreen().Width(), row.size.width);
        EXPECT_EQ(TheScreen().Orientation(), ScreenOrientation::Portrait);
    }
}

TEST(MainLoop, SendsTapsToButtonsAndTakesPictures) {
    HeadlessRun run;
    Node& root = TheStage().Root();
    Camera& camera = root.AddChild("camera").Add<Camera>(Camera::Parts{});
    const Build canvas(root.AddRectChild("canvas").Add<Canvas>(Canvas::Parts{.camera = &camera}).GetNode());
    // The upper left quarter.
    const Build corner = canvas.Put<Image>("corner", Part({0.0f, 0.5f, 0.5f, 0.5f}), {.color = Color::Hex(0xFF0000)});
    int clicks = 0;
    corner.Attach<Button>({})->onClick.Add([&] { ++clicks; });
    run.Step();
    run.Tap({100, 1900});
    run.Tap({600, 1900});
    EXPECT_EQ(clicks, 1);

    const Bitmap picture = run.TakePicture();
    ASSERT_EQ(picture.width, 1080);
    ASSERT_EQ(picture.height, 1920);
    EXPECT_EQ(picture.At(500, 900)[0], 255);
    EXPECT_EQ(picture.At(560, 900)[0], 0);
    EXPECT_EQ(picture.At(500, 980)[0], 0);
}

TEST(MainLoop, EndsWhenTheTerminalIsClosed) {
    std::signal(SIGHUP, SIG_DFL);  // nohup ignores it
    RunOptions options;
    options.offscreen = true;
    MainLoop loop(options);
    EXPECT_TRUE(loop.RunFrame());
    std::raise(SIGHUP);
    EXPECT_FALSE(loop.RunFrame());
}

}  // namespace

}  // namespace engine
