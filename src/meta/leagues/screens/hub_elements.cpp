#include "meta/leagues/screens/hub_elements.h"

#include "meta/leagues/leagues_manager.h"
#include "tween/transform_tweeners.h"
#include "tween/value_tweeners.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

namespace QDZ {

namespace {

constexpr float POINTS_NUMBER_LABEL_Y_TRAVEL_DISTANCE = 20.0f;
constexpr float POINTS_NUMBER_LABEL_Y_TRAVEL_DURATION = 0.1f;
constexpr float NEXT_GAME_OPEN_DELAY_ANIM = 0.8f;
constexpr float POINTS_DISAPPEAR_DELAY_ANIM = 1.2f;
constexpr float POINTS_DISAPPEAR_DURATION = 0.3f;
constexpr float PROMOTED_FLOW_DELAY = 0.75f;
constexpr float kSecondsPerPoint = 0.2f;
constexpr float kLandSeconds = 0.3f;
constexpr float kLandScale = 1.3f;  // scale at which the tag lands, before it shrinks to its normal size
constexpr float kSecondsUntilLanding =
    QDZLeaguesPointsTallyBadge::BADGE_TRANSITION_DELAY_TIME + QDZLeaguesPointsTallyBadge::BADGE_TRANSITION_ANIM_TIME;

}  // namespace

void QDZLeaguesHubElements::Refresh(const QDZLeaguesManager& argLeagues, bool argBeforeRankAnimation,
                                    bool argOffersToResume) {
    parts.leaguesBadge->SetUpLeagueBadgeIcon(argLeagues.GetTier(argLeagues.GetCurrentLeagueTier()));
    parts.leagueTierLabel->SetText(argLeagues.GetCurrentLeagueTierName());
    parts.leagueTierProgressLabel->SetText(argLeagues.GetProgressForNextTierFormattedText());
    parts.leaderboard->Populate(argLeagues, argBeforeRankAnimation);
    parts.nextGame->Populate(argLeagues, argOffersToResume);
}

// --- After a game ---

void QDZLeaguesHubElements::HandleEndGameLeaguesHubAnimation(QDZLeaguesManager& argLeagues,
                                                             QDZLeaguesPointsTallyBadge& argBadge) {
    CancelAllLeaderboardHubAnimations();
    isAnimating = true;
    SetLocked(true);
    parts.nextGame->SetIsWaiting(argLeagues, true);
    parts.leaderboard->ForEachBot([](const QDZLeaguesHubLeaderboardLineItemView& argRow) {
        argRow.ShowMovement(true);
        argRow.ShowPointsReceived(argRow.Participant()->pointsReceivedInLastGame != 0);
    });
    const QDZLeaguesHubLeaderboardLineItemView& player = parts.leaderboard->PlayerRow();
    player.ShowMovement(false);
    player.ShowPoints(player.Participant()->previousPoints);
    CallAfter(QDZLeaguesPointsTallyBadge::BADGE_TRANSITION_DELAY_TIME,
              {&argBadge, [&argBadge, tag = player.parts.pointsReceived.face] {
                   argBadge.SetBadgeToTravelToDestination(tag.Get());
               }});
    CallAfter(kSecondsUntilLanding, {this, [this] {
                                         CountPoints();
                                         LandPointsBadge();
                                     }});
}

// Counts the points one by one, each with a sound and a small jump of the number.
void QDZLeaguesHubElements::CountPoints() {
    const QDZLeaguesParticipantData& player = *parts.leaderboard->PlayerRow().Participant();
    const int from = player.previousPoints;
    const int points = player.currentPoints - from;
    const auto count = [this, from, isGain = points > 0](int step) {
        const QDZLeaguesHubLeaderboardLineItemView& row = parts.leaderboard->PlayerRow();
        row.ShowPoints(isGain ? from + step + 1 : from - step - 1);
        QDZLeaguesManager::instance->PlayAudioIndex(
            isGain ? LeaguesAudioType::GainPointsSounds : LeaguesAudioType::LosePointsSounds, step, false);
        RectNode& number = row.parts.pointsNumberLabel->GetRect();
        const Vec2 place{number.AnchoredPosition().x, 0.0f};
        Run(KRTAnchoredPositionTweener::Create(place, place + Vec2{0.0f, POINTS_NUMBER_LABEL_Y_TRAVEL_DISTANCE},
                                               &number, POINTS_NUMBER_LABEL_Y_TRAVEL_DURATION / 2.0f, 0.0f,
                                               KRTTweenEasing::QuadOut, nullptr,
                                               KRTTweenerBase::PlayStyle::PingPongOnce));
    };
    for (int i = 0; i < std::abs(points); ++i) {
        CallAfter(kSecondsPerPoint * static_cast<float>(i), {this, [count, i] { count(i); }});
    }
}

void QDZLeaguesHubElements::LandPointsBadge() {
    const QDZLeaguesHubLeaderboardLineItemView& player = parts.leaderboard->PlayerRow();
    player.ShowPointsReceived(true);
    player.ShowMovement(true);
    Node& tag = player.parts.pointsReceived.face->GetNode();
    const Vec3 scale = tag.LocalScale();
    Run(KRTScaleTweener::Create(scale * kLandScale, scale, &tag, false, kLandSeconds, 0.0f, KRTTweenEasing::CubeOut,
                                Action(this, &QDZLeaguesHubElements::AnimateParticipantsNewRankPositions)));
}

void QDZLeaguesHubElements::AnimateParticipantsNewRankPositions() {
    const std::vector<KRTTweenerPtr> climb = parts.leaderboard->CreateClimbTweens();
    float seconds = 0.0f;
    for (const KRTTweenerPtr& move : climb) {
        seconds = std::max(seconds, move->delay + move->duration);
        Run(move);
    }
    CallAfter(seconds, {this, &QDZLeaguesHubElements::FadeMarks});
}

void QDZLeaguesHubElements::FadeMarks() {
    const auto fade = [this](float factor) {
        parts.leaderboard->PlayerRow().FadeMarks(1.0f - factor);
        parts.leaderboard->ForEachBot(
            [&](const QDZLeaguesHubLeaderboardLineItemView& argRow) { argRow.FadeMarks(1.0f - factor); });
    };
    Run(KRTGenericTweener::Create(KRTGenericTweener::OnTween(this, fade), POINTS_DISAPPEAR_DURATION,
                                  POINTS_DISAPPEAR_DELAY_ANIM, KRTTweenEasing::Linear,
                                  Action(this, &QDZLeaguesHubElements::HandleMarksFaded)));
}

void QDZLeaguesHubElements::HandleMarksFaded() {
    QDZLeaguesManager& leagues = *QDZLeaguesManager::instance;
    if (!leagues.ShouldPromote(*leagues.GetHumanPlayerParticipantData())) return SetupNextGameAnimation();
    CallAfter(PROMOTED_FLOW_DELAY, {&leagues, &QDZLeaguesManager::CheckForMissedPromotionFlow});
}

void QDZLeaguesHubElements::SetupNextGameAnimation() {
    isAnimating = true;
    SetLocked(true);
    parts.nextGame->SetIsWaiting(*QDZLeaguesManager::instance, true);
    Run(parts.nextGame->EntryTween(NEXT_GAME_OPEN_DELAY_ANIM,
                                   {this,
                                    [this] {
                                        QDZLeaguesManager& leagues = *QDZLeaguesManager::instance;
                                        parts.nextGame->SetIsWaiting(leagues, false);
                                        leagues.PlayAudio(LeaguesAudioType::OpponentsReadySound);
                                    }},
                                   {this, [this] {
                                        CancelAllLeaderboardHubAnimations();
                                        QDZLeaguesManager::instance->ShowLeaguesInfoPopupIfNeeded();
                                    }}));
}

void QDZLeaguesHubElements::CancelAllLeaderboardHubAnimations() {
    for (const KRTTweenerPtr& tweener : std::exchange(running, {})) tweener->Remove(true, false);
    if (!std::exchange(isAnimating, false)) return;
    SetLocked(false);
    parts.nextGame->SetIsWaiting(*QDZLeaguesManager::instance, false);
    const auto rest = [](const QDZLeaguesHubLeaderboardLineItemView& argRow) {
        argRow.ShowPoints(argRow.Participant()->currentPoints);
        argRow.ShowPointsReceived(false);
        argRow.ShowMovement(argRow.Participant()->isHumanPlayer);
    };
    rest(parts.leaderboard->PlayerRow());
    parts.leaderboard->ForEachBot(rest);
    parts.leaderboard->SetFinalPositions();
}

// --- Tweeners ---

void QDZLeaguesHubElements::Run(const KRTTweenerPtr& argTweener) {
    std::erase_if(running, [](const KRTTweenerPtr& argEach) { return argEach->TweenCompleted(); });
    running.push_back(argTweener);
    argTweener->Start();
}

void QDZLeaguesHubElements::CallAfter(float argSeconds, Action argThen) {
    Run(KRTGenericTweener::CreateTimer(argSeconds, std::move(argThen)));
}

void QDZLeaguesHubElements::SetLocked(bool argIsLocked) {
    parts.buttonClose->GetNode().SetActive(!argIsLocked);
    parts.buttons->SetInteractable(!argIsLocked, false);
}

}  // namespace QDZ
