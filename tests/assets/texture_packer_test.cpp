#include "assets/texture_packer.h"

#include "app/timer_manager.h"
#include "platform/program/headless_run.h"
#include "platform/scene/stage.h"

#include <gtest/gtest.h>

namespace KRT {

namespace {

using Size = KRTTexturePacker::Size;

KRTTexturePackerResults Pack(const std::vector<Size>& argSizes, int argLongestSide = 4096) {
    return KRTTexturePacker::PackRectangles(argSizes, {4, 4}, 1, argLongestSide);
}

TEST(TexturePacker, GrowsUntilAllRectanglesFitWithoutOverlap) {
    struct Case {
        std::vector<Size> sizes;
        Size bin;
    };
    std::vector<Size> tiles(4, {208, 400}), many;
    for (int i = 1; i <= 60; ++i) many.push_back({i * 7 % 50 + 1, i * 13 % 40 + 1});
    for (const Case& row : {
             Case{{{4, 4}}, {4, 4}},  // without padding
             Case{{{5, 3}}, {8, 4}},
             Case{{{4, 4}, {4, 4}, {4, 4}}, {16, 8}},
             Case{{{9, 8}}, {16, 8}},
             Case{tiles, {1024, 512}},
             Case{many, {256, 256}},
         }) {
        const KRTTexturePackerResults packed = Pack(row.sizes);
        EXPECT_EQ(packed.width, row.bin.width) << row.sizes.size() << " of " << row.sizes[0].width;
        EXPECT_EQ(packed.height, row.bin.height) << row.sizes.size() << " of " << row.sizes[0].width;
        ASSERT_EQ(packed.packedRects.size(), row.sizes.size());
        const Rect all{0.0f, 0.0f, static_cast<float>(packed.width), static_cast<float>(packed.height)};
        for (std::size_t i = 0; i < row.sizes.size(); ++i) {
            const Rect& rect = packed.packedRects[i];
            EXPECT_EQ(rect.width, static_cast<float>(row.sizes[i].width));
            EXPECT_EQ(rect.height, static_cast<float>(row.sizes[i].height));
            EXPECT_TRUE(rect.x >= 0.0f && rect.y >= 0.0f && rect.XMax() <= all.width && rect.YMax() <= all.height);
            for (std::size_t j = 0; j < i; ++j) EXPECT_FALSE(rect.Overlaps(packed.packedRects[j])) << i << " and " << j;
        }
    }
}

TEST(TexturePacker, ConvertsToTextureCoordinatesOnRequest) {
    const std::vector<Size> sizes{{5, 3}};
    const KRTTexturePackerResults packed = KRTTexturePacker::PackRectangles(sizes, {4, 4}, 1, 32, true);
    EXPECT_EQ(packed.packedRects.at(0), (Rect{0.0f, 0.0f, 0.625f, 0.75f}));
}

TEST(TexturePacker, ReturnsNothingIfTheTextureWouldBeTooLarge) {
    EXPECT_TRUE(Pack({{30, 30}, {9, 9}}, 32).packedRects.empty());
    EXPECT_EQ(Pack({{30, 30}}, 32).width, 32);
    EXPECT_TRUE(Pack({{4, 4}}, 2).packedRects.empty());
}

TEST(TexturePacker, ReportsOnceWhetherTexturesCanBeReadBack) {
    HeadlessRun run;
    TheStage().Root().Add<KRTTimerManager>();
    std::vector<TexturePackerFunctionalityCheckResults> answers;
    const auto note = [&](const TexturePackerFunctionalityCheckResults& argResults) { answers.push_back(argResults); };
    KRTTexturePacker::WaitUntilTexturePackerFunctionalityIsAvailable(5, note);
    for (int frame = 0; frame < 5; ++frame) {
        run.Step();
        run.TakePicture();
        KRTTimerManager::instance->DoUpdate({0.02f, 0.02f});
    }
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_TRUE(answers[0].isFunctionalityAvailable);
    KRTTexturePacker::WaitUntilTexturePackerFunctionalityIsAvailable(0, note);
    EXPECT_FALSE(answers.at(1).isFunctionalityAvailable);
}

TEST(TexturePacker, SupportsEveryPlacementRule) {
    using Rule = KRTTexturePacker::FreeRectChoiceHeuristic;
    struct Case {
        Rule rule;
        Vec2 place;
    };
    // In a bin of 20 by 12, a rectangle of 8 by 5 leaves room above it and to its right.
    for (const Case& row : {Case{Rule::RectBestAreaFit, {0.0f, 5.0f}}, Case{Rule::RectBestShortSideFit, {0.0f, 5.0f}},
                            Case{Rule::RectBestLongSideFit, {8.0f, 0.0f}}, Case{Rule::RectBottomLeftRule, {8.0f, 0.0f}},
                            Case{Rule::RectContactPointRule, {0.0f, 5.0f}}}) {
        KRTTexturePacker bin(20, 12);
        bin.Insert(8, 5, row.rule);
        EXPECT_EQ(bin.Insert(4, 7, row.rule).Position(), row.place) << static_cast<int>(row.rule);
        EXPECT_EQ(bin.Insert(21, 1, row.rule).height, 0.0f);
    }
}

}  // namespace

}  // namespace KRT
