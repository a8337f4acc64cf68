#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/layout.h"
#include "platform/scene/pin.h"

#include <optional>

namespace engine {

enum class Edge { Left, Right, Top, Bottom };

// Where a new rectangle stands in the one above it. Made by the functions below; every field may be changed after.
struct Place {
    Vec2 anchorMin{0.5f, 0.5f};
    Vec2 anchorMax{0.5f, 0.5f};
    Vec2 pivot{0.5f, 0.5f};
    Vec2 position = {};
    Vec2 sizeDelta = {};
    bool widthFromContent = false;
    bool heightFromContent = false;
    std::optional<LayoutElement::Parts> wishes;  // towards the group that it stands in

    Place Pivoted(Vec2 argPivot) const;  // the same rectangle, turning and growing around another point
};

// All of the parent, or what the edges leave of it: Fill({.top = 208, .bottom = 280}).
Place Fill(const Edges& argEdges = {});
Place Fill(float argAllEdges);

// In the middle, moved by an offset. With a width alone the height follows from the content, with neither both do.
Place Center(Vec2 argSize, Vec2 argOffset = {});
Place Center(float argWidth);
Place Center();

// A corner or the middle of an edge lies on the parent's, moved inwards (a middle: right and up).
Place Pinned(Pin argPin, Vec2 argSize, Vec2 argInwards = {});

// A strip along a whole edge: how thick, how far from the edge, how far from the corners.
Place Strip(Edge argEdge, float argThickness, float argFromEdge = 0.0f, float argFromCorners = 0.0f);

// A part of the parent, in fractions from its lower left.
Place Part(const Rect& argFractions);

// Placed by the group above: as large as its content asks, or as said here.
Place Flowing();
Place Flowing(float argWidth, float argHeight);
Place Flowing(const LayoutElement::Parts& argWishes);

// Likewise, but as wide as there is room, shared with others of the kind.
Place FlowingWide();
Place FlowingWide(float argHeight);

}  // namespace engine
