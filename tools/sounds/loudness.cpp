#include "tools/sounds/loudness.h"

#include "tools/sounds/synthesis.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace sounds {

namespace {

struct Filter {
    double b0, b1, b2, a1, a2;
    double x1 = 0.0, x2 = 0.0, y1 = 0.0, y2 = 0.0;

    double Step(double argIn) {
        const double out = b0 * argIn + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        x2 = std::exchange(x1, argIn);
        y2 = std::exchange(y1, out);
        return out;
    }
};

}  // namespace

float Loudness(const std::vector<float>& argSound) {
    // The weighting of ITU-R BS.1770, for 48 kHz.
    Filter head{1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585};
    Filter low{1.0, -2.0, 1.0, -1.99004745483398, 0.99007225036621};
    constexpr std::size_t kWindow = kRate / 10;
    std::vector<double> energy(argSound.size() + 1);
    double loudest = 1e-12;
    for (std::size_t i = 0; i < argSound.size(); ++i) {
        const double weighted = low.Step(head.Step(argSound[i]));
        energy[i + 1] = energy[i] + weighted * weighted;
        loudest = std::max(loudest, energy[i + 1] - energy[i + 1 > kWindow ? i + 1 - kWindow : 0]);
    }
    return static_cast<float>(10.0 * std::log10(loudest / kWindow));
}

float Peak(const std::vector<float>& argSound) {
    float peak = 1e-6f;
    for (const float sample : argSound) peak = std::max(peak, std::abs(sample));
    return 20.0f * std::log10(peak);
}

}  // namespace sounds
