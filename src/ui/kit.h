#pragma once

#include "platform/draw/image.h"
#include "platform/scene/build.h"
#include "platform/text/label.h"
#include "ui/badge.h"
#include "ui/multi_layout_ui.h"
#include "ui/tmp_button.h"

#include <string>
#include <vector>

// Building blocks for screens in the game's style. All sizes are in the units of a phone. Tablets show everything
// smaller: a template scales one node, as PhoneUnits and PopupPanel do, and needs no second set of sizes.
namespace KRT::kit {

inline constexpr Color kInk = Color::Hex(0x2A1C13);        // text on ivory
inline constexpr Color kSoftInk = Color::Hex(0x6A5642);    // less important text on ivory
inline constexpr Color kIvory = Color::Hex(0xFFFAEC);      // text on dark colours
inline constexpr Color kSoftIvory = Color::Hex(0xE8D9B8);  // less important text on dark colours
inline constexpr Color kHoney = Color::Hex(0xFFD36B);      // light and lit objects
inline constexpr Color kFlash{1.0f, 0.6f, 0.12f, 0.0f};    // added to the colour of a flashing button
inline constexpr Color kDisabledInk = Color::Hex(0x857254);
inline constexpr Color kErrorInk = Color::Hex(0xA23B27);

inline constexpr float kTitleSize = 136.0f;
inline constexpr float kHeadingSize = 104.0f;
inline constexpr float kBeyondScreen = 600.0f;  // how far rails continue behind notches and round corners
inline constexpr float kButtonSize = 88.0f;
inline constexpr float kTextSize = 76.0f;
inline constexpr float kSmallSize = 64.0f;

// True for phones in portrait, the only layout with room for a banner at the top and with higher bars.
constexpr bool IsPortraitPhone(const KRTLayout& argLayout) {
    return argLayout.device == KRTLayout::Phone && argLayout.orientation != KRTLayout::Landscape;
}

// The layout variants of a screen that differs between portrait and landscape. One function builds both and receives
// the layout:
//
//   ScreenTemplate<TipController>("tip", kit::PerOrientation(TipTemplate))
template <typename Builder>
struct PerOrientation {
    explicit PerOrientation(Builder argBuild) : build(argBuild) {}

    template <typename Elements>
    operator std::vector<LayoutVariant<Elements>>() const {
        return {{{.orientation = KRTLayout::Portrait}, build}, {{.orientation = KRTLayout::Landscape}, build}};
    }

    Builder build;
};

// 1 on phones, less on tablets.
float ScaleFor(const KRTLayout& argLayout);
// The same for bars along an edge, which are also smaller on a phone in landscape.
float BarScaleFor(const KRTLayout& argLayout);

// Adds a node that fills its parent and is scaled by argScale, so that its content can use the units of a phone on all
// devices.
Build PhoneUnits(const Build& argAt, float argScale);

// --- Texts, for Build::Text ---
Label::Parts Title(std::string argText = {});
Label::Parts Heading(std::string argText = {});
Label::Parts Text(std::string argText = {}, Color argColor = kInk);  // running text, with lines of similar length

// --- Buttons ---
enum class ButtonColor { Blue, Green, Red, Grey, Gold };

struct ButtonStyle {
    Picture normal, pressed;
    Color text;
};
const ButtonStyle& StyleOf(ButtonColor argColor);

// The height of buttons, including the lip at the bottom. Place them with FlowingWide(kButtonHeight) or the like.
inline constexpr float kButtonHeight = 244.0f;
Built<KRTTMPButton> TextButton(const Build& argAt, std::string argName, const Place& argPlace, ButtonColor argColor,
                               std::string argText = {});

// The same with an icon instead of the text.
Built<KRTTMPButton> IconButton(const Build& argAt, std::string argName, const Place& argPlace, ButtonColor argColor,
                               const std::string& argIcon);

// A round button that consists of one picture, such as "disc_settings".
inline constexpr float kDiscSize = 208.0f;
Built<KRTTMPButton> DiscButton(const Build& argAt, std::string argName, const Place& argPlace,
                               const std::string& argPicture);

// A red mark for the upper right corner of its target.
Ref<KRTBadge> BadgeTemplate(Build argAt);

// --- Popups ---
// A node that fills the screen, and fades together with its content. Attach the popup's element set to it, with
// PopupParts as its `screen`.
Build PopupScreen(const Build& argAt, std::string argName);
KRTMultiLayoutElementBase::Parts PopupParts(const Build& argScreen);

// An ivory panel in the middle of the screen, with a column of elements that determines its height.
Build PopupPanel(const Build& argScreen, const KRTLayout& argLayout,
                 const FlowGroup::Parts& argColumn = {.spacing = 48});

// A panel of a fixed size, for elements with fixed positions. argRise is its distance above the middle, in the units of
// a phone.
Build PopupPanel(const Build& argScreen, const KRTLayout& argLayout, Vec2 argSize, float argRise = 0.0f);

}  // namespace KRT::kit
