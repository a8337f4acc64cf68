#pragma once

#include "foundation/event.h"
#include "meta/leagues/leagues_ui.h"
#include "meta/leagues/screens/hub_controller.h"
#include "meta/leagues/screens/promotion_popup.h"

namespace QDZ {

// All that the leagues show: the hub, the promotion into the next league, a page that explains it all, and the badge
// that carries points from a game's results into the hub.
class QDZLeaguesUIManager : public QDZILeaguesUI, public Tracked {
public:
    void InitUI() override;
    void ShowPointsTally(const Image& argOrigin, int argPoints) override;
    void ShowLeaguesHubUI(bool argEndGameFlowAnimations) override;
    void RefreshHubUI(bool argShouldScrollToPlayer, bool argNeedsToPlayRankAnimation) override;
    void ShowLeaguesInfoPopup() override;
    void ShowLeaguesPromotedPopup() override;
    void UpdateLeaguesAvatarUINickname(const std::string& argName) override;

private:
    void HandleLayoutChanged(const KRTLayout&) { leaguesPointsTallyBadge->CancelTransitionAnimation(); }
    void HandlePromotionSeen();

    Ref<QDZLeaguesHubController> leaguesHubController;
    Ref<QDZLeaguesPromotionController> leaguesPromotedController;
    Ref<QDZLeaguesPointsTallyBadge> leaguesPointsTallyBadge;
};

}  // namespace QDZ
