#pragma once

#include "platform/base/tracked.h"
#include "platform/base/vectors.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

class Texture;

// A named part of a texture with its size on the canvas. What lies within the borders keeps its size when an image is
// drawn sliced.
struct Sprite : Tracked {
    std::string name;
    std::shared_ptr<Texture> texture;
    Rect uv{0.0f, 0.0f, 1.0f, 1.0f};  // fractions of the texture, from its lower left
    Vec2 size;                        // canvas units, the transparent margin not counted
    Edges borders;                    // canvas units
    Edges margin;                     // canvas units of the picture that lie outside its size: soft edges, shadows

    // A whole texture, one canvas unit for each of its pixels.
    static std::shared_ptr<Sprite> From(std::shared_ptr<Texture> argTexture);
    // The same picture at another size, borders included.
    std::shared_ptr<Sprite> Scaled(float argFactor) const;
};

// Sprites of somebody's own, by the names that texts know them by.
using SpriteSet = std::map<std::string, std::shared_ptr<const Sprite>, std::less<>>;

// A sprite where one is described: the thing itself or its bare name. Where no picture has that name, which a damaged
// installation may bring about, it is a clear one.
struct Picture {
    std::shared_ptr<const Sprite> sprite;

    Picture() = default;
    Picture(std::shared_ptr<const Sprite> argSprite) : sprite(std::move(argSprite)) {}
    Picture(std::shared_ptr<Sprite> argSprite) : sprite(std::move(argSprite)) {}
    Picture(std::string_view argName);
    Picture(const char* argName) : Picture(std::string_view(argName)) {}
    Picture(const std::string& argName) : Picture(std::string_view(argName)) {}
};

// Every picture that the program comes with, found by its bare name: "button_blue".
namespace pictures {

// Reads the list of pictures in a data folder, instead of the one that the program came with. False, and logged, when
// it cannot be read.
bool Open(const std::string& argFolder);

// Null for an unknown name, which is logged once.
std::shared_ptr<const Sprite> Find(std::string_view argName);
bool Has(std::string_view argName);
std::vector<std::string> Names();  // sorted

}  // namespace pictures

}  // namespace engine
