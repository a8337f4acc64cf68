#include "app/app_session_info.h"
#include "app/player_prefs.h"
#include "app/save_files.h"
#include "app/save_medium.h"

#include "platform/base/random.h"
#include "platform/files/files.h"
#include "platform/files/preferences.h"
#include "platform/files/settings.h"
#include "support/expected_log.h"
#include "support/scratch_folder.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace KRT {

namespace {

constexpr const char* kKey = "n";

// Returns the given failures instead of accessing the disk.
struct Refusing : SaveMedium {
    FileResult Read(const std::string& argPath, std::string& argContent) override {
        return read ? *read : SaveMedium::Read(argPath, argContent);
    }
    FileResult Replace(const std::string& argPath, std::string_view argContent) override {
        const bool isRefused = replace && argPath.find(only) != std::string::npos;
        return isRefused ? *replace : SaveMedium::Replace(argPath, argContent);
    }
    FileResult FlushPreferences() override { return flush ? *flush : SaveMedium::FlushPreferences(); }
    FileResult BeginSync(std::vector<std::string> argPaths) override {
        return flush ? *flush : SaveMedium::BeginSync(std::move(argPaths));
    }
    FileResult FinishSync() override {
        const FileResult result = SaveMedium::FinishSync();
        return sync ? *std::exchange(sync, {}) : result;
    }

    std::optional<FileResult> read, replace, flush, sync;
    std::string only;
};

struct SaveTest : testing::Test {
    SaveTest() {
        TheSettings().Set("save.key", "ABCDEFGH");
        files::SetDataDirectory(folder.Path());
        ResetPreferences();
        SetSaveMedium(&medium);
        KRTPlayerPrefs::onSaveLoadFailure +=
            [this](const std::string& argType, const std::string&) { reports.push_back(argType); };
    }
    ~SaveTest() override {
        KRTPlayerPrefs::onSaveLoadFailure.ClearAll();
        SetSaveMedium(nullptr);
    }
    void Save(int argState) { Save(argState, folder.Path()); }
    void Save(int argState, const std::string& argDirectory) {
        KRTPlayerPrefs store(argDirectory);
        store.SetInt(kKey, argState);
        store.SavePrefs();
    }
    // Loads the state as the next start of the program does.
    int Load() { return Load(folder.Path()); }
    int Load(const std::string& argDirectory) {
        ResetPreferences();
        KRTPlayerPrefs store(argDirectory);
        store.LoadPrefs();
        return store.GetInt(kKey, 0);
    }
    std::string LastFile() const {
        const std::string path = KRTFileSaveLoad::GetLastFileSavedPath();
        return path.substr(path.rfind('/') + 1);
    }
    void CopyTo(const ScratchFolder& argFolder) {
        ThePreferences().Flush();
        for (const std::string& name : files::List(folder.Path())) {
            std::string content;
            files::Read(folder / name, content);
            files::Replace(argFolder / name, content);
        }
    }
    void Damage(const std::string& argPath) { files::Replace(argPath, "odd"); }

    ScratchFolder folder;
    const std::string fileA = folder / "KRTPlayerPrefsA.txt";
    const std::string fileB = folder / "KRTPlayerPrefsB.txt";
    Refusing medium;
    std::vector<std::string> reports;
};

TEST_F(SaveTest, WritesTwoFilesInTurnAndLoadsTheNewest) {
    EXPECT_EQ(Load(), 0);
    for (const int state : {1, 2, 3, 4}) {
        Save(state);
        EXPECT_EQ(LastFile(), state % 2 ? "KRTPlayerPrefsA.txt" : "KRTPlayerPrefsB.txt");
        EXPECT_EQ(Load(), state);
    }
    expected_log::Expect("FileDecryptionFail");
    expected_log::Expect("Ciphertext : odd");
    Damage(fileB);
    EXPECT_EQ(Load(), 3);
    EXPECT_EQ(reports, std::vector<std::string>{"FileDecryptionFail"});
}

TEST_F(SaveTest, SkipsASaveWithoutChanges) {
    KRTPlayerPrefs store(folder.Path());
    store.SetInt(kKey, 1);
    store.SavePrefs();
    store.SavePrefs();
    EXPECT_EQ(LastFile(), "KRTPlayerPrefsA.txt");
    store.DeleteAll();
    store.SetInt(kKey, 1);
    store.SavePrefs();
    EXPECT_EQ(LastFile(), "KRTPlayerPrefsB.txt");
}

TEST_F(SaveTest, KeepsACopyInTheEnginesDataDirectory) {
    const ScratchFolder app;
    Save(1, app.Path());
    EXPECT_EQ(KRTFileSaveLoad::GetLastFileSavedPath(), app / "KRTPlayerPrefsA.txt");
    EXPECT_TRUE(files::Exists(fileA));
    files::Delete(app / "KRTPlayerPrefsA.txt");
    EXPECT_EQ(Load(app.Path()), 1);

    Save(2, app.Path());
    files::Replace(fileA + ".new", "what a kill left");
    KRTFileSaveLoad::DeleteAllFilesOnDiskInKnownDirectories(app.Path());
    EXPECT_EQ(files::List(app.Path()), std::vector<std::string>{});
    EXPECT_EQ(files::List(folder.Path()), std::vector<std::string>{"preferences.txt"});
}

TEST_F(SaveTest, NeitherLoadsNorDeletesOtherFiles) {
    const std::string diary = folder / "diary.txt";
    files::Replace(diary, "mine");
    Save(1);
    ThePreferences().SetText(KRTFileSaveLoad::LAST_SAVE_FILE_KEY, diary);
    ThePreferences().Flush();
    EXPECT_EQ(Load(), 1);
    KRTFileSaveLoad::DeleteAllFilesOnDiskInKnownDirectories(folder.Path());
    EXPECT_EQ(files::List(folder.Path()), (std::vector<std::string>{"diary.txt", "preferences.txt"}));
}

TEST_F(SaveTest, DeletesNothingInTheFolderItWasCopiedFrom) {
    Save(1);
    Save(2);
    const ScratchFolder copy;
    CopyTo(copy);
    files::SetDataDirectory(copy.Path());
    ResetPreferences();
    KRTFileSaveLoad::DeleteAllFilesOnDiskInKnownDirectories(copy.Path());
    EXPECT_EQ(files::List(copy.Path()), std::vector<std::string>{"preferences.txt"});
    EXPECT_EQ(Load(), 2);
}

TEST_F(SaveTest, WritesTheOtherFileIfOneFails) {
    using enum FileFailure;
    struct Case {
        FileFailure failure;
        FileStep step;
        const char* report;
    };
    int state = 0;
    for (const Case& row :
         {Case{AccessDenied, FileStep::Open, "FileSaveUnauthorizedAccessException"},
          Case{PermissionMissing, FileStep::Open, "FileSaveSecurityException"},
          Case{DirectoryMissing, FileStep::Open, "FileSaveDirectoryNotFoundException"},
          Case{Other, FileStep::Open, "FileSaveException"}, Case{Other, FileStep::Transfer, "FileSaveWriteException"},
          Case{Other, FileStep::Close, "FileSaveFlushException"}}) {
        SCOPED_TRACE(row.report);
        reports.clear();
        medium.replace = FileResult{row.failure, row.step, "refused"};
        medium.only = "KRTPlayerPrefsA";
        expected_log::Expect(row.report);
        Save(++state);  // A is next each time, because B was written last
        EXPECT_EQ(reports, std::vector<std::string>{row.report});
        EXPECT_EQ(LastFile(), "KRTPlayerPrefsB.txt");
        EXPECT_EQ(Load(), state);
    }
}

TEST_F(SaveTest, UsesThePreferencesWhileNoFileCanBeWritten) {
    Save(1);
    medium.replace = FileResult{FileFailure::Other, FileStep::Transfer, "full"};
    medium.only = "KRTPlayerPrefs";
    expected_log::Expect("FileSaveWriteException");
    expected_log::Expect("FileSaveWriteException");
    Save(2);
    EXPECT_EQ(Load(), 2);
    medium.replace.reset();
    Save(3);
    EXPECT_EQ(Load(), 3);
    for (const std::string& path : {fileA, fileB}) {
        Damage(path);
        expected_log::Expect("Ciphertext : odd");
        expected_log::Expect("FileDecryptionFail");
    }
    expected_log::Expect("SavedFileNotFound");
    EXPECT_EQ(Load(), 2);  // the copy in the preferences remains as a last resort
}

TEST_F(SaveTest, KeepsTheOldStateWhenNothingCanBeWritten) {
    Save(1);
    medium.replace = medium.flush = FileResult{FileFailure::Other, FileStep::Transfer, "full"};
    for (const char* line : {"FileSaveWriteException", "FileSaveWriteException", "PlayerPrefsSaveException",
                             "All attempts to save have failed!"}) {
        expected_log::Expect(line);
    }
    Save(2);
    EXPECT_EQ(LastFile(), "KRTPlayerPrefsA.txt");
    EXPECT_FALSE(KRTPlayerPrefsSaveLoad::DoesPlayerPrefsSaveDataExist());
    EXPECT_EQ(Load(), 1);
}

TEST_F(SaveTest, StartsEmptyAndPutsUnreadableSavesAside) {
    Save(1);
    Save(2);
    medium.read = FileResult{FileFailure::AccessDenied, FileStep::Open, "refused"};
    for (const char* line : {"DirectoryException", "DirectoryException", "SavedFileNotFound"}) {
        expected_log::Expect(line);
    }
    KRTPlayerPrefs store(folder.Path());
    store.LoadPrefs();
    EXPECT_FALSE(store.HasKey(kKey));
    std::string first, second;
    files::Read(fileA, first);
    files::Read(fileB, second);

    medium.read.reset();
    for (int i = 0; i < 2; ++i) expected_log::Expect("put aside");
    for (const int state : {3, 4}) {
        store.SetInt(kKey, state);
        store.SavePrefs();
    }
    EXPECT_EQ(Load(), 4);
    std::string aside;
    files::Read(fileA + ".unreadable", aside);
    EXPECT_EQ(aside, first);
    files::Read(fileB + ".unreadable", aside);
    EXPECT_EQ(aside, second);
    KRTFileSaveLoad::DeleteAllFilesOnDiskInKnownDirectories(folder.Path());
    EXPECT_EQ(files::List(folder.Path()), std::vector<std::string>{"preferences.txt"});
}

// The save folder is on a disk that is connected while the game is running.
TEST_F(SaveTest, KeepsSavesThatReappearAfterTheStart) {
    for (const int state : {1, 2}) Save(state);
    ThePreferences().Flush();
    const std::string away = folder.Path() + ".away";
    std::filesystem::rename(folder.Path(), away);

    ResetPreferences();
    KRTPlayerPrefs store(folder.Path());
    store.LoadPrefs();
    store.SetInt(kKey, 3);
    medium.replace = medium.flush = FileResult{FileFailure::Other, FileStep::Open, "no disk"};
    expected_log::IgnoreAll();
    EXPECT_FALSE(store.SavePrefs());
    medium.replace.reset();
    medium.flush.reset();
    std::filesystem::rename(away, folder.Path());
    for (const int state : {4, 5, 6}) {
        store.SetInt(kKey, state);
        EXPECT_TRUE(store.SavePrefs());
        KRTPlayerPrefs next(folder.Path());
        next.LoadPrefs();
        EXPECT_EQ(next.GetInt(kKey, 0), state);
    }
    KRTPlayerPrefs last(folder.Path());
    last.LoadPrefs();
    EXPECT_TRUE(last.RestorePutAside([](KRTIStorageReader&) { return false; }));
    EXPECT_EQ(last.GetInt(kKey, 0), 2);
}

// A disk is mounted over the folder from which the saves were loaded. Later it is mounted again with another device
// number.
TEST_F(SaveTest, KeepsSavesOnADiskMountedInPlaceOfAnother) {
    constexpr const char* kOtherDisk = "/dev/shm";
    if (access(kOtherDisk, W_OK) != 0) GTEST_SKIP() << "only one disk";
    const std::string usual = std::filesystem::temp_directory_path();
    setenv("TMPDIR", kOtherDisk, 1);
    const ScratchFolder disk;
    setenv("TMPDIR", usual.c_str(), 1);
    if (files::IdentityOf(disk.Path()).disk == files::IdentityOf(folder.Path()).disk) GTEST_SKIP() << "only one disk";
    const std::string place = folder / "saves", below = folder / "below", copy = folder / "copy";
    const auto mount = [&](const std::string& argWhat) {
        std::filesystem::remove(place);
        std::filesystem::create_directory_symlink(argWhat, place);
    };
    for (const int state : {1, 2}) Save(state, disk.Path());
    for (const int state : {3, 4}) Save(state, below);
    expected_log::IgnoreAll();
    mount(below);
    KRTPlayerPrefs store(place);
    store.LoadPrefs();
    mount(disk.Path());
    const auto play = [&] {
        for (int i = 0; i < 2; ++i) {
            store.SetInt(kKey, store.GetInt(kKey, 0) + 10);
            EXPECT_TRUE(store.SavePrefs());
        }
    };
    play();
    const std::size_t count = files::List(place).size();

    std::filesystem::copy(disk.Path(), copy);
    for (const std::string& name : files::List(copy)) {
        std::filesystem::last_write_time(files::Join(copy, name), std::filesystem::last_write_time(disk / name));
    }
    mount(copy);
    play();
    EXPECT_EQ(files::List(place).size(), count);
    store.LoadPrefs();
    EXPECT_EQ(store.GetInt(kKey, 0), 44);
    EXPECT_TRUE(store.RestorePutAside([](KRTIStorageReader&) { return false; }));
    EXPECT_EQ(store.GetInt(kKey, 0), 2);
}

TEST_F(SaveTest, IgnoresEmptyAndZeroedFilesAfterAPowerCut) {
    for (const std::string& left : {std::string(), std::string(4096, '\0')}) {
        Save(1);
        Save(2);
        files::Replace(folder / LastFile(), left);
        EXPECT_EQ(Load(), 1);
        Save(3);
        EXPECT_EQ(Load(), 3);
        Save(4);
    }
    EXPECT_EQ(reports, std::vector<std::string>{});
    ThePreferences().Flush();  // waits for the last write, which creates a temporary file
    EXPECT_EQ(files::List(folder.Path()).size(), 3u) << "nothing was put aside";
}

// No save can be read during one run, in which the new player finishes a game or not. Then the old saves can be read
// again.
TEST_F(SaveTest, RestoresReadableSavesUnlessAFinishedGameWouldBeLost) {
    constexpr int kFinished = 100;
    const auto start = [&] {
        ResetPreferences();
        KRTPlayerPrefs store(folder.Path());
        store.LoadPrefs();
        store.RestorePutAside([](KRTIStorageReader& argSaved) { return argSaved.GetInt(kKey, 0) >= kFinished; });
        return store.GetInt(kKey, 0);
    };
    struct Case {
        const char* cause;
        int newPlayer, expected;
        bool endsOnFullDisk = false;
    };
    for (const Case& row :
         {Case{"no access", 3, 102}, Case{"no access", 3, 102, true}, Case{"no access", kFinished + 50, kFinished + 50},
          Case{"another key", kFinished + 50, 102}}) {
        SCOPED_TRACE(std::string(row.cause) + std::to_string(row.newPlayer));
        for (const int state : {101, 102}) Save(state);
        expected_log::IgnoreAll();
        const bool isKey = row.cause == std::string("another key");
        if (isKey) TheSettings().Set("save.key", "HGFEDCBA");
        if (!isKey) medium.read = FileResult{FileFailure::AccessDenied, FileStep::Open, "refused"};
        KRTPlayerPrefs store(folder.Path());
        store.LoadPrefs();
        EXPECT_FALSE(store.HasKey(kKey));
        medium.read.reset();
        medium.only = "KRTPlayerPrefs";
        for (int i = 0; i < 5; ++i) {  // until their number is higher than that of the old saves
            if (i == 4 && row.endsOnFullDisk) medium.replace = FileResult{FileFailure::Other, FileStep::Open, "full"};
            store.DeleteAll();
            store.SetInt(kKey, row.newPlayer);
            store.SavePrefs();
        }
        medium.replace.reset();
        TheSettings().Set("save.key", "ABCDEFGH");

        EXPECT_EQ(start(), row.expected);
        EXPECT_EQ(start(), row.expected) << "the same after another start";
        Save(row.expected + 1);
        EXPECT_EQ(start(), row.expected + 1);
        KRTFileSaveLoad::DeleteAllFilesOnDiskInKnownDirectories(folder.Path());
        EXPECT_EQ(files::List(folder.Path()), std::vector<std::string>{"preferences.txt"});
        EXPECT_EQ(start(), 0);
    }
}

TEST_F(SaveTest, AlwaysRestoresALaterSaveOfTheSamePlayer) {
    for (const int state : {1, 2}) {
        KRTPlayerPrefs store(folder.Path());
        store.SetInt(kKey, state);
        store.SetString(KRTAppSessionInfo::FRESH_INSTALL_TIME_KEY, "some day");
        store.SavePrefs();
    }
    const auto start = [&] {
        KRTPlayerPrefs store(folder.Path());
        store.LoadPrefs();
        store.RestorePutAside([](KRTIStorageReader&) { return true; });
        return store.GetInt(kKey, 0);
    };
    ASSERT_EQ(LastFile(), "KRTPlayerPrefsB.txt");
    files::PutAside(fileB, files::Aside::Unreadable);
    EXPECT_EQ(start(), 2);
}

TEST_F(SaveTest, NeverMixesTwoSavesIfOneIsDamaged) {
    expected_log::IgnoreAll();
    for (const int state : {1, 2}) {
        KRTPlayerPrefs store(folder.Path());
        for (int i = 0; i < 20; ++i) store.SetInt("copy" + std::to_string(i), state);
        store.SavePrefs();
    }
    std::string intact;
    files::Read(fileB, intact);
    for (std::size_t bit = 0; bit < intact.size() * 8; bit += 5) {
        std::string damaged = intact;
        damaged[bit / 8] = static_cast<char>(damaged[bit / 8] ^ (1 << bit % 8));
        files::Replace(fileB, damaged);
        KRTPlayerPrefs store(folder.Path());
        store.LoadPrefs();
        const int state = store.GetInt("copy0", 0);
        ASSERT_TRUE(state == 1 || state == 2) << bit;
        for (int i = 0; i < 20; ++i) ASSERT_EQ(store.GetInt("copy" + std::to_string(i), 0), state) << bit;
    }
}

TEST_F(SaveTest, FindsTheNewestSaveEvenIfThePreferencesAreWrong) {
    for (const int state : {1, 2, 3}) {
        if (state == 3) medium.flush = FileResult{FileFailure::Other, FileStep::Transfer, "full"};
        if (state == 3) expected_log::IgnoreAll();
        Save(state);
    }
    medium.flush.reset();
    EXPECT_EQ(Load(), 3) << "only the preferences could not be written";
    Save(4);
    files::Delete(folder / "preferences.txt");
    EXPECT_EQ(Load(), 4);

    const ScratchFolder copy;
    Save(5);
    CopyTo(copy);
    Save(6);
    files::SetDataDirectory(copy.Path());
    EXPECT_EQ(Load(copy.Path()), 5) << "a copied folder has its own saves";
}

TEST_F(SaveTest, RepeatsAFailedSaveWithoutTouchingTheOtherFile) {
    Save(1);
    KRTPlayerPrefs store(folder.Path());
    store.SetInt(kKey, 2);
    EXPECT_TRUE(store.SavePrefs());
    EXPECT_EQ(LastFile(), "KRTPlayerPrefsB.txt");
    medium.sync = FileResult{FileFailure::Other, FileStep::Close, "a dying disk"};
    expected_log::Expect("a dying disk");
    EXPECT_FALSE(store.SavePrefs()) << "nothing has changed, but the last save may not have reached the disk";
    EXPECT_EQ(LastFile(), "KRTPlayerPrefsB.txt");
    EXPECT_TRUE(store.SavePrefs());
    EXPECT_EQ(Load(), 2);
}

TEST_F(SaveTest, RecreatesAMissingFolder) {
    ThePreferences().SetText("Hints", "seen");
    KRTPlayerPrefs store(folder.Path());
    for (const int state : {1, 2}) {
        ThePreferences().Flush();  // waits for the last write
        std::filesystem::remove_all(folder.Path());
        store.SetInt(kKey, state);
        EXPECT_TRUE(store.SavePrefs());
    }
    EXPECT_EQ(Load(), 2);
    EXPECT_EQ(ThePreferences().GetText("Hints"), "seen");
}

TEST_F(SaveTest, ReportsWhyTheFolderCannotBeCreated) {
    expected_log::IgnoreAll();
    const ScratchFolder closed;
    chmod(closed.Path().c_str(), S_IRUSR | S_IXUSR);
    const uid_t user = geteuid();
    constexpr uid_t kNobody = 65534;
    if (user == 0 && seteuid(kNobody) != 0) GTEST_SKIP() << "this user can write everywhere";
    Save(1, closed / "saves");
    EXPECT_EQ(seteuid(user), 0);
    chmod(closed.Path().c_str(), S_IRWXU);
    ASSERT_FALSE(reports.empty());
    EXPECT_EQ(reports[0], KRTFileSaveLoad::ACCESS_FAILURE);
}

TEST_F(SaveTest, SurvivesAFullDisk) {
    signal(SIGXFSZ, SIG_IGN);
    KRTPlayerPrefs store(folder.Path());
    const auto save = [&](int argState) {
        store.DeleteAll();
        store.SetInt(kKey, argState);
        store.SetString("long", std::string(10000, 'x'));
        store.SavePrefs();
    };
    save(1);
    save(2);
    for (const char* line : {"FileSaveWriteException", "FileSaveWriteException", "PlayerPrefsSaveException",
                             "All attempts to save have failed!"}) {
        expected_log::Expect(line);
    }
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    const rlimit full{4096, usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    save(3);
    setrlimit(RLIMIT_FSIZE, &usual);
    EXPECT_EQ(Load(), 2);
    EXPECT_EQ(files::List(folder.Path()),
              (std::vector<std::string>{"KRTPlayerPrefsA.txt", "KRTPlayerPrefsB.txt", "preferences.txt"}));
}

// Saves until the process is killed, and writes the state of each completed save to argPipe.
[[noreturn]] void SaveUntilKilled(const std::string& argDirectory, int argState, int argPipe) {
    KRTPlayerPrefs store(argDirectory);
    while (true) {
        ++argState;
        store.DeleteAll();
        store.SetInt(kKey, argState);
        for (int i = 0; i < 50; ++i) store.SetInt("copy" + std::to_string(i), argState);
        store.SavePrefs();
        if (write(argPipe, &argState, sizeof(argState)) != sizeof(argState)) _exit(1);
    }
}

TEST_F(SaveTest, LosesNoCompletedSaveWhenTheProgramIsKilled) {
    Random random(5);
    int state = 0;
    for (int round = 0; round < 50; ++round) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t child = fork();
        if (child == 0) SaveUntilKilled(folder.Path(), state, ends[1]);
        close(ends[1]);
        int safe = state;
        EXPECT_EQ(read(ends[0], &safe, sizeof(safe)), static_cast<ssize_t>(sizeof(safe)));
        usleep(static_cast<useconds_t>(random.NextInt(5000)));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (read(ends[0], &safe, sizeof(safe)) == sizeof(safe)) {
        }
        close(ends[0]);

        ResetPreferences();
        KRTPlayerPrefs store(folder.Path());
        store.LoadPrefs();
        state = store.GetInt(kKey, 0);
        ASSERT_GE(state, safe);
        ASSERT_LE(state, safe + 1);
        for (int i = 0; state > 0 && i < 50; ++i) ASSERT_EQ(store.GetInt("copy" + std::to_string(i), 0), state);
    }
}

}  // namespace

}  // namespace KRT
