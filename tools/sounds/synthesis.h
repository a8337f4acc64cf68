#pragma once

#include "tools/sounds/recipe.h"

#include <string>
#include <vector>

namespace sounds {

constexpr int kRate = 48000;

// One variant, counted from 0, at whatever loudness comes out. The same name and number always give the same samples.
std::vector<float> Synthesise(const Cookbook& argBook, const std::string& argName, int argVariant);

}  // namespace sounds
