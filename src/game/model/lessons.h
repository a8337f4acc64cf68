#pragma once

#include "game/model/tutorial_deal.h"

#include <string>
#include <vector>

namespace Tessaron {

// The first games of each type, in the order in which they are played, as read from the configuration.
class Lessons {
public:
    // What is wrong with the file, and nothing changed; empty where all is well.
    std::string ReadFile(const std::string& argPath);

    const std::vector<TutorialDealScriptableObject>& For(GameType argGameType) const {
        return argGameType == GameType::Draw ? tutorialDrawDeals : tutorialAllFivesDeals;
    }

private:
    std::vector<TutorialDealScriptableObject> tutorialDrawDeals, tutorialAllFivesDeals;
};

}  // namespace Tessaron
