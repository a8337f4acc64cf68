#include "platform/draw/group_framebuffers.h"

#include "platform/draw/graphics_device.h"

#include <epoxy/gl.h>

#include <algorithm>

namespace engine {

GroupFramebuffers::~GroupFramebuffers() {
    Drop(0);
}

void GroupFramebuffers::BeginFrame(int argPixelWidth, int argPixelHeight, const Rect& argDrawn) {
    if (width != argPixelWidth || height != argPixelHeight) Drop(0);
    width = argPixelWidth;
    height = argPixelHeight;
    drawn = argDrawn;
    depth = deepest = 0;
    int bound = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &bound);
    window = static_cast<unsigned>(bound);
}

void GroupFramebuffers::Begin(const Rect& argInClipSpace) {
    if (depth == frames.size()) frames.push_back(Make());
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, 0);  // a texture that is bound for reading cannot be drawn into
    glBindFramebuffer(GL_FRAMEBUFFER, frames[depth].buffer);
    deepest = std::max(deepest, ++depth);

    device::SetScissor(argInClipSpace, width, height);
    glClearColor(0.0f, 0.0f, 0.0f, 0.0f);
    glClear(GL_COLOR_BUFFER_BIT);
    device::SetScissor(drawn, width, height);
}

unsigned GroupFramebuffers::End() {
    --depth;
    glBindFramebuffer(GL_FRAMEBUFFER, depth > 0 ? frames[depth - 1].buffer : window);
    return frames[depth].texture;
}

void GroupFramebuffers::EndFrame() {
    Drop(deepest);
}

GroupFramebuffers::Frame GroupFramebuffers::Make() const {
    Frame frame;
    glGenTextures(1, &frame.texture);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, frame.texture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    for (const unsigned filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_NEAREST);
    glGenFramebuffers(1, &frame.buffer);
    glBindFramebuffer(GL_FRAMEBUFFER, frame.buffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, frame.texture, 0);
    return frame;
}

void GroupFramebuffers::Drop(std::size_t argKept) {
    for (std::size_t i = argKept; i < frames.size(); ++i) {
        glDeleteFramebuffers(1, &frames[i].buffer);
        glDeleteTextures(1, &frames[i].texture);
    }
    frames.resize(std::min(argKept, frames.size()));
}

}  // namespace engine
