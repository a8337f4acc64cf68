#include "game/bots/bot_levels.h"

#include "foundation/config_reader.h"

#include <algorithm>

namespace Tessaron {

namespace {

// Rules and settings that are missing from the file keep their defaults.
std::shared_ptr<const RulesBotParameters> ReadParameters(ConfigReader& argLevel, std::string_view argGame) {
    auto bot = std::make_shared<RulesBotParameters>();
    ConfigReader rules = argLevel.Object(argGame);
    const auto read = [&](std::string_view name, BotRule& rule, std::string_view extraName = {},
                          bool* extra = nullptr) {
        ConfigReader reader = rules.Object(name);
        reader.Read("isEnabled", rule.isEnabled);
        reader.Read("ruleWeight", rule.ruleWeight);
        if (extra) reader.Read(extraName, *extra);
        if (&rule == &bot->playHighValueTiles)
            reader.Read("lowestHighValueTile", bot->playHighValueTiles.lowestHighValueTile);
    };
    read("playHighValueTiles", bot->playHighValueTiles, "additionalWeightForHigherValuesTiles",
         &bot->playHighValueTiles.additionalWeightForHigherValuesTiles);
    read("playDoubles", bot->playDoubles);
    read("scorePoints", bot->scorePoints, "additionalWeightForMultiplesOfFive",
         &bot->scorePoints.additionalWeightForMultiplesOfFive);
    read("reduceBoardScore", bot->reduceBoardScore, "additionalWeightForEachPointReduced",
         &bot->reduceBoardScore.additionalWeightForEachPointReduced);
    read("reduceBoardSuits", bot->reduceBoardSuits, "additionalWeightForMultipleArmsSameSuit",
         &bot->reduceBoardSuits.additionalWeightForMultipleArmsSameSuit);
    read("suitVarietyInHand", bot->suitVarietyInHand, "additionalWeightForBothSuits",
         &bot->suitVarietyInHand.additionalWeightForBothSuits);
    read("setupFutureMove", bot->setupFutureMove, "additionalWeightForMultipleMoves",
         &bot->setupFutureMove.additionalWeightForMultipleMoves);
    read("changeLastPlayedSuit", bot->changeLastPlayedSuit);
    read("holdSpecialTiles", bot->holdSpecialTiles);
    read("playLikelyMissingSuit", bot->playLikelyMissingSuit, "additionalWeightForHigherProbabilities",
         &bot->playLikelyMissingSuit.additionalWeightForHigherProbabilities);
    read("playKnownMissingSuit", bot->playKnownMissingSuit);
    return bot;
}

BotLevels::Level ReadLevel(ConfigReader& argLevel) {
    BotLevels::Level level;
    std::string about;  // the measured strength, a note for the editors of the file
    argLevel.Read("name", level.name);
    argLevel.Read("about", about);
    level.draw = ReadParameters(argLevel, "Draw");
    level.allFives = ReadParameters(argLevel, "AllFives");
    return level;
}

}  // namespace

std::string BotLevels::ReadFile(const std::string& argPath) {
    return ReadConfigFile(argPath, *this, [](ConfigReader& argFile, BotLevels& argLevels) {
        argFile.ForEach("opponents",
                        [&](ConfigReader& argLevel) { argLevels.opponents.push_back(ReadLevel(argLevel)); });
        if (argLevels.opponents.empty()) argFile.Refuse("opponents", "at least one is needed");
        ConfigReader hints = argFile.Object("hints");
        argLevels.hints = ReadLevel(hints);
    });
}

const BotLevels::Level* BotLevels::Find(std::string_view argName) const {
    const auto level = std::ranges::find(opponents, argName, &Level::name);
    return level == opponents.end() ? nullptr : &*level;
}

}  // namespace Tessaron
