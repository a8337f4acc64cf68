#include "game/hud/results_score_box.h"

#include "game/hud/avatars.h"
#include "localization/localization.h"
#include "platform/scene/canvas_group.h"
#include "ui/kit.h"

#include <algorithm>

namespace Tessaron {

namespace {

using kit::kSoftIvory;

// Fades the total out and shows the badge with the league points in its place.
const std::shared_ptr<const AnimationClip>& RevealClip() {
    static const auto clip = std::make_shared<const AnimationClip>(
        "reveal", std::vector<AnimationClip::Track>{
                      {"total", Animated::Alpha, Curve::Linear({{0.0f, 1.0f}, {0.12f, 0.0f}})},
                      {"league", Animated::Alpha, Curve::Linear({{0.08f, 0.0f}, {0.2f, 1.0f}})},
                      {"league", Animated::Scale, Curve{{0.08f, 0.3f, 0.0f, 7.0f}, {0.3f, 1.08f}, {0.5f, 1.0f}}}});
    return clip;
}

}  // namespace

void ResultsScoreBox::SetScoreBoxState(ResultsScoreBoxState argState) {
    const bool isRound = argState == ResultsScoreBoxState::RoundResults;
    parts.leaguesPointsAnimation->Stop();
    parts.leaguesPointsAnimation->Pose(RevealClip()->Name(), 0.0f);
    parts.leaguesPointsContainer->SetActive(false);
    parts.gleamEffectImage->SetActive(false);
    parts.countEffectText->GetNode().SetActive(false);
    parts.currentRoundScoreText->GetNode().SetActive(isRound);
    parts.currentRoundScoreText->SetFontSize(parts.smallScoreMaxFontSize);
    parts.totalScoreText->SetFontSize(isRound ? parts.largeScoreMaxFontSize : parts.smallScoreMaxFontSize);
}

void ResultsScoreBox::ShowPlayer(const Player& argPlayer) {
    parts.avatar->SetSprite(AvatarOf(argPlayer));
    parts.currentRoundScoreText->SetText(KRTLocalization::CurrentCulture().Format("{0:+#;-#;0}", argPlayer.roundScore));
    parts.totalScoreText->SetText(std::to_string(argPlayer.totalScore));
}

void ResultsScoreBox::ShowCountProgress(int argPoints, int argTotal, float argShare) {
    const float share = std::clamp(argShare, 0.0f, 1.0f);
    const float small = parts.smallScoreMaxFontSize, large = parts.largeScoreMaxFontSize;
    const int arrived = static_cast<int>(share * static_cast<float>(argPoints));
    parts.totalScoreText->SetText(std::to_string(argTotal - argPoints + arrived));
    parts.totalScoreText->SetFontSize(Lerp(small, large, share));
    parts.currentRoundScoreText->SetFontSize(Lerp(large, small, share));
}

void ResultsScoreBox::EndCount(int argPoints, int argTotal) {
    ShowCountProgress(argPoints, argTotal, 1.0f);
    parts.countEffectText->GetNode().SetActive(false);
    parts.totalScoreText->GetNode().SetLocalScale({1.0f, 1.0f, 1.0f});
}

float ResultsScoreBox::PlayLeaguesPointsAnimation() {
    parts.leaguesPointsContainer->SetActive(true);
    parts.leaguesPointsAnimation->Play();
    return RevealClip()->Length();
}

void ResultsScoreBox::SetLeaguesPointsAnimationEnd() {
    parts.leaguesPointsContainer->SetActive(true);
    parts.leaguesPointsAnimation->Stop();
    parts.leaguesPointsAnimation->Pose(RevealClip()->Name(), 1.0f);
}

std::shared_ptr<KRTScaleTweener> ResultsScoreBox::GetPulseElementTween(Node& argNode, float argScale, float argDuration,
                                                                       float argDelay, KRTTweenEasing argEasing) {
    const Vec3 usual{1.0f, 1.0f, 1.0f};
    return KRTScaleTweener::GetPooledTween(
        usual, Vec3{argScale, argScale, 1.0f}, &argNode, false, argDuration, argDelay, argEasing,
        [node = Ref<Node>(&argNode), usual] {
            if (node) node->SetLocalScale(usual);
        },
        KRTTweenerBase::PlayStyle::PingPongOnce);
}

Ref<ResultsScoreBox> ScoreBoxTemplate(const Build& argAt, std::string argName, const ScoreBoxLook& argLook) {
    const auto box = argAt.Picture(std::move(argName), Center(argLook.size), {.sprite = "result_card"});
    const auto gleam = box.Picture("gleam", Fill(), {.sprite = "result_card_glow"});
    gleam.Picture("frame", Fill(), {.sprite = "result_card_active"});

    const auto at = [&](float argAcross, Vec2 argSize) {
        return Center(argSize, {argAcross - argLook.size.x / 2.0f, 0.0f});
    };
    const auto number = [&](const char* argText, float argAcross, Color argColor, bool argCounts = false) {
        return box.Text(argText, at(argAcross, {argLook.size.x * 0.4f, argLook.size.y}),
                        {.color = argColor, .font = Font::Title(), .wraps = false, .tabularFigures = argCounts});
    };
    const auto avatar = box.Picture("avatar", at(argLook.avatarAt, {argLook.avatarSize, argLook.avatarSize}), {});
    avatar.Picture("ring", Fill(), {.sprite = "avatar_ring"});

    const Build league = box.Add("league", at(argLook.totalAt, {}));
    league.Attach<CanvasGroup>();
    return box.Attach<ResultsScoreBox>(
        {.currentRoundScoreText = number("round", argLook.roundAt, kSoftIvory),
         .totalScoreText = number("total", argLook.totalAt, kit::kIvory, true),
         .avatar = avatar,
         .countEffectText = number("count", argLook.roundAt, ResultsScoreBox::kMovingPointsColor),
         .gleamEffectImage = gleam,
         .leaguesPointsContainer = league,
         .leaguesPointsBadge = LeaguesPointsTagTemplate(league, Pin::Center, {}, argLook.badgeScale),
         .leaguesPointsAnimation = box.Attach<ClipPlayer>({.clip = RevealClip(), .playsAutomatically = false}),
         .smallScoreMaxFontSize = argLook.smallScore,
         .largeScoreMaxFontSize = argLook.largeScore});
}

}  // namespace Tessaron
