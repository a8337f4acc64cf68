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

// A named part of a texture, with its size on the canvas. The borders keep their size when an image is drawn sliced.
struct Sprite : Tracked {
    std::string name;
    std::shared_ptr<Texture> texture;
    Rect uv{0.0f, 0.0f, 1.0f, 1.0f};  // fractions of the texture, from its lower left
    Vec2 size;                        // canvas units, without the margin
    Edges borders;                    // canvas units
    Edges margin;                     // canvas units; parts of the picture outside its size: soft edges, shadows

    // Returns a sprite of a whole texture, with one canvas unit per pixel.
    static std::shared_ptr<Sprite> From(std::shared_ptr<Texture> argTexture);
    // Returns a copy of another size. Borders and margin are scaled too.
    std::shared_ptr<Sprite> Scaled(float argFactor) const;
};

// Additional sprites for a label, by the names that its text uses.
using SpriteSet = std::map<std::string, std::shared_ptr<const Sprite>, std::less<>>;

// A parameter that is either a sprite or its name. If there is no picture of this name, which can happen in a damaged
// installation, the sprite is transparent.
struct Picture {
    std::shared_ptr<const Sprite> sprite;

    Picture() = default;
    Picture(std::shared_ptr<const Sprite> argSprite) : sprite(std::move(argSprite)) {}
    Picture(std::shared_ptr<Sprite> argSprite) : sprite(std::move(argSprite)) {}
    Picture(std::string_view argName);
    Picture(const char* argName) : Picture(std::string_view(argName)) {}
    Picture(const std::string& argName) : Picture(std::string_view(argName)) {}
};

// The pictures that come with the program, found by names such as "button_blue".
namespace pictures {

// Loads the pictures listed in a data folder, instead of those that come with the program. Logs an error and returns
// false if there are none.
bool Open(const std::string& argFolder);

// Returns null if the name is unknown, which is logged once per name.
std::shared_ptr<const Sprite> Find(std::string_view argName);
bool Has(std::string_view argName);
std::vector<std::string> Names();  // sorted

}  // namespace pictures

}  // namespace engine
