#include "painting.h"

#include "platform/draw/raw_image.h"
#include "platform/files/files.h"
#include "platform/scene/camera.h"
#include "support/scratch_folder.h"

#include <cstring>
#include <optional>
#include <utility>
#include <vector>

namespace {

using namespace painting;

TEST(Bitmap, IsRestoredFromPngAndRefusesInvalidFiles) {
    Bitmap bitmap(3, 2);
    for (std::size_t i = 0; i < bitmap.pixels.size(); ++i) bitmap.pixels[i] = static_cast<std::uint8_t>(i * 10);
    std::vector<std::byte> file = bitmap.EncodePng();
    const std::optional<Bitmap> decoded = Bitmap::Decode(file);
    ASSERT_TRUE(decoded);
    EXPECT_EQ(decoded->width, 3);
    EXPECT_EQ(decoded->pixels, bitmap.pixels);

    EXPECT_FALSE(Bitmap::Decode(std::span(file).first(file.size() / 2)));
    EXPECT_FALSE(Bitmap::Decode({}));
    // A small file that claims to need half a gigabyte.
    file[18] = std::byte{0x2E};
    file[22] = std::byte{0x2E};
    EXPECT_FALSE(Bitmap::Decode(file));
}

// A picture of one pixel with a text chunk of 4,000 letters.
TEST(Bitmap, RefusesAPngThatEndsInATextChunk) {
    std::vector<std::byte> file = Bitmap(1, 1).EncodePng();
    std::vector<std::byte> chunk(4012, std::byte{'a'});
    const unsigned char head[] = {0, 0, 0x0F, 0xA0, 't', 'E', 'X', 't'};
    std::memcpy(chunk.data(), head, sizeof head);
    constexpr std::ptrdiff_t kAfterTheHeader = 33;
    file.insert(file.begin() + kAfterTheHeader, chunk.begin(), chunk.end());
    for (std::size_t length = 0; length < file.size(); length += 37) {
        EXPECT_FALSE(Bitmap::Decode(std::span(file).first(length))) << length;
    }
}

using Textures = Painting;

TEST_F(Textures, ReturnTheirPixelsAndSurviveANewDevice) {
    Bitmap bitmap(2, 1);
    const std::uint8_t pixels[] = {200, 100, 50, 255, 200, 100, 50, 128};
    std::memcpy(bitmap.pixels.data(), pixels, sizeof pixels);
    const auto kept = std::make_shared<Texture>(bitmap, Texture::Options{.keepPixels = true});
    const auto given = std::make_shared<Texture>(bitmap);
    EXPECT_EQ(given->ReadPixels().pixels, bitmap.pixels) << "before it was drawn";

    const auto show = [&] {
        At().Put<RawImage>("kept", Pixels(0, 0, 10, 10), {.texture = kept});
        At().Put<RawImage>("given", Pixels(20, 0, 10, 10), {.texture = given});
        const Bitmap picture = run.TakePicture();
        EXPECT_TRUE(IsLike(ColorAt(picture, 1, 5), 0xC86432));
        EXPECT_TRUE(IsLike(ColorAt(picture, 21, 5), 0xC86432));
        EXPECT_TRUE(IsLike(ColorAt(picture, 29, 5), 0x643219)) << "half transparent, over black";
    };
    show();
    EXPECT_EQ(kept->ReadPixels().pixels, bitmap.pixels);
    EXPECT_NEAR(given->ReadPixels().pixels[4], 200, 2);
    run.Restart();
    Begin();
    show();
}

// Returns a picture whose rows are all different. Tall pictures are uploaded in several strips.
Bitmap Striped(int argWidth, int argHeight) {
    Bitmap bitmap(argWidth, argHeight);
    for (int y = 0; y < argHeight; ++y) {
        for (int x = 0; x < argWidth; ++x) {
            const std::uint8_t pixel[] = {static_cast<std::uint8_t>(y), static_cast<std::uint8_t>(x), 7, 255};
            std::memcpy(bitmap.At(x, y), pixel, 4);
        }
    }
    return bitmap;
}

TEST(PixelSource, ProducesTheSameLevelsOnAnyThread) {
    for (const auto& [width, height] : {std::pair(70, 99), std::pair(1, 40), std::pair(40, 1), std::pair(1, 1)}) {
        SCOPED_TRACE(testing::Message() << width << " by " << height);
        const auto source = PixelSource::Of(Striped(width, height), false);
        const int levels = source->Levels(true);
        std::vector<PixelStrip> here;
        EXPECT_TRUE(source->Produce(levels, [&](PixelStrip argStrip) { here.push_back(std::move(argStrip)); }));
        EXPECT_EQ(here.back().width * here.back().rows, 1);
        PixelStream there(source, levels);
        for (const PixelStrip& strip : here) {
            const std::optional<PixelStrip> taken = there.Take(true);
            ASSERT_TRUE(taken);
            EXPECT_EQ(taken->level, strip.level);
            EXPECT_EQ(taken->pixels, strip.pixels);
        }
        EXPECT_FALSE(there.Take(true));
        EXPECT_TRUE(there.HasEnded());
    }
    PixelStream(PixelSource::Of(Striped(300, 3000), false), 1);  // can be destroyed before its strips are taken
}

TEST_F(Textures, LoadFromFilesAndRefuseDamagedOnes) {
    const ScratchFolder folder;
    const std::string path = folder / "stripes.png";
    const Bitmap stripes = Striped(70, 99);
    ASSERT_TRUE(stripes.SavePng(path));
    const std::shared_ptr<Texture> texture = Texture::Load(path);
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->Height(), 99);
    EXPECT_EQ(texture->ReadPixels().pixels, stripes.pixels);

    std::string content;
    files::Read(path, content);
    content[content.size() / 2] ^= 1;
    files::Replace(path, content);
    EXPECT_FALSE(Texture::Load(path));
}

TEST_F(Textures, AreUploadedWhileTheyAreCovered) {
    const auto texture = std::make_shared<Texture>(Striped(64, 64), Texture::Options{.keepPixels = true});
    for (const char* device : {"the first device", "the next one"}) {
        SCOPED_TRACE(device);
        At().Put<RawImage>("picture", Pixels(0, 0, 64, 64), {.texture = texture});
        Camera& cover = TheStage().Root().AddChild("cover").Add<Camera>(
            Camera::Parts{.layers = 0, .order = 100, .coversOthers = true});
        EXPECT_TRUE(IsLike(ColorAt(run.TakePicture(), 32, 32), 0x000000)) << "hidden";
        for (int i = 0; i < 500 && Texture::HasPendingUploads(); ++i) run.TakePicture();
        EXPECT_FALSE(Texture::HasPendingUploads());
        cover.parts.coversOthers = false;
        EXPECT_TRUE(IsLike(ColorAt(run.TakePicture(), 32, 32), 0x202007));
        run.Restart();
        Begin();
    }
}

}  // namespace
