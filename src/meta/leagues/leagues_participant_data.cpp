#include "meta/leagues/leagues_participant_data.h"

#include "foundation/logger.h"

#include <algorithm>

namespace QDZ {

LeaguesParticipant QDZLeaguesParticipantData::From(const QDZLeaguesParticipantDefinition& argDefinition) {
    auto participant = std::make_shared<QDZLeaguesParticipantData>();
    participant->SetParticipantDefinition(argDefinition);
    return participant;
}

void QDZLeaguesParticipantData::SetParticipantDefinition(const QDZLeaguesParticipantDefinition& argDefinition) {
    participantDefinition = &argDefinition;
    uniqueId = argDefinition.GetUniqueID();
    avatar = argDefinition.GetAvatar();
    if (argDefinition.GetName().IsValid()) {
        name = LocStringExtentions::Get(argDefinition.GetName());
    } else {
        KRTLogger::LogErrorFormat("Leagues participant name was not set for participant ID: {0}", uniqueId);
    }
}

void QDZLeaguesParticipantData::SetPoints(int argPoints) {
    previousPoints = currentPoints = argPoints;
    pointsReceivedInLastGame = 0;
}

void QDZLeaguesParticipantData::SaveMyData(KRTIStorageWriter& argWriter, const std::string& argPrefix) const {
    argWriter.SetBool(argPrefix + "IsHumanPlayer", isHumanPlayer);
    argWriter.SetInt(argPrefix + "PreviousRank", previousRankInTier);
    argWriter.SetInt(argPrefix + "CurrentRank", currentRankInTier);
    argWriter.SetInt(argPrefix + "PreviousPoints", previousPoints);
    argWriter.SetInt(argPrefix + "CurrentPoints", currentPoints);
    argWriter.SetInt(argPrefix + "ParticipantID", uniqueId);
}

void QDZLeaguesParticipantData::LoadMyData(KRTIStorageReader& argReader, const std::string& argPrefix) {
    isHumanPlayer = argReader.GetBool(argPrefix + "IsHumanPlayer", false);
    previousRankInTier = argReader.GetInt(argPrefix + "PreviousRank", 0);
    currentRankInTier = argReader.GetInt(argPrefix + "CurrentRank", 0);
    previousPoints = std::max(argReader.GetInt(argPrefix + "PreviousPoints", 0), 0);
    currentPoints = std::max(argReader.GetInt(argPrefix + "CurrentPoints", 0), 0);
    uniqueId = argReader.GetInt(argPrefix + "ParticipantID", 0);
}

}  // namespace QDZ
