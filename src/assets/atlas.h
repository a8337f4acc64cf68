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

// Named pictures, packed into one texture at run time and saved in two files: an index and a PNG.
class KRTAtlas {
public:
    static constexpr int ATLAS_BIN_VERSION = 1;

    // Each picture's edge is repeated around it by this many pixels, to prevent bleeding when it is drawn small.
    static constexpr int kRim = 8;

    using Sprites = OrderedMap<std::string, Rect>;  // by name, in texture coordinates

    KRTAtlas() = default;
    explicit KRTAtlas(std::shared_ptr<Texture> argTexture, Sprites argSprites = {})
        : atlasTexture(std::move(argTexture)), atlasDictionary(std::move(argSprites)) {}

    struct Image {
        std::string name;
        Bitmap pixels;
    };
    // Returns false and leaves the atlas empty if there are no images or they don't fit into the largest texture of
    // this device. Of several images with the same name, the first one is used.
    bool RegenerateAtlas(const std::vector<Image>& argImages, Color argBackground);

    // In texture coordinates, 0 to 1 from the lower left; empty for an unknown name.
    Rect GetSpriteRectForName(const std::string& argName) const;
    const Rect* operator[](const std::string& argName) const;  // null for an unknown name, which is logged
    bool ContainsSprite(const std::string& argName) const { return atlasDictionary.Find(argName) != nullptr; }
    const std::shared_ptr<Texture>& GetTexture() const { return atlasTexture; }  // null for an empty atlas

    // Describes what the atlas was packed for. LoadFromFile rejects files with a different string.
    const std::string& GetValidationString() const { return validationString; }
    void SetValidationString(std::string argValidation) { validationString = std::move(argValidation); }
    bool Validate(const std::string& argValidation) const { return argValidation == validationString; }

    // Paths have no extension. If anything is wrong with the files, LoadFromFile returns false and changes nothing.
    bool SaveToFile(const std::string& argPath) const;
    bool LoadFromFile(const std::string& argPath, const std::string& argValidation);
    static bool DeleteAtlasFilesForPath(const std::string& argPath);  // also true if there are none

private:
    static bool ReadIndex(std::string_view argBytes, const std::string& argValidation, Sprites& argSprites);

    std::shared_ptr<Texture> atlasTexture;
    Sprites atlasDictionary;
    std::string validationString;
};

}  // namespace KRT
