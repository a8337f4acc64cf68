#pragma once

#include "platform/program/surface.h"

#include <functional>
#include <memory>
#include <string>

namespace engine {

class Input;

// The desktop's window with an OpenGL ES 3 context. The main loop's own.
class Window : public Surface {
public:
    // Throws where there is no display, or none with OpenGL ES 3. One without a shape needs no display and shows
    // nothing, but can be drawn with.
    explicit Window(const std::string& argTitle, Size argShape = {});
    ~Window() override;

    // Called in the middle of whatever the window was asked for when its display went away. There is no way back: the
    // program ends when this returns.
    void SetLastAct(std::function<void()> argLastAct);

    void Open();
    Size PixelSize() const override;
    void SetShape(int argWidth, int argHeight) override;
    bool HasAskedSize() const override;
    bool HasFocus() const override;
    bool IsMinimized() const override;
    void ComeToFront() override;
    void SetFullScreen(bool argFullScreen) override;
    void Swap();
    // Has the desktop lost the picture since this was last asked?
    bool TakeLoss();

    // Passes on what the player did. False once somebody has closed the window.
    bool Collect(Input& argInput);
    // The same for so long, or until something is pressed.
    void Sleep(double argSeconds, Input& argInput);

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};

}  // namespace engine
