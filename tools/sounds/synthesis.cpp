#include "tools/sounds/synthesis.h"

#include "platform/base/random.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace sounds {

namespace {

constexpr float kPi = std::numbers::pi_v<float>;
constexpr float kTail = 400.0f;  // ms that a loop may ring on beyond its end; they are added to its beginning

float Gain(float argDb) {
    return std::pow(10.0f, argDb / 20.0f);
}
float Samples(float argMs) {
    return argMs * kRate / 1000.0f;
}

// A band-pass filter, whose limits may change with every sample.
class Band {
public:
    float Step(float argIn, float argLow, float argHigh) {
        const float high = Pole(argHigh), low = Pole(argLow);
        first += high * (argIn - first);
        second += high * (first - second);
        below += low * (second - below);
        deeper += low * (second - below - deeper);
        return second - below - deeper;
    }

private:
    static float Pole(float argHertz) { return 1.0f - std::exp(-2.0f * kPi * argHertz / kRate); }

    float first = 0.0f, second = 0.0f, below = 0.0f, deeper = 0.0f;
};

class Synthesiser {
public:
    Synthesiser(const Cookbook& argBook, std::size_t argLength, std::uint64_t argSeed)
        : out(argLength), book(argBook), random(argSeed) {}

    void Add(const Layer& argLayer, float argNote) {
        const float first = Draw(argLayer.at);
        for (int i = 0; i < argLayer.times; ++i) {
            const bool isRegular = argLayer.every.to > 0.0f;
            const float at = isRegular ? first + static_cast<float>(i) * Draw(argLayer.every)
                             : i       ? Draw(argLayer.at)
                                       : first;
            const auto begin = static_cast<std::size_t>(std::max(Samples(at), 0.0f));
            const float gain = Gain(Draw(argLayer.db));
            const float pitch = Draw(argLayer.pitch) * std::exp2((Draw(argLayer.note) + argNote) / 12.0f);
            if (argLayer.body.empty()) {
                Brush(argLayer, begin, gain, pitch);
            } else {
                Strike(book.bodies.at(argLayer.body), argLayer, begin, gain, pitch);
            }
        }
    }

    std::vector<float> out;

private:
    float Draw(const Range& argRange) {
        return argRange.from + (argRange.to - argRange.from) * static_cast<float>(random.NextReal());
    }
    float Noise() { return static_cast<float>(2.0 * random.NextReal() - 1.0); }

    // Each partial is a resonator that is excited by the same short pulse. A longer pulse excites the high partials
    // less.
    void Strike(const Body& argBody, const Layer& argLayer, std::size_t argBegin, float argGain, float argPitch) {
        std::vector<float> push(static_cast<std::size_t>(Samples(argBody.contact * argLayer.soft)) + 2);
        float sum = 0.0f;
        for (std::size_t i = 0; i < push.size(); ++i) {
            push[i] = std::sin(kPi * (static_cast<float>(i) + 0.5f) / static_cast<float>(push.size()));
            sum += push[i];
        }
        for (const Body::Partial& partial : argBody.partials) {
            const float hertz = partial.hertz * argPitch * (1.0f + argBody.loose * Noise());
            const float gain = argGain * Gain(partial.db) / sum;
            if (argBody.beat > 0.0f) {
                Ring(push, argBegin, hertz - argBody.beat / 2.0f, partial.ms * argLayer.ring, gain * 0.55f);
                Ring(push, argBegin, hertz + argBody.beat / 2.0f, partial.ms * argLayer.ring, gain * 0.45f);
            } else {
                Ring(push, argBegin, hertz, partial.ms * argLayer.ring, gain);
            }
        }
        Band band;
        const float gain = argGain * Gain(argBody.noiseDb);
        const auto length = static_cast<std::size_t>(Samples(argBody.noiseMs) * 1.5f);
        for (std::size_t i = 0; i < length && argBegin + i < out.size(); ++i) {
            const float decay = std::exp(-6.9f * static_cast<float>(i) / Samples(argBody.noiseMs));
            const float attack = std::min(static_cast<float>(i) / static_cast<float>(push.size()), 1.0f);
            out[argBegin + i] += gain * decay * attack * band.Step(Noise(), argBody.noiseLow, argBody.noiseHigh);
        }
    }

    void Ring(const std::vector<float>& argPush, std::size_t argBegin, float argHertz, float argMs, float argGain) {
        if (argHertz > 0.45f * kRate) return;
        const double angle = 2.0 * std::numbers::pi * argHertz / kRate;
        const double radius = std::exp(-6.9 / Samples(argMs));
        const double back = 2.0 * radius * std::cos(angle), further = -radius * radius,
                     scale = std::sin(angle) * argGain;
        double last = 0.0, before = 0.0;
        const std::size_t end =
            std::min(out.size(), argBegin + argPush.size() + static_cast<std::size_t>(1.5f * Samples(argMs)));
        for (std::size_t i = argBegin; i < end; ++i) {
            const double pushed = i - argBegin < argPush.size() ? argPush[i - argBegin] : 0.0;
            const double now = back * last + further * before + scale * pushed;
            before = last;
            last = now;
            out[i] += static_cast<float>(now);
        }
    }

    // Noise with a moving band and a varying volume, as when a hand moves over cloth.
    void Brush(const Layer& argLayer, std::size_t argBegin, float argGain, float argPitch) {
        const auto length = static_cast<std::size_t>(Samples(Draw(argLayer.ms)));
        Band band;
        float weave = 0.0f;
        for (std::size_t i = 0; i < length && argBegin + i < out.size(); ++i) {
            const float share = static_cast<float>(i) / static_cast<float>(length);
            const float swell = share < argLayer.peak ? share / argLayer.peak : (1.0f - share) / (1.0f - argLayer.peak);
            weave += 0.012f * (Noise() - weave);
            const float low = argLayer.low * std::pow(argLayer.lowEnd / argLayer.low, share) * argPitch;
            const float high = argLayer.high * std::pow(argLayer.highEnd / argLayer.high, share) * argPitch;
            const float strength = argGain * swell * swell * (3.0f - 2.0f * swell) * (1.0f + 6.0f * weave);
            out[argBegin + i] += strength * band.Step(Noise(), low, high);
        }
    }

    const Cookbook& book;
    engine::Random random;
};

// Removes the constant part (DC offset). Fades both ends or, for a loop, joins them.
void Finish(std::vector<float>& argSound, std::size_t argLength, bool argLoops) {
    const float pole = std::exp(-2.0f * kPi * 40.0f / kRate);
    float in = 0.0f, out = 0.0f;
    for (float& sample : argSound) {
        out = pole * (out + sample - in);
        in = sample;
        sample = out;
    }
    if (argLoops) {
        for (std::size_t i = argLength; i < argSound.size(); ++i) argSound[i % argLength] += argSound[i];
        argSound.resize(argLength);
        return;
    }
    argSound.resize(argLength);
    constexpr std::size_t kOnset = 10;  // samples; too short to be heard as a fade
    for (std::size_t i = 0; i < kOnset; ++i) argSound[i] *= static_cast<float>(i) / kOnset;
    const std::size_t fade = argLength / 4;
    for (std::size_t i = 0; i < fade; ++i) {
        argSound[argLength - 1 - i] *= 0.5f - 0.5f * std::cos(kPi * static_cast<float>(i) / static_cast<float>(fade));
    }
}

}  // namespace

std::vector<float> Synthesise(const Cookbook& argBook, const std::string& argName, int argVariant) {
    const Recipe& recipe = argBook.recipes.at(argName);
    std::uint64_t seed = static_cast<std::uint64_t>(argVariant);
    for (const char letter : argName) seed = seed * 31 + static_cast<unsigned char>(letter);

    const auto length = static_cast<std::size_t>(Samples(recipe.ms));
    Synthesiser synthesiser(argBook, length + static_cast<std::size_t>(recipe.loops ? Samples(kTail) : 0.0f), seed);
    for (const Layer& layer : recipe.layers) synthesiser.Add(layer, recipe.rise * static_cast<float>(argVariant));
    Finish(synthesiser.out, length, recipe.loops);
    return std::move(synthesiser.out);
}

}  // namespace sounds
