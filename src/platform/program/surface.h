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
    // Asks for a shape, as large as it can be. A desktop may refuse.
    virtual void SetShape(int argWidth, int argHeight) = 0;
    virtual bool HasAskedSize() const = 0;  // false once the player or the desktop has chosen another
    virtual bool HasFocus() const = 0;
    virtual bool IsMinimized() const = 0;
    virtual void ComeToFront() = 0;
    virtual void SetFullScreen(bool argFullScreen) = 0;
};

// What a headless run has in place of a window. The test is the player who pulls and hides it.
class MemorySurface : public Surface {
public:
    explicit MemorySurface(Size argSize) : size(argSize), asked(argSize) {}

    Size PixelSize() const override { return size; }
    void SetShape(int argWidth, int argHeight) override {
        asked = {argWidth, argHeight};
        if (!refuses) size = asked;
    }
    bool HasAskedSize() const override { return size == asked; }
    bool HasFocus() const override { return focused && !minimized; }
    bool IsMinimized() const override { return minimized; }
    void ComeToFront() override {
        minimized = false;
        focused = true;
    }
    void SetFullScreen(bool) override {}

    Size size;
    bool refuses = false;  // as a desktop does that tiles its windows
    bool focused = true;
    bool minimized = false;

private:
    Size asked;
};

}  // namespace engine
