#include "game/hud/game_screen_test.h"
#include "game/hud/player_bubbles_controller.h"
#include "game/managers/user_settings.h"

namespace Tessaron {
namespace {

using Bubbles = TessaronPlayerBubblesController;
using Emote = Bubbles::Emote;

class Reactions : public GameScreenTest {
protected:
    void SetUp() override { Start(played_game::HumanCanGoOut); }
    void React(Emote argEmote, int argPriority = 0) {
        Bubbles::instance->PlayEmote(Bubbles::PlayersBubble::TopPlayer, argEmote, true, argPriority);
    }
    static std::string Face() {
        const Node& bubble =
            Bubbles::instance->CurrentlyDisplayedElement()->Bubble(Bubbles::PlayersBubble::TopPlayer).GetNode();
        if (!bubble.IsActive()) return "";
        const auto& shown = bubble.Find("bubble/face")->Get<Image>()->GetSprite();
        for (const char* name : {"sly", "sorry", "mad"}) {
            if (shown == pictures::Find("reaction_" + std::string(name))) return name;
        }
        return "another";
    }
};

TEST_F(Reactions, ShowOneAtATime) {
    React(Emote::Sly);
    React(Emote::Sorry);
    run->Step(3);
    EXPECT_EQ(Face(), "sly");
    React(Emote::Mad, 5);
    run->StepSeconds(3.0);
    EXPECT_EQ(Face(), "sly");
    run->StepSeconds(1.0);
    EXPECT_EQ(Face(), "");  // reactions requested meanwhile are dropped
    React(Emote::Sorry);
    React(Emote::Mad, 5);
    run->Step(3);
    EXPECT_EQ(Face(), "mad");
    const auto height = [](Bubbles::PlayersBubble argBubble) {
        return Bubbles::instance->CurrentlyDisplayedElement()->Bubble(argBubble).GetNode().Position().y;
    };
    EXPECT_GT(height(Bubbles::PlayersBubble::TopPlayer), height(Bubbles::PlayersBubble::BottomPlayer));
}

TEST_F(Reactions, DisappearWhenTheGameIsForfeited) {
    for (const int frames : {0, 30}) {  // before the reaction is visible, and while it is
        SetUp();
        React(Emote::Sly);
        run->Step(frames);
        GameLogic::instance->ForfeitGame();
        run->Step(3);
        EXPECT_EQ(Face(), "") << frames;
    }
}

TEST_F(Reactions, DoNotAppearWhenSwitchedOff) {
    TessaronUserSettings::instance.isShowReactionsEnabled = false;
    React(Emote::Sly);
    run->Step(3);
    EXPECT_EQ(Face(), "");
}

}  // namespace
}  // namespace Tessaron
