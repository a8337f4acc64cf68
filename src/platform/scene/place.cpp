#include "platform/scene/place.h"

namespace engine {

Place Place::Pivoted(Vec2 argPivot) const {
    Place place = *this;
    place.pivot = argPivot;
    place.position += (argPivot - pivot) * sizeDelta;
    return place;
}

Place Fill(const Edges& argEdges) {
    Place place;
    place.anchorMin = {0.0f, 0.0f};
    place.anchorMax = {1.0f, 1.0f};
    place.sizeDelta = {-argEdges.left - argEdges.right, -argEdges.bottom - argEdges.top};
    place.position = Vec2{argEdges.left - argEdges.right, argEdges.bottom - argEdges.top} * 0.5f;
    return place;
}

Place Fill(float argAllEdges) {
    return Fill({argAllEdges, argAllEdges, argAllEdges, argAllEdges});
}

Place Center(Vec2 argSize, Vec2 argOffset) {
    Place place;
    place.sizeDelta = argSize;
    place.position = argOffset;
    return place;
}

Place Center(float argWidth) {
    Place place = Center(Vec2{argWidth, 0.0f});
    place.heightFromContent = true;
    return place;
}

Place Center() {
    Place place = Center(0.0f);
    place.widthFromContent = true;
    return place;
}

Place Pinned(Pin argPin, Vec2 argSize, Vec2 argInwards) {
    const Vec2 fraction = FractionOf(argPin);
    const auto inwards = [](float argFraction) { return argFraction == 1.0f ? -1.0f : 1.0f; };
    Place place;
    place.anchorMin = place.anchorMax = place.pivot = fraction;
    place.sizeDelta = argSize;
    place.position = {inwards(fraction.x) * argInwards.x, inwards(fraction.y) * argInwards.y};
    return place;
}

Place Strip(Edge argEdge, float argThickness, float argFromEdge, float argFromCorners) {
    const bool isAcross = argEdge == Edge::Top || argEdge == Edge::Bottom;
    const float side = argEdge == Edge::Top || argEdge == Edge::Right ? 1.0f : 0.0f;
    const float inwards = side == 1.0f ? -argFromEdge : argFromEdge;
    const float length = -2.0f * argFromCorners;
    Place place;
    place.anchorMin = isAcross ? Vec2{0.0f, side} : Vec2{side, 0.0f};
    place.anchorMax = isAcross ? Vec2{1.0f, side} : Vec2{side, 1.0f};
    place.pivot = isAcross ? Vec2{0.5f, side} : Vec2{side, 0.5f};
    place.sizeDelta = isAcross ? Vec2{length, argThickness} : Vec2{argThickness, length};
    place.position = isAcross ? Vec2{0.0f, inwards} : Vec2{inwards, 0.0f};
    return place;
}

Place Part(const Rect& argFractions) {
    Place place;
    place.anchorMin = argFractions.Min();
    place.anchorMax = argFractions.Max();
    return place;
}

Place Flowing() {
    Place place;
    place.anchorMin = place.anchorMax = {0.0f, 1.0f};
    return place;
}

Place Flowing(float argWidth, float argHeight) {
    return Flowing({.min = {argWidth, argHeight}, .preferred = {argWidth, argHeight}});
}

Place Flowing(const LayoutElement::Parts& argLayoutElement) {
    Place place = Flowing();
    place.layoutElement = argLayoutElement;
    return place;
}

Place FlowingWide() {
    return FlowingWide(-1.0f);
}

Place FlowingWide(float argHeight) {
    return Flowing({.min = {-1.0f, argHeight}, .preferred = {-1.0f, argHeight}, .flexible = {1.0f, -1.0f}});
}

}  // namespace engine
