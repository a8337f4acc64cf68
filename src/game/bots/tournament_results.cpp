#include "game/bots/tournament_results.h"

#include "foundation/text_format.h"

#include <algorithm>
#include <cctype>

namespace Tessaron {

namespace {

constexpr std::string_view kCSVFormat = "{0},{1},{2:0.#####},{3},{4}";  // win rates have the precision of a float

// Compares two names without regard to case. If they are then equal, lower case comes first.
bool IsNameBefore(const std::string& argLeft, const std::string& argRight) {
    const auto lower = [](unsigned char letter) { return std::tolower(letter); };
    const auto order = std::ranges::mismatch(argLeft, argRight, {}, lower, lower);
    if (order.in1 == argLeft.end() && order.in2 == argRight.end()) return argLeft > argRight;
    if (order.in1 == argLeft.end() || order.in2 == argRight.end()) return order.in1 == argLeft.end();
    return lower(*order.in1) < lower(*order.in2);
}

bool IsBefore(const TournamentResultsPerBot& argLeft, const TournamentResultsPerBot& argRight,
              ResultsSortingProperty argProperty) {
    switch (argProperty) {
        case ResultsSortingProperty::Name:
            return IsNameBefore(argLeft.botName, argRight.botName);
        case ResultsSortingProperty::ID:
            return argLeft.botUniqueID < argRight.botUniqueID;
        case ResultsSortingProperty::WinPercentage:
            return argLeft.winPercentage < argRight.winPercentage;
        case ResultsSortingProperty::Wins:
            return argLeft.totalWins < argRight.totalWins;
        case ResultsSortingProperty::Score:
            return argLeft.totalScore < argRight.totalScore;
    }
    return false;
}

}  // namespace

std::string TournamentResultsPerBot::ToString() const {
    return text::Format("Name: {0}, ID: {1}, Win Rate: {2:0.##}%, Total Wins: {3}, Total Score: {4}", botName,
                        botUniqueID, winPercentage * 100.0f, totalWins, totalScore);
}

std::string TournamentResultsPerBot::ToCSV() const {
    return text::Format(kCSVFormat, botName, botUniqueID, winPercentage * 100.0f, totalWins, totalScore);
}

std::string TournamentResultsPerBot::GetCSVHeaders() {
    return text::Format(kCSVFormat, "Name", "ID", "Win Rate", "Total Wins", "Total Score");
}

const std::vector<TournamentResultsPerBot>& TournamentResults::GetSortedResults(ResultsSortingProperty argProperty,
                                                                                ResultsOrder argOrder) {
    std::ranges::stable_sort(resultsPerBot, [=](const auto& left, const auto& right) {
        return argOrder == ResultsOrder::Ascending ? IsBefore(left, right, argProperty)
                                                   : IsBefore(right, left, argProperty);
    });
    return resultsPerBot;
}

std::string TournamentResults::ToString() const {
    std::string lines;
    for (const TournamentResultsPerBot& bot : resultsPerBot) lines += bot.ToString() + "\n";
    return lines;
}

std::string TournamentResults::ToCSV() const {
    std::string lines = TournamentResultsPerBot::GetCSVHeaders() + "\n";
    for (const TournamentResultsPerBot& bot : resultsPerBot) lines += bot.ToCSV() + "\n";
    return lines;
}

}  // namespace Tessaron
