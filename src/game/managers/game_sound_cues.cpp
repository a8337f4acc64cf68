#include "game/managers/game_sound_cues.h"

#include "game/managers/game_audio_manager.h"
#include "game/model/player.h"
#include "game/model/scorer.h"

namespace Tessaron {

namespace {

// Returns null if there is no audio manager, for example in a test of the table alone.
const TessaronAudioHooks* Hooks() {
    return TessaronAudioManager::gameInstance ? &TessaronAudioManager::gameInstance->AudioHooks() : nullptr;
}

const KRTAudioHook* Find(QDZAudioHook TessaronAudioHooks::*argHook) {
    const TessaronAudioHooks* hooks = Hooks();
    return hooks ? &(hooks->*argHook) : nullptr;
}

void Play(QDZAudioHook TessaronAudioHooks::*argHook) {
    TessaronAudioManager::Play(argHook);
}

bool IsHuman(const Player* argPlayer) {
    return argPlayer && argPlayer->IsHumanPlayer();
}

using All = TessaronAudioHooks;

}  // namespace

void GameSoundCues::PlayTilePlacedSound(bool argIsInitialTile, float argDelaySeconds) {
    TessaronAudioManager::Play(argIsInitialTile ? &All::tessaronFirstTilePlaceSounds : &All::tessaronTilePlaceHitSounds,
                               argDelaySeconds);
}

// --- Points ---

void GameSoundCues::PlayAllFivesScoringSoundForPlayer(const Player* argPlayerWhoScored, int argScoreGained) {
    if (argScoreGained <= 0) return;
    if (!IsHuman(argPlayerWhoScored)) return Play(&All::tessaronOpponentScoresSound);
    const TessaronAudioHooks* hooks = Hooks();
    if (!hooks || argScoreGained % Scorer::ALL_FIVES_SCORING_MULTIPLE != 0) return;
    const QDZAudioHookArray& sounds = hooks->tessaronHumanPlayerScoresSounds;
    const auto index = static_cast<std::size_t>(argScoreGained / Scorer::ALL_FIVES_SCORING_MULTIPLE - 1);
    if (index < sounds.Count()) sounds[index].Play();
}

void GameSoundCues::PlayAddScoreSoundForScoringPlayer(const Player* argScoringPlayer) {
    Play(IsHuman(argScoringPlayer) ? &All::tessaronHumanPlayerAddScoreSound : &All::tessaronOpponentAddScoreSound);
}

void GameSoundCues::PlayFTUEAllFivesScoreTallySoundForPlayer(const Player* argScoringPlayer) {
    Play(IsHuman(argScoringPlayer) ? &All::tessaronFtueHumanPlayerScoreAddTogetherSound
                                   : &All::tessaronFtueOpponentScoreAddTogetherSound);
}

// --- End of a round or game ---

void GameSoundCues::PlayTileDominoTileSlideOutSound(int argNumTilesInHand) {
    Play(argNumTilesInHand > 1 ? &All::tessaronTilesSlidesOutMultiple : &All::tessaronTilesSlidesOutSingle);
}

const KRTAudioHook* GameSoundCues::GetPipsCountUpSound(const Player* argRoundLoser) {
    return Find(IsHuman(argRoundLoser) ? &All::tessaronRoundEndBotWinPipCountUp
                                       : &All::tessaronRoundEndPlayerWinPipCountUp);
}

void GameSoundCues::PlayPipsCountCapSound(const Player* argRoundLoser) {
    Play(IsHuman(argRoundLoser) ? &All::tessaronRoundEndBotWinPipCountCap : &All::tessaronRoundEndPlayerWinPipCountCap);
}

const KRTAudioHook* GameSoundCues::GetBlockSubtractionPipsCountUpSound(const Player* argRoundWinner) {
    return Find(IsHuman(argRoundWinner) ? &All::tessaronRoundEndBlockSubtractionPlayerWinPipCountUp
                                        : &All::tessaronRoundEndBlockSubtractionBotWinPipCountUp);
}

void GameSoundCues::PlayBlockSubtractionPipsCountCapSound(const Player* argRoundWinner) {
    Play(IsHuman(argRoundWinner) ? &All::tessaronRoundEndBlockSubtractionPlayerWinPipCountCap
                                 : &All::tessaronRoundEndBlockSubtractionBotWinPipCountCap);
}

void GameSoundCues::PlayBlockVictoryScoreCombinedSound(const Player* argRoundWinner) {
    Play(IsHuman(argRoundWinner) ? &All::tessaronRoundOverPlayerWinValuesCombined
                                 : &All::tessaronRoundOverPlayerLoseValuesCombined);
}

void GameSoundCues::PlayRoundScoreAddedToPlayerScoreSound(const Player* argRoundWinner) {
    Play(IsHuman(argRoundWinner) ? &All::pipValuesAddedToPlayerTotal : &All::pipValuesAddedToBotTotal);
}

void GameSoundCues::PlayRoundWinSound(const Player* argRoundWinner) {
    if (!IsHuman(argRoundWinner)) return Play(&All::tessaronLoseRoundSound);
    Play(argRoundWinner->hand.IsHandEmpty() ? &All::tessaronGreatWinRoundSound : &All::tessaronWinRoundSound);
}

void GameSoundCues::PlayGameWinSound(const Player* argGameWinner) {
    Play(IsHuman(argGameWinner) ? &All::tessaronWinGameSound : &All::tessaronLoseGameSound);
}

}  // namespace Tessaron
