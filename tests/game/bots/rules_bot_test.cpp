#include "game/bots/rules_bot.h"
#include "game/model/table.h"

#include <gtest/gtest.h>

#include <sstream>

namespace Tessaron {

namespace {

// A round in which the bot has not moved yet. argPlayed contains the human player's moves: "6|5 first 5|1 left".
class Position {
public:
    Position(GameType argType, const std::string& argPlayed, const std::string& argBotHand) {
        std::istringstream words(argPlayed);
        std::string human = "4|2";  // so that the hand is never empty
        std::vector<std::pair<std::string, std::string>> moves;
        for (std::string tile, end; words >> tile >> end;) {
            human += " " + tile;
            moves.emplace_back(tile, end);
        }
        TutorialDealScriptableObject::SerializableRound round;
        round.playerHand = table::Script(human);
        round.opponentHand = table::Script(argBotHand);
        deal = TutorialDealScriptableObject(argType, 1000, {round});
        game = std::make_unique<GameModel>(0, deal);
        game->StartNewRound();
        for (const auto& [tile, end] : moves) EXPECT_TRUE(game->PerformMove(*game->GetPlayers()[0], MoveOf(tile, end)));
    }

    Move MoveOf(const std::string& argTile, const std::string& argEnd) const {
        TileModel* tile = table::Tile(*game, argTile);
        if (argEnd == "first") return Move(tile);
        return Move(tile, argEnd == "left" ? game->GetBoard().LeftAttachment() : game->GetBoard().RightAttachment());
    }

    const Player& Bot() const { return *game->GetPlayers()[1]; }

    TutorialDealScriptableObject deal;
    std::unique_ptr<GameModel> game;
};

// Enables only the rule with this name, with a weight of 2.
std::shared_ptr<RulesBotParameters> OnlyRule(std::string_view argName) {
    auto parameters = std::make_shared<RulesBotParameters>();
    for (const BotRule* rule : parameters->GetRules()) {
        const_cast<BotRule*>(rule)->isEnabled = rule->GetName() == argName;
        const_cast<BotRule*>(rule)->ruleWeight = 2;
    }
    return parameters;
}

TEST(RulesBot, ScoresMovesByItsRules) {
    constexpr GameType kFives = GameType::AllFives;
    struct Case {
        std::string rule;
        GameType type;
        std::string played, hand, tile, end;
        float score;
    };
    const std::string arms = "5|5 first 5|2 right 2|0 right 5|1 left";
    const Case cases[] = {
        {"Play High Value Tiles", kFives, "", "6|3", "6|3", "first", 2.0f},
        {"Play High Value Tiles", kFives, "", "6|6", "6|6", "first", 2.6f},
        {"Play High Value Tiles", kFives, "", "5|3", "5|3", "first", 0.0f},
        {"Play Doubles", GameType::Draw, "", "0|0", "0|0", "first", 2.0f},
        {"Score Points", kFives, "", "3|2", "3|2", "first", 2.0f},
        {"Score Points", kFives, "", "6|4", "6|4", "first", 2.4f},
        {"Score Points", kFives, "", "4|3", "4|3", "first", 0.0f},
        {"Score Points", GameType::Draw, "", "6|4", "6|4", "first", 0.0f},
        {"Reduce Board Score", kFives, "6|5 first", "5|1", "5|1", "left", 2.16f},
        {"Reduce Board Score", kFives, "6|6 first", "6|0", "6|0", "left", 0.0f},
        {"Reduce Board Suits", kFives, "6|4 first 4|3 left", "6|3", "6|3", "right", 2.0f},
        {"Reduce Board Suits", kFives, arms, "5|0", "5|0", "right", 2.4f},
        {"Reduce Board Suits", kFives, arms, "4|0", "4|0", "right", 0.0f},
        {"Hand Suit Variety", kFives, "6|6 first", "6|3 6|1 3|2", "6|3", "left", 2.5f},
        {"Hand Suit Variety", kFives, "6|6 first", "6|3 6|1 5|2", "6|3", "left", 2.0f},
        {"Hand Suit Variety", kFives, "6|6 first", "6|3 5|2", "6|3", "left", 0.0f},
        {"Setup Future Move", kFives, "6|6 first", "6|3 3|2 3|1 5|4", "6|3", "left", 2.2f},
        {"Setup Future Move", kFives, "6|6 first", "6|3 6|2 5|4", "6|3", "left", 0.0f},
        {"Setup Future Move", kFives, "", "6|3 6|2 6|1 3|1", "6|3", "first", 2.2f},
        {"Change Last Played Suit", kFives, "6|5 first 5|1 left", "1|0", "1|0", "left", 2.0f},
        {"Change Last Played Suit", kFives, "6|5 first 5|1 left", "1|1", "1|1", "left", 0.0f},
        {"Change Last Played Suit", kFives, "6|5 first 5|1 left", "6|0", "6|0", "right", 0.0f},
        {"Hold Special Tiles", kFives, "", "5|5", "5|5", "first", 0.0f},
        {"Hold Special Tiles", kFives, "6|6 first", "6|1", "6|1", "left", -2.0f},
        {"Play Likely Missing Suit", kFives, "6|6 first", "6|3 3|0 3|1 3|2", "6|3", "left", 0.0f},
        {"Play Likely Missing Suit", kFives, "6|6 first", "6|3 3|0 3|1 3|2 3|3", "6|3", "left", 2.0f},
        {"Play Likely Missing Suit", kFives, "6|6 first", "6|3 3|0 3|1 3|2 3|3 4|3 5|3", "6|3", "left", 3.0f},
        {"Play Known Missing Suit", kFives, "6|6 first", "6|3 3|0 3|1 3|2 3|3 4|3 5|3", "6|3", "left", 2.0f},
        {"Play Known Missing Suit", kFives, "6|6 first", "6|3 3|0 3|1 3|2 3|3 4|3", "6|3", "left", 0.0f},
    };
    for (const Case& row : cases) {
        const Position position(row.type, row.played, row.hand);
        const RulesBot bot(1, "One rule", OnlyRule(row.rule));
        EXPECT_FLOAT_EQ(bot.GetMoveScore(*position.game, position.Bot(), position.MoveOf(row.tile, row.end)), row.score)
            << row.rule << ": " << row.tile << " " << row.end << " with " << row.hand;
    }
}

TEST(RulesBot, PlaysTheFirstOfEquallyGoodMoves) {
    const Position position(GameType::Draw, "6|5 first", "1|0 6|3 5|3 6|2");
    RulesBot bot(1, "Indifferent", OnlyRule("Play Doubles"));
    EXPECT_EQ(bot.DecideMove(*position.game, position.Bot()), position.MoveOf("6|3", "right"));
}

TEST(RulesBot, LeadsATileThatTheHumanCanAnswer) {
    // The human player has only 4|2.
    const Position position(GameType::Draw, "", "6|5 6|3 5|4 1|0");
    RulesBot bot(1, "Heavy", OnlyRule("Play High Value Tiles"));
    EXPECT_EQ(bot.DecideMove(*position.game, position.Bot()), position.MoveOf("5|4", "first"));
}

}  // namespace

}  // namespace Tessaron
