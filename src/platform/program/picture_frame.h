#pragma once

namespace engine {

// While one lives, drawing goes into memory of this size instead of the window. Needs a current OpenGL ES 3 context.
class PictureFrame {
public:
    PictureFrame(int argWidth, int argHeight);
    ~PictureFrame();
    PictureFrame(const PictureFrame&) = delete;
    PictureFrame& operator=(const PictureFrame&) = delete;

private:
    unsigned frame = 0;
    unsigned pixels = 0;
};

}  // namespace engine
