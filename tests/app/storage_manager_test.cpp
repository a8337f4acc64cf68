#include "app/storage_manager.h"

#include "platform/files/files.h"
#include "platform/files/preferences.h"
#include "platform/files/settings.h"
#include "support/scratch_folder.h"

#include <gtest/gtest.h>

namespace KRT {

namespace {

TEST(StorageManager, ReplacesAllValuesInTheFirstDirectory) {
    const ScratchFolder folder;
    TheSettings().Set("save.key", "ABCDEFGH");
    files::SetDataDirectory(folder.Path());
    ResetPreferences();
    KRTStorageManager manager;
    manager.GetAndResetStorageWriter(folder.Path()).SetInt("old", 1);
    manager.WriteStorageValues(folder.Path());
    manager.GetAndResetStorageWriter(folder / "elsewhere").SetInt("new", 2);
    manager.WriteStorageValues(folder / "elsewhere");

    KRTStorageManager nextRun;
    KRTIStorageReader& reader = nextRun.GetAndReloadStorageReader(folder.Path());
    EXPECT_EQ(reader.GetInt("new", 0), 2);
    EXPECT_FALSE(reader.HasKey("old"));
    nextRun.ClearAndDeleteCurrPlayerPrefs();
    EXPECT_FALSE(nextRun.GetStorageReader(folder.Path()).HasKey("new"));
}

}  // namespace

}  // namespace KRT
