#include "platform/program/single_instance.h"

#include "platform/files/files.h"

#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <memory>

namespace engine {

namespace {

TEST(SingleInstance, ReceivesCallsOfLaterCopiesAndReleasesTheFolder) {
    const TemporaryDirectory folder;
    auto first = std::make_unique<SingleInstance>(folder.Path());
    const SingleInstance later(folder.Path());
    EXPECT_TRUE(first->IsFirst());
    EXPECT_FALSE(later.IsFirst());
    EXPECT_TRUE(first->TakeCalls().empty());
    later.Call({"app://one?a=1\n2", "{\"day\":\t2}"});
    later.Call({});
    later.Call({"app://two", ""});
    later.Call({"", "{}"});
    EXPECT_EQ(first->TakeCalls(), (std::vector<SingleInstance::Opening>{
                                      {"app://one?a=1 2", "{\"day\": 2}"}, {}, {"app://two", ""}, {"", "{}"}}));
    EXPECT_TRUE(first->TakeCalls().empty());

    first.reset();
    SingleInstance next(folder.Path());
    EXPECT_TRUE(next.IsFirst());
    EXPECT_TRUE(next.TakeCalls().empty());
}

TEST(SingleInstance, DoesNotWaitForAPipeInPlaceOfItsFile) {
    const TemporaryDirectory folder;
    ASSERT_EQ(mkfifo(files::Join(folder.Path(), "running").c_str(), 0600), 0);
    SingleInstance first(folder.Path());
    EXPECT_TRUE(first.IsFirst());
    EXPECT_TRUE(first.TakeCalls().empty());
    EXPECT_FALSE(SingleInstance(folder.Path()).IsFirst());
}

TEST(SingleInstance, ReplacesAFileThatItMayNotOpen) {
    const TemporaryDirectory folder;
    const std::string running = files::Join(folder.Path(), "running");
    ASSERT_TRUE(files::Replace(running, ""));
    std::filesystem::permissions(running, std::filesystem::perms::none);
    const uid_t user = geteuid();
    if (user == 0) {  // root may open every file
        constexpr uid_t kNobody = 65534;
        std::filesystem::permissions(std::filesystem::temp_directory_path(), std::filesystem::perms::group_exec,
                                     std::filesystem::perm_options::add);
        if (chown(folder.Path().c_str(), kNobody, kNobody) != 0 || seteuid(kNobody) != 0) GTEST_SKIP();
    }
    if (!files::Exists(running)) {
        EXPECT_EQ(seteuid(user), 0);
        GTEST_SKIP() << "the folder for temporary files cannot be accessed either";
    }
    EXPECT_TRUE(SingleInstance(folder.Path()).IsFirst());
    const SingleInstance first(folder.Path());
    EXPECT_FALSE(SingleInstance(folder.Path()).IsFirst());
    EXPECT_EQ(seteuid(user), 0);
}

TEST(SingleInstance, ClaimsTheFolderAsSoonAsItExists) {
    const TemporaryDirectory outer;
    const std::string folder = files::Join(outer.Path(), "saves");
    SingleInstance copy(folder);
    EXPECT_TRUE(copy.IsFirst());
    EXPECT_TRUE(copy.TakeCalls().empty());
    for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(files::MakeDirectory(folder));
        copy.TakeCalls();
        const SingleInstance later(folder);
        EXPECT_FALSE(later.IsFirst());
        later.Call({"app://one", ""});
        EXPECT_EQ(copy.TakeCalls().size(), 1u);
        std::filesystem::remove_all(folder);
    }
}

TEST(SingleInstance, ClaimsANewFolderAfterTheOldOneWasMoved) {
    const TemporaryDirectory outer;
    const std::string folder = files::Join(outer.Path(), "saves");
    files::MakeDirectory(folder);
    SingleInstance first(folder);
    std::filesystem::rename(folder, files::Join(outer.Path(), "trash"));
    EXPECT_TRUE(first.TakeCalls().empty());
    files::MakeDirectory(folder);
    EXPECT_FALSE(SingleInstance(folder).IsFirst());
}

}  // namespace

}  // namespace engine
