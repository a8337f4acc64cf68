#include "features/saga/background.h"

#include "features/saga/map_definitions.h"

#include <cmath>

namespace QDZ {

void QDZSagaMapBackground::InitBackground() {
    GetNode().SetLocalPosition({GetNode().LocalPosition().x, 0.0f, BACKGROUND_Z_DEPTH});
}

void QDZSagaMapBackground::SetBackgroundTexture(std::shared_ptr<const Sprite> argSprite, Color argGround) {
    Image& cloth = *parts.backgroundSpriteRenderer;
    cloth.kind = Image::Kind::Tiled;
    cloth.SetSprite(std::move(argSprite));
    cloth.SetColor(argGround);
    constexpr float kLit = 1.4f, kStrength = 0.7f;
    parts.backgroundLamp->SetColor(argGround * Color{kLit, kLit, kLit, kStrength});
    PlaceCloth();
}

void QDZSagaMapBackground::ResizeWithRect(const Rect& argWorld) {
    size = argWorld.Size() * saga_map::kCanvasUnits;
    parts.backgroundVignette->GetRect().SetSize(size);
    PlaceCloth();
}

void QDZSagaMapBackground::UpdateMaterialOffset(float argOffset) {
    textureOffset += argOffset * parts.scrollSpeed * saga_map::kCanvasUnits;
    PlaceCloth();
}

// The cloth is one repetition of its picture taller than the screen, so that it can be moved by up to one repetition.
void QDZSagaMapBackground::PlaceCloth() {
    const auto& sprite = parts.backgroundSpriteRenderer->GetSprite();
    const float tile = sprite ? sprite->size.y : 0.0f;
    if (tile > 0.0f) textureOffset -= std::floor(textureOffset / tile) * tile;
    RectNode& cloth = parts.backgroundSpriteRenderer->GetRect();
    cloth.SetSize({size.x, size.y + tile});
    cloth.SetAnchoredPosition({0.0f, textureOffset - tile * 0.5f});
}

}  // namespace QDZ
