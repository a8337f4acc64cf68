#pragma once

#include "localization/localization.h"
#include "platform/device/profile.h"
#include "platform/files/files.h"
#include "platform/files/preferences.h"
#include "platform/files/settings.h"
#include "platform/text/shaper.h"

#include <gtest/gtest.h>

#include <unistd.h>
#include <filesystem>
#include <string>

namespace KRT {

// A device with English texts and a few in other languages.
class LocalizationTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        folder = std::filesystem::temp_directory_path() / ("localization_" + std::to_string(getpid()));
        std::filesystem::create_directories(folder / "texts");
        const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
        std::filesystem::create_directory_symlink(program.parent_path().parent_path() / "data/fonts", folder / "fonts");
        TheSettings().Set("resources", folder);
        files::SetDataDirectory(folder);
        files::Replace(folder / "texts/EN.txt",
                       "# Texts\n"
                       "QDZ_DONE = Done\n"
                       "KRT_MAY = may = 5\\nor so\n"
                       "QDZ_TIME_VALUE_MINUTES = {0}:{1:00}\n"
                       "QDZ_NUMBER_STRING_SEVEN = Seven\n"
                       "TESSARON_PASS = {0} of {1}\n");
        files::Replace(folder / "texts/DE.txt", "QDZ_DONE = Fertig\nTESSARON_PASS = \n");
        files::Replace(folder / "texts/ZH-HANS.txt", "QDZ_DONE = 完成\n");
        files::Replace(folder / "texts/KO.txt", "font = missing.ttf\nQDZ_DONE = 완료\n");
    }
    static void TearDownTestSuite() {
        TheShaper().EndPreparing();
        std::filesystem::remove_all(folder);
    }

    void SetUp() override {
        ThePreferences().DeleteAll();
        Start("en", "US");
    }

    static void Start(const std::string& argLanguage, const std::string& argCountry) {
        TheDevice().language = argLanguage;
        TheDevice().country = argCountry;
        KRTLocalization::Restart();
    }

    static inline std::filesystem::path folder;
};

}  // namespace KRT
