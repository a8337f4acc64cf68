#pragma once

namespace engine {

// Memory that is drawn into instead of the window, from when it is made until it goes. Needs a current OpenGL ES 3
// context.
class PictureFrame {
public:
    PictureFrame(int argWidth, int argHeight);
    ~PictureFrame();
    PictureFrame(const PictureFrame&) = delete;
    PictureFrame& operator=(const PictureFrame&) = delete;

    void Begin() const;  // once more, where something else has been drawn into since

private:
    unsigned frame = 0;
    unsigned pixels = 0;
};

}  // namespace engine
