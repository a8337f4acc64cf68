#pragma once

#include "platform/base/families.h"

#include <string>
#include <vector>

namespace Tessaron {

enum class ResultsSortingProperty { Name, ID, WinPercentage, Wins, Score };
enum class ResultsOrder { Ascending, Descending };

struct TournamentResultsPerBot {
    std::string ToString() const;
    std::string ToCSV() const;
    static std::string GetCSVHeaders();

    int botUniqueID = 0;
    std::string botName;
    int totalWins = 0;
    float winPercentage = 0.0f;  // from 0 to 1
    int totalScore = 0;
};

class TournamentResults {
public:
    const std::vector<TournamentResultsPerBot>& GetSortedResults(ResultsSortingProperty argProperty,
                                                                 ResultsOrder argOrder);

    // Both return one line per bot.
    std::string ToString() const;
    std::string ToCSV() const;  // preceded by a header line

    std::vector<TournamentResultsPerBot> resultsPerBot;
};

}  // namespace Tessaron
