#pragma once

#include "platform/base/families.h"

#include <memory>

namespace KRT {
class KRTAudioHook;
}

namespace Tessaron {

class Player;

// Plays the sounds for events of the game. Most of them are different for the human player and the opponent. Called by
// the table and by the game's controller. The player may be null if a round or game has no winner.
class GameSoundCues {
public:
    static void PlayTilePlacedSound(bool argIsInitialTile, float argDelaySeconds = 0.0f);

    // --- Points ---
    static void PlayAllFivesScoringSoundForPlayer(const Player* argPlayerWhoScored, int argScoreGained);
    static void PlayAddScoreSoundForScoringPlayer(const Player* argScoringPlayer);
    static void PlayFTUEAllFivesScoreTallySoundForPlayer(const Player* argScoringPlayer);

    // --- End of a round or game ---
    static void PlayTileDominoTileSlideOutSound(int argNumTilesInHand);
    static const KRTAudioHook* GetPipsCountUpSound(const Player* argRoundLoser);
    static void PlayPipsCountCapSound(const Player* argRoundLoser);
    static const KRTAudioHook* GetBlockSubtractionPipsCountUpSound(const Player* argRoundWinner);
    static void PlayBlockSubtractionPipsCountCapSound(const Player* argRoundWinner);
    static void PlayBlockVictoryScoreCombinedSound(const Player* argRoundWinner);
    static void PlayRoundScoreAddedToPlayerScoreSound(const Player* argRoundWinner);
    static void PlayRoundWinSound(const Player* argRoundWinner);
    static void PlayGameWinSound(const Player* argGameWinner);
};

}  // namespace Tessaron
