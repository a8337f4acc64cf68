#include "tools/sounds/synthesis.h"

#include "tools/sounds/loudness.h"

#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>
#include <fstream>
#include <numbers>
#include <stdexcept>

namespace sounds {

namespace {

TEST(Sounds, BeginAndEndInSilenceUnlessLooped) {
    const Cookbook book = ReadCookbook("assets/sounds/recipes.json");
    ASSERT_FALSE(book.recipes.empty());
    for (const auto& [name, recipe] : book.recipes) {
        std::vector<float> sound = Synthesise(book, name, recipe.variants - 1);
        const float peak = std::pow(10.0f, Peak(sound) / 20.0f);
        if (recipe.loops) {  // the end must continue at the beginning
            EXPECT_LT(std::abs(sound.front() - sound.back()), 0.1f * peak) << name;
        } else {
            EXPECT_LT(std::abs(sound.front()), 0.001f * peak) << name;
            EXPECT_LT(std::abs(sound.back()), 0.001f * peak) << name;
        }
    }
}

TEST(Sounds, LoudnessIsWeightedLikeHumanHearing) {
    const auto tone = [](float argHertz, float argSeconds) {
        std::vector<float> sound(static_cast<std::size_t>(argSeconds * kRate));
        for (std::size_t i = 0; i < sound.size(); ++i) {
            sound[i] = std::sin(2.0f * std::numbers::pi_v<float> * argHertz * static_cast<float>(i) / kRate);
        }
        return Loudness(sound);
    };
    EXPECT_NEAR(tone(997.0f, 0.5f), -3.01f + 0.69f, 0.1f);
    EXPECT_NEAR(tone(997.0f, 0.05f), tone(997.0f, 0.5f) - 3.0f, 0.2f);  // half as long as the window of the measurement
    EXPECT_LT(tone(40.0f, 0.5f), -6.0f);
}

TEST(Sounds, ReportTheFieldOfARecipeThatIsWrong) {
    const std::string path = std::filesystem::temp_directory_path() / "recipes_test.json";
    std::ofstream(path) << R"({"sounds": {"bang": {"ms": 50, "layers": [{"brush": 20, "volume": 3}]}}})";
    try {
        ReadCookbook(path);
        ADD_FAILURE() << "It was accepted";
    } catch (const std::runtime_error& fault) {
        EXPECT_NE(std::string(fault.what()).find("sounds.bang.layers.0.volume: this field is not known"),
                  std::string::npos)
            << fault.what();
    }
    std::filesystem::remove(path);
}

}  // namespace

}  // namespace sounds
