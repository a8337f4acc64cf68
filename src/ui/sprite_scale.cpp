#include "ui/sprite_scale.h"

#include <cmath>
#include <map>
#include <memory>
#include <utility>

namespace KRT {

namespace {

using SharedSprite = std::shared_ptr<const Sprite>;

// Cache of the scaled sprites, by original sprite and scale in hundredths.
std::map<std::pair<SharedSprite, long>, SharedSprite>& Scaled() {
    static std::map<std::pair<SharedSprite, long>, SharedSprite> scaled;
    return scaled;
}

}  // namespace

void KRTUISpriteScale::ImageChanged() {
    if (!parts.targetImage) parts.targetImage = GetNode().Get<Image>();
    if (!parts.targetImage || !parts.targetImage->GetSprite()) return;
    const SharedSprite& original = parts.targetImage->GetSprite();
    SharedSprite& scaled = Scaled()[{original, std::lrint(parts.scaleAmt * 100.0f)}];
    if (!scaled) scaled = original->Scaled(1.0f / parts.scaleAmt);
    parts.targetImage->SetOverrideSprite(scaled);
}

void KRTUISpriteScale::ClearSpriteCache() {
    Scaled().clear();
}

}  // namespace KRT
