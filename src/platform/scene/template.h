#pragma once

#include "platform/scene/build.h"

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// A tree that can be built any number of times: a function that builds it and gives the component that leads it.
//
//   const Template<NoticeElement> kNotice("prompts/notice", NoticeTemplate);
//   Ref<NoticeElement> notice = kNotice.Instantiate(root);
//
// No hook runs before the whole tree stands and all fields are filled; all of them have run when Instantiate returns,
// as far as the place in the tree is active.
template <typename T>
class Template {
public:
    using Function = std::function<Ref<T>(Build)>;

    Template() = default;
    explicit Template(Function argFunction) : function(std::move(argFunction)) {}
    Template(std::string argResourceName, Function argFunction)
        : resourceName(std::move(argResourceName)), function(std::move(argFunction)) {}

    // None without a function.
    Ref<T> Instantiate(Node& argParent) const {
        if (!function) return nullptr;
        const HookPause pause;
        return function(Build(argParent));
    }

    // Where it is looked up by name; empty for one that only code hands on.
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
Any FindAny(std::string_view argName);  // none where nobody has registered it
std::vector<std::string> Names();       // sorted

template <typename T>
void Register(const Template<T>& argTemplate) {
    RegisterAny(argTemplate.ResourceName(),
                [argTemplate](Build argAt) -> Ref<Component> { return argTemplate.Instantiate(argAt.GetNode()); });
}

// An empty template where the name is unknown. T may be a base or an interface of what was registered; a tree that is
// led by something else is taken away again and reads as none.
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
