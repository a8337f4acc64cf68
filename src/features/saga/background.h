#pragma once

#include "platform/draw/image.h"
#include "platform/scene/camera.h"

#include <memory>

namespace QDZ {

// The cloth below the map. It follows the map slowly, as if it lay further away.
class QDZSagaMapBackground : public Component {
public:
    static constexpr float BACKGROUND_Z_DEPTH = 300.0f;
    static constexpr float SCROLL_SPEED_PORTRAIT = 0.1f;

    struct Parts {
        Ref<Camera> backgroundCamera;
        Ref<Image> backgroundSpriteRenderer;            // its picture repeats
        Ref<Image> backgroundLamp, backgroundVignette;  // lighter in the middle, darker in the corners
        float scrollSpeed = SCROLL_SPEED_PORTRAIT;
    };

    explicit QDZSagaMapBackground(const Parts& argParts) : parts(argParts) {}

    Camera& BackgroundCamera() const { return *parts.backgroundCamera; }

    virtual void InitBackground();
    virtual void SetBackgroundTexture(std::shared_ptr<const Sprite> argSprite, Color argGround);
    virtual void ResizeWithRect(const Rect& argWorld);
    void UpdateMaterialOffset(float argOffset);  // so far has the map moved, in world units

private:
    void PlaceCloth();

    Parts parts;
    Vec2 size;                   // in canvas units
    float textureOffset = 0.0f;  // likewise
};

}  // namespace QDZ
