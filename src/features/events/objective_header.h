#pragma once

#include "features/events/deal_objective.h"
#include "features/events/event_definition.h"
#include "features/events/objective_display.h"
#include "platform/draw/image.h"
#include "platform/draw/particles.h"
#include "platform/text/label.h"
#include "screens/winning_sequence.h"
#include "tween/tween_sequencer.h"
#include "ui/background_dimmer.h"
#include "ui/multi_layout_ui.h"

#include <memory>
#include <vector>

namespace QDZ {

// Shows the objectives whose goals have the same objectiveHeaderDisplaySO.
class QDZObjectiveHeaderDisplay : public Component {
public:
    struct Parts {
        const QDZObjectiveHeaderDisplayBaseSO* objectiveHeaderDisplaySO = nullptr;
        Ref<Label> objectiveDescription = {};
        Ref<Image> objectiveImage = {};
        Ref<Label> objectiveProgressLabel = {};
    };

    explicit QDZObjectiveHeaderDisplay(const Parts& argParts) : parts(argParts) {}

    const QDZObjectiveHeaderDisplayBaseSO* GetHeaderDisplaySO() const { return parts.objectiveHeaderDisplaySO; }
    virtual void ConfigureObjectiveDisplay(const QDZObjectiveGoal& argGoal);
    virtual void UpdateObjectiveProgressDisplay(const QDZObjectiveGoal& argGoal);
    virtual void SetObjectiveDisplayAchievedState(bool) {}  // for displays that change when the objective is achieved

protected:
    Parts parts;
};

// The animations of the objective: it appears, rises to its place below the header, and returns to the middle when it
// is achieved.
struct QDZObjectiveHeaderAnimations {
    struct Movement {
        float duration, delay;  // seconds
        KRTTweenEasing easing = KRTTweenEasing::CubeInOut;
    };
    Movement transitionIn{1.5f, 0.05f, KRTTweenEasing::CubeOut};
    Movement rise{1.0f, 2.5f};  // the delay counts from the start of the intro, not from the end of transitionIn
    Movement complete{1.5f, 0.05f};
    Movement completedMessage{0.4f, 0.0f, KRTTweenEasing::CubeOut};
    Movement gleam{0.5f, 0.1f, KRTTweenEasing::Linear};
    Movement pulse{0.2f, 0.0f, KRTTweenEasing::QuadOut};
    Vec2 pulseScale{1.1f, 1.1f};
    KRTTweenerBase::PlayStyle pulseStyle = KRTTweenerBase::PlayStyle::PingPongOnce;
    float extraDelayAtEnd = 1.0f;
    float fastForwardTimeScale = 4.0f;  // after a touch
};

// One layout of the strip below the header that shows the objective of the deal.
class QDZObjectiveHeaderElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        std::vector<Ref<QDZObjectiveHeaderDisplay>> objectiveHeaders;
        Ref<RectNode> objectiveContainer;  // moves; anchored to the upper edge of its parent
        Ref<RectNode> objectiveHeaderBar;  // pulses
        Ref<Image> objectiveLeftDecoration, objectiveRightDecoration;
        Ref<RectNode> objectiveGleamContainer = {};
        Ref<RectNode> objectiveCompleteContainer;  // the text for an achieved objective
        Ref<ParticleEffect> achievedObjectiveParticles = {};
        float beyondEdges = 0.0f;  // how far the strip extends beyond the screen on both sides, for round corners
        QDZObjectiveHeaderAnimations animations = {};
    };

    explicit QDZObjectiveHeaderElements(const Parts& argParts);

    // Throws if the goal has no display.
    void ConfigureObjectiveDisplay(const QDZObjectiveGoal& argGoal, bool argIsAchieved);
    void UpdateObjectiveProgressDisplay(const QDZObjectiveGoal& argGoal);
    void SetObjectiveDisplayAchievedState(bool argIsAchieved);
    void SetObjectiveDecorationImages(const QDZObjectiveHeaderTheme* argTheme);  // null for no decorations
    void SetRestPosition(float argBelowEdge);                                    // canvas units
    void ResetObjectiveContainerState();
    float GetHeight() const;  // canvas units

    // Starting an animation cancels the previous one. argDimmer may be null.
    void PrepareForObjectiveIntroAnimation();
    void PlayObjectiveIntroAnimation(KRTBackgroundDimmer* argDimmer);
    void PlayObjectiveCompleteAnimation(KRTBackgroundDimmer* argDimmer, Action argOnComplete);
    void CleanUpObjectiveAnimationSequence(bool argIsUndoCancel = false, bool argCallTweenersOnComplete = false);
    void EndTweeners();  // jumps to the end of the animation
    bool IsTweenSequencePlaying() const { return tweenSequence && tweenSequence->IsPlaying(); }

    const Parts parts;

private:
    using Animations = QDZObjectiveHeaderAnimations;

    KRTTweenerPtr Move(RectNode& argNode, Vec2 argFrom, Vec2 argTo, const Animations::Movement& argHow, float argDelay,
                       Action argOnBegan = nullptr) const;
    KRTTweenerPtr Gleam(float argOffset) const;
    KRTTweenerPtr Pulse(float argDelay) const;
    void StartSequence(const std::vector<KRTTweenerPtr>& argTweeners, KRTBackgroundDimmer* argDimmer,
                       Action argOnComplete);
    float Width() const;
    Vec2 ScreenCentre() const;  // as a position of objectiveContainer
    Vec2 BesideScreen() const;  // left of the screen, where the strip is invisible

    QDZObjectiveHeaderDisplay* activeObjectiveHeader = nullptr;
    std::shared_ptr<KRTTweenSequenceController> tweenSequence;
    Vec2 restPosition, completeRestPosition;
};

// The strip in all layouts. It dims the table while the strip is moving.
class QDZObjectiveHeaderController : public KRTMultiLayoutUI<QDZObjectiveHeaderElements>,
                                     public virtual KRTIPersistentUI {
public:
    struct Parts {
        LayoutVariants layouts;
        Ref<KRTBackgroundDimmer> dimmer;
    };

    explicit QDZObjectiveHeaderController(Parts argParts)
        : KRTMultiLayoutUI({std::move(argParts.layouts)}), dimmer(argParts.dimmer) {}

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;

    void Configure(const QDZObjectiveGoal& argGoal, const QDZObjectiveHeaderTheme* argTheme);
    void UpdateProgress(const QDZObjectiveGoal& argGoal);
    void SetObjectiveContainerVisibility(bool argIsVisible);  // also reserves room for it on the table
    void HandleHUDVisible(bool argIsVisible);                 // fades with the other bars, but keeps its room

    void PrepareForObjectiveIntroAnimation();  // hides the strip until the intro starts
    void PlayObjectiveIntroAnimation();
    void PlayObjectiveCompleteAnimation(Action argOnComplete);  // the strip is hidden at the end
    bool IsAnimating() const;

private:
    void PlaceBelowHeader();

    Ref<KRTBackgroundDimmer> dimmer;
    bool isShown = false;
};

// For a game's winning sequences, after a deal whose objective was achieved.
class QDZWeeklyEventDealObjectiveAchievedSequence : public QDZWinningSequenceBase {
public:
    explicit QDZWeeklyEventDealObjectiveAchievedSequence(Ref<QDZObjectiveHeaderController> argHeader)
        : header(std::move(argHeader)) {
        canBeSkipped = false;
    }

    bool CanBeAutoSkipped() const override { return false; }
    float GetDuration() const override { return 0.0f; }
    void StartSequence(Action argOnComplete) override;
    void CancelSequence(bool, bool) override {}

private:
    Ref<QDZObjectiveHeaderController> header;
};

extern const Template<QDZObjectiveHeaderController> kObjectiveHeaderTemplate;

}  // namespace QDZ
