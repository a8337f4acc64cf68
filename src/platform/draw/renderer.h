#pragma once

#include "platform/draw/bitmap.h"

#include <memory>

namespace engine {

class DrawList;
class Stage;
struct Rect;

// Draws the stage with OpenGL ES 3. A context must be current from its construction to its destruction.
//
// Cameras are drawn in their order: for each, first the meshes that it sees, from back to front, then its canvases. A
// frame that is like the previous one allocates no memory.
class Renderer {
public:
    Renderer();
    ~Renderer();

    // Draws into the bound framebuffer, usually that of the window. The caller has to swap.
    void Draw(Stage& argStage, int argPixelWidth, int argPixelHeight);

    // Draws the next frame of the window. If little has changed since the last one, only that part is drawn. Returns
    // false if nothing has changed, so that no swap is needed.
    bool DrawChanges(Stage& argStage, int argPixelWidth, int argPixelHeight);
    void Invalidate();  // call this if the window has lost its picture

    // Returns the picture that Draw has just drawn. Must be called before swapping.
    Bitmap Capture() const;

    bool keepsTextures = true;  // the destructor saves their pixels for the next renderer

private:
    struct Parts;
    DrawList& Paint(Stage& argStage, int argPixelWidth, int argPixelHeight);
    void DrawPart(const DrawList& argList, const Rect& argPart, int argPixelWidth, int argPixelHeight);
    void Draw(const DrawList& argList, const Rect& argPart, int argPixelWidth, int argPixelHeight);
    void UploadPending(Stage& argStage, int argPixelWidth, int argPixelHeight);
    bool RequestCoveredTextures(Stage& argStage, int argPixelWidth, int argPixelHeight);
    std::unique_ptr<Parts> parts;
};

}  // namespace engine
