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

// The definition of one league.
struct QDZLeaguesTierDefinition {
    LocString tierTitle;
    int pointsToCompleteTier = 0;  // total points at which the next league begins

    // Once a day, if the player has finished any games since the last time, the bots play simulated ones: this many for
    // each of them, rounded down, but at least one and at most botDailyProgressionGamesMax in total. In the highest
    // league they play only while the player is among the first three.
    float botDailyProgressionGamesModifier = 1.0f;
    int botDailyProgressionGamesMax = 0;

    std::vector<std::shared_ptr<const QDZLeaguesBotParametersScriptableObject>> botsParameters;
    std::vector<QDZLeaguesParticipantDefinition> specialBotDefinitions;  // in this league when the player joins it

    std::string baseSprite, prizeSprite, laurelSprite, pointsBadgeSprite;
    bool isPointsBadgeDark = false;

    // Names of the badge's pictures: the base and, if set, a prize and a laurel.
    std::vector<std::string> GetBadgeSprites() const;
    // Returns argCount parameters in random order. None is repeated before all have been used.
    LeaguesBotParameters GetRandomBotParameters(int argCount) const;
};

// The configuration of the leagues. Pointers to participants stay valid until the files are read again.
class QDZLeaguesConfiguration {
public:
    // Reads the fields of a league that depend on the game, such as those for botsParameters.
    using TierReader = Callback<void(ConfigReader&, QDZLeaguesTierDefinition&)>;

    // Loads both files. If one has errors, returns an error message and keeps the old configuration, otherwise returns
    // an empty text.
    std::string ReadFiles(const std::string& argLeagues, const std::string& argParticipants,
                          const TierReader& argReadMore = nullptr);

    const QDZLeaguesParticipantDefinition* FindParticipant(int argUniqueId) const;  // or null; includes special bots

    std::vector<QDZLeaguesParticipantDefinition> participantDefinitions;
    std::vector<QDZLeaguesTierDefinition> tierDefinitions;  // lowest first, with increasing points
    int numPlayersPerLeagueGame = 2;
    std::vector<int> pointsForGamePlacement;  // for the first place, the second and so on
    bool doesLowestScoreWin = false;

    // --- Texts of the hub and its popups ---
    LocString nextGameWaitingStatusText, nextGameReadyStatusText, nextGameResumeStatusText, nextGameResumeButtonText;
    LocString hubNextTierFinalTierText, hubNextTierRequiredPointsText;  // {0} is the number of points
    LocString reachedNewTierText, howToPlayPopupBodyText;
    std::string ftueImageDefault, ftueImageLandscape;  // the second one may be empty

private:
    void ReadTier(ConfigReader& argTier, const TierReader& argReadMore);
    void ReadTexts(ConfigReader& argFile);
    void ReadParticipant(ConfigReader& argParticipant, std::vector<QDZLeaguesParticipantDefinition>& argList);
};

}  // namespace QDZ
