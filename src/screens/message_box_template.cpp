#include "screens/message_box_controller.h"
#include "ui/kit_controls.h"

namespace QDZ {

namespace {

constexpr float kPictureHeight = 760.0f;
constexpr float kPictureHeightInLandscape = 520.0f;
constexpr float kMaxTextHeight = 1200.0f;
constexpr float kMaxTextHeightInLandscape = 580.0f;

// Used for all layouts. On phones in landscape, there is less height for the picture and the text.
Ref<QDZMessageBoxElements> MessageBoxTemplate(Build argAt, const KRTLayout& argLayout) {
    const bool isLow = argLayout.device == KRTLayout::Phone && argLayout.orientation == KRTLayout::Landscape;
    const Build screen = argAt.Add("box");
    const Build panel = kit::PopupPanel(screen, argLayout);

    const auto window = panel.Picture("window", FlowingWide(isLow ? kPictureHeightInLandscape : kPictureHeight),
                                      {.sprite = "felt_window"});
    const auto picture = window.Picture("picture", Fill(48), {.preservesAspect = true});

    const Build texts = panel.Group(Flow::Column, "texts", FlowingWide(), {.spacing = 12, .stretch = true});
    const auto title = texts.Text("title", Flowing(), kit::Title());
    auto body = kit::Text({}, kit::kSoftInk);
    body.size = 80;
    body.smallestSize = isLow ? 32 : 48;
    body.catchesTouches = true;
    const auto text = texts.Text("text", Flowing(), body);
    const Build secondary = texts.Group(Flow::Column, "secondary", Flowing(), {.spacing = 8}).Hidden();
    auto bold = kit::Text();
    bold.font = Font::Title();
    const auto secondaryBold = secondary.Text("bold", Flowing(), bold);
    const auto secondaryGrey = secondary.Text("grey", Flowing(), kit::Text({}, kit::kSoftInk));

    const auto input = kit::TextLine(panel, "field", FlowingWide(kit::kTextLineHeight), true);
    input.Hidden();
    const auto error = panel.Text("error", FlowingWide(), kit::Text({}, kit::kErrorInk));
    error.Hidden();

    const Build check = panel.Group(Flow::Row, "check", Flowing(), {.spacing = 32}).Hidden();
    const auto checkBox = check.Picture("box", Flowing(), {.sprite = "check_box"});
    const auto tick = checkBox.Picture("tick", Fill(), {.sprite = "check_box_ticked"});
    auto checkLabel = kit::Text();
    checkLabel.catchesTouches = true;
    const auto checkText = check.Text("text", Flowing(), checkLabel);
    const Ref<Toggle> toggle = check.Attach<Toggle>({.selectable = {.target = checkBox}, .mark = tick});

    const Build link = panel.Group(Flow::Row, "link", Flowing(), {.padding = Padding(32, 8)}).Hidden();
    auto linkLabel = kit::Text({}, Color::Hex(0x295C8F));
    linkLabel.catchesTouches = true;
    const auto linkText = link.Text("text", Flowing(), linkLabel);
    const Ref<Button> linkButton = link.Attach<Button>({.target = linkText});

    const Build buttons =
        panel.Group(Flow::Row, "buttons", FlowingWide(), {.padding = Padding(0, 0, 56, 0), .spacing = 62});
    const auto button1 = kit::TextButton(buttons, "button1", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Grey);
    const auto button2 = kit::TextButton(buttons, "button2", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Blue);

    return screen.Attach<QDZMessageBoxElements>({
        .screen = kit::PopupParts(screen),
        .titleText = title,
        .mainImage = picture,
        .mainImageFrame = window,
        .mainText = text,
        .mainTextMaxHeight = isLow ? kMaxTextHeightInLandscape : kMaxTextHeight,
        .mainTextMaxHeightLayoutElement = text.Attach<LayoutElement>(),
        .secondaryTextGroup = secondary,
        .secondaryTextBold = secondaryBold,
        .secondaryTextGrey = secondaryGrey,
        .checkBoxToggle = toggle,
        .checkBoxText = checkText,
        .textLinkGroup = link,
        .textLinkText = linkText,
        .textLinkButton = linkButton,
        .inputErrorText = error,
        .inputField = input,
        .button1 = button1,
        .button2 = button2,
    });
}

}  // namespace

const Template<QDZMessageBoxController> kMessageBoxTemplate = ScreenTemplate<QDZMessageBoxController>(
    "screens/message_box", {{{.device = KRTLayout::Phone, .orientation = KRTLayout::Landscape}, MessageBoxTemplate},
                            {{.device = KRTLayout::Phone, .orientation = KRTLayout::Portrait}, MessageBoxTemplate},
                            {{.device = KRTLayout::Tablet}, MessageBoxTemplate}});

}  // namespace QDZ
