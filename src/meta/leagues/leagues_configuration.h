#pragma once

#include "foundation/config_reader.h"
#include "meta/leagues/leagues_bot_definition.h"
#include "meta/leagues/leagues_participant_definition.h"
#include "platform/base/callback.h"

#include <memory>
#include <string>
#include <vector>

namespace QDZ {

using LeaguesBotParameters = std::vector<std::shared_ptr<const QDZILeaguesBotParameters>>;

// One league on the way up.
struct QDZLeaguesTierDefinition {
    LocString tierTitle;
    int pointsToCompleteTier = 0;  // of all points ever won; where the next league begins

    // The others play on while the player is away: so many games for each one that the player has finished, and no more
    // than that.
    float botDailyProgressionGamesModifier = 1.0f;
    int botDailyProgressionGamesMax = 0;

    std::vector<std::shared_ptr<const QDZLeaguesBotParametersScriptableObject>> botsParameters;
    std::vector<QDZLeaguesParticipantDefinition> specialBotDefinitions;  // they always live here

    std::string baseSprite, prizeSprite, laurelSprite, pointsBadgeSprite;
    bool isPointsBadgeDark = false;

    // Names of the pictures that make the badge: its base, and a prize and a laurel where it has them.
    std::vector<std::string> GetBadgeSprites() const;
    // As many as asked for, in any order, each again only when all have had their turn.
    LeaguesBotParameters GetRandomBotParameters(int argCount) const;
};

// The tables of the leagues. Participants keep their places as long as it lives.
class QDZLeaguesConfiguration {
public:
    // What a game says about its leagues beyond what is read here.
    using TierReader = Callback<void(ConfigReader&, QDZLeaguesTierDefinition&)>;

    // What is wrong with a file, and nothing changed; empty where all is well.
    std::string ReadFiles(const std::string& argLeagues, const std::string& argParticipants,
                          const TierReader& argReadMore = nullptr);

    const QDZLeaguesParticipantDefinition* FindParticipant(int argUniqueId) const;  // special ones, too; or null

    std::vector<QDZLeaguesParticipantDefinition> participantDefinitions;
    std::vector<QDZLeaguesTierDefinition> tierDefinitions;  // lowest first, their points rising
    int numPlayersPerLeagueGame = 2;
    std::vector<int> pointsForGamePlacement;  // first, second
    bool doesLowestScoreWin = false;

    // --- What the hub and its popups say ---
    LocString nextGameWaitingStatusText, nextGameReadyStatusText, nextGameResumeStatusText, nextGameResumeButtonText;
    LocString hubNextTierFinalTierText, hubNextTierRequiredPointsText;  // {0} points
    LocString reachedNewTierText, howToPlayPopupBodyText;
    std::string ftueImageDefault, ftueImageLandscape;  // the second one may be missing

private:
    void ReadTier(ConfigReader& argTier, const TierReader& argReadMore);
    void ReadTexts(ConfigReader& argFile);
    void ReadParticipant(ConfigReader& argParticipant);
};

}  // namespace QDZ
