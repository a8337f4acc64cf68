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

// All persistent state of the program, and its way to the save files and back.
class KRTPlayerPrefs : public KRTDictionaryStorage {
public:
    static constexpr const char* LAST_SAVE_METHOD_KEY = "KRT_LastSaveMethod";

    explicit KRTPlayerPrefs(std::string argDefaultDirectory) : defaultDirectory(std::move(argDefaultDirectory)) {}

    // Writes everything unless nothing changed since the last save. When it returns, the new state outlives the
    // program, or the one before still does, which it tells by false. Until the disk has the new one, too, the one
    // before stays.
    bool SavePrefs();
    // Replaces everything by what the newest readable source holds; nothing where there is none.
    void LoadPrefs();
    // A save that could not be read for a while, and was put aside, may have become readable. The newest one comes back
    // where nothing else can be read, where it is the same player's and later, or where whoever has begun anew instead
    // hasn't finished a game; it stays where it is otherwise. Did one come back?
    bool TakeBackPutAside(const std::function<bool(KRTIStorageReader&)>& argHasFinishedGame);

    // Every failure of a save or load: its type and a description.
    static KRTEvent<const std::string&, const std::string&> onSaveLoadFailure;
    static void LogFailure(const std::string& argType, const std::string& argDescription,
                           const std::exception* argFailure = nullptr);

    bool SetValue(std::string_view argKey, StoredValue argValue) override;
    void DeleteKey(std::string_view argFullKey) override;
    void DeleteAll() override;

    std::string Serialize() const;
    // Adds the records. One that is cut is reported and skipped; a value that is none of its type or a key that is
    // there already throws.
    void Deserialize(std::string_view argText);
    // The enciphered form that the save files hold. Throws rather than give an empty text for a store that holds state.
    std::string SerializeAndEncrypt() const;
    bool DecryptAndDeserialize(std::string_view argCipherText, bool argIsTrial = false);  // whose failure is no news

    // Saves count up. One without a number, from an earlier version, is neither newer nor older than others.
    bool IsNewerThan(const KRTPlayerPrefs& argOther) const {
        return argOther.saveNumber > 0 && saveNumber > argOther.saveNumber;
    }

    // What no part has asked for while it loaded belongs to somebody who isn't there today, and all that a part asked
    // for before it threw is still to be loaded: both are carried into the next save.
    void LoadPart(const std::function<void()>& argLoad);
    void AddCarried();

    const std::string& DefaultDirectory() const { return defaultDirectory; }

    static void DeleteAllFilesOnDisk(const std::string& argDirectory);
    // The save files and every preference; other files of the directory stay.
    static void ClearAllPlayerPrefsSaveData(const std::string& argDirectory);
    static bool DoesPlayerPrefsDataExist(const std::string& argDirectory);

private:
    void Become(KRTPlayerPrefs argLoaded);

    // The ways to save, and to load, in the order in which they are tried.
    std::unique_ptr<KRTSaveLoadChain> GetSaveChain() const;
    std::unique_ptr<KRTSaveLoadChain> GetLoadChain() const;

    std::string defaultDirectory;
    OrderedMap<std::string, StoredValue> carried;
    std::int64_t saveNumber = 0;
    bool knowsLastSave = false;
    bool dictionaryChanged = false;
};

}  // namespace KRT
