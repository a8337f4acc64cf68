#include "ui/scroll_view_functions.h"

#include "foundation/text_format.h"
#include "platform/base/log_sink.h"
#include "ui/rect_node_functions.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace KRT::ScrollViewExtensions {

namespace {

constexpr float kTiny = std::numeric_limits<float>::denorm_min();
constexpr float kSamePlace = 1e-5f;

// A position beyond the end counts as the end, since the view springs back by itself.
bool IsAtOne(float argPosition) {
    return 1.0f - std::abs(argPosition) <= kTiny;
}
bool IsAtZero(float argPosition) {
    return std::abs(argPosition) <= kTiny;
}

void MoveTo(ScrollView& argView, Vec2 argPosition) {
    if ((argView.NormalizedPosition() - argPosition).Length() >= kSamePlace) argView.SetNormalizedPosition(argPosition);
}

// Returns a rectangle in the local coordinates of the view.
Rect RectIn(const ScrollView& argView, const RectNode& argRect, Vec2 argOffset = {}) {
    const auto corners = argRect.WorldCorners();
    return Rect::Between(argView.GetNode().ToLocalPoint(corners[0] + argOffset).XY(),
                         argView.GetNode().ToLocalPoint(corners[2] + argOffset).XY());
}

template <typename... Args>
void Log(LogLevel argLevel, std::string_view argFormat, const Args&... argNames) {
    log_sink::Write(argLevel, text::Format(argFormat, argNames...));
}

}  // namespace

void ResetToTop(ScrollView& argView) {
    if (!IsAtOne(argView.VerticalPosition())) argView.SetVerticalPosition(1.0f);
}
void ResetToBottom(ScrollView& argView) {
    if (!IsAtZero(argView.VerticalPosition())) argView.SetVerticalPosition(0.0f);
}
void ResetToLeft(ScrollView& argView) {
    if (!IsAtZero(argView.HorizontalPosition())) argView.SetHorizontalPosition(0.0f);
}
void ResetToRight(ScrollView& argView) {
    if (!IsAtOne(argView.HorizontalPosition())) argView.SetHorizontalPosition(1.0f);
}
void ResetToBeginning(ScrollView& argView) {
    MoveTo(argView, SCROLL_RECT_TOP_LEFT);
}
void ResetToEnd(ScrollView& argView) {
    MoveTo(argView, SCROLL_RECT_BOTTOM_RIGHT);
}

Vec2 AutoPositionToItem(ScrollView& argView, const RectNode& argItem, Vec2 argOffset, bool argCenter) {
    const std::string& viewName = argView.GetNode().Name();
    if (&argItem == &argView.GetNode()) {
        Log(LogLevel::Error,
            "You can not auto position the scroll rect to itself!\nScroll Rect: {0}\nTarget Item:D {1}", viewName,
            argItem.Name());
        return {};
    }
    if (!argItem.IsBelow(argView.GetNode())) {
        Log(LogLevel::Error,
            "You can not auto position the scroll rect ({0}) to an item ({1}) that is not a child of the "
            "scroll rect.",
            viewName, argItem.Name());
    }

    const Rect window = RectIn(argView, argView.Viewport());
    const Rect item = RectIn(argView, argItem, argOffset);
    const Vec2 distance =
        argCenter ? window.Center() - item.Center() : Vec2{window.x - item.x, window.YMax() - item.YMax()};
    RectNode& content = *argView.Content();
    const Vec2 position = content.AnchoredPosition() + distance;
    content.SetAnchoredPosition(
        {argView.parts.horizontal ? position.x : 0.0f, argView.parts.vertical ? position.y : 0.0f});

    if (argView.parts.movement != ScrollMovement::Free) {
        const Vec2 place = argView.NormalizedPosition();
        // Required even if the position is valid: content that fits into the view must return to its only position.
        argView.SetNormalizedPosition({std::clamp(place.x, 0.0f, 1.0f), std::clamp(place.y, 0.0f, 1.0f)});
    }
    return content.AnchoredPosition();
}

bool isItemVisible(const ScrollView& argView, const RectNode& argItem) {
    const std::string& viewName = argView.GetNode().Name();
    if (&argItem == &argView.GetNode()) {
        Log(LogLevel::Warning, "Scroll rect checking visibility of itself!\nScroll Rect: {0}\nTarget Item:D {1}",
            viewName, argItem.Name());
        return true;
    }
    if (!argItem.IsBelow(argView.GetNode())) {
        Log(LogLevel::Error,
            "You can not check for visibility of an item ({0}) that is not a child of the scroll rect "
            "({1}).",
            argItem.Name(), viewName);
        return false;
    }
    return UIRectExtensions::GetWorldSpaceRect(argItem).Overlaps(
        UIRectExtensions::GetWorldSpaceRect(argView.GetRect()));
}

}  // namespace KRT::ScrollViewExtensions
