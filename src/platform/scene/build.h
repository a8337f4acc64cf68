#pragma once

#include "platform/scene/layout_group.h"
#include "platform/scene/place.h"
#include "platform/scene/stage.h"

#include <string>
#include <type_traits>
#include <utility>

namespace engine {

class Image;
class Label;
template <typename T>
class Built;

// Creates nodes. Templates are written with it, so that they read like a description of the picture: each line states
// the kind of a node, its name, its place and its appearance. Later siblings are in front.
//
//   Build panel = at.Picture("panel", Center(1856), {.sprite = "panel"}).AsGroup(Flow::Column, {.padding = 96});
//   auto title = panel.Text("title", FlowingWide(), {.text = "Sound", .size = 104});
//   return at.Attach<Notice>({.panel = panel, .title = title});
//
// Converts implicitly to a Ref to its node.
class Build {
public:
    explicit Build(Node& argNode) : node(&argNode) {}

    Node& GetNode() const { return *node; }
    RectNode& GetRect() const { return *node->AsRect(); }

    // Adds an empty rectangle.
    Build Add(std::string argName, const Place& argPlace = Fill()) const;

    // Adds a rectangle with one component, such as an image, a label or a widget. More nodes can be added below it.
    template <typename T>
    Built<T> Put(std::string argName, const Place& argPlace, const typename T::Parts& argParts = {}) const;

    // The same for the two most common components. These require draw/image.h and text/label.h.
    template <typename T = Image>
    Built<T> Picture(std::string argName, const Place& argPlace, const typename T::Parts& argParts) const;
    template <typename T = Label>
    Built<T> Text(std::string argName, const Place& argPlace, const typename T::Parts& argParts) const;

    // Add a layout group. It places its children, so create these with Flowing() or FlowingWide().
    Build Group(Flow argFlow, std::string argName, const Place& argPlace, const FlowGroup::Parts& argParts = {}) const;
    Build Grid(std::string argName, const Place& argPlace, const GridGroup::Parts& argParts) const;
    Build AsGroup(Flow argFlow, FlowGroup::Parts argParts = {}) const;  // makes this node a group

    template <typename T>
    Ref<T> Attach(const typename T::Parts& argParts) const {
        return &node->Add<T>(argParts);
    }
    template <typename T>
    Ref<T> Attach() const {
        return &node->Add<T>();
    }

    // Deactivates the node, so that it is hidden until it is activated.
    const Build& Hidden() const;

    template <typename U>
    requires(std::is_convertible_v<RectNode*, U*>) operator Ref<U>() const {
        if constexpr (std::is_convertible_v<Node*, U*>)
            return Ref<U>(node);
        else
            return Ref<U>(node->AsRect());
    }

private:
    Node* node;
};

// A Build that also converts to a Ref to the component that was created with the node.
template <typename T>
class Built : public Build {
public:
    Built(Node& argNode, T& argComponent) : Build(argNode), component(&argComponent) {}

    T* operator->() const { return component; }
    T& operator*() const { return *component; }

    // The unnamed parameter makes this conversion differ from that of Build, which Clang would otherwise hide.
    template <typename = void, typename U>
    requires(std::is_convertible_v<T*, U*> && !std::is_convertible_v<RectNode*, U*>) operator Ref<U>() const {
        return Ref<U>(component);
    }

private:
    T* component;
};

template <typename T>
Built<T> Build::Put(std::string argName, const Place& argPlace, const typename T::Parts& argParts) const {
    const Build child = Add(std::move(argName), argPlace);
    return Built<T>(child.GetNode(), child.GetNode().Add<T>(argParts));
}

template <typename T>
Built<T> Build::Picture(std::string argName, const Place& argPlace, const typename T::Parts& argParts) const {
    return Put<T>(std::move(argName), argPlace, argParts);
}

template <typename T>
Built<T> Build::Text(std::string argName, const Place& argPlace, const typename T::Parts& argParts) const {
    return Put<T>(std::move(argName), argPlace, argParts);
}

}  // namespace engine
