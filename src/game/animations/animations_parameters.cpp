#include "game/animations/animations_parameters.h"

#include "foundation/config_reader.h"

#include <array>

namespace Tessaron {

namespace {

using Easing = KRTTweenEasing;

// Reads all kinds of parameters. The functions are members of one class, so that each can call all others.
struct Reading {
    static void Read(ConfigReader& argFrom, std::string_view argName, Easing& argEasing) {
        static constexpr std::array<std::string_view, 28> kNames{
            "Linear",       "BackIn",     "BackOut",      "BackInOut",    "CubeIn",    "CubeOut",   "CubeInOut",
            "ElasticIn",    "ElasticOut", "ElasticInOut", "ExpoIn",       "ExpoOut",   "ExpoInOut", "QuadIn",
            "QuadOut",      "QuadInOut",  "SineIn",       "SineOut",      "SineInOut", "IOSEaseIn", "IOSEaseOut",
            "IOSEaseInOut", "QuarticIn",  "QuarticOut",   "QuarticInOut", "BounceIn",  "BounceOut", "BounceInOut"};
        if (!argFrom.Has(argName)) return;
        std::string name;
        argFrom.Read(argName, name);
        const auto found = std::ranges::find(kNames, name);
        if (found == kNames.end()) return argFrom.Refuse(argName, "\"" + name + "\" is no easing");
        argEasing = static_cast<Easing>(found - kNames.begin());
    }

    static void ReadPart(ConfigReader& argFrom, TweenerSharedConfig& argTween) {
        argFrom.Read("duration", argTween.duration);
        argFrom.Read("delay", argTween.delay);
        Read(argFrom, "easing", argTween.tweenEasing);
        if (argTween.duration < 0.0f) argFrom.Refuse("duration", "a time of 0 or more is expected");
    }

    template <typename Part>
    static void Read(ConfigReader& argFrom, std::string_view argName, Part& argPart) {
        if (!argFrom.Has(argName)) return;
        ConfigReader part = argFrom.Object(argName);
        ReadPart(part, argPart);
    }

    static void ReadPart(ConfigReader& argFrom, TileAnimationTweenData& argTweens) {
        Read(argFrom, "position", argTweens.positionTweenData);
        Read(argFrom, "rotation", argTweens.rotationTweenData);
        Read(argFrom, "scale", argTweens.scaleTweenData);
    }

    static void ReadPart(ConfigReader& argFrom, HandTileToPlayfieldPlacementAnimationConfig& argFlight) {
        argFrom.Read("distanceRatio", argFlight.distanceRatio);
        argFrom.Read("minimumDurationScaling", argFlight.minimumDurationScaling);
        argFrom.Read("maximumDurationScaling", argFlight.maximumDurationScaling);
        argFrom.Read("isInHand", argFlight.isInHand);
        ReadPart(argFrom, argFlight.tweens);
        if (argFlight.distanceRatio <= 0.0f) argFrom.Refuse("distanceRatio", "a distance above 0 is expected");
    }

    static void ReadPart(ConfigReader& argFrom, PulseAnimationConfig& argPulse) {
        argFrom.Read("pulseScale", argPulse.pulseScale);
        Read(argFrom, "up", argPulse.scaleUpTweenConfig);
        Read(argFrom, "down", argPulse.scaleDownTweenConfig);
    }

    static void ReadPart(ConfigReader& argFrom, PipsPulseAnimationConfig& argPulse) {
        ReadPart(argFrom, static_cast<PulseAnimationConfig&>(argPulse));
        argFrom.Read("firstPipPulseDelay", argPulse.firstPipPulseDelay);
        argFrom.Read("delayBetweenPipsPulse", argPulse.delayBetweenPipsPulse);
        argFrom.Read("animatingOutlinedPips", argPulse.animatingOutlinedPips);
    }

    // The text fades in or out only if the file contains the timing for it.
    static void ReadPart(ConfigReader& argFrom, ScoreTextPositionAnimationConfig& argFlight) {
        argFlight.shouldAnimateFadeIn = argFrom.Has("fadeIn");
        argFlight.shouldAnimateFadeOut = argFrom.Has("fadeOut");
        Read(argFrom, "fadeIn", argFlight.fadeInTweenConfig);
        Read(argFrom, "position", argFlight.positionTweenConfig);
        Read(argFrom, "fadeOut", argFlight.fadeOutTweenConfig);
    }

    static void ReadPart(ConfigReader& argFrom, TileDimAnimationConfig& argDimming) {
        argFrom.Read("tileBaseDimmingColor", argDimming.tileBaseDimmingColor);
        argFrom.Read("dimTilePips", argDimming.dimTilePips);
        argFrom.Read("tilePipsDimmingColor", argDimming.tilePipsDimmingColor);
        Read(argFrom, "tween", argDimming.tileDimmingConfig);
    }

    static void ReadPart(ConfigReader& argFrom, PlayerScoringAnimationConfig& argScoring) {
        argFrom.Read("animationDelay", argScoring.animationDelay);
        Read(argFrom, "totalScoreTextAlpha", argScoring.totalScoreTextAlphaConfig);
        Read(argFrom, "pipPulse", argScoring.pipPulseConfig);
        Read(argFrom, "tilePlacementScorePulse", argScoring.tilePlacementScorePulseConfig);
        Read(argFrom, "totalScoreToScoreBoard", argScoring.totalScoreToScoreBoardConfig);
        Read(argFrom, "scoreBoardScorePulse", argScoring.scoreBoardScorePulseConfig);
    }

    static void ReadPart(ConfigReader& argFrom, PlayerTutorialScoringAnimationConfig& argScoring) {
        argFrom.Read("animationDelay", argScoring.animationDelay);
        Read(argFrom, "tutorialScoreTextAlpha", argScoring.tutorialScoreTextAlphaConfig);
        Read(argFrom, "pipPulse", argScoring.pipPulseConfig);
        argFrom.Read("tutorialScoreTallyOffset", argScoring.tutorialScoreTallyOffset);
        Read(argFrom, "tutorialScoreToTallyPosition", argScoring.tutorialScoreToTallyPositionConfig);
        Read(argFrom, "totalScoreToScoreBoard", argScoring.totalScoreToScoreBoardConfig);
        Read(argFrom, "scoreBoardScorePulse", argScoring.scoreBoardScorePulseConfig);
    }

    // The width of the score card is divided by these numbers, so they must not be 0.
    static void ReadPart(ConfigReader& argFrom, BlockSubtractionAnimationTextConfig& argTexts) {
        const auto read = [&](std::string_view argName, float& argDivisor) {
            argFrom.Read(argName, argDivisor);
            if (argDivisor == 0.0f) argFrom.Refuse(argName, "a number other than 0 is expected");
        };
        read("firstPointSingleDigit", argTexts.subtractionFirstPointSingleDigitXOffset);
        read("firstPointDoubleDigit", argTexts.subtractionFirstPointDoubleDigitXOffset);
        read("secondPointSingleDigit", argTexts.subtractionSecondPointSingleDigitXOffset);
        read("secondPointDoubleDigit", argTexts.subtractionSecondPointDoubleDigitXOffset);
    }

    static void ReadPart(ConfigReader& argFrom, EndOfRoundScoringAnimationConfig& argEnd) {
        argFrom.Read("animationDelay", argEnd.animationDelay);
        Read(argFrom, "tileDim", argEnd.tileDimAnimationConfig);
        argFrom.Read("opponentTileMoveOffset", argEnd.opponentTileMoveOffset);
        Read(argFrom, "opponentTilePosition", argEnd.opponentTilePositionConfig);
        argFrom.Read("opponentScorePulseTextOffset", argEnd.opponentScorePulseTextOffset);
        argFrom.Read("humanPlayerScorePulseTextOffset", argEnd.humanPlayerScorePulseTextOffset);
        Read(argFrom, "loserPipPulse", argEnd.loserPipPulseConfig);
        Read(argFrom, "pipCountSoundFadeOut", argEnd.pipCountSoundFadeOutConfig);
        Read(argFrom, "loserScorePulse", argEnd.loserScorePulseAnimationConfig);
        Read(argFrom, "loserScoreFadeIn", argEnd.loserScoreFadeInConfig);
        Read(argFrom, "dominoTotalScoreToScoreBoard", argEnd.dominoTotalScoreToScoreBoardConfig);
        Read(argFrom, "dominoScoreBoardScorePulse", argEnd.dominoScoreBoardScorePulseConfig);
        Read(argFrom, "phonePortraitText", argEnd.phonePortraitTextConfig);
        Read(argFrom, "phoneLandscapeText", argEnd.phoneLandscapeTextConfig);
        Read(argFrom, "tabletPortraitText", argEnd.tabletPortraitTextConfig);
        Read(argFrom, "tabletLandscapeText", argEnd.tabletLandscapeTextConfig);
        Read(argFrom, "blockLoserTextToWinnerSide", argEnd.blockLoserTextToWinnerSideConfig);
        Read(argFrom, "blockLoserTextToLeftSide", argEnd.blockLoserTextToLeftSideConfig);
        Read(argFrom, "winnerPipPulse", argEnd.winnerPipPulseConfig);
        Read(argFrom, "blockWinnerPipCountSoundFadeOut", argEnd.blockWinnerPipCountSoundFadeOutConfig);
        Read(argFrom, "blockWinnerScoreFadeIn", argEnd.blockWinnerScoreFadeInConfig);
        Read(argFrom, "blockWinnerTextToMiddle", argEnd.blockWinnerTextToMiddleConfig);
        Read(argFrom, "blockLoserTextToMiddle", argEnd.blockLoserTextToMiddleConfig);
        Read(argFrom, "blockFinalScorePulse", argEnd.blockFinalScorePulseConfig);
        Read(argFrom, "blockTotalScoreToScoreBoard", argEnd.blockTotalScoreToScoreBoardConfig);
        Read(argFrom, "blockScoreBoardScorePulse", argEnd.blockScoreBoardScorePulseConfig);
    }

    static void ReadPart(ConfigReader& argFrom, RoundResultsAnimationParameters& argResults) {
        argFrom.Read("pointsAtATime", argResults.pointsPerAnimationPulse);
        argFrom.Read("delay", argResults.delayBeforeFirstScoreMove);
        argFrom.Read("moveDuration", argResults.scoreMoveDuration);
        argFrom.Read("pulseDuration", argResults.scorePulseDuration);
        argFrom.Read("pulseScale", argResults.scorePulseScaleFactor);
        Read(argFrom, "pulseEasing", argResults.scorePulseEaseType);
        Read(argFrom, "moveEasing", argResults.scoreMoveEaseType);
        Read(argFrom, "fadeEasing", argResults.scoreMoveColorChangeEaseType);
        if (argResults.pointsPerAnimationPulse <= 0) argFrom.Refuse("pointsAtATime", "a number above 0 is expected");
    }
};

}  // namespace

std::string TessaronAnimationsParameters::Load(const std::string& argPath) {
    return ReadConfigFile(argPath, [this](ConfigReader& argFile) {
        {
            ConfigReader shake = argFile.Object("invalidMove");
            shake.Read("numberOfTimesToShake", numberOfTimesToShake);
            shake.Read("shakeDuration", shakeDuration);
            shake.Read("shakeDistancePhone", shakeDistancePhone);
            shake.Read("shakeDistanceTablet", shakeDistanceTablet);
        }
        {
            ConfigReader deal = argFile.Object("deal");
            deal.Read("tilePreDealOffset", tilePreDealOffset);
            deal.Read("positionAnimationDuration", positionAnimationDuration);
            deal.Read("tilePositionAnimationDelay", tilePositionAnimationDelay);
            deal.Read("dealingAnimationDelay", dealingAnimationDelay);
            deal.Read("delayBehindLoadingScreen", delayBehindLoadingScreen);
            Reading::Read(deal, "easing", dealingAnimationTweenEasing);
        }
        Reading::Read(argFile, "humanPlayerTilePlacement", humanPlayerTilePlacementConfig);
        argFile.Read("opponentTileRevealDelay", opponentTileRevealDelay);
        argFile.Read("restBeforeBoneyardIsOffered", restBeforeBoneyardIsOffered);
        argFile.Read("restWhileHintIsRead", restWhileHintIsRead);
        Reading::Read(argFile, "opponentsTilePlacement", opponentsTilePlacementConfig);
        Reading::Read(argFile, "relayout", relayout);
        Reading::Read(argFile, "addTileToHand", addTileToHand);
        Reading::Read(argFile, "takeUp", takeUp);
        {
            ConfigReader draw = argFile.Object("boneyardToHand");
            Reading::Read(draw, "position", boneyardToHandPosition);
            Reading::Read(draw, "flipPart1", boneyardToHandFlipPart1);
            Reading::Read(draw, "flipPart2", boneyardToHandFlipPart2);
        }
        Reading::Read(argFile, "scoring", scoringAnimationTimingConfig);
        Reading::Read(argFile, "tutorialScoring", ftueScoringAnimationTimingConfig);
        Reading::Read(argFile, "endOfRound", endOfRoundScoringAnimationConfig);
        Reading::Read(argFile, "roundResults", roundResults);
    });
}

}  // namespace Tessaron
