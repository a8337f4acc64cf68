#include "game/view/tile_set_atlas.h"

#include "game/view/felt.h"
#include "game/view/table_background_option.h"
#include "platform/draw/texture.h"
#include "platform/files/files.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace Tessaron {

namespace {

class TileSetAtlasTest : public testing::Test {
protected:
    static std::string PathOf(const std::string& argExtension) {
        return files::Join(files::DataDirectory(), "tileset_atlas_1" + argExtension);
    }
    // Returns the brightness of the centre of a tile's upper half, from 0 to 255.
    static int BrightnessOf(const TileSetAtlas& argAtlas) {
        const Bitmap pixels = argAtlas.GetAtlasTexture()->ReadPixels();
        const Rect& body = argAtlas.GetTileBodyUvRect();
        return pixels.At(
            static_cast<int>((body.x + body.width * 0.5f) * static_cast<float>(pixels.width)),
            static_cast<int>((1.0f - body.y - body.height * 0.75f) * static_cast<float>(pixels.height)))[0];
    }
    static void BlackenSavedPicture() {
        std::optional<Bitmap> kept = Bitmap::Load(PathOf(".png"));
        ASSERT_TRUE(kept);
        std::fill(kept->pixels.begin(), kept->pixels.end(), std::uint8_t{0});
        ASSERT_TRUE(kept->SavePng(PathOf(".png")));
    }

    HeadlessRun run;
    const std::shared_ptr<const TileSetVisualOption> bone = TileSetVisualOption::Find("bone");
};

TEST_F(TileSetAtlasTest, IsReadFromItsFilesUnlessDamagedOrOutdated) {
    EXPECT_GT(BrightnessOf(*TileSetAtlas::Load(bone)), 200);
    BlackenSavedPicture();  // so that the next atlas shows whether it is read from the file
    EXPECT_EQ(BrightnessOf(*TileSetAtlas::Load(bone)), 0);

    ASSERT_TRUE(files::Replace(PathOf(".dat"), "no index"));
    EXPECT_GT(BrightnessOf(*TileSetAtlas::Load(bone)), 200);
    BlackenSavedPicture();
    EXPECT_EQ(BrightnessOf(*TileSetAtlas::Load(bone)), 0) << "the damaged files were replaced";

    const auto written = std::filesystem::last_write_time(PathOf(".dat"));
    std::filesystem::last_write_time(PathOf(".dat"), written - std::chrono::years(30));
    EXPECT_GT(BrightnessOf(*TileSetAtlas::Load(bone)), 200) << "the files are older than the pictures";
}

TEST_F(TileSetAtlasTest, IsNotSavedIfAPictureIsMissing) {
    const auto damaged = std::make_shared<TileSetVisualOption>(*bone);
    damaged->pipImage.SetAssetPath("tiles/bone/no_such_pip");
    expected_log::Expect("no_such_pip");
    const std::shared_ptr<TileSetAtlas> atlas = TileSetAtlas::Load(damaged);
    EXPECT_EQ(atlas->GetTilePipUvRect(), Rect());
    EXPECT_GT(BrightnessOf(*atlas), 200);
    EXPECT_FALSE(files::Exists(PathOf(".dat")));
    EXPECT_NE(TileSetAtlas::Load(bone)->GetTilePipUvRect(), Rect());
}

TEST_F(TileSetAtlasTest, ReportsThatAllPicturesAreMissing) {
    expected_log::Expect("because their pictures are missing");
    TileSetAtlas::Load(std::make_shared<TileSetVisualOption>());
}

TEST_F(TileSetAtlasTest, FindsThePicturesOfAllConfiguredStyles) {
    for (const std::string& name : StyleNames("config/tile_sets")) {
        EXPECT_NE(TileSetAtlas::Load(TileSetVisualOption::Find(name))->GetTileBodyUvRect(), Rect()) << name;
    }
    for (const std::string& name : StyleNames("config/backgrounds")) {
        const std::shared_ptr<const BackgroundOption> background = BackgroundOption::Find(name);
        EXPECT_TRUE(background->LoadBackground() && background->LoadThumbnail()) << name;
    }
}

}  // namespace

}  // namespace Tessaron
