#pragma once

namespace engine {

// An off-screen framebuffer. It is drawn into instead of the window from its construction to its destruction. Needs a
// current OpenGL ES 3 context.
class Framebuffer {
public:
    Framebuffer(int argWidth, int argHeight);
    ~Framebuffer();
    Framebuffer(const Framebuffer&) = delete;
    Framebuffer& operator=(const Framebuffer&) = delete;

    void Begin() const;  // binds it again after something else was drawn into

private:
    unsigned frame = 0;
    unsigned pixels = 0;
};

}  // namespace engine
