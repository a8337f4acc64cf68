#include "app/storage_manager.h"

namespace KRT {

void KRTStorageManager::Initialize(const std::string& argDirectory) {
    if (!thePlayerPrefs) thePlayerPrefs = std::make_unique<KRTPlayerPrefs>(argDirectory);
}

KRTIStorageWriter& KRTStorageManager::GetAndResetStorageWriter(const std::string& argDirectory) {
    Store(argDirectory).DeleteAll();
    return *thePlayerPrefs;
}

bool KRTStorageManager::WriteStorageValues(const std::string& argDirectory) {
    Store(argDirectory).KeepUnloadedValues();
    return thePlayerPrefs->SavePrefs();
}

KRTIStorageReader& KRTStorageManager::GetAndReloadStorageReader(const std::string& argDirectory) {
    Store(argDirectory).LoadPrefs();
    return *thePlayerPrefs;
}

void KRTStorageManager::ClearAndDeleteCurrPlayerPrefs() {
    if (thePlayerPrefs) thePlayerPrefs->DeleteAll();
    thePlayerPrefs.reset();
}

KRTPlayerPrefs& KRTStorageManager::Store(const std::string& argDirectory) {
    Initialize(argDirectory);
    return *thePlayerPrefs;
}

}  // namespace KRT
