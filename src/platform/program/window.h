#pragma once

#include "platform/program/surface.h"

#include <functional>
#include <memory>
#include <string>

namespace engine {

class Input;

// A window on the desktop with an OpenGL ES 3 context. Used only by the main loop.
class Window : public Surface {
public:
    // Throws if there is no display with OpenGL ES 3. Without a shape, the window needs no display and stays invisible,
    // and only provides the context.
    explicit Window(const std::string& argTitle, Size argShape = {});
    ~Window() override;

    // The callback is called when the display has gone, possibly in the middle of another function of this class. The
    // program ends when it returns.
    void SetOnDisplayLost(std::function<void()> argOnDisplayLost);

    void Open();
    Size PixelSize() const override;
    void SetShape(int argWidth, int argHeight) override;
    bool HasRequestedSize() const override;
    bool HasFocus() const override;
    bool IsMinimized() const override;
    void ComeToFront() override;
    void SetFullScreen(bool argFullScreen) override;
    void Swap();
    // Returns the frame rate for this target. Targets below 60 are returned unchanged. For 60, the result suits the
    // screen: each frame is visible for the same number of refreshes, so that motion is even.
    double FrameRate(int argTarget) const;
    // Returns true if the picture may have been lost since the last call.
    bool ConsumePictureLoss();

    // Adds the player's input to argInput. Returns false once the window is closed.
    bool Collect(Input& argInput);
    // Waits for this long and collects input. Returns early if something is pressed or the window changes.
    void Sleep(double argSeconds, Input& argInput);

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};

}  // namespace engine
