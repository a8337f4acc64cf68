#pragma once

#include "platform/files/files.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace KRT {

class KRTPlayerPrefs;

// One way to save and load, as a link of a chain. Saving uses the first link that succeeds. Loading tries all links and
// uses the newest save. The last link always succeeds, and is only used if all others have failed.
class KRTSaveLoadChain {
public:
    explicit KRTSaveLoadChain(std::unique_ptr<KRTSaveLoadChain> argNext) : nextChain(std::move(argNext)) {}
    virtual ~KRTSaveLoadChain() = default;

    bool Save(const std::string& argSaveText);
    bool Load(KRTPlayerPrefs& argStore);
    KRTSaveLoadChain* NextChain() const { return nextChain.get(); }

protected:
    virtual void LoadFailed() {}
    virtual bool AttemptLoad(KRTPlayerPrefs& argStore) = 0;
    virtual bool AttemptSave(const std::string& argSaveText) = 0;
    virtual void SaveFailed() {}

private:
    std::unique_ptr<KRTSaveLoadChain> nextChain;
};

// Writes two files in turn, so that the other one still contains the previous save. If the program's directory is not
// the engine's data directory, the save is written to both directories.
class KRTFileSaveLoad : public KRTSaveLoadChain {
public:
    static constexpr std::string_view FILENAME_A = "KRTPlayerPrefsA.txt";
    static constexpr std::string_view FILENAME_B = "KRTPlayerPrefsB.txt";
    static constexpr const char* LAST_SAVE_FILE_KEY = "KRT_LastSaveFile";
    static constexpr const char* FILE_SAVE_METHOD_VALUE = "FileSave";

    static constexpr const char* PUT_ASIDE_FAILURE = "SavePutAside";
    static constexpr const char* ACCESS_FAILURE = "FileSaveUnauthorizedAccessException";
    static constexpr const char* PERMISSION_FAILURE = "FileSaveSecurityException";

    KRTFileSaveLoad(std::unique_ptr<KRTSaveLoadChain> argNext, std::string argDefaultDirectory, bool argUseFileAFirst);

    // Returns all paths where a save may be: in the program's own directories, then at the path of the last save and in
    // the app's fixed directory on a phone.
    static std::vector<std::string> GetPossibleFilePaths(const std::string& argDirectory, bool argCheckFileAFirst);
    static std::string GetAlternateFilePath(const std::string& argPath);
    static std::string GetLastFileSavedPath();  // empty if none is recorded
    static std::string GetFilePathA(const std::string& argDirectory);
    static std::string GetFilePathB(const std::string& argDirectory);

    // Waits until the last save has reached the disk. Returns false if this fails. The next save then writes the same
    // file again, and the other file is kept.
    static bool FinishLastSave();

    // Loads the newest readable save that was put aside into argStore, and returns its path, or an empty text if there
    // is none.
    static std::string FindPutAside(const std::string& argDirectory, KRTPlayerPrefs& argStore);
    // Moves a save that was put aside back to its old path. All other saves are put aside first, otherwise one with a
    // higher number would be loaded instead. Returns false if the disk reports an error.
    static bool MoveBack(const std::string& argDirectory, const std::string& argAside);

    static void DeleteAllFilesOnDisk(const std::string& argDirectory);
    // Also deletes the saves in the engine's data directory and in the app's fixed directory on a phone, and all saves
    // that were put aside there. Returns an error if one can't be deleted.
    static FileResult DeleteAllFilesOnDiskInKnownDirectories(const std::string& argSaveDirectory);
    static bool DoPlayerPrefsFilesExist(const std::string& argDirectory, bool argSearchOtherLocations);

protected:
    bool AttemptLoad(KRTPlayerPrefs& argStore) override;
    bool AttemptSave(const std::string& argSaveText) override;

private:
    std::string AttemptSaveFile(const std::string& argSaveText, const std::string& argDirectory) const;

    std::string defaultDirectory;
    bool useFileAFirst;
};

// Saves to the engine's preferences, for the case that no file can be written.
class KRTPlayerPrefsSaveLoad : public KRTSaveLoadChain {
public:
    static constexpr const char* PLAYER_PREFS_SAVE_KEY = "PlayerPrefsStorage";
    static constexpr const char* PLAYER_PREFS_METHOD_VALUE = "EnginePlayerPrefsSave";

    using KRTSaveLoadChain::KRTSaveLoadChain;

    static void DeleteKnownPlayerDataFromPlayerPrefs();
    static bool DoesPlayerPrefsSaveDataExist();

protected:
    bool AttemptLoad(KRTPlayerPrefs& argStore) override;
    bool AttemptSave(const std::string& argSaveText) override;
};

// The last link of every chain. Reports that nothing could be saved, or that a save in the preferences could not be
// loaded, and succeeds, so that the program continues.
class KRTSaveLoadFailed : public KRTSaveLoadChain {
public:
    using KRTSaveLoadChain::KRTSaveLoadChain;

protected:
    bool AttemptLoad(KRTPlayerPrefs& argStore) override;
    bool AttemptSave(const std::string& argSaveText) override;
};

}  // namespace KRT
