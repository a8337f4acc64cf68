#include "tools/sounds/loudness.h"
#include "tools/sounds/recipe.h"
#include "tools/sounds/synthesis.h"

#include <cmath>
#include <cstdint>
#include <exception>
#include <filesystem>
#include <fstream>
#include <iomanip>
#include <iostream>
#include <stdexcept>

// sounds RECIPES.json FOLDER   writes NAME.wav, or NAME_1.wav and so on, and their measurements to sounds.txt. All other
//                              WAV files in the folder are deleted.
namespace {

constexpr float kLoudest = -17.0f;  // loudness in dB of a sound of level 0; leaves headroom for several at once

void WriteWav(const std::filesystem::path& argPath, const std::vector<float>& argSound) {
    std::ofstream file(argPath, std::ios::binary);
    const auto number = [&](std::uint32_t argValue, int argBytes) {
        for (int i = 0; i < argBytes; ++i) file.put(static_cast<char>(argValue >> (8 * i)));
    };
    const auto size = static_cast<std::uint32_t>(2 * argSound.size());
    file << "RIFF";
    number(36 + size, 4);
    file << "WAVEfmt ";
    number(16, 4);
    number(1, 2);  // PCM
    number(1, 2);  // one channel
    number(sounds::kRate, 4);
    number(2 * sounds::kRate, 4);
    number(2, 2);
    number(16, 2);
    file << "data";
    number(size, 4);
    for (const float sample : argSound) number(static_cast<std::uint32_t>(std::lround(sample * 32767.0f)), 2);
    file.close();
    if (!file) throw std::runtime_error("Cannot write " + argPath.string());
}

void Make(const std::string& argRecipes, const std::filesystem::path& argFolder) {
    const sounds::Cookbook book = sounds::ReadCookbook(argRecipes);
    std::filesystem::create_directories(argFolder);
    for (const auto& old : std::filesystem::directory_iterator(argFolder)) {
        if (old.path().extension() == ".wav") std::filesystem::remove(old);
    }
    std::ofstream measures(argFolder / "sounds.txt");
    measures << std::fixed << std::setprecision(1);
    for (const auto& [name, recipe] : book.recipes) {
        for (int variant = 0; variant < recipe.variants; ++variant) {
            std::vector<float> sound = sounds::Synthesise(book, name, variant);
            const float gain = std::pow(10.0f, (kLoudest + recipe.level - sounds::Loudness(sound)) / 20.0f);
            for (float& sample : sound) sample *= gain;
            const std::string file = recipe.variants > 1 ? name + "_" + std::to_string(variant + 1) : name;
            if (sounds::Peak(sound) > -0.5f)
                throw std::runtime_error(file + " is clipped at its peaks; lower its level");
            WriteWav(argFolder / (file + ".wav"), sound);
            measures << std::setw(6) << recipe.ms << " ms " << std::setw(6) << sounds::Loudness(sound) << " dB, peak "
                     << std::setw(5) << sounds::Peak(sound) << " dB  " << file << '\n';
        }
    }
}

}  // namespace

int main(int argCount, char** argValues) {
    try {
        if (argCount != 3) throw std::runtime_error("Use: sounds RECIPES.json FOLDER");
        Make(argValues[1], argValues[2]);
    } catch (const std::exception& problem) {
        std::cerr << problem.what() << '\n';
        return 1;
    }
}
