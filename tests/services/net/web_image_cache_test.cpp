#include "services/net/web_image_cache.h"

#include "app/dictionary_storage.h"
#include "platform/files/files.h"
#include "platform/net/http.h"
#include "platform/net/http_server.h"
#include "support/scratch_folder.h"
#include "support/wait_until.h"

#include <gtest/gtest.h>

#include <atomic>

namespace KRT {
namespace {

class WebImageCacheTest : public testing::Test {
protected:
    ~WebImageCacheTest() override { http::Stop(); }

    void Cache(KRTWebImageCache& argCache, const std::vector<std::string>& argNames) {
        for (const std::string& name : argNames) argCache.CacheImage(server.Address() + "/" + name);
        bool isComplete = false;
        argCache.WaitForAllDownloadsToComplete([&] { isComplete = true; });
        EXPECT_TRUE(WaitUntil([&] { return isComplete; }));
    }
    std::vector<std::string> Files() const { return files::List(folder / "images"); }

    ScratchFolder folder;
    std::atomic<int> asked = 0;
    HttpServer server{[this](const HttpServerRequest& argRequest) {
        ++asked;
        return HttpServerResponse{.code = argRequest.path == "/gone.png" ? 404 : 200, .body = "picture"};
    }};
};

TEST_F(WebImageCacheTest, KeepsCompletedDownloadsAfterARestart) {
    KRTDictionaryStorage storage;
    {
        KRTWebImageCache cache(folder / "images");
        Cache(cache, {"a.png", "a.png", "b.png", "gone.png"});
        EXPECT_EQ(asked, 3);
        EXPECT_EQ(Files(), (std::vector<std::string>{"a.png", "b.png"}));
        cache.SaveMyData(storage);
    }
    EXPECT_EQ(storage.GetString(KRTWebImageCache::PREFS_CACHE_COMPLETED_DOWNLOADS, ""),
              "a.png\x02"
              "b.png\x02");
    files::Replace(folder / "images/half.png", "pict");  // the program ended during the download
    KRTWebImageCache next(folder / "images");
    next.LoadMyData(storage);
    EXPECT_TRUE(next.IsImageCached("https://elsewhere/a.png"));
    EXPECT_FALSE(next.IsImageCached("half.png"));
    Cache(next, {"a.png", "half.png"});
    EXPECT_EQ(asked, 4);
    std::string content;
    files::Read(next.GetFilepathForUrl("half.png"), content);
    EXPECT_EQ(content, "picture");

    next.DeleteUnusedImages();
    EXPECT_EQ(Files(), (std::vector<std::string>{"a.png", "half.png"}));
    EXPECT_FALSE(next.IsImageCached("b.png"));
}

TEST_F(WebImageCacheTest, DiscardsDownloadsThatEndAfterADeletion) {
    KRTWebImageCache cache(folder / "images");
    cache.CacheImage(server.Address() + "/a.png");
    bool hasCome = false;
    cache.WaitForAllDownloadsToComplete([&] { hasCome = true; });
    cache.DeleteAll();
    EXPECT_TRUE(WaitUntil([&] { return hasCome; }));
    EXPECT_EQ(Files(), std::vector<std::string>());
}

TEST_F(WebImageCacheTest, RejectsNamesThatLeadOutOfItsFolder) {
    KRTWebImageCache cache(folder / "images");
    for (const std::string& name : {std::string(), std::string("."), std::string(".."), std::string("a\0b", 3),
                                    std::string("a\x02"), std::string(300, 'a')}) {
        cache.CacheImage(server.Address() + "/" + name);
        EXPECT_EQ(cache.GetFilepathForUrl("/" + name), "") << name;
    }
    Cache(cache, {});
    EXPECT_EQ(asked, 0);
}

}  // namespace
}  // namespace KRT
