#include "meta/leagues/screens/points_tally_badge.h"

#include "meta/leagues/leagues_manager.h"
#include "tween/value_tweeners.h"
#include "ui/rect_node_functions.h"

#include <utility>

namespace QDZ {

void QDZLeaguesPointsTallyBadge::InitiateBadgeTransitionWithOriginImage(const Image* argOrigin) {
    if (!argOrigin) return;
    CancelTransitionAnimation();
    if (const QDZLeaguesManager* leagues = QDZLeaguesManager::instance.Get()) {
        tag.SetTier(leagues->GetTier(leagues->GetCurrentLeagueTier()));
    }
    SetPointsTallyBadgeSprite(argOrigin->GetSprite());
    isTransitioning = true;
    SetPointsTallyBadgeActive(true);
    SetSpot(SpotOf(*argOrigin));
    MoveTo({spot.middle, spot.scale * BADGE_INITIAL_SCALE_MODIFIER}, BADGE_INIT_ANIM_TIME, nullptr);
}

void QDZLeaguesPointsTallyBadge::SetBadgeToTravelToDestination(const Image* argDestination) {
    if (!isTransitioning || !argDestination) return;
    ForcePointsTallyBadgeToTop();
    MoveTo(SpotOf(*argDestination), BADGE_TRANSITION_ANIM_TIME, {this, [this] { CancelTransitionAnimation(); }});
}

void QDZLeaguesPointsTallyBadge::CancelTransitionAnimation() {
    if (!std::exchange(isTransitioning, false)) return;
    if (const KRTTweenerPtr running = std::exchange(badgeAnimation, nullptr)) running->Remove(false, false);
    SetPointsTallyBadgeActive(false);
}

void QDZLeaguesPointsTallyBadge::SetPointsTallyBadgeActive(bool argIsActive) const {
    GetNode().SetActive(argIsActive);
    if (argIsActive) ForcePointsTallyBadgeToTop();
}

QDZLeaguesPointsTallyBadge::Spot QDZLeaguesPointsTallyBadge::SpotOf(const Image& argImage) {
    const Rect rect = UIRectExtensions::GetCanvasSpaceRect(argImage.GetRect(), true);
    return {rect.Center(), rect.width / LeaguesPointsTag::kSize.x};
}

void QDZLeaguesPointsTallyBadge::MoveTo(const Spot& argTo, float argSeconds, Action argThen) {
    if (badgeAnimation) badgeAnimation->Remove(false, false);
    const auto move = [this, from = spot, argTo](float factor) {
        SetSpot(
            {from.middle + (argTo.middle - from.middle) * factor, from.scale + (argTo.scale - from.scale) * factor});
    };
    badgeAnimation = KRTGenericTweener::GetPooledTween(KRTGenericTweener::OnTween(this, move), argSeconds, 0.0f,
                                                       KRTTweenEasing::CubeOut, std::move(argThen));
    badgeAnimation->Start();
}

void QDZLeaguesPointsTallyBadge::SetSpot(const Spot& argSpot) {
    spot = argSpot;
    GetRect().SetAnchoredPosition(spot.middle);
    GetNode().SetLocalScale({spot.scale, spot.scale, 1.0f});
}

Ref<QDZLeaguesPointsTallyBadge> PointsTallyBadgeTemplate(const Build& argCanvas) {
    const Build root = argCanvas.Add("leaguesPoints", Center(LeaguesPointsTag::kSize)).Hidden();
    return &root.GetNode().Add<QDZLeaguesPointsTallyBadge>(LeaguesPointsTagTemplate(root, Pin::Center, {}));
}

}  // namespace QDZ
