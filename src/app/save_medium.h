#pragma once

#include "platform/files/files.h"

#include <string>
#include <string_view>

namespace KRT {

// The steps of saving and loading that a device may refuse. A test puts its own here to make single ones fail.
class SaveMedium {
public:
    virtual ~SaveMedium() = default;
    virtual FileResult Read(const std::string& argPath, std::string& argContent);
    virtual FileResult Replace(const std::string& argPath, std::string_view argContent);
    virtual FileResult PutAside(const std::string& argPath);
    virtual FileResult Delete(const std::string& argPath);
    virtual FileResult FlushPreferences();
};

SaveMedium& TheSaveMedium();
void SetSaveMedium(SaveMedium* argMedium);  // null gives the device's own back

}  // namespace KRT
