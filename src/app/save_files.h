#pragma once

#include "platform/files/files.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace KRT {

class KRTPlayerPrefs;

// One way to save and load. Links are tried in turn until one succeeds; the last one always does.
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

// Two files written in turn: the one that a save leaves alone still holds the save before it. Where the program's
// directory is not the engine's own, both get a copy.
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

    // Where a save may lie: first the program's own places, then where the last save was written and the phone's fixed
    // place.
    static std::vector<std::string> GetPossibleFilePaths(const std::string& argDirectory, bool argCheckFileAFirst);
    static std::string GetAlternateFilePath(const std::string& argPath);
    static std::string GetLastFileSavedPath();  // empty where none is recorded
    static std::string GetFilePathA(const std::string& argDirectory);
    static std::string GetFilePathB(const std::string& argDirectory);

    // Waits until the disk has the last save. Where it refuses, the next save takes the same file again, and the other
    // one stays.
    static bool FinishLastSave();

    // The newest of the own saves that were put aside and can be read; its path, or nothing.
    static std::string FindPutAside(const std::string& argDirectory, KRTPlayerPrefs& argStore);
    // Gives it its old place. What lies in the way is put aside first, or its higher number could win. False where the
    // disk refuses.
    static bool TakeBack(const std::string& argDirectory, const std::string& argAside);

    static void DeleteAllFilesOnDisk(const std::string& argDirectory);
    // Also those in the engine's own directory and in the phone's fixed one, and all that were put aside there. Tells
    // of one that the disk keeps.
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

// A copy in the engine's preferences, for when no file can be written.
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

// The end of every chain: says that nothing worked, and the program goes on.
class KRTSaveLoadFailed : public KRTSaveLoadChain {
public:
    using KRTSaveLoadChain::KRTSaveLoadChain;

protected:
    bool AttemptLoad(KRTPlayerPrefs& argStore) override;
    bool AttemptSave(const std::string& argSaveText) override;
};

}  // namespace KRT
