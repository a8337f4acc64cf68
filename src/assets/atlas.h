#pragma once

#include "foundation/ordered_map.h"
#include "platform/base/vectors.h"
#include "platform/draw/bitmap.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Texture;
}

namespace KRT {

// Named pictures in one texture, packed while the program runs and kept in two files: an index and a PNG.
class KRTAtlas {
public:
    static constexpr int ATLAS_BIN_VERSION = 1;

    // Each picture's edge is repeated around it this far, so that none shows its neighbours when it is drawn small.
    static constexpr int kRim = 8;

    struct Image {
        std::string name;
        Bitmap pixels;
    };
    // False, and the atlas is empty, where there is no texture on this device that has room for all. Of two images with
    // one name the first counts.
    bool RegenerateAtlas(const std::vector<Image>& argImages, Color argBackground);

    // In parts of the texture, 0 to 1, from its lower left; empty for an unknown name.
    Rect GetSpriteRectForName(const std::string& argName) const;
    const Rect* operator[](const std::string& argName) const;  // null, and reported, for an unknown name
    bool ContainsSprite(const std::string& argName) const { return atlasDictionary.Find(argName) != nullptr; }
    const std::shared_ptr<Texture>& GetTexture() const { return atlasTexture; }  // null for an empty atlas

    // What the files must have been made for to be of use again.
    const std::string& GetValidationString() const { return validationString; }
    void SetValidationString(std::string argValidation) { validationString = std::move(argValidation); }
    bool Validate(const std::string& argValidation) const { return argValidation == validationString; }

    // Paths come without extension. Whatever is wrong with the files, loading them answers false and changes nothing.
    bool SaveToFile(const std::string& argPath) const;
    bool LoadFromFile(const std::string& argPath, const std::string& argValidation);
    static bool DeleteAtlasFilesForPath(const std::string& argPath);  // true where there are none

private:
    using Sprites = OrderedMap<std::string, Rect>;
    static bool ReadIndex(std::string_view argBytes, const std::string& argValidation, Sprites& argSprites);

    std::shared_ptr<Texture> atlasTexture;
    Sprites atlasDictionary;
    std::string validationString;
};

}  // namespace KRT
