#pragma once

#include "app/app_screen_manager.h"
#include "app/timer_manager.h"
#include "localization/loc_string.h"
#include "platform/base/clock.h"
#include "platform/input/input.h"
#include "platform/program/program.h"
#include "platform/scene/stage.h"
#include "screens/header_controller.h"
#include "screens/standard_ui_manager.h"
#include "screens/toolbar_controller.h"
#include "tween/tween_manager.h"
#include "ui/screen_steps.h"
#include "ui/ui_root.h"

#include <algorithm>

namespace QDZ {

// A UI manager with the standard screens, without changes for a game.
class SampleUIManager : public QDZStandardUIManager {
public:
    explicit SampleUIManager(const Parts& argParts) : QDZStandardUIManager(argParts) {
        prefabDefs.defaultToolbarPath = toolbarPath;
    }

    const QDZStandardLazyLoadingDefinitions& PrefabDefs() const override { return prefabDefs; }
    std::string GetMessageBoxAppIcon() const override { return "img_tessaron_icon_messagebox"; }

    QDZStandardLazyLoadingDefinitions prefabDefs;
    static inline std::string toolbarPath = QDZStandardLazyLoadingDefinitions().defaultToolbarPath;
    static inline QDZListViewEntries settings, statistics;  // set before the first update
    int timesReset = 0;

protected:
    QDZListViewEntries GetSettingsMenuEntries() override { return settings; }
    QDZListViewEntries GetStatisticsMenuEntries() override { return statistics; }
    void HandleResetStatistics() override { ++timesReset; }
    void SetUpToolbar() override {
        QDZStandardUIManager::SetUpToolbar();
        using Slot = QDZToolbarButtonSlot;
        // Names instead of members of LocKey, so that a new text does not cause all tests of screens to be compiled.
        const auto set = [&](Slot argSlot, const std::string& argPicture, std::string_view argKeyName) {
            const std::string name = LocStringExtentions::Get(LocString::FromName(argKeyName));
            Toolbar()->SetButton(argSlot, {argPicture, argPicture + "_pressed"}, name, nullptr);
        };
        set(Slot::FarLeft, "disc_games", "QDZ_GAMES");
        set(Slot::MidLeft, "disc_info", "QDZ_INFO");
        set(Slot::Center, "disc_play", "QDZ_PLAY");
        set(Slot::MidRight, "disc_hint", "QDZ_HINT");
        set(Slot::FarRight, "disc_leagues", "TESSARON_TOOLBAR_LEAGUES");
    }
    void SetUpHeader() override {
        QDZStandardUIManager::SetUpHeader();
        Header()->SetButtonVisible(QDZHeaderElements::Left, true);
    }
};

// The managers that screens need, updated once per frame. For tests and the gallery.
class ScreenStage : public Component, public Application {
public:
    // Adds everything below argRoot. The UI manager exists from then on, its first update follows in the first frame.
    static void Build(Node& argRoot) {
        RegisterStandardTemplates();
        Node& managers = argRoot.AddChild("managers");
        managers.Add<KRTTimerManager>();
        managers.Add<KRTAppScreenManager>();
        managers.Add<KRTTweenManager>();
        managers.Add<SampleUIManager>(AddUIRoot(argRoot));
        managers.Add<ScreenStage>();
    }

    void StartApplication() override {
        for (const KRTAppSteps::Start& step : steps.firstUpdate) step.run();
        if (onStarted) onStarted();
    }
    void RunFrame() override {
        const float seconds = Clock().RealDelta();
        const KRTTimeVals time{std::min(seconds, 0.2f), seconds};
        for (const KRTAppSteps::Frame& step : steps.frame) step.run(time);
        if (TheInput().WentDown(Key::Back)) KRTUIManager::instance->OnAndroidBackButtonPressed();
    }

    static inline Action onStarted;  // after the first updates

protected:
    void Wake() override { TheProgram().SetApplication(this); }

private:
    const KRTAppSteps steps = ScreenSteps();
};

}  // namespace QDZ
