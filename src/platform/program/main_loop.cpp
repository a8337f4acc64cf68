#include "platform/program/main_loop.h"

#include "platform/audio/audio_device.h"
#include "platform/audio/audio_output_switch.h"
#include "platform/audio/mixer.h"
#include "platform/base/clock.h"
#include "platform/base/log_sink.h"
#include "platform/base/main_thread.h"
#include "platform/device/screen.h"
#include "platform/draw/framebuffer.h"
#include "platform/draw/renderer.h"
#include "platform/files/preferences.h"
#include "platform/files/settings.h"
#include "platform/input/input.h"
#include "platform/phone/phone.h"
#include "platform/program/program.h"
#include "platform/program/screen_updater.h"
#include "platform/program/single_instance.h"
#include "platform/program/window.h"
#include "platform/scene/stage.h"
#include "platform/text/shaper.h"
#include "platform/ui/pointer_dispatcher.h"

#include <algorithm>
#include <cmath>
#include <csignal>
#include <utility>

namespace engine {

namespace {

void FlushPreferences() {
    if (const FileResult result = ThePreferences().Flush(); !result) {
        log_sink::Write(LogLevel::Error, "The preferences are not saved: " + result.message);
    }
}

// A touch becomes a drag when it has moved by 15 pixels on a screen with 240 pixels per inch.
void SetDragThreshold() {
    Pointers().SetDragThreshold(std::max(1, static_cast<int>(std::nearbyint(TheScreen().Density() / 240.0f * 15.0f))));
}

volatile std::sig_atomic_t isTerminalClosed = 0;

// If the terminal is closed, the program ends as it does when its window is closed. Writing too large a file, or to a
// pipe that nobody reads any more, is an ordinary error and must not end the program before the game is saved.
void HandleSignals() {
    std::signal(SIGXFSZ, SIG_IGN);
    std::signal(SIGPIPE, SIG_IGN);
    if (std::signal(SIGHUP, [](int) { isTerminalClosed = 1; }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

}  // namespace

MainLoop::MainLoop(RunOptions argOptions)
    : secondsPerFrame(argOptions.secondsPerFrame), options(std::move(argOptions)) {
    const bool isShapeChosen = options.width > 0;
    const Surface::Size shape =
        isShapeChosen ? Surface::Size{options.width, options.height} : ScreenUpdater::ShapeOfDevice(options.landscape);
    if (options.offscreen) {
        memory = std::make_unique<MemorySurface>(shape);
        surface = memory.get();
    } else {
        window = std::make_unique<Window>(options.title, shape);
        window->SetOnDisplayLost([this] { End(); });
        surface = window.get();
        renderer = std::make_unique<Renderer>();
        audio = std::make_unique<AudioOutputSwitch>(TheMixer(), std::make_unique<AudioDevice>(TheMixer()));
    }
    HandleSignals();
    phone::StartServices();
    if (window) window->Open();
    screenUpdater = std::make_unique<ScreenUpdater>(*surface, options.landscape, isShapeChosen);
    SetDragThreshold();
    TheProgram().takePicture = [this](int argScale) { return TakePicture(argScale); };
    frameBegan = SecondsSinceBoot();
}

MainLoop::~MainLoop() {
    End();
    TheProgram().takePicture = nullptr;
    if (renderer) renderer->keepsTextures = !options.endsProgram;
    TheShaper().EndPreparing();
}

void MainLoop::End() {
    if (std::exchange(ended, true)) return;
    Notify("HandleAppQuit", &Application::HandleAppQuit);
    FlushPreferences();
}

void MainLoop::Run() {
    while (RunFrame()) {
        const double rest = frameBegan + 1.0 / window->FrameRate(TheProgram().TargetFrameRate()) - SecondsSinceBoot();
        window->Sleep(paused ? 1.0 : rest, TheInput());
    }
    End();
}

bool MainLoop::RunFrame() {
    ++frame;
    if (!paused) AdvanceClock();
    CollectInput();
    HandleLaterInstances();
    HandleSurfaceChanges();
    if (!paused) {
        Stage::Guard("another size of the screen", [&] {
            if (screenUpdater->Update(Clock().RealTime())) SetDragThreshold();
        });
        RunStage();
        TheProgram().splashFinished = true;
    }
    if (audio) audio->Update(SecondsSinceBoot(), !TheInput().Touches().empty());
    return !TheProgram().quitting;
}

void MainLoop::AdvanceClock() {
    if (!options.offscreen) {
        const double now = SecondsSinceBoot();
        Clock().Advance(now - std::exchange(frameBegan, now));
        return;
    }
    Clock().Advance(secondsPerFrame);
    TheMixer().AdvanceSilently(secondsPerFrame);
}

void MainLoop::CollectInput() {
    Input& input = TheInput();
    if (!options.offscreen && !window->Collect(input)) TheProgram().Quit();
    if (std::exchange(isTerminalClosed, 0)) TheProgram().Quit();
    for (const ScriptedInput& step : options.script) {
        if (step.frame == frame) Play(step);
    }
    input.Sample();
}

void MainLoop::HandleLaterInstances() {
    if (!options.copy) return;
    for (const auto& [address, note] : options.copy->TakeCalls()) {
        // The application looks for new data when it gains the focus. It has to do so now, even if the window never
        // lost the focus, so the loss is reported first.
        SetFocus(false);
        surface->ComeToFront();
        if (!note.empty()) TheSettings().Set("launch.data", note);
        if (!address.empty()) TheProgram().ActivateLink(address);
    }
}

void MainLoop::Play(const ScriptedInput& argStep) {
    const Vec2 position{argStep.position.x, static_cast<float>(TheScreen().Height()) - argStep.position.y};
    switch (argStep.kind) {
        case ScriptedInput::Kind::Down:
            TheInput().AddTouch(0, TouchPhase::Began, position);
            break;
        case ScriptedInput::Kind::Move:
            TheInput().AddTouch(0, TouchPhase::Moved, position);
            break;
        case ScriptedInput::Kind::Up:
            TheInput().AddTouch(0, TouchPhase::Ended, position);
            break;
        case ScriptedInput::Kind::Back:
            TheInput().AddKey(Key::Back, true);
            TheInput().AddKey(Key::Back, false);
            break;
    }
}

void MainLoop::HandleSurfaceChanges() {
    if (fullScreen != TheScreen().fullScreen) surface->SetFullScreen(fullScreen = TheScreen().fullScreen);

    // The loss of focus is reported before a pause, the gain of focus after it.
    const bool minimized = surface->IsMinimized();
    const bool focused = surface->HasFocus();
    if (!focused) SetFocus(false);
    if (minimized != paused) SetPaused(minimized);
    if (focused) SetFocus(true);
}

void MainLoop::SetFocus(bool argHasFocus) {
    // The application must be started before it gains the focus.
    if (argHasFocus == hasFocus || !started) return;
    hasFocus = argHasFocus;
    Notify("HandleAppFocus", &Application::HandleAppFocus, argHasFocus);
}

void MainLoop::SetPaused(bool argPaused) {
    paused = argPaused;
    if (!paused) AdvanceClock();  // the whole pause counts as one long frame
    if (audio) audio->SetPaused(argPaused);
    Notify("HandleAppPause", &Application::HandleAppPause, argPaused);
    if (argPaused) FlushPreferences();
}

void MainLoop::RunStage() {
    Stage& stage = TheStage();
    stage.BuildRequestedScenes();
    phone::RunAnswers();
    main_thread::RunPosted();
    Stage::Guard("the touches", [] {
        Pointers().Dispatch(TheInput().Touches());
        Pointers().DispatchWheel(TheInput().MousePosition(), TheInput().WheelMovement());
    });
    StartApplication();
    stage.StartAndUpdate();
    Notify("RunFrame", &Application::RunFrame);
    stage.LateUpdate();
    Stage::Guard("the layout", [&] { stage.Layout(); });
    if (!options.offscreen) Show();
    stage.FreeDestroyed();
}

void MainLoop::StartApplication() {
    Program& program = TheProgram();
    if (program.application && program.application != started) {
        started = program.application;
        Notify("StartApplication", &Application::StartApplication);
    }
    if (!started) return;
    for (const std::string& link : std::exchange(program.links, {})) {
        Stage::Guard("OnDeepLinkActivated", [&] { started->OnDeepLinkActivated(link); });
    }
}

void MainLoop::Notify(const char* argWhat, void (Application::*argMethod)()) {
    if (Application* application = started.Get()) Stage::Guard(argWhat, [&] { (application->*argMethod)(); });
}

void MainLoop::Notify(const char* argWhat, void (Application::*argMethod)(bool), bool argValue) {
    if (Application* application = started.Get()) Stage::Guard(argWhat, [&] { (application->*argMethod)(argValue); });
}

void MainLoop::Show() {
    const Surface::Size size = window->PixelSize();
    if (window->ConsumePictureLoss()) renderer->Invalidate();
    if (renderer->DrawChanges(TheStage(), size.width, size.height)) window->Swap();
}

Bitmap MainLoop::TakePicture(int argScale) {
    if (!window) window = std::make_unique<Window>(options.title);
    if (!renderer) renderer = std::make_unique<Renderer>();
    const int width = TheScreen().Width() * argScale, height = TheScreen().Height() * argScale;
    const Framebuffer frameInMemory(width, height);
    TheStage().Layout();
    renderer->Draw(TheStage(), width, height);
    return renderer->Capture();
}

}  // namespace engine
