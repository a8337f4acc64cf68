#pragma once

#include "tools/sounds/recipe.h"

#include <string>
#include <vector>

namespace sounds {

constexpr int kRate = 48000;

// Returns one variant of a sound, counted from 0. Its loudness is not adjusted. The same name and number always give
// the same samples.
std::vector<float> Synthesise(const Cookbook& argBook, const std::string& argName, int argVariant);

}  // namespace sounds
