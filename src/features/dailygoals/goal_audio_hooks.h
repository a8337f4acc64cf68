#pragma once

#include "audio/audio_hook_table.h"

namespace QDZ {

// The sounds of daily goals, for a game that has them.
struct QDZGoalAudioHooks : KRTAudioHookTable {
    using KRTAudioHookTable::KRTAudioHookTable;

    KRTAudioHook progressToast = Hook("progressToast");
    KRTAudioHook goalFlip = Hook("goalFlip");
    KRTAudioHook starGoalFlip = Hook("starGoalFlip");
    KRTAudioHookArray goalAwarded = Hooks("goalAwarded");  // by the goal's place
    KRTAudioHook goalBonus = Hook("goalBonus");
    KRTAudioHook newGoalsNotify = Hook("newGoalsNotify");
    KRTAudioHook newGoalsFlyUp = Hook("newGoalsFlyUp");
};

}  // namespace QDZ
