#pragma once

#include "platform/base/vectors.h"

// Functions for the graphics device. Only the sources of this folder include them.
namespace engine::device {

// Number of OpenGL contexts used so far. Handles that belong to an earlier one are invalid.
int Generation();
bool IsAvailable();

void Begin();
void End();

// argHead is inserted before both sources. It consists of whole lines.
unsigned MakeProgram(const char* argHead, const char* argVertexSource, const char* argFragmentSource);

// Limits drawing and clearing to this rectangle. It is in clip space and aligned to whole pixels.
void SetScissor(const Rect& argPlace, int argPixelWidth, int argPixelHeight);

}  // namespace engine::device
