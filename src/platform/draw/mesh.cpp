#include "platform/draw/mesh.h"

namespace engine {

std::shared_ptr<Mesh> Mesh::Quad(float argWidth, float argHeight, const Rect& argUv) {
    auto mesh = std::make_shared<Mesh>();
    const float x = argWidth * 0.5f, y = argHeight * 0.5f;
    mesh->vertices = {{-x, -y}, {-x, y}, {x, y}, {x, -y}};
    mesh->uv = {argUv.Min(), {argUv.x, argUv.YMax()}, argUv.Max(), {argUv.XMax(), argUv.y}};
    mesh->triangles = {0, 1, 2, 0, 2, 3};
    return mesh;
}

}  // namespace engine
