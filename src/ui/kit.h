#pragma once

#include "platform/draw/image.h"
#include "platform/scene/build.h"
#include "platform/text/label.h"
#include "ui/badge.h"
#include "ui/multi_layout_ui.h"
#include "ui/tmp_button.h"

#include <string>
#include <vector>

// What screens are put together from, in the game's look. Everything is drawn in the units of a phone; a tablet shows
// the same smaller, so a template scales one node (PhoneUnits and PopupPanel do) and needs no second set of sizes.
namespace KRT::kit {

inline constexpr Color kInk = Color::Hex(0x2A1C13);        // text on ivory
inline constexpr Color kSoftInk = Color::Hex(0x6A5642);    // what matters less there
inline constexpr Color kIvory = Color::Hex(0xFFFAEC);      // text on everything dark
inline constexpr Color kSoftIvory = Color::Hex(0xE8D9B8);  // what matters less there
inline constexpr Color kHoney = Color::Hex(0xFFD36B);      // light, and what it falls on
inline constexpr Color kFlash{1.0f, 0.6f, 0.12f, 0.0f};    // added to a button that calls for a touch
inline constexpr Color kDisabledInk = Color::Hex(0x857254);
inline constexpr Color kErrorInk = Color::Hex(0xA23B27);

inline constexpr float kTitleSize = 136.0f;
inline constexpr float kHeadingSize = 104.0f;
inline constexpr float kBeyondScreen = 600.0f;  // rails go on behind notches and round corners
inline constexpr float kButtonSize = 88.0f;
inline constexpr float kTextSize = 76.0f;
inline constexpr float kSmallSize = 64.0f;

// The one kind of screen that leaves room for a banner above and has higher bars.
constexpr bool IsUprightPhone(const KRTLayout& argLayout) {
    return argLayout.device == KRTLayout::Phone && argLayout.orientation != KRTLayout::Landscape;
}

// A screen that is arranged anew when it is turned: one function builds it for either way, and is told for which.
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
// The same for bars along an edge, which are lower as well on a phone that lies on its side.
float BarScaleFor(const KRTLayout& argLayout);

// Covers all of its parent, but measures it in the units of a phone: what is put there needs no other sizes for
// tablets.
Build PhoneUnits(const Build& argAt, float argScale);

// --- Texts, for Build::Text ---
Label::Parts Title(std::string argText = {});
Label::Parts Heading(std::string argText = {});
Label::Parts Text(std::string argText = {}, Color argColor = kInk);  // running text, in lines of about one length

// --- Buttons ---
enum class ButtonColor { Blue, Green, Red, Grey, Gold };

struct ButtonStyle {
    Picture normal, pressed;
    Color text;
};
const ButtonStyle& StyleOf(ButtonColor argColor);

// With its lip. Give it a place of that height: FlowingWide(kButtonHeight).
inline constexpr float kButtonHeight = 244.0f;
Built<KRTTMPButton> TextButton(const Build& argAt, std::string argName, const Place& argPlace, ButtonColor argColor,
                               std::string argText = {});

// The same with an icon in place of the text.
Built<KRTTMPButton> IconButton(const Build& argAt, std::string argName, const Place& argPlace, ButtonColor argColor,
                               const std::string& argIcon);

// A round button that is one picture, "disc_settings", 208 wide.
inline constexpr float kDiscSize = 208.0f;
Built<KRTTMPButton> DiscButton(const Build& argAt, std::string argName, const Place& argPlace,
                               const std::string& argPicture);

// A red mark on the upper right corner of what it is attached to.
Ref<KRTBadge> BadgeTemplate(Build argAt);

// --- Popups ---
// A node that fills the screen and fades; what is on it comes and goes with it. Attach the element set to it, and give
// that PopupParts.
Build PopupScreen(const Build& argAt, std::string argName);
KRTMultiLayoutElementBase::Parts PopupParts(const Build& argScreen);

// An ivory panel in the middle, as high as the column of things on it.
Build PopupPanel(const Build& argScreen, const KRTLayout& argLayout,
                 const FlowGroup::Parts& argColumn = {.spacing = 48});

// One of a size of its own, for what has its measured place. The rise is in the units of a phone.
Build PopupPanel(const Build& argScreen, const KRTLayout& argLayout, Vec2 argSize, float argRise = 0.0f);

}  // namespace KRT::kit
