#include "platform/files/preferences.h"

#include "support/expected_log.h"

#include <gtest/gtest.h>

#include <limits>

namespace engine {

namespace {

TEST(Preferences, AreRestoredInTheNextRun) {
    constexpr std::int32_t kLeast = std::numeric_limits<std::int32_t>::min();
    const TemporaryDirectory folder;
    const std::string path = files::Join(folder.Path(), "preferences");
    {
        Preferences preferences(path);
        preferences.SetInt("whole", kLeast);
        preferences.SetFloat("real", 0.1f);
        preferences.SetText("odd\tname\n\\", "line\nbreak\ttab \\n \\");
        preferences.SetText("empty", "");
        preferences.SetInt("gone", 1);
        preferences.Delete("gone");
        EXPECT_TRUE(preferences.Flush());
        preferences.SetInt("unflushed", 1);
    }
    const Preferences preferences(path);
    EXPECT_EQ(preferences.GetInt("whole"), kLeast);
    EXPECT_EQ(preferences.GetFloat("real"), 0.1f);
    EXPECT_EQ(preferences.GetText("odd\tname\n\\"), "line\nbreak\ttab \\n \\");
    EXPECT_TRUE(preferences.Has("empty"));
    EXPECT_FALSE(preferences.Has("gone"));
    EXPECT_FALSE(preferences.Has("unflushed"));
    EXPECT_EQ(preferences.GetText("whole", "default"), "default");
}

TEST(Preferences, SkipUnreadableLinesAndKeepTheDamagedFile) {
    const TemporaryDirectory folder;
    const std::string path = files::Join(folder.Path(), "preferences");
    const std::string damaged = "inumber\t12x\nnonsense\n\n\titext\nigood\t5\nihuge\t99999999999\n";
    ASSERT_TRUE(files::Replace(path, damaged));
    expected_log::Expect("damaged");
    Preferences preferences(path);
    EXPECT_EQ(preferences.GetInt("good"), 5);
    EXPECT_TRUE(preferences.FlushAsync([] {}));
    EXPECT_TRUE(files::Exists(path)) << "it stays until there is a new file";
    for (const int value : {1, 2}) {
        preferences.SetInt("new", value);
        EXPECT_TRUE(value == 1 ? preferences.FlushAsync([] {}) : preferences.Flush());
    }
    std::string aside;
    EXPECT_EQ(files::List(folder.Path()).size(), 2u);
    EXPECT_TRUE(files::Read(path + ".unreadable", aside));
    EXPECT_EQ(aside, damaged);
    EXPECT_EQ(Preferences(path).GetInt("new"), 2);
    preferences.DeleteAll();
    EXPECT_EQ(files::List(folder.Path()).size(), 1u);
}

// The damaged file may be the only record of an interrupted deletion, which the next start has to complete.
TEST(Preferences, KeepADamagedFileUntilANewOneIsWritten) {
    expected_log::IgnoreAll();
    const TemporaryDirectory folder;
    const std::string path = files::Join(folder.Path(), "preferences");
    ASSERT_TRUE(files::Replace(path, "idue\t1\nnonsense\n"));
    ASSERT_TRUE(files::MakeDirectory(path + ".new/in the way"));
    Preferences preferences(path);
    preferences.SetInt("new", 1);
    EXPECT_FALSE(preferences.Flush());
    EXPECT_EQ(Preferences(path).GetInt("due"), 1);
}

const DamageRule kNeverGuessed([](Preferences& argPreferences) { argPreferences.Delete("consent"); });

// A single changed bit could turn a refused consent into a given one, or into one that was never requested.
TEST(Preferences, NeverReadConsentFromADamagedFile) {
    expected_log::IgnoreAll();
    const TemporaryDirectory folder;
    const std::string path = files::Join(folder.Path(), "preferences");
    const std::string old = "iconsent\t1\n";
    ASSERT_TRUE(files::Replace(path, old));
    EXPECT_EQ(Preferences(path).GetInt("consent"), 1) << "earlier versions wrote no digest";

    Preferences preferences(path);
    preferences.SetInt("consent", 0);
    preferences.SetText("language", "DE");
    ASSERT_TRUE(preferences.Flush());
    std::string intact;
    files::Read(path, intact);
    int kept = 0;
    for (std::size_t i = 0; i < intact.size() * 8 + intact.size(); ++i) {
        std::string damaged = intact;
        if (i < intact.size() * 8) {
            damaged[i / 8] = static_cast<char>(damaged[i / 8] ^ (1 << i % 8));
        } else {
            damaged.resize(i - intact.size() * 8);
        }
        files::ReplaceUnsynced(path, damaged);
        const Preferences read(path);
        ASSERT_FALSE(read.Has("consent")) << i;
        if (read.GetText("language") == "DE") ++kept;
    }
    EXPECT_GT(kept, 800) << "other values are still read";
}

TEST(Preferences, AreWrittenAfterTheCallbackOfFlushAsync) {
    const TemporaryDirectory folder;
    const std::string path = files::Join(folder.Path(), "preferences");
    Preferences preferences(path);
    int calls = 0;
    const auto first = [&] {
        ++calls;
        EXPECT_FALSE(files::Exists(path));
    };
    preferences.FlushAsync(first);  // called even if there is nothing to write
    preferences.SetText("last save", "B");
    preferences.FlushAsync(first);
    EXPECT_TRUE(preferences.Flush());
    EXPECT_EQ(Preferences(path).GetText("last save"), "B");
    EXPECT_EQ(calls, 2);
}

TEST(Preferences, ReportAFailedFlushAndTryAgain) {
    const TemporaryDirectory folder;
    const std::string inner = files::Join(folder.Path(), "missing");
    ASSERT_TRUE(files::Replace(inner, "in the way"));
    Preferences preferences(files::Join(inner, "preferences"));
    preferences.SetInt("a", 1);
    EXPECT_EQ(preferences.Flush().failure, FileFailure::DirectoryMissing);
    ASSERT_TRUE(files::Delete(inner));
    EXPECT_TRUE(preferences.Flush()) << "this also creates the folder";
    EXPECT_TRUE(files::Exists(files::Join(inner, "preferences")));
}

}  // namespace

}  // namespace engine
