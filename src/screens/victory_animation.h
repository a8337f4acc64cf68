#pragma once

#include "foundation/tuple.h"
#include "platform/draw/clip_player.h"
#include "platform/scene/template.h"
#include "platform/text/label.h"

#include <memory>
#include <string_view>
#include <vector>

namespace QDZ {

// Shows a few large words over the whole table, with light effects. It is not on the view stack: the step that shows it
// also hides it.
class QDZVictoryAnimation : public Component {
public:
    enum class VictoryColor { Golden, Blue };

    struct Parts {
        std::shared_ptr<const AnimationClip> victoryAnimationClip;
        Ref<ClipPlayer> victoryAnimation;
        bool shouldOverrideFontMaterialAndSize = true;
        std::shared_ptr<const TextLook> goldenMaterial, blueMaterial;  // with outline and shadow
        Ref<Label> headerLabel, subheaderLabel;
        Ref<RectNode> canvasSquare;  // contains everything that is centred on the text
        Ref<Node> particleParent, shineCircle, vignette;
        std::vector<Ref<RectNode>> quadStars;
    };

    explicit QDZVictoryAnimation(const Parts& argParts) : parts(argParts) {}

    // argSizes contains the largest and the smallest font size.
    void SetHeaderText(std::string_view argText, VictoryColor argColor, KRTIntTuple argSizes) const;
    void SetSubheaderText(std::string_view argText, VictoryColor argColor, KRTIntTuple argSizes) const;
    void ShowForFullAnimations(bool argIsCelebrated = true) const;  // if false, without light, stars and confetti
    void ShowForReducedAnimations() const;                          // only the text
    void SetMiddle(Vec2 argWorldPoint) const;                       // in world coordinates of the user interface

    const Parts parts;

private:
    void SetText(Label& argLabel, std::string_view argText, VictoryColor argColor, KRTIntTuple argSizes) const;
    void SetEffectsActive(bool argAreActive) const;
};

// "screens/victory"
extern const Template<QDZVictoryAnimation> kVictoryTemplate;

}  // namespace QDZ
