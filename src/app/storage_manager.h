#pragma once

#include "app/player_prefs.h"
#include "app/singleton.h"

#include <memory>
#include <string>

namespace KRT {

// Owns the one store of saved state. The application manager asks it for a writer, lets every manager write all of its
// keys, and has the result written; the directory is that of the first request.
class KRTStorageManager : public KRTStatelessManagerBehaviour<KRTStorageManager> {
public:
    void Initialize(const std::string& argDirectory);

    KRTIStorageWriter& GetAndResetStorageWriter(const std::string& argDirectory);  // emptied
    bool WriteStorageValues(const std::string& argDirectory);                      // with what no part has loaded
    KRTIStorageReader& GetAndReloadStorageReader(const std::string& argDirectory);
    bool TakeBackPutAside(const std::function<bool(KRTIStorageReader&)>& argHasFinishedGame) {
        return thePlayerPrefs->TakeBackPutAside(argHasFinishedGame);
    }

    // One part of the state that the last reader gave; what it throws goes on to the caller.
    void LoadPart(const std::function<void()>& argLoad) { thePlayerPrefs->LoadPart(argLoad); }

    // As the store stands.
    KRTIStorageWriter& GetStorageWriter(const std::string& argDirectory) { return Store(argDirectory); }
    KRTIStorageReader& GetStorageReader(const std::string& argDirectory) { return Store(argDirectory); }
    void ClearAndDeleteCurrPlayerPrefs();

private:
    KRTPlayerPrefs& Store(const std::string& argDirectory);

    std::unique_ptr<KRTPlayerPrefs> thePlayerPrefs;
};

}  // namespace KRT
