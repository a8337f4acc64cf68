#pragma once

#include "game/managers/user_settings.h"
#include "game/model/game_model.h"
#include "platform/base/callback.h"

#include <string>

namespace Tessaron {

// Interface through which screens and managers use the game's controller, which is on a higher floor. They read the
// state of the game from it and report what the player has pressed. The controller registers itself at start-up.
//
//   if (const GameModel* game = IGameLogic::ActiveGame()) ShowScores(*game);
//   IGameLogic::instance->StartNewRound();
class IGameLogic {
public:
    enum class TurnState { None, Dealing, PlayerActiveTurn, PlayerAnimation, BotsActiveTurn, BotsAnimation };

    static inline Ref<IGameLogic> instance;

    virtual ~IGameLogic() = default;

    // --- State of the game ---
    // The current game, or null before the first deal and after a forfeit. A completed game remains until the next
    // deal. Do not keep a pointer to it between calls.
    virtual const GameModel* GetActiveGameModel() const = 0;
    static const GameModel* ActiveGame() { return instance ? instance->GetActiveGameModel() : nullptr; }
    // The type of the current game, or of the next one if there is none. While a game ends, the settings may already
    // contain the type of the next one.
    static GameType CurrentGameType() {
        const GameModel* game = ActiveGame();
        return game ? game->GetConfig().gameType : TessaronUserSettings::instance.gameType;
    }
    virtual bool IsGameInProgress() const = 0;  // false if it is complete
    virtual TurnState ActiveTurnState() const = 0;
    virtual bool ShouldBoneyardUIBeShown() const = 0;
    virtual const std::string& LastGameScoreInfo() const = 0;  // "None" until a game has been completed

    // --- Actions of the player ---
    virtual void DealNextGame() = 0;  // as set in the settings, but lessons first; a game in progress is forfeited
    virtual void StartNewRound() = 0;
    virtual bool ForfeitGame() = 0;  // false if no game is in progress
    virtual bool IsTutorialCompleteForGameType(GameType argGameType) const = 0;
    virtual void SkipTutorialIndex() = 0;      // the next deal starts the next lesson
    virtual void HintButtonPressedDown() = 0;  // prevents this touch from ending the hint
    virtual void PerformHint() = 0;
    virtual void AttemptToSkipReadingTime() = 0;  // ends the delay after a hint is shown, if there is one
    virtual void DrawRandomTileFromBoneyard(Player& argPlayer, Action argOnComplete = nullptr) = 0;
};

}  // namespace Tessaron
