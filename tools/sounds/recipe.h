#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace sounds {

// A number, or two between which every variant draws its own.
struct Range {
    float from = 0.0f, to = 0.0f;
    Range(float argBoth) : from(argBoth), to(argBoth) {}
    Range(float argFrom, float argTo) : from(argFrom), to(argTo) {}
};

// Something that sounds when it is struck, as the tones that it rings with.
struct Body {
    struct Partial {
        float hertz;
        float ms;  // until it has faded by 60 dB
        float db;
    };
    std::vector<Partial> partials;
    float contact = 0.5f;  // ms that whatever strikes it stays on it; the longer, the duller
    float loose = 0.0f;    // share by which every strike moves each partial
    float beat = 0.0f;     // Hz between the two halves of each partial, as metal has them

    // The touch itself.
    float noiseDb = -100.0f;
    float noiseLow = 1000.0f, noiseHigh = 8000.0f;
    float noiseMs = 8.0f;
};

// One strike or brush, or several alike.
struct Layer {
    std::string body;  // empty for a brush of cloth
    int times = 1;
    Range every = 0.0f;  // ms between them; else each draws its own time from `at`
    Range at = 0.0f;     // ms
    Range db = 0.0f;
    Range pitch = 1.0f;
    Range note = 0.0f;  // semitones
    float ring = 1.0f;  // how much longer or shorter than usual
    float soft = 1.0f;  // times the contact

    // Of a brush: how long, where it is strongest, and its band in Hz at the beginning and at the end.
    Range ms = 100.0f;
    float peak = 0.4f;
    float low = 400.0f, high = 3000.0f;
    float lowEnd = 400.0f, highEnd = 3000.0f;
};

struct Recipe {
    float level = 0.0f;  // dB of loudness below the loudest sound of the game
    float ms = 100.0f;
    int variants = 1;
    float rise = 0.0f;  // semitones from one variant to the next
    bool loops = false;
    std::vector<Layer> layers;
};

struct Cookbook {
    std::map<std::string, Body> bodies;
    std::map<std::string, Recipe> recipes;
};

// Throws with file, name and field for what makes no sense.
Cookbook ReadCookbook(const std::string& argPath);

}  // namespace sounds
