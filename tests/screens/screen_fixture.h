#pragma once

#include "platform/program/headless_run.h"
#include "screens/screen_stage.h"

#include <gtest/gtest.h>

#include <optional>
#include <string>

namespace QDZ {

// The standard screens on a device, controlled by touch.
class ScreenTest : public testing::Test {
protected:
    void Begin(const std::string& argDevice = "phone", bool argLandscape = false) {
        run.reset();
        run.emplace(argDevice, argLandscape);
        ScreenStage::onStarted = nullptr;
        ScreenStage::Build(TheStage().Root());
        run->Step(2);
        ui = QDZStandardUIManager::QdzInstance();
    }
    void Settle() { run->StepSeconds(0.5); }

    Vec2 PixelsOf(const RectNode& argRect, Vec2 argFraction = {0.5f, 0.5f}) const {
        return ui->GetUiCamera().WorldToScreen(argRect.WorldPoint(argFraction)).XY();
    }
    template <typename T>
    void Tap(const Ref<T>& argWidget) {
        run->Tap(PixelsOf(argWidget->GetRect()));
    }
    void Turn(ScreenOrientation argSide) {
        TheScreen().SetOrientation(argSide);
        run->Step(2);
    }

    std::optional<HeadlessRun> run;
    QDZStandardUIManager* ui = nullptr;
};

}  // namespace QDZ
