#include "meta/leagues/leagues_configuration.h"

#include "foundation/logger.h"
#include "foundation/shuffle.h"

#include <algorithm>

namespace QDZ {

namespace {

constexpr int kHumanId = 1;

void ReadText(ConfigReader& argReader, std::string_view argField, LocString& argResult) {
    std::string name;
    argReader.Read(argField, name);
    argResult = LocString::FromName(name);
    if (!argResult.IsValid()) argReader.Refuse(argField, "\"" + name + "\" is not a known text");
}

}  // namespace

std::vector<std::string> QDZLeaguesTierDefinition::GetBadgeSprites() const {
    std::vector<std::string> names{baseSprite};
    for (const std::string& name : {prizeSprite, laurelSprite}) {
        if (!name.empty()) names.push_back(name);
    }
    return names;
}

LeaguesBotParameters QDZLeaguesTierDefinition::GetRandomBotParameters(int argCount) const {
    LeaguesBotParameters result(static_cast<std::size_t>(std::max(argCount, 0)));
    if (botsParameters.empty()) {
        KRTLogger::LogError("Leagues: No bot parameters to pull from, unable to build game.");
        return result;
    }
    auto shuffled = botsParameters;
    ListExtensions::SortShuffle(shuffled, SharedRandom());
    for (std::size_t i = 0; i < result.size(); ++i) result[i] = shuffled[i % shuffled.size()]->GetBotParameters();
    return result;
}

std::string QDZLeaguesConfiguration::ReadFiles(const std::string& argLeagues, const std::string& argParticipants,
                                               const TierReader& argReadMore) {
    QDZLeaguesConfiguration read;
    std::string error = ReadConfigFile(argParticipants, [&](ConfigReader& argFile) {
        argFile.ForEach("participants",
                        [&](ConfigReader& argItem) { read.ReadParticipant(argItem, read.participantDefinitions); });
    });
    if (!error.empty()) return error;
    error = ReadConfigFile(argLeagues, [&](ConfigReader& argFile) {
        const Json& points = argFile.Take("pointsByPlace");
        for (std::size_t i = 0; i < points.Size(); ++i) {
            read.pointsForGamePlacement.push_back(static_cast<int>(points[i].AsInteger()));
        }
        argFile.Read("lowestScoreWins", read.doesLowestScoreWin);
        argFile.Read("playersPerGame", read.numPlayersPerLeagueGame);
        if (read.numPlayersPerLeagueGame < 2 || read.numPlayersPerLeagueGame > 10) {
            argFile.Refuse("playersPerGame", "must be between 2 and 10");
        }
        read.ReadTexts(argFile);
        argFile.ForEach("leagues", [&](ConfigReader& argTier) { read.ReadTier(argTier, argReadMore); });
        if (read.tierDefinitions.empty()) argFile.Refuse("leagues", "at least one is needed");
    });
    if (error.empty()) *this = std::move(read);
    return error;
}

void QDZLeaguesConfiguration::ReadTier(ConfigReader& argTier, const TierReader& argReadMore) {
    const int begin = tierDefinitions.empty() ? 0 : tierDefinitions.back().pointsToCompleteTier;
    QDZLeaguesTierDefinition& tier = tierDefinitions.emplace_back();
    ReadText(argTier, "title", tier.tierTitle);
    argTier.Read("points", tier.pointsToCompleteTier);
    argTier.Read("othersGames", tier.botDailyProgressionGamesModifier);
    argTier.Read("othersMost", tier.botDailyProgressionGamesMax);
    argTier.Read("badge", tier.baseSprite);
    argTier.Read("prize", tier.prizeSprite);
    argTier.Read("laurel", tier.laurelSprite);
    argTier.Read("pointsBadge", tier.pointsBadgeSprite);
    argTier.Read("darkPointsBadge", tier.isPointsBadgeDark);
    if (tier.pointsToCompleteTier <= begin) argTier.Refuse("points", "must be higher than in the previous league");
    argTier.ForEach("specialBots",
                    [&](ConfigReader& argItem) { ReadParticipant(argItem, tier.specialBotDefinitions); });
    if (argReadMore) argReadMore(argTier, tier);
}

void QDZLeaguesConfiguration::ReadTexts(ConfigReader& argFile) {
    ConfigReader texts = argFile.Object("texts");
    ReadText(texts, "waiting", nextGameWaitingStatusText);
    ReadText(texts, "ready", nextGameReadyStatusText);
    ReadText(texts, "resume", nextGameResumeStatusText);
    ReadText(texts, "resumeButton", nextGameResumeButtonText);
    ReadText(texts, "top", hubNextTierFinalTierText);
    ReadText(texts, "next", hubNextTierRequiredPointsText);
    ReadText(texts, "reached", reachedNewTierText);
    ReadText(texts, "help", howToPlayPopupBodyText);
    texts.Read("helpPicture", ftueImageDefault);
    texts.Read("helpPictureLandscape", ftueImageLandscape);
}

void QDZLeaguesConfiguration::ReadParticipant(ConfigReader& argParticipant,
                                              std::vector<QDZLeaguesParticipantDefinition>& argList) {
    int id = 0;
    LocString name;
    std::string face;
    argParticipant.Read("id", id);
    ReadText(argParticipant, "name", name);
    argParticipant.Read("face", face);
    if (id <= kHumanId || FindParticipant(id)) argParticipant.Refuse("id", "must be unique, and at least 2");
    argList.emplace_back(name, id, face);
}

const QDZLeaguesParticipantDefinition* QDZLeaguesConfiguration::FindParticipant(int argUniqueId) const {
    const auto find = [argUniqueId](const auto& list) -> const QDZLeaguesParticipantDefinition* {
        const auto found = std::ranges::find(list, argUniqueId, &QDZLeaguesParticipantDefinition::GetUniqueID);
        return found == list.end() ? nullptr : &*found;
    };
    if (const auto* participant = find(participantDefinitions)) return participant;
    for (const QDZLeaguesTierDefinition& tier : tierDefinitions) {
        if (const auto* special = find(tier.specialBotDefinitions)) return special;
    }
    return nullptr;
}

}  // namespace QDZ
