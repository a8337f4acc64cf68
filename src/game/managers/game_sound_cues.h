#pragma once

#include "platform/base/families.h"

#include <memory>

namespace KRT {
class KRTAudioHook;
}

namespace Tessaron {

class Player;

// The sounds that belong to moments of the game, chosen by who acts. The table calls them as the moments come. A player
// may be null where a round or game has no winner.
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
