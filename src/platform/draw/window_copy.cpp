#include "platform/draw/window_copy.h"

#include <epoxy/gl.h>

#include <utility>

namespace engine {

bool WindowCopy::Begin(int argPixelWidth, int argPixelHeight) {
    int bound = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &bound);
    window = static_cast<unsigned>(bound);
    if (frame && width == argPixelWidth && height == argPixelHeight) {
        frame->Begin();
        return std::exchange(isValid, false);
    }
    width = argPixelWidth;
    height = argPixelHeight;
    frame.emplace(width, height);
    return false;
}

void WindowCopy::Show() {
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, window);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, window);
    isValid = true;
}

}  // namespace engine
