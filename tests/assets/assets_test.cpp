#include "app/timer_manager.h"
#include "assets/asset_bundle_resource.h"
#include "assets/asset_reference_counter.h"
#include "assets/file_asset_loader.h"
#include "assets/resources_asset_loader.h"
#include "platform/base/log_sink.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "support/expected_log.h"
#include "support/scratch_folder.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <optional>

namespace QDZ {

namespace {

struct Timers : KRTTimerManager {
    Timers() { RegisterInstance(); }
};

class AssetsTest : public testing::Test {
protected:
    AssetsTest() { timers.emplace(); }

    static void SavePicture(const std::string& argPath, int argWidth) {
        std::filesystem::create_directories(std::filesystem::path(argPath).parent_path());
        ASSERT_TRUE(Bitmap(argWidth, 4).SavePng(argPath));
    }
    // The folder of the program's resources. It is opened once, so all files have to exist from the start.
    static const ScratchFolder& Folder() {
        static const ScratchFolder folder;
        static const bool isFilled = [] {
            TheSettings().Set("resources", folder.Path());
            SavePicture(folder / "Images/Lamp.png", 8);
            SavePicture(folder / "Images/Packed.png", 16);
            std::filesystem::rename(folder / "Images/Packed.png", folder / "Images/Packed.png.bytes");
            const std::string bundle = "streaming/AssetBundles/Android/art.bundle/";
            SavePicture(folder / (bundle + "sun.png"), 8);
            SavePicture(folder / (bundle + "moon.png"), 16);
            return true;
        }();
        EXPECT_TRUE(isFilled);
        return folder;
    }

    void Pass(float argSeconds) {
        for (float left = argSeconds; left > 0.001f; left -= 0.02f) {
            Clock().Advance(0.02);
            if (timers) timers->DoUpdate({0.02f, 0.02f});
        }
    }

    const ScratchFolder& folder = Folder();
    std::optional<Timers> timers;
};

TEST_F(AssetsTest, ReleasesARecordShortlyAfterItsLastReference) {
    struct Thing : KRTAssetReferenceBase {
        std::string name;
    };
    std::string released;
    KRTAssetReferenceCounter<Thing> things([&](Thing& argThing) {
        released += argThing.name;
        if (argThing.name == "b") throw std::runtime_error("stuck");
    });
    const auto add = [&](const std::string& argKey) { things.AddReferenceForKey(argKey, {{}, argKey}); };

    add("a");
    EXPECT_EQ(things.GetReferenceAndIncrementForKey("a")->name, "a");
    things.DecrementReferenceForKey("a");
    Pass(0.5f);
    EXPECT_EQ(released, "") << "there is still a reference";
    things.DecrementReferenceForKey("a");
    Pass(0.06f);
    EXPECT_TRUE(things.GetReferenceAndIncrementForKey("a")) << "referenced again in time";
    Pass(0.5f);
    EXPECT_EQ(released, "");

    expected_log::Expect("stuck");
    add("b");
    for (const char* key : {"b", "a"}) things.DecrementReferenceForKey(key);
    Pass(0.08f);
    EXPECT_EQ(released, "");
    Pass(0.14f);
    EXPECT_EQ(released, "ba") << "a failure does not prevent the next release";
    EXPECT_EQ(things.Count(), 0);

    timers.reset();
    add("c");
    things.DecrementReferenceForKey("c");
    EXPECT_EQ(things.Count(), 1);
    timers.emplace();
    add("d");
    things.DecrementReferenceForKey("d");
    Pass(0.22f);
    EXPECT_EQ(released, "bacd") << "another timer manager takes over";
}

TEST_F(AssetsTest, ReleasesOnlyOneReferencePerHandle) {
    KRTAssetPtr<Texture> one = KRTResourcesAssetLoader::LoadAsset<Texture>("Images/Lamp");
    KRTAssetPtr<Texture> other = KRTResourcesAssetLoader::LoadAsset<Texture>("Images/Lamp");
    ASSERT_TRUE(one && other);
    EXPECT_EQ(one->GetAsset(), other->GetAsset());
    const std::weak_ptr<Texture> texture = one->GetAsset();
    one->Unload();
    one->Unload();
    KRTAssetExtensions::UnloadSafely(one);
    KRTAssetExtensions::UnloadSafely(one);
    Pass(0.5f);
    ASSERT_FALSE(texture.expired());
    other = nullptr;
    EXPECT_FALSE(texture.expired());
    Pass(0.3f);
    EXPECT_TRUE(texture.expired());
}

TEST_F(AssetsTest, ReleasesARuntimeAssetWithItsHandle) {
    auto painted = std::make_shared<Texture>(Bitmap(2, 2));
    painted->name = "ring";
    const std::weak_ptr<Texture> texture = painted;
    KRTAssetPtr<Texture> handle = std::make_unique<KRTRuntimeAsset<Texture>>(std::move(painted));
    EXPECT_NE(handle->ToString().find("[KRTRuntimeAsset-Asset:ring-Type:"), std::string::npos) << handle->ToString();
    handle->Unload();
    EXPECT_TRUE(texture.expired());
}

TEST_F(AssetsTest, FindsResourcesByEveryFormOfTheirPath) {
    struct Case {
        const char* path;
        int width;
    };
    for (const Case& row : {Case{"Images/Lamp", 8}, Case{"Images/Lamp.png", 8}, Case{"Images/Lamp.jpg", 8},
                            Case{"Assets/Art/Resources/Images/Lamp.png", 8}, Case{"Images/Packed.png", 16}}) {
        const KRTAssetPtr<Texture> picture = KRTResourcesAssetLoader::LoadAsset<Texture>(row.path);
        ASSERT_TRUE(picture && picture->GetAsset()) << row.path;
        EXPECT_EQ(picture->GetAsset()->Width(), row.width) << row.path;
    }
    Pass(0.3f);
    EXPECT_TRUE(KRTResourcesAssetLoader::LoadAsset<Sprite>("Images/Lamp.png"));
    EXPECT_FALSE(KRTResourcesAssetLoader::LoadAsset<Texture>(""));
    expected_log::Expect("KRTResourcesAssetLoader - Unable to load asset from Resources path: Images/Packed.png");
    EXPECT_FALSE(KRTResourcesAssetLoader::LoadAsset<Texture>("Resources/Images/Packed.png", false));
}

TEST_F(AssetsTest, LoadsAFileAgainIfItHasChanged) {
    const ScratchFolder downloads;
    const std::string path = downloads / "card.png";
    SavePicture(path, 8);
    const KRTAssetPtr<Texture> first = KRTFileAssetLoader::LoadTexture(path);
    EXPECT_EQ(KRTFileAssetLoader::LoadTexture(path)->GetAsset(), first->GetAsset());
    const auto written = std::filesystem::last_write_time(path);
    SavePicture(path, 16);
    std::filesystem::last_write_time(path, written + std::chrono::milliseconds(1));
    const KRTAssetPtr<Texture> second = KRTFileAssetLoader::LoadTexture(path);
    EXPECT_EQ(first->GetAsset()->Width(), 8);
    EXPECT_EQ(second->GetAsset()->Width(), 16);

    EXPECT_FALSE(KRTFileAssetLoader::LoadTexture(downloads / "missing.png")->GetAsset());
    expected_log::Expect("Not a picture that can be shown");
    ASSERT_TRUE(files::Replace(path, "<html>not found</html>"));
    EXPECT_FALSE(KRTFileAssetLoader::LoadTexture(path)->GetAsset());
}

TEST_F(AssetsTest, KeepsABundleOpenWhileItsAssetsAreReferenced) {
    const auto openBundles = [] {
        std::string line;
        const auto before = log_sink::Replace([&](LogLevel, std::string_view argText) { line = argText; });
        KRTAssetBundleAssetLoader::DebugOutputLoadedAssets();
        log_sink::Replace(before);
        return line.substr(0, line.find('\n'));
    };
    const std::string none = "KRTAssetBundleAssetLoader - OpenAssets: 0 OpenAssetBundles: 0";

    // Two overlapping loads of one asset, each of which gets its own reference.
    std::vector<KRTAssetPtr<Texture>> loaded;
    const Callback<void(KRTAssetPtr<Texture>)> keep(
        [&](KRTAssetPtr<Texture> argAsset) { loaded.push_back(std::move(argAsset)); });
    KRTAssetBundleAssetLoader::LoadAssetAsync<Texture>("art", "sun", keep);
    KRTAssetBundleAssetLoader::LoadAssetAsync<Texture>("art", "sun", keep);
    EXPECT_TRUE(loaded.empty());
    main_thread::RunPosted();
    KRTAssetBundleAssetLoader::LoadAssetAsync<Texture>("art", "sun", keep);
    ASSERT_EQ(loaded.size(), 3u) << "an asset that is already loaded is returned at once";
    const std::weak_ptr<Texture> sun = loaded[0]->GetAsset();
    EXPECT_EQ(loaded[1]->GetAsset(), loaded[0]->GetAsset());
    KRTAssetPtr<Texture> moon = KRTAssetBundleAssetLoader::LoadAsset<Texture>("art", "moon.png");
    EXPECT_EQ(moon->GetAsset()->Width(), 16);
    EXPECT_EQ(openBundles(), "KRTAssetBundleAssetLoader - OpenAssets: 2 OpenAssetBundles: 1");

    loaded.resize(1);
    Pass(0.3f);
    EXPECT_FALSE(sun.expired());
    loaded.clear();
    Pass(0.3f);
    EXPECT_TRUE(sun.expired());
    EXPECT_EQ(openBundles(), "KRTAssetBundleAssetLoader - OpenAssets: 1 OpenAssetBundles: 1");
    auto all = KRTAssetBundleAssetLoader::LoadAllAssetsFromBundle<Sprite>("art");
    EXPECT_EQ(all->AllAssets().size(), 2u);
    moon = nullptr;
    Pass(0.5f);
    EXPECT_EQ(openBundles(), "KRTAssetBundleAssetLoader - OpenAssets: 0 OpenAssetBundles: 1");
    all = nullptr;
    Pass(0.3f);
    EXPECT_EQ(openBundles(), none);
}

TEST_F(AssetsTest, ReportsAssetsMissingFromABundle) {
    QDZAssetBundleResource<Texture> resource;
    const QDZAssetBundleResourceDefinition mars{"art", "mars"}, lost{"lost", "sun"}, unset{"None", "sun"};
    EXPECT_TRUE(mars.IsSet());
    EXPECT_FALSE(unset.IsSet());
    expected_log::Expect("Unable to load asset (mars) from AssetBundle (art)");
    EXPECT_FALSE(resource.GetAsset(&mars));
    expected_log::Expect("Unable to load asset bundle from path: lost");
    expected_log::Expect("Unable to load asset (sun) from AssetBundle (lost)");
    EXPECT_FALSE(resource.GetAsset(&lost));
    EXPECT_FALSE(resource.IsLoaded());
    const QDZAssetBundleResourceDefinition sun{"art", "sun"};
    EXPECT_TRUE(resource.GetAsset(&sun));
    EXPECT_EQ(resource.GetAsset(nullptr), resource.GetAsset(&sun)) << "the loaded asset is kept";
}

}  // namespace

}  // namespace QDZ
