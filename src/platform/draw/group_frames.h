#pragma once

#include "platform/base/vectors.h"

#include <cstddef>
#include <vector>

namespace engine {

// Pictures as large as the window that groups are painted on before they are put there as a whole; one for each group
// inside another. They go again with the first frame that needs none.
class GroupFrames {
public:
    ~GroupFrames();  // while the device is there

    void BeginFrame(int argPixelWidth, int argPixelHeight, const Rect& argDrawn);  // the part of it that is drawn
    // From here on everything goes on a picture of its own, which is empty where the group will be.
    void Begin(const Rect& argInClipSpace);
    unsigned End();  // back to where the group belongs; the texture that it is on
    void EndFrame();

private:
    struct Frame {
        unsigned buffer = 0, texture = 0;
    };
    Frame Make() const;
    void Drop(std::size_t argKept);

    std::vector<Frame> frames;
    int width = 0, height = 0;
    unsigned window = 0;  // what the frame is drawn into
    Rect drawn;
    std::size_t depth = 0;  // of groups that are open
    std::size_t deepest = 0;
};

}  // namespace engine
