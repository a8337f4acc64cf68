#pragma once

#include "platform/draw/framebuffer.h"

#include <optional>

namespace engine {

// A copy of the picture in the window, which the window loses with every swap. With the copy, only the changed part of
// a frame must be drawn. Must be destroyed before the OpenGL context.
class WindowCopy {
public:
    // Starts drawing into the copy. Returns false if the copy is not up to date: then the whole picture must be drawn.
    bool Begin(int argPixelWidth, int argPixelHeight);
    void Show();                            // copies it to the framebuffer that was bound before Begin
    void Invalidate() { isValid = false; }  // call this if the window was drawn without the copy

private:
    std::optional<Framebuffer> frame;
    int width = 0, height = 0;
    unsigned window = 0;
    bool isValid = false;
};

}  // namespace engine
