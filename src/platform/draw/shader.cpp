#include "platform/draw/shader.h"

#include "platform/base/log_sink.h"

#include <array>

namespace engine {

const Shader& Shader::Find(std::string_view argName) {
    static const std::array<Shader, 2> shaders{
        Shader{Kind::Picture,
               "picture",
               {{"_Color", {1, 1, 1, 1}}, {"_ColorAdd", {}}, {"_StripeAlpha", {}}, {"_GleamSpeed", {}}},
               {"_MainTex"}},
        Shader{Kind::Tile, "tile", {{"_Color", {1, 1, 1, 1}}, {"_LightDir", {0, 0, 1, 1}}}, {"_MainTex", "_NormalMap"}},
    };
    for (const Shader& shader : shaders) {
        if (shader.name == argName) return shader;
    }
    log_sink::Write(LogLevel::Error, "No shader is called " + std::string(argName));
    return shaders[0];
}

}  // namespace engine
