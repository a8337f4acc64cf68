#pragma once

#include "platform/scene/layout_group.h"

#include <vector>

namespace engine {

// The components of a rectangle that take part in layout, sorted by what they do. Those that are off are skipped.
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

    // Null for a node that nobody takes part in layout for.
    static LayoutRole* Of(const RectNode& argNode) { return argNode.layout.get(); }
};

}  // namespace engine
