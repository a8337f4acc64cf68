#pragma once

#include "meta/leagues/screens/leagues_badge.h"
#include "tween/tweener_base.h"

#include <memory>
#include <utility>

namespace QDZ {

// Carries the points of a game from the results to the hub, drawn above both. It grows at the tag in the results, waits
// while the screens change, and then flies to the player's row in the table.
class QDZLeaguesPointsTallyBadge : public Component {
public:
    static constexpr float BADGE_INIT_ANIM_TIME = 0.65f;
    static constexpr float BADGE_TRANSITION_DELAY_TIME = 1.0f;  // from the hub's opening to the flight
    static constexpr float BADGE_TRANSITION_ANIM_TIME = 0.75f;
    static constexpr float BADGE_INITIAL_SCALE_MODIFIER = 1.5f;

    explicit QDZLeaguesPointsTallyBadge(const LeaguesPointsTag& argTag) : tag(argTag) {}

    // Places the badge on argOrigin, with the same look, and lets it grow. Does nothing if argOrigin is null.
    void InitiateBadgeTransitionWithOriginImage(const Image* argOrigin);
    void SetPointsTallyBadgePoints(int argDelta) const { tag.SetPoints(argDelta); }
    void SetPointsTallyBadgeSprite(std::shared_ptr<const Sprite> argSprite) const {
        tag.face->SetSprite(std::move(argSprite));
    }
    void SetPointsTallyBadgeActive(bool argIsActive) const;           // an active badge is in front of everything else
    void SetBadgeToTravelToDestination(const Image* argDestination);  // ignored if the badge is hidden
    void CancelTransitionAnimation();                                 // hides the badge at once
    void ForcePointsTallyBadgeToTop() const { GetNode().SetAsLastSibling(); }

private:
    // A position and a scale on the canvas.
    struct Spot {
        Vec2 middle;
        float scale;
    };
    static Spot SpotOf(const Image& argImage);
    void MoveTo(const Spot& argTo, float argSeconds, Action argThen);
    void SetSpot(const Spot& argSpot);

    const LeaguesPointsTag tag;
    Spot spot{};
    KRTTweenerPtr badgeAnimation;
    bool isTransitioning = false;
};

// Hidden until InitiateBadgeTransitionWithOriginImage is called.
Ref<QDZLeaguesPointsTallyBadge> PointsTallyBadgeTemplate(const Build& argCanvas);

}  // namespace QDZ
