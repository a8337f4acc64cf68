#pragma once

#include "audio/audio_hook_table.h"

namespace QDZ {

using QDZAudioHook = KRTAudioHook;
using QDZAudioHookArray = KRTAudioHookArray;

// The sounds of the standard screens and features. A game's own table derives from it, so that one file contains both.
struct QDZAudioHooks : KRTAudioHookTable {
    using KRTAudioHookTable::KRTAudioHookTable;

    // --- Screens ---
    QDZAudioHook windowInSound = Hook("windowInSound");
    QDZAudioHook windowOutSound = Hook("windowOutSound");
    QDZAudioHook defaultButtonTapSound = Hook("defaultButtonTapSound");
    QDZAudioHook defaultSettingChangedSound = Hook("defaultSettingChangedSound");
    QDZAudioHook resultsScoreCountUp = Hook("resultsScoreCountUp");
    QDZAudioHook resultsScoreCountUpDone = Hook("resultsScoreCountUpDone");
    QDZAudioHook errorSound = Hook("errorSound");  // a move that is not allowed
    QDZAudioHook undoSound = Hook("undoSound");
    QDZAudioHook hintButtonSound = Hook("hintButtonSound");
    QDZAudioHook victorySound = Hook("victorySound");

    // --- Progression ---
    QDZAudioHook progressionBarXpAdded = Hook("progressionBarXpAdded");
    // True to loop progressionBarXpAdded while coins arrive. Otherwise some of the coins play progressionBarXpAddDone.
    bool shouldProgressionBarXpAddedLoop = Flag("shouldProgressionBarXpAddedLoop");
    QDZAudioHook progressionBarXpAddDone = Hook("progressionBarXpAddDone");
    QDZAudioHook progressionBarLevelUp = Hook("progressionBarLevelUp");
    QDZAudioHook progressionTitlePickerShow = Hook("progressionTitlePickerShow");
    QDZAudioHook progressionTitlePickerHide = Hook("progressionTitlePickerHide");
    QDZAudioHook progressionTitlePickerPick = Hook("progressionTitlePickerPick");
    QDZAudioHook progressionGenderMalePicked = Hook("progressionGenderMalePicked");
    QDZAudioHook progressionGenderFemalePicked = Hook("progressionGenderFemalePicked");
    QDZAudioHook progressionLevelUpPopup = Hook("progressionLevelUpPopup");
    QDZAudioHook progressionLevelUpPopupCelebration = Hook("progressionLevelUpPopupCelebration");
    QDZAudioHook bonusXPMessageSound = Hook("bonusXPMessageSound");

    // --- Leagues ---
    QDZAudioHook leaguesNextButtonPressed = Hook("leaguesNextButtonPressed");
    QDZAudioHook leaguesHubWindowAppear = Hook("leaguesHubWindowAppear");
    QDZAudioHookArray leaguesGainPointsSounds = Hooks("leaguesGainPointsSounds");  // one for each point
    QDZAudioHookArray leaguesLosePointsSounds = Hooks("leaguesLosePointsSounds");
    QDZAudioHookArray leaguesPlayerPassSounds = Hooks("leaguesPlayerPassSounds");  // one for each place climbed
    QDZAudioHook leaguesOpponentsReadySound = Hook("leaguesOpponentsReadySound");
    QDZAudioHook leaguesResultsScreenPointsSound = Hook("leaguesResultsScreenPointsSound");
    QDZAudioHook leaguesNewTierPopupSound = Hook("leaguesNewTierPopupSound");
    QDZAudioHook leaguesNewTierClosePopupSound = Hook("leaguesNewTierClosePopupSound");
    QDZAudioHookArray leaguesVsAnimPlayersSounds = Hooks("leaguesVsAnimPlayersSounds");
    QDZAudioHook leaguesVsAnimPlayersShrink = Hook("leaguesVsAnimPlayersShrink");

    // --- Weekly events ---
    QDZAudioHook weeklyEventArrowMovesFromCheckpoint = Hook("weeklyEventArrowMovesFromCheckpoint");
    QDZAudioHook weeklyEventArrowArrivesAtCheckpoint = Hook("weeklyEventArrowArrivesAtCheckpoint");
    QDZAudioHook weeklyEventArrowArrivesAtFinalCheckpoint = Hook("weeklyEventArrowArrivesAtFinalCheckpoint");
    QDZAudioHook weeklyEventCongratulationsScreen = Hook("weeklyEventCongratulationsScreen");
    QDZAudioHook weeklyEventMileSignAppear = Hook("weeklyEventMileSignAppear");
    QDZAudioHook weeklyEventMilestoneBadgeAppear = Hook("weeklyEventMilestoneBadgeAppear");
    QDZAudioHook weeklyEventMilestoneBadgeLand = Hook("weeklyEventMilestoneBadgeLand");
    QDZAudioHook weeklyEventCompleteBadgeAppear = Hook("weeklyEventCompleteBadgeAppear");
    QDZAudioHook weeklyEventCompleteBadgeLand = Hook("weeklyEventCompleteBadgeLand");
    QDZAudioHook weeklyEventBadgeMove = Hook("weeklyEventBadgeMove");
    QDZAudioHook weeklyEventFinalConfettiFlutter = Hook("weeklyEventFinalConfettiFlutter");
    QDZAudioHook weeklyEventObjectiveHeaderIntroIn = Hook("weeklyEventObjectiveHeaderIntroIn");
    QDZAudioHook weeklyEventObjectiveHeaderIntroUp = Hook("weeklyEventObjectiveHeaderIntroUp");

    // --- Saga map ---
    QDZAudioHook sagaMapOpen = Hook("sagaMapOpen");
    QDZAudioHook sagaMapPlayButton = Hook("sagaMapPlayButton");
    QDZAudioHook sagaMapPlayfieldButton = Hook("sagaMapPlayfieldButton");
    QDZAudioHook sagaMapHomeButton = Hook("sagaMapHomeButton");
    QDZAudioHook sagaMapBlockerBreak = Hook("sagaMapBlockerBreak");
    QDZAudioHook sagaMapUnlockOpen = Hook("sagaMapUnlockOpen");
    QDZAudioHook sagaMapUnlockMovement = Hook("sagaMapUnlockMovement");
    QDZAudioHook sagaMapDecorationNodeUnlock = Hook("sagaMapDecorationNodeUnlock");
    QDZAudioHook sagaMapDecorationReveal = Hook("sagaMapDecorationReveal");
    QDZAudioHook sagaMapDecorationMovement = Hook("sagaMapDecorationMovement");
    QDZAudioHook sagaMapDecorationCardLand = Hook("sagaMapDecorationCardLand");

    // --- Celebrations and carousels ---
    QDZAudioHookArray winningAnimationFireworksSounds = Hooks("winningAnimationFireworksSounds");
    QDZAudioHookArray winningAnimationBigFireworksSounds = Hooks("winningAnimationBigFireworksSounds");
    QDZAudioHook carouselArrowTap = Hook("carouselArrowTap");
    QDZAudioHook carouselScrollTick = Hook("carouselScrollTick");
};

}  // namespace QDZ
