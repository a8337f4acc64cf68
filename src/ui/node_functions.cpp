#include "ui/node_functions.h"

#include "platform/scene/stage.h"

#include <algorithm>
#include <cmath>

namespace KRT {

namespace {

void AddTree(Node& argNode, bool argInactiveToo, std::vector<Node*>& argNodes) {
    if (!argInactiveToo && !argNode.IsActive()) return;
    argNodes.push_back(&argNode);
    for (const auto& child : argNode.Children()) AddTree(*child, argInactiveToo, argNodes);
}

}  // namespace

namespace SceneNodeExtensions {

void SetPositionX(Node& argNode, float argX) {
    argNode.SetPosition({argX, argNode.Position().y, argNode.Position().z});
}
void SetPositionY(Node& argNode, float argY) {
    argNode.SetPosition({argNode.Position().x, argY, argNode.Position().z});
}
void SetPositionZ(Node& argNode, float argZ) {
    argNode.SetPosition({argNode.Position().XY(), argZ});
}

void SetLocalPositionX(Node& argNode, float argX) {
    argNode.SetLocalPosition({argX, argNode.LocalPosition().y, argNode.LocalPosition().z});
}
void SetLocalPositionY(Node& argNode, float argY) {
    argNode.SetLocalPosition({argNode.LocalPosition().x, argY, argNode.LocalPosition().z});
}
void SetLocalPositionZ(Node& argNode, float argZ) {
    argNode.SetLocalPosition({argNode.LocalPosition().XY(), argZ});
}

void ReverseChildOrdering(Node& argNode) {
    for (int i = 0; i < argNode.ChildCount(); ++i) argNode.Child(argNode.ChildCount() - 1).SetSiblingIndex(i);
}

}  // namespace SceneNodeExtensions

namespace KRTUtil {

Node& GetRootTransform(Node& argNode) {
    return argNode.Parent() ? GetRootTransform(*argNode.Parent()) : argNode;
}

std::string GetFullPath(const Node& argNode) {
    return argNode.Parent() ? GetFullPath(*argNode.Parent()) + "/" + argNode.Name() : argNode.Name();
}

Vec2 GetDisplayedSize(const Image& argImage) {
    const Vec2 size = argImage.GetRect().Size();
    const Sprite* sprite = argImage.ShownSprite().get();
    if (!argImage.preservesAspect || !sprite) return size;
    return size.x > size.y ? Vec2{sprite->size.x * size.y / sprite->size.y, size.y}
                           : Vec2{size.x, sprite->size.y * size.x / sprite->size.x};
}

std::vector<Node*> GetActiveNodes() {
    std::vector<Node*> nodes;
    AddTree(TheStage().Root(), false, nodes);
    return nodes;
}

std::vector<Node*> GetActiveNodesWithDescendants() {
    std::vector<Node*> nodes;
    for (Node* node : GetActiveNodes()) AddTree(*node, true, nodes);
    return nodes;
}

float CalculateCameraVerticalFieldOfView(float argDistance, float argPlaneHeight) {
    return 2.0f * std::atan(argPlaneHeight / (2.0f * argDistance)) / kDegreesToRadians;
}

float CalculateCameraDistance(float argVerticalFieldOfView, float argPlaneHeight) {
    return argPlaneHeight / (2.0f * std::tan(argVerticalFieldOfView * 0.5f * kDegreesToRadians));
}

}  // namespace KRTUtil

namespace EngineAnimationExtensions {

void SampleTime(ClipPlayer& argPlayer, float argSeconds, bool argPlayAfterSample,
                std::shared_ptr<const AnimationClip> argClip) {
    argPlayer.Stop();
    if (argClip) argPlayer.SetClip(std::move(argClip));
    const std::shared_ptr<const AnimationClip> clip = argPlayer.Clip();
    if (!clip) return;
    if (argPlayAfterSample) {
        argPlayer.Play(clip->Name(), argSeconds);
    } else {
        clip->Pose(argPlayer.GetNode(), argSeconds);
    }
}

void SampleNormalizedTime(ClipPlayer& argPlayer, float argShare, bool argPlayAfterSample,
                          std::shared_ptr<const AnimationClip> argClip) {
    const std::shared_ptr<const AnimationClip>& clip = argClip ? argClip : argPlayer.Clip();
    const float seconds = clip ? argShare * clip->Length() : 0.0f;
    SampleTime(argPlayer, seconds, argPlayAfterSample, argClip);
}

}  // namespace EngineAnimationExtensions

namespace ParticleEffectExtensions {

void SetColor(ParticleEffect& argEffect, Color argColor) {
    argEffect.parts.colors = {argColor};
    argEffect.ForEachLiveColor([&](Color& color) { color = argColor; });
}

float GetAlpha(const ParticleEffect& argEffect) {
    return argEffect.parts.colors.empty() ? Color().a : argEffect.parts.colors.front().a;
}

void SetAlpha(ParticleEffect& argEffect, float argAlpha) {
    if (argEffect.parts.colors.empty()) argEffect.parts.colors = {Color()};
    for (Color& color : argEffect.parts.colors) color.a = argAlpha;
    argEffect.ForEachLiveColor([&](Color& color) { color.a = argAlpha; });
}

void SetAlpha(ParticleEffect& argEffect, std::vector<Color> argDefaultColors, float argFactor) {
    const auto fade = [&](Color& color) { color.a = std::clamp(color.a * argFactor, 0.0f, 1.0f); };
    std::ranges::for_each(argDefaultColors, fade);
    argEffect.parts.colors = std::move(argDefaultColors);
    argEffect.ForEachLiveColor(fade);
}

void SetColorOverLifeTime(ParticleEffect& argEffect, Color argColor) {
    argEffect.SetColor(argColor.WithAlpha(argEffect.GetColor().a));
}

}  // namespace ParticleEffectExtensions

}  // namespace KRT
