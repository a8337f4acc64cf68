#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "meta/avatars/avatar_selector_controller.h"
#include "platform/draw/rect_clip.h"
#include "ui/input_blocker.h"
#include "ui/kit_controls.h"

namespace QDZ {

namespace {

constexpr Vec2 kPanel{1830.0f, 1840.0f};
constexpr float kBelowMiddle = 96.0f;  // centres the panel between header and toolbar
constexpr float kInside = 1638.0f, kEdge = 96.0f;
constexpr Vec2 kWindow{kInside, 960.0f};
constexpr float kPictureSize = 640.0f, kPictureDistance = 547.0f;
constexpr float kNeighbour = kPictureDistance / (kInside / 2.0f);  // place of the neighbours; 1 is at the edge
constexpr Vec2 kPlate{1300.0f, 208.0f};

// Places a node below the panel's upper edge.
Place Down(Vec2 argSize, float argFromTop) {
    return Pinned(Pin::Top, argSize, {0.0f, argFromTop});
}

Ref<QDZAvatarSelectorCell> CellTemplate(Build argAt) {
    const Build cell = argAt.Add("cell");
    const Ref<CanvasGroup> group = cell.Attach<CanvasGroup>();
    const Build face = cell.Add("face", Center({kPictureSize, kPictureSize}));
    const auto avatar = face.Picture("avatar", Fill(), {.catchesTouches = false});
    face.Picture("ring", Fill(), {.sprite = "avatar_ring", .catchesTouches = false});
    return cell.Attach<QDZAvatarSelectorCell>({.avatarImage = avatar, .cellBgImage = face, .canvasGroup = group});
}

Ref<QDZCarouselScroller> CarouselTemplate(const Build& argWindow) {
    const Build carousel = argWindow.Put<KRTNonDrawableGraphic>("carousel", Fill(8));
    const Build view = carousel.Add("view");
    view.Attach<RectClip>();
    const Build content = view.Add("content");
    return carousel.Attach<QDZCarouselScroller>({.content = content, .viewport = view});
}

struct Name {
    Build plate;
    Ref<Label> text;
    Ref<KRTTMPButton> edit;
};

// The whole plate is a button, not only the pencil.
Name NameTemplate(const Build& argPanel) {
    // Scaled to the plate's height, so that only its length is stretched and its pins stay round.
    const auto sprite = Picture("plate").sprite;
    const auto plate =
        argPanel.Picture("name", Down(kPlate, 1156.0f), {.sprite = sprite->Scaled(kPlate.y / sprite->size.y)});
    const auto text = plate.Text("text", Center({884.0f, 160.0f}),
                                 {.size = kit::kHeadingSize,
                                  .color = kit::kInk,
                                  .font = Font::Title(),
                                  .wraps = false,
                                  .smallestSize = 72.0f,
                                  .hasTags = false});
    const auto round = plate.Picture("edit", Pinned(Pin::Right, {152.0f, 152.0f}, {28.0f, 0.0f}),
                                     {.sprite = "button_round_blue", .catchesTouches = false});
    const auto pencil = round.Picture("icon", Center({80.0f, 80.0f}),
                                      {.sprite = "icon_edit", .color = kit::kIvory, .catchesTouches = false});
    const Ref<KRTTMPButton> button = plate.Attach<KRTTMPButton>(
        {.button = {
             .target = round, .pressed = "button_round_blue_pressed", .content = pencil, .slidePressed = {7, -7}}});
    return {plate, text, button};
}

Ref<QDZAvatarSelectorElements> SelectorTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = kit::PopupScreen(argAt, "avatars");
    const Build panel =
        kit::PopupPanel(screen, argLayout, kPanel, kit::IsPortraitPhone(argLayout) ? -kBelowMiddle : 0.0f);
    const auto title = panel.Text("title", Down({kInside, 180.0f}, 90.0f), kit::Title());
    const auto window = panel.Picture("window", Down(kWindow, 308.0f), {.sprite = "felt_window"});
    const Ref<QDZCarouselScroller> carousel = CarouselTemplate(window);
    const Name name = NameTemplate(panel);
    const auto done = kit::TextButton(panel, "done", Strip(Edge::Bottom, kit::kButtonHeight, kEdge, kEdge),
                                      kit::ButtonColor::Green, LocStringExtentions::Get(LocKey::QDZ_DONE));

    const auto close = kit::CornerCloseButton(screen, argLayout);

    KRTMultiLayoutElementBase::Parts popup = kit::PopupParts(screen);
    popup.constrainToSafeArea = true;  // the close button is in the header's corner
    return screen.Attach<QDZAvatarSelectorElements>(
        {.screen = popup,
         .cellPrefab = Template<QDZAvatarSelectorCell>(CellTemplate),
         .cellSize = kPictureDistance,
         .carousel = carousel,
         .titleText = title,
         .editNameContainer = name.plate,
         .editNameText = name.text,
         .doneButton = done,
         .editNameButton = name.edit,
         .closeButton = close,
         .cellScaleCurve = Curve::Linear({{0.0f, 1.0f}, {kNeighbour, 0.544f}, {1.0f, 0.3f}}),
         .cellAlphaCurve = Curve::Linear({{0.0f, 1.0f}, {kNeighbour, 0.6f}, {1.0f, 0.0f}})});
}

}  // namespace

const Template<QDZAvatarSelectorController> kAvatarSelectorTemplate = ScreenTemplate<QDZAvatarSelectorController>(
    "avatar_selector", {{{.device = KRTLayout::Phone, .orientation = KRTLayout::Portrait}, SelectorTemplate},
                        {{.device = KRTLayout::Phone, .orientation = KRTLayout::Landscape}, SelectorTemplate},
                        {{.device = KRTLayout::Tablet}, SelectorTemplate}});

}  // namespace QDZ
