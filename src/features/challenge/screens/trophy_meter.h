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

// One of the three trophies of a month, placed on the meter at the number of crowns that it requires.
class QDZTrophyMeterTrophy : public Component {
public:
    struct Parts {
        QDZDailyChallengeTrophyType trophyType;
        Ref<QDZTrophyViewProxy> trophyView;
        Ref<Node> decorativeEffects;
        Ref<Label> crownRequirementLabel;
        Ref<ClipPlayer> stateTransitionAnimation;
    };

    explicit QDZTrophyMeterTrophy(const Parts& argParts) : parts(argParts) {}

    const Parts parts;

    QDZDailyChallengeTrophyType TrophyType() const { return parts.trophyType; }
    void SetState(int argMonth, bool argIsDecorated);
    void SetCrownRequirement(int argCrowns, int argDays);  // also moves the trophy to its place on the meter
    void PlayEarnedAnimation() { parts.stateTransitionAnimation->Play(); }
};

// Shows the crowns of a month and the trophies that they can earn.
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

    // argProgressModifier is added to the number of crowns: -1 shows the state before the latest crown. It does not
    // affect the trophies.
    void SetStateImmediate(DateTime argMonth, int argProgressModifier);
    KRTTweenerPtr AnimateState(DateTime argMonth, int argProgressModifier);  // the caller has to start the tweener
    void UpdateCounterLabel(DateTime argMonth, int argProgressModifier);
    void UpdateButtonBadge();
    void UnloadResources();  // SetStateImmediate loads them again
    void SetInteractionCallback(const Action& argAction);

    Vec3 GetParticleEffectTargetPosition() const;  // the leading edge of the bar, in world space
    const Image& CrownIcon() const { return *parts.crownIcon; }

private:
    void UpdateTrophyIcons(DateTime argMonth, bool argIsAnimated);
};

// Horizontal positions, on the width of a phone. The bar is vertically centred in its place.
struct TrophyMeterLook {
    float barLeft = 320.0f, barRight = 1860.0f, crownAcross = 204.0f;
};
Ref<QDZTrophyMeterView> TrophyMeterTemplate(const Build& argAt, const Place& argPlace, const TrophyMeterLook& argLook,
                                            const Ref<KRTTMPButton>& argTrophyRoomButton = {});

}  // namespace QDZ
