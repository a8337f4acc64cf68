#pragma once

#include "platform/base/tracked.h"
#include "platform/base/vectors.h"

#include <array>
#include <memory>
#include <string_view>

namespace engine {

struct Shader;
class Texture;

// A shader and the values of its parameters, which have names. To change values for one object only, give it a copy:
// std::make_shared<Material>(*shared). Setting an unknown name has no effect; reading one returns zeros or null.
//
// Shaders: "picture" (_Color, _ColorAdd, _MainTex), the default for images, labels and meshes. On images it also shows
//          moving light: stripes with a strength from 0 to 1 (_StripeAlpha), and a gleam that appears this many times
//          per second (_GleamSpeed).
//          "tile" (_Color, _MainTex with the first UV, _NormalMap with the second, _LightDir).
class Material : public Tracked {
public:
    explicit Material(std::string_view argShader = "picture");

    bool Has(std::string_view argName) const { return IndexOf(argName) >= 0 || TextureIndexOf(argName) >= 0; }

    Vec4 GetVector(std::string_view argName) const;
    void SetVector(std::string_view argName, Vec4 argValue);
    Color GetColor(std::string_view argName = "_Color") const;
    void SetColor(std::string_view argName, Color argValue);
    void SetColor(Color argValue) { SetColor("_Color", argValue); }
    float GetFloat(std::string_view argName) const { return GetVector(argName).x; }
    void SetFloat(std::string_view argName, float argValue) { SetVector(argName, {argValue, 0.0f, 0.0f, 0.0f}); }

    std::shared_ptr<Texture> GetTexture(std::string_view argName = "_MainTex") const;
    void SetTexture(std::string_view argName, std::shared_ptr<Texture> argTexture);
    void SetTexture(std::shared_ptr<Texture> argTexture) { SetTexture("_MainTex", std::move(argTexture)); }

private:
    friend class DrawList;

    int IndexOf(std::string_view argName) const;
    int TextureIndexOf(std::string_view argName) const;

    const Shader* shader;
    std::array<Vec4, 8> values;
    std::array<std::shared_ptr<Texture>, 2> textures;
};

}  // namespace engine
