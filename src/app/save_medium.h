#pragma once

#include "platform/files/files.h"

#include <future>
#include <string>
#include <string_view>
#include <vector>

namespace KRT {

// The steps of saving and loading that a device may refuse. A test puts its own here to make single ones fail.
class SaveMedium {
public:
    virtual ~SaveMedium() = default;
    virtual FileResult Read(const std::string& argPath, std::string& argContent);
    // The new content is there at once; the disk has it when FinishSync has returned.
    virtual FileResult Replace(const std::string& argPath, std::string_view argContent);
    virtual FileResult PutAside(const std::string& argPath, files::Aside argWhy);
    virtual FileResult Delete(const std::string& argPath);
    virtual FileResult FlushPreferences();

    // The disk's own time passes on another thread: it has the files before the preferences tell of them. Answers how
    // the last preferences went.
    virtual FileResult BeginSync(std::vector<std::string> argPaths);
    virtual FileResult FinishSync();

private:
    std::future<FileResult> syncing;
};

SaveMedium& TheSaveMedium();
void SetSaveMedium(SaveMedium* argMedium);  // null gives the device's own back

}  // namespace KRT
