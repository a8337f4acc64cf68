#pragma once

#include <vector>

namespace sounds {

// Returns the perceived loudness of a short sound in dB: the energy of its loudest tenth of a second, weighted by the
// sensitivity of the ear. That is about the time over which the ear adds up sound.
float Loudness(const std::vector<float>& argSound);

float Peak(const std::vector<float>& argSound);  // in dB; 0 is full scale

}  // namespace sounds
