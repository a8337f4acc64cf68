#include "platform/files/files.h"

#include "platform/base/random.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <thread>

namespace engine {

namespace {

TEST(Files, DistinguishFailures) {
    const TemporaryDirectory folder;
    const std::string file = files::Join(folder.Path(), "file");
    ASSERT_TRUE(files::Replace(file, "content"));
    struct Case {
        std::string path;
        FileFailure reading, writing;
    };
    for (const Case& row :
         {Case{files::Join(folder.Path(), "none"), FileFailure::FileMissing, FileFailure::None},
          Case{files::Join(folder.Path(), "none/file"), FileFailure::DirectoryMissing, FileFailure::DirectoryMissing},
          Case{files::Join(file, "inside"), FileFailure::DirectoryMissing, FileFailure::DirectoryMissing},
          Case{folder.Path(), FileFailure::Other, FileFailure::Other}}) {
        std::string content;
        EXPECT_EQ(files::Read(row.path, content).failure, row.reading) << row.path;
        EXPECT_EQ(files::Replace(row.path, "").failure, row.writing) << row.path;
    }
}

TEST(Files, ReportWhyAFileCannotBeCreated) {
    const TemporaryDirectory folder;
    const std::string path = files::Join(folder.Path(), "save");
    rlimit usual{};
    getrlimit(RLIMIT_NOFILE, &usual);
    const rlimit none{0, usual.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
    const FileResult result = files::Replace(path, "content");
    setrlimit(RLIMIT_NOFILE, &usual);
    EXPECT_EQ(result.message, path + ": " + std::strerror(EMFILE));
}

TEST(Files, DoNotWaitForPipes) {
    const TemporaryDirectory folder;
    const std::string path = files::Join(folder.Path(), "pipe");
    for (const std::string& pipe : {path, path + ".new"}) ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    std::string content;
    EXPECT_EQ(files::Read(path, content).failure, FileFailure::Other);
    EXPECT_TRUE(files::Replace(path, "content"));
    EXPECT_TRUE(files::Read(path, content));
    EXPECT_EQ(content, "content");
}

// If the process is killed while saving, the file contains either the old or the new content.
TEST(Files, ReplacingIsAllOrNothing) {
    constexpr std::size_t kSize = 300000;
    const TemporaryDirectory folder;
    const std::string path = files::Join(folder.Path(), "save");
    ASSERT_TRUE(files::Replace(path, std::string(kSize, 'a')));
    Random random(7);
    for (int round = 0; round < 20; ++round) {
        const pid_t child = fork();
        if (child == 0) {
            for (char letter = 'a';; letter = letter == 'z' ? 'a' : static_cast<char>(letter + 1)) {
                files::Replace(path, std::string(kSize, letter));
            }
        }
        std::this_thread::sleep_for(std::chrono::microseconds(500 + random.NextInt(8000)));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        std::string content;
        ASSERT_TRUE(files::Read(path, content));
        ASSERT_EQ(content, std::string(kSize, content[0]));
    }
}

TEST(Files, AFullDiskKeepsTheOldContent) {
    const TemporaryDirectory folder;
    const std::string path = files::Join(folder.Path(), "save");
    ASSERT_TRUE(files::Replace(path, "old"));
    // New content is written to this file first, which then fails like a full disk.
    ASSERT_EQ(symlink("/dev/full", (path + ".new").c_str()), 0);
    EXPECT_EQ(files::Replace(path, "new").step, FileStep::Transfer);
    std::string content;
    EXPECT_TRUE(files::Read(path, content));
    EXPECT_EQ(content, "old");
}

}  // namespace

}  // namespace engine
