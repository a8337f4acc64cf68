#include "game/hud/player_bubbles_controller.h"
#include "ui/kit.h"

namespace Tessaron {

namespace {

constexpr Vec2 kBubble{272.0f, 236.0f};
constexpr float kFace = 184.0f;
constexpr float kBelowCard = 264.0f;  // from the centre of the card to that of the bubble
constexpr float kSecondsToPop = 0.25f;
constexpr const char* kBubbleNode = "bubble";

std::shared_ptr<const AnimationClip> BubbleClip(std::string argName, const Curve& argScale, float argFromAlpha,
                                                float argToAlpha) {
    return std::make_shared<AnimationClip>(
        std::move(argName),
        std::vector<AnimationClip::Track>{
            {kBubbleNode, Animated::Scale, argScale},
            {kBubbleNode, Animated::Alpha,
             Curve::Linear({{.time = 0.0f, .value = argFromAlpha}, {.time = kSecondsToPop, .value = argToAlpha}})}});
}

// SetPosition moves the node above the card, so the picture is moved back and below the card.
Ref<TessaronPlayerBubble> BubbleTemplate(const Build& argAt, std::string argName, const KRTLayout& argLayout) {
    static const auto in = BubbleClip(
        "in", {{.time = 0.0f, .value = 0.3f}, {.time = 0.17f, .value = 1.08f}, {.time = kSecondsToPop, .value = 1.0f}},
        0.0f, 1.0f);
    static const auto out =
        BubbleClip("out", {{.time = 0.0f, .value = 1.0f}, {.time = kSecondsToPop, .value = 0.6f}}, 1.0f, 0.0f);
    const float scale = kit::BarScaleFor(argLayout);
    const float above = argLayout.device == KRTLayout::Tablet ? TessaronPlayerBubble::ANIMATION_POS_OFFSET_TAB
                                                              : TessaronPlayerBubble::ANIMATION_POS_OFFSET_PHO;
    const Build root = argAt.Add(std::move(argName), Center(Vec2()));
    const auto bubble = root.Picture(kBubbleNode, Center(kBubble * scale, {0.0f, -above - kBelowCard * scale}),
                                     {.sprite = "bubble", .catchesTouches = false});
    bubble.Attach<CanvasGroup>({.catchesTouches = false});
    const auto face = bubble.Picture("face", Center(Vec2{kFace, kFace} * scale), {.catchesTouches = false});
    return root.Attach<TessaronPlayerBubble>(
        {.emoteImage = face, .emoteAnimation = root.Attach<ClipPlayer>(), .inAnim = in, .outAnim = out});
}

Ref<TessaronPlayerBubblesElement> BubblesTemplate(Build argAt, const KRTLayout& argLayout) {
    const auto bubble = [argLayout](const char* argName) {
        return Template<TessaronPlayerBubble>(
            [argName, argLayout](Build argParent) { return BubbleTemplate(argParent, argName, argLayout); });
    };
    return argAt.Add("bubbles").Attach<TessaronPlayerBubblesElement>(
        {.bottomPlayerBubblePrefab = bubble("bottomPlayer"), .topPlayerBubblePrefab = bubble("topPlayer")});
}

}  // namespace

const Template<TessaronPlayerBubblesController> kPlayerBubblesTemplate =
    ScreenTemplate<TessaronPlayerBubblesController>("game/player_bubbles", kit::PerOrientation(BubblesTemplate));

}  // namespace Tessaron
