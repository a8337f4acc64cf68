#pragma once

#include "platform/draw/image.h"
#include "platform/scene/node.h"

#include <string>

namespace KRT {

namespace SceneNodeExtensions {

// One coordinate, the others staying.
void SetPositionX(Node& argNode, float argX);
void SetPositionY(Node& argNode, float argY);
void SetPositionZ(Node& argNode, float argZ);
void SetLocalPositionX(Node& argNode, float argX);
void SetLocalPositionY(Node& argNode, float argY);
void SetLocalPositionZ(Node& argNode, float argZ);

void ReverseChildOrdering(Node& argNode);

}  // namespace SceneNodeExtensions

namespace KRTUtil {

std::string GetFullPath(const Node& argNode);  // from the top: "stage/table/felt"
Vec2 GetDisplayedSize(const Image& argImage);  // without what an image that keeps its shape leaves empty

}  // namespace KRTUtil

}  // namespace KRT
