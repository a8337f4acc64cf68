#pragma once

#include "platform/draw/image.h"
#include "platform/scene/camera.h"

#include <memory>

namespace QDZ {

// The cloth behind the map. It scrolls more slowly than the map, as if it were further away.
class QDZSagaMapBackground : public Component {
public:
    static constexpr float BACKGROUND_Z_DEPTH = 300.0f;
    static constexpr float SCROLL_SPEED_PORTRAIT = 0.1f;

    struct Parts {
        Ref<Camera> backgroundCamera;
        Ref<Image> backgroundSpriteRenderer;            // repeats its picture
        Ref<Image> backgroundLamp, backgroundVignette;  // lighter in the middle, darker in the corners
        float scrollSpeed = SCROLL_SPEED_PORTRAIT;
    };

    explicit QDZSagaMapBackground(const Parts& argParts) : parts(argParts) {}

    Camera& BackgroundCamera() const { return *parts.backgroundCamera; }

    virtual void InitBackground();
    virtual void SetBackgroundTexture(std::shared_ptr<const Sprite> argSprite, Color argGround);
    virtual void ResizeWithRect(const Rect& argWorld);
    void UpdateMaterialOffset(float argOffset);  // how far the map has moved, in world units

private:
    void PlaceCloth();

    Parts parts;
    Vec2 size;                   // in canvas units
    float textureOffset = 0.0f;  // in canvas units
};

}  // namespace QDZ
