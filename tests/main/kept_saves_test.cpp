#include "app/save_medium.h"
#include "game/managers/game_statistics.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "main/game_fixture.h"
#include "support/expected_log.h"

namespace Tessaron {
namespace {

struct FailingDisk : SaveMedium {
    FailingDisk() { SetSaveMedium(this); }
    ~FailingDisk() override { SetSaveMedium(nullptr); }
    FileResult Read(const std::string& argPath, std::string& argContent) override {
        if (failures == 0) return SaveMedium::Read(argPath, argContent);
        --failures;
        return {FileFailure::Other, FileStep::Transfer, "a failing disk"};
    }
    int failures = 0;  // number of reads that are still to fail
};

class KeptSavesTest : public GameTest {
protected:
    void Prepare() override { Set("save.key", key); }

    // Returns the text of the message that appears once the table is free, and closes it. Empty if there is none.
    std::string ReadMessage() {
        run->StepSeconds(3.0);
        const QDZMessageBoxElements* message = Message();
        if (!message) return {};
        std::string text = message->parts.mainText->Text();
        Press(message->parts.button1);
        return text;
    }

    std::string key = "ABCDEFGH";  // used from the next start on
};

TEST_F(KeptSavesTest, AreRestoredWhenTheyCanBeReadAgain) {
    Start();
    TessaronUserSettings::instance.scoreToWinDraw = 175;
    Restart();
    expected_log::IgnoreAll();
    key = "HGFEDCBA";
    RestartUntilLoaded();  // and closes before the message can appear
    EXPECT_NE(TessaronUserSettings::instance.scoreToWinDraw, 175);
    Restart();
    EXPECT_EQ(ReadMessage(), LocStringExtentions::Get(LocKey::QDZ_SAVE_PUT_ASIDE_BODY));
    key = "ABCDEFGH";
    Restart();
    EXPECT_EQ(TessaronUserSettings::instance.scoreToWinDraw, 175);
    EXPECT_EQ(ReadMessage(), "");
}

TEST_F(KeptSavesTest, CauseNoMessageIfThePreviousSaveIsLoaded) {
    Start();
    TessaronUserSettings::instance.scoreToWinDraw = 175;
    Restart();
    expected_log::IgnoreAll();
    FailingDisk disk;
    disk.failures = 1;
    for (int starts = 0; starts < 2; ++starts) {
        Restart();
        EXPECT_EQ(TessaronUserSettings::instance.scoreToWinDraw, 175);
        EXPECT_EQ(ReadMessage(), "");
    }
}

TEST_F(KeptSavesTest, AreNotRestoredOnceANewPlayerHasWon) {
    expected_log::IgnoreAll();
    for (const int wins : {0, 1}) {
        Start();
        TessaronUserSettings::instance.scoreToWinDraw = 175;
        FailingDisk disk;
        disk.failures = 100;
        Restart();
        TessaronStatistics::instance.numGamesEverWon = wins;
        disk.failures = 0;
        Restart();
        EXPECT_EQ(TessaronUserSettings::instance.scoreToWinDraw == 175, wins == 0);
    }
}

TEST_F(KeptSavesTest, ReportTheReasonIfSavingFails) {
    struct : SaveMedium {
        FileResult Replace(const std::string&, std::string_view) override { return failure; }
        FileResult FlushPreferences() override { return failure; }
        FileResult failure;
    } medium;
    expected_log::IgnoreAll();
    Start();
    SetSaveMedium(&medium);
    for (const auto& [failure, text] : {std::pair{FileFailure::AccessDenied, LocKey::QDZ_SAVING_REFUSED_BODY},
                                        std::pair{FileFailure::Other, LocKey::QDZ_SAVING_FAILS_BODY}}) {
        medium.failure = {failure, FileStep::Open, "refused"};
        App().SaveApplicationState(true, false, true);
        EXPECT_EQ(ReadMessage(), LocStringExtentions::Get(text));
        medium.failure = {};
        App().SaveApplicationState(true, false, true);
    }
    SetSaveMedium(nullptr);
}

}  // namespace
}  // namespace Tessaron
