#pragma once

#include "app/dictionary_storage.h"
#include "foundation/event.h"

#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace KRT {

class KRTSaveLoadChain;

// The saved state of the program. Writes it to the save files and reads it back.
class KRTPlayerPrefs : public KRTDictionaryStorage {
public:
    static constexpr const char* LAST_SAVE_METHOD_KEY = "KRT_LastSaveMethod";

    explicit KRTPlayerPrefs(std::string argDefaultDirectory) : defaultDirectory(std::move(argDefaultDirectory)) {}

    // Saves everything if anything has changed since the last save, or if the last save did not reach the disk. The new
    // state is written when this function returns, and reaches the disk later; until then, the previous save is kept.
    // Returns false if this save failed, or if the last one did not reach the disk.
    bool SavePrefs();
    // Replaces everything by the newest readable save. If there is none, the state becomes empty.
    void LoadPrefs();
    // Saves that could not be read were put aside. Restores the newest of them that can be read now, and returns true.
    // Does so only if there is no other state, if that state is an older one of the same player, or if it belongs to a
    // new player who has not finished a game yet.
    bool RestorePutAside(const std::function<bool(KRTIStorageReader&)>& argHasFinishedGame);

    // Triggered for every failure to save or load, with its type and a description.
    static KRTEvent<const std::string&, const std::string&> onSaveLoadFailure;
    static void LogFailure(const std::string& argType, const std::string& argDescription,
                           const std::exception* argFailure = nullptr);

    bool SetValue(std::string_view argKey, StoredValue argValue) override;
    void DeleteKey(std::string_view argFullKey) override;
    void DeleteAll() override;

    std::string Serialize() const;
    // Adds the records of a text. Incomplete records are reported and skipped. Throws std::invalid_argument if a value
    // does not match its type or a key exists already.
    void Deserialize(std::string_view argText);
    // Returns the encrypted text for the save files. Throws std::runtime_error if it can't be encrypted, and never
    // returns an empty text.
    std::string SerializeAndEncrypt() const;
    // With argIsTrial, decryption errors are not logged.
    bool DecryptAndDeserialize(std::string_view argCipherText, bool argIsTrial = false);

    // Every save has a higher number than the previous one. Saves of early versions have no number, and are neither
    // newer nor older than others.
    bool IsNewerThan(const KRTPlayerPrefs& argOther) const {
        return argOther.saveNumber > 0 && saveNumber > argOther.saveNumber;
    }

    // LoadPart loads one part of the state. KeepUnloadedValues copies all values that no part has loaded to the next
    // save: their part is missing in this version, or has thrown while loading.
    void LoadPart(const std::function<void()>& argLoad);
    void KeepUnloadedValues();

    const std::string& DefaultDirectory() const { return defaultDirectory; }

    static void DeleteAllFilesOnDisk(const std::string& argDirectory);
    // Deletes the save files and all preferences, but no other files of the directory.
    static void ClearAllPlayerPrefsSaveData(const std::string& argDirectory);
    static bool DoesPlayerPrefsDataExist(const std::string& argDirectory);

private:
    void ReplaceWith(KRTPlayerPrefs argLoaded);

    // Return the ways to save and to load, in the order in which they are tried.
    std::unique_ptr<KRTSaveLoadChain> GetSaveChain() const;
    std::unique_ptr<KRTSaveLoadChain> GetLoadChain() const;

    std::string defaultDirectory;
    OrderedMap<std::string, StoredValue> carried;
    std::int64_t saveNumber = 0;
    bool isSaveNumberKnown = false;
    bool dictionaryChanged = false;
};

}  // namespace KRT
