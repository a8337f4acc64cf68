#pragma once

#include "features/challenge/screens/calendar_view.h"
#include "features/challenge/screens/trophy_meter.h"
#include "platform/draw/particles.h"
#include "platform/scene/canvas_group.h"
#include "screens/victory_animation.h"

namespace QDZ {

// A small calendar with its trophies, on which a day's crown lands.
class QDZDailyChallengesEndGameCalendarElements : public Component {
public:
    struct Parts {
        Ref<Label> headerLabel;
        Ref<QDZDailyChallengesCalendarView> calendar;
        Ref<QDZTrophyMeterView> trophyMeter;
    };

    explicit QDZDailyChallengesEndGameCalendarElements(const Parts& argParts) : parts(argParts) {}

    const Parts parts;

    void SelectDay(DateTime argDate);
};

// What shows that a daily challenge is won: the day's crown, or the month's trophy, in the light of a won game. It is
// no view of the stack: the step that shows it hides it again. Everything on it moves within one square, so the screen
// may be turned at any moment.
class QDZDailyChallengeVictoryAnimation : public Component {
public:
    struct Parts {
        Ref<QDZVictoryAnimation> victory;
        Ref<Node> sparks;    // around the crown
        Ref<RectNode> icon;  // the crown, as it flies
        Ref<KRTHotSwapImage> iconView;
        Ref<ClipPlayer> iconAnimation;
        Ref<Image> ghostCrown;              // flies along the meter
        Ref<ParticleEffect> iconParticles;  // follow it
        Ref<QDZTrophyMonthView> trophyView;
        Ref<QDZDailyChallengesEndGameCalendarElements> calendar;
        Ref<ClipPlayer> squareAnimation;  // lets the calendar come and go
    };

    explicit QDZDailyChallengeVictoryAnimation(const Parts& argParts) : parts(argParts) {}

    const Parts parts;

    void SetCrownView(CrownImages argCrown) const;
    void SetTrophyView(int argMonth, QDZDailyChallengeTrophyType argType) const;

    // Of something in the square, as the crown's own.
    Vec3 PlaceOf(const Image& argPicture) const;
    Vec3 PlaceOf(Vec3 argWorldPoint) const;
    float ScaleOf(const Image& argPicture) const;

protected:
    void Wake() override;
    void Enable() override { FitToScreen(); }

private:
    void Reset() const;
    void FitToScreen() const;
};

namespace challenge_clips {

// On the whole overlay.
inline constexpr const char* kFull = "Anim_Victory";
inline constexpr const char* kIn = "Anim_Victory_A";
inline constexpr const char* kOut = "Anim_Victory_B";
inline constexpr const char* kGoldTrophy = "Anim_Victory_GoldTrophy";
// On its square.
inline constexpr const char* kCalendarIn = "calendarIn";
inline constexpr const char* kCalendarOut = "calendarOut";
// On the crown.
inline constexpr const char* kCrownPulse = "anim_calendar_crown_pulse";
inline constexpr const char* kCrownAtMeter = "anim_calendar_crown_trophy_bar";

}  // namespace challenge_clips

extern const Template<QDZDailyChallengeVictoryAnimation> kChallengeVictoryTemplate;

}  // namespace QDZ
