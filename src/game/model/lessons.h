#pragma once

#include "game/model/tutorial_deal.h"

#include <string>
#include <vector>

namespace Tessaron {

// The lessons of each game type, in the order in which they are played, read from a configuration file.
class Lessons {
public:
    // Returns an empty text, or an error message if the file is invalid. The lessons do not change then.
    std::string ReadFile(const std::string& argPath);

    const std::vector<TutorialDealScriptableObject>& For(GameType argGameType) const {
        return SelectForType(argGameType, tutorialDrawDeals, tutorialAllFivesDeals);
    }

private:
    std::vector<TutorialDealScriptableObject> tutorialDrawDeals, tutorialAllFivesDeals;
};

}  // namespace Tessaron
