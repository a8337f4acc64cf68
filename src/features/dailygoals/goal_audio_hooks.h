#pragma once

#include "audio/audio_hook_table.h"

namespace QDZ {

struct QDZGoalAudioHooks : KRTAudioHookTable {
    using KRTAudioHookTable::KRTAudioHookTable;

    KRTAudioHook progressToast = Hook("progressToast");
    KRTAudioHook goalFlip = Hook("goalFlip");
    KRTAudioHook starGoalFlip = Hook("starGoalFlip");
    KRTAudioHookArray goalAwarded = Hooks("goalAwarded");  // by slot
    KRTAudioHook goalBonus = Hook("goalBonus");
    KRTAudioHook newGoalsNotify = Hook("newGoalsNotify");
    KRTAudioHook newGoalsFlyUp = Hook("newGoalsFlyUp");
};

}  // namespace QDZ
