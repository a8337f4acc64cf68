#pragma once

#include "app/sequence.h"
#include "features/challenge/screens/challenge_victory_animation.h"

#include <memory>
#include <string>
#include <vector>

namespace QDZ {

// Base class of the steps after a won daily challenge: first the day's crown, then the month's trophy, if the crown has
// earned one. The manager must already have marked the day as completed. These steps cannot be skipped.
class QDZDailyChallengeVictoryAnimationSequence : public KRTISequence, public Tracked {
public:
    QDZDailyChallengeVictoryAnimationSequence(Ref<QDZDailyChallengeVictoryAnimation> argVictoryUI,
                                              DateTime argCompletedDate)
        : victoryUI(std::move(argVictoryUI)), completedDate(argCompletedDate) {}

    bool CanBeSkipped() const override { return false; }
    bool CanBeAutoSkipped() const override { return false; }
    void StartSequence(Action argOnComplete) override { PlayOverlay(std::move(argOnComplete), challenge_clips::kFull); }
    float GetDuration() const override;
    // Ignores both flags, and never calls the completion callback.
    void CancelSequence(bool argPerformCallback, bool argImmediate) override;

protected:
    const QDZDailyChallengeVictoryAnimation::Parts& View() const { return victoryUI->parts; }
    // Shows the overlay with one of its clips, then calls OnAnimationComplete.
    void PlayOverlay(Action argOnComplete, const char* argClip);
    virtual void OnAnimationComplete() { End(); }
    void SetTexts(std::string_view argHeader, std::string_view argSubheader) const;

    // `Start` starts a tweener. `Then` waits for the longest tweener started before it, except for those with
    // argIsBackground.
    void Start(const KRTTweenerPtr& argTweener, bool argIsBackground = false);
    void PlayClip(const Ref<ClipPlayer>& argPlayer, const char* argClip, float argDelay = 0.0f);
    void Then(const Action& argNext);
    void End();
    static float LengthOf(const Ref<ClipPlayer>& argPlayer, const char* argClip) {
        return argPlayer->Find(argClip)->Length();
    }

    Ref<QDZDailyChallengeVictoryAnimation> victoryUI;
    DateTime completedDate;
    Action onSequenceComplete;

private:
    std::vector<KRTTweenerPtr> sequenceTweeners;
    KRTTweenerPtr longest;
};

class QDZTrophyVictoryAnimationSequence final : public QDZDailyChallengeVictoryAnimationSequence {
public:
    using QDZDailyChallengeVictoryAnimationSequence::QDZDailyChallengeVictoryAnimationSequence;

    void StartSequence(Action argOnComplete) override;
};

// The crown appears, drops onto its day, flies to the meter and fills it.
class QDZCrownVictoryAnimationSequence : public QDZDailyChallengeVictoryAnimationSequence {
public:
    using QDZDailyChallengeVictoryAnimationSequence::QDZDailyChallengeVictoryAnimationSequence;

    void StartSequence(Action argOnComplete) override;
    float GetDuration() const override;

protected:
    void OnAnimationComplete() override;  // shows the calendar
    virtual void SetVictoryCrownIcon(const QDZDailyChallengeDayRecord& argRecord) {
        victoryUI->SetCrownView(CrownImageFor(argRecord));
    }

private:
    void DropCrown();
    void LandOnDay();
    void FlyToMeter();
    void ArriveAtMeter();
    void FillMeter();
    void LeaveCalendar();

    void MoveIconTo(const Image& argTarget, float argSeconds, float argDelay, KRTTweenEasing argEasing);
};

}  // namespace QDZ
