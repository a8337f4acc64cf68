#pragma once

#include "foundation/tuple.h"
#include "meta/progression/game_won_exp_result.h"
#include "platform/draw/clip_player.h"
#include "platform/scene/template.h"
#include "platform/text/label.h"

#include <memory>
#include <string>

namespace QDZ {

// The banner that shows how much experience was earned, and for which bonuses. There is only one, in front of
// everything else.
class QDZExperienceAnimation : public Component {
public:
    enum class ClipType { Standard, BonusLong };

    struct Parts {
        Ref<RectNode> banner;  // smaller on tablets and in landscape
        Ref<ClipPlayer> animation;
        Ref<Label> header;
        bool shouldOverrideFontSize = true;  // Show replaces the header's font sizes
        Ref<Node> bonusGroup;
        Ref<Label> bonusText;
        Ref<Node> particleSpawnPoint;
        std::shared_ptr<const AnimationClip> standardAnimationClip, bonusAnimationClip;
    };

    explicit QDZExperienceAnimation(const Parts& argParts) : parts(argParts) {}

    // argSizes contains the largest and the smallest font size of the header.
    void Show(std::string_view argHeaderText, const QDZGameWonExpResult& argResult, KRTIntTuple argSizes);
    static const std::string& GetHeaderBonusText(BonusType argType);  // the reason for a bonus; not for None
    const std::shared_ptr<const AnimationClip>& GetClip(ClipType argType) const {
        return argType == ClipType::BonusLong ? parts.bonusAnimationClip : parts.standardAnimationClip;
    }

    const Parts parts;

private:
    void Place() const;  // for the current layout
};

// "screens/experience_banner"
extern const Template<QDZExperienceAnimation> kExperienceBannerTemplate;

}  // namespace QDZ
