#include "assets/atlas.h"

#include "assets/texture_packer.h"
#include "foundation/logger.h"
#include "platform/draw/texture.h"
#include "platform/files/files.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>
#include <optional>
#include <span>

namespace KRT {

namespace {

constexpr std::size_t kMaxTextLength = 1024;
constexpr int kMaxSprites = 4096;

Bitmap WithRim(const Bitmap& argImage) {
    constexpr int kRim = KRTAtlas::kRim;
    Bitmap wide(argImage.width + 2 * kRim, argImage.height + 2 * kRim);
    for (int y = 0; y < wide.height; ++y) {
        const int from = std::clamp(y - kRim, 0, argImage.height - 1);
        for (int x = 0; x < wide.width; ++x) {
            std::memcpy(wide.At(x, y), argImage.At(std::clamp(x - kRim, 0, argImage.width - 1), from), 4);
        }
    }
    return wide;
}

static_assert(std::endian::native == std::endian::little);

template <typename Number>
void Write(std::string& argBytes, Number argNumber) {
    argBytes.append(reinterpret_cast<const char*>(&argNumber), sizeof argNumber);
}

// Writes the length as an unsigned LEB128 number, then the text.
void Write(std::string& argBytes, const std::string& argText) {
    std::size_t length = argText.size();
    for (; length >= 128; length >>= 7) argBytes += static_cast<char>(length | 128);
    argBytes += static_cast<char>(length);
    argBytes += argText;
}

// The Read functions return nothing if the data is truncated or invalid.
template <typename Number>
std::optional<Number> ReadNumber(std::string_view& argBytes) {
    if (argBytes.size() < sizeof(Number)) return {};
    Number number;
    std::memcpy(&number, argBytes.data(), sizeof number);
    argBytes.remove_prefix(sizeof number);
    return number;
}

std::optional<std::string> ReadText(std::string_view& argBytes) {
    std::size_t length = 0;
    for (int shift = 0;; shift += 7) {
        const std::optional<std::uint8_t> byte = ReadNumber<std::uint8_t>(argBytes);
        if (!byte || shift > 28) return {};
        length |= static_cast<std::size_t>(*byte & 127u) << shift;
        if (*byte < 128) break;
    }
    if (length > std::min(argBytes.size(), kMaxTextLength)) return {};
    std::string text(argBytes.substr(0, length));
    argBytes.remove_prefix(length);
    return text;
}

std::optional<Rect> ReadRect(std::string_view& argBytes) {
    std::array<float, 4> values;
    for (float& value : values) {
        const std::optional<float> read = ReadNumber<float>(argBytes);
        if (!read || !(*read >= 0.0f && *read <= 1.0f)) return {};  // also rejects NaN
        value = *read;
    }
    return Rect{values[0], values[1], values[2], values[3]};
}

// Returns true if the rectangle is inside the picture and ends at whole pixels. Otherwise the picture belongs to
// another index.
bool Fits(const Rect& argRect, const Texture& argPicture) {
    const auto isWhole = [](float argPixels) { return std::abs(argPixels - std::round(argPixels)) < 0.01f; };
    const float width = static_cast<float>(argPicture.Width()), height = static_cast<float>(argPicture.Height());
    return argRect.XMax() <= 1.0f && argRect.YMax() <= 1.0f && isWhole(argRect.x * width) &&
           isWhole(argRect.y * height) && isWhole(argRect.width * width) && isWhole(argRect.height * height);
}

}  // namespace

bool KRTAtlas::RegenerateAtlas(const std::vector<Image>& argImages, Color argBackground) {
    atlasTexture = nullptr;
    atlasDictionary.Clear();
    std::vector<Bitmap> pictures;
    for (const Image& image : argImages) pictures.push_back(WithRim(image.pixels));
    Bitmap packed;
    using Packer = KRTTexturePacker;
    const KRTTexturePackerResults results =
        Packer::PackTextures(packed, pictures, {Packer::DEFAULT_STARTING_SIZE, Packer::DEFAULT_STARTING_SIZE},
                             Packer::DEFAULT_PADDING, Texture::LargestSize(), argBackground);
    if (results.packedRects.empty()) return false;

    const float across = kRim / static_cast<float>(results.width), up = kRim / static_cast<float>(results.height);
    for (std::size_t i = 0; i < argImages.size(); ++i) {
        const Rect& rect = results.packedRects[i];
        atlasDictionary.Add(argImages[i].name,
                            Rect{rect.x + across, rect.y + up, rect.width - 2.0f * across, rect.height - 2.0f * up});
    }
    atlasTexture = std::make_shared<Texture>(std::move(packed));
    atlasTexture->name = "KRTAtlas";
    return true;
}

Rect KRTAtlas::GetSpriteRectForName(const std::string& argName) const {
    const Rect* rect = atlasDictionary.Find(argName);
    return rect ? *rect : Rect();
}

const Rect* KRTAtlas::operator[](const std::string& argName) const {
    const Rect* rect = atlasDictionary.Find(argName);
    if (!rect) {
        KRTLogger::LogErrorFormat("Unable to load sprite name from atlas: {0} Count: {1}", argName,
                                  atlasDictionary.Count());
    }
    return rect;
}

// The index is written last: if saving is interrupted, there is no index, and the next start packs the atlas again.
bool KRTAtlas::SaveToFile(const std::string& argPath) const {
    if (!atlasTexture) return false;
    std::string index;
    Write(index, std::int32_t{ATLAS_BIN_VERSION});
    Write(index, validationString);
    Write(index, std::int32_t{atlasDictionary.Count()});
    for (const auto& sprite : atlasDictionary) {
        Write(index, sprite.key);
        const Rect& rect = sprite.value;
        for (const float value : {rect.x, rect.y, rect.width, rect.height}) Write(index, value);
    }
    const std::vector<std::byte> picture = atlasTexture->ReadPixels().EncodePng();
    return !picture.empty() && files::Delete(argPath + ".dat") &&
           files::Replace(argPath + ".png", {reinterpret_cast<const char*>(picture.data()), picture.size()}) &&
           files::Replace(argPath + ".dat", index);
}

bool KRTAtlas::LoadFromFile(const std::string& argPath, const std::string& argValidation) {
    std::string index;
    Sprites read;
    if (!files::Read(argPath + ".dat", index) || !ReadIndex(index, argValidation, read)) return false;
    const std::shared_ptr<Texture> picture = Texture::Load(argPath + ".png");
    if (!picture) return false;
    if (!std::ranges::all_of(read, [&](const auto& argSprite) { return Fits(argSprite.value, *picture); }))
        return false;
    atlasTexture = picture;
    atlasTexture->name = "KRTAtlas";
    atlasDictionary = std::move(read);
    validationString = argValidation;
    return true;
}

bool KRTAtlas::ReadIndex(std::string_view argBytes, const std::string& argValidation, Sprites& argSprites) {
    if (ReadNumber<std::int32_t>(argBytes) != ATLAS_BIN_VERSION || ReadText(argBytes) != argValidation) return false;
    const std::optional<std::int32_t> count = ReadNumber<std::int32_t>(argBytes);
    if (!count || *count < 0 || *count > kMaxSprites) return false;
    for (int i = 0; i < *count; ++i) {
        const std::optional<std::string> name = ReadText(argBytes);
        const std::optional<Rect> rect = ReadRect(argBytes);
        if (!name || !rect || !argSprites.Add(*name, *rect)) return false;
    }
    return true;
}

bool KRTAtlas::DeleteAtlasFilesForPath(const std::string& argPath) {
    const bool isIndexGone = static_cast<bool>(files::Delete(argPath + ".dat"));
    return static_cast<bool>(files::Delete(argPath + ".png")) && isIndexGone;
}

}  // namespace KRT
