#include "meta/leagues/leagues_manager.h"

#include "app/launch_links.h"
#include "audio/feature_audio_manager.h"
#include "foundation/text_functions.h"
#include "localization/localization.h"
#include "meta/leagues/leagues_analytics_events.h"

#include <algorithm>

namespace QDZ {

namespace {

// With equal points, the player is ranked above a bot, but below it if both have 0 points.
bool IsRankedBefore(const LeaguesParticipant& argFirst, const LeaguesParticipant& argSecond) {
    if (argFirst->currentPoints != argSecond->currentPoints) return argFirst->currentPoints > argSecond->currentPoints;
    if (argFirst == argSecond) return false;
    if (argFirst->isHumanPlayer) return argFirst->currentPoints != 0;
    if (argSecond->isHumanPlayer) return argSecond->currentPoints == 0;
    return argFirst->previousRankInTier < argSecond->previousRankInTier;
}

}  // namespace

// --- The player's league ---

const QDZLeaguesTierDefinition& QDZLeaguesManager::GetTier(int argTier) const {
    static const QDZLeaguesTierDefinition none;
    const auto& tiers = leaguesConfiguration.tierDefinitions;
    if (tiers.empty()) return none;
    return tiers[static_cast<std::size_t>(std::clamp(argTier, 0, static_cast<int>(tiers.size()) - 1))];
}

bool QDZLeaguesManager::IsTierMaxLeague(int argTier) const {
    return argTier + 1 >= std::ssize(leaguesConfiguration.tierDefinitions);
}

int QDZLeaguesManager::GetLastSeenLeagueTier() const {
    return humanPlayerParticipantData->isPromoting ? GetPreviousLeagueTier() : humanPlayerCurrentLeagueTier;
}

std::string QDZLeaguesManager::GetCurrentLeagueTierName() const {
    return LocStringExtentions::Get(GetTier(humanPlayerCurrentLeagueTier).tierTitle);
}

// --- Points ---

int QDZLeaguesManager::GetPointsRequiredToReachTier(int argTier) const {
    if (argTier <= 0) return 0;
    const int count = static_cast<int>(leaguesConfiguration.tierDefinitions.size());
    if (argTier > count) KRTLogger::LogErrorFormat("Requesting a tier that does not exist: {0}.", argTier);
    return count == 0 ? 0 : GetTier(std::min(argTier, count) - 1).pointsToCompleteTier;
}

float QDZLeaguesManager::GetPercentageProgressForNextTier() const {
    const int required = GetRequiredProgressForNextTier();
    if (required <= 0) return 0.0f;
    return static_cast<float>(std::clamp(GetPlayerCurrentPoints(), 0, required)) / static_cast<float>(required);
}

std::string QDZLeaguesManager::GetProgressForNextTierFormattedText() const {
    if (IsAtMaxLeagueTier()) return LocStringExtentions::Get(leaguesConfiguration.hubNextTierFinalTierText);
    return LocStringExtentions::Format(leaguesConfiguration.hubNextTierRequiredPointsText,
                                       KRTLocalization::CurrentCulture().Number(GetRequiredProgressForNextTier()));
}

void QDZLeaguesManager::UpdateHumanPlayerHighestRatingIfNeeded() {
    humanPlayerHighestRatingEarned = std::max(humanPlayerHighestRatingEarned, GetPlayerCurrentPoints());
}

std::string QDZLeaguesManager::GetPlayerHighestEarnedTierName() const {
    const auto& tiers = leaguesConfiguration.tierDefinitions;
    if (tiers.empty()) {
        KRTLogger::LogError("Unable to find tier name for this rating!");
        return "";
    }
    const auto tier = std::ranges::find_if(
        tiers, [this](const auto& each) { return each.pointsToCompleteTier > humanPlayerHighestRatingEarned; });
    return LocStringExtentions::Get(tier == tiers.end() ? tiers.back().tierTitle : tier->tierTitle);
}

void QDZLeaguesManager::SetPoints(QDZLeaguesParticipantData& argParticipant, int argPoints) {
    argParticipant.SetPoints(argPoints);
    if (argParticipant.isHumanPlayer) UpdateHumanPlayerHighestRatingIfNeeded();
}

// --- Standings ---

void QDZLeaguesManager::UpdateRanking() {
    std::ranges::stable_sort(sortedParticipantsInTier, IsRankedBefore);
    int rank = 0;
    for (const LeaguesParticipant& participant : sortedParticipantsInTier) participant->currentRankInTier = ++rank;
}

void QDZLeaguesManager::UpdatePreviousPoints() {
    for (const LeaguesParticipant& participant : sortedParticipantsInTier) {
        participant->previousPoints = participant->currentPoints;
        participant->pointsReceivedInLastGame = 0;
    }
}

void QDZLeaguesManager::UpdatePreviousRanks() {
    for (const LeaguesParticipant& participant : sortedParticipantsInTier) {
        participant->previousRankInTier = participant->currentRankInTier;
    }
}

void QDZLeaguesManager::RefreshIsPromoting() {
    for (const LeaguesParticipant& participant : sortedParticipantsInTier) participant->isPromoting = false;
}

LeaguesParticipant QDZLeaguesManager::GetActiveParticipant(int argPosition) const {
    const bool isValid = argPosition >= 1 && argPosition <= std::ssize(sortedParticipantsInTier);
    return isValid ? sortedParticipantsInTier[static_cast<std::size_t>(argPosition - 1)] : nullptr;
}

LeaguesParticipant QDZLeaguesManager::GetActiveLeaguesPlayer(int argIndex) const {
    const bool isValid = argIndex >= 0 && argIndex < std::ssize(activeLeaguesPlayers);
    return isValid ? activeLeaguesPlayers[static_cast<std::size_t>(argIndex)] : nullptr;
}

LeaguesParticipants QDZLeaguesManager::GetActiveOpponentParticipants() const {
    LeaguesParticipants opponents;
    std::ranges::copy_if(activeLeaguesPlayers, std::back_inserter(opponents),
                         [](const LeaguesParticipant& each) { return !each->isHumanPlayer; });
    return opponents;
}

std::shared_ptr<const Sprite> QDZLeaguesManager::GetAvatarForUniqueBotId(int argId) const {
    const QDZLeaguesParticipantDefinition* participant = leaguesConfiguration.FindParticipant(argId);
    return participant ? participant->GetAvatar() : nullptr;
}

// --- The end of a game ---

LeaguesParticipants QDZLeaguesManager::GetRankedLeaguesPlayersByTotalScores(LeaguesSeats argPlayers) const {
    std::vector<std::size_t> seats(std::min(argPlayers.size(), activeLeaguesPlayers.size()));
    for (std::size_t i = 0; i < seats.size(); ++i) seats[i] = i;
    std::ranges::stable_sort(seats, [&](std::size_t first, std::size_t second) {
        const int left = argPlayers[first]->GetTotalScore();
        const int right = argPlayers[second]->GetTotalScore();
        if (left != right) return leaguesConfiguration.doesLowestScoreWin ? left < right : left > right;
        return argPlayers[first]->IsHumanPlayer() && !argPlayers[second]->IsHumanPlayer();
    });
    LeaguesParticipants ranked;
    for (const std::size_t seat : seats) ranked.push_back(activeLeaguesPlayers[seat]);
    return ranked;
}

int QDZLeaguesManager::GetPlacementByPlayerFromRankedLeaguesPlayers(const LeaguesParticipant& argPlayer,
                                                                    const LeaguesParticipants& argRanked) const {
    const auto found = std::ranges::find(argRanked, argPlayer);
    return found == argRanked.end() ? -1 : static_cast<int>(found - argRanked.begin());
}

int QDZLeaguesManager::GetPointsForGameResultPlacement(int argPlacement) const {
    const auto& points = leaguesConfiguration.pointsForGamePlacement;
    if (argPlacement >= 0 && argPlacement < std::ssize(points)) return points[static_cast<std::size_t>(argPlacement)];
    KRTLogger::LogError(
        "Placement exceeds number of placements set by game points. It is likely that you need to override the "
        "placement settings.");
    return 0;
}

int QDZLeaguesManager::GetPointsForPlayer(const QDZILeaguesPlayer& argPlayer, LeaguesSeats argPlayers) const {
    const auto seat = std::ranges::find(argPlayers, &argPlayer);
    const LeaguesParticipant player = GetActiveLeaguesPlayer(static_cast<int>(seat - argPlayers.begin()));
    return GetPointsForGameResultPlacement(
        GetPlacementByPlayerFromRankedLeaguesPlayers(player, GetRankedLeaguesPlayersByTotalScores(argPlayers)));
}

void QDZLeaguesManager::AssignPointsToParticipant(QDZLeaguesParticipantData& argParticipant, int argPlacement) {
    const int points = GetPointsForGameResultPlacement(argPlacement);
    argParticipant.currentPoints = std::max(0, argParticipant.currentPoints + points);
    argParticipant.pointsReceivedInLastGame = points;
    if (argParticipant.isHumanPlayer) UpdateHumanPlayerHighestRatingIfNeeded();
}

void QDZLeaguesManager::UpdateLeaguesPointsForGameResult(LeaguesSeats argPlayers) {
    UpdatePreviousPoints();
    UpdatePreviousRanks();
    const LeaguesParticipants ranked = GetRankedLeaguesPlayersByTotalScores(argPlayers);
    for (const LeaguesParticipant& player : ranked) {
        AssignPointsToParticipant(*player, GetPlacementByPlayerFromRankedLeaguesPlayers(player, ranked));
    }
    UpdateRanking();
}

void QDZLeaguesManager::OnLeaguesGameCompleted() {
    if (lastDailyBotProgressDate == DateTime::kMinValue) MarkBotUpdateAsHavingHappenedToday();
    ++numGamesPlayedSinceLastDailyBotProgression;
    if (!ShouldPromote(*humanPlayerParticipantData)) {
        PromoteBots();
        ChooseNextPlayers();
    } else if (!uiManager) {
        UpdateLeaguesPromotionDataAndDisplayPopup();  // without screens, nothing else would start the promotion
    }
}

void QDZLeaguesManager::OnEndGameFlowFinishedForLeaguesDeal() {
    if (uiManager) uiManager->ShowLeaguesHubUI(true);
    PlayAudio(LeaguesAudioType::NextButtonPressed);
}

// --- Promotion ---

bool QDZLeaguesManager::ShouldPromote(const QDZLeaguesParticipantData& argParticipant) const {
    return !IsAtMaxLeagueTier() && argParticipant.currentPoints >= GetRequiredProgressForNextTier();
}

void QDZLeaguesManager::CheckForMissedPromotionFlow() {
    if (ShouldPromote(*humanPlayerParticipantData) && !IsLeaguesGameActive()) {
        UpdateLeaguesPromotionDataAndDisplayPopup();
    }
}

void QDZLeaguesManager::UpdateLeaguesPromotionDataAndDisplayPopup() {
    PromoteLeaguesTier();
    PromoteBots();
    ChooseNextPlayers();
    if (!uiManager) return;
    uiManager->ShowLeaguesPromotedPopup();
    PlayAudio(LeaguesAudioType::NewTierPopupSound);
}

void QDZLeaguesManager::PromoteLeaguesTier() {
    while (ShouldPromote(*humanPlayerParticipantData)) ++humanPlayerCurrentLeagueTier;
    GenerateNewActiveParticipantsForTierPromotion();
    if (IsAtMaxLeagueTier()) {
        if (uiManager) uiManager->RefreshHubUI(false, false);
        ScheduleWeeklyGrandMasterBotReplacement();
    }
    LogPromoteLeaguesTier();
}

void QDZLeaguesManager::ShowLeaguesInfoPopupIfNeeded() {
    if (std::exchange(autoShowLeaguesInfoPopup, false) && uiManager) uiManager->ShowLeaguesInfoPopup();
}

// --- Links ---

void QDZLeaguesManager::AttemptRestoreFromUrl(const std::string& argLaunchUrl) {
    const std::string tier = KRTUtil::GetUrlParamByName("lrst", argLaunchUrl).value_or("");
    const std::string hash = KRTUtil::GetUrlParamByName("lrsth", argLaunchUrl).value_or("");
    if (tier.empty() || hash.empty()) return;
    if (hasBeenInitialized) return AttemptLeaguesRestore(tier, hash);
    pendingRestoreTier = tier;
    pendingRestoreHash = hash;
}

void QDZLeaguesManager::AttemptLeaguesRestore(const std::string& argTierText, const std::string& argHash) {
    if (!KRTUtil::IsFromSupport(argTierText, argHash, KRTUtil::kLeaguesSalt)) {
        return KRTLogger::LogErrorFormat(
            "Leagues restore hash code does not match. Leagues restore tier = {0}, restore hash = {1}.", argTierText,
            argHash);
    }
    if (!IsLeaguesAvailable()) return KRTLogger::LogError("Leagues is not available.");
    if (IsAtMaxLeagueTier()) {
        return KRTLogger::LogWarning("Skipping Leagues Restore: user is already at the max league tier.");
    }
    const int tier = StringExtensions::ToInt32(argTierText, -1);
    if (tier < 0 || tier >= std::ssize(leaguesConfiguration.tierDefinitions)) {
        return KRTLogger::LogErrorFormat("Skipping Leagues Restore: Tier restore index invalid. Restore tier = {0}.",
                                         argTierText);
    }
    if (tier <= humanPlayerCurrentLeagueTier) return;
    sortedParticipantsInTier.clear();
    botsSeenByPlayer.clear();
    botsPromotedSeenByPlayer.clear();
    activeLeaguesPlayers.clear();
    SetPoints(*humanPlayerParticipantData, GetPointsRequiredToReachTier(tier));
    PromoteLeaguesTier();
    UpdateRanking();
    UpdatePreviousPoints();
    UpdatePreviousRanks();
    RefreshIsPromoting();
    autoShowLeaguesInfoPopup = false;
    willDisableNextAdDueToRestore = true;
}

void QDZLeaguesManager::DoFirstUpdate() {
    if (!IsLeaguesEnabled()) return;
    if (uiManager) uiManager->InitUI();
    if (!pendingRestoreTier.empty()) {
        AttemptLeaguesRestore(std::exchange(pendingRestoreTier, ""), std::exchange(pendingRestoreHash, ""));
    }
    hasBeenInitialized = true;
}

// --- Sounds and events ---

void QDZLeaguesManager::PlayAudio(LeaguesAudioType argType) const {
    if (!QDZAudioManager::qdzInstance) return;
    const QDZAudioHooks& hooks = QDZAudioManager::qdzInstance->QdzAudioHooks();
    switch (argType) {
        case LeaguesAudioType::NextButtonPressed:
            hooks.leaguesNextButtonPressed.Play();
            break;
        case LeaguesAudioType::HubWindowAppear:
            hooks.leaguesHubWindowAppear.Play();
            break;
        case LeaguesAudioType::OpponentsReadySound:
            hooks.leaguesOpponentsReadySound.Play();
            break;
        case LeaguesAudioType::ResultsScreenPointsSound:
            hooks.leaguesResultsScreenPointsSound.Play();
            break;
        case LeaguesAudioType::NewTierPopupSound:
            hooks.leaguesNewTierPopupSound.Play();
            break;
        case LeaguesAudioType::NewTierClosePopupSound:
            hooks.leaguesNewTierClosePopupSound.Play();
            break;
        case LeaguesAudioType::VsAnimPlayersShrink:
            hooks.leaguesVsAnimPlayersShrink.Play();
            break;
        default:
            KRTLogger::LogError("Leagues | Audio hook undefined.");
    }
}

void QDZLeaguesManager::PlayAudioIndex(LeaguesAudioType argType, int argIndex, bool argRepeatLastElement) const {
    if (argIndex < 0 || !QDZAudioManager::qdzInstance) return;
    const QDZAudioHooks& hooks = QDZAudioManager::qdzInstance->QdzAudioHooks();
    const QDZAudioHookArray* sounds = argType == LeaguesAudioType::GainPointsSounds   ? &hooks.leaguesGainPointsSounds
                                      : argType == LeaguesAudioType::LosePointsSounds ? &hooks.leaguesLosePointsSounds
                                      : argType == LeaguesAudioType::PlayerPassSounds ? &hooks.leaguesPlayerPassSounds
                                      : argType == LeaguesAudioType::VsAnimPlayersSounds
                                          ? &hooks.leaguesVsAnimPlayersSounds
                                          : nullptr;
    if (!sounds || sounds->Count() == 0) return KRTLogger::LogError("Leagues | Audio hook array undefined.");
    const auto index = static_cast<std::size_t>(argIndex);
    if (index < sounds->Count()) {
        (*sounds)[index].Play();
    } else if (argRepeatLastElement) {
        (*sounds)[sounds->Count() - 1].Play();
    }
}

void QDZLeaguesManager::LogPromoteLeaguesTier() const {
    KRTIEventLog::Log<QDZLeaguesAnalyticsEvents::QDZLeaguesAdvanceEvent>();
}
void QDZLeaguesManager::LogLeaguesHubUIShown() const {
    KRTIEventLog::Log<QDZLeaguesAnalyticsEvents::QDZLeaguesHubShowEvent>();
}
void QDZLeaguesManager::LogLeaguesFTUEShown() const {
    KRTIEventLog::Log<QDZLeaguesAnalyticsEvents::QDZLeaguesFTUEShowEvent>();
}
void QDZLeaguesManager::LogLeaguesPromoted() const {
    KRTIEventLog::Log<QDZLeaguesAnalyticsEvents::QDZLeaguesLevelUpShownEvent>();
}
void QDZLeaguesManager::LogDismissLeaguesPromotedPopup() const {
    KRTIEventLog::Log<QDZLeaguesAnalyticsEvents::QDZLeaguesLevelUpClickEvent>();
}

void QDZLeaguesManager::PopulateTreasureDataParameters(Json& argParameters) const {
    argParameters.Set("parameter_leaguetier", humanPlayerCurrentLeagueTier);
    argParameters.Set("parameter_competetivepoints", GetPlayerCurrentPoints());
    argParameters.Set("parameter_leagueposition", humanPlayerParticipantData->currentRankInTier);
}

}  // namespace QDZ
