#pragma once

#include "foundation/event.h"
#include "meta/leagues/leagues_ui.h"
#include "meta/leagues/screens/hub_controller.h"
#include "meta/leagues/screens/promotion_popup.h"

namespace QDZ {

// The screens of the leagues: the hub, the promotion popup, the explanation, and the badge that carries points from the
// results of a game to the hub.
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
