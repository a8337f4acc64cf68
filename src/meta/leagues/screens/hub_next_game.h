#pragma once

#include "platform/draw/clip_player.h"
#include "platform/draw/image.h"
#include "platform/scene/canvas_group.h"
#include "platform/text/label.h"
#include "tween/tweener_base.h"
#include "ui/image_flasher.h"
#include "ui/tmp_button.h"

#include <vector>

namespace QDZ {

class QDZLeaguesManager;

// The rail at the bottom of the hub: the players of the next game, and the button that deals it. While the points of
// the last game are animated, the opponents' seats are empty and the button is disabled.
class QDZLeaguesHubNextGameView : public Component {
public:
    struct Parts {
        Ref<Label> leagueGameStatusLabel;
        Ref<KRTTMPButton> buttonPlay;
        Ref<KRTImageFlasher> nextDealFlasher;
        Ref<Image> playerAvatar;
        std::vector<Ref<Image>> leagueOpponents;  // one picture for each
        Ref<ClipPlayer> contentAnimationComponent;
        std::shared_ptr<const AnimationClip> contentInAnimation;  // shows the opponents and the button
    };
    explicit QDZLeaguesHubNextGameView(const Parts& argParts) : parts(argParts) {}

    void Populate(const QDZLeaguesManager& argLeagues, bool argOffersToResume);
    void SetIsWaiting(const QDZLeaguesManager& argLeagues, bool argIsWaiting);
    KRTTweenerPtr EntryTween(float argDelay, Action argOnBegin, Action argThen);  // the caller has to start the tweener
    void SetFlashing(bool argIsFlashing) const;

    const Parts parts;

private:
    void Pose(float argProgress) const;

    bool offersToResume = false;
};

}  // namespace QDZ
