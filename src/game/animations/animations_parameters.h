#pragma once

#include "platform/base/vectors.h"
#include "tween/easing.h"

#include <string>

namespace Tessaron {

// The timing of one tween, in seconds.
struct TweenerSharedConfig {
    float duration = 0.0f;
    float delay = 0.0f;
    KRTTweenEasing tweenEasing = KRTTweenEasing::Linear;
};

// The timing of a moving tile.
struct TileAnimationTweenData {
    TweenerSharedConfig positionTweenData, rotationTweenData, scaleTweenData;
};

// The timing of a tile that moves from a hand to the board. It takes longer for greater distances.
struct HandTileToPlayfieldPlacementAnimationConfig {
    float distanceRatio = 8.0f;  // distance for which durations are not scaled, in world units
    float minimumDurationScaling = 1.0f, maximumDurationScaling = 1.0f;
    bool isInHand = false;  // the tile starts at the height of a dragged one, not on the table
    TileAnimationTweenData tweens;
};

// Scales a node up and back to its original size.
struct PulseAnimationConfig {
    float pulseScale = 1.5f;
    TweenerSharedConfig scaleUpTweenConfig, scaleDownTweenConfig;

    float GetTotalDuration() const {
        return scaleUpTweenConfig.duration + scaleUpTweenConfig.delay + scaleDownTweenConfig.delay +
               scaleDownTweenConfig.duration;
    }
};

// Pulses pips one after another. Here pulseScale is the scale itself, not a factor.
struct PipsPulseAnimationConfig : PulseAnimationConfig {
    float firstPipPulseDelay = 0.0f;
    float delayBetweenPipsPulse = 0.0f;
    bool animatingOutlinedPips = true;
};

// Moves a score text. All delays begin at the start of the animation.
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

// Divisors for the distances of the two texts from their centre, by number of digits: each distance is the width of the
// score card divided by this number.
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

    // For blocked rounds, in which the winner's pips are subtracted from the loser's.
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

// Adds the points of a round to the total scores, pointsPerAnimationPulse at a time.
struct RoundResultsAnimationParameters {
    int pointsPerAnimationPulse = 10;
    float delayBeforeFirstScoreMove = 0.4f, scoreMoveDuration = 0.25f;
    float scorePulseDuration = 0.4f, scorePulseScaleFactor = 1.3f;
    KRTTweenEasing scorePulseEaseType = KRTTweenEasing::QuadOut;
    KRTTweenEasing scoreMoveEaseType = KRTTweenEasing::CubeIn;
    KRTTweenEasing scoreMoveColorChangeEaseType = KRTTweenEasing::CubeIn;
};

// The parameters of the table's animations and of the round results, read from assets/config/animations.json.
struct TessaronAnimationsParameters {
    // For a tile in the hand that cannot be played and shakes. Distances are fractions of the tile's scale.
    int numberOfTimesToShake = 2;
    float shakeDuration = 0.175f;
    float shakeDistancePhone = 0.075f, shakeDistanceTablet = 0.065f;

    // For dealing. Tiles come from beside the screen, one after another.
    float tilePreDealOffset = 5.0f;
    float positionAnimationDuration = 0.2f;
    float tilePositionAnimationDelay = 0.1f;  // before the first tile and between two tiles
    float dealingAnimationDelay = 0.2f;       // additional delay before the first tile
    float delayBehindLoadingScreen = 0.0f;    // additional delay behind the loading screen, also for bots
    KRTTweenEasing dealingAnimationTweenEasing = KRTTweenEasing::IOSEaseInOut;

    HandTileToPlayfieldPlacementAnimationConfig humanPlayerTilePlacementConfig, opponentsTilePlacementConfig;
    float opponentTileRevealDelay = 0.0f;      // delay before a bot plays
    float restBeforeBoneyardIsOffered = 0.0f;  // delay before the boneyard picker covers the opponent's last tile
    float restWhileHintIsRead = 0.0f;          // replaces the two delays above while the hint banner is shown

    TileAnimationTweenData relayout{{0.8f}, {0.8f}, {0.8f}};          // tiles on the board
    TileAnimationTweenData addTileToHand{{0.3f}, {0.3f}, {0.3f}};     // tiles in a hand
    TweenerSharedConfig takeUp{0.1f, 0.0f, KRTTweenEasing::CubeOut};  // the tile that the player selects

    // For a tile drawn by the human player, which turns over on its way to the hand.
    TweenerSharedConfig boneyardToHandPosition{0.4f, 0.0f, KRTTweenEasing::QuadOut};
    TweenerSharedConfig boneyardToHandFlipPart1{0.15f, 0.0f, KRTTweenEasing::QuarticIn};
    TweenerSharedConfig boneyardToHandFlipPart2{0.15f, 0.0f, KRTTweenEasing::CubeOut};

    PlayerScoringAnimationConfig scoringAnimationTimingConfig;
    PlayerTutorialScoringAnimationConfig ftueScoringAnimationTimingConfig;
    EndOfRoundScoringAnimationConfig endOfRoundScoringAnimationConfig;
    RoundResultsAnimationParameters roundResults;

    // Returns an error message, or an empty string if the file is valid. Parameters missing from the file keep their
    // values.
    std::string Load(const std::string& argPath);
};

}  // namespace Tessaron
