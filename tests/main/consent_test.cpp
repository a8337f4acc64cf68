#include "app/device.h"
#include "app/player_prefs.h"
#include "app/save_medium.h"
#include "main/game_fixture.h"
#include "platform/device/bridge.h"
#include "platform/device/profile.h"
#include "platform/device/screen.h"
#include "platform/files/files.h"
#include "platform/files/preferences.h"
#include "platform/phone/letters.h"
#include "services/privacy/user_data_rights_flag_handler.h"
#include "support/expected_log.h"
#include "support/scratch_folder.h"

#include <deque>
#include <filesystem>

namespace Tessaron {
namespace {

using Flags = KRTUserDataRightsFlagHandler;

// The consent dialog at the first start, in different countries.
class ConsentTest : public GameTest {
protected:
    void Open(const std::string& argServices, const std::string& argCountry) {
        Set("services", argServices);
        if (run)
            run->Restart();
        else
            run.emplace();
        TheDevice().country = argCountry;
        TessaronUserSettings::instance = TessaronUserSettings();  // as in a new process
        OpenGame();
        run->StepSeconds(0.5);
    }
    // Answers one page after another: '<' and '>' press the left and the right button, 'L' touches the link in the
    // notice.
    void Answer(std::string_view argAnswers) {
        for (const char answer : argAnswers) {
            ASSERT_TRUE(Consent());
            const auto& parts = Consent()->parts;
            if (answer == 'L') {
                TouchLink("CCPA");
            } else {
                AnswerConsent(answer == '<' ? parts.leftButton : parts.rightButton);
            }
            run->StepSeconds(0.3);
        }
    }
    void TouchLink(std::string_view argId) {
        for (const Label* label : Consent()->parts.body->GetNode().GetAllInChildren<Label>()) {
            const Rect rect = label->GetRect().LocalRect();
            for (float y = rect.y; y < rect.YMax(); y += 40.0f) {
                for (float x = rect.x; x < rect.XMax(); x += 40.0f) {
                    if (label->LinkAt({x, y}) == argId) return TouchConsent(label->GetNode().ToWorldPoint({x, y}));
                }
            }
        }
        ADD_FAILURE() << "there is no such link";
    }
    bool IsLoaded() {
        for (int frames = 0; frames < 180 && !IsPlaying(); ++frames) run->Step();
        return IsPlaying();
    }
    static std::string ConsentText() {
        std::string said;
        for (const Label* label : Consent()->parts.body->GetNode().GetAllInChildren<Label>()) said += label->Text();
        return said;
    }
    static bool IsPlaying() { return TessaronAppManager::gameInstance && App().FirstUpdatePerformed(); }
    static std::string PrivacyString() {
        return KRTUtil::GetAndroidSharedPreferencesStringSanitized("default", "IABUSPrivacy_String", "").value();
    }
};

TEST_F(ConsentTest, IsRequestedUntilGivenAndThenRemembered) {
    struct Case {
        const char *services, *country;
        const char* answers;  // see Answer
        bool isPlaying;
        bool hasOldSave;  // true if the save from before the dialog still exists
        const char* privacyString;
    };
    for (const Case& row : {
             Case{"none", "DE", "", true, true, ""},
             Case{"none", "US", "", true, true, ""},
             Case{"local", "DE", ">", true, true, "1---"},
             Case{"local", "DE", "<", false, false, ""},
             Case{"local", "DE", "<>", false, false, ""},
             Case{"local", "DE", "<>>", true, false, "1---"},
             Case{"local", "DE", "<><>>", true, false, "1---"},
             Case{"local", "", ">", true, true, "1---"},
             Case{"local", "US", "", false, true, ""},
             Case{"local", "US", ">", true, true, "1YNN"},
             Case{"local", "US", "L>", true, true, "1YYN"},
             Case{"local", "US", "L<", false, true, ""},
             Case{"local", "US", "L<>", true, true, "1YNN"},
         }) {
        SCOPED_TRACE(testing::Message() << row.services << " in " << row.country << ": " << row.answers);
        run.reset();
        Open("none", "");
        ASSERT_TRUE(IsLoaded());
        TessaronUserSettings::instance.scoreToWinDraw = 125;
        letters::Write(files::DataDirectory(), Letter::From::Player, "My boat is gone");

        Open(row.services, row.country);
        Answer(row.answers);
        EXPECT_EQ(IsLoaded(), row.isPlaying);
        EXPECT_EQ(Consent() == nullptr, row.isPlaying);
        EXPECT_EQ(PrivacyString(), row.privacyString);
        EXPECT_EQ(letters::ReadAll(files::DataDirectory()).empty(), !row.hasOldSave);
        if (row.isPlaying) {
            EXPECT_EQ(TessaronUserSettings::instance.scoreToWinDraw == 125, row.hasOldSave);
            TessaronUserSettings::instance.scoreToWinDraw = 175;
        }

        Open(row.services, row.country);
        EXPECT_EQ(Consent() == nullptr, row.isPlaying) << "the dialog appears until consent is given";
        if (!row.isPlaying) Answer(">");
        ASSERT_TRUE(IsLoaded());
        EXPECT_EQ(TessaronUserSettings::instance.scoreToWinDraw == 175, row.isPlaying) << "saves are kept";
        EXPECT_EQ(TessaronUserSettings::instance.scoreToWinDraw == 125, !row.isPlaying && row.hasOldSave);
    }
}

TEST_F(ConsentTest, IsRequestedAgainUnderAnotherLaw) {
    Open("local", "US");
    Answer(">");
    ASSERT_TRUE(IsLoaded());
    Open("local", "FR");
    ASSERT_TRUE(Consent());
    Open("local", "US");
    EXPECT_FALSE(Consent());
}

// Copies the data folder before each step of a deletion. Each copy is what remains if the program is killed there.
class DeletionSnapshots : public SaveMedium {
public:
    DeletionSnapshots() { SetSaveMedium(this); }
    ~DeletionSnapshots() override { SetSaveMedium(nullptr); }

    FileResult Delete(const std::string& argPath) override {
        CopyDataFolder();
        return SaveMedium::Delete(argPath);
    }
    FileResult FlushPreferences() override {
        CopyDataFolder();
        return SaveMedium::FlushPreferences();
    }

    std::deque<ScratchFolder> folders;

private:
    void CopyDataFolder() {
        std::filesystem::copy(files::DataDirectory(), folders.emplace_back().Path(),
                              std::filesystem::copy_options::recursive);
    }
};

TEST_F(ConsentTest, IsFullyRevokedEvenIfTheProgramIsKilled) {
    Open("local", "DE");
    Answer(">");
    ASSERT_TRUE(IsLoaded());
    App().SaveApplicationState(true, false, true);
    letters::Write(files::DataDirectory(), Letter::From::Player, "My boat is gone");
    files::Replace(files::Join(files::DataDirectory(), "xpromo/images/fish.png"), "a picture");
    DeletionSnapshots snapshots;
    Flags::instance.UserConsentRevoked();
    SetSaveMedium(nullptr);
    ASSERT_GT(snapshots.folders.size(), 2u);
    Set("device.country", "DE");
    for (const char* services : {"none", "local"}) {
        for (const ScratchFolder& snapshot : snapshots.folders) {
            Set("services", services);
            run.emplace();
            std::filesystem::copy(snapshot.Path(), files::DataDirectory(), std::filesystem::copy_options::recursive);
            ResetPreferences();
            OpenGame();
            run->Step(2);
            EXPECT_EQ(Consent() != nullptr, services == std::string("local"));
            EXPECT_FALSE(KRTPlayerPrefs::DoesPlayerPrefsDataExist(files::DataDirectory()));
            EXPECT_TRUE(letters::ReadAll(files::DataDirectory()).empty());
            EXPECT_TRUE(files::List(files::Join(files::DataDirectory(), "xpromo/images")).empty());
        }
    }
}

TEST_F(ConsentTest, KeepsNewSavesIfOldDataCouldNotBeDeleted) {
    for (const char* services : {"none", "local"}) {
        SCOPED_TRACE(services);
        run.reset();
        Open("local", "DE");
        expected_log::IgnoreAll();
        ASSERT_TRUE(files::MakeDirectory(files::Join(files::DataDirectory(), "letters.txt/in the way")));
        Answer("<");
        EXPECT_EQ(ConsentText().find("we have deleted"), std::string::npos) << ConsentText();
        Open(services, "DE");
        if (Consent()) Answer(">");
        ASSERT_TRUE(IsLoaded());
        TessaronUserSettings::instance.scoreToWinDraw = 175;
        Open(services, "DE");
        ASSERT_TRUE(IsLoaded());
        EXPECT_EQ(TessaronUserSettings::instance.scoreToWinDraw, 175);
    }
}

TEST_F(ConsentTest, ClearsThePhonesNotificationsIfDeclined) {
    Open("local", "DE");
    int cleared = 0;
    const auto phone = std::make_shared<BridgeObject>("KRTNotificationServices");
    phone->On("clearAllNotifications", [&](const BridgeArguments&) {
        ++cleared;
        return BridgeValue();
    });
    bridge::RegisterClass("KRTNotificationServices").On("instance", [phone](const BridgeArguments&) {
        return BridgeValue(phone);
    });
    Answer("<");
    EXPECT_EQ(cleared, 1);
}

TEST_F(ConsentTest, IsRequestedAgainIfTheSavedAnswerIsDamaged) {
    Open("local", "DE");
    Answer(">");
    ASSERT_TRUE(IsLoaded());
    ThePreferences().Flush();
    const std::string path = files::Join(files::DataDirectory(), "preferences.txt");
    std::string content;
    ASSERT_TRUE(files::Read(path, content));
    content.back() = 'x';
    files::Replace(path, content);
    expected_log::Expect("damaged");
    ResetPreferences();
    Open("none", "DE");  // requests no consent, and rewrites the preferences
    Open("local", "DE");
    EXPECT_TRUE(Consent());
}

TEST_F(ConsentTest, ShowsOnePageInEitherOrientation) {
    Open("local", "US");
    const auto pages = [] {
        return TheStage().SceneRoot("loading")->GetAllInChildren<QDZUserDataRightsPopup>().size();
    };
    const QDZUserDataRightsPopup* upright = Consent();
    TheScreen().SetOrientation(ScreenOrientation::LandscapeLeft);
    run->Step(2);
    EXPECT_NE(Consent(), upright);
    EXPECT_EQ(pages(), 1u);
    TheScreen().SetOrientation(ScreenOrientation::Portrait);
    run->Step(2);
    EXPECT_EQ(Consent(), upright);
    EXPECT_EQ(pages(), 1u);
}

TEST_F(ConsentTest, FitsWindowsOfAnyShape) {
    Open("local", "DE");
    for (const MemorySurface::Size window :
         {MemorySurface::Size{1000, 1000}, {1300, 1000}, {960, 1020}, {2560, 1050}}) {
        SCOPED_TRACE(std::to_string(window.width) + " x " + std::to_string(window.height));
        run->Surface().size = window;
        run->StepSeconds(0.5);
        const RectNode& panel = *Consent()->GetNode().Find("page/panel")->AsRect();
        const RectNode& screen = *Consent()->GetNode().AsRect();
        const Rect room = screen.LocalRect(), place = panel.BoundsIn(screen);
        EXPECT_TRUE(room.Contains(place.Min()) && room.Contains(place.Max()));
    }
}

}  // namespace
}  // namespace Tessaron
