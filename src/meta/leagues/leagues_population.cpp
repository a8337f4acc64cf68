#include "foundation/shuffle.h"
#include "localization/loc_key.h"
#include "meta/leagues/leagues_manager.h"

#include <algorithm>
#include <cmath>

namespace QDZ {

namespace {

constexpr float kPointsVarianceRatio = 0.5f;
constexpr int kFirstTierWithoutIdealOpponents = 4;
constexpr int kDaysInWeek = 7;

using Definition = const QDZLeaguesParticipantDefinition*;
using Definitions = std::vector<Definition>;

void ShuffleList(auto& argList) {
    ListExtensions::SortShuffle(argList, SharedRandom());
}

bool Contains(const Definitions& argList, Definition argDefinition) {
    return std::ranges::find(argList, argDefinition) != argList.end();
}

Definition TakeAt(Definitions& argList, int argIndex) {
    const auto place = argList.begin() + argIndex;
    const Definition taken = *place;
    argList.erase(place);
    return taken;
}

}  // namespace

// --- A new league ---

LeaguesParticipant QDZLeaguesManager::GenerateHumanParticipant() const {
    auto human = std::make_shared<QDZLeaguesParticipantData>();
    human->isHumanPlayer = true;
    human->uniqueId = QDZLeaguesParticipantData::kHumanId;
    human->name = LocStringExtentions::Get(LocKey::QDZ_LEAGUES_PARTICIPANT_NAME_YOU);
    human->avatar = GetUsersCurrAvatar();
    return human;
}

void QDZLeaguesManager::GenerateNewActiveParticipantsForTierPromotion() {
    humanPlayerParticipantData->isPromoting = !IsAtMinLeagueTier();
    const Definitions unseen = GetUnseenBots();
    LeaguesParticipants promoted;
    for (const LeaguesParticipant& participant : sortedParticipantsInTier) {
        if (participant->isHumanPlayer || participant->currentPoints < GetPreviousPointsToCompleteTier()) continue;
        participant->isPromoting = true;
        promoted.push_back(participant);
    }
    UpdateRanking();
    AddSeenBots();
    sortedParticipantsInTier = GetNewOrderedLeaguesParticipants(promoted, unseen);
    const std::vector<int> points = GetPointDistributionForCurrentTier();
    for (std::size_t i = 0; i < sortedParticipantsInTier.size(); ++i) {
        QDZLeaguesParticipantData& participant = *sortedParticipantsInTier[i];
        if (!participant.isHumanPlayer && !participant.isPromoting) SetPoints(participant, points[i]);
    }
    UpdateRanking();
    UpdatePreviousRanks();
    ChooseNextPlayers();
}

void QDZLeaguesManager::AddSeenBots() {
    for (auto each = sortedParticipantsInTier.rbegin(); each != sortedParticipantsInTier.rend(); ++each) {
        const QDZLeaguesParticipantData& participant = **each;
        if (participant.isHumanPlayer || participant.isPromoting) continue;
        if (!Contains(botsSeenByPlayer, participant.participantDefinition)) {
            botsSeenByPlayer.push_back(participant.participantDefinition);
        }
    }
}

// The new league consists of the player and the bots promoted at the same time, some bots promoted earlier, new bots,
// bots from lower leagues if needed, and the special bots of the league.
LeaguesParticipants QDZLeaguesManager::GetNewOrderedLeaguesParticipants(const LeaguesParticipants& argShouldPromote,
                                                                        Definitions argUnseen) {
    const auto& residents = GetTier(humanPlayerCurrentLeagueTier).specialBotDefinitions;
    const int maxParticipants = NumParticipants();
    const int numPromotedBotsAdded = IsAtMaxLeagueTier() ? 8 : 4;
    const int numResidents = static_cast<int>(residents.size());
    LeaguesParticipants list{humanPlayerParticipantData};
    list.insert(list.end(), argShouldPromote.begin(), argShouldPromote.end());
    const auto add = [&list](Definition definition) { list.push_back(QDZLeaguesParticipantData::From(*definition)); };
    const auto room = [&] { return maxParticipants - static_cast<int>(list.size()) - numResidents; };

    const int end =
        std::max(maxParticipants - 1 - static_cast<int>(argUnseen.size()) - numResidents, numPromotedBotsAdded);
    for (int i = static_cast<int>(argShouldPromote.size()); i < end && !botsPromotedSeenByPlayer.empty(); ++i) {
        add(TakeAt(botsPromotedSeenByPlayer, static_cast<int>(botsPromotedSeenByPlayer.size()) - 1));
    }
    ShuffleList(argUnseen);
    const int numUnseen = std::clamp(room(), 0, static_cast<int>(argUnseen.size()));
    for (int i = 0; i < numUnseen; ++i) add(argUnseen[static_cast<std::size_t>(i)]);
    for (int i = std::min(room(), static_cast<int>(botsSeenByPlayer.size())) - 1; i >= 0; --i) {
        add(TakeAt(botsSeenByPlayer, i));
    }
    for (const QDZLeaguesParticipantDefinition& resident : residents) add(&resident);
    if (std::ssize(list) > maxParticipants) {
        KRTLogger::LogError(
            "Generation of leagues participants resulted in extraneous players. Could be due to improperly calling "
            "the method.");
        list.resize(static_cast<std::size_t>(maxParticipants));
    }
    return list;
}

// Points for the bots, spread with some variance from the start of the league to just below its end.
std::vector<int> QDZLeaguesManager::GetPointDistributionForCurrentTier() const {
    const auto begin = static_cast<float>(GetPreviousPointsToCompleteTier());
    const float step =
        (static_cast<float>(GetRequiredProgressForNextTier()) - begin) / static_cast<float>(NumParticipants());
    const float variance = std::ceil(step * kPointsVarianceRatio);
    std::vector<int> points(static_cast<std::size_t>(NumParticipants()), static_cast<int>(begin));
    for (std::size_t i = 1; i < points.size(); ++i) {
        const float chance = variance * (2.0f * static_cast<float>(SharedRandom().NextReal()) - 1.0f);
        points[i] = std::max(0, static_cast<int>(std::floor(step * static_cast<float>(i) + begin + chance)));
    }
    return points;
}

QDZLeaguesManager::Definitions QDZLeaguesManager::GetUnseenBots() const {
    Definitions known = botsSeenByPlayer;
    known.insert(known.end(), botsPromotedSeenByPlayer.begin(), botsPromotedSeenByPlayer.end());
    for (const LeaguesParticipant& participant : sortedParticipantsInTier) {
        known.push_back(participant->participantDefinition);
    }
    std::ranges::sort(known);
    Definitions unseen;
    for (const QDZLeaguesParticipantDefinition& definition : leaguesConfiguration.participantDefinitions) {
        if (!std::ranges::binary_search(known, &definition)) unseen.push_back(&definition);
    }
    return unseen;
}

// --- Promoted and new bots ---

void QDZLeaguesManager::PromoteBots() {
    UpdateShouldPromoteBots();
    AddBotsToLeaguesParticipantsUntilFull();
}

void QDZLeaguesManager::UpdateShouldPromoteBots() {
    for (int i = static_cast<int>(sortedParticipantsInTier.size()) - 1; i >= 0; --i) {
        const LeaguesParticipant participant = sortedParticipantsInTier[static_cast<std::size_t>(i)];
        if (participant->isHumanPlayer || !ShouldPromote(*participant)) continue;
        botsPromotedSeenByPlayer.push_back(participant->participantDefinition);
        sortedParticipantsInTier.erase(sortedParticipantsInTier.begin() + i);
    }
}

void QDZLeaguesManager::AddBotsToLeaguesParticipantsUntilFull() {
    const auto add = [this](Definition definition) {
        const LeaguesParticipant bot = QDZLeaguesParticipantData::From(*definition);
        bot->SetRanks(NumParticipants() + 1);
        SetPoints(*bot, GetPreviousPointsToCompleteTier());
        sortedParticipantsInTier.push_back(bot);
    };
    while (NumMissing() > 0 && !botsSeenByPlayer.empty()) {
        add(TakeAt(botsSeenByPlayer, static_cast<int>(botsSeenByPlayer.size()) - 1));
    }
    if (NumMissing() > 0) {
        Definitions unseen = GetUnseenBots();
        ShuffleList(unseen);
        for (std::size_t i = 0; i < unseen.size() && NumMissing() > 0; ++i) add(unseen[i]);
    }
    for (int i = std::min(NumMissing(), static_cast<int>(botsPromotedSeenByPlayer.size())) - 1; i >= 0; --i) {
        add(TakeAt(botsPromotedSeenByPlayer, i));
    }
    UpdateRanking();
}

// --- Days ---

// A date without a time zone, so that the saved day stays the same if the player travels.
DateTime QDZLeaguesManager::Today() {
    return KRTDateTime::Today().WithKind(DateTime::Kind::Unspecified);
}

void QDZLeaguesManager::UpdateDailyBotProgressIfNeeded() {
    if (Today() == lastDailyBotProgressDate.Date() || numGamesPlayedSinceLastDailyBotProgression <= 0) return;
    const QDZLeaguesTierDefinition& tier = GetTier(humanPlayerCurrentLeagueTier);
    const std::int64_t wanted = std::int64_t{numGamesPlayedSinceLastDailyBotProgression} *
                                static_cast<int>(tier.botDailyProgressionGamesModifier);
    const std::int64_t games = wanted < 1 ? 1 : std::min<std::int64_t>(wanted, tier.botDailyProgressionGamesMax);
    if (!IsAtMaxLeagueTier() || humanPlayerParticipantData->currentRankInTier <= 3) {
        for (std::int64_t i = 0; i < games; ++i) SimulateDailyBotProgressGame();
    }
    UpdateRanking();
    CheckForWeeklyGrandMasterTierBotReplacement();
    MarkBotUpdateAsHavingHappenedToday();
    numGamesPlayedSinceLastDailyBotProgression = 0;
}

void QDZLeaguesManager::SimulateDailyBotProgressGame() {
    LeaguesParticipants bots;
    std::ranges::copy_if(sortedParticipantsInTier, std::back_inserter(bots), [this](const LeaguesParticipant& each) {
        return !each->isHumanPlayer && !IsActivePlayer(*each);
    });
    ShuffleList(bots);
    for (int i = 0; i < std::min(NumPlayersPerGame(), static_cast<int>(bots.size())); ++i) {
        AssignPointsToParticipant(*bots[static_cast<std::size_t>(i)], i);
    }
    PromoteBots();
}

void QDZLeaguesManager::CheckForWeeklyGrandMasterTierBotReplacement() {
    if (!IsAtMaxLeagueTier() || sortedParticipantsInTier.empty()) return;
    QDZLeaguesParticipantData& last = *sortedParticipantsInTier.back();
    if (last.isHumanPlayer || IsActivePlayer(last)) return;
    // A date more than a week ahead does not delay the replacement: the clock has been set back since it was saved.
    const DateTime today = Today();
    const DateTime due = weeklyGrandMasterBotReplacementDate.Date();
    if (today < due && due <= today.AddDays(kDaysInWeek)) return;

    Definitions unseen = GetUnseenBots();
    ShuffleList(unseen);
    Definitions* source = !unseen.empty()                     ? &unseen
                          : !botsPromotedSeenByPlayer.empty() ? &botsPromotedSeenByPlayer
                                                              : &botsSeenByPlayer;
    if (source->empty()) return;
    const Definition newcomer = TakeAt(*source, static_cast<int>(source->size()) - 1);
    botsSeenByPlayer.insert(botsSeenByPlayer.begin(), last.participantDefinition);
    last.SetParticipantDefinition(*newcomer);
    weeklyGrandMasterBotReplacementDate = DateTime::kMinValue;
    ScheduleWeeklyGrandMasterBotReplacement();
}

void QDZLeaguesManager::ScheduleWeeklyGrandMasterBotReplacement() {
    if (weeklyGrandMasterBotReplacementDate != DateTime::kMinValue) return;
    const DateTime today = Today();
    weeklyGrandMasterBotReplacementDate = today.AddDays(kDaysInWeek - static_cast<int>(today.DayOfWeek()));
}

// --- The next game ---

bool QDZLeaguesManager::IsActivePlayer(const QDZLeaguesParticipantData& argBot) const {
    return std::ranges::any_of(activeLeaguesPlayers, [&](const LeaguesParticipant& each) {
        return each && each->uniqueId == argBot.uniqueId;
    });
}

// In the lower leagues, the preferred opponents are ranked three to five places above the player, or one to five below.
bool QDZLeaguesManager::IsIdealPlayerForNextGame(const QDZLeaguesParticipantData& argBot) const {
    if (humanPlayerCurrentLeagueTier >= kFirstTierWithoutIdealOpponents) return true;
    const int below = argBot.currentRankInTier - humanPlayerParticipantData->currentRankInTier;
    return (below >= -5 && below <= -3) || (below >= 1 && below <= 5);
}

void QDZLeaguesManager::ChooseNextPlayers() {
    LeaguesParticipants players(static_cast<std::size_t>(NumPlayersPerGame()));
    players.front() = humanPlayerParticipantData;
    std::array<LeaguesParticipants, 2> lists;
    for (const LeaguesParticipant& participant : sortedParticipantsInTier) {
        if (participant->isHumanPlayer) continue;
        lists[IsIdealPlayerForNextGame(*participant) ? 0 : 1].push_back(participant);
    }
    AssignLeaguesPlayers(players, std::move(lists), {});
    if (std::erase(players, nullptr) > 0) {
        KRTLogger::LogError("Ran out of players while assigning the new leagues game.");
    }
    activeLeaguesPlayers = std::move(players);
}

void QDZLeaguesManager::AssignLeaguesPlayers(LeaguesParticipants& argNewPlayers,
                                             std::array<LeaguesParticipants, 2> argLists,
                                             const LeaguesParticipants& argInvalidated) {
    auto seat = std::ranges::find(argNewPlayers, nullptr);
    for (LeaguesParticipants& list : argLists) {
        ShuffleList(list);
        for (const LeaguesParticipant& participant : list) {
            if (seat == argNewPlayers.end()) return;
            if (std::ranges::find(argInvalidated, participant) != argInvalidated.end()) continue;
            *seat = participant;
            seat = std::ranges::find(argNewPlayers, nullptr);
        }
    }
}

LeaguesBotParameters QDZLeaguesManager::GetRandomBotParameters(int argCount) {
    return GetTier(humanPlayerCurrentLeagueTier).GetRandomBotParameters(argCount);
}

}  // namespace QDZ
