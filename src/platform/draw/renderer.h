#pragma once

#include "platform/draw/bitmap.h"

#include <memory>

namespace engine {

class DrawList;
class Stage;
struct Rect;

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

    // The same for the window, frame after frame: where little has changed since the last one, no more than that is
    // drawn. False where nothing has, and nothing need be swapped.
    bool DrawChanges(Stage& argStage, int argPixelWidth, int argPixelHeight);
    void Forget();  // the window has lost its picture

    // What Draw has just left there. Call it before swapping.
    Bitmap Capture() const;

    bool keepsTextures = true;  // they outlive it, for the next one to draw

private:
    struct Parts;
    DrawList& Paint(Stage& argStage, int argPixelWidth, int argPixelHeight);
    void DrawPart(const DrawList& argList, const Rect& argPart, int argPixelWidth, int argPixelHeight);
    void Draw(const DrawList& argList, const Rect& argPart, int argPixelWidth, int argPixelHeight);
    void UploadWanted(Stage& argStage, int argPixelWidth, int argPixelHeight);
    bool AskForCovered(Stage& argStage, int argPixelWidth, int argPixelHeight);
    std::unique_ptr<Parts> parts;
};

}  // namespace engine
