#pragma once

#include "audio/feature_audio_hooks.h"

namespace Tessaron {

// All sounds of the game. Arrays are random variants of one sound, unless noted otherwise.
struct TessaronAudioHooks : QDZAudioHooks {
    using QDZAudioHooks::QDZAudioHooks;

    // --- Tiles ---
    QDZAudioHookArray tessaronDealSounds = Hooks("tessaronDealSounds");
    QDZAudioHookArray tessaronDrawSounds = Hooks("tessaronDrawSounds");  // by the player
    QDZAudioHookArray tessaronTilePlaceHitSounds = Hooks("tessaronTilePlaceHitSounds");
    QDZAudioHookArray tessaronFirstTilePlaceSounds = Hooks("tessaronFirstTilePlaceSounds");  // first of a round
    QDZAudioHookArray tessaronTileGlideSounds = Hooks("tessaronTileGlideSounds");  // the tile moves with the board
    QDZAudioHookArray tessaronArmAdjustmentSounds = Hooks("tessaronArmAdjustmentSounds");
    QDZAudioHookArray tessaronPanningSounds = Hooks("tessaronPanningSounds");
    QDZAudioHookArray tessaronTileHandTouchSounds = Hooks("tessaronTileHandTouchSounds");
    QDZAudioHook tessaronTileHandDeselectTouchSound = Hook("tessaronTileHandDeselectTouchSound");
    QDZAudioHookArray tessaronTileHandPickUpSounds = Hooks("tessaronTileHandPickUpSounds");
    QDZAudioHookArray tessaronTileHandPutDownSounds = Hooks("tessaronTileHandPutDownSounds");

    // --- Boneyard ---
    QDZAudioHookArray tessaronBoneyardWindowOpenSounds = Hooks("tessaronBoneyardWindowOpenSounds");
    QDZAudioHookArray tessaronBoneyardWindowCloseSounds = Hooks("tessaronBoneyardWindowCloseSounds");
    QDZAudioHook tessaronBoneyardEmptiedSound = Hook("tessaronBoneyardEmptiedSound");
    QDZAudioHookArray tessaronBotDrawsBoneyardTileSounds = Hooks("tessaronBotDrawsBoneyardTileSounds");

    // --- Points ---
    QDZAudioHookArray tessaronHumanPlayerScoresSounds = Hooks("tessaronHumanPlayerScoresSounds");  // 5, 10 ... points
    QDZAudioHook tessaronOpponentScoresSound = Hook("tessaronOpponentScoresSound");
    QDZAudioHook tessaronHumanPlayerAddScoreSound = Hook("tessaronHumanPlayerAddScoreSound");
    QDZAudioHook tessaronOpponentAddScoreSound = Hook("tessaronOpponentAddScoreSound");
    QDZAudioHook tessaronFtueHumanPlayerScoreAddTogetherSound = Hook("tessaronFtueHumanPlayerScoreAddTogetherSound");
    QDZAudioHook tessaronFtueOpponentScoreAddTogetherSound = Hook("tessaronFtueOpponentScoreAddTogetherSound");

    // --- End of a round or game ---
    QDZAudioHook tessaronGameEndHumanPlayerWinConfetti = Hook("tessaronGameEndHumanPlayerWinConfetti");
    QDZAudioHook tessaronGreatWinRoundSound = Hook("tessaronGreatWinRoundSound");  // won with an empty hand
    QDZAudioHook tessaronWinRoundSound = Hook("tessaronWinRoundSound");
    QDZAudioHook tessaronLoseRoundSound = Hook("tessaronLoseRoundSound");
    QDZAudioHook tessaronWinGameSound = Hook("tessaronWinGameSound");
    QDZAudioHook tessaronLoseGameSound = Hook("tessaronLoseGameSound");
    QDZAudioHook tessaronTilesSlidesOutSingle = Hook("tessaronTilesSlidesOutSingle");
    QDZAudioHook tessaronTilesSlidesOutMultiple = Hook("tessaronTilesSlidesOutMultiple");
    QDZAudioHook tessaronScoreMoves = Hook("tessaronScoreMoves");
    QDZAudioHook pipValuesAddedToPlayerTotal = Hook("pipValuesAddedToPlayerTotal");
    QDZAudioHook pipValuesAddedToBotTotal = Hook("pipValuesAddedToBotTotal");

    // --- Counting pips: CountUp sounds are repeated, CountCap sounds end the count ---
    QDZAudioHook tessaronRoundEndPlayerWinPipCountUp = Hook("tessaronRoundEndPlayerWinPipCountUp");
    QDZAudioHook tessaronRoundEndPlayerWinPipCountCap = Hook("tessaronRoundEndPlayerWinPipCountCap");
    QDZAudioHook tessaronRoundEndBotWinPipCountUp = Hook("tessaronRoundEndBotWinPipCountUp");
    QDZAudioHook tessaronRoundEndBotWinPipCountCap = Hook("tessaronRoundEndBotWinPipCountCap");
    QDZAudioHook tessaronRoundOverPlayerWinValuesCombined = Hook("tessaronRoundOverPlayerWinValuesCombined");
    QDZAudioHook tessaronRoundOverPlayerLoseValuesCombined = Hook("tessaronRoundOverPlayerLoseValuesCombined");
    QDZAudioHook tessaronRoundEndBlockSubtractionPlayerWinPipCountUp =
        Hook("tessaronRoundEndBlockSubtractionPlayerWinPipCountUp");
    QDZAudioHook tessaronRoundEndBlockSubtractionPlayerWinPipCountCap =
        Hook("tessaronRoundEndBlockSubtractionPlayerWinPipCountCap");
    QDZAudioHook tessaronRoundEndBlockSubtractionBotWinPipCountUp =
        Hook("tessaronRoundEndBlockSubtractionBotWinPipCountUp");
    QDZAudioHook tessaronRoundEndBlockSubtractionBotWinPipCountCap =
        Hook("tessaronRoundEndBlockSubtractionBotWinPipCountCap");

    // --- Results ---
    QDZAudioHook tessaronResultsWinningSound = Hook("tessaronResultsWinningSound");
    QDZAudioHook tessaronResultsLosingSound = Hook("tessaronResultsLosingSound");
    QDZAudioHook tessaronRoundResultsButtonNext = Hook("tessaronRoundResultsButtonNext");
    QDZAudioHook tessaronRoundResultsPointsCount = Hook("tessaronRoundResultsPointsCount");
    QDZAudioHook tessaronRoundResultsPointsCountFinish = Hook("tessaronRoundResultsPointsCountFinish");
    QDZAudioHook tessaronLoserRoundResultsFinalScorePulse = Hook("tessaronLoserRoundResultsFinalScorePulse");
    QDZAudioHook tessaronWinnerRoundResultsFinalScorePulse = Hook("tessaronWinnerRoundResultsFinalScorePulse");
    QDZAudioHook tessaronPassButtonSound = Hook("tessaronPassButtonSound");

    // --- Reactions ---
    QDZAudioHook extremeHappyEmote = Hook("extremeHappyEmote");
    QDZAudioHook happyEmote = Hook("happyEmote");
    QDZAudioHook extremeSadEmote = Hook("extremeSadEmote");
    QDZAudioHookArray sadEmotes = Hooks("sadEmotes");  // also for a pass
    QDZAudioHook frustratedEmote = Hook("frustratedEmote");
    QDZAudioHook madEmote = Hook("madEmote");
    QDZAudioHook worriedEmote = Hook("worriedEmote");
    QDZAudioHook reliefEmote = Hook("reliefEmote");
    QDZAudioHook slyEmote = Hook("slyEmote");
    QDZAudioHook sorryEmote = Hook("sorryEmote");
};

}  // namespace Tessaron
