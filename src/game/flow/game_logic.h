#pragma once

#include "app/sequence_queue.h"
#include "app/singleton.h"
#include "app/timer.h"
#include "foundation/event.h"
#include "game/flow/game_sound_cues.h"
#include "game/model/game_model.h"
#include "game/model/lessons.h"

#include <memory>
#include <string>

namespace Tessaron {

class GameStateSerializer;

// Runs the game: deals, lets the players take their turns, passes every move to the table and takes control back when
// it has come to rest. Updated after the leagues, before the table's animations. It plays whole games without a table,
// and without a game screen.
class GameLogic : public KRTSingletonManagerBehaviour<GameLogic>, public GameSoundCues {
public:
    enum class TurnState { None, Dealing, PlayerActiveTurn, PlayerAnimation, BotsActiveTurn, BotsAnimation };

    GameLogic();
    ~GameLogic() override;

    // The game in play, none before the first deal and after a forfeit. A complete one stays until the next deal. Read
    // it anew in every call: its players and tiles go with it.
    std::unique_ptr<GameModel> activeGameModel;
    bool IsGameInProgress() const;  // and not complete
    TurnState ActiveTurnState() const { return activeTurnState; }

    // The table reports here.
    KRTEvent<const Move&> tilePlacementCompleted;  // a played tile has come to rest
    KRTEvent<> moveCompleted;                      // the points of a move have been shown

    // --- Games and rounds ---
    void DealNextGame();  // as the settings say, lessons first; an unfinished game is lost
    void DealGame(const GameConfig& argConfig);
    void DealTutorialGame(int argTutorialDealIndex, const TutorialDealScriptableObject& argDeal);
    void StartNewRound();
    bool ForfeitGame();  // false when there is nothing to give up
    void SkipTutorialIndex();
    static GameConfig GetGameConfigForCurrentSettings();
    bool IsTutorialCompleteForGameType(GameType argGameType) const;
    int GetTutorialDealIndexForGameType(GameType argGameType) const;
    const std::string& LastGameScoreInfo() const { return lastGameScoreInfo; }  // "None" before the first end of a game

    // --- Turns ---
    bool PerformMove(Player& argPlayer, const Move& argMove);  // false, and nothing changed, when refused
    void DrawRandomTileFromBoneyard(Player& argPlayer, Action argOnComplete = nullptr);
    void ForfeitTurn();  // the active player passes
    bool ShouldBoneyardUIBeShown() const;
    bool ShouldPassButtonBeShown() const;

    // --- Touches on the table ---
    bool IsTileTouchable(const TileModel* argTile) const;
    bool CanPlaceTile(const Player* argPlayer, const TileModel* argTile) const;
    bool CanPlaceInitialTile() const;  // the board is empty
    void OnTileSelected(TileModel& argTile, const AttachmentPoints& argTargets, bool argIsTap);
    void OnProjectedMoveChanged(TileModel& argTile, const Move& argMove);
    void HandleInvalidMoveMade(TileModel& argTile);

    // --- End of a round or game ---
    bool IsEndOfRoundSequencePlaying() const { return endOfRoundSequenceQueue.IsSequencePlaying(); }
    bool IsEndOfGameSequencePlaying() const { return endOfGameSequenceQueue.IsSequencePlaying(); }
    void AttemptToSkipEndOfRoundSequence();
    void AttemptToSkipEndOfGameSequence();

    // --- Reactions of the opponent ---
    void PlayEmoteIfNeeded(const Player& argScoringPlayer, int argScoreGained);
    void PlayPlayerPassesEmote(const Player& argPlayer);
    void PlayConsecutiveDrawsEmote(const Player& argPlayer, int argCount);

    void DoFirstUpdate() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;
    void LoadMyData(KRTIStorageReader& argReader) override;
    void SaveMyData(KRTIStorageWriter& argWriter) override;

protected:
    TurnState activeTurnState = TurnState::None;

private:
    KRTSequenceQueue endOfRoundSequenceQueue;
    KRTSequenceQueue endOfGameSequenceQueue;
    std::unique_ptr<GameStateSerializer> loadedGameStateSerializer;
    Lessons lessons;
    std::string lastGameScoreInfo = "None";
};

}  // namespace Tessaron
