#include "platform/program/only_copy.h"

#include "platform/files/files.h"

#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <memory>

namespace engine {

namespace {

TEST(OnlyCopy, HearsLaterOnesAndLeavesTheFolderFree) {
    const TemporaryDirectory folder;
    auto first = std::make_unique<OnlyCopy>(folder.Path());
    const OnlyCopy later(folder.Path());
    EXPECT_TRUE(first->IsFirst());
    EXPECT_FALSE(later.IsFirst());
    EXPECT_TRUE(first->TakeCalls().empty());
    later.Call({"app://one?a=1\n2", "{\"day\":\t2}"});
    later.Call({});
    later.Call({"app://two", ""});
    later.Call({"", "{}"});
    EXPECT_EQ(first->TakeCalls(),
              (std::vector<OnlyCopy::Opening>{{"app://one?a=1 2", "{\"day\": 2}"}, {}, {"app://two", ""}, {"", "{}"}}));
    EXPECT_TRUE(first->TakeCalls().empty());

    first.reset();
    OnlyCopy next(folder.Path());
    EXPECT_TRUE(next.IsFirst());
    EXPECT_TRUE(next.TakeCalls().empty());
}

TEST(OnlyCopy, DoesNotWaitForAPipeInItsPlace) {
    const TemporaryDirectory folder;
    ASSERT_EQ(mkfifo(files::Join(folder.Path(), "running").c_str(), 0600), 0);
    OnlyCopy first(folder.Path());
    EXPECT_TRUE(first.IsFirst());
    EXPECT_TRUE(first.TakeCalls().empty());
    EXPECT_FALSE(OnlyCopy(folder.Path()).IsFirst());
}

TEST(OnlyCopy, TakesThePlaceOfAFileThatIsClosedToIt) {
    const TemporaryDirectory folder;
    const std::string running = files::Join(folder.Path(), "running");
    ASSERT_TRUE(files::Replace(running, ""));
    std::filesystem::permissions(running, std::filesystem::perms::none);
    const uid_t user = geteuid();
    if (user == 0) {  // to whom nothing is closed
        constexpr uid_t kNobody = 65534;
        std::filesystem::permissions(std::filesystem::temp_directory_path(), std::filesystem::perms::group_exec,
                                     std::filesystem::perm_options::add);
        if (chown(folder.Path().c_str(), kNobody, kNobody) != 0 || seteuid(kNobody) != 0) GTEST_SKIP();
    }
    if (!files::Exists(running)) {
        EXPECT_EQ(seteuid(user), 0);
        GTEST_SKIP() << "the folder for temporary files is closed, too";
    }
    EXPECT_TRUE(OnlyCopy(folder.Path()).IsFirst());
    const OnlyCopy first(folder.Path());
    EXPECT_FALSE(OnlyCopy(folder.Path()).IsFirst());
    EXPECT_EQ(seteuid(user), 0);
}

TEST(OnlyCopy, GoesOnWhereNothingCanBeClaimedAndClaimsItOnceItCan) {
    const TemporaryDirectory outer;
    const std::string folder = files::Join(outer.Path(), "saves");
    OnlyCopy copy(folder);
    EXPECT_TRUE(copy.IsFirst());
    EXPECT_TRUE(copy.TakeCalls().empty());
    for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(files::MakeDirectory(folder));
        copy.TakeCalls();
        const OnlyCopy later(folder);
        EXPECT_FALSE(later.IsFirst());
        later.Call({"app://one", ""});
        EXPECT_EQ(copy.TakeCalls().size(), 1u);
        std::filesystem::remove_all(folder);
    }
}

TEST(OnlyCopy, ClaimsTheFolderThatComesInPlaceOfOneThatWasMovedAway) {
    const TemporaryDirectory outer;
    const std::string folder = files::Join(outer.Path(), "saves");
    files::MakeDirectory(folder);
    OnlyCopy first(folder);
    std::filesystem::rename(folder, files::Join(outer.Path(), "trash"));
    EXPECT_TRUE(first.TakeCalls().empty());
    files::MakeDirectory(folder);
    EXPECT_FALSE(OnlyCopy(folder).IsFirst());
}

}  // namespace

}  // namespace engine
