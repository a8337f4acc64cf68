#pragma once

#include "platform/program/headless_run.h"
#include "screens/screen_stage.h"
#include "services/ads/ad_loading_template.h"
#include "services/ads/ad_manager.h"
#include "services/ads/scripted_library.h"

#include <gtest/gtest.h>

namespace KRT {

// An ad manager that has been started, and the library behind it.
class AdsTest : public testing::Test {
protected:
    AdsTest() {
        QDZ::ScreenStage::onStarted = nullptr;
        templates::Register(kAdLoadingTemplate);
        QDZ::ScreenStage::Build(TheStage().Root());
        ads = &TheStage().Root().AddChild("ads").Add<KRTAdManager>();
        run.Step();
        ads->DoFirstUpdate();
    }
    void StartLibrary() { ads->InitializeAds(true, nullptr); }

    // What happens, one letter each.
    Action Note(const char* argWhat) {
        return [this, argWhat] { journal += argWhat; };
    }
    std::string TakeJournal() { return std::exchange(journal, {}); }

    HeadlessRun run;
    ScriptedLibrary library;
    KRTAdManager* ads = nullptr;
    std::string journal;
};

}  // namespace KRT
