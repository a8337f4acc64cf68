#pragma once

#include "platform/base/vectors.h"

#include <array>
#include <cstdint>
#include <span>

namespace engine {

class Texture;
struct Sprite;

// Where graphics put what is to be seen, in the space of their own node. Everything that can share a draw call does.
class DrawList {
public:
    struct Vertex {
        Vec2 place;
        Vec2 uv;  // of the texture, from its lower left
        Color color;
    };

    // A null texture draws the plain colour.
    void AddQuad(const Texture* argTexture, const Rect& argPlace, const Rect& argUv, Color argColor);
    // Three indices for each triangle.
    void AddTriangles(const Texture* argTexture, std::span<const Vertex> argVertices, std::span<const std::uint16_t> argIndices);
};

}  // namespace engine
