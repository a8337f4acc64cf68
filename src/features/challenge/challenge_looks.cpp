#include "features/challenge/challenge_looks.h"

#include "assets/asset_bundle_asset_loader.h"
#include "assets/resources_asset_loader.h"
#include "foundation/logger.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"

#include <algorithm>

namespace QDZ {

using Type = QDZDailyChallengeTrophyType;

CrownImages CrownImageFor(const QDZDailyChallengeDayRecord& argRecord) {
    return argRecord.status == QDZDailyChallengeDayStatus::CompletedOnTime ? CrownImages::JeweledCrown
                                                                           : CrownImages::Crown;
}

KRTAssetPtr<Texture> QDZDailyChallengeImagesConfig::LoadImageForDayStatus(QDZDailyChallengeDayStatus argStatus) const {
    using Status = QDZDailyChallengeDayStatus;
    const std::string& path = argStatus == Status::CompletedOnTime ? assetDayStatusSolvedJeweledImage
                              : argStatus == Status::CompletedLate ? assetDayStatusSolvedImage
                                                                   : assetDayStatusUnsolvedImage;
    return KRTAssetBundleAssetLoader::LoadAsset<Texture>(assetBundleBg, path);
}

KRTAssetPtr<Texture> QDZDailyChallengeThemeConfig::LoadBackgroundForMonth(int argMonth) const {
    if (!assetBundleBg.empty()) {
        return KRTAssetBundleAssetLoader::LoadAsset<Texture>(assetBundleBg, text::Format(assetPathBgFormat, argMonth));
    }
    return KRTResourcesAssetLoader::LoadAsset<Texture>(felts[static_cast<std::size_t>(argMonth) % felts.size()]);
}

KRTAssetPtr<Texture> QDZTrophyMonthConfig::Load(const std::string& argPath) const {
    return argPath.empty() ? nullptr : KRTAssetBundleAssetLoader::LoadAsset<Texture>(assetBundleName, argPath);
}

int QDZTrophyMonthConfig::ConvertMonthToDataFormat(int argMonth) {
    return std::clamp(argMonth, 1, 12);
}

KRTAssetPtr<Texture> QDZTrophyMonthConfig::LoadTrophyTexture(int argMonth) const {
    return Load(text::Format(trophyTextureFormat, ConvertMonthToDataFormat(argMonth)));
}

KRTAssetPtr<Texture> QDZTrophyMonthConfig::LoadWreathTexture(int argMonth) const {
    return Load(text::Format(wreathTextureFormat, ConvertMonthToDataFormat(argMonth)));
}

KRTAssetPtr<Texture> QDZTrophyMonthConfig::LoadTrophyStandTexture(TrophyStandType argType) const {
    return Load(text::Format(trophyStandTextureFormat, argType == TrophyStandType::Short ? "short" : "normal"));
}

Color QDZTrophyMonthConfig::GetTintForTrophyType(Type argType) const {
    if (argType == Type::Gold) return gold;
    return argType == Type::Bronze ? bronze : silver;
}

std::string QDZTrophyMonthConfig::GetNameForTrophyType(Type argType) {
    constexpr std::array kNames{LocKey::QDZ_TROPHY_COLOR_BRONZE, LocKey::QDZ_TROPHY_COLOR_SILVER,
                                LocKey::QDZ_TROPHY_COLOR_GOLD};
    if (argType >= Type::Bronze && argType <= Type::Gold) {
        return LocStringExtentions::Get(kNames[static_cast<std::size_t>(argType) - 1]);
    }
    KRTLogger::LogErrorFormat("Unable to get localization key for TrophyType {0}.", argType);
    return {};
}

}  // namespace QDZ
