#pragma once

#include "platform/draw/clip_player.h"
#include "platform/draw/image.h"
#include "platform/draw/particles.h"
#include "platform/scene/node.h"

#include <memory>
#include <string>
#include <vector>

namespace KRT {

namespace SceneNodeExtensions {

// These change one coordinate and keep the others.
void SetPositionX(Node& argNode, float argX);
void SetPositionY(Node& argNode, float argY);
void SetPositionZ(Node& argNode, float argZ);
void SetLocalPositionX(Node& argNode, float argX);
void SetLocalPositionY(Node& argNode, float argY);
void SetLocalPositionZ(Node& argNode, float argZ);

void ReverseChildOrdering(Node& argNode);

}  // namespace SceneNodeExtensions

namespace KRTUtil {

Node& GetRootTransform(Node& argNode);         // the topmost ancestor
std::string GetFullPath(const Node& argNode);  // from the root: "stage/table/felt"
Vec2 GetDisplayedSize(const Image& argImage);  // without the empty margins of an image that keeps its aspect ratio

// List the nodes of the stage, parents first. The second function also returns everything below each active node,
// active or not, so that a node is listed again for each active one above it.
std::vector<Node*> GetActiveNodes();
std::vector<Node*> GetActiveNodesWithDescendants();

// Return the vertical field of view in degrees, or the distance, with which a perspective camera shows exactly
// argPlaneHeight of a plane.
float CalculateCameraVerticalFieldOfView(float argDistance, float argPlaneHeight);
float CalculateCameraDistance(float argVerticalFieldOfView, float argPlaneHeight);

}  // namespace KRTUtil

// Show a clip at a given time, and continue to play it if argPlayAfterSample is set. argClip, if given, replaces the
// player's own clip.
namespace EngineAnimationExtensions {

void SampleTime(ClipPlayer& argPlayer, float argSeconds, bool argPlayAfterSample,
                std::shared_ptr<const AnimationClip> argClip = {});
void SampleNormalizedTime(ClipPlayer& argPlayer, float argShare, bool argPlayAfterSample,
                          std::shared_ptr<const AnimationClip> argClip = {});

}  // namespace EngineAnimationExtensions

// The colours of an effect's existing and future particles.
namespace ParticleEffectExtensions {

void SetColor(ParticleEffect& argEffect, Color argColor);
float GetAlpha(const ParticleEffect& argEffect);  // of its first colour, for future particles
void SetAlpha(ParticleEffect& argEffect, float argAlpha);
// Future particles get argDefaultColors with their alpha multiplied by argFactor. The current alpha of existing
// particles is multiplied, too.
void SetAlpha(ParticleEffect& argEffect, std::vector<Color> argDefaultColors, float argFactor);
// Sets the colour with which the colours of all particles are multiplied. Its alpha does not change.
void SetColorOverLifeTime(ParticleEffect& argEffect, Color argColor);

}  // namespace ParticleEffectExtensions

}  // namespace KRT
