#pragma once

#include "game/bots/rules_bot_parameters.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Tessaron {

// Parameters of rules bots, read from a configuration file: those of the opponents, from the weakest to the strongest,
// and those of the bot that chooses the player's hints.
class BotLevels {
public:
    struct Level {
        const std::shared_ptr<const RulesBotParameters>& For(GameType argGameType) const {
            return SelectForType(argGameType, draw, allFives);
        }

        std::string name;
        std::shared_ptr<const RulesBotParameters> draw, allFives;
    };

    // Returns an error message and changes nothing if the file is invalid; otherwise returns an empty string.
    std::string ReadFile(const std::string& argPath);

    const Level* Find(std::string_view argName) const;  // null for an unknown name

    std::vector<Level> opponents;
    Level hints;
};

}  // namespace Tessaron
