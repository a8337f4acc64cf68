#pragma once

#include "platform/base/vectors.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// How something is painted, and what a material may set for it. The programs themselves are in shaders/.
//
// The values of both shaders travel with the vertices, so that objects with different materials share a draw call.
struct Shader {
    enum class Kind { Picture, Tile };
    struct Value {
        std::string name;
        Vec4 initial;
    };

    Kind kind;
    std::string name;
    std::vector<Value> values;
    std::vector<std::string> textures;

    // An unknown name is logged and gives the plain one.
    static const Shader& Find(std::string_view argName);
};

}  // namespace engine
