#pragma once

#include "platform/scene/layout_group.h"

#include <vector>

namespace engine {

// The components of a rectangle that take part in layout, by their function. Disabled ones are skipped.
struct LayoutRole {
    std::vector<LayoutController*> fitters;  // set their own rectangle
    LayoutGroup* group = nullptr;            // places the children
    LayoutElement* element = nullptr;
    std::vector<std::pair<Component*, LayoutSource*>> sources;

    void Add(Component& argComponent);
    void Remove(const Component& argComponent);

    LayoutGroup* Group() const { return group && group->IsEnabled() ? group : nullptr; }
    LayoutElement* Element() const { return element && element->IsEnabled() ? element : nullptr; }
    bool IsIgnored() const { return Element() && element->IgnoresLayout(); }

    // Returns null if no component of the node takes part in layout.
    static LayoutRole* Of(const RectNode& argNode) { return argNode.layout.get(); }
};

}  // namespace engine
