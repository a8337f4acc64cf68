#include "tween/tween_fixture.h"
#include "tween/tween_sequencer.h"
#include "tween/tween_tracker.h"

namespace KRT {

namespace {

struct Sound : KRTISequenceSound {
    explicit Sound(float argDelay) : delay(argDelay) {}
    float RemainingDelay() const override { return delay; }
    void StopAndComplete() override { stopped = true; }
    float delay;
    bool stopped = false;
};

class SequencerTest : public TweenTest {
protected:
    SequencerTest() {
        sequencer->onSequenceCompleted += {this_, [this](bool argCancelled, bool argUndo) {
                                               log += argCancelled ? "cancelled" : "completed";
                                               log += argUndo ? " undo;" : ";";
                                           }};
    }
    struct Listener : Tracked {
    } listener;
    Listener* this_ = &listener;
    std::shared_ptr<KRTTweenSequencer> sequencer = std::make_shared<KRTTweenSequencer>();
    std::string log;
};

TEST_F(SequencerTest, CompletesWithItsLastTweenerAndAtOnceWhenEmpty) {
    sequencer->StartSequence();
    EXPECT_EQ(log, "completed;");
    sequencer->AddTweeners({Recorder(1), Recorder(1, 1)});
    EXPECT_FLOAT_EQ(sequencer->CalculateTotalDuration(), 2.0f);
    sequencer->StartSequence();
    Step(0.25f, 6);
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(log, "completed;");
    Step(0.25f, 5);
    EXPECT_EQ(log, "completed;completed;");
}

TEST_F(SequencerTest, WaitsForTweenersThatHaveNotMovedYet) {
    sequencer->AddTweeners({Recorder(0), Recorder(0.5f)});
    sequencer->StartSequence();
    Step(0.25f);
    EXPECT_EQ(log, "");
    Step(0.25f, 3);
    EXPECT_EQ(log, "completed;");
}

TEST_F(SequencerTest, StopsTweenersAndInterruptibleSoundsWhenCancelled) {
    const auto interruptible = std::make_shared<Sound>(0.0f);
    const auto sounding = std::make_shared<Sound>(0.0f);
    const auto waiting = std::make_shared<Sound>(0.5f);
    sequencer->AddTweener(
        KRTGenericTweener::GetPooledTween([this](float argFactor) { applied.push_back(argFactor); }, 1.0f));
    sequencer->AddAudioRequest(interruptible, true);
    sequencer->AddTweeners({sounding, waiting}, false);
    sequencer->StartSequence();
    Step(0.25f, 2);
    const std::size_t before = applied.size();
    sequencer->CancelSequence(true, false);
    Step(0.25f, 4);
    EXPECT_EQ(applied.size(), before);
    EXPECT_EQ(log, "cancelled undo;");
    EXPECT_TRUE(interruptible->stopped);
    EXPECT_FALSE(sounding->stopped);
    EXPECT_TRUE(waiting->stopped);
}

TEST_F(SequencerTest, CompletesIfATweenerIsRemovedElsewhere) {
    const auto removed = KRTGenericTweener::GetPooledTween(KRTGenericTweener::OnTween(), 5.0f);
    sequencer->AddTweeners({removed, Recorder(0.5f)});
    sequencer->StartSequence();
    Step(0.25f);
    removed->Remove(false, false);
    Step(0.25f, 4);
    EXPECT_EQ(log, "completed;");
}

TEST_F(SequencerTest, CompletesEvenIfItsCallerHasReleasedIt) {
    sequencer->AddTweeners({Recorder(0.5f), Recorder(1)});
    sequencer->StartSequence();
    auto tracker = std::make_shared<KRTTweenTracker>(std::vector<KRTTweenerPtr>{Recorder(1)});
    tracker->onAllTweensComplete.Add([this] { log += "all done;"; });
    tracker->StartAllTweens(false);
    const std::weak_ptr<KRTTweenGroup> groups[] = {std::exchange(sequencer, nullptr), std::exchange(tracker, nullptr)};
    Step(0.25f, 6);
    EXPECT_EQ(log, "completed;all done;");
    for (const auto& group : groups) EXPECT_TRUE(group.expired());
}

TEST_F(SequencerTest, CanBePartOfAnotherSequencer) {
    sequencer->AddTweener(Recorder(0.5f));
    KRTTweenSequencer outer;
    outer.AddTweener(KRTSequenceTweener::Create(sequencer, 0.25f));
    outer.StartSequence();
    Step(0.25f, 2);
    EXPECT_TRUE(sequencer->IsPlaying());
    Step(0.25f, 6);
    EXPECT_FALSE(outer.IsPlaying());
    EXPECT_EQ(log, "completed;");
    EXPECT_EQ(completions, 1);
}

TEST_F(TweenTest, ReportsOnceThatAllTrackedTweenersAreDone) {
    int done = 0;
    const auto inner = std::make_shared<KRTTweenTracker>(std::vector<KRTTweenerPtr>{Recorder(0.5f)});
    KRTTweenTracker tracker({Recorder(0), Recorder(0.25f)});
    tracker.TrackOtherTracker(inner);
    tracker.onAllTweensComplete.Add([&done] { ++done; });
    tracker.StartAllTweens(true);
    Step(0.25f, 3);
    EXPECT_EQ(done, 0);
    Step(0.25f, 3);
    EXPECT_EQ(done, 1);

    KRTTweenTracker stopped({Recorder(1)});
    stopped.onAllTweensComplete.Add([&done] { ++done; });
    stopped.StartAllTweens(false);
    stopped.StopAllTweens(false, true, false);
    EXPECT_EQ(applied.back(), 1.0f);
    EXPECT_EQ(done, 1);
}

}  // namespace

}  // namespace KRT
