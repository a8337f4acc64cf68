#pragma once

#include "platform/base/vectors.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Describes a shader and the parameters that a material can set. The GLSL sources are in shaders/.
//
// Values are part of the vertices, so that objects with different materials can share a draw call.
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

    // Logs an error and returns the "picture" shader if the name is unknown.
    static const Shader& Find(std::string_view argName);
};

}  // namespace engine
