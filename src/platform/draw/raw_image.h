#pragma once

#include "platform/draw/graphic.h"

#include <memory>

namespace engine {

class Texture;

// Shows a texture, or a part of it, stretched over its node's rectangle; without one, the plain colour.
class RawImage : public Graphic {
public:
    struct Parts {
        std::shared_ptr<Texture> texture = {};
        Rect uv{0.0f, 0.0f, 1.0f, 1.0f};
        Color color = {};
        bool catchesTouches = true;
    };

    RawImage() = default;
    explicit RawImage(const Parts& argParts) : texture(argParts.texture), uv(argParts.uv) {
        SetColor(argParts.color);
        catchesTouches = argParts.catchesTouches;
    }
    explicit RawImage(std::shared_ptr<Texture> argTexture) : texture(std::move(argTexture)) {}

    std::shared_ptr<Texture> texture;
    Rect uv{0.0f, 0.0f, 1.0f, 1.0f};  // from the lower left; beyond 1, the texture's wrap mode applies

    void Draw(DrawList& argList, Color argColor) override;
};

}  // namespace engine
