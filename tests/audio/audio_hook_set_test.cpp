#include "audio/audio_hook_set.h"

#include "audio/audio_fixture.h"

#include <set>

namespace KRT {

namespace {

class AudioHookSetTest : public AudioTest {};

TEST_F(AudioHookSetTest, LimitsTheNumberOfItsSoundsAndDelaysThem) {
    KRTAudioHookSet set;
    set.audioHooks = {KRTAudioHook(Sound(1.0f)), KRTAudioHook(Sound(1.0f)), KRTAudioHook(Sound(1.0f))};
    set.playMode = KRTAudioHookSetPlayMode::Sequence;
    set.minDelayBetweenInstances = 0.2f;
    set.maxInstances = 3;

    const auto first = set.Play(), second = set.Play(), third = set.Play();
    EXPECT_EQ(first->RequestedHook(), &set.audioHooks[0]);
    EXPECT_EQ(third->RequestedHook(), &set.audioHooks[2]);
    EXPECT_EQ(second->RemainingDelay(), 0.2f);
    EXPECT_EQ(third->RemainingDelay(), 0.4f);
    EXPECT_FALSE(set.Play(Completion()));
    EXPECT_EQ(completions, 1);

    manager->StopAllAudio(false);
    set.ResetPlaySequence();
    EXPECT_EQ(set.Play()->RequestedHook(), &set.audioHooks[0]);
    Wait(0.05f, 0.05f);
    EXPECT_NEAR(set.Play()->RemainingDelay(), 0.15f, 1e-4f);
}

TEST_F(AudioHookSetTest, PlaysEveryVariantOfAnArrayBeforeRepeatingAny) {
    const KRTAudioHookArray hooks({KRTAudioHook(Sound(1.0f)), KRTAudioHook(Sound(1.0f)), KRTAudioHook(Sound(1.0f))});
    const KRTAudioHook* last = nullptr;
    for (int pass = 0; pass < 20; ++pass) {
        std::set<const KRTAudioHook*> played;
        for (std::size_t i = 0; i < hooks.Count(); ++i) {
            const KRTAudioHook* hook = hooks.PlayNextRandom()->RequestedHook();
            EXPECT_NE(hook, last);
            played.insert(last = hook);
        }
        EXPECT_EQ(played.size(), hooks.Count());
    }
    EXPECT_FALSE(KRTAudioHookArray().PlayNextRandom(Completion()));
    EXPECT_EQ(completions, 1);
}

}  // namespace

}  // namespace KRT
