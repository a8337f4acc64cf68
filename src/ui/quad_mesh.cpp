#include "ui/quad_mesh.h"

namespace KRT::KRTUtil {

std::shared_ptr<Mesh> CreateSimpleQuadMesh(float argWidth, float argHeight, const Rect& argCoordinates) {
    auto mesh = std::make_shared<Mesh>();
    CreateSimpleQuadMesh(*mesh, argWidth, argHeight, argCoordinates);
    return mesh;
}

void CreateSimpleQuadMesh(Mesh& argMesh, float argWidth, float argHeight, const Rect& argCoordinates) {
    SetQuadMeshSize(argMesh, argWidth, argHeight);
    SetQuadMeshUVs(argMesh, argCoordinates);
    argMesh.triangles = {0, 1, 2, 3, 2, 1};
}

void SetQuadMeshSize(Mesh& argMesh, float argWidth, float argHeight, float argOffsetX, float argOffsetY) {
    const float left = argOffsetX - argWidth * 0.5f, right = argOffsetX + argWidth * 0.5f;
    const float bottom = argOffsetY - argHeight * 0.5f, top = argOffsetY + argHeight * 0.5f;
    argMesh.vertices = {{left, bottom}, {left, top}, {right, bottom}, {right, top}};
}

void SetQuadMeshUVs(Mesh& argMesh, const Rect& argCoordinates) {
    const Vec2 min = argCoordinates.Min(), max = argCoordinates.Max();
    argMesh.uv = {min, {min.x, max.y}, {max.x, min.y}, max};
}

}  // namespace KRT::KRTUtil
