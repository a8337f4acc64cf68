#include "assets/atlas.h"

#include "platform/draw/texture.h"
#include "platform/files/files.h"
#include "support/scratch_folder.h"

#include <gtest/gtest.h>

#include <cstring>
#include <fstream>

namespace KRT {

namespace {

Bitmap Plain(int argWidth, int argHeight, std::uint32_t argPixel) {
    Bitmap bitmap(argWidth, argHeight);
    for (std::size_t i = 0; i < bitmap.pixels.size(); i += 4) std::memcpy(&bitmap.pixels[i], &argPixel, 4);
    return bitmap;
}

class AtlasTest : public testing::Test {
protected:
    AtlasTest() {
        Bitmap lamp = Plain(12, 20, 0x80FF4020);  // half transparent, which must stay so
        std::memset(lamp.At(0, 19), 255, 4);      // the lower left corner
        atlas.RegenerateAtlas({{"lamp", lamp}, {"moon", Plain(7, 5, 0xFF0000FF)}}, Color::Hex(0, 0.0f));
        atlas.SetValidationString("1.0.0-3");
    }

    // Returns the texel at this distance from the lower left corner of a picture.
    static std::uint32_t TexelOf(const KRTAtlas& argAtlas, const std::string& argName, int argX, int argY) {
        const Bitmap pixels = argAtlas.GetTexture()->ReadPixels();
        const Rect rect = argAtlas.GetSpriteRectForName(argName);
        const int x = static_cast<int>(std::lround(rect.x * static_cast<float>(pixels.width))) + argX;
        const int y =
            pixels.height - 1 - static_cast<int>(std::lround(rect.y * static_cast<float>(pixels.height))) - argY;
        std::uint32_t texel;
        std::memcpy(&texel, pixels.At(x, y), 4);
        return texel;
    }

    void ExpectLoaded(const KRTAtlas& argAtlas) const {
        EXPECT_EQ(TexelOf(argAtlas, "lamp", 0, 0), 0xFFFFFFFFu);
        EXPECT_EQ(TexelOf(argAtlas, "lamp", 1, 0), 0x80FF4020u);
        EXPECT_EQ(TexelOf(argAtlas, "moon", 6, 4), 0xFF0000FFu);
    }

    ScratchFolder folder;
    const std::string path = folder / "atlas";
    KRTAtlas atlas;
};

TEST_F(AtlasTest, RepeatsTheEdgesOfPicturesAroundThem) {
    ExpectLoaded(atlas);
    for (const int distance : {1, KRTAtlas::kRim}) {
        EXPECT_EQ(TexelOf(atlas, "lamp", -distance, -distance), 0xFFFFFFFFu);
        EXPECT_EQ(TexelOf(atlas, "moon", 6 + distance, 2), 0xFF0000FFu);
    }
    EXPECT_EQ(atlas.GetSpriteRectForName("sun"), Rect());
}

TEST_F(AtlasTest, LoadsItsFilesOnlyIfTheyAreValid) {
    ASSERT_TRUE(atlas.SaveToFile(path));
    KRTAtlas loaded;
    ASSERT_TRUE(loaded.LoadFromFile(path, "1.0.0-3"));
    ExpectLoaded(loaded);

    std::string index, picture;
    files::Read(path + ".dat", index);
    files::Read(path + ".png", picture);
    const auto refuses = [&](const std::string& argIndex, const std::string& argPicture, const std::string& argWhat,
                             const std::string& argValidation = "1.0.0-3") {
        std::ofstream(path + ".dat", std::ios::binary) << argIndex;
        std::ofstream(path + ".png", std::ios::binary) << argPicture;
        EXPECT_FALSE(loaded.LoadFromFile(path, argValidation)) << argWhat;
    };
    refuses(index, picture, "another version", "1.0.1-3");
    for (std::size_t length = 0; length < index.size(); ++length) {
        refuses(index.substr(0, length), picture, "index cut after " + std::to_string(length));
    }
    const auto changed = [&](std::size_t argAt, std::initializer_list<int> argBytes) {
        std::string bytes = index;
        for (const int byte : argBytes) bytes[argAt++] = static_cast<char>(byte);
        return bytes;
    };
    const std::size_t count = 4 + 1 + 7, firstRect = count + 4 + 1 + 4;
    refuses(changed(0, {2}), picture, "a later format");
    refuses(changed(4, {255, 255, 255, 255, 255, 255}), picture, "a text with an endless length");
    refuses(changed(count, {255, 255, 255, 127}), picture, "more pictures than bytes");
    refuses(changed(count, {255, 255, 255, 255}), picture, "a negative number of pictures");
    refuses(changed(firstRect, {0, 0, 192, 127}), picture, "not a number");
    refuses(changed(firstRect, {0, 0, 128, 191}), picture, "left of the picture");
    refuses(index, picture.substr(0, picture.size() / 2), "picture cut short");
    refuses(index, "", "no picture");
    Plain(48, 20, 0).SavePng(path + ".other");
    std::string other;
    files::Read(path + ".other", other);
    refuses(index, other, "another picture");
    ExpectLoaded(loaded);  // unchanged

    EXPECT_TRUE(KRTAtlas::DeleteAtlasFilesForPath(path));
    EXPECT_FALSE(loaded.LoadFromFile(path, "1.0.0-3"));
}

}  // namespace

}  // namespace KRT
