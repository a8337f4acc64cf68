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

}  // namespace
}  // namespace Tessaron
