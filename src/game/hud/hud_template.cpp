#include "game/hud/hud_controller.h"
#include "game/hud/score_particles.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "ui/kit.h"

namespace Tessaron {

namespace {

constexpr Vec2 kCard{560.0f, 208.0f};
constexpr Vec2 kPassButton{560.0f, 200.0f};
constexpr float kAvatar = 156.0f;
constexpr float kAvatarFromLeft = 106.0f;
constexpr float kPointsSize = 170.0f;
constexpr float kPassButtonGap = 80.0f;  // beside the card, so that it never covers the line of play
constexpr float kHintBannerGap = 24.0f, kSmallHintBannerGap = 17.0f;

// The glowing frame of the active player covers the plain one.
Ref<HUDPlayerElements> CardTemplate(const Build& argAt, std::string argName, float argScale) {
    const auto scaled = [=](const char* argPicture) { return Picture(Picture(argPicture).sprite->Scaled(argScale)); };
    const Build card = argAt.Add(std::move(argName), Center(kCard * argScale));
    const Ref<ParticleEffect> ring = particles::Ring(card, argScale);  // behind the card
    card.Picture("tray", Fill(), {.sprite = scaled("score_card"), .catchesTouches = false});
    const auto highlight =
        card.Picture("highlight", Fill(), {.sprite = scaled("score_card_glow"), .catchesTouches = false});
    highlight.Picture("frame", Fill(), {.sprite = scaled("score_card_active"), .catchesTouches = false});
    highlight.Hidden();

    const float avatar = kAvatar * argScale;
    const Vec2 onCard{kAvatarFromLeft * argScale - kCard.x * argScale / 2.0f, 0.0f};
    const auto picture = card.Picture("avatar", Center({avatar, avatar}, onCard), {.catchesTouches = false});
    picture.Picture("ring", Fill(), {.sprite = scaled("avatar_ring"), .catchesTouches = false});
    const auto score = card.Text(
        "score", Fill({.left = 190.0f * argScale, .right = 16.0f * argScale}),
        {.text = "0", .size = kit::kTitleSize * argScale, .color = kit::kIvory, .font = Font::Title(), .wraps = false});
    return card.Attach<HUDPlayerElements>({.avatarImage = picture,
                                           .scoreLabel = score,
                                           .defaultScoreLabelMaterial = nullptr,
                                           .goldScoreLabelMaterial = looks::Gold(),
                                           .highlightBackground = highlight,
                                           .confettiParticles = particles::Confetti(argAt, argScale),
                                           .starParticles = particles::Stars(card, argScale),
                                           .ringParticles = ring});
}

Ref<HUDScoreText> ScoreTextTemplate(const Build& argAt, std::string argName, float argScale) {
    const Build root = argAt.Add(std::move(argName), Center(kCard * argScale));
    const Ref<ParticleEffect> ring = particles::Ring(root, argScale);
    const Ref<ParticleEffect> stars = particles::Stars(root, argScale);
    const auto label =
        root.Text("label", Fill(),
                  {.size = kPointsSize * argScale, .font = Font::Title(), .look = looks::Outlined(), .wraps = false});
    const Ref<HUDScoreText> text = root.Attach<HUDScoreText>(
        {.textLabel = label,
         .textCanvasGroup = root.Attach<CanvasGroup>({.alpha = 0.0f, .catchesTouches = false}),
         .starParticles = stars,
         .ringParticles = ring});
    text->SetLabelFontSize(kPointsSize * argScale);
    return text;
}

Ref<HUDElements> HUDElementsTemplate(Build argAt, const KRTLayout& argLayout) {
    const float scale = kit::BarScaleFor(argLayout);
    const bool isSmall = scale < 1.0f;
    const Build root = argAt.Add("hud");
    const auto pass = kit::TextButton(root, "pass", Center(kPassButton), kit::ButtonColor::Gold,
                                      LocStringExtentions::Get(LocKey::TESSARON_PASS));
    pass.GetNode().SetLocalScale({scale, scale, 1.0f});
    const Ref<HUDPlayerElements> top = CardTemplate(root, "topPlayer", scale);
    const Ref<HUDPlayerElements> bottom = CardTemplate(root, "bottomPlayer", scale);
    const Build assistance = root.Add("scoringAssistance");
    const Build tutorial = root.Add("tutorialScoring");
    return root.Attach<HUDElements>(
        {.topPlayer = top,
         .bottomPlayer = bottom,
         .passButton = pass,
         .spaceBetweenPassButtonAndPlayerElements = kPassButtonGap * scale,
         .hintBannerYOffset = isSmall ? kSmallHintBannerGap : kHintBannerGap,
         .widestHint = QDZHintsBannerElements::kWidest * scale,
         .hudScoreTextPrefab = Template<HUDScoreText>(
             [scale](Build argParent) { return ScoreTextTemplate(argParent, "scoreText", scale); }),
         .scoringAssistanceContainerRectTransform = assistance,
         .tutorialScoringTextContainerRectTransform = tutorial,
         .scoringAnimationText = ScoreTextTemplate(root, "points", scale),
         .primaryWinningAnimationScoreText = ScoreTextTemplate(root, "winning", scale),
         .subtractionWinningAnimationScoreText = ScoreTextTemplate(root, "subtraction", scale)});
}

}  // namespace

const Template<HUDController> kHUDTemplate =
    ScreenTemplate<HUDController>("game/hud", kit::PerOrientation(HUDElementsTemplate));

}  // namespace Tessaron
