#pragma once

#include "platform/ui/scroll_view.h"
#include "platform/ui/text_field.h"
#include "ui/horizontal_fill.h"
#include "ui/kit.h"
#include "ui/loading_indicator.h"
#include "ui/toggle_group.h"

#include <string>

// What the player sets, scrolls and waits for, in the game's look.
namespace KRT::kit {

// Closes a popup from the corner where the header has its end. Let the popup keep out of notches, as the header does.
Built<KRTTMPButton> CloseInCorner(const Build& argScreen, const KRTLayout& argLayout);

// On or off, with a tick or a cross. Put it at the end of a row, behind its name.
Built<KRTToggle> Switch(const Build& argAt, std::string argName, bool argIsOn = false);

// One of a few: Populate gives it its options.
Built<KRTToggleGroup> Choice(const Build& argAt, std::string argName, float argOptionWidth = 300.0f);

inline constexpr float kProgressHeight = 64.0f;
Built<KRTHorizontalFill> ProgressBar(const Build& argAt, std::string argName, const Place& argPlace,
                                     float argFillAmount = 0.0f);

// A line to type in. On request it says at its end how much of its limit is used.
inline constexpr float kTextLineHeight = 164.0f;
Built<TextField> TextLine(const Build& argAt, std::string argName, const Place& argPlace, bool argShowsCount = false);

// A list that scrolls, with a bar that shows while it does. The rows go below its content.
struct List {
    Build content;
    Ref<ScrollView> scrollView;
};
List ScrollingList(const Build& argAt, std::string argName, const Place& argPlace,
                   const FlowGroup::Parts& argColumn = {});

// Turns for as long as it is shown; white, to be tinted.
Built<Image> Spinner(const Build& argAt, std::string argName, const Place& argPlace, Color argColor = kIvory);

Ref<KRTLoadingIndicator> LoadingIndicatorTemplate(Build argAt);

}  // namespace KRT::kit
