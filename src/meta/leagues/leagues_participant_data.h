#pragma once

#include "app/storage.h"
#include "meta/leagues/leagues_participant_definition.h"

#include <memory>
#include <string>
#include <vector>

namespace QDZ {

// A participant in the player's league: a bot or the player. The "previous" values are those last shown by the hub,
// which animates the change to the current ones.
struct QDZLeaguesParticipantData {
    static constexpr int kHumanId = 1;

    std::string name;
    int uniqueId = 0;
    std::shared_ptr<const Sprite> avatar;
    bool isHumanPlayer = false;
    int previousRankInTier = 0;  // counted from 1
    int currentRankInTier = 0;
    int previousPoints = 0;
    int currentPoints = 0;                                                   // never below 0
    int pointsReceivedInLastGame = 0;                                        // can be negative
    const QDZLeaguesParticipantDefinition* participantDefinition = nullptr;  // null for the player
    bool isPromoting = false;  // just promoted from the league below, with the player

    static std::shared_ptr<QDZLeaguesParticipantData> From(const QDZLeaguesParticipantDefinition& argDefinition);
    void SetParticipantDefinition(const QDZLeaguesParticipantDefinition& argDefinition);
    void SetPoints(int argPoints);  // also sets previousPoints, so that no change is shown
    void SetRanks(int argRank) { previousRankInTier = currentRankInTier = argRank; }

    // The keys begin with argPrefix. Name and picture are not saved.
    void SaveMyData(KRTIStorageWriter& argWriter, const std::string& argPrefix) const;
    void LoadMyData(KRTIStorageReader& argReader, const std::string& argPrefix);
};

using LeaguesParticipant = std::shared_ptr<QDZLeaguesParticipantData>;
using LeaguesParticipants = std::vector<LeaguesParticipant>;

}  // namespace QDZ
