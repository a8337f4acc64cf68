#include "app/save_medium.h"

#include "platform/files/preferences.h"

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
    return files::Replace(argPath, argContent);
}

FileResult SaveMedium::PutAside(const std::string& argPath) {
    return files::PutAside(argPath);
}

FileResult SaveMedium::Delete(const std::string& argPath) {
    return files::Delete(argPath);
}

FileResult SaveMedium::FlushPreferences() {
    return ThePreferences().Flush();
}

SaveMedium& TheSaveMedium() {
    static SaveMedium device;
    return Chosen() ? *Chosen() : device;
}

void SetSaveMedium(SaveMedium* argMedium) {
    Chosen() = argMedium;
}

}  // namespace KRT
