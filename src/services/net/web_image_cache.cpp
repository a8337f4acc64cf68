#include "services/net/web_image_cache.h"

#include "platform/base/plain_text.h"
#include "platform/files/files.h"
#include "services/net/networking_manager.h"

#include <string_view>
#include <utility>

namespace KRT {

namespace {

constexpr std::size_t kMaxNameLength = 200;

// Returns the last part of argUrl, or an empty text if it is not a safe file name. Since addresses come from outside, a
// name must not lead out of the folder or contain the separator of the saved list.
std::string NameOf(const std::string& argUrl) {
    const std::string name = argUrl.substr(argUrl.rfind('/') + 1);
    constexpr std::string_view kRefused("\0\x02", 2);
    const bool isSafe = name != "." && name != ".." && name.size() <= kMaxNameLength &&
                        name.find_first_of(kRefused) == std::string::npos;
    return isSafe ? name : "";
}

}  // namespace

KRTWebImageCache::KRTWebImageCache(std::string argCacheFilepath) : cacheFilepath(std::move(argCacheFilepath)) {
    files::MakeDirectory(cacheFilepath);
}

std::string KRTWebImageCache::GetFilepathForUrl(const std::string& argUrl) const {
    const std::string name = NameOf(argUrl);
    return name.empty() ? "" : files::Join(cacheFilepath, name);
}

void KRTWebImageCache::CacheImage(const std::string& argUrl) {
    const std::string name = NameOf(argUrl), path = GetFilepathForUrl(argUrl);
    if (name.empty()) return;
    imagesCachedThisSession.insert(name);
    if (imagesDownloading.contains(name) || IsImageCached(argUrl)) return;
    files::Delete(path);
    completedDownloads.erase(name);
    imagesDownloading.insert(name);
    KRTNetworkingManager::DownloadImageUrlToFile(
        argUrl, path, {this, [this, name](bool argIsSuccess) { HandleDownloaded(name, argIsSuccess); }});
}

void KRTWebImageCache::HandleDownloaded(const std::string& argName, bool argIsSuccess) {
    const bool isWanted = imagesDownloading.erase(argName) > 0;
    if (isWanted && argIsSuccess) {
        completedDownloads.insert(argName);
    } else {
        files::Delete(files::Join(cacheFilepath, argName));
    }
    if (!imagesDownloading.empty()) return;
    std::exchange(onAllDownloadsCompleted, std::make_unique<KRTEvent<>>())->Trigger();
}

bool KRTWebImageCache::IsImageCached(const std::string& argUrl) const {
    const std::string name = NameOf(argUrl);
    return !imagesDownloading.contains(name) && completedDownloads.contains(name) &&
           files::Exists(GetFilepathForUrl(argUrl));
}

void KRTWebImageCache::WaitForAllDownloadsToComplete(const Action& argCallback) {
    if (imagesDownloading.empty()) return argCallback();
    if (argCallback) onAllDownloadsCompleted->Resubscribe(argCallback);
}

void KRTWebImageCache::DeleteImage(const std::string& argUrl) {
    if (completedDownloads.erase(NameOf(argUrl)) > 0) files::Delete(GetFilepathForUrl(argUrl));
}

void KRTWebImageCache::DeleteUnusedImages() {
    for (const std::string& name : files::List(cacheFilepath)) {
        if (imagesCachedThisSession.contains(name)) continue;
        files::Delete(files::Join(cacheFilepath, name));
        completedDownloads.erase(name);
    }
}

void KRTWebImageCache::DeleteAll() {
    for (const std::string& path : GetAllLocalImageFilepaths()) files::Delete(path);
    completedDownloads.clear();
    imagesDownloading.clear();  // the files of pending downloads are deleted when they arrive
}

std::vector<std::string> KRTWebImageCache::GetAllLocalImageFilepaths() const {
    std::vector<std::string> paths = files::List(cacheFilepath);
    for (std::string& name : paths) name = files::Join(cacheFilepath, name);
    return paths;
}

void KRTWebImageCache::SaveMyData(KRTIStorageWriter& argWriter) {
    std::string text;
    for (const std::string& name : completedDownloads) text += name + COMPLETED_DOWNLOAD_SEPARATOR;
    argWriter.SetString(PREFS_CACHE_COMPLETED_DOWNLOADS, text);
}

void KRTWebImageCache::LoadMyData(KRTIStorageReader& argReader) {
    completedDownloads.clear();
    const std::string text = argReader.GetString(PREFS_CACHE_COMPLETED_DOWNLOADS, "");
    for (const std::string_view name : plain_text::Split(text, std::string(1, COMPLETED_DOWNLOAD_SEPARATOR))) {
        if (!name.empty()) completedDownloads.emplace(name);
    }
}

}  // namespace KRT
