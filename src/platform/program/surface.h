#pragma once

namespace engine {

// What the screen is shown on: a window, or a piece of memory.
class Surface {
public:
    struct Size {
        int width = 0, height = 0;
        bool operator==(const Size&) const = default;
    };

    virtual ~Surface() = default;
    virtual Size PixelSize() const = 0;
    virtual void SetShape(int argWidth, int argHeight) = 0;  // as large as it can
    virtual bool HasFocus() const = 0;
    virtual bool IsMinimized() const = 0;
    virtual void ComeToFront() = 0;
    virtual void SetFullScreen(bool argFullScreen) = 0;
};

// What a headless run has in place of a window. The test is the player who pulls and hides it.
class MemorySurface : public Surface {
public:
    Size PixelSize() const override { return size; }
    void SetShape(int argWidth, int argHeight) override { size = {argWidth, argHeight}; }
    bool HasFocus() const override { return focused && !minimized; }
    bool IsMinimized() const override { return minimized; }
    void ComeToFront() override {
        minimized = false;
        focused = true;
    }
    void SetFullScreen(bool) override {}

    Size size;
    bool focused = true;
    bool minimized = false;
};

}  // namespace engine
