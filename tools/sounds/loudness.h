#pragma once

#include <vector>

namespace sounds {

// How loud a short sound appears, in dB: its energy where the ear is sensitive, over the loudest tenth of a second,
// which is about as long as the ear adds up.
float Loudness(const std::vector<float>& argSound);

float Peak(const std::vector<float>& argSound);  // dB below full scale

}  // namespace sounds
