#pragma once

#include "platform/program/main_loop.h"

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

// A run that a test or a script drives by hand: no display, a clock that moves only with Step, a seeded random source.
//
//   HeadlessRun run("tablet");
//   BuildSomething(TheStage().Root());
//   run.Tap({300, 400});
//   run.SavePng("/tmp/after.png");
class HeadlessRun {
public:
    // Begins afresh: stage, clock, input, screen, program, random source, preferences and data directory.
    explicit HeadlessRun(const std::string& argDevice = "phone", bool argLandscape = false, std::uint64_t argSeed = 1);
    ~HeadlessRun();

    // Runs frames; the last one is drawn when argDrawn.
    void Step(int argFrames = 1, bool argDrawn = false);
    void StepSeconds(double argSeconds);

    // These show in the next frame. Pixels from the lower left.
    void Down(Vec2 argAt, int argFinger = 0);
    void Move(Vec2 argAt, int argFinger = 0);
    void Up(Vec2 argAt, int argFinger = 0);
    // These run the frames that they need.
    void Tap(Vec2 argAt);
    void Drag(Vec2 argFrom, Vec2 argTo, int argFrames = 10);
    void PressBack();

    // Draws a frame that takes no time.
    bool SavePng(const std::string& argPath);

    double secondsPerFrame = 1.0 / 60.0;

private:
    std::string dataDirectory;
    std::unique_ptr<MainLoop> loop;
};

}  // namespace engine
