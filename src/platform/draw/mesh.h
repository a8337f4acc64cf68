#pragma once

#include "platform/base/tracked.h"
#include "platform/base/vectors.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

// Triangles for a MeshRenderer. If there are fewer colours or UVs than vertices, the rest are white or (0, 0).
class Mesh : public Tracked {
public:
    std::vector<Vec3> vertices;
    std::vector<Vec2> uv;
    std::vector<Vec2> uv2;
    std::vector<Color> colors;
    std::vector<std::uint16_t> triangles;  // three indices each

    void SetColor(Color argColor) { colors.assign(vertices.size(), argColor); }

    // Returns a rectangle centred on the origin. Its vertices are lower left, upper left, upper right and lower right.
    static std::shared_ptr<Mesh> Quad(float argWidth, float argHeight, const Rect& argUv = {0.0f, 0.0f, 1.0f, 1.0f});
};

}  // namespace engine
