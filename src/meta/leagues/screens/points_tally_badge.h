#pragma once

#include "meta/leagues/screens/leagues_badge.h"
#include "tween/tweener_base.h"

namespace QDZ {

// Carries the points of a game from its results into the hub, above both: it grows out of the tag in the results, waits
// while the screens change, and flies to the player's place in the table.
class QDZLeaguesPointsTallyBadge : public Component {
public:
    static constexpr float BADGE_INIT_ANIM_TIME = 0.65f;
    static constexpr float BADGE_TRANSITION_DELAY_TIME = 1.0f;  // from the hub's opening to the flight
    static constexpr float BADGE_TRANSITION_ANIM_TIME = 0.75f;
    static constexpr float BADGE_INITIAL_SCALE_MODIFIER = 1.5f;

    explicit QDZLeaguesPointsTallyBadge(const LeaguesPointsTag& argTag) : tag(argTag) {}

    // Takes the place and the looks of a tag, and begins to grow. Nothing happens for null.
    void InitiateBadgeTransitionWithOriginImage(const Image* argOrigin);
    void SetPointsTallyBadgePoints(int argDelta) const { tag.SetPoints(argDelta); }
    void SetBadgeToTravelToDestination(const Image* argDestination);  // only one that has been initiated
    void CancelTransitionAnimation();                                 // it is gone at once
    void ForcePointsTallyBadgeToTop() const { GetNode().SetAsLastSibling(); }

private:
    // On the canvas.
    struct Spot {
        Vec2 middle;
        float scale;
    };
    static Spot SpotOf(const Image& argImage);
    void MoveTo(const Spot& argTo, float argSeconds, Action argThen);
    void TakePlace(const Spot& argSpot);

    const LeaguesPointsTag tag;
    Spot spot{};
    KRTTweenerPtr badgeAnimation;
    bool isTransitioning = false;
};

// Hidden until somebody sends it on its way.
Ref<QDZLeaguesPointsTallyBadge> PointsTallyBadgeTemplate(const Build& argCanvas);

}  // namespace QDZ
