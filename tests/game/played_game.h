#pragma once

#include "game/bots/bot_base.h"
#include "game/bots/bot_factory.h"
#include "game/model/attachment_utils.h"
#include "game/model/game_model.h"
#include "game/model/serialization_extensions.h"
#include "support/loop_limit.h"

#include <algorithm>
#include <stdexcept>
#include <string>
#include <vector>

// Creates the saved state of a game that has reached a given moment, for tests and gallery pages that start there. A
// bot plays both sides until then, without a table.
namespace Tessaron::played_game {

using Moment = bool (*)(const GameModel&);

inline bool IsHumanStuck(const GameModel& argGame) {
    const Player& active = *argGame.GetActivePlayer();
    return !argGame.IsRoundOver() && active.IsHumanPlayer() && argGame.GetPossibleMovesForPlayer(active).empty();
}
inline bool HumanMustDraw(const GameModel& argGame) {
    const int tiles = argGame.GetNumTilesInBoneyard();
    return IsHumanStuck(argGame) && tiles > 4 && tiles < 10;
}
inline bool HumanMustPass(const GameModel& argGame) {
    return IsHumanStuck(argGame) && argGame.GetNumTilesInBoneyard() == 0;
}
inline bool HumanWouldWinBlock(const GameModel& argGame) {
    return HumanMustPass(argGame) &&
           argGame.GetHumanPlayer()->hand.GetHandPipValue() < argGame.GetAIPlayers().front()->hand.GetHandPipValue();
}
inline bool HumanHasChoice(const GameModel& argGame) {
    const Player& active = *argGame.GetActivePlayer();
    return !argGame.IsRoundOver() && active.IsHumanPlayer() && argGame.GetBoard().NumTiles() > 5 &&
           argGame.GetPossibleMovesForPlayer(active).size() > 2;
}
inline bool HumanHasTwoPlaces(const GameModel& argGame) {
    return HumanHasChoice(argGame) &&
           std::ranges::any_of(argGame.GetHumanPlayer()->hand.GetTiles(), [&](TileModel* argTile) {
               return AttachmentUtils::GetTargetableTilesOnBoard({&argTile, 1}, argGame.GetBoard()).size() > 1;
           });
}
inline bool IsRoundOver(const GameModel& argGame) {
    return argGame.GetCurrentRoundNumber() == 2 && argGame.IsRoundOver() && !argGame.IsGameComplete();
}
inline bool IsGameOver(const GameModel& argGame) {
    return argGame.IsGameComplete();
}

inline bool HasHumanWon(const GameModel& argGame) {
    return argGame.IsGameComplete() && argGame.GetGameWinner()->IsHumanPlayer();
}
inline bool HasHumanLost(const GameModel& argGame) {
    return argGame.IsGameComplete() && argGame.GetGameWinner()->IsAIPlayer();
}

inline void PlayStep(GameModel& argGame, BotBase& argBot) {
    Player& player = *argGame.GetActivePlayer();
    if (argGame.IsRoundOver()) return argGame.StartNewRound();
    if (argGame.GetPossibleMovesForPlayer(player).empty()) {
        if (argGame.GetNumTilesInBoneyard() == 0) return argGame.CycleToNextPlayer();
        argGame.DrawRandomTileFromBoneyard(player);
        return;
    }
    argGame.PerformMove(player, *argBot.DecideMove(argGame, player));
    argGame.CycleToNextPlayer();
}

// The model does not store which slots of the boneyard picker are empty. These are scattered, as if a player had
// chosen them.
inline Json SlotsFor(const GameModel& argGame) {
    const int count = argGame.GetConfig().initialTilesInBoneyard;
    std::vector<bool> slots(static_cast<std::size_t>(count), true);
    for (int i = 0; i < count - argGame.GetNumTilesInBoneyard(); ++i)
        slots[static_cast<std::size_t>((3 + i * 5) % count)] = false;
    Json saved = Json::MakeArray();
    for (const bool isFree : slots) saved.Add(isFree);
    return saved;
}

// True if the human player can end the round with the next move.
inline bool HumanCanGoOut(const GameModel& argGame) {
    return !argGame.IsRoundOver() && argGame.GetActivePlayer()->IsHumanPlayer() &&
           argGame.GetHumanPlayer()->hand.GetTiles().size() == 1 &&
           !argGame.GetPossibleMovesForPlayer(*argGame.GetActivePlayer()).empty();
}

inline std::string Until(Moment argIsReached, GameType argGameType = GameType::AllFives) {
    const auto bot = BotFactory::CreateRulesBot(1, "Bot", std::make_shared<RulesBotParameters>());
    for (int seed = 1; seed < 1000; ++seed) {
        GameModel game(GameConfig(argGameType, PlayerCount::Two, 100, seed));
        game.StartNewRound();
        for (LoopLimit steps; !argIsReached(game) && !game.IsGameComplete(); steps.Count()) PlayStep(game, *bot);
        if (!argIsReached(game)) continue;
        Json state = Json::MakeObject();
        state.Set("GameModel", SerializationExtensions::SaveData(game));
        state.Set("BoneyardSlots", SlotsFor(game));
        return state.Write();
    }
    throw std::runtime_error("No game reaches this moment");
}

}  // namespace Tessaron::played_game
