#include "tools/pictures/atlas.h"

#include <gtest/gtest.h>
#include <zstd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

namespace pictures {

namespace {

Picture MakePicture(const std::string& argName, int argWidth, int argHeight, std::uint8_t argShade = 255) {
    Picture picture;
    picture.name = argName;
    picture.image = Image(argWidth, argHeight);
    std::fill(picture.image.texels.begin(), picture.image.texels.end(), argShade);
    return picture;
}

}  // namespace

TEST(Atlas, KeepsPicturesAndTheirMarginsApart) {
    std::vector<Picture> all;
    for (int i = 0; i < 60; ++i) {
        all.push_back(MakePicture("p" + std::to_string(i), 20 + i * 97 % 500, 10 + i * 61 % 400));
        all.back().sheet = i % 5 == 0 ? "rare" : "";
        if (i % 5 == 0) all.back().longestSide = 600;
    }
    const std::vector<Page> pages = Arrange(all);
    for (const Picture& a : all) {
        EXPECT_EQ(pages[a.page].sheet, a.sheet) << a.name;
        EXPECT_LE(std::max(pages[a.page].width, pages[a.page].height), a.longestSide) << a.name;
        EXPECT_GE(std::min(a.x, a.y), kMargin) << a.name;
        EXPECT_LE(a.x + a.image.width + kMargin, pages[a.page].width) << a.name;
        EXPECT_LE(a.y + a.image.height + kMargin, pages[a.page].height) << a.name;
        for (const Picture& b : all) {
            const bool apart = &a == &b || a.page != b.page || a.x + a.image.width + 2 * kMargin <= b.x ||
                               b.x + b.image.width + 2 * kMargin <= a.x || a.y + a.image.height + 2 * kMargin <= b.y ||
                               b.y + b.image.height + 2 * kMargin <= a.y;
            EXPECT_TRUE(apart) << a.name << " and " << b.name;
        }
    }
}

// A white picture beside a black one must be white up to its edges, even on the smallest mip level.
TEST(Atlas, DoesNotBleedColoursIntoAdjacentPictures) {
    std::vector<Picture> all{MakePicture("white", 21, 30, 255), MakePicture("black", 21, 30, 0)};
    const std::vector<Page> pages = Arrange(all);
    const std::string path = std::filesystem::temp_directory_path() / "bleeding.atlas";
    const auto settings =
        KRT::Json::Parse(R"({"w*": {"scale": 0.5, "margin": [2, 0, 4, 6]}, "white": {"border": [1, 2, 3, 4]}})");
    const KRT::Json table = WriteAtlas(all, pages, *settings, path);
    std::ifstream file(path, std::ios::binary);
    const std::vector<char> packed{std::istreambuf_iterator<char>(file), {}};
    std::filesystem::remove(path);
    std::vector<char> bytes(ZSTD_getFrameContentSize(packed.data(), packed.size()));
    ASSERT_EQ(ZSTD_decompress(bytes.data(), bytes.size(), packed.data(), packed.size()), bytes.size());

    std::size_t offset = 0;
    int width = pages[0].width, height = pages[0].height;
    for (int level = 1; level < kLevels; ++level) {
        offset += static_cast<std::size_t>(width) * height * 4;
        width /= 2;
        height /= 2;
    }
    ASSERT_EQ(bytes.size(), offset + static_cast<std::size_t>(width) * height * 4);
    constexpr int kStep = 1 << (kLevels - 1);
    for (int y = all[0].y / kStep - 1; y <= (all[0].y + 30) / kStep; ++y) {
        for (int x = all[0].x / kStep - 1; x <= (all[0].x + 21) / kStep; ++x) {
            EXPECT_EQ(static_cast<std::uint8_t>(bytes[offset + (y * width + x) * 4]), 255) << x << ", " << y;
        }
    }

    const KRT::Json& white = table["pictures"]["white"];
    EXPECT_EQ(white["size"].Write(), "[36,54]");
    EXPECT_EQ(white["border"].Write(), "[1,2,3,4]");
}

TEST(Image, SpreadsColoursIntoTransparentPixels) {
    Image image(5, 1);
    const std::uint8_t red[] = {200, 10, 20, 255};
    std::copy(std::begin(red), std::end(red), image.At(1, 0));
    SpreadColours(image);
    for (int x : {0, 4}) {
        EXPECT_EQ(image.At(x, 0)[0], 200) << x;
        EXPECT_EQ(image.At(x, 0)[3], 0) << x;
    }
}

}  // namespace pictures
