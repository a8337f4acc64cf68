#pragma once

#include "platform/ui/scroll_view.h"
#include "platform/ui/text_field.h"
#include "ui/horizontal_fill.h"
#include "ui/kit.h"
#include "ui/loading_indicator.h"
#include "ui/toggle_group.h"

#include <string>

// Controls in the game's style: switches, choices, text fields, lists and progress indicators.
namespace KRT::kit {

// A close button for a popup, at the right end of the header. Add the panel first, so that it leaves space for the
// button, and constrain the popup to the safe area, like the header.
Built<KRTTMPButton> CornerCloseButton(const Build& argScreen, const KRTLayout& argLayout);

// An on/off switch with a tick or a cross. Place it at the end of a row, after its name.
Built<KRTToggle> Switch(const Build& argAt, std::string argName, bool argIsOn = false);

// A choice between a few options, which are set by Populate.
Built<KRTToggleGroup> Choice(const Build& argAt, std::string argName, float argOptionWidth = 300.0f);

inline constexpr float kProgressHeight = 64.0f;
Built<KRTHorizontalFill> ProgressBar(const Build& argAt, std::string argName, const Place& argPlace,
                                     float argFillAmount = 0.0f);

// A text field with one line. With argShowsCount, it shows at its end how much of the maximum length is used.
inline constexpr float kTextLineHeight = 164.0f;
Built<TextField> TextLine(const Build& argAt, std::string argName, const Place& argPlace, bool argShowsCount = false);

// A scrolling list, with a scroll bar that is visible while it moves. Add the rows to `content`.
struct List {
    Build content;
    Ref<ScrollView> scrollView;
};
List ScrollingList(const Build& argAt, std::string argName, const Place& argPlace,
                   const FlowGroup::Parts& argColumn = {});

// A rotating loading symbol. Its picture is white and tinted by argColor.
Built<Image> Spinner(const Build& argAt, std::string argName, const Place& argPlace, Color argColor = kIvory);

Ref<KRTLoadingIndicator> LoadingIndicatorTemplate(Build argAt);

}  // namespace KRT::kit
