#pragma once

#include "foundation/tuple.h"
#include "platform/draw/clip_player.h"
#include "platform/scene/template.h"
#include "platform/text/label.h"

#include <memory>
#include <string_view>
#include <vector>

namespace QDZ {

// A few large words over the whole table, in the light of their moment. It is no view of the stack: the step that shows
// it hides it again.
class QDZVictoryAnimation : public Component {
public:
    enum class VictoryColor { Golden, Blue };

    struct Parts {
        std::shared_ptr<const AnimationClip> victoryAnimationClip;
        Ref<ClipPlayer> victoryAnimation;
        bool shouldOverrideFontMaterialAndSize = true;
        std::shared_ptr<const TextLook> goldenMaterial, blueMaterial;  // outline and shadow belong to them
        Ref<Label> headerLabel, subheaderLabel;
        Ref<RectNode> canvasSquare;  // all that lies around the words' middle
        Ref<Node> particleParent, shineCircle, vignette;
        std::vector<Ref<RectNode>> quadStars;
    };

    explicit QDZVictoryAnimation(const Parts& argParts) : parts(argParts) {}

    // Sizes are the largest and the smallest.
    void SetHeaderText(std::string_view argText, VictoryColor argColor, KRTIntTuple argSizes) const;
    void SetSubheaderText(std::string_view argText, VictoryColor argColor, KRTIntTuple argSizes) const;
    void ShowForFullAnimations(bool argIsCelebrated = true) const;  // else without light, stars and confetti
    void ShowForReducedAnimations() const;                          // the words alone
    void SetMiddle(Vec2 argWorldPoint) const;                       // in the interface's world

    const Parts parts;

private:
    void SetText(Label& argLabel, std::string_view argText, VictoryColor argColor, KRTIntTuple argSizes) const;
    void SetEffectsActive(bool argAreActive) const;
};

// "screens/victory"
extern const Template<QDZVictoryAnimation> kVictoryTemplate;

}  // namespace QDZ
