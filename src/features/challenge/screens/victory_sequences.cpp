#include "features/challenge/screens/victory_sequences.h"

#include "features/challenge/challenge_manager.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "tween/color_tweeners.h"
#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"

#include <algorithm>

namespace QDZ {

namespace {

using namespace challenge_clips;
using Sounds = QDZDailyChallengeAudioHooks;
using TrophyType = QDZDailyChallengeTrophyType;

constexpr float CROWN_TO_CALENDAR_ANIMATION_DURATION = 0.5f;
constexpr float CROWN_TO_TROPHY_METER_ANIMATION_DURATION = 0.5f;
constexpr float CROWN_TO_TROPHY_METER_ANIMATION_DELAY = 0.6f;
constexpr float CROWN_FADE_OUT_ANIMATION_DURATION = 0.2f;
constexpr float GHOST_CROWN_POSITION_ANIMATION_DURATION = 0.7f;
constexpr float GHOST_CROWN_POSITION_ANIMATION_DELAY = 0.6f;
constexpr float GHOST_CROWN_FADE_OUT_ANIMATION_DURATION = 0.2f;
constexpr float SPARKLE_END_DELAY = 0.3f;
constexpr float DISMISS_PAUSE_DURATION = 1.5f;

constexpr Color kClear{1.0f, 1.0f, 1.0f, 0.0f};

}  // namespace

// --- Shared functions ---

void QDZDailyChallengeVictoryAnimationSequence::PlayOverlay(Action argOnComplete, const char* argClip) {
    onSequenceComplete = std::move(argOnComplete);
    victoryUI->GetNode().SetActive(true);
    victoryUI->GetNode().SetAsLastSibling();
    PlayClip(View().victory->parts.victoryAnimation, argClip);
    Then({this, &QDZDailyChallengeVictoryAnimationSequence::OnAnimationComplete});
}

float QDZDailyChallengeVictoryAnimationSequence::GetDuration() const {
    return LengthOf(View().victory->parts.victoryAnimation, kFull);
}

void QDZDailyChallengeVictoryAnimationSequence::SetTexts(std::string_view argHeader,
                                                         std::string_view argSubheader) const {
    using Color = QDZVictoryAnimation::VictoryColor;
    View().victory->SetHeaderText(argHeader, Color::Golden, {180, 90});
    View().victory->SetSubheaderText(argSubheader, Color::Golden, {90, 50});
}

void QDZDailyChallengeVictoryAnimationSequence::Start(const KRTTweenerPtr& argTweener, bool argIsBackground) {
    const auto endOf = [](const KRTTweenerPtr& tweener) { return tweener->delay + tweener->duration; };
    if (!argIsBackground && (!longest || endOf(argTweener) > endOf(longest))) longest = argTweener;
    sequenceTweeners.push_back(argTweener);
    argTweener->Start();
}

void QDZDailyChallengeVictoryAnimationSequence::PlayClip(const Ref<ClipPlayer>& argPlayer, const char* argClip,
                                                         float argDelay) {
    Start(KRTEngineAnimationTweener::GetPooledTween(argPlayer.Get(), argPlayer->Find(argClip), argDelay));
}

void QDZDailyChallengeVictoryAnimationSequence::Then(const Action& argNext) {
    // The step still completes if the overlay has been destroyed, so that the steps after it can run.
    std::exchange(longest, nullptr)->onTweenCompleted.Add({this, [this, argNext] {
                                                               if (victoryUI) return argNext();
                                                               std::exchange(onSequenceComplete, nullptr)();
                                                           }});
}

void QDZDailyChallengeVictoryAnimationSequence::End() {
    sequenceTweeners.clear();
    victoryUI->GetNode().SetActive(false);
    std::exchange(onSequenceComplete, nullptr)();
}

void QDZDailyChallengeVictoryAnimationSequence::CancelSequence(bool, bool) {
    for (const KRTTweenerPtr& tweener : std::exchange(sequenceTweeners, {})) tweener->Remove(true, false);
    longest = nullptr;
    onSequenceComplete = nullptr;
    if (victoryUI) victoryUI->GetNode().SetActive(false);
}

// --- The month's trophy ---

void QDZTrophyVictoryAnimationSequence::StartSequence(Action argOnComplete) {
    const TrophyType earned =
        std::max(TheDailyChallenge().GetTrophyTypeEarnedInMonth(completedDate), TrophyType::Bronze);
    constexpr LocKey kTexts[] = {LocKey::QDZ_TROPHY_EARNED_BOTTOM_BRONZE, LocKey::QDZ_TROPHY_EARNED_BOTTOM_SILVER,
                                 LocKey::QDZ_TROPHY_EARNED_BOTTOM_GOLD};
    SetTexts(LocStringExtentions::Get(LocKey::QDZ_TROPHY_EARNED_TOP),
             LocStringExtentions::Get(kTexts[static_cast<int>(earned) - 1]));
    victoryUI->SetTrophyView(completedDate.Month(), earned);
    PlayOverlay(std::move(argOnComplete), earned == TrophyType::Gold ? kGoldTrophy : kFull);
    TheDailyChallenge().Play(&Sounds::trophyEarned);
}

// --- The day's crown ---

void QDZCrownVictoryAnimationSequence::StartSequence(Action argOnComplete) {
    TheDailyChallenge().Play(&Sounds::crownAppear);
    SetTexts({}, {});
    SetVictoryCrownIcon(TheDailyChallenge().Archives().GetRecordForDay(completedDate));
    PlayOverlay(std::move(argOnComplete), kIn);
}

// Shows the calendar as it was before this crown.
void QDZCrownVictoryAnimationSequence::OnAnimationComplete() {
    const auto& calendar = View().calendar->parts;
    calendar.calendar->Init(TheDailyChallenge().TimeProvider(), TheDailyChallenge().Archives());
    View().calendar->GetNode().SetActive(true);
    View().calendar->SelectDay(completedDate);
    QDZDailyChallengeDayIcon& day = calendar.calendar->GetDayIconForDate(completedDate);
    day.SetIsOnQuietly(false);  // days cannot be selected here, and the crown is more visible on a dark background
    day.SetData({completedDate, QDZDailyChallengeDayStatus::Viewed});
    calendar.trophyMeter->SetStateImmediate(completedDate, -1);
    PlayClip(View().squareAnimation, kCalendarIn);
    Then({this, &QDZCrownVictoryAnimationSequence::DropCrown});
}

void QDZCrownVictoryAnimationSequence::MoveIconTo(const Image& argTarget, float argSeconds, float argDelay,
                                                  KRTTweenEasing argEasing) {
    RectNode* icon = View().icon.Get();
    const float scale = victoryUI->ScaleOf(argTarget);
    Start(KRTPositionTweener::GetPooledTween(icon->LocalPosition(), victoryUI->PlaceOf(argTarget), icon, false,
                                             argSeconds, argDelay, argEasing));
    Start(KRTScaleTweener::GetPooledTween(icon->LocalScale(), Vec3{scale, scale, 1.0f}, icon, false, argSeconds,
                                          argDelay, argEasing));
}

void QDZCrownVictoryAnimationSequence::DropCrown() {
    TheDailyChallenge().Play(&Sounds::crownDrop);
    const auto& day = View().calendar->parts.calendar->GetDayIconForDate(completedDate);
    MoveIconTo(day.CrownImage(), CROWN_TO_CALENDAR_ANIMATION_DURATION, 0.0f, KRTTweenEasing::Linear);
    Then({this, &QDZCrownVictoryAnimationSequence::LandOnDay});
}

void QDZCrownVictoryAnimationSequence::LandOnDay() {
    View().calendar->parts.calendar->Refresh();
    View().iconParticles->GetNode().SetLocalPosition(View().icon->LocalPosition());
    View().iconParticles->Play();
    PlayClip(View().iconAnimation, kCrownPulse);
    Then({this, &QDZCrownVictoryAnimationSequence::FlyToMeter});
}

void QDZCrownVictoryAnimationSequence::FlyToMeter() {
    const Image& crown = View().calendar->parts.trophyMeter->CrownIcon();
    MoveIconTo(crown, CROWN_TO_TROPHY_METER_ANIMATION_DURATION, CROWN_TO_TROPHY_METER_ANIMATION_DELAY,
               KRTTweenEasing::SineIn);
    Node& sparkles = View().iconParticles->GetNode();
    Start(KRTPositionTweener::GetPooledTween(sparkles.LocalPosition(), victoryUI->PlaceOf(crown), &sparkles, false,
                                             CROWN_TO_TROPHY_METER_ANIMATION_DURATION,
                                             CROWN_TO_TROPHY_METER_ANIMATION_DELAY, KRTTweenEasing::SineIn));
    Then({this, &QDZCrownVictoryAnimationSequence::ArriveAtMeter});
}

void QDZCrownVictoryAnimationSequence::ArriveAtMeter() {
    const Ref<QDZTrophyMeterView>& meter = View().calendar->parts.trophyMeter;
    meter->UpdateCounterLabel(completedDate, 0);
    TheDailyChallenge().Play(&Sounds::dcNumberIncrease);
    PlayClip(View().iconAnimation, kCrownAtMeter);
    Start(KRTUIGraphicColorTweener::GetPooledTween(Color(), kClear, View().iconView->TargetImage(),
                                                   CROWN_FADE_OUT_ANIMATION_DURATION));

    // A second crown flies on to the end of the bar.
    Node& ghost = View().ghostCrown->GetNode();
    Node& sparkles = View().iconParticles->GetNode();
    const Vec3 from = View().icon->LocalPosition(), to = victoryUI->PlaceOf(meter->GetParticleEffectTargetPosition());
    const auto flight =
        KRTPositionTweener::GetPooledTween(from, to, &ghost, false, GHOST_CROWN_POSITION_ANIMATION_DURATION,
                                           GHOST_CROWN_POSITION_ANIMATION_DELAY, KRTTweenEasing::QuadIn);
    flight->onTweenBegan.Add({this, [this] {
                                  if (!victoryUI) return;
                                  View().ghostCrown->GetNode().SetActive(true);
                                  View().ghostCrown->GetNode().SetLocalScale(View().icon->LocalScale());
                                  View().ghostCrown->SetColor({});
                                  TheDailyChallenge().Play(&Sounds::crownMoveOnMeter);
                              }});
    Start(flight);
    Start(KRTPositionTweener::GetPooledTween(from, to, &sparkles, false, GHOST_CROWN_POSITION_ANIMATION_DURATION,
                                             GHOST_CROWN_POSITION_ANIMATION_DELAY, KRTTweenEasing::QuadIn));
    Then({this, &QDZCrownVictoryAnimationSequence::FillMeter});

    const auto fade = KRTUIGraphicColorTweener::GetPooledTween(
        Color(), kClear, View().ghostCrown.Get(), GHOST_CROWN_FADE_OUT_ANIMATION_DURATION,
        GHOST_CROWN_POSITION_ANIMATION_DELAY + GHOST_CROWN_POSITION_ANIMATION_DURATION + SPARKLE_END_DELAY);
    fade->onTweenBegan.Add({this, [this] {
                                if (victoryUI) View().iconParticles->Stop();
                            }});
    Start(fade, true);
}

void QDZCrownVictoryAnimationSequence::FillMeter() {
    Start(View().calendar->parts.trophyMeter->AnimateState(completedDate, 0));
    Then({this, &QDZCrownVictoryAnimationSequence::LeaveCalendar});
}

void QDZCrownVictoryAnimationSequence::LeaveCalendar() {
    PlayClip(View().squareAnimation, kCalendarOut, DISMISS_PAUSE_DURATION);
    PlayClip(View().victory->parts.victoryAnimation, kOut, DISMISS_PAUSE_DURATION);
    Then({this, &QDZCrownVictoryAnimationSequence::End});
}

float QDZCrownVictoryAnimationSequence::GetDuration() const {
    constexpr float kAtCalendar = 2.0f;
    const Ref<ClipPlayer>& overlay = View().victory->parts.victoryAnimation;
    return LengthOf(overlay, kIn) + kAtCalendar +
           std::max(LengthOf(View().squareAnimation, kCalendarOut), LengthOf(overlay, kOut));
}

}  // namespace QDZ
