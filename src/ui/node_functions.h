#pragma once

#include "platform/draw/clip_player.h"
#include "platform/draw/image.h"
#include "platform/scene/node.h"

#include <memory>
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

Node& GetRootTransform(Node& argNode);         // the topmost above it
std::string GetFullPath(const Node& argNode);  // from the top: "stage/table/felt"
Vec2 GetDisplayedSize(const Image& argImage);  // without what an image that keeps its shape leaves empty

}  // namespace KRTUtil

// Show one moment of a clip and play on from there where asked. Another clip becomes the player's own.
namespace EngineAnimationExtensions {

void SampleTime(ClipPlayer& argPlayer, float argSeconds, bool argPlayAfterSample,
                std::shared_ptr<const AnimationClip> argClip = {});
void SampleNormalizedTime(ClipPlayer& argPlayer, float argShare, bool argPlayAfterSample,
                          std::shared_ptr<const AnimationClip> argClip = {});

}  // namespace EngineAnimationExtensions

}  // namespace KRT
