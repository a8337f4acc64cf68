#pragma once

#include "app/player_prefs.h"
#include "app/singleton.h"

#include <memory>
#include <string>

namespace KRT {

// Owns the saved state. To save, the application manager requests an empty writer, lets every manager write all its
// keys, and calls WriteStorageValues. The directory of the first call is used until ClearAndDeleteCurrPlayerPrefs is
// called.
class KRTStorageManager : public KRTStatelessManagerBehaviour<KRTStorageManager> {
public:
    void Initialize(const std::string& argDirectory);

    KRTIStorageWriter& GetAndResetStorageWriter(const std::string& argDirectory);  // starts empty
    bool WriteStorageValues(const std::string& argDirectory);  // includes values that no part has loaded
    KRTIStorageReader& GetAndReloadStorageReader(const std::string& argDirectory);
    bool RestorePutAside(const std::function<bool(KRTIStorageReader&)>& argHasFinishedGame) {
        return thePlayerPrefs->RestorePutAside(argHasFinishedGame);
    }

    // Loads one part of the state from the last reader. Exceptions of argLoad are passed on.
    void LoadPart(const std::function<void()>& argLoad) { thePlayerPrefs->LoadPart(argLoad); }

    // These return the current state, without clearing or reloading it.
    KRTIStorageWriter& GetStorageWriter(const std::string& argDirectory) { return Store(argDirectory); }
    KRTIStorageReader& GetStorageReader(const std::string& argDirectory) { return Store(argDirectory); }
    void ClearAndDeleteCurrPlayerPrefs();

private:
    KRTPlayerPrefs& Store(const std::string& argDirectory);

    std::unique_ptr<KRTPlayerPrefs> thePlayerPrefs;
};

}  // namespace KRT
