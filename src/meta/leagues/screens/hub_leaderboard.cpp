#include "meta/leagues/screens/hub_leaderboard.h"

#include "localization/localization.h"
#include "meta/leagues/leagues_manager.h"
#include "tween/transform_tweeners.h"
#include "ui/scroll_view_functions.h"

#include <algorithm>

namespace QDZ {

namespace {

constexpr float kSecondsPerPlace = 0.4f;
constexpr int kLastRankAtTop = 5;  // up to this rank, the table opens at its top
constexpr int kLastRankInMiddle = 15;

int RankChange(const QDZLeaguesParticipantData& argParticipant) {
    return argParticipant.previousRankInTier - argParticipant.currentRankInTier;
}

}  // namespace

// --- A row ---

void QDZLeaguesHubLeaderboardLineItemView::Populate(const QDZLeaguesTierDefinition& argTier,
                                                    const LeaguesParticipant& argParticipant) {
    currentParticipant = argParticipant;
    parts.avatarView->SetSprite(argParticipant->avatar);
    parts.pointsReceived.SetTier(argTier);
    ShowName();
    ShowRank(argParticipant->currentRankInTier);
    ShowPoints(argParticipant->currentPoints);
    FadeMarks(1.0f);
    ShowPointsReceived(false);
    ShowMovement(argParticipant->isHumanPlayer);
}

void QDZLeaguesHubLeaderboardLineItemView::ShowRank(int argRank) const {
    parts.rankNumberLabel->SetText(std::to_string(argRank) + ".");
}
void QDZLeaguesHubLeaderboardLineItemView::ShowPoints(int argPoints) const {
    parts.pointsNumberLabel->SetText(KRTLocalization::CurrentCulture().Number(argPoints));
}
void QDZLeaguesHubLeaderboardLineItemView::ShowName() const {
    parts.avatarName->SetText(currentParticipant->name);
}

void QDZLeaguesHubLeaderboardLineItemView::ShowMovement(bool argIsShown) const {
    const int change = RankChange(*currentParticipant);
    const bool isUp = change > 0 || currentParticipant->isPromoting;
    parts.movementIcon->GetNode().SetActive(argIsShown && (isUp || change < 0));
    parts.movementIcon->SetSprite(pictures::Find(isUp ? "icon_rank_up" : "icon_rank_down"));
    parts.movementIcon->SetColor((isUp ? parts.movementUpColor : parts.movementDownColor)
                                     .WithAlpha(currentParticipant->isHumanPlayer ? 1.0f : MOVEMENT_ICON_BASE_ALPHA));
}

void QDZLeaguesHubLeaderboardLineItemView::ShowPointsReceived(bool argIsShown) const {
    parts.pointsReceived.face->GetNode().SetActive(argIsShown);
    parts.pointsReceived.SetPoints(currentParticipant->pointsReceivedInLastGame);
}

void QDZLeaguesHubLeaderboardLineItemView::FadeMarks(float argAlpha) const {
    parts.pointsReceived.face->SetAlpha(argAlpha);
    parts.pointsReceived.points->SetAlpha(argAlpha);
    if (!currentParticipant->isHumanPlayer) parts.movementIcon->SetAlpha(MOVEMENT_ICON_BASE_ALPHA * argAlpha);
}

// --- The table ---

void QDZLeaguesHubLeaderboardListView::Populate(const QDZLeaguesManager& argLeagues, bool argBeforeRankAnimation) {
    const LeaguesParticipants& participants = argLeagues.GetActiveParticipants();
    const QDZLeaguesTierDefinition& tier = argLeagues.GetTier(argLeagues.GetCurrentLeagueTier());
    numBots = 0;
    for (const LeaguesParticipant& participant : participants) {
        (participant->isHumanPlayer ? *parts.player : NextBot()).Populate(tier, participant);
    }
    for (std::size_t i = numBots; i < bots.size(); ++i) bots[i]->GetNode().SetActive(false);
    parts.player->GetNode().SetAsLastSibling();  // drawn above the other rows and their lines

    places = {.count = static_cast<int>(participants.size()),
              .row = bots.empty() ? 0.0f : bots.front()->GetRect().Size().y,
              .playerRow = parts.player->GetRect().Size().y,
              .spacing = parts.spaceBetweenListItemParticipants};
    parts.scrollRect->Content()->SetSize(Axis::Vertical, places.Height());
    parts.room->SetPreferred(Axis::Vertical, places.Height() + parts.aroundRows);

    const bool isScrolling = places.Height() > parts.scrollRect->Viewport().Size().y + 1.0f;
    parts.upperEdge->SetActive(argLeagues.IsAtMaxLeagueTier() || isScrolling);

    SetFinalPositions();
    const QDZLeaguesParticipantData& player = *parts.player->Participant();
    if (!argBeforeRankAnimation || RankChange(player) <= 0) return;
    PutAt(*parts.player, places.OfPlayer(player.previousRankInTier));
    parts.player->ShowRank(player.previousRankInTier);
    ForEachBot([&](const Row& argBot) {
        const int rank = argBot.Participant()->currentRankInTier;
        if (rank < player.currentRankInTier || rank > player.previousRankInTier) return;
        PutAt(argBot, places.OfBot(rank - 1, player.previousRankInTier));
        argBot.ShowRank(rank - 1);
    });
}

QDZLeaguesHubLeaderboardListView::Row& QDZLeaguesHubLeaderboardListView::NextBot() {
    if (numBots == bots.size()) bots.push_back(parts.bot.Instantiate(*parts.scrollRect->Content()));
    Row& bot = *bots[numBots++];
    bot.GetNode().SetActive(true);
    return bot;
}

void QDZLeaguesHubLeaderboardListView::PutAt(const Row& argRow, float argFromFoot) const {
    argRow.GetRect().SetAnchoredPosition({argRow.GetRect().AnchoredPosition().x, argFromFoot});
}

void QDZLeaguesHubLeaderboardListView::SetFinalPositions() {
    const int playerRank = parts.player->Participant()->currentRankInTier;
    PutAt(*parts.player, places.OfPlayer(playerRank));
    parts.player->ShowRank(playerRank);
    ForEachBot([&](const Row& argBot) {
        const int rank = argBot.Participant()->currentRankInTier;
        PutAt(argBot, places.OfBot(rank, playerRank));
        argBot.parts.lineBelow->SetActive(rank < places.count);
        argBot.ShowRank(rank);
    });
}

void QDZLeaguesHubLeaderboardListView::ScrollToPlayer(const QDZLeaguesManager& argLeagues) const {
    const QDZLeaguesParticipantData& player = *argLeagues.GetHumanPlayerParticipantData();
    const int rank = player.currentRankInTier;
    const int lastRank = argLeagues.IsAtMaxLeagueTier() ? kLastRankInMiddle : kLastRankAtTop;
    parts.scrollRect->StopMovement();
    const bool isLast = rank > lastRank || player.previousRankInTier == places.count;
    const bool isFirst = !isLast && rank <= kLastRankAtTop;
    if (isLast) ScrollViewExtensions::ResetToBottom(*parts.scrollRect);
    if (isFirst) ScrollViewExtensions::ResetToTop(*parts.scrollRect);
    // In a low window, the player's row may still be out of view.
    if ((!isFirst && !isLast) || !IsPlayerInSight()) {
        ScrollViewExtensions::AutoPositionToItem(*parts.scrollRect, parts.player->GetRect(), {}, true);
    }
}

bool QDZLeaguesHubLeaderboardListView::IsPlayerInSight() const {
    const RectNode& view = parts.scrollRect->Viewport();
    const RectNode& row = parts.player->GetRect();
    const Rect seen = view.LocalRect();
    return view.ToLocalPoint(row.WorldPoint({0.5f, 0.0f})).y >= seen.y - 1.0f &&
           view.ToLocalPoint(row.WorldPoint({0.5f, 1.0f})).y <= seen.YMax() + 1.0f;
}

std::vector<KRTTweenerPtr> QDZLeaguesHubLeaderboardListView::CreateClimbTweens() {
    const QDZLeaguesParticipantData& player = *parts.player->Participant();
    const int steps = RankChange(player);
    if (steps <= 0) return {};
    const float seconds = static_cast<float>(steps) * kSecondsPerPlace;
    std::vector<KRTTweenerPtr> moves{
        Move(*parts.player, places.OfPlayer(player.currentRankInTier), seconds, 0.0f, KRTTweenEasing::IOSEaseInOut)};

    std::vector<const Row*> passed;
    ForEachBot([&](const Row& argBot) {
        const int rank = argBot.Participant()->currentRankInTier;
        if (rank > player.currentRankInTier && rank <= player.previousRankInTier) passed.push_back(&argBot);
    });
    std::ranges::sort(passed, std::greater(),
                      [](const Row* argRow) { return argRow->Participant()->currentRankInTier; });
    for (std::size_t i = 0; i < passed.size(); ++i) {
        const Row& bot = *passed[i];
        const int rank = bot.Participant()->currentRankInTier;
        const float delay = seconds / static_cast<float>(passed.size()) * static_cast<float>(i);
        const KRTTweenerPtr move =
            Move(bot, places.OfBot(rank, player.currentRankInTier), kSecondsPerPlace, delay, KRTTweenEasing::Linear);
        move->onTweenBegan.Add({this, [this, &bot, rank, place = static_cast<int>(i)] {
                                    bot.ShowRank(rank);
                                    parts.player->ShowRank(rank - 1);
                                    QDZLeaguesManager::instance->PlayAudioIndex(LeaguesAudioType::PlayerPassSounds,
                                                                                place, true);
                                }});
        moves.push_back(move);
    }
    return moves;
}

KRTTweenerPtr QDZLeaguesHubLeaderboardListView::Move(const Row& argRow, float argTo, float argSeconds, float argDelay,
                                                     KRTTweenEasing argEasing) const {
    const Vec2 from = argRow.GetRect().AnchoredPosition();
    return KRTAnchoredPositionTweener::Create(from, Vec2{from.x, argTo}, &argRow.GetRect(), argSeconds, argDelay,
                                              argEasing);
}

}  // namespace QDZ
