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

// What the controller shows of each moment of the game, on the table and on the game screen. Without them the moment
// passes at once.
namespace presentation {

void Prepare();                                      // once, before anything else
void ChangeScreenSize(bool argIsGameInProgress);     // all that moves comes to rest first
void WhenHeaderChanges(const Action& argOnChanged);  // and leaves the table another room
bool IsTableAtRest();
void SettleMotions();  // all that moves on the table comes to rest now, and tells so

// --- Games and rounds ---
void ExplainGame(Action argOnRead);  // to somebody who has never played
void ShowNewGame(GameModel& argGame);
void ShowSavedGame(GameModel& argGame, GameStateSerializer& argSaved);  // as it was left
void PrepareRound(const GameModel& argGame);
void Deal(const GameModel& argGame, Action argOnDealt);
void ClearTable();            // what still moves comes to rest first, and tells so
bool TakeDealFromPlayMenu();  // was the next game asked for there?

// --- Turns ---
void ShowActivePlayer(const GameModel& argGame);
void ShowHumanHand(const GameModel& argGame);
void OfferPass(Action argOnPass);
void ShowBoneyardAfterAnimations();  // of the table, if the human still has to draw
void EndOfferOfBoneyard();
float SecondsBeforeBotMoves();
void SayPass(const Player& argPlayer);
void EndSayingPass();  // once the turn is over

// --- Moves ---
bool Play(const GameModel& argGame, const Player& argPlayer,
          const Move& argMove);  // false when nothing will report that it has come to rest
bool ShowPoints(const GameModel& argGame, Player& argPlayer, const Move& argMove, int argPoints);  // likewise
void Draw(const GameModel& argGame, const Player& argPlayer, const TileModel& argTile, Action argOnDrawn);
void MakeRoomForHuman();

// --- Tiles under the finger ---
void Select(const GameModel& argGame, TileModel& argTile, const AttachmentPoints& argTargets, bool argIsTap);
void ProjectMove(const TileModel& argTile, const Move& argMove);
void Refuse(const TileModel& argTile);

// --- Ends ---
void SettleTable(const GameModel& argGame);  // nobody plays, nothing can be pressed
// Steps between the last move and the results; none where nothing shows them.
using Steps = std::vector<std::shared_ptr<KRTISequence>>;
Steps SayInLargeWords(const std::string& argHeader);
Steps CountTilesLeft(const GameModel& argGame);  // and give the winner the points
Steps ShowExperience(const QDZGameWonExpResult& argEarned);
void ShowFinalScores(const GameModel& argGame);  // the winner's in gold
void OfferReminders();  // to who has won a few games, where the phone asks before it lets anybody remind
void ShowRoundResults(const GameModel& argGame, bool argAnimated);
void ShowGameResults(const GameModel& argGame);
void OfferGame();  // where none is in play, or the one that was saved is over

}  // namespace presentation

}  // namespace Tessaron
