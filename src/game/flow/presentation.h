#pragma once

#include "app/sequence.h"
#include "game/model/game_model.h"
#include "meta/progression/game_won_exp_result.h"
#include "platform/base/callback.h"

#include <memory>
#include <string>
#include <vector>

namespace Tessaron {

class GameStateSerializer;

// Shows the events of the game on the table and on the game screen. Without them, these functions do nothing and call
// their completion callbacks at once.
namespace presentation {

void Prepare();                                      // called once, before all others
void OnScreenSizeChanged(bool argIsGameInProgress);  // completes all animations first
void WhenHeaderChanges(const Action& argOnChanged);  // calls argOnChanged when the header's height changes
bool IsTableAtRest();
void CompleteAnimations();  // of the table; also calls their callbacks

// --- Games and rounds ---
void ExplainGame(Action argOnRead);  // shown before a player's first game
void ShowNewGame(GameModel& argGame);
void ShowSavedGame(GameModel& argGame, GameStateSerializer& argSaved);  // restores its layout
void PrepareRound(const GameModel& argGame);
void Deal(const GameModel& argGame, Action argOnDealt);
void ClearTable();               // completes all animations first and calls their callbacks
bool ConsumeDealFromPlayMenu();  // true once after the player has chosen the next game there

// --- Turns ---
void ShowActivePlayer(const GameModel& argGame);
void ShowHumanHand(const GameModel& argGame);
void OfferPass(Action argOnPass);
bool IsHintShown();                  // true while the hint banner shows a text
void ShowBoneyardAfterAnimations();  // of the table, and after a delay, if the player still has to draw
void EndBoneyardDelay();             // shows the boneyard now if that delay has begun
void HideBoneyard();
float SecondsBeforeBotMoves();
void ShowPassText(const Player& argPlayer);
void HidePassText();  // called at the end of the turn

// --- Moves ---
bool Play(const GameModel& argGame, const Player& argPlayer,
          const Move& argMove);  // false if the end of the animation will not be reported
bool ShowPoints(const GameModel& argGame, Player& argPlayer, const Move& argMove, int argPoints);  // false: see Play
void Draw(const GameModel& argGame, const Player& argPlayer, const TileModel& argTile, Action argOnDrawn);
void PreAdjustBoardForHuman();

// --- Tiles under the finger ---
void Select(const GameModel& argGame, TileModel& argTile, const AttachmentPoints& argTargets, bool argIsTap);
void ProjectMove(const TileModel& argTile, const Move& argMove);
void ShowInvalidMove(const TileModel& argTile);

// --- Ends ---
void PrepareForResults(const GameModel& argGame);  // shows no active player and disables the buttons
// Steps to be shown between the last move and the results. Empty if there is nothing to show, or no table or screen
// to show it on.
using Steps = std::vector<std::shared_ptr<KRTISequence>>;
Steps VictoryTextSteps(const std::string& argHeader);
Steps TileCountSteps(const GameModel& argGame);  // count the tiles left, and add their points to the score
Steps ExperienceSteps(const QDZGameWonExpResult& argEarned);
void ShowFinalScores(const GameModel& argGame);  // the winner's in gold
void OfferReminders();                           // asks for permission if the phone requires it, once per program start
void ShowRoundResults(const GameModel& argGame, bool argAnimated);
void ShowGameResults(const GameModel& argGame);
void OfferNewGame();  // called if there is no game, or if the saved one is complete

}  // namespace presentation

}  // namespace Tessaron
