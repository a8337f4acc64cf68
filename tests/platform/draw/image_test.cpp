#include "painting.h"

#include "platform/draw/image.h"
#include "platform/draw/material.h"
#include "platform/draw/raw_image.h"

#include <algorithm>
#include <string>

namespace {

using namespace painting;

using Images = Painting;

// Returns a green sprite of 4 by 4 texels with a red frame. A texel is as large as a pixel of the screen.
std::shared_ptr<Sprite> Framed() {
    const auto sprite = Sprite::From(Pattern({"rrrr", "rggr", "rggr", "rrrr"}))->Scaled(kUnits);
    sprite->borders = {kUnits, kUnits, kUnits, kUnits};
    return sprite;
}

// Returns the colours of the pixels in a row, from the left: r, g, b, or a dot for a dark pixel.
std::string RowOf(const Bitmap& argPicture, int argX, int argY, int argCount) {
    std::string row;
    for (int x = argX; x < argX + argCount; ++x) {
        const std::uint8_t* pixel = argPicture.At(x, argY);
        row += pixel[0] > 128 ? 'r' : pixel[1] > 128 ? 'g' : pixel[2] > 128 ? 'b' : '.';
    }
    return row;
}

TEST_F(Images, StretchSliceTileAndShrinkTheirSprite) {
    struct Case {
        Image::Kind kind;
        float width;
        const char* row;
    };
    for (const Case& row : {
             Case{Image::Kind::Simple, 12, "rrrggggggrrr"},
             Case{Image::Kind::Sliced, 12, "rggggggggggr"},
             Case{Image::Kind::Sliced, 2, "rr"},
         }) {
        const Build image =
            At().Put<Image>("image", Pixels(10, 10, row.width, 12), {.sprite = Framed(), .kind = row.kind});
        EXPECT_EQ(RowOf(run.TakePicture(), 10, 16, static_cast<int>(row.width)), row.row);
        image.GetNode().Destroy();
    }

    const auto stripes = Sprite::From(Pattern({"rb"}))->Scaled(kUnits * 2.0f);
    At().Put<Image>("tiled", Pixels(10, 50, 10, 10), {.sprite = stripes, .kind = Image::Kind::Tiled});
    EXPECT_EQ(RowOf(run.TakePicture(), 10, 55, 11), "rrbbrrbbrr.");
}

TEST_F(Images, DrawThinLinesEquallyThickAtAnyPosition) {
    struct Case {
        float thickness;
        int pixels;
    };
    for (const Case& row : {Case{0.2f, 1}, Case{1.3f, 1}, Case{2.4f, 2}}) {
        for (int i = 0; i < 10; ++i) {
            const float place = 20.0f + 0.1f * static_cast<float>(i);
            const Build across = At().Put<Image>("across", Pixels(0, place, 256, row.thickness), {});
            const Build up = At().Put<Image>("up", Pixels(place, 0, row.thickness, 256), {});
            const Bitmap picture = run.TakePicture();
            int rows = 0, columns = 0;
            for (int j = 0; j < 40; ++j) {
                rows += BrightnessAt(picture, 100, j) == 255;
                columns += BrightnessAt(picture, j, 100) == 255;
            }
            EXPECT_EQ(rows, row.pixels) << row.thickness << " at " << place;
            EXPECT_EQ(columns, row.pixels) << row.thickness << " at " << place;
            across.GetNode().Destroy();
            up.GetNode().Destroy();
        }
    }
}

TEST_F(Images, DrawTheirMarginOutsideOfTheRectangle) {
    const auto sprite = Framed();
    sprite->size = {2 * kUnits, 2 * kUnits};
    sprite->margin = sprite->borders;
    sprite->borders = {};
    At().Put<Image>("image", Pixels(20, 20, 2, 2), {.sprite = sprite});
    EXPECT_EQ(RowOf(run.TakePicture(), 18, 20, 6), ".rggr.");
}

TEST_F(Images, ShowMovingLightOnlyOnOpaqueParts) {
    const auto bar = Sprite::From(Pattern({"gggg    "}))->Scaled(kUnits);
    const auto image = At().Put<Image>("bar", Pixels(0, 100, 256, 20), {.sprite = bar});
    const auto material = std::make_shared<Material>();
    image->SetMaterial(material);
    const auto lit = [&] {  // pixels in the middle of the bar
        const Bitmap picture = run.TakePicture();
        std::string row;
        for (int x = 0; x < 256; ++x) row += ColorAt(picture, x, 110) >> 16 > 64 ? '#' : '.';
        return row;
    };
    const std::string dark(256, '.');
    EXPECT_EQ(lit(), dark);
    material->SetFloat("_StripeAlpha", 0.5f);
    const std::string stripes = lit();
    EXPECT_NE(stripes.find("###..."), std::string::npos);
    EXPECT_NEAR(static_cast<double>(std::count(stripes.begin(), stripes.end(), '#')), 64.0, 16.0);
    EXPECT_EQ(stripes.substr(128), dark.substr(128)) << "the transparent half is not lit";
    run.StepSeconds(0.1);
    EXPECT_NE(lit(), stripes);

    material->SetFloat("_StripeAlpha", 0.0f);
    material->SetFloat("_GleamSpeed", 0.5f);
    int seen = 0;
    for (int i = 0; i < 20; ++i, run.StepSeconds(0.1)) seen += lit() != dark;
    EXPECT_GT(seen, 3);
    EXPECT_LT(seen, 12) << "there are pauses between the gleams";
}

TEST_F(Images, ShowTheFilledPartOnly) {
    struct Case {
        Image::Fill fill;
        float amount;
        bool upperLeft, upperRight, lowerRight, lowerLeft;
    };
    for (const Case& row : {
             Case{Image::Fill::FromLeft, 0.5f, true, false, false, true},
             Case{Image::Fill::FromRight, 0.5f, false, true, true, false},
             Case{Image::Fill::FromTop, 0.5f, true, true, false, false},
             Case{Image::Fill::FromBottom, 0.5f, false, false, true, true},
             Case{Image::Fill::Clockwise, 0.25f, false, true, false, false},
             Case{Image::Fill::Clockwise, 0.75f, false, true, true, true},
             Case{Image::Fill::CounterClockwise, 0.5f, true, false, false, true},
             Case{Image::Fill::FromLeft, 0.0f, false, false, false, false},
             Case{Image::Fill::Clockwise, 1.0f, true, true, true, true},
         }) {
        const Build image = At().Put<Image>("image", Pixels(100, 100, 40, 40),
                                            {.kind = Image::Kind::Filled, .fill = row.fill, .fillAmount = row.amount});
        const Bitmap picture = run.TakePicture();
        const auto isSeen = [&](int argX, int argY) { return ColorAt(picture, argX, argY) != 0; };
        const std::string what =
            "fill " + std::to_string(static_cast<int>(row.fill)) + " by " + std::to_string(row.amount);
        EXPECT_EQ(isSeen(110, 108), row.upperLeft) << what;
        EXPECT_EQ(isSeen(130, 108), row.upperRight) << what;
        EXPECT_EQ(isSeen(130, 132), row.lowerRight) << what;
        EXPECT_EQ(isSeen(110, 132), row.lowerLeft) << what;
        image.GetNode().Destroy();
    }
}

TEST_F(Images, MeasureUvFromTheLowerLeftAndWrap) {
    const auto texture = Pattern({"rg", "bw"});
    struct Case {
        Wrap wrap;
        Rect uv;
        const char* row;
    };
    for (const Case& row : {
             Case{Wrap::Clamp, {0, 0.5f, 1, 0.5f}, "rrrrgggg"},
             Case{Wrap::Clamp, {0, 0, 0.5f, 0.5f}, "bbbbbbbb"},
             Case{Wrap::Repeat, {0, 0.5f, 2, 0.5f}, "rrggrrgg"},
             Case{Wrap::Mirror, {0, 0.5f, 2, 0.5f}, "rrggggrr"},
         }) {
        texture->SetWrap(row.wrap);
        const Build image = At().Put<RawImage>("image", Pixels(10, 10, 8, 2), {.texture = texture, .uv = row.uv});
        EXPECT_EQ(RowOf(run.TakePicture(), 10, 10, 8), row.row);
        image.GetNode().Destroy();
    }
}

TEST_F(Images, TakeColoursFromTheirMaterial) {
    const auto shared = std::make_shared<Material>();
    const auto own = std::make_shared<Material>(*shared);
    own->SetColor("_ColorAdd", {0.5f, 0.0f, 0.0f, 0.0f});
    own->SetFloat("_NoSuchValue", 3.0f);
    EXPECT_FALSE(own->Has("_NoSuchValue"));
    const auto flashing = At().Put<Image>("flashing", Pixels(0, 0, 10, 10), {.color = Color::Hex(0x004000)});
    flashing->SetMaterial(own);
    const auto calm = At().Put<Image>("calm", Pixels(20, 0, 10, 10), {.color = Color::Hex(0x004000)});
    calm->SetMaterial(shared);
    const Bitmap picture = run.TakePicture();
    EXPECT_TRUE(IsLike(ColorAt(picture, 5, 5), 0x804000));
    EXPECT_TRUE(IsLike(ColorAt(picture, 25, 5), 0x004000));
}

}  // namespace
