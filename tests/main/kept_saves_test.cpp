#include "app/save_medium.h"
#include "game/managers/game_statistics.h"
#include "localization/loc_string.h"
#include "main/game_fixture.h"
#include "support/expected_log.h"

namespace Tessaron {
namespace {

class KeptSavesTest : public GameTest {
protected:
    void Prepare() override { Set("save.key", key); }

    // What the player is told once the table is free.
    std::string Told() {
        run->StepSeconds(3.0);
        const QDZMessageBoxElements* message = Message();
        if (!message) return {};
        std::string text = message->parts.mainText->Text();
        Press(message->parts.button1);
        return text;
    }

    std::string key = "ABCDEFGH";  // from the next start on
};

TEST_F(KeptSavesTest, ComeBackToTheirPlayerWhenTheyCanBeReadAgain) {
    Start();
    TessaronUserSettings::instance.scoreToWinDraw = 175;
    Restart();
    expected_log::IgnoreAll();
    key = "HGFEDCBA";
    Restart();
    EXPECT_NE(TessaronUserSettings::instance.scoreToWinDraw, 175);
    Restart();
    EXPECT_EQ(Told(), LocStringExtentions::Get(LocKey::QDZ_SAVE_PUT_ASIDE_BODY));
    key = "ABCDEFGH";
    Restart();
    EXPECT_EQ(TessaronUserSettings::instance.scoreToWinDraw, 175);
    EXPECT_EQ(Told(), "");
}

TEST_F(KeptSavesTest, StayAsideOnceSomebodyElseHasWon) {
    struct : SaveMedium {
        FileResult Read(const std::string& argPath, std::string& argContent) override {
            if (!isFailing) return SaveMedium::Read(argPath, argContent);
            return {FileFailure::Other, FileStep::Transfer, "a failing disk"};
        }
        bool isFailing = false;
    } medium;
    expected_log::IgnoreAll();
    for (const int wins : {0, 1}) {
        Start();
        TessaronUserSettings::instance.scoreToWinDraw = 175;
        SetSaveMedium(&medium);
        medium.isFailing = true;
        Restart();
        TessaronStatistics::instance.numGamesEverWon = wins;
        medium.isFailing = false;
        Restart();
        EXPECT_EQ(TessaronUserSettings::instance.scoreToWinDraw == 175, wins == 0);
        SetSaveMedium(nullptr);
    }
}

TEST_F(KeptSavesTest, AreMissedForTheRightReason) {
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
        EXPECT_EQ(Told(), LocStringExtentions::Get(text));
        medium.failure = {};
        App().SaveApplicationState(true, false, true);
    }
    SetSaveMedium(nullptr);
}

}  // namespace
}  // namespace Tessaron
