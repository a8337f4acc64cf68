#include "features/events/event_definition.h"

#include "assets/asset_bundle_resource.h"
#include "foundation/logger.h"

namespace QDZ {

namespace {

using SpritePtr = std::shared_ptr<const Sprite>;

SpritePtr FindIfSet(const std::string& argName) {
    const std::size_t slash = argName.rfind('/');
    if (slash == std::string::npos) return argName.empty() ? nullptr : pictures::Find(argName);
    const QDZAssetBundleResourceDefinition definition{argName.substr(0, slash), argName.substr(slash + 1)};
    const auto resource = std::make_shared<QDZAssetBundleResource<Sprite>>();
    const std::shared_ptr<Sprite> sprite = resource->GetAsset(&definition);
    return {resource, sprite.get()};  // releases the asset when the sprite is no longer used
}

}  // namespace

SpritePtr QDZWeeklyEventResources::BadgeTexture() const {
    return FindIfSet(badge);
}

SpritePtr QDZWeeklyEventResources::GrayscaleBadgeTexture() const {
    return FindIfSet(grayscaleBadge);
}

SpritePtr QDZWeeklyEventResources::GetBadgeTextureForStatus(QDZWeeklyEventBadgeStatus argStatus) const {
    SpritePtr grey = argStatus <= QDZWeeklyEventBadgeStatus::SecondBadge ? GrayscaleBadgeTexture() : nullptr;
    return grey ? grey : BadgeTexture();
}

SpritePtr QDZWeeklyEventResources::MarkerSprite() const {
    return FindIfSet(marker);
}

QDZWeeklyEventResources::Sprites QDZWeeklyEventResources::GetDecorationRevealedTextures() const {
    Sprites sprites;
    for (const std::string& name : decorations) sprites.push_back(FindIfSet(name));
    return sprites;
}

SpritePtr QDZWeeklyEventResources::GetRevealedDecorationByIndex(int argIndex) const {
    const auto index = static_cast<std::size_t>(argIndex);
    if (argIndex >= 0 && index < decorations.size()) return FindIfSet(decorations[index]);
    KRTLogger::LogErrorFormat("Unable to load decoration revealed texture at index {0} - index out of range", argIndex);
    return nullptr;
}

SpritePtr QDZEventMapTheme::MapBackgroundSprite() const {
    return FindIfSet(mapBackground);
}

SpritePtr QDZObjectiveHeaderTheme::HeaderDecorationLeft() const {
    return FindIfSet(left);
}

SpritePtr QDZObjectiveHeaderTheme::HeaderDecorationRight() const {
    return FindIfSet(right);
}

SpritePtr QDZWeeklyEventDefinition::TravelEventMigratedBadgeTexture() const {
    return travelBadge.empty() ? eventResources.BadgeTexture() : FindIfSet(travelBadge);
}

}  // namespace QDZ
