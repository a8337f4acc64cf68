#include "gallery/gallery.h"
#include "platform/scene/stage.h"
#include "screens/gender_picker.h"
#include "screens/header_controller.h"
#include "screens/log_viewer.h"
#include "screens/results_screen.h"
#include "screens/screen_stage.h"
#include "screens/selected_image_bank.h"
#include "screens/toasts/toast_system.h"
#include "screens/winning_animations.h"

// Standard screens that this game never opens.

namespace {

using namespace QDZ;

gallery::Page::Builder Opens(void (*argOpen)(QDZStandardUIManager&)) {
    return [argOpen](Build) {
        ScreenStage::Build(TheStage().Root());
        ScreenStage::onStarted = [argOpen] { argOpen(*QDZStandardUIManager::QdzInstance()); };
    };
}

const gallery::Page kToast("toast", Opens([](QDZStandardUIManager& argUI) {
                               argUI.ToastSystem()->AddToastSupport<QDZToastBaseConfig>(kToastTemplate);
                               const auto toast = std::make_shared<QDZToastBaseConfig>();
                               toast->text = "New goals are here";
                               toast->icon = "coin";
                               toast->showDuration = 60.0f;
                               toast->tappedCB = [] {
                                   QDZStandardUIManager::QdzInstance()->ToastSystem()->DismissCurrentToast(true);
                               };
                               argUI.ToastSystem()->EnqueueToast(toast);
                           }));

const gallery::Page kResults(
    "standard_results", Opens([](QDZStandardUIManager& argUI) {
        QDZResultsController& results = *argUI.ShowResultsScreen();
        const auto count = [](float argTo) {
            return QDZResultsTweenedValue{argTo, [](float value) { return std::to_string(static_cast<int>(value)); }};
        };
        results.SetHeaderText("Well played");
        results.SetSubHeaderText("New high score", true);
        results.SetResultIcon(QDZResultIcons::Crown);
        results.InsertTableEntries({"You",
                                    "Best",
                                    {{"Score", count(150), count(150), true},
                                     {"Rounds", "4", "3", false, 12},
                                     {"Rounds won", "3", "3"},
                                     {"Tiles drawn", "12", "2"},
                                     {"Best round", "55", "60"}}});
        results.SetupLeaderboardButton("Best players", nullptr);
        results.SetupButtonOne("Close", [] { QDZStandardUIManager::QdzInstance()->DismissResultsScreen(); });
        results.SetupButtonTwo("Next", nullptr);
    }));

// Three images, one of which is selected. Tapping another one selects it.
const gallery::Page kSelected("selected_images", [](Build argAt) {
    const Build row = argAt.Group(Flow::Row, "choices", Center({1400.0f, 400.0f}), {.spacing = 100});
    static std::vector<Ref<QDZSelectedImageBank>> choices;
    choices.clear();
    for (int i = 0; i < 3; ++i) {
        const auto picture = row.Picture("choice", Flowing(400.0f, 400.0f), {.preservesAspect = true});
        const auto bank =
            picture.Attach<QDZSelectedImageBank>({.image = picture, .selected = "crown", .notSelected = "crown_plain"});
        picture.Attach<Button>({.target = picture})->onClick.Add({bank.Get(), [bank] {
                                                                      for (const auto& each : choices)
                                                                          each->Show(each == bank
                                                                                         ? SelectedImages::Selected
                                                                                         : SelectedImages::NotSelected);
                                                                  }});
        choices.push_back(bank);
    }
    choices[1]->Show(SelectedImages::Selected);
});

const gallery::Page kBars("bars", Opens([](QDZStandardUIManager& argUI) {
                              QDZHeaderController& header = *argUI.Header();
                              header.AddField(1, "Moves", "12");
                              header.AddField(2, "Time", "3:05");
                              header.AddField(3, "Score", "150");
                              header.SetStatsContainerVisiblity(true, true);
                          }));

const gallery::Page kVerticalToolbar("vertical_toolbar", [](Build) {
    SampleUIManager::toolbarPath = kVerticalToolbarTemplate.ResourceName();
    ScreenStage::Build(TheStage().Root());
});

const gallery::Page kFireworks("fireworks", Opens([](QDZStandardUIManager& argUI) {
                                   kFireworksTemplate.Instantiate(argUI.GetUiRoot())->Play();
                               }));

const gallery::Page kGender("gender_picker",
                            Opens([](QDZStandardUIManager& argUI) { argUI.ShowGenderPickerDialog(nullptr); }));

const gallery::Page kLog("log_viewer", Opens([](QDZStandardUIManager& argUI) {
                             const auto viewer = argUI.InstantiateMultiLayoutUI(kLogViewTemplate);
                             viewer->delOnDoneButtonPressed = [viewer] { KRTUIManager::instance->DismissView(viewer); };
                             argUI.ShowView(viewer);
                             std::string story = "A long statement:";
                             for (int i = 0; i < 60; ++i) story += " and it goes on";
                             viewer->SetStatements({"The first statement", story, "The last one"});
                         }));

}  // namespace
