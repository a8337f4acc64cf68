#pragma once

#include "app/sequence.h"
#include "features/challenge/screens/challenge_victory_animation.h"

#include <memory>
#include <string>
#include <vector>

namespace QDZ {

// The steps that follow a daily challenge that was won. The manager knows of it by then: first comes the day's crown,
// and if that has brought a trophy, the month's trophy. They play to their end.
class QDZDailyChallengeVictoryAnimationSequence : public KRTISequence, public Tracked {
public:
    QDZDailyChallengeVictoryAnimationSequence(Ref<QDZDailyChallengeVictoryAnimation> argVictoryUI,
                                              DateTime argCompletedDate)
        : victoryUI(std::move(argVictoryUI)), completedDate(argCompletedDate) {}

    bool CanBeSkipped() const override { return false; }
    bool CanBeAutoSkipped() const override { return false; }
    void CancelSequence(bool argPerformCallback,
                        bool argImmediate) override;  // without its completion, if asked or not

protected:
    const QDZDailyChallengeVictoryAnimation::Parts& View() const { return victoryUI->parts; }
    void ShowOverlay() const;
    void SetTexts(std::string_view argHeader, std::string_view argSubheader) const;

    // Then waits for the longest of those started before it, unless they go on by the side.
    void Start(const KRTTweenerPtr& argTweener, bool argIsAside = false);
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
    float GetDuration() const override;
};

// The crown shows, drops onto its day, flies to the meter and fills it.
class QDZCrownVictoryAnimationSequence : public QDZDailyChallengeVictoryAnimationSequence {
public:
    using QDZDailyChallengeVictoryAnimationSequence::QDZDailyChallengeVictoryAnimationSequence;

    void StartSequence(Action argOnComplete) override;
    float GetDuration() const override;

protected:
    virtual void SetVictoryCrownIcon(const QDZDailyChallengeDayRecord& argRecord) {
        victoryUI->SetCrownView(CrownImageFor(argRecord));
    }

private:
    void ShowCalendar();
    void DropCrown();
    void LandOnDay();
    void FlyToMeter();
    void ArriveAtMeter();
    void FillMeter();
    void LeaveCalendar();

    void MoveIconTo(const Image& argTarget, float argSeconds, float argDelay, KRTTweenEasing argEasing);
};

}  // namespace QDZ
