#pragma once

#include "game/bots/rules_bot_parameters.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Tessaron {

// How bots play, as read from the configuration: opponents from the weakest to the strongest, and the player's hints.
class BotLevels {
public:
    struct Level {
        const std::shared_ptr<const RulesBotParameters>& For(GameType argGameType) const {
            return argGameType == GameType::Draw ? draw : allFives;
        }

        std::string name;
        std::shared_ptr<const RulesBotParameters> draw, allFives;
    };

    // What is wrong with the file, and nothing changed; empty where all is well.
    std::string ReadFile(const std::string& argPath);

    const Level* Find(std::string_view argName) const;  // null for an unknown one

    std::vector<Level> opponents;
    Level hints;
};

}  // namespace Tessaron
