#include "platform/program/headless_run.h"

#include "platform/base/clock.h"
#include "platform/base/random.h"
#include "platform/device/profile.h"
#include "platform/device/screen.h"
#include "platform/files/preferences.h"
#include "platform/files/settings.h"
#include "platform/input/input.h"
#include "platform/program/program.h"
#include "platform/scene/stage.h"
#include "platform/ui/pointer_dispatcher.h"

#include <cmath>
#include <stdexcept>

namespace engine {

HeadlessRun::HeadlessRun(const std::string& argDevice, bool argLandscape, std::uint64_t argSeed)
    : landscape(argLandscape) {
    files::SetDataDirectory(data.Path());
    Settings settings;
    settings.Set("device.kind", argDevice);
    const std::string country = TheSettings().Text("device.country");
    if (!country.empty()) settings.Set("device.country", country);
    TheDevice() = ReadDeviceProfile(settings);
    SharedRandom().Seed(argSeed);
    Start();
}

HeadlessRun::~HeadlessRun() {
    loop.reset();
    ResetStage();
}

void HeadlessRun::Restart() {
    loop.reset();
    Start();
}

void HeadlessRun::Start() {
    ResetStage();
    ResetPreferences();
    Clock() = FrameClock();
    TheInput() = Input();
    TheScreen() = Screen();
    TheProgram() = Program();
    Pointers() = PointerDispatcher();

    RunOptions options;
    options.offscreen = true;
    options.landscape = landscape;
    loop = std::make_unique<MainLoop>(std::move(options));
}

void HeadlessRun::Step(int argFrames) {
    for (int i = 0; i < argFrames; ++i) {
        if (--framesLeft < 0) throw std::runtime_error("The run has reached its limit of frames");
        loop->RunFrame();
    }
}

void HeadlessRun::StepSeconds(double argSeconds) {
    Step(static_cast<int>(std::lround(argSeconds / loop->secondsPerFrame)));
}

void HeadlessRun::Down(Vec2 argAt, int argFinger) {
    TheInput().AddTouch(argFinger, TouchPhase::Began, argAt);
}
void HeadlessRun::Move(Vec2 argAt, int argFinger) {
    TheInput().AddTouch(argFinger, TouchPhase::Moved, argAt);
}
void HeadlessRun::Up(Vec2 argAt, int argFinger) {
    TheInput().AddTouch(argFinger, TouchPhase::Ended, argAt);
}

void HeadlessRun::Tap(Vec2 argAt) {
    Down(argAt);
    Up(argAt);
    Step(2);
}

void HeadlessRun::Drag(Vec2 argFrom, Vec2 argTo, int argFrames) {
    Down(argFrom);
    Step();
    for (int i = 1; i <= argFrames; ++i) {
        Move(Lerp(argFrom, argTo, static_cast<float>(i) / static_cast<float>(argFrames)));
        Step();
    }
    Up(argTo);
    Step();
}

void HeadlessRun::PressBack() {
    TheInput().AddKey(Key::Back, true);
    TheInput().AddKey(Key::Back, false);
    Step(2);
}

}  // namespace engine
