#include "painting.h"

#include "platform/draw/raw_image.h"

#include <cstring>

namespace {

using namespace painting;

TEST(Bitmap, SurvivesAPngAndRefusesWhatIsNone) {
    Bitmap bitmap(3, 2);
    for (std::size_t i = 0; i < bitmap.pixels.size(); ++i) bitmap.pixels[i] = static_cast<std::uint8_t>(i * 10);
    std::vector<std::byte> file = bitmap.EncodePng();
    const std::optional<Bitmap> decoded = Bitmap::Decode(file);
    ASSERT_TRUE(decoded);
    EXPECT_EQ(decoded->width, 3);
    EXPECT_EQ(decoded->pixels, bitmap.pixels);

    EXPECT_FALSE(Bitmap::Decode(std::span(file).first(file.size() / 2)));
    EXPECT_FALSE(Bitmap::Decode({}));
    // A few bytes that ask for half a gigabyte.
    file[18] = std::byte{0x2E};
    file[22] = std::byte{0x2E};
    EXPECT_FALSE(Bitmap::Decode(file));
}

// A picture of one pixel, with a text of 4,000 letters before it.
TEST(Bitmap, RefusesAPngThatEndsWithinAText) {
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

TEST_F(Textures, GiveTheirPixelsBackAndOutliveTheDevice) {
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

}  // namespace
