#include "platform/program/main_loop.h"

#include "platform/files/files.h"
#include "platform/files/preferences.h"
#include "platform/program/program.h"
#include "platform/scene/stage.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <functional>
#include <string>

namespace engine {

namespace {

constexpr const char* kFolder = "TESSARON_TEST_FOLDER";

struct Saving : Component, Application {
    void Wake() override { TheProgram().SetApplication(this); }
    void RunFrame() override {
        if (++frames == 3 && write(STDOUT_FILENO, "", 1) != 1) _exit(1);  // reports that the program is running
    }
    void HandleAppQuit() override { ThePreferences().SetInt("saved", 1); }
    int frames = 0;
};

// Not a test: this is the program that loses its display.
TEST(LostDisplay, DISABLED_RunsInAWindow) {
    files::SetDataDirectory(std::getenv(kFolder));
    TheStage().Root().AddChild("application").Add<Saving>();
    MainLoop({}).Run();
}

pid_t Begin(int argOutput, const std::function<void()>& argBecome) {
    const pid_t child = fork();
    if (child != 0) return child;
    dup2(argOutput, STDOUT_FILENO);
    argBecome();
    _exit(127);
}

TEST(LostDisplay, DoesNotEndTheProgramBeforeItHasSaved) {
    if (std::system("command -v Xvfb >/dev/null") != 0) GTEST_SKIP() << "Xvfb is not installed";
    const TemporaryDirectory folder;
    int screen[2], program[2];
    ASSERT_EQ(pipe2(screen, O_CLOEXEC) + pipe2(program, O_CLOEXEC), 0);  // otherwise children inherit both pipes
    const pid_t display =
        Begin(screen[1], [] { execlp("Xvfb", "Xvfb", "-displayfd", "1", "-nolisten", "tcp", nullptr); });
    close(screen[1]);
    std::string number = ":";
    for (char letter = 0; read(screen[0], &letter, 1) == 1 && letter != '\n';) number += letter;

    const pid_t game = Begin(program[1], [&] {
        setenv("DISPLAY", number.c_str(), 1);
        setenv("SDL_VIDEODRIVER", "x11", 1);
        setenv(kFolder, folder.Path().c_str(), 1);
        execl("/proc/self/exe", "game", "--gtest_also_run_disabled_tests", "--gtest_filter=*DISABLED_RunsInAWindow",
              nullptr);
    });
    close(program[1]);
    for (char letter = 'x'; read(program[0], &letter, 1) == 1 && letter != '\0';) {
    }
    kill(display, SIGKILL);
    waitpid(display, nullptr, 0);
    waitpid(game, nullptr, 0);
    close(screen[0]);
    close(program[0]);
    EXPECT_EQ(Preferences(files::Join(folder.Path(), "preferences.txt")).GetInt("saved"), 1);
}

}  // namespace

}  // namespace engine
