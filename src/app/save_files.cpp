#include "app/save_files.h"

#include "app/player_prefs.h"
#include "app/save_medium.h"
#include "foundation/logger.h"
#include "foundation/text_format.h"
#include "foundation/text_functions.h"
#include "platform/base/log_sink.h"
#include "platform/device/profile.h"
#include "platform/files/files.h"
#include "platform/files/preferences.h"

#include <algorithm>
#include <map>
#include <stdexcept>
#include <utility>

namespace KRT {

namespace {

std::string FileName(const std::string& argPath) {
    return argPath.substr(argPath.rfind('/') + 1);
}

void Report(const std::string& argType, std::string_view argDescription, const std::string& argPath,
            const FileResult& argResult) {
    const std::runtime_error failure(argResult.message);
    KRTPlayerPrefs::LogFailure(argType, text::Format(argDescription, argPath), &failure);
}

void ReportUnwritten(const std::string& argPath, const FileResult& argResult) {
    if (argResult.step == FileStep::Transfer) {
        Report("FileSaveWriteException", "PlayerPrefs was not able to write the encrypted serialized output.", argPath,
               argResult);
        return;
    }
    if (argResult.step == FileStep::Close) {
        Report("FileSaveFlushException", "Exception when closing save stream.", argPath, argResult);
        return;
    }
    switch (argResult.failure) {
        case FileFailure::AccessDenied:
            Report(KRTFileSaveLoad::ACCESS_FAILURE,
                   "Access to the save file path was denied. The save file path attempted to use was '{0}'", argPath,
                   argResult);
            break;
        case FileFailure::PermissionMissing:
            Report(KRTFileSaveLoad::PERMISSION_FAILURE,
                   "The user does not have the required permissions. The save file path attempted to use was '{0}'",
                   argPath, argResult);
            break;
        case FileFailure::DirectoryMissing:
            Report("FileSaveDirectoryNotFoundException",
                   "The given path at '{0}' was not valid. The directory could not be found.", argPath, argResult);
            break;
        default:
            Report("FileSaveException",
                   "KRTPlayerPrefs.SavePrefs: There was an error with the file path provided. (File Path: {0})",
                   argPath, argResult);
    }
}

// The save files that this program has read or written. Any other file at their path was unreadable, or its disk was
// mounted later. It is put aside instead of overwritten, because it may be readable later.
std::map<std::string, files::Identity>& KnownFiles() {
    static std::map<std::string, files::Identity> identities;
    return identities;
}

bool PutUnknownAside(const std::string& argPath) {
    if (!files::Exists(argPath)) return true;
    const auto known = KnownFiles().find(argPath);
    const files::Identity current = files::IdentityOf(argPath);
    // Disk and time may change for the same file: a disk may get a new number when it is mounted again, and some disks
    // change the time after writing.
    if (known != KnownFiles().end() && (current.disk == known->second.disk || current.time == known->second.time))
        return true;
    if (const FileResult moved = TheSaveMedium().PutAside(argPath, files::Aside::Unreadable); !moved) {
        ReportUnwritten(argPath, moved);
        return false;
    }
    KRTPlayerPrefs::LogFailure(KRTFileSaveLoad::PUT_ASIDE_FAILURE,
                               text::Format("A save that was not read was put aside. File was: {0}", argPath));
    return true;
}

bool SavePrefsToFile(const std::string& argSaveText, const std::string& argPath) {
    if (!PutUnknownAside(argPath)) return false;
    // Otherwise the next start would take an unknown file there for the previous save.
    PutUnknownAside(KRTFileSaveLoad::GetAlternateFilePath(argPath));
    const FileResult result = TheSaveMedium().Replace(argPath, argSaveText);
    if (!result) {
        ReportUnwritten(argPath, result);
        return false;
    }
    KnownFiles()[argPath] = files::IdentityOf(argPath);
    return true;
}

// True for the content of a save file after a power cut, if its data had not reached the disk yet.
bool IsOnlyZeros(std::string_view argText) {
    return argText.find_first_not_of('\0') == std::string_view::npos;
}

bool LoadPrefsFromFile(KRTPlayerPrefs& argStore, const std::string& argPath) {
    KnownFiles().erase(argPath);
    const files::Identity identity = files::IdentityOf(argPath);
    if (!files::Exists(argPath)) return false;
    argStore.DeleteAll();
    std::string cipherText;
    const FileResult result = TheSaveMedium().Read(argPath, cipherText);
    if (result && IsOnlyZeros(cipherText)) {
        log_sink::Write(LogLevel::Info, "This save never reached the disk: " + argPath);
        KnownFiles()[argPath] = identity;
        return false;
    }
    if (result.failure == FileFailure::FileMissing) return false;
    if (!result) {
        if (result.step != FileStep::Open) {
            Report("FileDecryptionException", "Exception thrown when decrypting file data. File was: {0}", argPath,
                   result);
        } else if (result.failure == FileFailure::DirectoryMissing) {
            Report("DirectoryInaccessible", "Directory could not be accessed or found. File was: [{0}]", argPath,
                   result);
        } else {
            Report("DirectoryException", "Unknown exception thrown when loading from directory. File was: [{0}]",
                   argPath, result);
        }
        return false;
    }
    try {
        if (argStore.DecryptAndDeserialize(cipherText)) {
            KnownFiles()[argPath] = identity;
            return true;
        }
        KRTPlayerPrefs::LogFailure(
            "FileDecryptionFail",
            text::Format("Failed to decrypt the data stored in the file. File was: {0}", argPath));
    } catch (const std::exception& failure) {
        KRTPlayerPrefs::LogFailure("FileDecryptionException",
                                   text::Format("Exception thrown when decrypting file data. File was: {0}", argPath),
                                   &failure);
    }
    return false;
}

bool IsReadable(const std::string& argSaveText, KRTPlayerPrefs& argStore) {
    try {
        return argStore.DecryptAndDeserialize(argSaveText, true);
    } catch (const std::exception&) {
        return false;
    }
}

// Writes preferences. If this fails, restores the old ones, so that they still match the files on the disk.
FileResult WritePreferences(std::vector<std::pair<std::string, std::string>> argPreferences) {
    Preferences& preferences = ThePreferences();
    for (auto& [key, value] : argPreferences) {
        std::string old = preferences.GetText(key);
        preferences.SetText(key, std::exchange(value, std::move(old)));
    }
    FileResult result = TheSaveMedium().FlushPreferences();
    if (!result) {
        for (auto& [key, old] : argPreferences) {
            if (old.empty()) {
                preferences.Delete(key);
            } else {
                preferences.SetText(key, std::move(old));
            }
        }
    }
    return result;
}

std::string AltAndroidPath() {
    return text::Format("/data/user/0/{0}/files/", TheDevice().package);
}

// Returns each save file followed by the other one of its pair, without duplicates.
std::vector<std::string> InPairs(const std::vector<std::string>& argPaths) {
    std::vector<std::string> pairs;
    for (const std::string& path : argPaths) {
        if (StringExtensions::Contains(pairs, path)) continue;
        pairs.push_back(path);
        pairs.push_back(KRTFileSaveLoad::GetAlternateFilePath(path));
    }
    return pairs;
}

// Ignores the path in the preferences: in a copied folder, it still points to the original folder.
std::vector<std::string> OwnFilePaths(const std::string& argDirectory) {
    return InPairs({KRTFileSaveLoad::GetFilePathA(argDirectory), KRTFileSaveLoad::GetFilePathA(files::DataDirectory()),
                    KRTFileSaveLoad::GetFilePathA(AltAndroidPath())});
}

}  // namespace

bool KRTSaveLoadChain::Save(const std::string& argSaveText) {
    if (AttemptSave(argSaveText)) return true;
    SaveFailed();
    return false;
}

bool KRTSaveLoadChain::Load(KRTPlayerPrefs& argStore) {
    if (AttemptLoad(argStore)) return true;
    LoadFailed();
    return false;
}

KRTFileSaveLoad::KRTFileSaveLoad(std::unique_ptr<KRTSaveLoadChain> argNext, std::string argDefaultDirectory,
                                 bool argUseFileAFirst)
    : KRTSaveLoadChain(std::move(argNext)),
      defaultDirectory(std::move(argDefaultDirectory)),
      useFileAFirst(argUseFileAFirst) {}

std::vector<std::string> KRTFileSaveLoad::GetPossibleFilePaths(const std::string& argDirectory,
                                                               bool argCheckFileAFirst) {
    const std::string_view preferred = argCheckFileAFirst ? FILENAME_A : FILENAME_B;
    std::vector<std::string> paths{files::Join(argDirectory, preferred),
                                   files::Join(files::DataDirectory(), preferred)};
    const std::string last = GetLastFileSavedPath();
    const std::string name = FileName(last);
    // Any other value in the preferences is not a path of a save, and is ignored.
    if (last != name && (name == FILENAME_A || name == FILENAME_B)) paths.push_back(last);
    paths.push_back(files::Join(AltAndroidPath(), preferred));
    return InPairs(paths);
}

std::string KRTFileSaveLoad::GetAlternateFilePath(const std::string& argPath) {
    const std::string name = FileName(argPath);
    return argPath.substr(0, argPath.size() - name.size()).append(name == FILENAME_A ? FILENAME_B : FILENAME_A);
}

std::string KRTFileSaveLoad::GetLastFileSavedPath() {
    return ThePreferences().GetText(LAST_SAVE_FILE_KEY);
}

std::string KRTFileSaveLoad::GetFilePathA(const std::string& argDirectory) {
    return files::Join(argDirectory, FILENAME_A);
}

std::string KRTFileSaveLoad::GetFilePathB(const std::string& argDirectory) {
    return files::Join(argDirectory, FILENAME_B);
}

std::string KRTFileSaveLoad::FindPutAside(const std::string& argDirectory, KRTPlayerPrefs& argStore) {
    std::string newest;
    for (const std::string& path : OwnFilePaths(argDirectory)) {
        for (const std::string& aside : files::ListPutAside(path, files::Aside::Unreadable)) {
            KRTPlayerPrefs found(argDirectory);
            std::string text;
            if (!TheSaveMedium().Read(aside, text) || !IsReadable(text, found)) continue;
            if (!newest.empty() && !found.IsNewerThan(argStore)) continue;
            argStore = std::move(found);
            newest = aside;
        }
    }
    return newest;
}

bool KRTFileSaveLoad::MoveBack(const std::string& argDirectory, const std::string& argAside) {
    const auto putAside = [](const std::string& argPath, bool argIsReadable) {
        const FileResult result =
            TheSaveMedium().PutAside(argPath, argIsReadable ? files::Aside::Replaced : files::Aside::Unreadable);
        if (!result) ReportUnwritten(argPath, result);
        return static_cast<bool>(result);
    };
    const std::vector<std::string> paths = OwnFilePaths(argDirectory);
    for (const std::string& path : paths) {
        if (files::Exists(path) && !putAside(path, KnownFiles().contains(path))) return false;
        KnownFiles().erase(path);
    }
    Preferences& preferences = ThePreferences();
    const std::string copy = preferences.GetText(KRTPlayerPrefsSaveLoad::PLAYER_PREFS_SAVE_KEY);
    if (!copy.empty()) {
        KRTPlayerPrefs store(argDirectory);
        const bool isReadable = IsReadable(copy, store);
        if (!TheSaveMedium().Replace(paths.front(), copy) || !putAside(paths.front(), isReadable)) return false;
        preferences.Delete(KRTPlayerPrefsSaveLoad::PLAYER_PREFS_SAVE_KEY);
        TheSaveMedium().FlushPreferences();
    }
    const std::string place = argAside.substr(0, argAside.rfind('.'));
    if (const FileResult result = files::Move(argAside, place); !result) {
        ReportUnwritten(place, result);
        return false;
    }
    KnownFiles()[place] = files::IdentityOf(place);
    preferences.SetText(LAST_SAVE_FILE_KEY, place);
    return true;
}

void KRTFileSaveLoad::DeleteAllFilesOnDisk(const std::string& argDirectory) {
    ThePreferences().Delete(LAST_SAVE_FILE_KEY);
    TheSaveMedium().Delete(GetFilePathA(argDirectory));
    TheSaveMedium().Delete(GetFilePathB(argDirectory));
}

FileResult KRTFileSaveLoad::DeleteAllFilesOnDiskInKnownDirectories(const std::string& argSaveDirectory) {
    FinishLastSave();  // otherwise another thread could write them again
    TheSaveMedium().FlushPreferences();
    FileResult all;
    for (const std::string& path : OwnFilePaths(argSaveDirectory)) {
        all = FileResult::FirstFailure({all, TheSaveMedium().Delete(path), files::DeletePutAside(path)});
    }
    return all;
}

bool KRTFileSaveLoad::DoPlayerPrefsFilesExist(const std::string& argDirectory, bool argSearchOtherLocations) {
    const std::vector<std::string> paths = argSearchOtherLocations
                                               ? GetPossibleFilePaths(argDirectory, true)
                                               : std::vector{GetFilePathA(argDirectory), GetFilePathB(argDirectory)};
    return std::ranges::any_of(paths, files::Exists);
}

bool KRTFileSaveLoad::AttemptLoad(KRTPlayerPrefs& argStore) {
    const std::vector<std::string> paths = GetPossibleFilePaths(defaultDirectory, useFileAFirst);
    const std::size_t own = GetFilePathA(defaultDirectory) == GetFilePathA(files::DataDirectory()) ? 2 : 4;
    std::string newest;
    for (std::size_t i = 0; i < paths.size() && (i < own || newest.empty()); ++i) {
        KRTPlayerPrefs found(defaultDirectory);
        if (!LoadPrefsFromFile(found, paths[i]) || (!newest.empty() && !found.IsNewerThan(argStore))) continue;
        argStore = std::move(found);
        newest = paths[i];
    }
    if (!newest.empty()) {
        // Makes the next save keep this file, whatever the preferences contained.
        if (GetLastFileSavedPath() != newest) ThePreferences().SetText(LAST_SAVE_FILE_KEY, newest);
        return true;
    }
    if (ThePreferences().Has(LAST_SAVE_FILE_KEY)) {
        KRTPlayerPrefs::LogFailure(
            "SavedFileNotFound",
            text::Format("File not found but expected. Expected location was: [{0}]", paths.front()));
    }
    return false;
}

bool KRTFileSaveLoad::AttemptSave(const std::string& argSaveText) {
    std::vector<std::string> written{AttemptSaveFile(argSaveText, defaultDirectory)};
    if (GetFilePathA(defaultDirectory) != GetFilePathA(files::DataDirectory())) {
        written.push_back(AttemptSaveFile(argSaveText, files::DataDirectory()));
    }
    std::erase(written, "");
    if (written.empty()) return false;
    ThePreferences().SetText(LAST_SAVE_FILE_KEY, written.front());
    ThePreferences().SetText(KRTPlayerPrefs::LAST_SAVE_METHOD_KEY, FILE_SAVE_METHOD_VALUE);
    if (const FileResult last = TheSaveMedium().BeginSync(written); !last) {
        Report("FilePlayerPrefsException", "Failed to save to file location in Engine Player Prefs", written.front(),
               last);
    }
    return true;  // the save is found by its number, even if the preferences were not written
}

bool KRTFileSaveLoad::FinishLastSave() {
    const FileResult result = TheSaveMedium().FinishSync();
    if (result) return true;
    const std::string refused = GetLastFileSavedPath();
    ReportUnwritten(refused, result);
    if (!refused.empty()) ThePreferences().SetText(LAST_SAVE_FILE_KEY, GetAlternateFilePath(refused));
    return false;
}

// Returns the path that was written, or an empty text.
std::string KRTFileSaveLoad::AttemptSaveFile(const std::string& argSaveText, const std::string& argDirectory) const {
    const std::string preferred = files::Join(argDirectory, useFileAFirst ? FILENAME_A : FILENAME_B);
    for (const std::string& path : {preferred, GetAlternateFilePath(preferred)}) {
        if (SavePrefsToFile(argSaveText, path)) return path;
    }
    return {};
}

void KRTPlayerPrefsSaveLoad::DeleteKnownPlayerDataFromPlayerPrefs() {
    ThePreferences().DeleteAll();
    const FileResult result = TheSaveMedium().FlushPreferences();
    if (!result) KRTLogger::LogException(std::runtime_error(result.message));
}

bool KRTPlayerPrefsSaveLoad::DoesPlayerPrefsSaveDataExist() {
    return !ThePreferences().GetText(PLAYER_PREFS_SAVE_KEY).empty();
}

bool KRTPlayerPrefsSaveLoad::AttemptLoad(KRTPlayerPrefs& argStore) {
    argStore.DeleteAll();
    const std::string cipherText = ThePreferences().GetText(PLAYER_PREFS_SAVE_KEY);
    if (cipherText.empty()) return false;
    constexpr const char* kType = "PlayerPrefsLoadException";
    constexpr const char* kDescription = "Unknown exception thrown when loading from PlayerPrefs";
    try {
        if (argStore.DecryptAndDeserialize(cipherText)) return true;
        KRTPlayerPrefs::LogFailure(kType, kDescription);
    } catch (const std::exception& failure) {
        KRTPlayerPrefs::LogFailure(kType, kDescription, &failure);
    }
    return false;
}

bool KRTPlayerPrefsSaveLoad::AttemptSave(const std::string& argSaveText) {
    const FileResult result = WritePreferences(
        {{PLAYER_PREFS_SAVE_KEY, argSaveText}, {KRTPlayerPrefs::LAST_SAVE_METHOD_KEY, PLAYER_PREFS_METHOD_VALUE}});
    if (!result) Report("PlayerPrefsSaveException", "Failed to save to the engine's preferences", "", result);
    return static_cast<bool>(result);
}

bool KRTSaveLoadFailed::AttemptLoad(KRTPlayerPrefs&) {
    if (ThePreferences().Has(KRTPlayerPrefsSaveLoad::PLAYER_PREFS_SAVE_KEY)) {
        KRTPlayerPrefs::LogFailure("FailedToLoadAll",
                                   "No file was loaded, and player prefs could not be loaded either.");
    }
    return true;
}

bool KRTSaveLoadFailed::AttemptSave(const std::string&) {
    KRTLogger::LogError("All attempts to save have failed!");
    return true;
}

}  // namespace KRT
