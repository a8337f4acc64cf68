#include "platform/draw/framebuffer.h"

#include <epoxy/gl.h>

namespace engine {

Framebuffer::Framebuffer(int argWidth, int argHeight) {
    glGenRenderbuffers(1, &pixels);
    glBindRenderbuffer(GL_RENDERBUFFER, pixels);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, argWidth, argHeight);
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, pixels);
}

void Framebuffer::Begin() const {
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
}

Framebuffer::~Framebuffer() {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDeleteFramebuffers(1, &frame);
    glDeleteRenderbuffers(1, &pixels);
}

}  // namespace engine
