#include "platform/program/command_line.h"

#include "platform/files/files.h"
#include "platform/program/single_instance.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

namespace engine {

namespace {

std::optional<CommandLine> Read(std::vector<std::string> argWords) {
    std::vector<char*> values{const_cast<char*>("program")};
    for (std::string& word : argWords) values.push_back(word.data());
    return CommandLine::Read(static_cast<int>(values.size()), values.data());
}

TEST(CommandLine, ScriptsTapsAndDrags) {
    const auto line = Read({"--touch", "10,20@3", "--touch", "0,0@5 40,80@9"});
    ASSERT_TRUE(line);
    const std::vector<ScriptedInput>& script = line->run.script;
    ASSERT_EQ(script.size(), 2u + 6u);
    EXPECT_EQ(script[0].frame, 3);
    EXPECT_EQ(script[1].frame, 4);
    EXPECT_EQ(script[1].kind, ScriptedInput::Kind::Up);
    EXPECT_EQ(script[3].frame, 6);
    EXPECT_EQ(script[3].position, (Vec2{10, 20}));
    EXPECT_EQ(script[7].frame, 10);
    EXPECT_EQ(script[7].position, (Vec2{40, 80}));
}

TEST(CommandLine, SetsTheCountryTogetherWithTheLanguage) {
    using Settings = std::vector<std::pair<std::string, std::string>>;
    EXPECT_EQ(Read({"--language", "ZH-HANT"})->settings,
              (Settings{{"device.language", "ZH-HANT"}, {"device.country", ""}}));
    EXPECT_EQ(Read({"--language", "de_AT"})->settings,
              (Settings{{"device.language", "de_AT"}, {"device.country", "AT"}}));
}

TEST(CommandLine, RefusesInvalidArguments) {
    testing::internal::CaptureStderr();
    for (const std::vector<std::string>& words : std::vector<std::vector<std::string>>{{"--frames"},
                                                                                       {"--frames", "0"},
                                                                                       {"--frames", "x"},
                                                                                       {"--device", "watch"},
                                                                                       {"--window", "960"},
                                                                                       {"--window", "0x9"},
                                                                                       {"--touch", ""},
                                                                                       {"--touch", "1,2"},
                                                                                       {"--touch", "1@2,3"},
                                                                                       {"--touch", "1,2@5 3,4@5"},
                                                                                       {"--back", "0"},
                                                                                       {"--set", "name"},
                                                                                       {"--unknown", "1"}}) {
        EXPECT_FALSE(Read(words)) << words[0] << " " << words.back();
    }
    EXPECT_NE(testing::internal::GetCapturedStderr().find("--frames"), std::string::npos);
}

TEST(RunProgram, ReportsProblemsInOneLineBeforeItStarts) {
    const TemporaryDirectory folder;
    const std::string file = folder.Path() + "/file";
    ASSERT_TRUE(files::Replace(file, ""));
    SingleInstance running(folder.Path());
    for (const std::vector<std::string>& words :
         std::vector<std::vector<std::string>>{{"--offscreen", "--data", file},
                                               {"--offscreen", "--data", folder.Path()},
                                               {"--png", folder.Path() + "/missing/picture.png"}}) {
        testing::internal::CaptureStderr();
        EXPECT_EQ(RunProgram(*Read(words), [] { FAIL(); }), 1) << words.back();
        const std::string told = testing::internal::GetCapturedStderr();
        EXPECT_NE(told.find(words.back()), std::string::npos) << told;
        EXPECT_EQ(std::count(told.begin(), told.end(), '\n'), 1) << told;
    }
}

TEST(RunProgram, OpensNoFileInPlaceOfAClosedStandardStream) {
    const auto startWithoutStreams = [] {
        for (const int stream : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO}) close(stream);
        RunProgram(*Read({"--png", "/missing/picture.png"}), [] {});
        _exit(open("/dev/null", O_RDONLY) > STDERR_FILENO ? 0 : 1);
    };
    EXPECT_EXIT(startWithoutStreams(), testing::ExitedWithCode(0), "");
}

}  // namespace

}  // namespace engine
