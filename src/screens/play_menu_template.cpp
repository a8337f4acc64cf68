#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "screens/play_menu.h"
#include "screens/progression/progression_elements.h"
#include "ui/kit.h"
#include "ui/screen_fitting.h"

namespace QDZ {

namespace {

constexpr Vec2 kPlayPanel{1830.0f, 2220.0f};
constexpr Vec2 kPlayWindow{1638.0f, 1520.0f};
constexpr float kPlayPanelRise = 54.0f;  // above the middle of the screen, towards the header
constexpr Vec2 kHalfTile{760.0f, 680.0f};
constexpr float kLowHalfTile = 600.0f;  // in landscape
constexpr float kLabelRoom = 648.0f;
constexpr Vec2 kTileBack{580.0f, 1160.0f};
constexpr Vec2 kBadge{320.0f, 320.0f}, kBadgeFrame{400.0f, 400.0f};
constexpr float kBadgeScale = 0.66f;
constexpr Color kPressedHalf = Color::Hex(0xF3E2BD);
constexpr Color kTransparent{1.0f, 1.0f, 1.0f, 0.0f};

// A button that is half a tile. Its shape is visible only while it is pressed.
Ref<QDZPlayMenuElementsButton> HalfTile(const Build& argAt, float argHeight) {
    const auto half = argAt.Picture("half", Flowing(kHalfTile.x, argHeight), {.sprite = "choice_single"});
    const Build content = half.Add("content");
    const auto icon = content.Picture("icon", Pinned(Pin::Top, {160.0f, 160.0f}, {0.0f, 64.0f}), {.color = kit::kInk});
    auto text = kit::Title();
    text.smallestSize = kit::kSmallSize;
    const auto label = content.Text("label", Center({kLabelRoom, 340.0f}), text);
    // The badge is on the tile's edge, beside the text.
    const auto badge = content.Picture("badge", Pinned(Pin::Right, kBadge, {-228.0f, 0.0f}), {.catchesTouches = false});
    badge.GetNode().SetLocalScale({kBadgeScale, kBadgeScale, 1.0f});
    badge.Picture("frame", Center(kBadgeFrame), {.sprite = "event_frame_1", .catchesTouches = false});
    badge.Hidden();
    const auto groove = half.Picture("separator", Pinned(Pin::Bottom, {524.0f, 20.0f}, {0.0f, -10.0f}),
                                     {.sprite = "groove", .catchesTouches = false});
    groove.Picture("pin", Center({76.0f, 76.0f}), {.sprite = "pin", .catchesTouches = false});
    return half.Attach<QDZPlayMenuElementsButton>({.button = {.button = {.target = half,
                                                                         .colors = {.normal = kTransparent,
                                                                                    .highlighted = kTransparent,
                                                                                    .pressed = kPressedHalf,
                                                                                    .selected = kTransparent,
                                                                                    .disabled = kTransparent},
                                                                         .content = content,
                                                                         .slidePressed = {6.0f, -6.0f}},
                                                              .label = label},
                                                   .buttonIcon = icon,
                                                   .buttonSeparator = groove,
                                                   .shapes = {"choice_upper", "white", "choice_lower", "choice_single"},
                                                   .weeklyEventBadge = badge});
}

Ref<QDZPlayMenuElements> PlayMenuTemplate(Build argAt, const KRTLayout& argLayout) {
    const bool isLow = argLayout.orientation == KRTLayout::Landscape;
    const bool isTallPhone = kit::IsPortraitPhone(argLayout);
    const float half = isLow ? kLowHalfTile : kHalfTile.y;
    const Vec2 saved{0.0f, 2.0f * (kHalfTile.y - half)};
    const Build screen = kit::PopupScreen(argAt, "playMenu");
    const Build panel = kit::PopupPanel(screen, argLayout, kPlayPanel - saved, isTallPhone ? kPlayPanelRise : 0.0f);

    const auto header = panel.Text("title", Pinned(Pin::Top, {kPlayWindow.x, 200.0f}, {0.0f, 56.0f}),
                                   kit::Title(LocStringExtentions::Get(LocKey::QDZ_PLAY)));
    const auto window =
        panel.Picture("window", Pinned(Pin::Top, kPlayWindow - saved, {0.0f, 296.0f}), {.sprite = "felt_window"});
    for (const float side : {-1.0f, 1.0f}) {
        const auto back = window.Picture("back", Center(kTileBack * (half / kHalfTile.y), {side * 330.0f, 0.0f}),
                                         {.sprite = "choice_back"});
        back.GetNode().SetEuler({0.0f, 0.0f, -side * 11.0f});
    }
    const Build tile =
        window.Picture("tile", Center(), {.sprite = "choice_tile"}).AsGroup(Flow::Column, {.backwards = true});
    tile.Attach<KRTPanelFit>({});  // the window has room for two choices; a longer tile is scaled down
    const auto cancel =
        kit::TextButton(panel, "cancel", Pinned(Pin::Bottom, {kPlayWindow.x, kit::kButtonHeight}, {0.0f, 96.0f}),
                        kit::ButtonColor::Grey, LocStringExtentions::Get(LocKey::QDZ_CANCEL));

    if (isTallPhone) panel.GetNode().Get<KRTPanelFit>()->ReserveTop(QDZProgressionElements::kEndOnPortraitPhone);
    KRTMultiLayoutElementBase::Parts popup = kit::PopupParts(screen);
    popup.constrainToSafeArea = true;  // like the experience bar, which is in front of it
    return screen.Attach<QDZPlayMenuElements>({.screen = popup,
                                               .playMenuHeader = header,
                                               .playMenuButtonParent = tile,
                                               .playMenuButtonPrefab = Template<QDZPlayMenuElementsButton>(
                                                   [half](Build argParent) { return HalfTile(argParent, half); }),
                                               .cancelButton = cancel});
}

}  // namespace

const Template<QDZPlayMenuController> kPlayMenuTemplate =
    ScreenTemplate<QDZPlayMenuController>("screens/play_menu", kit::PerOrientation(PlayMenuTemplate));

}  // namespace QDZ
