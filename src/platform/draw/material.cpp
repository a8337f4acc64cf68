#include "platform/draw/material.h"

#include "platform/draw/shader.h"

#include <utility>

namespace engine {

Material::Material(std::string_view argShader) : shader(&Shader::Find(argShader)) {
    for (std::size_t i = 0; i < shader->values.size(); ++i) values[i] = shader->values[i].initial;
}

int Material::IndexOf(std::string_view argName) const {
    for (std::size_t i = 0; i < shader->values.size(); ++i) {
        if (shader->values[i].name == argName) return static_cast<int>(i);
    }
    return -1;
}

int Material::TextureIndexOf(std::string_view argName) const {
    for (std::size_t i = 0; i < shader->textures.size(); ++i) {
        if (shader->textures[i] == argName) return static_cast<int>(i);
    }
    return -1;
}

Vec4 Material::GetVector(std::string_view argName) const {
    const int index = IndexOf(argName);
    return index < 0 ? Vec4() : values[static_cast<std::size_t>(index)];
}

void Material::SetVector(std::string_view argName, Vec4 argValue) {
    const int index = IndexOf(argName);
    if (index >= 0) values[static_cast<std::size_t>(index)] = argValue;
}

Color Material::GetColor(std::string_view argName) const {
    const Vec4 value = GetVector(argName);
    return {value.x, value.y, value.z, value.w};
}

void Material::SetColor(std::string_view argName, Color argValue) {
    SetVector(argName, {argValue.r, argValue.g, argValue.b, argValue.a});
}

std::shared_ptr<Texture> Material::GetTexture(std::string_view argName) const {
    const int index = TextureIndexOf(argName);
    return index < 0 ? nullptr : textures[static_cast<std::size_t>(index)];
}

void Material::SetTexture(std::string_view argName, std::shared_ptr<Texture> argTexture) {
    const int index = TextureIndexOf(argName);
    if (index >= 0) textures[static_cast<std::size_t>(index)] = std::move(argTexture);
}

}  // namespace engine
