#pragma once

#include <string>

namespace engine {
class Image;
}

namespace QDZ {

// What the leagues show, as their manager asks for it. The hub hands itself over with
// `QDZLeaguesManager::instance->uiManager`; without one the leagues go on unseen.
class QDZILeaguesUI {
public:
    virtual ~QDZILeaguesUI() = default;

    virtual void InitUI() = 0;  // at the first update
    // The points of a game leave the tag that shows them in the results; the hub, opened after it has grown for 0.65 s,
    // takes them into its table.
    virtual void ShowPointsTally(const engine::Image& argOrigin, int argPoints) = 0;
    virtual void ShowLeaguesHubUI(bool argEndGameFlowAnimations) = 0;  // after a game it moves to how things are
    virtual void RefreshHubUI(bool argShouldScrollToPlayer, bool argNeedsToPlayRankAnimation) = 0;
    virtual void ShowLeaguesInfoPopup() = 0;
    virtual void ShowLeaguesPromotedPopup() = 0;
    virtual void UpdateLeaguesAvatarUINickname(const std::string& argName) = 0;
};

}  // namespace QDZ
