#pragma once

#include "app/dictionary_storage.h"
#include "meta/leagues/leagues_manager.h"

#include <string>

namespace Tessaron {

// Puts the player at a rank of a league, for tests and gallery pages that start there. All participants are a few
// points apart and have too few points for the next league. With argIsPromotionDue, the player already has enough.
inline void JoinLeague(QDZLeaguesManager& argLeagues, int argTier, int argRank, bool argIsPromotionDue = false) {
    constexpr int kBetweenPoints = 2;
    const int count = argLeagues.GetNumParticipantsInLeagueTier(argTier);
    const int end = argLeagues.GetPointsRequiredToReachTier(argTier + 1);
    const auto idOf = [&](int rank) {
        return argLeagues.Configuration().participantDefinitions[static_cast<std::size_t>(rank * 7)].GetUniqueID();
    };
    KRTDictionaryStorage saved;
    saved.SetInt("CurrentTierIndex", argTier);
    for (int rank = 1; rank <= count; ++rank) {
        QDZLeaguesParticipantData participant;
        participant.isHumanPlayer = rank == argRank;
        participant.uniqueId = participant.isHumanPlayer ? QDZLeaguesParticipantData::kHumanId : idOf(rank);
        participant.currentPoints =
            participant.isHumanPlayer && argIsPromotionDue ? end : end - 1 - kBetweenPoints * rank;
        participant.currentRankInTier = participant.previousRankInTier = rank;
        participant.SaveMyData(saved, "CurrentTierParticipantData_" + std::to_string(rank - 1));
    }
    saved.SetInt("CurrentLeaguesGamePlayerIDs_0", QDZLeaguesParticipantData::kHumanId);
    saved.SetInt("CurrentLeaguesGamePlayerIDs_1", idOf(argRank < count ? argRank + 1 : argRank - 1));
    saved.SetBool("LeaguesAutoShowLeaguesInfoPopup", false);
    argLeagues.LoadMyData(saved);
}

}  // namespace Tessaron
