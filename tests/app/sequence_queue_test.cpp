#include "app/sequence_queue.h"

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <vector>

namespace KRT {

namespace {

struct SequenceQueueTest : testing::Test {
    // Appends its name to `happened` when it starts. When it is cleaned up, it appends "(name)", or "<name>" if it was
    // interrupted.
    std::shared_ptr<KRTSequenceableAction> Step(char argName, bool argSkippable = false,
                                                bool argAutoSkippable = false) {
        return std::make_shared<KRTSequenceableAction>(
            [this, argName](Action argOnComplete) {
                happened += argName;
                finish = argOnComplete;
                if (finishesAtOnce) argOnComplete();
            },
            [this, argName](bool argInterrupted) {
                happened += argInterrupted ? std::string{'<', argName, '>'} : std::string{'(', argName, ')'};
            },
            argSkippable, argAutoSkippable);
    }
    void Begin() {
        queue.BeginSequences([this] { happened += "."; }, [this](KRTISequence&) { happened += "s"; },
                             [this](KRTISequence&) { happened += "e"; });
    }

    KRTSequenceQueue queue;
    std::string happened;
    Action finish;
    bool finishesAtOnce = false;
};

TEST_F(SequenceQueueTest, PlaysOneStepAfterAnother) {
    Begin();
    EXPECT_EQ(happened, ".");
    happened.clear();
    finishesAtOnce = true;
    queue.Enqueue({Step('a'), nullptr, Step('b')});
    queue.InsertAtFront(Step('z'));
    Begin();
    EXPECT_EQ(happened, "sz(z)esa(a)esb(b)e.");
}

TEST_F(SequenceQueueTest, SkipsAutoSkippableStepsTogetherWithTheCurrentOne) {
    queue.Enqueue({Step('a', true), Step('b', false, true), Step('c', false, true), Step('d'), Step('e', false, true)});
    Begin();
    const Action late = finish;
    queue.SkipSequence();
    EXPECT_EQ(happened, "sa<a><b><c>sd");
    EXPECT_EQ(queue.Length(), 1);
    late();
    queue.SkipSequence();  // d cannot be skipped
    EXPECT_EQ(happened, "sa<a><b><c>sd");
    const Action twice = finish;
    twice();
    twice();
    EXPECT_EQ(happened, "sa<a><b><c>sd(d)ese");
}

TEST_F(SequenceQueueTest, KeepsUnskippableStepsWhenAllAreSkipped) {
    queue.Enqueue({Step('a', true), Step('b', true), Step('c'), Step('d', true)});
    queue.SkipAllSequences();
    EXPECT_EQ(queue.Length(), 4) << "they haven't begun";
    Begin();
    for (int i = 0; i < 2; ++i) queue.SkipAllSequences();
    EXPECT_EQ(happened, "sa<b><d><a>sc");
    finish();
    EXPECT_EQ(happened, "sa<b><d><a>sc(c)e.");
}

TEST_F(SequenceQueueTest, CancelsTheCurrentStepOrAllSteps) {
    queue.Enqueue({Step('a'), Step('b'), Step('c')});
    Begin();
    queue.CancelCurrentSequence(true);
    EXPECT_EQ(happened, "sa<a>esb");
    EXPECT_TRUE(queue.IsSequencePlaying());
    const Action late = finish;
    queue.CancelAllSequences(true);
    late();
    EXPECT_EQ(happened, "sa<a>esb<b>.");
    EXPECT_FALSE(queue.IsSequencePlaying());

    happened.clear();
    queue.Enqueue({Step('d'), Step('e')});
    Begin();
    queue.CancelAllSequences(false);
    EXPECT_EQ(happened, "sd<d>");
}

// Completes in its own DoUpdate, like a step that plays a tween or a timer.
struct SelfMadeStep : KRTISequence {
    bool CanBeSkipped() const override { return false; }
    bool CanBeAutoSkipped() const override { return false; }
    void StartSequence(Action argOnComplete) override { onComplete = argOnComplete; }
    void CancelSequence(bool, bool) override {}
    float GetDuration() const override { return 1.0f; }
    void DoUpdate(KRTTimeVals argTimeVals) override {
        passed += argTimeVals.deltaGameTime;
        if (passed >= GetDuration()) onComplete();
        passed = -1.0f;  // must still be valid memory after the queue has continued
    }
    Action onComplete;
    float passed = 0.0f;
};

TEST_F(SequenceQueueTest, MayBeRestartedWhenAStepCompletesInItsUpdate) {
    queue.Enqueue({std::make_shared<SelfMadeStep>()});
    queue.BeginSequences([this] {
        queue.Enqueue({Step('n')});
        Begin();
    });
    queue.DoUpdate({1.0f, 1.0f});
    EXPECT_EQ(happened, "sn");
    queue.DoUpdate({1.0f, 1.0f});
}

}  // namespace

}  // namespace KRT
