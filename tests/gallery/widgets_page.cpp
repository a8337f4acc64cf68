#include "gallery/gallery.h"

#include "platform/draw/image.h"
#include "platform/draw/rect_clip.h"
#include "platform/text/label.h"
#include "platform/ui/button.h"
#include "platform/ui/scroll_view.h"
#include "platform/ui/slider.h"
#include "platform/ui/toggle.h"

namespace {

using namespace engine;

constexpr Color kInk = Color::Hex(0x2A1C13);
constexpr Color kIvory = Color::Hex(0xFFFAEC);

void AddButton(Build argAt, const std::string& argPicture, const std::string& argText, Color argColor,
               bool argWorks = true) {
    const auto face = argAt.Picture("button", FlowingWide(244), {.sprite = argPicture});
    const auto text =
        face.Text("text", Fill(), {.text = argText, .size = 88, .color = argColor, .font = Font::Title()});
    face.Attach<Button>({.target = face,
                         .pressed = argPicture + "_pressed",
                         .disabled = "button_disabled",
                         .content = text,
                         .slideDisabled = {14, -14},
                         .interactable = argWorks});
}

void AddSwitch(Build argAt, const std::string& argText, bool argIsOn) {
    const Build row = argAt.Group(Flow::Row, "switch", FlowingWide(176));
    row.Text("text", FlowingWide(), {.text = argText, .color = kInk, .align = Pin::Left});
    const auto off = row.Picture("off", Flowing(), {.sprite = "toggle_off"});
    const auto on = off.Picture("on", Fill(), {.sprite = "toggle_on"});
    const auto knob = off.Picture("knob", Center({104, 104}), {.sprite = "toggle_knob"});
    off.Attach<Toggle>({.selectable = {.target = off}, .mark = on, .knob = knob, .isOn = argIsOn});
}

void AddChoice(Build argAt, const std::vector<std::string>& argOptions) {
    const Build row =
        argAt.Picture("choice", FlowingWide(156), {.sprite = "segments"}).AsGroup(Flow::Row, {.padding = 14});
    const Ref<ToggleGroup> group = row.Attach<ToggleGroup>();
    for (const std::string& option : argOptions) {
        const auto segment = row.Picture("segment", FlowingWide(128), {.color = kInk.WithAlpha(0)});
        const auto chosen = segment.Picture("chosen", Fill(), {.sprite = "segment_chosen"});
        const bool isOn = option == argOptions.front();
        const Ref<Label> text = segment.Text(
            "text", Fill(), {.text = option, .size = 88, .color = isOn ? kIvory : kInk, .font = Font::Title()});
        const Ref<Toggle> toggle = segment.Attach<Toggle>({.mark = chosen, .group = group, .isOn = isOn});
        toggle->onValueChanged.Add([text](bool argIsOn) { text->SetColor(argIsOn ? kIvory : kInk); });
    }
}

void AddSlider(Build argAt) {
    const auto track = argAt.Picture("slider", FlowingWide(48), {.sprite = "slider_track"});
    const auto fill = track.Picture("fill", Fill(), {.sprite = "slider_fill"});
    const auto knob = track.Picture("knob", Center({104, 104}), {.sprite = "slider_knob"});
    track.Attach<Slider>({.selectable = {.target = knob}, .fill = fill, .handle = knob, .value = 0.3f});
}

void AddList(Build argAt) {
    const auto frame = argAt.Picture("list", FlowingWide(700), {.sprite = "segments"});
    const Build view = frame.Add("view", Fill(24));
    view.Attach<RectClip>();
    const Build rows = view.Group(Flow::Column, "rows", Strip(Edge::Top, 0), {.spacing = 16});
    rows.Attach<ContentFit>();
    for (int i = 1; i <= 12; ++i) {
        const auto row = rows.Picture("row", FlowingWide(176), {.sprite = "list_row"});
        row.Text("text", Fill({.left = 48}), {.text = "Row " + std::to_string(i), .color = kInk, .align = Pin::Left});
    }
    const auto bar = view.Add("track", Strip(Edge::Right, 16, 8, 8))
                         .Picture("bar", Fill(), {.sprite = "scroll_bar", .color = kInk.WithAlpha(0.4f)});
    frame.Attach<ScrollView>({.content = rows, .viewport = view, .verticalBar = bar});
}

void Widgets(Build argAt) {
    const Build panel =
        argAt.Picture("panel", Center(1856), {.sprite = "panel"}).AsGroup(Flow::Column, {.padding = 96, .spacing = 48});
    const Build buttons = panel.Group(Flow::Row, "buttons", FlowingWide(), {.spacing = 48});
    AddButton(buttons, "button_blue", "Pass", kIvory);
    AddButton(buttons, "button_green", "Next", kIvory);
    AddButton(buttons, "button_gold", "Claim", kInk);
    AddButton(buttons, "button_red", "Off", Color::Hex(0x857254), false);
    AddSwitch(panel, "Sound", true);
    AddSwitch(panel, "Reactions", false);
    AddChoice(panel, {"100", "150", "250"});
    AddSlider(panel);
    AddList(panel);
}

const gallery::Page kWidgets("widgets", Widgets);

}  // namespace
