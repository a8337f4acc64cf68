#pragma once

#include "features/challenge/screens/trophy_view.h"
#include "foundation/date_time.h"
#include "platform/draw/clip_player.h"
#include "platform/text/label.h"
#include "tween/value_tweeners.h"
#include "ui/horizontal_fill.h"
#include "ui/tmp_button.h"

#include <array>

namespace QDZ {

// One of the three trophies that a month can bring, on the meter where its crowns are reached.
class QDZTrophyMeterTrophy : public Component {
public:
    struct Parts {
        QDZDailyChallengeTrophyType trophyType;
        Ref<QDZTrophyMonthView> trophyView;
        Ref<Node> decorativeEffects;
        Ref<Label> crownRequirementLabel;
        Ref<ClipPlayer> stateTransitionAnimation;
    };

    explicit QDZTrophyMeterTrophy(const Parts& argParts) : parts(argParts) {}

    const Parts parts;

    QDZDailyChallengeTrophyType TrophyType() const { return parts.trophyType; }
    void SetState(int argMonth, bool argIsDecorated);
    void SetCrownRequirement(int argCrowns, int argDays);  // and its place on the way to all days
    void PlayEarnedAnimation() { parts.stateTransitionAnimation->Play(); }
};

// A month's crowns on their way to its trophies.
class QDZTrophyMeterView : public Component {
public:
    static constexpr float SLIDER_ANIMATION_DURATION = 0.7f;

    struct Parts {
        Ref<Label> crownCountLabel;
        Ref<KRTHorizontalFill> progressBar;
        Ref<Image> crownIcon;
        std::array<Ref<QDZTrophyMeterTrophy>, 3> trophies;  // bronze, silver, gold
        Ref<Button> clickableArea = {};
        Ref<KRTTMPButton> trophyRoomButton = {};
    };

    explicit QDZTrophyMeterView(const Parts& argParts) : parts(argParts) {}

    const Parts parts;

    // The modifier is added to the month's crowns: -1 shows it as it was before the latest. The trophies stay as they
    // are recorded.
    void SetStateImmediate(DateTime argMonth, int argProgressModifier);
    KRTTweenerPtr AnimateState(DateTime argMonth, int argProgressModifier);  // for the caller to start
    void UpdateCounterLabel(DateTime argMonth, int argProgressModifier);
    void UpdateButtonBadge();
    void UnloadResources();  // until it shows a month again
    void SetInteractionCallback(const Action& argAction);

    Vec3 GetParticleEffectTargetPosition() const;  // the bar's leading edge, in the world
    const Image& CrownIcon() const { return *parts.crownIcon; }

private:
    void UpdateTrophyIcons(DateTime argMonth, bool argIsAnimated);
};

// As wide as the screen of a phone; the bar's middle is that of its place.
struct TrophyMeterLook {
    float barLeft = 320.0f, barRight = 1860.0f, crownAcross = 204.0f;
};
Ref<QDZTrophyMeterView> TrophyMeterTemplate(const Build& argAt, const Place& argPlace, const TrophyMeterLook& argLook,
                                            const Ref<KRTTMPButton>& argTrophyRoomButton = {});

}  // namespace QDZ
