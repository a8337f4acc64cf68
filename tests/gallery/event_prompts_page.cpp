#include "gallery/gallery.h"
#include "gallery/shortcuts.h"

#include "features/events/event_prompt.h"
#include "features/events/events_ui.h"
#include "features/sample_events.h"
#include "screens/screen_stage.h"

namespace {

using namespace QDZ;

using Show = void (*)(QDZWeeklyEventsUI&);

constexpr std::pair<const char*, Show> kPrompts[]{
    {"A new event", [](QDZWeeklyEventsUI& argUI) { argUI.ShowWeeklyEventsNewEventPrompt(); }},
    {"The same, by itself",
     [](QDZWeeklyEventsUI&) {
         const auto prompt = KRTUIManager::instance->InstantiateMultiLayoutUI(kWeeklyEventsNewEventPromptTemplate);
         prompt->SetOnPlayButtonPressed({prompt.Get(), [prompt] { prompt->Dismiss(); }});
         KRTUIManager::instance->ShowView(prompt);
     }},
    {"Ending soon", [](QDZWeeklyEventsUI& argUI) { argUI.ShowWeeklyEventsEndingSoonPopup(); }},
    {"Ended", [](QDZWeeklyEventsUI& argUI) { argUI.ShowEndEventPopup(); }},
    {"Coming soon", [](QDZWeeklyEventsUI& argUI) { argUI.ShowWeeklyEventsComingSoonPopup(); }},
    {"A closed level", [](QDZWeeklyEventsUI& argUI) { argUI.ShowWeeklyEventSagaMapBlockerPopup(11); }},
    {"Objective failed", [](QDZWeeklyEventsUI& argUI) { argUI.ShowWeeklyEventDealObjectiveFailedPopup(); }},
};

void Start() {
    SampleEventsManager& events = TheStage().Root().AddChild("events").Add<SampleEventsManager>();
    events.Begin();
    kPrompts[0].second(events.UI());
}

const gallery::Page kEventPrompts("event_prompts", [](Build argAt) {
    ScreenStage::Build(TheStage().Root());
    ScreenStage::onStarted = Start;
    const gallery::TwoColumns buttons(argAt);
    for (const auto& [name, show] : kPrompts) {
        buttons.Add(name, kit::ButtonColor::Blue, [show = show] { show(SampleEventsManager::instance->UI()); });
    }
});

}  // namespace
