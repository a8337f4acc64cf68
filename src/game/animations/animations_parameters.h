#pragma once

#include "platform/base/vectors.h"
#include "tween/easing.h"

#include <string>

namespace Tessaron {

// The timing of one tween; seconds.
struct TweenerSharedConfig {
    float duration = 0.0f;
    float delay = 0.0f;
    KRTTweenEasing tweenEasing = KRTTweenEasing::Linear;
};

// How a tile goes from one place to another.
struct TileAnimationTweenData {
    TweenerSharedConfig positionTweenData, rotationTweenData, scaleTweenData;
};

// The same for a flight from a hand to the board, which takes longer the further it goes.
struct HandTileToPlayfieldPlacementAnimationConfig {
    float distanceRatio = 8.0f;  // world units that take the times as they stand
    float minimumDurationScaling = 1.0f, maximumDurationScaling = 1.0f;
    bool isInHand = false;  // it leaves as high as a tile under the finger, not from the table
    TileAnimationTweenData tweens;
};

// Grows and shrinks back.
struct PulseAnimationConfig {
    float pulseScale = 1.5f;
    TweenerSharedConfig scaleUpTweenConfig, scaleDownTweenConfig;

    float GetTotalDuration() const {
        return scaleUpTweenConfig.duration + scaleUpTweenConfig.delay + scaleDownTweenConfig.delay +
               scaleDownTweenConfig.duration;
    }
};

// Pips one after another; here the scale is that of the pip itself.
struct PipsPulseAnimationConfig : PulseAnimationConfig {
    float firstPipPulseDelay = 0.0f;
    float delayBetweenPipsPulse = 0.0f;
    bool animatingOutlinedPips = true;
};

// A score flies somewhere. All delays count from the start.
struct ScoreTextPositionAnimationConfig {
    bool shouldAnimateFadeIn = false;
    TweenerSharedConfig fadeInTweenConfig, positionTweenConfig;
    bool shouldAnimateFadeOut = false;
    TweenerSharedConfig fadeOutTweenConfig;
};

struct TileDimAnimationConfig {
    Color tileBaseDimmingColor;
    bool dimTilePips = true;
    Color tilePipsDimmingColor;
    TweenerSharedConfig tileDimmingConfig;
};

struct PlayerScoringAnimationConfig {
    float animationDelay = 0.0f;
    TweenerSharedConfig totalScoreTextAlphaConfig;
    PipsPulseAnimationConfig pipPulseConfig;
    PulseAnimationConfig tilePlacementScorePulseConfig;
    ScoreTextPositionAnimationConfig totalScoreToScoreBoardConfig;
    PulseAnimationConfig scoreBoardScorePulseConfig;
};

struct PlayerTutorialScoringAnimationConfig {
    float animationDelay = 0.0f;
    TweenerSharedConfig tutorialScoreTextAlphaConfig;
    PipsPulseAnimationConfig pipPulseConfig;
    float tutorialScoreTallyOffset = 0.0f;
    ScoreTextPositionAnimationConfig tutorialScoreToTallyPositionConfig;
    ScoreTextPositionAnimationConfig totalScoreToScoreBoardConfig;
    PulseAnimationConfig scoreBoardScorePulseConfig;
};

// Parts of a text's width, by its number of digits.
struct BlockSubtractionAnimationTextConfig {
    float subtractionFirstPointSingleDigitXOffset = 4.0f, subtractionFirstPointDoubleDigitXOffset = 3.0f;
    float subtractionSecondPointSingleDigitXOffset = 4.0f, subtractionSecondPointDoubleDigitXOffset = 3.0f;
};

struct EndOfRoundScoringAnimationConfig {
    float animationDelay = 0.0f;
    TileDimAnimationConfig tileDimAnimationConfig;
    float opponentTileMoveOffset = 0.0f;
    TweenerSharedConfig opponentTilePositionConfig;
    float opponentScorePulseTextOffset = 0.0f, humanPlayerScorePulseTextOffset = 0.0f;

    PipsPulseAnimationConfig loserPipPulseConfig;
    TweenerSharedConfig pipCountSoundFadeOutConfig;
    PulseAnimationConfig loserScorePulseAnimationConfig;
    TweenerSharedConfig loserScoreFadeInConfig;
    ScoreTextPositionAnimationConfig dominoTotalScoreToScoreBoardConfig;
    PulseAnimationConfig dominoScoreBoardScorePulseConfig;

    // A blocked round: the winner's pips are taken off the loser's.
    BlockSubtractionAnimationTextConfig phonePortraitTextConfig, phoneLandscapeTextConfig;
    BlockSubtractionAnimationTextConfig tabletPortraitTextConfig, tabletLandscapeTextConfig;
    ScoreTextPositionAnimationConfig blockLoserTextToWinnerSideConfig, blockLoserTextToLeftSideConfig;
    PipsPulseAnimationConfig winnerPipPulseConfig;
    TweenerSharedConfig blockWinnerPipCountSoundFadeOutConfig, blockWinnerScoreFadeInConfig;
    ScoreTextPositionAnimationConfig blockWinnerTextToMiddleConfig, blockLoserTextToMiddleConfig;
    PulseAnimationConfig blockFinalScorePulseConfig;
    ScoreTextPositionAnimationConfig blockTotalScoreToScoreBoardConfig;
    PulseAnimationConfig blockScoreBoardScorePulseConfig;
};

// A round's points are counted into the totals, so many at a time.
struct RoundResultsAnimationParameters {
    int pointsPerAnimationPulse = 10;
    float delayBeforeFirstScoreMove = 0.4f, scoreMoveDuration = 0.25f;
    float scorePulseDuration = 0.4f, scorePulseScaleFactor = 1.3f;
    KRTTweenEasing scorePulseEaseType = KRTTweenEasing::QuadOut;
    KRTTweenEasing scoreMoveEaseType = KRTTweenEasing::CubeIn;
    KRTTweenEasing scoreMoveColorChangeEaseType = KRTTweenEasing::CubeIn;
};

// All timings, easings, sizes and colours of what moves on the table, and of the results. The figures are in assets/config/animations.json.
struct TessaronAnimationsParameters {
    // A hand tile that cannot be played shakes its head; distances are parts of the tile's scale.
    int numberOfTimesToShake = 2;
    float shakeDuration = 0.175f;
    float shakeDistancePhone = 0.075f, shakeDistanceTablet = 0.065f;

    // The deal: tiles come from beside the screen, one after another.
    float tilePreDealOffset = 5.0f;
    float positionAnimationDuration = 0.2f;
    float tilePositionAnimationDelay = 0.1f;  // before the first one, and between two
    float dealingAnimationDelay = 0.2f;       // before the first one, too
    float delayBehindLoadingScreen = 0.0f;    // more at the start, where that still fades; bots wait too
    KRTTweenEasing dealingAnimationTweenEasing = KRTTweenEasing::IOSEaseInOut;

    HandTileToPlayfieldPlacementAnimationConfig humanPlayerTilePlacementConfig, opponentsTilePlacementConfig;
    float opponentTileRevealDelay = 0.0f;      // a bot thinks so long
    float restBeforeBoneyardIsOffered = 0.0f;  // the opponent's tile is seen so long before anything covers the table
    float restWhileHintIsRead = 0.0f;          // likewise, under a text that explains why

    TileAnimationTweenData relayout{{0.8f}, {0.8f}, {0.8f}};          // tiles that lie on the board
    TileAnimationTweenData addTileToHand{{0.3f}, {0.3f}, {0.3f}};     // and in a hand
    TweenerSharedConfig takeUp{0.1f, 0.0f, KRTTweenEasing::CubeOut};  // a tile that a finger chooses

    // The tile that the human draws turns over on its way.
    TweenerSharedConfig boneyardToHandPosition{0.4f, 0.0f, KRTTweenEasing::QuadOut};
    TweenerSharedConfig boneyardToHandFlipPart1{0.15f, 0.0f, KRTTweenEasing::QuarticIn};
    TweenerSharedConfig boneyardToHandFlipPart2{0.15f, 0.0f, KRTTweenEasing::CubeOut};

    PlayerScoringAnimationConfig scoringAnimationTimingConfig;
    PlayerTutorialScoringAnimationConfig ftueScoringAnimationTimingConfig;
    EndOfRoundScoringAnimationConfig endOfRoundScoringAnimationConfig;
    RoundResultsAnimationParameters roundResults;

    // Answers what is wrong with the file, empty where all is well. What it doesn't name keeps its value.
    std::string Load(const std::string& argPath);
};

}  // namespace Tessaron
