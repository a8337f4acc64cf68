#include "platform/draw/kept_picture.h"

#include <epoxy/gl.h>

#include <utility>

namespace engine {

KeptPicture::~KeptPicture() {
    Drop();
}

bool KeptPicture::Begin(int argPixelWidth, int argPixelHeight) {
    int bound = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &bound);
    window = static_cast<unsigned>(bound);
    if (width != argPixelWidth || height != argPixelHeight) Make(argPixelWidth, argPixelHeight);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    return std::exchange(isWhole, false);
}

void KeptPicture::Show() {
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, window);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, window);
    isWhole = true;
}

void KeptPicture::Make(int argPixelWidth, int argPixelHeight) {
    Drop();
    width = argPixelWidth;
    height = argPixelHeight;
    isWhole = false;
    glGenRenderbuffers(1, &pixels);
    glBindRenderbuffer(GL_RENDERBUFFER, pixels);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, width, height);
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, pixels);
}

void KeptPicture::Drop() {
    glDeleteFramebuffers(1, &frame);
    glDeleteRenderbuffers(1, &pixels);
}

}  // namespace engine
