#pragma once

#include "platform/draw/mesh.h"

#include <memory>

namespace KRT::KRTUtil {

// Create and change flat rectangles. The order of the vertices is lower left, upper left, lower right, upper right.
// Code that colours or textures single corners depends on it.
std::shared_ptr<Mesh> CreateSimpleQuadMesh(float argWidth = 1.0f, float argHeight = 1.0f,
                                           const Rect& argCoordinates = {0.0f, 0.0f, 1.0f, 1.0f});
void CreateSimpleQuadMesh(Mesh& argMesh, float argWidth, float argHeight, const Rect& argCoordinates);

void SetQuadMeshSize(Mesh& argMesh, float argWidth, float argHeight, float argOffsetX = 0.0f, float argOffsetY = 0.0f);
void SetQuadMeshUVs(Mesh& argMesh, const Rect& argCoordinates);

}  // namespace KRT::KRTUtil
