#pragma once

#include "platform/files/files.h"

#include <future>
#include <string>
#include <string_view>
#include <vector>

namespace KRT {

// The steps of saving and loading that can fail on a device. Tests replace this class to let single steps fail.
class SaveMedium {
public:
    virtual ~SaveMedium() = default;
    virtual FileResult Read(const std::string& argPath, std::string& argContent);
    // The new content can be read at once, but is only safe on the disk after FinishSync.
    virtual FileResult Replace(const std::string& argPath, std::string_view argContent);
    virtual FileResult PutAside(const std::string& argPath, files::Aside argWhy);
    virtual FileResult Delete(const std::string& argPath);
    virtual FileResult FlushPreferences();

    // Syncs the files on another thread and then writes the preferences, which refer to the files. Returns the error of
    // the previous write of the preferences, if that has ended.
    virtual FileResult BeginSync(std::vector<std::string> argPaths);
    virtual FileResult FinishSync();

private:
    std::future<FileResult> syncing;
};

SaveMedium& TheSaveMedium();
void SetSaveMedium(SaveMedium* argMedium);  // null restores the default

}  // namespace KRT
