#include "app/player_prefs.h"

#include "app/app_session_info.h"
#include "app/save_files.h"
#include "app/save_text.h"
#include "foundation/encoding.h"
#include "foundation/logger.h"
#include "platform/base/log_sink.h"
#include "platform/files/digest.h"
#include "platform/files/preferences.h"
#include "platform/files/settings.h"

#include <stdexcept>
#include <utility>

namespace KRT {

namespace {

const Setting kCipherKey{"save.key"};
constexpr std::size_t kCipherKeyLength = 8;

// The key must never change, otherwise older saves can't be read. A key of the wrong length is adapted, so that saving
// still works.
std::string CipherKey() {
    std::string key = kCipherKey.Get();
    if (key.size() != kCipherKeyLength) {
        KRTLogger::LogError("The setting save.key must have 8 characters; it is cut or padded");
        key.resize(kCipherKeyLength, '0');
    }
    return key;
}

constexpr std::string_view kSaveNumberKey = "KRT_SaveNumber";
constexpr std::string_view kOwnKeyPrefix = "KRT_Save";
constexpr std::size_t kLengthOfOwnRecords = 200;  // upper limit

// Returns the first record of a save: the digest of all other records, which reveals damage.
std::string DigestRecord(std::string_view argRecords) {
    std::string record;
    save_text::AppendRecord(record, "KRT_SaveDigest", DigestOf(argRecords));
    return record.append(save_text::PARAMETERS_SEPERATOR);
}

// Returns the part of a damaged record that is logged: enough to recognise it without revealing the player's data.
std::string_view Beginning(std::string_view argRecord) {
    return argRecord.substr(0, 24);
}

}  // namespace

KRTEvent<const std::string&, const std::string&> KRTPlayerPrefs::onSaveLoadFailure;

void KRTPlayerPrefs::LogFailure(const std::string& argType, const std::string& argDescription,
                                const std::exception* argFailure) {
    if (argFailure) {
        KRTLogger::LogExceptionWithDetails(argType, argDescription, *argFailure);
    } else {
        KRTLogger::LogException(std::runtime_error(text::Format("{0}: {1} {2}", argType, argDescription, "")));
    }
    onSaveLoadFailure.Trigger(argType, argDescription);
}

bool KRTPlayerPrefs::SavePrefs() {
    const bool isLastSafe = KRTFileSaveLoad::FinishLastSave();
    if (!dictionaryChanged && isLastSafe) return true;
    if (!isSaveNumberKnown) {
        KRTPlayerPrefs last(defaultDirectory);
        last.LoadPrefs();
        saveNumber = last.saveNumber;
        isSaveNumberKnown = true;
    }
    ++saveNumber;
    if (dictionary.Count() == 0) DeleteAllFilesOnDisk(defaultDirectory);
    std::string saveText;
    try {
        saveText = SerializeAndEncrypt();
    } catch (const std::exception& failure) {
        LogFailure("SaveSerializationException", "Exception thrown when serializing data", &failure);
        return false;
    }
    const std::unique_ptr<KRTSaveLoadChain> chain = GetSaveChain();
    bool isSaved = false;
    for (KRTSaveLoadChain* link = chain.get(); link; link = link->NextChain()) {
        try {
            if (!link->Save(saveText)) continue;
            isSaved = link->NextChain() != nullptr;  // the last link only reports that nothing worked
            break;
        } catch (const std::exception& failure) {
            KRTLogger::LogErrorFormat("Failed to save data! Moving to next chain!\n{0}", failure.what());
        }
    }
    dictionaryChanged = false;
    return isSaved && isLastSafe;
}

void KRTPlayerPrefs::LoadPrefs() {
    const std::unique_ptr<KRTSaveLoadChain> chain = GetLoadChain();
    KRTPlayerPrefs newest(defaultDirectory);
    bool isLoaded = false;
    for (KRTSaveLoadChain* link = chain.get(); link; link = link->NextChain()) {
        if (isLoaded && !link->NextChain()) break;  // the last link is only for the case that nothing was loaded
        KRTPlayerPrefs found(defaultDirectory);
        try {
            if (!link->Load(found)) continue;
            if (!isLoaded || found.IsNewerThan(newest)) newest = std::move(found);
            isLoaded = true;
        } catch (const std::exception& failure) {
            KRTLogger::LogErrorFormat("Exception raised during loading process! Moving to next chain!\n{0}",
                                      failure.what());
        }
    }
    ReplaceWith(std::move(newest));
}

void KRTPlayerPrefs::ReplaceWith(KRTPlayerPrefs argLoaded) {
    DeleteAll();
    dictionary = std::move(argLoaded.dictionary);
    carried = dictionary;
    saveNumber = argLoaded.saveNumber;
    isSaveNumberKnown = true;
}

bool KRTPlayerPrefs::RestorePutAside(const std::function<bool(KRTIStorageReader&)>& argHasFinishedGame) {
    KRTPlayerPrefs found(defaultDirectory);
    const std::string path = KRTFileSaveLoad::FindPutAside(defaultDirectory, found);
    if (path.empty()) return false;
    const StoredValue* beginning = dictionary.Find(KRTAppSessionInfo::FRESH_INSTALL_TIME_KEY);
    const StoredValue* itsBeginning = found.dictionary.Find(KRTAppSessionInfo::FRESH_INSTALL_TIME_KEY);
    const bool isSamePlayer = beginning && itsBeginning && *beginning == *itsBeginning;
    const bool isNeeded = isSamePlayer ? found.IsNewerThan(*this) : !argHasFinishedGame(*this);
    if (dictionary.Count() > 0 && !isNeeded) {
        log_sink::Write(LogLevel::Info, "A save that was put aside can be read again, but is not needed: " + path);
        return false;
    }
    if (!KRTFileSaveLoad::MoveBack(defaultDirectory, path)) return false;
    log_sink::Write(LogLevel::Info, "A save that was put aside can be read again, and is restored: " + path);
    ReplaceWith(std::move(found));
    return true;
}

void KRTPlayerPrefs::LoadPart(const std::function<void()>& argLoad) {
    readKeys.clear();
    argLoad();
    for (const std::string& key : readKeys) carried.Remove(key);
}

void KRTPlayerPrefs::KeepUnloadedValues() {
    for (const auto& entry : carried) {
        if (dictionary.Add(entry.key, entry.value)) dictionaryChanged = true;
    }
}

// Begins with the file that the last save did not write.
std::unique_ptr<KRTSaveLoadChain> KRTPlayerPrefs::GetSaveChain() const {
    const std::string last = KRTFileSaveLoad::GetLastFileSavedPath();
    const bool useFileAFirst = last.empty() || last.ends_with(KRTFileSaveLoad::FILENAME_B);
    auto preferences = std::make_unique<KRTPlayerPrefsSaveLoad>(std::make_unique<KRTSaveLoadFailed>(nullptr));
    return std::make_unique<KRTFileSaveLoad>(std::move(preferences), defaultDirectory, useFileAFirst);
}

// Begins with the file, or the preferences, to which the last save was written.
std::unique_ptr<KRTSaveLoadChain> KRTPlayerPrefs::GetLoadChain() const {
    const std::string last = KRTFileSaveLoad::GetLastFileSavedPath();
    const bool useFileAFirst = last.empty() || last.ends_with(KRTFileSaveLoad::FILENAME_A);
    auto end = std::make_unique<KRTSaveLoadFailed>(nullptr);
    if (ThePreferences().GetText(LAST_SAVE_METHOD_KEY) == KRTPlayerPrefsSaveLoad::PLAYER_PREFS_METHOD_VALUE) {
        auto saveFiles = std::make_unique<KRTFileSaveLoad>(std::move(end), defaultDirectory, useFileAFirst);
        return std::make_unique<KRTPlayerPrefsSaveLoad>(std::move(saveFiles));
    }
    auto preferences = std::make_unique<KRTPlayerPrefsSaveLoad>(std::move(end));
    return std::make_unique<KRTFileSaveLoad>(std::move(preferences), defaultDirectory, useFileAFirst);
}

bool KRTPlayerPrefs::SetValue(std::string_view argKey, StoredValue argValue) {
    if (!KRTDictionaryStorage::SetValue(argKey, std::move(argValue))) return false;
    dictionaryChanged = true;
    return true;
}

void KRTPlayerPrefs::DeleteKey(std::string_view argFullKey) {
    if (dictionary.Contains(argFullKey)) dictionaryChanged = true;
    KRTDictionaryStorage::DeleteKey(argFullKey);
}

void KRTPlayerPrefs::DeleteAll() {
    if (dictionary.Count() > 0) dictionaryChanged = true;
    KRTDictionaryStorage::DeleteAll();
}

std::string KRTPlayerPrefs::Serialize() const {
    // Allocates the memory once. Growing the text step by step would take longer than writing it.
    constexpr std::size_t kLongestNumberAndMarks = 48;
    std::size_t room = 0;
    for (const auto& entry : dictionary) {
        const auto* text = std::get_if<std::string>(&entry.value);
        room += entry.key.size() + (text ? text->size() : 0) + kLongestNumberAndMarks;
    }
    std::string out;
    out.reserve(room);
    for (const auto& entry : dictionary) {
        if (std::holds_alternative<std::monostate>(entry.value)) continue;
        if (!out.empty()) out += save_text::PARAMETERS_SEPERATOR;
        save_text::AppendRecord(out, entry.key, entry.value);
    }
    return out;
}

void KRTPlayerPrefs::Deserialize(std::string_view argText) {
    std::string lastKey;
    int index = 0;
    for (const std::string_view record : save_text::SafeSplit(argText, save_text::PARAMETERS_SEPERATOR, true)) {
        const auto fields = save_text::SafeSplit(record, save_text::KEY_VALUE_SEPERATOR, false);
        if (fields.size() == 3) {
            std::string key = save_text::DeEscapeNonSeperators(fields[0]);
            StoredValue value = save_text::GetTypeValue(fields[2], save_text::DeEscapeNonSeperators(fields[1]));
            if (!dictionary.Add(key, std::move(value))) throw std::invalid_argument("A saved key occurs twice: " + key);
            lastKey = std::move(key);
        } else {
            LogFailure(
                "DeserializeFail",
                text::Format("PlayerPrefs::Deserialize() parameterContent has {0} elements | String: {1} | Index: "
                             "{2} | LastKey: {3}",
                             fields.size(), Beginning(record), index, lastKey));
        }
        ++index;
    }
}

std::string KRTPlayerPrefs::SerializeAndEncrypt() const {
    std::string records;
    save_text::AppendRecord(records, kSaveNumberKey, saveNumber);
    if (const std::string state = Serialize(); !state.empty()) {
        records.append(save_text::PARAMETERS_SEPERATOR).append(state);
    }
    std::string cipherText = KRTUtil::DESEncryptToBase64(DigestRecord(records) + records, CipherKey());
    if (cipherText.empty()) throw std::runtime_error("The save text can't be encrypted");
    return cipherText;
}

bool KRTPlayerPrefs::DecryptAndDeserialize(std::string_view argCipherText, bool argIsTrial) {
    const std::optional<std::string> clearText = KRTUtil::DESDecryptFromBase64(argCipherText, CipherKey(), argIsTrial);
    if (!clearText || clearText->empty()) return false;
    std::string_view records = *clearText;
    const std::size_t length = DigestRecord({}).size();
    if (records.size() > length && records.substr(0, length) == DigestRecord(records.substr(length))) {
        records.remove_prefix(length);
    } else if (records.substr(0, kLengthOfOwnRecords).find(kOwnKeyPrefix) != std::string_view::npos) {
        return false;  // damaged; only saves of earlier versions have no digest at all
    }
    Deserialize(records);
    if (const StoredValue* number = dictionary.Find(kSaveNumberKey)) {
        if (const auto* typed = std::get_if<std::int64_t>(number)) saveNumber = *typed;
        dictionary.Remove(kSaveNumberKey);
    }
    return true;
}

void KRTPlayerPrefs::DeleteAllFilesOnDisk(const std::string& argDirectory) {
    KRTFileSaveLoad::DeleteAllFilesOnDisk(argDirectory);
}

void KRTPlayerPrefs::ClearAllPlayerPrefsSaveData(const std::string& argDirectory) {
    DeleteAllFilesOnDisk(argDirectory);
    KRTPlayerPrefsSaveLoad::DeleteKnownPlayerDataFromPlayerPrefs();
}

bool KRTPlayerPrefs::DoesPlayerPrefsDataExist(const std::string& argDirectory) {
    return KRTFileSaveLoad::DoPlayerPrefsFilesExist(argDirectory, true) ||
           KRTPlayerPrefsSaveLoad::DoesPlayerPrefsSaveDataExist();
}

}  // namespace KRT
