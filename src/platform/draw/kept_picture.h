#pragma once

namespace engine {

// What a window shows, in memory of its own: the window forgets its picture with every swap, and many frames change
// only a little of it, which is then all that is drawn.
class KeptPicture {
public:
    ~KeptPicture();  // while the device is there

    // From here on everything is drawn into it. False where it hasn't the last picture and begins afresh.
    bool Begin(int argPixelWidth, int argPixelHeight);
    void Show();                        // on what was drawn into before
    void Forget() { isWhole = false; }  // the window has another picture now

private:
    void Make(int argPixelWidth, int argPixelHeight);
    void Drop();

    unsigned frame = 0, pixels = 0;
    unsigned window = 0;
    int width = 0, height = 0;
    bool isWhole = false;
};

}  // namespace engine
