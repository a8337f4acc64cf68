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
    KRTAudioHook crownDrop = Hook("crownDrop");  // onto its day in the calendar
    KRTAudioHook crownMoveOnMeter = Hook("crownMoveOnMeter");
    KRTAudioHook trophyEarned = Hook("trophyEarned");
    KRTAudioHook trophyEarnedOnMeter = Hook("trophyEarnedOnMeter");
    KRTAudioHook dcNumberIncrease = Hook("dcNumberIncrease");
};

// The crowns that a day can have.
enum class CrownImages { Crown, JeweledCrown };
using QDZCrownImageBank = KRTTypedHotSwapImageBank<CrownImages, CrownImages::JeweledCrown>;
CrownImages CrownImageFor(const QDZDailyChallengeDayRecord& argRecord);

// For games with additional crowns. They have to set the crowns of the days themselves.
enum class StandardFlagCrownImages { Crown, JeweledCrown, PerfectWinCrown, PerfectWinJeweledCrown };
using QDZCrownStdFlagImageBank =
    KRTTypedHotSwapImageBank<StandardFlagCrownImages, StandardFlagCrownImages::PerfectWinJeweledCrown>;

// The pictures of the selected day, for games that load them from an asset bundle.
struct QDZDailyChallengeImagesConfig {
    KRTAssetPtr<Texture> LoadImageForDayStatus(QDZDailyChallengeDayStatus argStatus) const;

    std::string assetBundleBg;
    std::string assetDayStatusSolvedImage, assetDayStatusUnsolvedImage, assetDayStatusSolvedJeweledImage;
};

// The background of each month: a picture from an asset bundle or, if no bundle is set, one of the table's felts.
struct QDZDailyChallengeThemeConfig {
    KRTAssetPtr<Texture> LoadBackgroundForMonth(int argMonth) const;

    std::string assetBundleBg;
    std::string assetPathBgFormat;  // with a placeholder for the number of the month
    std::array<std::string, 3> felts{"backgrounds/felt_green", "backgrounds/felt_plum", "backgrounds/felt_petrol"};
};

// The look of trophies. Their pictures are white and tinted in the colour of the metal. A game can replace them with
// pictures from an asset bundle, some of them per month. An empty path keeps the default picture. A game can also
// register its own template for each month.
struct QDZTrophyMonthConfig {
    enum class TrophyStandType { Normal, Short };

    Color GetTintForTrophyType(QDZDailyChallengeTrophyType argType) const;
    static std::string GetNameForTrophyType(QDZDailyChallengeTrophyType argType);
    static int ConvertMonthToDataFormat(int argMonth);  // at least 1 and at most 12

    KRTAssetPtr<Texture> LoadTrophyTexture(int argMonth) const;
    KRTAssetPtr<Texture> LoadWreathTexture(int argMonth) const;
    KRTAssetPtr<Texture> LoadTrophyStandTexture(TrophyStandType argType) const;
    KRTAssetPtr<Texture> LoadCrownTexture() const { return Load(crownTextureAssetPath); }
    KRTAssetPtr<Texture> LoadBackgroundTexture() const { return Load(bgTextureAssetPath); }

    std::string trophyPrefabFormat;  // resource name of a template, with a placeholder for the number of the month
    std::string assetBundleName;
    std::string trophyTextureFormat, wreathTextureFormat;  // with a placeholder for the number of the month
    std::string trophyStandTextureFormat;                  // with a placeholder for "normal" or "short"
    std::string crownTextureAssetPath, bgTextureAssetPath;

    Color bronze = Color::Hex(0xEC9360);
    Color silver = Color::Hex(0xF2F7F8);
    Color gold = Color::Hex(0xFFD169);

private:
    KRTAssetPtr<Texture> Load(const std::string& argPath) const;
};

}  // namespace QDZ
