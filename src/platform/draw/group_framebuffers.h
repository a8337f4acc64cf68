#pragma once

#include "platform/base/vectors.h"

#include <cstddef>
#include <vector>

namespace engine {

// Framebuffers of the window's size. Each group is drawn into one of them, then drawn from there as a single picture.
// Nested groups use one each. Framebuffers that a frame does not need are deleted at its end.
class GroupFramebuffers {
public:
    ~GroupFramebuffers();  // requires that the OpenGL context still exists

    void BeginFrame(int argPixelWidth, int argPixelHeight, const Rect& argDrawn);  // the part of the window to draw
    // Starts drawing into a separate framebuffer, which is cleared where the group will be.
    void Begin(const Rect& argInClipSpace);
    unsigned End();  // switches back to the previous framebuffer and returns the group's texture
    void EndFrame();

private:
    struct Frame {
        unsigned buffer = 0, texture = 0;
    };
    Frame Make() const;
    void Drop(std::size_t argKept);

    std::vector<Frame> frames;
    int width = 0, height = 0;
    unsigned window = 0;  // framebuffer into which the whole frame is drawn
    Rect drawn;
    std::size_t depth = 0;  // number of open groups
    std::size_t deepest = 0;
};

}  // namespace engine
