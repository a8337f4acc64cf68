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

// A node under construction. Templates are written with it, so that they read like a description of the picture: each
// line says what is there, its name, its place and its looks. Later siblings lie in front.
//
//   Build panel = at.Picture("panel", Center(1856), {.sprite = "panel"}).AsGroup(Flow::Column, {.padding = 96});
//   auto title = panel.Text("title", FlowingWide(), {.text = "Sound", .size = 104});
//   return at.Attach<Notice>({.panel = panel, .title = title});
//
// It turns into a Ref to its node wherever one is wanted.
class Build {
public:
    explicit Build(Node& argNode) : node(&argNode) {}

    Node& GetNode() const { return *node; }
    RectNode& GetRect() const { return *node->AsRect(); }

    // An empty rectangle.
    Build Add(std::string argName, const Place& argPlace = Fill()) const;

    // A rectangle with one component that shows something: a picture, a text, a widget. More may be put below it.
    template <typename T>
    Built<T> Put(std::string argName, const Place& argPlace, const typename T::Parts& argParts = {}) const;

    // The same for the two that every screen is full of; they need draw/image.h and text/label.h.
    template <typename T = Image>
    Built<T> Picture(std::string argName, const Place& argPlace, const typename T::Parts& argParts) const;
    template <typename T = Label>
    Built<T> Text(std::string argName, const Place& argPlace, const typename T::Parts& argParts) const;

    // Children of a group are placed by it: give them Flowing() or FlowingWide().
    Build Group(Flow argFlow, std::string argName, const Place& argPlace, const FlowGroup::Parts& argParts = {}) const;
    Build Grid(std::string argName, const Place& argPlace, const GridGroup::Parts& argParts) const;
    Build AsGroup(Flow argFlow, FlowGroup::Parts argParts = {}) const;  // makes one of this node

    // Another component for this node.
    template <typename T>
    Ref<T> Attach(const typename T::Parts& argParts) const {
        return &node->Add<T>(argParts);
    }
    template <typename T>
    Ref<T> Attach() const {
        return &node->Add<T>();
    }

    // Stands in the tree, but is hidden until someone shows it.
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

// The same, together with the component that was put there: it also turns into a Ref to that.
template <typename T>
class Built : public Build {
public:
    Built(Node& argNode, T& argComponent) : Build(argNode), component(&argComponent) {}

    T* operator->() const { return component; }
    T& operator*() const { return *component; }

    // Of two that look the same Clang sees only the lower one, hence the parameter without a name.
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
