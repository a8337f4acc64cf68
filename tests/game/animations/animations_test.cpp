#include "game/animations/animation_group.h"
#include "game/animations/animation_manager.h"
#include "platform/files/asset_folder.h"
#include "platform/files/files.h"
#include "support/fresh_stage.h"
#include "support/scratch_folder.h"

#include <gtest/gtest.h>

#include <string>

namespace Tessaron {
namespace {

// Appends its events to a text that the test compares.
class Recorded : public GameViewAnimation {
public:
    Recorded(std::string argName, std::string& argEvents, bool argIsOverAtOnce = false)
        : name(std::move(argName)), events(argEvents), isOverAtOnce(argIsOverAtOnce) {
        AddOnComplete([this] { events += name + " done, "; });
    }
    void Play(Action argOnComplete) override {
        GameViewAnimation::Play(std::move(argOnComplete));
        if (isOverAtOnce) End();
    }
    void End() { SetAnimationComplete(); }

protected:
    void MoveToEnd() override {
        if (!std::exchange(isInPlace, true)) events += name + " in place, ";
    }

private:
    std::string name;
    std::string& events;
    bool isOverAtOnce;
    bool isInPlace = false;
};

class AnimationTest : public FreshStage {
protected:
    AnimationTest() { root.AddChild("animations").Add<AnimationManager>(); }
    ~AnimationTest() override { ResetStage(); }

    std::shared_ptr<Recorded> Make(std::string argName, bool argIsOverAtOnce = false) {
        return std::make_shared<Recorded>(std::move(argName), events, argIsOverAtOnce);
    }
    Action Note(std::string argText) {
        return [this, text = std::move(argText)] { events += text + ", "; };
    }

    std::string events;
};

TEST_F(AnimationTest, GroupCompletesWithItsLastAnimation) {
    const auto a = Make("a"), b = Make("b", true);
    AnimationGroup group;
    group.AddAnimation(a);
    group.AddAnimation(b);
    group.Play(Note("all done"));
    EXPECT_TRUE(group.IsPlaying());
    a->End();
    a->End();
    EXPECT_EQ(events, "b in place, b done, a in place, a done, all done, ");
}

TEST_F(AnimationTest, GroupWithoutRunningAnimationsCompletesAtOnce) {
    AnimationGroup empty;
    empty.Play(Note("empty"));
    AnimationGroup quick;
    quick.AddAnimation(Make("a", true));
    quick.Play(Note("quick"));
    EXPECT_EQ(events, "empty, a in place, a done, quick, ");
}

// All animations must be at their end before the group's callback is called.
TEST_F(AnimationTest, CancelledGroupEndsItsAnimationsAndCallsBackOnce) {
    const auto a = Make("a"), b = Make("b");
    AnimationGroup group;
    group.AddAnimation(a);
    group.AddAnimation(b);
    group.Play(Note("all done"));
    a->End();
    events.clear();
    group.Cancel();
    group.Cancel();
    b->End();
    EXPECT_EQ(events, "b in place, all done, b done, ");
}

TEST_F(AnimationTest, ForcedEndIncludesAnimationsStartedByCallbacks) {
    AnimationManager& manager = *AnimationManager::instance;
    manager.PlayAnimation(Make("a"), [&] { manager.PlayAnimation(Make("b"), Note("last")); });
    manager.ForceCompleteAllAnimations();
    EXPECT_EQ(events, "a in place, b in place, last, ");
    EXPECT_FALSE(manager.IsTableStill());  // until the next frame
    manager.DoUpdate({});
    EXPECT_TRUE(manager.IsTableStill());
}

TEST(AnimationsParameters, LoadTheGamesFileAndReportWrongFields) {
    TessaronAnimationsParameters parameters;
    EXPECT_EQ(parameters.Load(Resources().Find("config/animations")), "");
    EXPECT_GT(parameters.relayout.positionTweenData.duration, 0.0f);

    const ScratchFolder folder;
    const auto read = [&](const char* argText) {
        EXPECT_TRUE(files::Replace(folder / "animations.json", argText));
        return TessaronAnimationsParameters().Load(folder / "animations.json");
    };
    EXPECT_EQ(read(R"({"relayout": {"position": {"easing": "Springy"}}})"),
              "animations.json: relayout.position.easing: \"Springy\" is no easing");
    EXPECT_EQ(read(R"({"humanPlayerTilePlacement": {"distanceRatio": 0}})"),
              "animations.json: humanPlayerTilePlacement.distanceRatio: a distance above 0 is expected");
}

}  // namespace
}  // namespace Tessaron
