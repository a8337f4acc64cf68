#include "meta/customization/screens/customize_picker_controller.h"
#include "ui/kit_controls.h"

namespace QDZ {

namespace {

constexpr Vec2 kPanel{1830.0f, 1592.0f};
constexpr float kInside = 1638.0f, kEdge = 96.0f;
constexpr float kCellsTop = 336.0f, kCellsHeight = 1120.0f;
constexpr float kFrame = 24.0f;   // around a cell
constexpr float kAround = 48.0f;  // room for the frame and its tick

Ref<QDZCustomizePickerElements> PickerTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = kit::PopupScreen(argAt, "customize");
    const Build panel = kit::PopupPanel(screen, argLayout, kPanel, kit::IsPortraitPhone(argLayout) ? -kEdge : 0.0f);

    const Place top = Pinned(Pin::Top, {kInside, 176.0f}, {0.0f, kEdge});
    const Build tabs = panel.Group(Flow::Row, "tabs", top);
    const auto tabView = kit::Choice(tabs, "choice", (kInside - 28.0f) / 2.0f);
    const auto heading = panel.Text("heading", top, kit::Heading());

    const auto list = kit::ScrollingList(
        panel, "options",
        Pinned(Pin::Top, {kInside + 2.0f * kAround, kCellsHeight + 2.0f * kAround}, {0.0f, kCellsTop - kAround}),
        {.padding = Padding(static_cast<int>(kAround)), .stretch = true});
    const Build grids = list.content.Group(Flow::Column, "grids", FlowingWide(), {.stretch = true});
    Place free = Center({100.0f, 100.0f});
    free.layoutElement = LayoutElement::Parts{.ignoresLayout = true};
    const auto frame = list.content.Picture("chosen", free, {.sprite = "frame_chosen", .catchesTouches = false});
    const Ref<QDZCustomizeSelector> selector = frame.Attach<QDZCustomizeSelector>(
        {.border = frame, .standardSelector = "frame_chosen", .selectorSizeIncrease = {2.0f * kFrame, 2.0f * kFrame}});

    const auto close = kit::CornerCloseButton(screen, argLayout);
    KRTMultiLayoutElementBase::Parts popup = kit::PopupParts(screen);
    popup.constrainToSafeArea = true;  // the close button is in the header's corner
    return screen.Attach<QDZCustomizePickerElements>({.screen = popup,
                                                      .tabView = tabView,
                                                      .noTabView = heading,
                                                      .scrollRect = list.scrollView,
                                                      .selector = selector,
                                                      .optionsLayout = grids,
                                                      .cancelButton = close});
}

}  // namespace

Ref<QDZCustomizeItem> CustomizeBackgroundItemTemplate(Build argAt) {
    const auto felt = argAt.Put<RawImage>("background", Flowing(), {});
    felt.Picture("corners", Fill(), {.sprite = "picture_window", .catchesTouches = false});
    const Ref<KRTTMPButton> button = felt.Attach<KRTTMPButton>({.button = {.target = felt}});
    return felt.Attach<QDZCustomizeBackgroundItem>({.targetButton = button, .targetImage = felt});
}

const Template<QDZCustomizePickerController> kCustomizePickerTemplate = ScreenTemplate<QDZCustomizePickerController>(
    "customize_picker", {{{.device = KRTLayout::Phone, .orientation = KRTLayout::Portrait}, PickerTemplate},
                         {{.device = KRTLayout::Phone, .orientation = KRTLayout::Landscape}, PickerTemplate},
                         {{.device = KRTLayout::Tablet}, PickerTemplate}});

}  // namespace QDZ
