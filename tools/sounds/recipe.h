#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace sounds {

// A number, or a range from which each variant draws a random one.
struct Range {
    float from = 0.0f, to = 0.0f;
    Range(float argBoth) : from(argBoth), to(argBoth) {}
    Range(float argFrom, float argTo) : from(argFrom), to(argTo) {}
};

// An object that can be struck, given by the tones with which it rings.
struct Body {
    struct Partial {
        float hertz;
        float ms;  // until the tone has faded by 60 dB
        float db;
    };
    std::vector<Partial> partials;
    float contact = 0.5f;  // ms of contact with the striking object; longer is duller
    float loose = 0.0f;    // largest random change of each partial's frequency, as a fraction
    float beat = 0.0f;     // splits each partial into two that are this many Hz apart, as in metal

    // The noise of the contact.
    float noiseDb = -100.0f;
    float noiseLow = 1000.0f, noiseHigh = 8000.0f;
    float noiseMs = 8.0f;
};

// A strike or a brush, or several of the same kind.
struct Layer {
    std::string body;  // empty for a brush of cloth
    int times = 1;
    Range every = 0.0f;  // ms between them; if 0, each draws its own time from `at`
    Range at = 0.0f;     // ms
    Range db = 0.0f;
    Range pitch = 1.0f;
    Range note = 0.0f;  // semitones
    float ring = 1.0f;  // factor for the length of the tones
    float soft = 1.0f;  // factor for the contact

    // For a brush: its length in ms, the position of its peak from 0 to 1, and its band in Hz at the beginning and end.
    Range ms = 100.0f;
    float peak = 0.4f;
    float low = 400.0f, high = 3000.0f;
    float lowEnd = 400.0f, highEnd = 3000.0f;
};

struct Recipe {
    float level = 0.0f;  // dB of loudness; 0 is the loudest sound of the game, others are negative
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

// Throws an error with file, name and field if a value is invalid.
Cookbook ReadCookbook(const std::string& argPath);

}  // namespace sounds
