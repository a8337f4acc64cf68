#pragma once

#include "app/storage.h"
#include "foundation/event.h"

#include <memory>
#include <set>
#include <string>
#include <vector>

namespace KRT {

// Caches images from the web as files in its own folder. The last part of the address is the file name. Complete
// downloads are listed in the saved data; other files are incomplete and are downloaded again.
class KRTWebImageCache final : public Tracked, public KRTISaveable {
public:
    static constexpr const char* PREFS_CACHE_COMPLETED_DOWNLOADS = "WEB_IMAGE_COMPLETED_DOWNLOADS";
    static constexpr char COMPLETED_DOWNLOAD_SEPARATOR = '\x02';

    explicit KRTWebImageCache(std::string argCacheFilepath);

    void CacheImage(const std::string& argUrl);
    bool IsImageCached(const std::string& argUrl) const;
    std::string GetFilepathForUrl(const std::string& argUrl) const;  // empty if argUrl contains no valid file name

    // Calls argCallback when all downloads have ended, successfully or not, or at once if there are none.
    void WaitForAllDownloadsToComplete(const Action& argCallback);

    void DeleteImage(const std::string& argUrl);  // for invalid images; CacheImage then downloads it again
    void DeleteUnusedImages();                    // that CacheImage has not requested since the start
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
