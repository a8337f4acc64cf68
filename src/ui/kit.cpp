#include "ui/kit.h"

#include "platform/scene/canvas_group.h"
#include "ui/presentation_params.h"
#include "ui/screen_fitting.h"

#include <array>
#include <utility>

namespace KRT::kit {

namespace {

constexpr float kTabletScale = 0.7f;
constexpr float kPanelWidth = 1830.0f;  // without the lip, which is added at the right and at the bottom
constexpr float kPanelLip = 26.0f;
constexpr int kPanelPadding = 96;
constexpr float kIconSize = 112.0f;
constexpr Vec2 kSlidePressed{10.0f, -10.0f};
constexpr Vec2 kSlideDisabled{14.0f, -14.0f};

ButtonStyle MakeStyle(const std::string& argColor, Color argText) {
    return {"button_" + argColor, "button_" + argColor + "_pressed", argText};
}

}  // namespace

float ScaleFor(const KRTLayout& argLayout) {
    return argLayout.device == KRTLayout::Tablet ? kTabletScale : 1.0f;
}

float BarScaleFor(const KRTLayout& argLayout) {
    return argLayout.orientation == KRTLayout::Landscape ? kTabletScale : ScaleFor(argLayout);
}

Build PhoneUnits(const Build& argAt, float argScale) {
    const float larger = 1.0f / argScale;
    const float beyond = (larger - 1.0f) / 2.0f;
    const Build content = argAt.Add("content", Part({-beyond, -beyond, larger, larger}));
    content.GetNode().SetLocalScale({argScale, argScale, 1.0f});
    return content;
}

Label::Parts Title(std::string argText) {
    return {.text = std::move(argText), .size = kTitleSize, .color = kInk, .font = Font::Title(), .evenLines = true};
}

Label::Parts Heading(std::string argText) {
    return {.text = std::move(argText), .size = kHeadingSize, .color = kInk, .font = Font::Title()};
}

Label::Parts Text(std::string argText, Color argColor) {
    return {.text = std::move(argText), .size = kTextSize, .color = argColor, .evenLines = true};
}

const ButtonStyle& StyleOf(ButtonColor argColor) {
    static const std::array<ButtonStyle, 5> styles{MakeStyle("blue", kIvory), MakeStyle("green", kIvory),
                                                   MakeStyle("red", kIvory), MakeStyle("grey", kIvory),
                                                   MakeStyle("gold", kInk)};
    return styles[static_cast<std::size_t>(argColor)];
}

Built<KRTTMPButton> TextButton(const Build& argAt, std::string argName, const Place& argPlace, ButtonColor argColor,
                               std::string argText) {
    const ButtonStyle& style = StyleOf(argColor);
    const auto face = argAt.Picture(std::move(argName), argPlace, {.sprite = style.normal});
    const auto label = face.Text("label", Fill({.left = 40, .right = 40}),
                                 {.text = std::move(argText),
                                  .size = kButtonSize,
                                  .font = Font::Title(),
                                  .wraps = false,
                                  .smallestSize = kSmallSize});
    const Ref<KRTTMPButton> button = face.Attach<KRTTMPButton>({.button = {.target = face,
                                                                           .pressed = style.pressed,
                                                                           .disabled = "button_disabled",
                                                                           .content = label,
                                                                           .slidePressed = kSlidePressed,
                                                                           .slideDisabled = kSlideDisabled},
                                                                .label = label});
    button->SetLabelColor(style.text, kDisabledInk);
    return {face.GetNode(), *button};
}

Built<KRTTMPButton> IconButton(const Build& argAt, std::string argName, const Place& argPlace, ButtonColor argColor,
                               const std::string& argIcon) {
    const auto button = TextButton(argAt, std::move(argName), argPlace, argColor);
    const auto icon =
        Build(button->label->GetNode())
            .Picture("icon", Center({kIconSize, kIconSize}), {.sprite = argIcon, .catchesTouches = false});
    button->SetColorOf(icon, StyleOf(argColor).text, kDisabledInk);
    return button;
}

Built<KRTTMPButton> DiscButton(const Build& argAt, std::string argName, const Place& argPlace,
                               const std::string& argPicture) {
    const auto face = argAt.Picture(std::move(argName), argPlace, {.sprite = argPicture});
    const Ref<KRTTMPButton> button =
        face.Attach<KRTTMPButton>({.button = {.target = face, .pressed = argPicture + "_pressed"}});
    return {face.GetNode(), *button};
}

Ref<KRTBadge> BadgeTemplate(Build argAt) {
    constexpr float kSize = 84.0f;
    const auto mark = argAt.Picture("badge", Pinned(Pin::TopRight, {kSize, kSize}, {-12.0f, -12.0f}),
                                    {.sprite = "badge", .catchesTouches = false});
    const auto text = mark.Text(
        "text", Fill(8), {.size = 56, .color = kIvory, .font = Font::Title(), .wraps = false, .smallestSize = 32});
    return mark.Attach<KRTBadge>({.textComponent = text, .imageComponent = mark});
}

Build PopupScreen(const Build& argAt, std::string argName) {
    const Build screen = argAt.Add(std::move(argName));
    screen.Attach<CanvasGroup>();
    return screen;
}

KRTMultiLayoutElementBase::Parts PopupParts(const Build& argScreen) {
    return {.target = argScreen, .presentation = presentation::Rise()};
}

Build PopupPanel(const Build& argScreen, const KRTLayout& argLayout, const FlowGroup::Parts& argColumn) {
    const auto panel = argScreen.Picture("panel", Center(kPanelWidth), {.sprite = "panel"});
    panel.Attach<KRTPanelFit>({.scale = ScaleFor(argLayout), .lip = kPanelLip});
    FlowGroup::Parts column = argColumn;
    if (column.padding == Padding()) column.padding = kPanelPadding;
    return panel.AsGroup(Flow::Column, column);
}

Build PopupPanel(const Build& argScreen, const KRTLayout& argLayout, Vec2 argSize, float argRise) {
    const auto panel = argScreen.Picture("panel", Center(argSize), {.sprite = "panel"});
    panel.Attach<KRTPanelFit>({.scale = BarScaleFor(argLayout), .lip = kPanelLip, .rise = argRise});
    return panel;
}

}  // namespace KRT::kit
