#include "platform/draw/clip.h"

#include "platform/draw/graphic.h"
#include "platform/scene/canvas_group.h"
#include "platform/scene/rect_node.h"

#include <algorithm>

namespace engine {

namespace {

void SetAlpha(Node& argNode, float argAlpha) {
    if (auto* group = argNode.Get<CanvasGroup>())
        group->SetAlpha(argAlpha);
    else if (auto* graphic = argNode.Get<Graphic>())
        graphic->SetAlpha(argAlpha);
}

void SetColorChannel(Node& argNode, float Color::*argChannel, float argValue) {
    auto* graphic = argNode.Get<Graphic>();
    if (!graphic) return;
    Color color = graphic->GetColor();
    color.*argChannel = argValue;
    graphic->SetColor(color);
}

template <typename T>
T With(T argVector, float T::*argAxis, float argValue) {
    argVector.*argAxis = argValue;
    return argVector;
}

void Set(Node& argNode, Animated argWhat, float argValue) {
    const auto position = [&](float Vec3::*argAxis) {
        argNode.SetLocalPosition(With(argNode.LocalPosition(), argAxis, argValue));
    };
    const auto rotation = [&](float Vec3::*argAxis) {
        argNode.SetLocalEuler(With(argNode.LocalEuler(), argAxis, argValue));
    };
    const auto scale = [&](float Vec3::*argAxis) {
        argNode.SetLocalScale(With(argNode.LocalScale(), argAxis, argValue));
    };
    RectNode* rect = argNode.AsRect();
    switch (argWhat) {
        case Animated::PositionX:
            return position(&Vec3::x);
        case Animated::PositionY:
            return position(&Vec3::y);
        case Animated::PositionZ:
            return position(&Vec3::z);
        case Animated::AnchoredX:
            if (rect) rect->SetAnchoredPosition(With(rect->AnchoredPosition(), &Vec2::x, argValue));
            return;
        case Animated::AnchoredY:
            if (rect) rect->SetAnchoredPosition(With(rect->AnchoredPosition(), &Vec2::y, argValue));
            return;
        case Animated::RotationX:
            return rotation(&Vec3::x);
        case Animated::RotationY:
            return rotation(&Vec3::y);
        case Animated::RotationZ:
            return rotation(&Vec3::z);
        case Animated::Scale:
            return argNode.SetLocalScale({argValue, argValue, argValue});
        case Animated::ScaleX:
            return scale(&Vec3::x);
        case Animated::ScaleY:
            return scale(&Vec3::y);
        case Animated::ScaleZ:
            return scale(&Vec3::z);
        case Animated::Width:
            if (rect) rect->SetSize(Axis::Horizontal, argValue);
            return;
        case Animated::Height:
            if (rect) rect->SetSize(Axis::Vertical, argValue);
            return;
        case Animated::Red:
            return SetColorChannel(argNode, &Color::r, argValue);
        case Animated::Green:
            return SetColorChannel(argNode, &Color::g, argValue);
        case Animated::Blue:
            return SetColorChannel(argNode, &Color::b, argValue);
        case Animated::Alpha:
            return SetAlpha(argNode, argValue);
        case Animated::Active:
            return argNode.SetActive(argValue > 0.5f);
    }
}

}  // namespace

AnimationClip::AnimationClip(std::string argName, std::vector<Track> argTracks, bool argLoops)
    : name(std::move(argName)), tracks(std::move(argTracks)), loops(argLoops) {
    for (const Track& track : tracks) length = std::max(length, track.curve.EndTime());
}

void AnimationClip::Pose(Node& argRoot, float argSeconds) const {
    for (const Track& track : tracks) {
        Node* node = track.path.empty() ? &argRoot : argRoot.Find(track.path);
        if (node && !track.curve.IsEmpty()) Set(*node, track.what, track.curve.Evaluate(argSeconds));
    }
}

}  // namespace engine
