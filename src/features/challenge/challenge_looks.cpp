#include "features/challenge/challenge_looks.h"

#include "assets/resources_asset_loader.h"
#include "foundation/logger.h"
#include "localization/loc_string.h"

namespace QDZ {

using Type = QDZDailyChallengeTrophyType;

KRTAssetPtr<Texture> QDZDailyChallengeThemeConfig::LoadBackgroundForMonth(int argMonth) const {
    return KRTResourcesAssetLoader::LoadAsset<Texture>(backgrounds[static_cast<std::size_t>(argMonth) % 3]);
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
