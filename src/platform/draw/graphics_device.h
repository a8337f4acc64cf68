#pragma once

#include "platform/base/families.h"

// What the sources of this folder share about the graphics device; nobody else includes it.
namespace engine::device {

// Counts the contexts that were drawn with. Handles of an earlier one mean nothing.
int Age();
bool IsThere();

void Begin();
void End();

// The head, a line or more, comes before both sources.
unsigned MakeProgram(const char* argHead, const char* argVertexSource, const char* argFragmentSource);

}  // namespace engine::device
