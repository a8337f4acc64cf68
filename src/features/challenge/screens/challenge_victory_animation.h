#pragma once

#include "features/challenge/screens/calendar_view.h"
#include "features/challenge/screens/trophy_meter.h"
#include "platform/draw/particles.h"
#include "platform/scene/canvas_group.h"
#include "screens/victory_animation.h"

namespace QDZ {

// A small calendar with its trophy meter, on which the crown of a day lands.
class QDZDailyChallengesEndGameCalendarElements : public Component {
public:
    struct Parts {
        Ref<Label> headerLabel;
        Ref<QDZDailyChallengesCalendarView> calendar;
        Ref<QDZTrophyMeterView> trophyMeter;
        Ref<QDZThemedDailyChallengeUI> themedElements = {};  // may be null
    };

    explicit QDZDailyChallengesEndGameCalendarElements(const Parts& argParts) : parts(argParts) {}

    const Parts parts;

    void SelectDay(DateTime argDate);

protected:
    void Disable() override;  // unloads the theme
};

// The animation for a won daily challenge: the day's crown or the month's trophy, in front of the rays of a won game.
// It is not on the view stack; the step that shows it also hides it. Everything moves within a square, so that the
// screen can be rotated at any time.
class QDZDailyChallengeVictoryAnimation : public Component {
public:
    struct Parts {
        Ref<QDZVictoryAnimation> victory;
        Ref<Node> sparks;    // around the crown
        Ref<RectNode> icon;  // the flying crown
        Ref<KRTHotSwapImage> iconView;
        Ref<ClipPlayer> iconAnimation;
        Ref<Image> ghostCrown;              // flies along the meter
        Ref<ParticleEffect> iconParticles;  // follow the crown
        Ref<QDZTrophyViewProxy> trophyView;
        Ref<QDZDailyChallengesEndGameCalendarElements> calendar;
        Ref<ClipPlayer> squareAnimation;  // shows and hides the calendar
    };

    explicit QDZDailyChallengeVictoryAnimation(const Parts& argParts) : parts(argParts) {}

    const Parts parts;

    void SetCrownView(CrownImages argCrown) const;
    void SetTrophyView(int argMonth, QDZDailyChallengeTrophyType argType) const;

    // These return the local position and scale that place the crown on a picture or point in the square.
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

// Clips of the whole overlay.
inline constexpr const char* kFull = "Anim_Victory";
inline constexpr const char* kIn = "Anim_Victory_A";
inline constexpr const char* kOut = "Anim_Victory_B";
inline constexpr const char* kGoldTrophy = "Anim_Victory_GoldTrophy";
// Clips of its square.
inline constexpr const char* kCalendarIn = "calendarIn";
inline constexpr const char* kCalendarOut = "calendarOut";
// Clips of the crown.
inline constexpr const char* kCrownPulse = "anim_calendar_crown_pulse";
inline constexpr const char* kCrownAtMeter = "anim_calendar_crown_trophy_bar";

}  // namespace challenge_clips

extern const Template<QDZDailyChallengeVictoryAnimation> kChallengeVictoryTemplate;

}  // namespace QDZ
