#include "localization/loc_string.h"
#include "platform/draw/rect_clip.h"
#include "screens/help_popup.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr Vec2 kHelpPanel{1830.0f, 2192.0f};
// On phones in portrait, the panel is below the middle of the screen, which centres it between the header and the
// toolbar.
constexpr float kHelpPanelRise = -84.0f;
constexpr Vec2 kTurnButton{400.0f, kit::kButtonHeight};
constexpr float kTextHeight = 440.0f;
constexpr Color kFelt = Color::Hex(0x1D525B);
constexpr Color kInactiveDotColor = Color::Hex(0xA08455);
constexpr Color kLightOnGreen{0.4f, 0.32f, 0.08f, 0.0f};  // a brighter one would look yellow and hide the arrow

// Positions are measured from the panel's upper edge.
Place Down(Vec2 argSize, float argFromTop, float argAcross = 0.0f) {
    return Pinned(Pin::Top, argSize, {argAcross, argFromTop});
}

constexpr float kWindowTop = 352.0f;

// Builds the parts that change with the page. The window is not one of them, because the paper would be visible through
// it while both pages fade.
Ref<QDZPaginatedPopupPage> Page(const Build& argPanel, const HelpPage& argPage) {
    const Build root = argPanel.Add("page");
    const Build picture = root.Add("inWindow", Down(kHelpPicture, kWindowTop)).Add("picture", Fill(8));
    picture.Attach<RectClip>();
    argPage.paint(picture);
    auto text = kit::Text(LocStringExtentions::Get(argPage.text));
    text.size = 84.0f;
    text.smallestSize = kit::kSmallSize;
    text.align = Pin::Center;
    const auto label = root.Text("text", Down({kHelpPicture.x - 64.0f, kTextHeight}, 1360.0f), text);
    return root.Attach<QDZPaginatedPopupPage>({.group = root.Attach<CanvasGroup>(), .pageText = label});
}

}  // namespace

Ref<QDZFTUEHelpElements> HelpPopupTemplate(const Build& argAt, const KRTLayout& argLayout, LocKey argTitle,
                                           const std::vector<HelpPage>& argPages) {
    const Build screen = kit::PopupScreen(argAt, "help");
    const Build panel =
        kit::PopupPanel(screen, argLayout, kHelpPanel, kit::IsPortraitPhone(argLayout) ? kHelpPanelRise : 0.0f);

    const auto header =
        panel.Text("title", Down({1200.0f, 200.0f}, 100.0f), kit::Title(LocStringExtentions::Get(argTitle)));
    panel.Picture("window", Down(kHelpPicture, kWindowTop), {.sprite = "felt_window"});
    QDZPaginatedPopupElements::Pages pages;
    for (const HelpPage& page : argPages) pages.push_back(Page(panel, page));

    const auto close = kit::DiscButton(panel, "close",
                                       Pinned(Pin::TopRight, {kit::kDiscSize, kit::kDiscSize}, {96, 96}), "disc_close");
    const float beside = kHelpPicture.x / 2.0f - kTurnButton.x / 2.0f;
    const auto previous =
        kit::IconButton(panel, "previous", Down(kTurnButton, 1852.0f, -beside), kit::ButtonColor::Grey, "icon_back");
    const auto next =
        kit::IconButton(panel, "next", Down(kTurnButton, 1852.0f, beside), kit::ButtonColor::Green, "icon_next");
    const Build dots = panel.Group(Flow::Row, "dots", Down({700.0f, 44.0f}, 1918.0f), {.spacing = 28});
    const auto count = panel.Text("count", Down({500.0f, 100.0f}, 1982.0f), kit::Text({}, kit::kSoftInk));

    return screen.Attach<QDZFTUEHelpElements>(
        {.popup = {.screen = kit::PopupParts(screen),
                   .header = header,
                   .closeButton = close,
                   .prevButton = previous,
                   .nextButton = next,
                   .pageCount = count,
                   .pageDotGroup = dots,
                   .pageDot = Template<Image>([](Build argParent) -> Ref<Image> {
                       return argParent.Picture("dot", Flowing(44.0f, 44.0f), {.sprite = "circle"});
                   }),
                   .pageDotActiveColor = kFelt,
                   .pageDotInactiveColor = kInactiveDotColor,
                   .pages = pages},
         .nextButtonFlasher = next.Attach<KRTImageFlasher>(
             {.graphic = next.GetNode().Get<Image>(), .flashFullIntensityColor = kLightOnGreen}),
         .closeButtonFlasher = close.Attach<KRTImageFlasher>(
             {.graphic = close.GetNode().Get<Image>(), .flashFullIntensityColor = kit::kFlash})});
}

}  // namespace QDZ
