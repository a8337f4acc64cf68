#pragma once

#include "foundation/ordered_map.h"
#include "platform/base/vectors.h"

#include <memory>
#include <span>
#include <string>
#include <vector>

namespace engine {
class Texture;
struct Bitmap;
}  // namespace engine

namespace KRT {

// Named pictures in one texture, packed while the program runs, and kept in two files: an index and a PNG.
class KRTAtlas {
public:
    static constexpr int ATLAS_BIN_VERSION = 1;

    struct Image {
        std::string name;
        const Bitmap& pixels;
    };
    // False, and the atlas is empty, where they don't fit into any texture of this device.
    bool RegenerateAtlas(std::span<const Image> argImages, Color argBackground);

    // Of 0 to 1, from the lower left; empty for an unknown name.
    Rect GetSpriteRect(const std::string& argName) const;
    bool ContainsSprite(const std::string& argName) const;
    const std::shared_ptr<Texture>& GetTexture() const { return atlasTexture; }

    // What the files must have been made for to be used again.
    void SetValidationString(std::string argValidation) { validationString = std::move(argValidation); }

    // Paths come without extension. Whatever is wrong with the files, loading them answers false and changes nothing.
    bool SaveToFile(const std::string& argPath) const;
    bool LoadFromFile(const std::string& argPath, const std::string& argValidation);

private:
    std::shared_ptr<Texture> atlasTexture;
    OrderedMap<std::string, Rect> sprites;
    std::string validationString;
};

}  // namespace KRT
