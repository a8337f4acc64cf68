#pragma once

#include "platform/files/files.h"
#include "platform/program/main_loop.h"
#include "platform/program/surface.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {

// A run that a test drives by hand: no display, a clock that moves only with Step, a seeded random source, and a data
// folder of its own that goes with it.
//
//   HeadlessRun run("tablet");
//   BuildSomething(TheStage().Root());
//   run.Tap({300, 400});
//   run.SavePng("/tmp/after.png");
class HeadlessRun {
public:
    // Begins afresh: stage, clock, input, screen, program, preferences. The device is in the country of the settings.
    explicit HeadlessRun(const std::string& argDevice = "phone", bool argLandscape = false, std::uint64_t argSeed = 1);
    ~HeadlessRun();

    // Quits and starts again with the same data: put the scene in place anew.
    void Restart();

    void Step(int argFrames = 1);
    void StepSeconds(double argSeconds);

    // These show in the next frame. Pixels from the lower left.
    void Down(Vec2 argAt, int argFinger = 0);
    void Move(Vec2 argAt, int argFinger = 0);
    void Up(Vec2 argAt, int argFinger = 0);
    // These run the frames that they need.
    void Tap(Vec2 argAt);
    void Drag(Vec2 argFrom, Vec2 argTo, int argFrames = 10);
    void PressBack();

    Bitmap TakePicture() { return loop->TakePicture(); }
    bool SavePng(const std::string& argPath) { return TakePicture().SavePng(argPath); }

    // What stands for the window: pull it, minimise it, take its focus.
    MemorySurface& Surface() { return *loop->Memory(); }
    MainLoop& Loop() { return *loop; }

private:
    void Start();

    TemporaryDirectory data;
    bool landscape;
    std::unique_ptr<MainLoop> loop;
};

}  // namespace engine
