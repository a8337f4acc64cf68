#pragma once

#include "assets/asset.h"
#include "audio/audio_hook_table.h"
#include "platform/base/vectors.h"
#include "platform/draw/texture.h"

#include <array>
#include <string>

namespace QDZ {

enum class QDZDailyChallengeTrophyType { None, Bronze, Silver, Gold };

struct QDZDailyChallengeAudioHooks : KRTAudioHookTable {
    using KRTAudioHookTable::KRTAudioHookTable;

    KRTAudioHook crownAppear = Hook("crownAppear");
    KRTAudioHook crownDrop = Hook("crownDrop");  // onto its day
    KRTAudioHook crownMoveOnMeter = Hook("crownMoveOnMeter");
    KRTAudioHook trophyEarned = Hook("trophyEarned");
    KRTAudioHook trophyEarnedOnMeter = Hook("trophyEarnedOnMeter");
    KRTAudioHook dcNumberIncrease = Hook("dcNumberIncrease");
};

// What lies behind a month: the pictures take turns.
struct QDZDailyChallengeThemeConfig {
    KRTAssetPtr<Texture> LoadBackgroundForMonth(int argMonth) const;

    std::array<std::string, 3> backgrounds{"backgrounds/felt_green", "backgrounds/felt_plum",
                                           "backgrounds/felt_petrol"};
};

// A trophy's pictures are white; its metal is their tint.
struct QDZTrophyMonthConfig {
    Color GetTintForTrophyType(QDZDailyChallengeTrophyType argType) const;
    static std::string GetNameForTrophyType(QDZDailyChallengeTrophyType argType);

    Color bronze = Color::Hex(0xEC9360);
    Color silver = Color::Hex(0xF2F7F8);
    Color gold = Color::Hex(0xFFD169);
};

}  // namespace QDZ
