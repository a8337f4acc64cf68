#include "platform/draw/rect_clip.h"
#include "screens/log_viewer.h"
#include "ui/kit_controls.h"

namespace QDZ {

namespace {

constexpr float kMargin = 96.0f;
constexpr float kFieldHeight = 164.0f;

Ref<QDZLogViewEntry> EntryTemplate(Build argAt) {
    const Build entry = argAt.Add("entry", FlowingWide());
    entry.Attach<RectClip>();
    const auto text = entry.Text(
        "text", Fill(),
        {.size = kit::kSmallSize, .color = kit::kInk, .align = Pin::TopLeft, .hasTags = false, .catchesTouches = true});
    return entry.Attach<QDZLogViewEntry>({.text = text,
                                          .size = entry.GetNode().Get<LayoutElement>(),
                                          .button = text.Attach<KRTButton>({.button = {.target = text}})});
}

Ref<QDZLogViewElements> LogViewTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = kit::PopupScreen(argAt, "logView");
    const Build page = kit::PhoneUnits(screen, kit::BarScaleFor(argLayout));
    page.Picture("ground", Fill(-600.0f), {.color = Color::Hex(0xFBF2DF)});
    const Build column = page.Group(Flow::Column, "column", Fill(kMargin), {.spacing = 48, .stretch = true});

    const Build search = column.Group(Flow::Row, "search", FlowingWide(kit::kButtonHeight), {.spacing = 48});
    const auto field = search.Picture("field", FlowingWide(kFieldHeight), {.sprite = "text_field"});
    const auto typed = field.Text("text", Fill({.left = 56, .right = 56}),
                                  {.size = kit::kTextSize, .color = kit::kInk, .align = Pin::Left, .wraps = false});
    const auto caret = field.Picture("caret", Center({6, 104}), {.color = kit::kInk, .catchesTouches = false});
    const Ref<TextField> input =
        field.Attach<TextField>({.selectable = {.target = field}, .text = typed, .caret = caret});
    const auto find =
        kit::TextButton(search, "find", Flowing(480, kit::kButtonHeight), kit::ButtonColor::Blue, "Search");

    const kit::List list =
        kit::ScrollingList(column, "log", Flowing({.flexible = {1.0f, 1.0f}}), {.spacing = 48, .stretch = true});

    const Build buttons = column.Group(Flow::Row, "buttons", FlowingWide(kit::kButtonHeight), {.spacing = 48});
    const auto clear =
        kit::TextButton(buttons, "clear", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Grey, "Clear");
    const auto mail =
        kit::TextButton(buttons, "mail", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Blue, "E-mail");
    const auto done =
        kit::TextButton(buttons, "done", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Green, "Done");

    return screen.Attach<QDZLogViewElements>({.screen = kit::PopupParts(screen),
                                              .doneButton = done,
                                              .clearButton = clear,
                                              .emailButton = mail,
                                              .searchButton = find,
                                              .searchInputField = input,
                                              .logViewTemplate = Template<QDZLogViewEntry>(EntryTemplate),
                                              .logViewLayout = list.content,
                                              .logViewScroll = list.scrollView});
}

}  // namespace

const Template<QDZLogViewController> kLogViewTemplate =
    ScreenTemplate<QDZLogViewController>("screens/log_view", kit::PerOrientation(LogViewTemplate));

}  // namespace QDZ
