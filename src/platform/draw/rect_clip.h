#pragma once

#include "platform/scene/component.h"
#include "platform/scene/component_visitor.h"

namespace engine {

// Hides what everything below its node draws outside the node's rectangle: a scroll view's window.
class RectClip : public Component {
public:
    void Accept(ComponentVisitor& argVisitor) override { argVisitor.Visit(*this); }
};

}  // namespace engine
