#include "app/player_prefs.h"
#include "main/whole_game.h"
#include "platform/files/preferences.h"
#include "support/scratch_folder.h"

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>

namespace Tessaron {
namespace {

constexpr const char* kFolder = "TESSARON_TEST_FOLDER";

class KilledGameTest : public WholeGameTest {
protected:
    void Prepare() override { UseDataFolder(folder); }

    // Also reloads the preferences, which contain the name of the last save.
    static void UseDataFolder(const std::string& argFolder) {
        files::SetDataDirectory(argFolder);
        ResetPreferences();
    }

    std::string folder;
};

// Not a test, but the process that is killed. It saves after every action, and first writes the state to stderr.
TEST_F(KilledGameTest, DISABLED_PlaysOn) {
    folder = std::getenv(kFolder);
    StartGame("phone", false, GameType::Draw, static_cast<std::uint64_t>(getpid()));
    App().steps.savedParts.push_back({"report",
                                      [](KRTIStorageWriter&) {
                                          const std::string line =
                                              SerializationExtensions::SaveDataToJson(GameStateSerializer()) + "\n";
                                          if (write(STDERR_FILENO, line.data(), line.size()) < 0) _exit(1);
                                      },
                                      nullptr});
    for (;;) {
        player->PlayStep();
        App().SaveApplicationState(true, false, true);
    }
}

TEST_F(KilledGameTest, LosesNoCompletedSave) {
    Random random(1);
    for (int kills = 0; kills < 4; ++kills) {
        const ScratchFolder scratch;
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t child = fork();
        if (child == 0) {
            dup2(ends[1], STDERR_FILENO);
            close(STDOUT_FILENO);
            close(ends[0]);
            setenv(kFolder, scratch.Path().c_str(), 1);
            // Otherwise the child could skip its only test.
            for (const char* share : {"GTEST_TOTAL_SHARDS", "GTEST_SHARD_INDEX"}) unsetenv(share);
            execl("/proc/self/exe", "killed", "--gtest_also_run_disabled_tests", "--gtest_filter=*DISABLED_PlaysOn",
                  nullptr);
            _exit(1);
        }
        close(ends[1]);
        FILE* reports = fdopen(ends[0], "r");
        std::vector<std::string> saves;
        char* line = nullptr;
        std::size_t room = 0;
        const auto read = [&] {
            const ssize_t length = getline(&line, &room, reports);
            if (length > 0 && line[0] == '{') saves.emplace_back(line, static_cast<std::size_t>(length) - 1);
            return length > 0;
        };
        const std::size_t enough = 20 + static_cast<std::size_t>(random.NextInt(60));
        while (saves.size() < enough && read()) {
        }
        usleep(static_cast<useconds_t>(random.NextInt(4000)));
        kill(child, SIGKILL);
        while (read()) {
        }
        waitpid(child, nullptr, 0);
        free(line);
        fclose(reports);
        ASSERT_GE(saves.size(), enough);

        // The last save may have been completed or not.
        UseDataFolder(scratch.Path());
        KRTPlayerPrefs kept(scratch.Path());
        kept.LoadPrefs();
        const std::string state = kept.GetString("GameState", "");
        EXPECT_TRUE(state == saves.back() || state == saves[saves.size() - 2]) << state;
    }
}

}  // namespace
}  // namespace Tessaron
