#pragma once

#include "game/managers/user_settings.h"
#include "game/model/game_model.h"
#include "platform/base/callback.h"

#include <string>

namespace Tessaron {

// What the game's screens and managers ask of the game's controller, who lives floors above them: how the game stands,
// and what the player's buttons want of it. The controller hands itself over when it wakes.
//
//   if (const GameModel* game = IGameLogic::ActiveGame()) ShowScores(*game);
//   IGameLogic::instance->StartNewRound();
class IGameLogic {
public:
    enum class TurnState { None, Dealing, PlayerActiveTurn, PlayerAnimation, BotsActiveTurn, BotsAnimation };

    static inline Ref<IGameLogic> instance;

    virtual ~IGameLogic() = default;

    // --- How the game stands ---
    // The game in play, none before the first deal and after a forfeit. A complete one stays until the next deal. Ask
    // anew in every call.
    virtual const GameModel* GetActiveGameModel() const = 0;
    static const GameModel* ActiveGame() { return instance ? instance->GetActiveGameModel() : nullptr; }
    // Of that game, or else of the next one. The settings may name the next one already while the last still ends.
    static GameType CurrentGameType() {
        const GameModel* game = ActiveGame();
        return game ? game->GetConfig().gameType : TessaronUserSettings::instance.gameType;
    }
    virtual bool IsGameInProgress() const = 0;  // and not complete
    virtual TurnState ActiveTurnState() const = 0;
    virtual bool ShouldBoneyardUIBeShown() const = 0;
    virtual const std::string& LastGameScoreInfo() const = 0;  // "None" before the first end of a game

    // --- What the player wants ---
    virtual void DealNextGame() = 0;  // as the settings say, lessons first; an unfinished game is lost
    virtual void StartNewRound() = 0;
    virtual bool ForfeitGame() = 0;  // false when there is nothing to give up
    virtual bool IsTutorialCompleteForGameType(GameType argGameType) const = 0;
    virtual void SkipTutorialIndex() = 0;      // the next deal goes on with the next lesson
    virtual void HintButtonPressedDown() = 0;  // its own touch doesn't end the hint
    virtual void PerformHint() = 0;
    virtual void DrawRandomTileFromBoneyard(Player& argPlayer, Action argOnComplete = nullptr) = 0;
};

}  // namespace Tessaron
