#pragma once

#include "platform/draw/picture_frame.h"

#include <optional>

namespace engine {

// What a window shows, in memory of its own: the window forgets its picture with every swap, and many frames change
// only a little of it, which is then all that is drawn. Ends while the device is there.
class KeptPicture {
public:
    // From here on everything is drawn into it. False where it hasn't the last picture and begins afresh.
    bool Begin(int argPixelWidth, int argPixelHeight);
    void Show();                        // on what was drawn into before
    void Forget() { isWhole = false; }  // the window has another picture now

private:
    std::optional<PictureFrame> frame;
    int width = 0, height = 0;
    unsigned window = 0;
    bool isWhole = false;
};

}  // namespace engine
