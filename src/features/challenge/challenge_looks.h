#pragma once

#include "assets/asset.h"
#include "audio/audio_hook_table.h"
#include "features/challenge/archives.h"
#include "platform/base/vectors.h"
#include "platform/draw/texture.h"
#include "ui/hot_swap_bank.h"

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

// The crowns that a day can bring.
enum class CrownImages { Crown, JeweledCrown };
using QDZCrownImageBank = KRTTypedHotSwapImageBank<CrownImages, CrownImages::JeweledCrown>;
CrownImages CrownImageFor(const QDZDailyChallengeDayRecord& argRecord);

// For a game that has more of them, and puts them on its days itself.
enum class StandardFlagCrownImages { Crown, JeweledCrown, PerfectWinCrown, PerfectWinJeweledCrown };
using QDZCrownStdFlagImageBank =
    KRTTypedHotSwapImageBank<StandardFlagCrownImages, StandardFlagCrownImages::PerfectWinJeweledCrown>;

// The pictures of a chosen day, for a game that keeps them in a bundle.
struct QDZDailyChallengeImagesConfig {
    KRTAssetPtr<Texture> LoadImageForDayStatus(QDZDailyChallengeDayStatus argStatus) const;

    std::string assetBundleBg;
    std::string assetDayStatusSolvedImage, assetDayStatusUnsolvedImage, assetDayStatusSolvedJeweledImage;
};

// What lies behind a month: its own picture from a bundle, or, where no bundle is named, the table's felts by turns.
struct QDZDailyChallengeThemeConfig {
    KRTAssetPtr<Texture> LoadBackgroundForMonth(int argMonth) const;

    std::string assetBundleBg;
    std::string assetPathBgFormat;  // with a place for the month's number
    std::array<std::string, 3> felts{"backgrounds/felt_green", "backgrounds/felt_plum", "backgrounds/felt_petrol"};
};

// A trophy's pictures are white; its metal is their tint. A game may have others in a bundle, some of them for each
// month; whatever it doesn't name looks as usual.
struct QDZTrophyMonthConfig {
    enum class TrophyStandType { Normal, Short };

    Color GetTintForTrophyType(QDZDailyChallengeTrophyType argType) const;
    static std::string GetNameForTrophyType(QDZDailyChallengeTrophyType argType);

    KRTAssetPtr<Texture> LoadTrophyTexture(int argMonth) const;
    KRTAssetPtr<Texture> LoadWreathTexture(int argMonth) const;
    KRTAssetPtr<Texture> LoadTrophyStandTexture(TrophyStandType argType) const;
    KRTAssetPtr<Texture> LoadCrownTexture() const { return Load(crownTextureAssetPath); }
    KRTAssetPtr<Texture> LoadBackgroundTexture() const { return Load(bgTextureAssetPath); }

    std::string assetBundleName;
    std::string trophyTextureFormat, wreathTextureFormat;  // with a place for the month's number
    std::string trophyStandTextureFormat;                  // with a place for "normal" or "short"
    std::string crownTextureAssetPath, bgTextureAssetPath;

    Color bronze = Color::Hex(0xEC9360);
    Color silver = Color::Hex(0xF2F7F8);
    Color gold = Color::Hex(0xFFD169);

private:
    KRTAssetPtr<Texture> Load(const std::string& argPath) const;
};

}  // namespace QDZ
