#pragma once

#include "platform/program/headless_run.h"
#include "screens/screen_stage.h"
#include "services/ads/ad_loading_template.h"
#include "services/ads/ad_manager.h"
#include "services/ads/scripted_library.h"

#include <gtest/gtest.h>

namespace KRT {

// An ad manager after its first update, with a scripted ad library.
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

    // Returns an action that appends argWhat to the journal.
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
