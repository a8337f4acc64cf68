#pragma once

#include "platform/files/files.h"
#include "platform/program/main_loop.h"
#include "platform/program/surface.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {

// Runs the main loop frame by frame, for tests. It has no display, a clock that only Step advances, seeded random
// numbers, and a temporary data folder.
//
//   HeadlessRun run("tablet");
//   BuildSomething(TheStage().Root());
//   run.Tap({300, 400});
//   run.SavePng("/tmp/after.png");
class HeadlessRun {
public:
    // Resets the stage, clock, input, screen, program and preferences. The device's country is taken from the settings.
    explicit HeadlessRun(const std::string& argDevice = "phone", bool argLandscape = false, std::uint64_t argSeed = 1);
    ~HeadlessRun();

    // Quits and starts again with the same data. The caller has to build the scene again.
    void Restart();

    void Step(int argFrames = 1);
    void StepSeconds(double argSeconds);

    // These take effect in the next frame. Positions are in pixels from the lower left.
    void Down(Vec2 argAt, int argFinger = 0);
    void Move(Vec2 argAt, int argFinger = 0);
    void Up(Vec2 argAt, int argFinger = 0);
    // These also run the frames that they need.
    void Tap(Vec2 argAt);
    void Drag(Vec2 argFrom, Vec2 argTo, int argFrames = 10);
    void PressBack();

    Bitmap TakePicture() { return loop->TakePicture(); }
    bool SavePng(const std::string& argPath) { return TakePicture().SavePng(argPath); }

    // Replaces the window: a test can resize it, minimise it or take its focus away.
    MemorySurface& Surface() { return *loop->Memory(); }
    MainLoop& Loop() { return *loop; }

    // Step throws if none are left, so that a test fails if it waits for something in vain. The default is more than an
    // hour.
    int framesLeft = 300'000;

private:
    void Start();

    TemporaryDirectory data;
    bool landscape;
    std::unique_ptr<MainLoop> loop;
};

}  // namespace engine
