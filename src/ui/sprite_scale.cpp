#include "ui/sprite_scale.h"

#include <cmath>
#include <map>
#include <memory>
#include <utility>

namespace KRT {

namespace {

using SharedSprite = std::shared_ptr<const Sprite>;

// By picture and hundredths of the scale; shared by all that show the same.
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
