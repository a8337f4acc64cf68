#include "game/managers/bot_tournament.h"

#include "game/managers/bot_definitions.h"
#include "localization/loc_key.h"

#include <gtest/gtest.h>

#include <future>

namespace Tessaron {
namespace {

TEST(BotTournament, PlaysBetweenTheDefinedBots) {
    const auto attributes = [](int argId) {
        return BotAttributes(LocKey::QDZ_LEAGUES_PARTICIPANT_NAME_YOU, argId, "");
    };
    const RulesBotParametersDefinition parameters(std::make_shared<RulesBotParameters>());
    const RulesBotDefinition clever(attributes(7), parameters);
    const BotDefinition random(attributes(3));
    std::promise<TournamentResults> finished;
    const auto runner = bot_tournament::Run({&clever, nullptr, &random}, {.numGamesToPlayPerMatch = 40, .seed = 1},
                                            [&](const auto& results) { finished.set_value(*results); });
    const auto results = finished.get_future().get().resultsPerBot;
    ASSERT_EQ(results.size(), 2u);
    EXPECT_EQ(results[0].botUniqueID, 7);
    EXPECT_EQ(results[1].botUniqueID, 3);
    EXPECT_GT(results[0].totalWins, results[1].totalWins) << "the parameters of the first bot must be used";
}

}  // namespace
}  // namespace Tessaron
