#include "platform/files/asset_folder.h"

#include "platform/base/main_thread.h"
#include "platform/files/files.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

struct Poem {
    std::string path;
};

struct Song {
    std::string path;
};

TEST(AssetFolder, FindsAssetsByNameAndKind) {
    AssetFolder::AddReader<Poem>(".poem",
                                 [](const std::string& argPath) { return std::make_shared<Poem>(Poem{argPath}); });
    AssetFolder::AddReader<Song>(".poem",
                                 [](const std::string& argPath) { return std::make_shared<Song>(Song{argPath}); });
    const TemporaryDirectory root;
    ASSERT_TRUE(files::MakeDirectory(files::Join(root.Path(), "sub")));
    for (const char* name : {"lamp.poem", "lamp.poem.bytes", "lamplight.poem", "sub/lamp.txt"}) {
        ASSERT_TRUE(files::Replace(files::Join(root.Path(), name), name));
    }
    const auto folder = AssetFolder::Open(root.Path());
    ASSERT_TRUE(folder);

    ASSERT_TRUE(folder->Load<Poem>("lamp"));
    EXPECT_EQ(folder->Load<Poem>("lamp")->path, files::Join(root.Path(), "lamp.poem"));
    EXPECT_TRUE(folder->Load("lamp").As<Poem>());
    EXPECT_FALSE(folder->Load("lamp").As<Song>());
    EXPECT_TRUE(folder->Load<Song>("lamp"));
    ASSERT_TRUE(folder->Load<RawAsset>("lamp.poem"));
    EXPECT_EQ(folder->Load<RawAsset>("lamp.poem")->content, "lamp.poem.bytes");
    EXPECT_EQ(folder->Load<RawAsset>("sub/lamp")->content, "sub/lamp.txt");
    EXPECT_FALSE(folder->Load("lam"));
    EXPECT_EQ(folder->LoadAll<Poem>().size(), 2u);
}

TEST(AssetFolder, OpensInALaterFrame) {
    const TemporaryDirectory root;
    int answers = 0;
    AssetFolder::OpenAsync(root.Path(),
                           [&](std::shared_ptr<AssetFolder> argFolder) { answers += argFolder ? 1 : 100; });
    AssetFolder::OpenAsync("/nowhere", [&](std::shared_ptr<AssetFolder> argFolder) { answers += argFolder ? 100 : 1; });
    EXPECT_EQ(answers, 0);
    main_thread::RunPosted();
    EXPECT_EQ(answers, 2);
}

}  // namespace

}  // namespace engine
