#include "platform/base/clock.h"
#include "platform/draw/clip_player.h"
#include "platform/draw/image.h"
#include "platform/draw/particles.h"
#include "platform/program/headless_run.h"
#include "platform/scene/build.h"
#include "platform/scene/canvas_group.h"

#include <gtest/gtest.h>

namespace {

using namespace engine;

class Motion : public testing::Test {
protected:
    HeadlessRun run;
    Build root = Build(TheStage().Root().AddRectChild("root"));
};

std::shared_ptr<AnimationClip> Rise(const char* argName, float argTo, bool argLoops = false) {
    return std::make_shared<AnimationClip>(
        argName,
        std::vector<AnimationClip::Track>{
            {"", Animated::AnchoredY, Curve::Linear({{0.0f, 0.0f}, {1.0f, argTo}})},
            {"nobody", Animated::Active, Curve::Linear({{0.0f, 0.0f}})},
            {"inside/group", Animated::Alpha, Curve::Linear({{0.0f, 1.0f}, {0.5f, 0.0f}})},
        },
        argLoops);
}

TEST_F(Motion, ClipsPlayInSequenceAndCanPoseWithoutPlaying) {
    const Ref<CanvasGroup> group = root.Add("inside").Add("group").Attach<CanvasGroup>();
    const Ref<ClipPlayer> player = root.Attach<ClipPlayer>({.clip = Rise("rise", 100.0f), .playsAutomatically = false});
    player->AddClip(Rise("further", 200.0f, true));
    EXPECT_FALSE(player->IsPlaying());
    const auto height = [&] { return root.GetRect().AnchoredPosition().y; };

    EXPECT_TRUE(player->Pose("rise", 0.25f));
    EXPECT_FLOAT_EQ(height(), 25.0f);
    EXPECT_FLOAT_EQ(group->Alpha(), 0.5f);
    EXPECT_FALSE(player->Pose("missing", 0.25f));
    EXPECT_FALSE(player->IsPlaying());

    run.Step();
    EXPECT_TRUE(player->Play());
    player->PlayAfterCurrent("further");
    run.StepSeconds(0.5);
    EXPECT_NEAR(height(), 50.0f, 2.0f);
    run.StepSeconds(0.55);
    EXPECT_TRUE(player->IsPlaying("further"));
    run.StepSeconds(1.45);
    EXPECT_NEAR(height(), 100.0f, 8.0f) << "in the second pass of the loop";
    player->Stop();
    const float left = height();
    run.Step(5);
    EXPECT_EQ(height(), left);
}

TEST_F(Motion, ParticlesLiveForTheirConfiguredTime) {
    const auto burst = root.Put<ParticleEffect>("burst", Center(), {.burst = 10, .seconds = 0.1f, .life = 0.5f});
    const auto stream =
        burst.Put<ParticleEffect>("stream", Center(), {.perSecond = 20.0f, .seconds = 1.0f, .life = 0.25f});
    run.Step();
    EXPECT_FALSE(burst->IsAlive());
    burst->Play();
    EXPECT_EQ(burst->LiveCount(), 10);
    run.StepSeconds(0.4);
    EXPECT_EQ(burst->LiveCount(), 10);
    EXPECT_NEAR(stream->LiveCount(), 5, 1);
    run.StepSeconds(0.2);
    EXPECT_EQ(burst->LiveCount(), 0);
    EXPECT_FALSE(burst->IsAlive(false));
    EXPECT_TRUE(burst->IsAlive()) << "the child effect still emits particles";
    run.StepSeconds(0.8);
    EXPECT_FALSE(burst->IsAlive());

    burst.GetNode().SetActive(false);
    burst->Play();
    EXPECT_EQ(burst->LiveCount(), 0) << "a hidden effect emits none, because it would never remove them";
}

}  // namespace
