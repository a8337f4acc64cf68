#pragma once

#include "platform/ui/scroll_view.h"

namespace KRT::ScrollViewExtensions {

inline constexpr Vec2 SCROLL_RECT_TOP_LEFT{0.0f, 1.0f};
inline constexpr Vec2 SCROLL_RECT_BOTTOM_RIGHT{1.0f, 0.0f};

void ResetToTop(ScrollView& argView);
void ResetToBottom(ScrollView& argView);
void ResetToLeft(ScrollView& argView);
void ResetToRight(ScrollView& argView);
void ResetToBeginning(ScrollView& argView);
void ResetToEnd(ScrollView& argView);

// Scrolls an item to the upper left corner of the view, or to its middle if argCenter is set. argOffset is added to the
// item's position, in world units. Returns the new anchored position of the content.
Vec2 AutoPositionToItem(ScrollView& argView, const RectNode& argItem, Vec2 argOffset = {}, bool argCenter = false);

bool isItemVisible(const ScrollView& argView, const RectNode& argItem);  // true if any part of it is visible

}  // namespace KRT::ScrollViewExtensions
