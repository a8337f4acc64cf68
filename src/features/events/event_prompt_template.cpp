#include "features/events/event_prompt.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr Vec2 kPromptPanel{1830.0f, 2016.0f};
constexpr Vec2 kWindow{1638.0f, 920.0f};
constexpr float kBelowMiddle = 96.0f;  // centres the panel between header and toolbar

// Places a node below the panel's upper edge.
Place Down(Vec2 argSize, float argFromTop) {
    return Pinned(Pin::Top, argSize, {0.0f, argFromTop});
}

// The remaining time. The strip is as wide as its text.
Build TimeLeft(const Build& argWindow, Ref<Label>& argText) {
    Place place = Pinned(Pin::Bottom, {0.0f, 104.0f}, {0.0f, 32.0f});
    place.widthFromContent = true;
    const Build strip = argWindow.Picture("timeLeft", place, {.sprite = "hint_strip", .catchesTouches = false})
                            .AsGroup(Flow::Row, {.padding = Padding(48, 0), .spacing = 24});
    strip.Picture("clock", Flowing(72.0f, 72.0f),
                  {.sprite = "icon_clock", .color = Color::Hex(0xFFD36B), .catchesTouches = false});
    argText = strip.Text(
        "text", Flowing(),
        {.size = kit::kTextSize, .color = kit::kIvory, .font = Font::Title(), .wraps = false, .tabularFigures = true});
    return strip;
}

Ref<QDZWeeklyEventsPromptElements> PromptTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = kit::PopupScreen(argAt, "eventPrompt");
    const bool isTallPhone = kit::IsPortraitPhone(argLayout);
    const Build panel = kit::PopupPanel(screen, argLayout, kPromptPanel, isTallPhone ? -kBelowMiddle : 0.0f);

    const auto window = panel.Picture("window", Down(kWindow, 96.0f), {.sprite = "felt_window"});
    const auto badge = EventBadge(window, "badge");
    const auto picture = window.Picture("picture", Fill(48), {.preservesAspect = true, .catchesTouches = false});
    Ref<Label> timeLeft;
    const Build timer = TimeLeft(window, timeLeft);

    auto titleStyle = kit::Title();
    titleStyle.smallestSize = kit::kHeadingSize;
    const auto title = panel.Text("title", Down({kWindow.x, 256.0f}, 1032.0f), titleStyle);
    auto textStyle = kit::Text({}, kit::kSoftInk);
    textStyle.size = kit::kButtonSize;
    textStyle.smallestSize = kit::kSmallSize;
    textStyle.align = Pin::Top;
    const auto text = panel.Text("text", Down({kWindow.x - 160.0f, 324.0f}, 1280.0f), textStyle);

    const Build buttons =
        panel.Group(Flow::Row, "buttons", Down({kWindow.x, kit::kButtonHeight}, 1664.0f), {.spacing = 62});
    const auto close = kit::TextButton(buttons, "close", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Grey);
    const auto play = kit::TextButton(buttons, "play", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Green);

    return screen.Attach<QDZWeeklyEventsPromptElements>({.screen = kit::PopupParts(screen),
                                                         .badge = badge,
                                                         .badgeOverTimer = {.scale = 1.6f, .aboveMiddle = 76.0f},
                                                         .badgeAlone = {.scale = 1.8f, .aboveMiddle = 0.0f},
                                                         .picture = picture,
                                                         .titleText = title,
                                                         .mainText = text,
                                                         .timer = timer,
                                                         .textCountdownTimer = timeLeft,
                                                         .closeButton = close,
                                                         .playButton = play});
}

QDZWeeklyEventsPromptController::LayoutVariants Variants() {
    return kit::PerOrientation(PromptTemplate);
}

}  // namespace

const Template<QDZWeeklyEventsPromptController> kWeeklyEventsPromptTemplate =
    ScreenTemplate<QDZWeeklyEventsPromptController>("features/event_prompt", Variants());

const Template<QDZWeeklyEventsNewEventPromptController> kWeeklyEventsNewEventPromptTemplate =
    ScreenTemplate<QDZWeeklyEventsNewEventPromptController>("features/new_event_prompt", Variants());

}  // namespace QDZ
