#pragma once

#include "platform/scene/component.h"
#include "platform/scene/component_visitor.h"

namespace engine {

// Clips everything below its node to the node's rectangle. Used by scroll views.
class RectClip : public Component {
public:
    void Accept(ComponentVisitor& argVisitor) override { argVisitor.Visit(*this); }
};

}  // namespace engine
