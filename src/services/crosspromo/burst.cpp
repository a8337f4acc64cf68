// The message box that occasionally recommends another game.

#include "app/device.h"
#include "assets/file_asset_loader.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "services/net/networking_manager.h"
#include "ui/message_box_config.h"
#include "ui/ui_manager.h"

#include <algorithm>

namespace QDZ {

namespace {

constexpr std::size_t MAX_SEEN_X_HISTORY = 30;

}  // namespace

void QDZCrossPromoManager::InitializeCpxBurst(const Json& argConfig) {
    activeGetX.clear();
    for (const Json& promotion : argConfig["getx"].Items()) {
        std::optional<QDZCrossPromoGetXData> read = QDZCrossPromoGetXData::Read(promotion);
        if (!read) continue;
        crossPromoImageCache->CacheImage(read->imageUrl);
        activeGetX.push_back(*std::move(read));
    }
    cpxBurstConfigured = true;
}

// Removes promotions that have changed or are no longer in the new configuration. New ones are not added before the
// next start.
void QDZCrossPromoManager::FilterActiveGetXWithNextConfig(const Json& argConfig) {
    std::vector<QDZCrossPromoGetXData> next;
    for (const Json& promotion : argConfig["getx"].Items()) {
        if (const auto read = QDZCrossPromoGetXData::Read(promotion)) next.push_back(*read);
    }
    std::erase_if(activeGetX, [&](const QDZCrossPromoGetXData& argActive) {
        const auto match = std::ranges::find(next, argActive.id, &QDZCrossPromoGetXData::id);
        return match == next.end() || match->HasSignificantDifference(argActive);
    });
}

const QDZCrossPromoGetXData* QDZCrossPromoManager::GetValidGetXPromoForDate(DateTime argDate) const {
    if (!cpxBurstConfigured) return nullptr;
    const auto found = std::ranges::find_if(activeGetX, [&](const QDZCrossPromoGetXData& argPromotion) {
        return ShouldGetXPromoBeDisplayed(argPromotion, argDate);
    });
    return found == activeGetX.end() ? nullptr : &*found;
}

bool QDZCrossPromoManager::ShouldGetXPromoBeDisplayed(const QDZCrossPromoGetXData& argPromotion,
                                                      DateTime argDate) const {
    return argPromotion.dateStart <= argDate && argDate <= argPromotion.dateEnd &&
           crossPromoImageCache->IsImageCached(argPromotion.imageUrl) && !argPromotion.IsPromoAppInstalled() &&
           std::ranges::find(seenGetXOrdered, argPromotion.id) == seenGetXOrdered.end();
}

bool QDZCrossPromoManager::DisplayBurstPromotionForDate(DateTime argDate) {
    if (!KRTUtil::IsInternetAvailable()) return false;
    const QDZCrossPromoGetXData* promotion = GetValidGetXPromoForDate(argDate);
    return promotion && DisplayBurstPromo(*promotion);
}

bool QDZCrossPromoManager::DisplayBurstPromo(const QDZCrossPromoGetXData& argPromotion) {
    // The message box keeps a reference to the texture until it has closed.
    const std::shared_ptr<KRTAsset<Texture>> texture =
        KRTFileAssetLoader::LoadTexture(crossPromoImageCache->GetFilepathForUrl(argPromotion.imageUrl));
    if (!texture->GetAsset()) {
        crossPromoImageCache->DeleteImage(argPromotion.imageUrl);
        crossPromoImageCache->CacheImage(argPromotion.imageUrl);
        return false;
    }
    const auto label = [](const std::string& argText, LocKey argDefault) {
        return GetXPromoTextReplace(argText.empty() ? LocStringExtentions::Get(argDefault) : argText);
    };
    KRTUIManager::instance->ShowMessageBox(
        {.headerText = GetXPromoTextReplace(argPromotion.titleText),
         .bodyText = GetXPromoTextReplace(argPromotion.descriptionText),
         .iconTexture = texture->GetAsset(),
         .button1Text = label(argPromotion.cancelButtonLabel, LocKey::QDZ_NO_THANKS),
         .button1Color = message_box::kGrey,
         .button1Action = {this,
                           [this, promotion = argPromotion] {
                               KRTNetworkingManager::SendTracker(promotion.bvxDismissUrl);
                               burstDeclined.Trigger(promotion);
                           }},
         .button2Text = label(argPromotion.getButtonLabel, LocKey::QDZ_PLAY_NOW),
         .button2Color = message_box::kBlue,
         .button2Action = {this,
                           [this, promotion = argPromotion] {
                               KRTNetworkingManager::SendTracker(promotion.bvxClickUrl);
                               burstAccepted.Trigger(promotion);
                               promotion.NavigateToStorePage();
                           }},
         .dismissCompleteAction = [texture] { texture->Unload(); }});
    burstImpression.Trigger(argPromotion);
    KRTNetworkingManager::SendTracker(argPromotion.bvxImpressionUrl);
    MarkGetXPromoAsSeen(argPromotion);
    return true;
}

void QDZCrossPromoManager::MarkGetXPromoAsSeen(const QDZCrossPromoGetXData& argPromotion) {
    seenGetXOrdered.push_back(argPromotion.id);
    if (seenGetXOrdered.size() > MAX_SEEN_X_HISTORY) seenGetXOrdered.erase(seenGetXOrdered.begin());
}

}  // namespace QDZ
