#pragma once

#include "app/storage.h"
#include "meta/leagues/leagues_participant_definition.h"

#include <memory>
#include <string>
#include <vector>

namespace QDZ {

// One of those who share the player's league, the player included, and how they stand. "Previous" is what the hub last
// showed: it moves from there to how things are now.
struct QDZLeaguesParticipantData {
    static constexpr int kHumanId = 1;

    std::string name;
    int uniqueId = 0;
    std::shared_ptr<const Sprite> avatar;
    bool isHumanPlayer = false;
    int previousRankInTier = 0;  // from 1
    int currentRankInTier = 0;
    int previousPoints = 0;
    int currentPoints = 0;                                                   // never below 0
    int pointsReceivedInLastGame = 0;                                        // and these may be
    const QDZLeaguesParticipantDefinition* participantDefinition = nullptr;  // none for the human
    bool isPromoting = false;  // has just come up from the league below, with the player

    static std::shared_ptr<QDZLeaguesParticipantData> From(const QDZLeaguesParticipantDefinition& argDefinition);
    void SetParticipantDefinition(const QDZLeaguesParticipantDefinition& argDefinition);
    void SetPoints(int argPoints);  // as if it had always had them

    // Keys go right behind the prefix. Name and picture are found anew.
    void SaveMyData(KRTIStorageWriter& argWriter, const std::string& argPrefix) const;
    void LoadMyData(KRTIStorageReader& argReader, const std::string& argPrefix);
};

using LeaguesParticipant = std::shared_ptr<QDZLeaguesParticipantData>;
using LeaguesParticipants = std::vector<LeaguesParticipant>;

}  // namespace QDZ
