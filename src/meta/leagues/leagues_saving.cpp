#include "meta/leagues/leagues_manager.h"

#include <algorithm>

namespace QDZ {

namespace {

constexpr const char* kTierKey = "CurrentTierIndex";

std::string WithIndex(const std::string& argKey, int argIndex) {
    return argKey + std::to_string(argIndex);
}

}  // namespace

void QDZLeaguesManager::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetInt(kTierKey, humanPlayerCurrentLeagueTier);
    for (int i = 0; i < std::ssize(sortedParticipantsInTier); ++i) {
        sortedParticipantsInTier[static_cast<std::size_t>(i)]->SaveMyData(argWriter,
                                                                          WithIndex("CurrentTierParticipantData_", i));
    }
    for (int i = 0; i < std::ssize(activeLeaguesPlayers); ++i) {
        argWriter.SetInt(WithIndex("CurrentLeaguesGamePlayerIDs_", i),
                         activeLeaguesPlayers[static_cast<std::size_t>(i)]->uniqueId);
    }
    const auto saveIds = [&](const std::string& countKey, const std::string& listKey, const Definitions& list) {
        argWriter.SetInt(countKey, static_cast<int>(list.size()));
        for (int i = 0; i < std::ssize(list); ++i) {
            argWriter.SetInt(WithIndex(listKey, i), list[static_cast<std::size_t>(i)]->GetUniqueID());
        }
    };
    saveIds("BotsSeenByPlayerCount", "BotsSeenByPlayerList_", botsSeenByPlayer);
    saveIds("BotsPromotedAbovePlayerCount", "BotsPromotedAbovePlayerList_", botsPromotedSeenByPlayer);
    argWriter.SetDateTime("LeaguesDailyBotProgressDate", lastDailyBotProgressDate);
    argWriter.SetDateTime("LeaguesWeeklyGrandMasterReplacementDate", weeklyGrandMasterBotReplacementDate);
    argWriter.SetInt("LeaguesGamesPlayedSinceLastDailyUpdate", numGamesPlayedSinceLastDailyBotProgression);
    argWriter.SetInt("LeaguesPlayerHighestRatingEarned", humanPlayerHighestRatingEarned);
    argWriter.SetBool("LeaguesAutoShowLeaguesInfoPopup", autoShowLeaguesInfoPopup);
}

void QDZLeaguesManager::LoadMyData(KRTIStorageReader& argReader) {
    const auto readDate = [&](const std::string& key) {
        return argReader.HasKey(key) ? argReader.GetDateTime(key, DateTime::kMinValue) : DateTime::kMinValue;
    };
    lastDailyBotProgressDate = readDate("LeaguesDailyBotProgressDate");
    weeklyGrandMasterBotReplacementDate = readDate("LeaguesWeeklyGrandMasterReplacementDate");
    numGamesPlayedSinceLastDailyBotProgression = argReader.GetInt("LeaguesGamesPlayedSinceLastDailyUpdate", 0);
    humanPlayerHighestRatingEarned = std::max(argReader.GetInt("LeaguesPlayerHighestRatingEarned", 0), 0);
    autoShowLeaguesInfoPopup = argReader.GetBool("LeaguesAutoShowLeaguesInfoPopup", true);
    sortedParticipantsInTier.clear();
    activeLeaguesPlayers.clear();
    botsSeenByPlayer.clear();
    botsPromotedSeenByPlayer.clear();
    humanPlayerParticipantData = nullptr;
    if (argReader.HasKey(kTierKey)) {
        LoadAllParticipantData(argReader);
        RepairLoadedData();
    } else {
        ResetToFirstTier();
    }
    UpdateDailyBotProgressIfNeeded();
    UpdatePreviousPoints();
    UpdatePreviousRanks();
    RefreshIsPromoting();
}

void QDZLeaguesManager::ResetToFirstTier() {
    humanPlayerCurrentLeagueTier = 0;
    humanPlayerParticipantData = GenerateHumanParticipant();
    GenerateNewActiveParticipantsForTierPromotion();
}

void QDZLeaguesManager::LoadAllParticipantData(KRTIStorageReader& argReader) {
    const int numTiers = static_cast<int>(leaguesConfiguration.tierDefinitions.size());
    humanPlayerCurrentLeagueTier = std::clamp(argReader.GetInt(kTierKey, 0), 0, std::max(numTiers - 1, 0));
    LoadParticipantsInTier(argReader);
    LoadActivePlayers(argReader);
    botsSeenByPlayer = LoadDefinitions(argReader, "BotsSeenByPlayerCount", "BotsSeenByPlayerList_");
    botsPromotedSeenByPlayer =
        LoadDefinitions(argReader, "BotsPromotedAbovePlayerCount", "BotsPromotedAbovePlayerList_");
}

void QDZLeaguesManager::LoadParticipantsInTier(KRTIStorageReader& argReader) {
    for (int i = 0; i < NumParticipants(); ++i) {
        const std::string prefix = WithIndex("CurrentTierParticipantData_", i);
        if (!argReader.HasKey(prefix + "ParticipantID")) continue;
        auto participant = std::make_shared<QDZLeaguesParticipantData>();
        participant->LoadMyData(argReader, prefix);
        const int id = participant->uniqueId;
        const bool isTaken =
            std::ranges::any_of(sortedParticipantsInTier, [id](const auto& each) { return each->uniqueId == id; });
        if (participant->isHumanPlayer && !humanPlayerParticipantData) {
            participant->uniqueId = QDZLeaguesParticipantData::kHumanId;
            participant->name = GetUsersCurrentName();
            participant->avatar = GetUsersCurrAvatar();
            humanPlayerParticipantData = participant;
        } else if (const Definition definition = leaguesConfiguration.FindParticipant(id); definition && !isTaken) {
            participant->isHumanPlayer = false;
            participant->SetParticipantDefinition(*definition);
        } else {
            KRTLogger::LogErrorFormat("Failed to load participant definition with ID of {0}", id);
            KRTLogger::LogError("Participant was unusable. Unable to add to sorted participants in tier.");
            continue;
        }
        sortedParticipantsInTier.push_back(std::move(participant));
    }
}

// If one of the players is not in the league, the list stays empty, and others are chosen.
void QDZLeaguesManager::LoadActivePlayers(KRTIStorageReader& argReader) {
    for (int i = 0; i < NumPlayersPerGame(); ++i) {
        const int id = argReader.GetInt(WithIndex("CurrentLeaguesGamePlayerIDs_", i), -1);
        const auto found =
            std::ranges::find(sortedParticipantsInTier, id, [](const auto& each) { return each->uniqueId; });
        if (found == sortedParticipantsInTier.end()) {
            KRTLogger::LogErrorFormat("Loaded Active Player wasn't in current tier data: playerID={0}", id);
            return activeLeaguesPlayers.clear();
        }
        activeLeaguesPlayers.push_back(*found);
    }
}

// Leaves out bots that are already in the league or in another list.
QDZLeaguesManager::Definitions QDZLeaguesManager::LoadDefinitions(KRTIStorageReader& argReader,
                                                                  const std::string& argCountKey,
                                                                  const std::string& argListKey) const {
    const int maxCount = static_cast<int>(leaguesConfiguration.participantDefinitions.size());
    Definitions list;
    for (int i = 0; i < std::min(argReader.GetInt(argCountKey, 0), maxCount); ++i) {
        const Definition definition =
            leaguesConfiguration.FindParticipant(argReader.GetInt(WithIndex(argListKey, i), 0));
        const auto isIn = [&](const Definitions& other) { return std::ranges::find(other, definition) != other.end(); };
        const bool isInTier = std::ranges::any_of(
            sortedParticipantsInTier, [&](const auto& each) { return each->participantDefinition == definition; });
        if (definition && !isInTier && !isIn(list) && !isIn(botsSeenByPlayer)) list.push_back(definition);
    }
    return list;
}

void QDZLeaguesManager::RepairLoadedData() {
    if (!humanPlayerParticipantData) {
        KRTLogger::LogError("Leagues data was unplayable. Generating new human player.");
        humanPlayerParticipantData = GenerateHumanParticipant();
        SetPoints(*humanPlayerParticipantData, GetPointsRequiredToReachTier(humanPlayerCurrentLeagueTier));
        KRTLogger::LogError("Leagues data was unplayable. Adding human player to sorted participants in tier.");
        sortedParticipantsInTier.insert(sortedParticipantsInTier.begin(), humanPlayerParticipantData);
    }
    if (NumMissing() != 0) {
        KRTLogger::LogError("Leagues data was unplayable. Generating new participants for tier and next game.");
        const auto human = std::ranges::find(sortedParticipantsInTier, humanPlayerParticipantData);
        std::rotate(sortedParticipantsInTier.begin(), human, human + 1);
        if (NumMissing() < 0) sortedParticipantsInTier.resize(static_cast<std::size_t>(NumParticipants()));
        AddBotsToLeaguesParticipantsUntilFull();
    }
    UpdateRanking();
    const bool isPlayable = std::ssize(activeLeaguesPlayers) == NumPlayersPerGame() &&
                            std::ranges::count(activeLeaguesPlayers, humanPlayerParticipantData) == 1 &&
                            activeLeaguesPlayers.front() == humanPlayerParticipantData;
    if (!isPlayable) ChooseNextPlayers();
}

}  // namespace QDZ
