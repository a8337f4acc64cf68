#pragma once

#include "platform/draw/bitmap.h"

#include <memory>

namespace engine {

class DrawList;
class Stage;

// Draws the stage with OpenGL ES 3. Made once the window has a context of that kind and it is current; ends before it.
//
// For each camera by its order: the meshes it sees, back to front, then its canvases. Costs no memory in a frame that
// is like the one before.
class Renderer {
public:
    Renderer();
    ~Renderer();

    // Into the bound framebuffer, the window's own as a rule. Swapping is up to the caller.
    void Draw(Stage& argStage, int argPixelWidth, int argPixelHeight);

    // The same for a window that still shows what this has drawn there last. False where the stage looks as it did
    // then: nothing is drawn, and nothing need be swapped.
    bool DrawChanges(Stage& argStage, int argPixelWidth, int argPixelHeight);
    void Forget();  // the window has lost its picture

    // The same for a list that somebody else has filled.
    void Draw(DrawList& argList, int argPixelWidth, int argPixelHeight);

    // What Draw has just left there. Call it before swapping.
    Bitmap Capture() const;

    struct Figures {
        int drawCalls = 0;
        int vertices = 0;
        int items = 0;  // graphics and meshes
    };
    const Figures& LastFrame() const;

    bool keepsTextures = true;  // they outlive it, for the next one to draw

private:
    struct Parts;
    bool AskForCovered(Stage& argStage, int argPixelWidth, int argPixelHeight);
    std::unique_ptr<Parts> parts;
};

}  // namespace engine
