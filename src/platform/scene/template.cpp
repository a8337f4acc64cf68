#include "platform/scene/template.h"

#include <map>

namespace engine::templates {

namespace {

std::map<std::string, Any, std::less<>>& All() {
    static std::map<std::string, Any, std::less<>> all;
    return all;
}

}  // namespace

void RegisterAny(std::string argName, Any argFunction) {
    All()[std::move(argName)] = std::move(argFunction);
}

Any FindAny(std::string_view argName) {
    const auto found = All().find(argName);
    return found == All().end() ? Any() : found->second;
}

std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (const auto& [name, function] : All()) names.push_back(name);
    return names;
}

}  // namespace engine::templates
