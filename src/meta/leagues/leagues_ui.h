#pragma once

#include <string>

namespace engine {
class Image;
}

namespace QDZ {

// Interface of the screens of the leagues, which the leagues manager opens. Assign an implementation to
// `QDZLeaguesManager::instance->uiManager`; without one, the leagues continue without screens.
class QDZILeaguesUI {
public:
    virtual ~QDZILeaguesUI() = default;

    virtual void InitUI() = 0;  // called at the first update
    // Carries the points of a game from the tag in the results, argOrigin, to the table of the hub. Open the hub after
    // 0.65 s, when the tag has grown.
    virtual void ShowPointsTally(const engine::Image& argOrigin, int argPoints) = 0;
    virtual void ShowLeaguesHubUI(bool argEndGameFlowAnimations) = 0;  // the flag adds the animations after a game
    virtual void RefreshHubUI(bool argShouldScrollToPlayer, bool argNeedsToPlayRankAnimation) = 0;
    virtual void ShowLeaguesInfoPopup() = 0;
    virtual void ShowLeaguesPromotedPopup() = 0;
    virtual void UpdateLeaguesAvatarUINickname(const std::string& argName) = 0;
};

}  // namespace QDZ
