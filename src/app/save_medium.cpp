#include "app/save_medium.h"

#include "platform/files/preferences.h"

#include <memory>
#include <utility>

namespace KRT {

namespace {

SaveMedium*& Chosen() {
    static SaveMedium* medium = nullptr;
    return medium;
}

}  // namespace

FileResult SaveMedium::Read(const std::string& argPath, std::string& argContent) {
    return files::Read(argPath, argContent);
}

FileResult SaveMedium::Replace(const std::string& argPath, std::string_view argContent) {
    return FileResult::FirstFailure({files::MakeParentDirectory(argPath), files::ReplaceUnsynced(argPath, argContent)});
}

FileResult SaveMedium::PutAside(const std::string& argPath, files::Aside argWhy) {
    return files::PutAside(argPath, argWhy);
}

FileResult SaveMedium::Delete(const std::string& argPath) {
    return files::Delete(argPath);
}

FileResult SaveMedium::FlushPreferences() {
    return ThePreferences().Flush();
}

FileResult SaveMedium::BeginSync(std::vector<std::string> argPaths) {
    const auto sync = std::make_shared<std::packaged_task<FileResult()>>([paths = std::move(argPaths)] {
        FileResult result;
        for (const std::string& path : paths) {
            if (const FileResult one = files::Sync(path); !one) result = one;
        }
        return result;
    });
    syncing = sync->get_future();
    return ThePreferences().FlushAsync([sync] { (*sync)(); });
}

FileResult SaveMedium::FinishSync() {
    return syncing.valid() ? syncing.get() : FileResult();
}

SaveMedium& TheSaveMedium() {
    static SaveMedium device;
    return Chosen() ? *Chosen() : device;
}

void SetSaveMedium(SaveMedium* argMedium) {
    Chosen() = argMedium;
}

}  // namespace KRT
