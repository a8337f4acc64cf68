#pragma once

namespace engine {

// The window in which the screen is shown, or its replacement in memory.
class Surface {
public:
    struct Size {
        int width = 0, height = 0;
        bool operator==(const Size&) const = default;
    };

    virtual ~Surface() = default;
    virtual Size PixelSize() const = 0;
    // Requests the largest size with this aspect ratio. The desktop may refuse.
    virtual void SetShape(int argWidth, int argHeight) = 0;
    virtual bool HasRequestedSize() const = 0;  // false once the player or the desktop has chosen another
    virtual bool HasFocus() const = 0;
    virtual bool IsMinimized() const = 0;
    virtual void ComeToFront() = 0;
    virtual void SetFullScreen(bool argFullScreen) = 0;
};

// Replaces the window in runs without a display. Tests change its fields, as a player would resize or hide a window.
class MemorySurface : public Surface {
public:
    explicit MemorySurface(Size argSize) : size(argSize), asked(argSize) {}

    Size PixelSize() const override { return size; }
    void SetShape(int argWidth, int argHeight) override {
        asked = {argWidth, argHeight};
        if (!refuses) size = asked;
    }
    bool HasRequestedSize() const override { return size == asked; }
    bool HasFocus() const override { return focused && !minimized; }
    bool IsMinimized() const override { return minimized; }
    void ComeToFront() override {
        minimized = false;
        focused = true;
    }
    void SetFullScreen(bool) override {}

    Size size;
    bool refuses = false;  // ignores SetShape, like a desktop that tiles its windows
    bool focused = true;
    bool minimized = false;

private:
    Size asked;
};

}  // namespace engine
