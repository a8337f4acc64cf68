#include "platform/draw/particles.h"
#include "platform/scene/canvas_group.h"
#include "screens/victory_animation.h"
#include "ui/kit.h"

#include <string>

namespace QDZ {

namespace {

constexpr float kSeconds = 1.15f;
constexpr float kWordsScale = 1.7f;
constexpr Vec2 kHeader{1092.0f, 520.0f};  // before scaling
constexpr float kSubheaderBelow = 135.0f;
using kit::kHoney;

// Stars at the corners of the text.
struct Star {
    Vec2 place;
    float scale, angle;
};
constexpr Star kStars[] = {{{-772.0f, 230.0f}, 1.15f, 14.0f},
                           {{752.0f, 250.0f}, 0.8f, -12.0f},
                           {{-672.0f, -230.0f}, 0.7f, -10.0f},
                           {{732.0f, -215.0f}, 1.0f, 8.0f}};

// Everything fades in and out together, but the stars pop up slightly later. The text keeps growing slightly, so that
// the screen is never static.
std::shared_ptr<const AnimationClip> MakeClip() {
    std::vector<AnimationClip::Track> tracks{
        {"", Animated::Alpha, Curve::Linear({{0.0f, 0.0f}, {0.14f, 1.0f}, {kSeconds - 0.24f, 1.0f}, {kSeconds, 0.0f}})},
        {"square/words", Animated::Scale,
         Curve{{0.0f, 0.9f, 0.0f, 7.0f}, {0.28f, kWordsScale, 0.2f, 0.05f}, {kSeconds, kWordsScale * 1.04f}}},
        {"square/shine", Animated::Scale, Curve{{0.0f, 0.4f, 0.0f, 4.0f}, {0.4f, 1.0f}, {kSeconds, 1.06f}}},
        {"square/shine/rays", Animated::RotationZ, Curve::Linear({{0.0f, 0.0f}, {kSeconds, -14.0f}})}};
    for (std::size_t i = 0; i < std::size(kStars); ++i) {
        const float start = 0.16f + 0.05f * static_cast<float>(i);
        tracks.push_back({"square/star" + std::to_string(i), Animated::Scale,
                          Curve{{start, 0.0f, 0.0f, 8.0f},
                                {start + 0.2f, kStars[i].scale * 1.08f},
                                {start + 0.34f, kStars[i].scale}}});
    }
    return std::make_shared<const AnimationClip>("victory", std::move(tracks));
}

ParticleEffect::Parts Confetti() {
    return {.sprites = {"particle_confetti", "particle_confetti", "particle_curl"},
            .colors = {Color::Hex(0xF6D17C), Color::Hex(0xFFFAEC), Color::Hex(0x3A74AC), Color::Hex(0x338050),
                       Color::Hex(0xBE4D38)},
            .burst = 80,
            .life = {1.4f, 2.2f},
            .size = {40.0f, 64.0f},
            .area = {-300.0f, -80.0f, 600.0f, 160.0f},
            .speed = {900.0f, 3200.0f},
            .direction = {0.0f, 360.0f},
            .drag = 2.6f,
            .pull = {0.0f, -700.0f},
            .angle = {0.0f, 360.0f},
            .spin = {-200.0f, 200.0f},
            .tumble = {200.0f, 620.0f},
            .playsAutomatically = true};
}

Ref<QDZVictoryAnimation> VictoryTemplate(Build argAt) {
    const Build root = argAt.Add("victory");
    root.Attach<CanvasGroup>({.catchesTouches = false});  // touches must reach the table, where they end the animation
    const auto vignette =
        root.Picture("vignette", Fill(-kit::kBeyondScreen), {.sprite = "vignette", .catchesTouches = false});

    const Build square = root.Add("square", Center(Vec2{2048.0f, 2048.0f}));
    const Build shine = square.Add("shine", Center(Vec2{2000.0f, 2000.0f}));
    shine.Picture("glow", Fill(), {.sprite = "dot_soft", .color = kHoney.WithAlpha(0.55f), .catchesTouches = false});
    shine.Picture("rays", Center(Vec2{640.0f, 640.0f} * 3.1f),
                  {.sprite = "rays", .color = kHoney.WithAlpha(0.5f), .catchesTouches = false});
    const auto confetti = square.Put<ParticleEffect>("confetti", Center(Vec2()), Confetti());
    std::vector<Ref<RectNode>> stars;
    for (const Star& star : kStars) {
        const auto picture = square.Picture("star" + std::to_string(stars.size()), Center({160.0f, 160.0f}, star.place),
                                            {.sprite = "star", .catchesTouches = false});
        picture.GetNode().SetLocalEuler({0.0f, 0.0f, star.angle});
        stars.push_back(picture);
    }

    const Build words = square.Add("words", Center(kHeader));
    words.GetNode().SetLocalScale({kWordsScale, kWordsScale, 1.0f});
    const auto header = words.Text("header", Fill(), {.font = Font::Title(), .evenLines = true});
    const auto subheader = words.Text("subheader", Center({kHeader.x, 200.0f}, {0.0f, -kSubheaderBelow}),
                                      {.font = Font::Title(), .evenLines = true});
    static const auto clip = MakeClip();
    return root.Attach<QDZVictoryAnimation>(
        {.victoryAnimationClip = clip,
         .victoryAnimation = root.Attach<ClipPlayer>({.clip = clip, .playsAutomatically = false}),
         .goldenMaterial = looks::GoldTitle(),
         .blueMaterial = looks::BlueTitle(),
         .headerLabel = header,
         .subheaderLabel = subheader,
         .canvasSquare = square,
         .particleParent = confetti,
         .shineCircle = shine,
         .vignette = vignette,
         .quadStars = stars});
}

}  // namespace

const Template<QDZVictoryAnimation> kVictoryTemplate("screens/victory", VictoryTemplate);

}  // namespace QDZ
