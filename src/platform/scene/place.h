#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/layout.h"
#include "platform/scene/pin.h"

#include <optional>

namespace engine {

enum class Edge { Left, Right, Top, Bottom };

// The place of a new rectangle in its parent. Created by the functions below; every field may be changed afterwards.
struct Place {
    Vec2 anchorMin{0.5f, 0.5f};
    Vec2 anchorMax{0.5f, 0.5f};
    Vec2 pivot{0.5f, 0.5f};
    Vec2 position = {};
    Vec2 sizeDelta = {};
    bool widthFromContent = false;
    bool heightFromContent = false;
    std::optional<LayoutElement::Parts> layoutElement;  // size requested from its layout group

    Place Pivoted(Vec2 argPivot) const;  // the same rectangle, rotated and scaled around another point
};

// Fills the parent, except for these distances from its edges: Fill({.top = 208, .bottom = 280}).
Place Fill(const Edges& argEdges = {});
Place Fill(float argAllEdges);

// Centred in the parent, moved by an offset. If the height or both sizes are not given, the content determines them.
Place Center(Vec2 argSize, Vec2 argOffset = {});
Place Center(float argWidth);
Place Center();

// Aligns a corner or the middle of an edge with that of the parent, then moves it inwards. Along an axis on which it is
// centred, argInwards moves it to the right or up.
Place Pinned(Pin argPin, Vec2 argSize, Vec2 argInwards = {});

// A strip along a whole edge of the parent, at a distance from the edge and from the corners.
Place Strip(Edge argEdge, float argThickness, float argFromEdge = 0.0f, float argFromCorners = 0.0f);

// A part of the parent, as fractions from its lower left.
Place Part(const Rect& argFractions);

// Placed by the layout group above. Its size is that of its content, or the one given here.
Place Flowing();
Place Flowing(float argWidth, float argHeight);
Place Flowing(const LayoutElement::Parts& argLayoutElement);

// Likewise, but takes all the available width, which is shared with others of this kind.
Place FlowingWide();
Place FlowingWide(float argHeight);

}  // namespace engine
