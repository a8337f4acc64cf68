#pragma once

#include "platform/scene/build.h"

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// A tree of nodes that can be created any number of times, by a function that returns the main component.
//
//   const Template<NoticeElement> kNotice("prompts/notice", NoticeTemplate);
//   Ref<NoticeElement> notice = kNotice.Instantiate(root);
//
// No hook is called before the whole tree exists and all fields are set. When Instantiate returns, the hooks of all
// active nodes have been called, unless there is another HookPause.
template <typename T>
class Template {
public:
    using Function = std::function<Ref<T>(Build)>;

    Template() = default;
    explicit Template(Function argFunction) : function(std::move(argFunction)) {}
    Template(std::string argResourceName, Function argFunction)
        : resourceName(std::move(argResourceName)), function(std::move(argFunction)) {}

    // Returns null if there is no function.
    Ref<T> Instantiate(Node& argParent) const {
        if (!function) return nullptr;
        const HookPause pause;
        return function(Build(argParent));
    }

    // The name for templates::Find; empty if the template is only used directly.
    const std::string& ResourceName() const { return resourceName; }
    explicit operator bool() const { return static_cast<bool>(function); }

private:
    std::string resourceName;
    Function function;
};

// Templates by resource name.
namespace templates {

using Any = std::function<Ref<Component>(Build)>;

void RegisterAny(std::string argName, Any argFunction);
Any FindAny(std::string_view argName);  // empty if the name is unknown
std::vector<std::string> Names();       // sorted

template <typename T>
void Register(const Template<T>& argTemplate) {
    RegisterAny(argTemplate.ResourceName(),
                [argTemplate](Build argAt) -> Ref<Component> { return argTemplate.Instantiate(argAt.GetNode()); });
}

// Returns an empty template if the name is unknown. T may be a base class or an interface of the registered main
// component. If it is neither, Instantiate removes the tree again and returns null.
template <typename T>
Template<T> Find(std::string_view argName) {
    Any any = FindAny(argName);
    if (!any) return {};
    return Template<T>(std::string(argName), [any = std::move(any)](Build argAt) -> Ref<T> {
        const Ref<Component> built = any(argAt);
        if (!built) return nullptr;
        if (T* wanted = dynamic_cast<T*>(built.Get())) return wanted;
        built->GetNode().Destroy();
        return nullptr;
    });
}

}  // namespace templates

}  // namespace engine
