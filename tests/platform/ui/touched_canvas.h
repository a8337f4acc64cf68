#pragma once

#include "platform/base/clock.h"
#include "platform/device/profile.h"
#include "platform/device/screen.h"
#include "platform/draw/graphic.h"
#include "platform/scene/build.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"
#include "platform/ui/pointer_dispatcher.h"
#include "support/fresh_stage.h"

namespace engine {

// Catches touches, but draws nothing.
class Surface : public Graphic {
public:
    struct Parts {
        bool catchesTouches = true;
    };
    explicit Surface(const Parts& argParts) { catchesTouches = argParts.catchesTouches; }
    void Draw(DrawList&, Color) override {}
};

// Fixture with a canvas of 2048 by 4096 units on a screen of 1024 by 2048 pixels, and functions that touch it.
class TouchedCanvas : public FreshStage {
protected:
    TouchedCanvas() {
        TheScreen().Show(ScreenOrientation::Portrait, 1024, 2048, DeviceProfile());
        pointers.SetDragThreshold(10);
        Camera& camera = root.AddChild("camera").Add<Camera>(Camera::Parts{});
        canvas.Attach<Canvas>({.camera = &camera});
    }

    // Runs a frame with one finger at argAt, in canvas units from the centre.
    void Finger(TouchPhase argPhase, Vec2 argAt, int argId = 0) {
        pointers.Dispatch({{.id = argId, .phase = argPhase, .position = Pixels(argAt), .movement = {}}});
        EndFrame();
    }
    void Down(Vec2 argAt) { Finger(TouchPhase::Began, argAt); }
    void Move(Vec2 argAt) { Finger(TouchPhase::Moved, argAt); }
    void Up(Vec2 argAt) { Finger(TouchPhase::Ended, argAt); }
    void Tap(Vec2 argAt) {
        Down(argAt);
        Up(argAt);
    }
    void EndFrame(double argSeconds = 1.0 / 60.0) {
        Clock().Advance(argSeconds);
        TheStage().StartAndUpdate();
        TheStage().LateUpdate();
        TheStage().Layout();
    }
    static Vec2 Pixels(Vec2 argAt) { return argAt * 0.5f + Vec2{512, 1024}; }

    PointerDispatcher pointers;
    Build canvas{root.AddRectChild("canvas")};
};

}  // namespace engine
