#include "app/app_manager.h"

#include "app/app_session_info.h"
#include "app/device.h"
#include "app/input_manager.h"
#include "app/save_files.h"
#include "app/save_medium.h"
#include "app/storage_manager.h"
#include "platform/base/clock.h"
#include "platform/device/profile.h"
#include "platform/files/preferences.h"
#include "platform/files/settings.h"
#include "platform/program/headless_run.h"
#include "platform/program/program.h"
#include "platform/scene/stage.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

namespace KRT {
namespace {

using Journal = std::vector<std::string>;

// A minimal game that counts its frames and saves the count.
class CountingApp : public KRTAppManager {
public:
    CountingApp() {
        steps.firstUpdate = {{"state", {this, &CountingApp::LoadApplicationState}},
                             {"first", {this, [this] { Note("first"); }}},
                             {"delicate", {this, [this] { Fail(firstUpdateFails); }}},
                             {"last", {this, [this] { Note("last"); }}}};
        steps.frame = {KRTAppSteps::Update<KRTInputManager>("input"),
                       {"delicate", {this, [this](KRTTimeVals) { Fail(frameFails); }}},
                       {"count", {this, [this](KRTTimeVals argTimes) {
                                      times = argTimes;
                                      ++count;
                                  }}}};
        steps.savedParts = {{"count",
                             {this, [this](KRTIStorageWriter& argWriter) { argWriter.SetInt("count", count); }},
                             {this, [this](KRTIStorageReader& argReader) { count = argReader.GetInt("count", 0); }}},
                            {"delicate",
                             {this,
                              [this](KRTIStorageWriter& argWriter) {
                                  Fail(saveFails);
                                  argWriter.SetInt("points", points);
                              }},
                             {this, [this](KRTIStorageReader& argReader) {
                                  points = argReader.GetInt("points", 0);
                                  Fail(loadFails);
                              }}}};
        onFirstUpdateFinished += {this, [this] { Note("ready"); }};
        OnLaunchedWithUrl += {this, [this](const std::string& argLink) { Note(argLink); }};
    }
    std::string GetAppTitle() const override { return "Count"; }
    std::string GetAppStoreID() const override { return "com.example.count"; }

    Journal journal;
    int count = 0;
    KRTTimeVals times;
    int firstUpdateFails = 0, frameFails = 0, saveFails = 0;  // number of times to fail
    void OnSavingFails() override { Note("not saved"); }
    static inline int loadFails = 0;
    int points = 0;  // saved by the delicate step

protected:
    void OnAndroidBackButtonPressed() override { Note("back"); }
    void OnPause() override { Note("pause"); }
    void OnResume() override { Note("resume"); }
    void PerformResourcesCleanup() override { Note("clean"); }

private:
    void Note(const std::string& argWhat) { journal.push_back(argWhat); }
    static void Fail(int& argTimes) {
        if (argTimes > 0) --argTimes, throw std::runtime_error("deliberate");
    }
};

class AppManagerTest : public testing::Test {
protected:
    AppManagerTest() {
        TheSettings().Set("save.key", "ABCDEFGH");
        TheSettings().Set("launch.address", "");
        Begin();
    }

    void Begin() {
        Node& managers = TheStage().Root().AddChild("managers");
        managers.Add<KRTStorageManager>();
        managers.Add<KRTInputManager>();
        app = &managers.Add<CountingApp>();
    }
    void Restart() {
        run.Restart();
        Begin();
        run.Step(2);
    }
    Journal TakeJournal() { return std::exchange(app->journal, {}); }
    int SavedCount() const {
        KRTStorageManager reader;
        return reader.GetAndReloadStorageReader(KRTUtil::GetPersistentDataPath()).GetInt("count", -1);
    }

    HeadlessRun run;
    CountingApp* app = nullptr;
};

TEST_F(AppManagerTest, RepeatsTheFirstUpdateAfterAFailure) {
    app->firstUpdateFails = 2;
    app->ScheduleMemoryCleanup(1);
    expected_log::Expect("There was an exception in DoFirstUpdate: delicate");  // logged once, not in every frame
    run.PressBack();  // one frame for the system checks, and one that fails before it handles the key
    run.Step();
    EXPECT_EQ(TakeJournal(), (Journal{"first", "first"}));
    EXPECT_FALSE(app->FirstUpdatePerformed());
    run.Step();
    EXPECT_EQ(TakeJournal(), (Journal{"first", "last", "ready", "clean"}));
    EXPECT_EQ(app->count, 0) << "updates begin with the next frame";
    run.PressBack();
    EXPECT_EQ(TakeJournal(), (Journal{"back"}));
    EXPECT_EQ(app->count, 2);
}

TEST_F(AppManagerTest, UpdatesTheOtherManagersIfOneFails) {
    run.Step(2);
    app->frameFails = 3;
    expected_log::Expect("There was an exception in DoUpdate: delicate");
    run.Loop().secondsPerFrame = 0.5;
    run.Step(5);
    EXPECT_EQ(app->count, 5);
    EXPECT_EQ(app->times.deltaGameTime, 0.2f);
    EXPECT_EQ(app->times.deltaRealTime, 0.5f);
}

TEST_F(AppManagerTest, SavesAtMostOnceASecondButAlwaysAtTheEnd) {
    app->SaveApplicationState(true, false, false);
    EXPECT_EQ(SavedCount(), -1) << "nothing has been loaded yet";
    run.Step(2 + 100);
    app->SaveApplicationState(false, false, false);
    run.Step(20);
    app->SaveApplicationState(false, false, false);
    EXPECT_EQ(SavedCount(), 100);
    app->SaveApplicationState(true, false, false);
    EXPECT_EQ(SavedCount(), 120);

    run.Step(5);
    Restart();  // closes the window soon after
    EXPECT_EQ(app->count, 125);

    run.Step(70);
    run.Surface().minimized = true;
    run.Step();
    const int paused = app->count;
    Restart();  // closes it while it is hidden
    EXPECT_EQ(app->count, paused);

    run.Step(70);
    app->SaveApplicationState(false, false, false);
    run.Step(5);
    run.Surface().minimized = true;
    run.Step();  // too soon for another save
    const int owed = app->count;
    Restart();
    EXPECT_EQ(app->count, owed);
}

TEST_F(AppManagerTest, SavesWhenItLosesTheFocusOnNewerSystems) {
    struct Case {
        const char* system;
        bool saves;
    };
    for (const Case& row : {Case{"30", false}, Case{"31", true}, Case{"odd", false}}) {
        TheDevice().systemVersion = row.system;
        run.Step(80);
        run.Surface().focused = false;
        run.Step();
        EXPECT_EQ(SavedCount() == app->count - 1, row.saves) << row.system;
        run.Surface().focused = true;
        run.Step();
    }
}

TEST_F(AppManagerTest, ReportsChangesOfFocus) {
    run.Step(3);
    std::string told;
    app->onFocusChanged.Add([&](bool argHasFocus) { told += argHasFocus ? "back " : "gone "; });
    for (const bool focused : {false, true}) {
        run.Surface().focused = focused;
        run.Step();
    }
    EXPECT_EQ(told, "gone back ");
}

TEST_F(AppManagerTest, AppliesTheDebugTimeScaleAndVersionLabel) {
    EXPECT_EQ(app->GetVersionDescriptionLabel(), "Version 1.0.0");
    KRTAppManager::DEBUG = true;
    KRTAppManager::ENV = KRTEnvType::Stage;
    EXPECT_EQ(app->GetVersionDescriptionLabel(), "Version 1.0.0 Stage Debug Google");
    app->debugTimeScale = 0.25f;
    run.Loop().secondsPerFrame = 0.5;
    run.Step(3);
    EXPECT_EQ(app->times.deltaGameTime, 0.05f);
    EXPECT_EQ(app->times.deltaRealTime, 0.125f);
    EXPECT_EQ(Clock().timeScale, 0.25f);
    KRTAppManager::DEBUG = false;
    KRTAppManager::ENV = KRTEnvType::Prod;
    Clock().timeScale = 1.0f;
}

TEST_F(AppManagerTest, ReportsEachPauseOnce) {
    run.Step(3);
    app->HandleAppPause(false);
    app->HandleAppPause(true);
    app->HandleAppPause(true);
    app->HandleAppPause(false);
    EXPECT_EQ(TakeJournal(), (Journal{"first", "last", "ready", "pause", "resume"}));
}

TEST_F(AppManagerTest, KeepsTheLastSaveIfAStepOfTheNextFails) {
    run.Step(2 + 10);
    app->SaveApplicationState(true, false, false);
    run.Step(10);
    app->saveFails = 1;
    expected_log::Expect("The last saved state stays, as there was an exception in: delicate");
    app->SaveApplicationState(true, false, false);
    EXPECT_EQ(SavedCount(), 10);

    CountingApp::loadFails = 1;
    expected_log::Expect("Continuing without the saved state of: delicate");
    Restart();
    EXPECT_EQ(app->count, 20);
}

// Needs no start and no update, but the manager that a game derives from it does.
class Book : public KRTSingletonManagerBehaviour<Book> {
public:
    void LoadMyData(KRTIStorageReader&) override {}
    void SaveMyData(KRTIStorageWriter&) override {}
};
class Notebook : public Book {
public:
    void DoFirstUpdate() override {}
    void DoUpdate(KRTTimeVals) override {}
};

TEST_F(AppManagerTest, ReportsAManagerWithoutSteps) {
    TheStage().Root().AddChild("notebook").Add<Notebook>();
    for (const char* forgotten : {"starts", "updates", "saves"}) {
        expected_log::Expect(std::string("Nothing ") + forgotten + " KRT::(anonymous namespace)::Notebook");
    }
    run.Step(3);

    run.Restart();
    Begin();
    TheStage().Root().AddChild("notebook").Add<Notebook>();
    app->steps.Add<Notebook>("notebook");
    app->steps.savedParts.push_back(KRTAppSteps::SaveAndLoad<Notebook>("notebook"));
    run.Step(3);
}

TEST_F(AppManagerTest, KeepsSavedValuesThatWereNotLoaded) {
    run.Step(2);
    app->points = 1500;
    app->steps.savedParts.push_back({"guest", [](KRTIStorageWriter& argWriter) { argWriter.SetInt("guest", 7); }, {}});

    CountingApp::loadFails = 1;
    expected_log::Expect("Continuing without the saved state of: delicate");
    Restart();
    app->points = 3;
    app->SaveApplicationState(true, false, false);
    Restart();
    EXPECT_EQ(app->points, 1500);
    app->points = 1600;
    Restart();
    EXPECT_EQ(app->points, 1600);
    const auto guest = [] {
        KRTStorageManager reader;
        return reader.GetAndReloadStorageReader(KRTUtil::GetPersistentDataPath()).GetInt("guest", 0);
    };
    EXPECT_EQ(guest(), 7);
    app->DeleteLocalData(true);
    app->SaveApplicationState(true, false, false);
    EXPECT_EQ(guest(), 0);
}

class Disk : public SaveMedium {
public:
    Disk() { SetSaveMedium(this); }
    ~Disk() override { SetSaveMedium(nullptr); }
    FileResult Replace(const std::string& argPath, std::string_view argContent) override {
        if (losesSaves) lost = argPath;
        return isFull ? full : SaveMedium::Replace(argPath, argContent);
    }
    FileResult FlushPreferences() override { return isFull ? full : SaveMedium::FlushPreferences(); }
    FileResult FinishSync() override {
        const FileResult result = SaveMedium::FinishSync();
        if (lost.empty()) return result;
        files::Delete(std::exchange(lost, {}));
        return full;
    }

    bool isFull = false, losesSaves = false;

private:
    std::string lost;
    const FileResult full{FileFailure::Other, FileStep::Transfer, "full"};
};

TEST_F(AppManagerTest, ReportsOnceThatSavingFailsUntilItSucceeds) {
    expected_log::IgnoreAll();
    run.Step(2);
    TakeJournal();
    Disk disk;
    for (const bool isFull : {true, true, false, true}) {
        disk.isFull = isFull;
        run.Step();
        app->SaveApplicationState(true, false, false);
    }
    EXPECT_EQ(TakeJournal(), (Journal{"not saved", "not saved"}));
}

TEST_F(AppManagerTest, SavesAtTheEndIfSavingFailedWhenItWasHidden) {
    expected_log::IgnoreAll();
    for (bool Disk::*failure : {&Disk::isFull, &Disk::losesSaves}) {
        Disk disk;
        run.Surface().focused = false;  // long before it is minimized
        run.Step(70);
        disk.*failure = true;
        run.Surface().minimized = true;
        run.Step();
        const int count = app->count;
        disk.*failure = false;
        Restart();  // closes it while it is hidden
        EXPECT_EQ(app->count, count);
    }
}

TEST_F(AppManagerTest, SavesNothingAfterThePlayersDataIsDeleted) {
    run.Step(2 + 10);
    app->SaveApplicationState(true, false, false);
    ThePreferences().SetText("Hints", "a{b");
    bool hasToldServices = false;
    app->onThirdPartyDataDeleted += [&] { hasToldServices = true; };
    app->DeleteLocalData(false);
    EXPECT_TRUE(hasToldServices);
    app->SaveApplicationState(true, false, false);
    Restart();
    EXPECT_EQ(app->count, 0);
    EXPECT_FALSE(ThePreferences().Has("Hints"));
}

TEST_F(AppManagerTest, FollowsEachLinkOnce) {
    TheSettings().Set("launch.address", "app://launch?a=1");
    run.Step(3);
    const auto comeBack = [&](const char* argLink) {
        TheSettings().Set("launch.address", argLink);
        run.Surface().focused = false;
        run.Step();
        run.Surface().focused = true;
        run.Step();
    };
    comeBack("app://launch?a=1");
    comeBack("app://launch?a=2");
    comeBack("elsewhere");
    comeBack("");
    EXPECT_EQ(TakeJournal(), (Journal{"app://launch?a=1", "first", "last", "ready", "app://launch?a=2"}));
    TheSettings().Set("launch.address", "");
}

TEST_F(AppManagerTest, LowersTheFrameRateWhenIdleUntilATouch) {
    app->steps.firstUpdate.push_back({"frame rate", {app, &CountingApp::StartFrameRateLimiter}});
    app->steps.frame.push_back({"input", [](KRTTimeVals argTimes) { KRTInputManager::instance->DoUpdate(argTimes); }});
    app->steps.frame.push_back({"frame rate", {&app->FrameRateLimiter(), &KRTFrameRateLimiter::DoUpdate}});
    run.Step(2);
    EXPECT_EQ(TheProgram().TargetFrameRate(), 60);
    run.Step(2);
    EXPECT_EQ(TheProgram().TargetFrameRate(), 30);
    run.Tap({100.0f, 100.0f});
    EXPECT_EQ(TheProgram().TargetFrameRate(), 60);
    run.StepSeconds(0.9);
    EXPECT_EQ(TheProgram().TargetFrameRate(), 60);
    run.StepSeconds(0.2);
    EXPECT_EQ(TheProgram().TargetFrameRate(), 30);
}

}  // namespace
}  // namespace KRT
