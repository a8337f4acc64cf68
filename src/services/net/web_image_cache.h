#pragma once

#include "app/storage.h"
#include "foundation/event.h"

#include <memory>
#include <set>
#include <string>
#include <vector>

namespace KRT {

// Keeps pictures from the web as files in a folder of its own, named as their addresses end, so that they are there at
// once the next time. What came whole is remembered in the save; a file that isn't is a remnant and comes anew.
class KRTWebImageCache final : public Tracked, public KRTISaveable {
public:
    static constexpr const char* PREFS_CACHE_COMPLETED_DOWNLOADS = "WEB_IMAGE_COMPLETED_DOWNLOADS";
    static constexpr char COMPLETED_DOWNLOAD_SEPARATOR = '\x02';

    explicit KRTWebImageCache(std::string argCacheFilepath);

    void CacheImage(const std::string& argUrl);
    bool IsImageCached(const std::string& argUrl) const;
    std::string GetFilepathForUrl(const std::string& argUrl) const;  // empty for an address that names no file

    // At once where none is on its way, else when the last one has ended, well or not.
    void WaitForAllDownloadsToComplete(const Action& argCallback);

    void DeleteImage(const std::string& argUrl);  // one that turned out to be none; it comes anew when asked for again
    void DeleteUnusedImages();                    // that nobody has asked for since the start
    void DeleteAll();
    std::vector<std::string> GetAllLocalImageFilepaths() const;

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;

private:
    void HandleDownloaded(const std::string& argName, bool argIsSuccess);

    std::string cacheFilepath;
    std::set<std::string> completedDownloads;
    std::set<std::string> imagesCachedThisSession;
    std::set<std::string> imagesDownloading;
    std::unique_ptr<KRTEvent<>> onAllDownloadsCompleted = std::make_unique<KRTEvent<>>();
};

}  // namespace KRT
