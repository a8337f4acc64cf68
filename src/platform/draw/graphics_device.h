#pragma once

#include "platform/base/vectors.h"

// What the sources of this folder share about the graphics device; nobody else includes it.
namespace engine::device {

// Counts the contexts that were drawn with. Handles of an earlier one mean nothing.
int Age();
bool IsThere();

void Begin();
void End();

// The head, a line or more, comes before both sources.
unsigned MakeProgram(const char* argHead, const char* argVertexSource, const char* argFragmentSource);

// From here on nothing is drawn or cleared outside of this place, whose whole pixels are told in clip space.
void DrawWithin(const Rect& argPlace, int argPixelWidth, int argPixelHeight);

}  // namespace engine::device
