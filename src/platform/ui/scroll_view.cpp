#include "platform/ui/scroll_view.h"

#include "platform/base/clock.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace engine {

namespace {

constexpr std::array<float Vec2::*, 2> kAxes{&Vec2::x, &Vec2::y};
constexpr float kUnitsPerNotch = 180.0f;

// Speeds in canvas units per second.
constexpr float kSlowest = 4.0f;             // slower content stops
constexpr float kSlowestAtFullRate = 60.0f;  // slower content does not need the full frame rate

// Returns how far the content must move back after moving by argMove, so that there is no gap at either end.
float WayBack(float argLow, float argHigh, float argViewLow, float argViewHigh, float argMove) {
    constexpr float kRounding = 0.01f;  // otherwise the content could move back and forth forever
    const float low = argViewLow - argLow - argMove, high = argViewHigh - argHigh - argMove;
    if (low < -kRounding) return low;
    return high > kRounding ? high : 0.0f;
}

// Returns how far the content follows a pull beyond its end: less and less, and never further than argLength.
float Resist(float argPull, float argLength) {
    if (argLength <= 0.0f) return 0.0f;
    return std::copysign(argLength * (1.0f - 1.0f / (std::abs(argPull) * 0.55f / argLength + 1.0f)), argPull);
}

// One step of a critically damped spring towards zero.
void Spring(float& argOffset, float& argSpeed, float argSpringSeconds, float argSeconds) {
    const float rate = 2.0f / std::max(argSpringSeconds, 1e-3f);
    const float decay = std::exp(-rate * argSeconds);
    const float drive = argSpeed + rate * argOffset;
    argOffset = (argOffset + drive * argSeconds) * decay;
    argSpeed = (argSpeed - rate * drive * argSeconds) * decay;
}

}  // namespace

ScrollView::Window ScrollView::Measure() const {
    const RectNode& viewport = Viewport();
    Window window{viewport.LocalRect(), {}};
    const RectNode* content = parts.content.Get();
    if (!content) return {window.view, window.view};
    const Transform toView = viewport.ToWorld().Inverse();
    const auto corners = content->WorldCorners();
    const Vec2 one = toView.Point(corners[0]).XY(), other = toView.Point(corners[2]).XY();
    Vec2 low{std::min(one.x, other.x), std::min(one.y, other.y)};
    Vec2 high{std::max(one.x, other.x), std::max(one.y, other.y)};
    const Vec2 pivot = content->Pivot();
    for (const auto axis : kAxes) {
        const float gap = window.view.Size().*axis - (high.*axis - low.*axis);
        if (gap <= 0.0f) continue;
        low.*axis -= gap * pivot.*axis;
        high.*axis += gap * (1.0f - pivot.*axis);
    }
    window.content = Rect::Between(low, high);
    return window;
}

Vec2 ScrollView::NormalizedPosition() const {
    const Window window = Measure();
    const Vec2 hidden = window.content.Size() - window.view.Size();
    const Vec2 before = window.view.Min() - window.content.Min();
    constexpr float kNothing = 0.01f;
    return {hidden.x > kNothing ? before.x / hidden.x : 0.0f, hidden.y > kNothing ? before.y / hidden.y : 1.0f};
}

void ScrollView::SetNormalizedPosition(Vec2 argPosition) {
    const Window window = Measure();
    const Vec2 hidden = window.content.Size() - window.view.Size();
    const Vec2 by = window.view.Min() - argPosition * hidden - window.content.Min();
    if (RectNode* content = Content()) content->SetAnchoredPosition(content->AnchoredPosition() + by);
}

void ScrollView::Move(Vec2 argBy) {
    RectNode* content = Content();
    if (!content) return;
    const Vec2 by{parts.horizontal ? argBy.x : 0.0f, parts.vertical ? argBy.y : 0.0f};
    if (by != Vec2()) content->SetAnchoredPosition(content->AnchoredPosition() + by);
}

// --- Finger and wheel ---

void ScrollView::HandleDragPrepared(const PointerEvent&) {
    velocity = {};
}

void ScrollView::HandleBeginDrag(const PointerEvent& argEvent) {
    const RectNode* content = Content();
    if (!content) return;
    // Starts at the finger's previous position. Otherwise a drag that lasts only one frame would have no effect.
    PointerEvent before = argEvent;
    before.position += -argEvent.delta;
    grabPoint = before.PositionIn(Viewport());
    contentAtGrab = lastContentPosition = content->AnchoredPosition();
    isDragged = true;
}

void ScrollView::HandleDrag(const PointerEvent& argEvent) {
    const RectNode* content = Content();
    if (!isDragged || !content) return;
    const Window window = Measure();
    const Vec2 pulled = argEvent.PositionIn(Viewport()) - grabPoint;
    Vec2 by = contentAtGrab + pulled - content->AnchoredPosition();
    if (parts.movement != ScrollMovement::Free) {
        for (const auto axis : kAxes) {
            const float back = WayBack(window.content.Min().*axis, window.content.Max().*axis, window.view.Min().*axis,
                                       window.view.Max().*axis, by.*axis);
            by.*axis += back;
            if (parts.movement == ScrollMovement::Elastic) by.*axis += Resist(-back, window.view.Size().*axis);
        }
    }
    Move(by);
}

void ScrollView::HandleEndDrag(const PointerEvent&) {
    // If the finger was released while it moved, its last movement has not been measured yet.
    const RectNode* content = Content();
    if (isDragged && content && content->AnchoredPosition() != lastContentPosition) MeasureSpeed(Clock().RealDelta());
    isDragged = false;
}

void ScrollView::HandleWheel(Vec2 argNotches) {
    velocity = {};
    const Window window = Measure();
    Vec2 by = argNotches * -kUnitsPerNotch;
    for (const auto axis : kAxes) {
        by.*axis += WayBack(window.content.Min().*axis, window.content.Max().*axis, window.view.Min().*axis,
                            window.view.Max().*axis, by.*axis);
    }
    Move(by);
}

// --- Every frame ---

void ScrollView::Enable() {
    isMeasured = false;
    SetUpdatesEnabled(true);
}

void ScrollView::Disable() {
    isDragged = false;
    velocity = {};
}

void ScrollView::LateUpdate() {
    const RectNode* content = Content();
    if (!content) return;
    if (isDragged)
        MeasureSpeed(Clock().RealDelta());
    else
        Coast(Clock().RealDelta());
    lastContentPosition = content->AnchoredPosition();

    const Window window = Measure();
    const bool hasChanged = window.view != last.view || window.content != last.content;
    const float moved = (window.content.Min() - last.content.Min()).Length();
    if (isMeasured && moved > kSlowestAtFullRate * Clock().RealDelta()) Clock().NoteMotion();
    last = window;
    if (!hasChanged && isMeasured) return;
    ShowBars(window);
    if (std::exchange(isMeasured, true)) onChanged.Trigger(NormalizedPosition());
}

void ScrollView::MeasureSpeed(float argSeconds) {
    const RectNode* content = Content();
    if (!content || argSeconds <= 0.0f || !parts.inertia) return;
    const Vec2 now = (content->AnchoredPosition() - lastContentPosition) / argSeconds;
    velocity = Lerp(velocity, now, 1.0f - std::exp(-argSeconds / 0.05f));
}

void ScrollView::Coast(float argSeconds) {
    const Window window = Measure();
    Vec2 by;
    for (const auto axis : kAxes) {
        float& speed = velocity.*axis;
        const auto wayBack = [&](float argMove) {
            return parts.movement == ScrollMovement::Free
                       ? 0.0f
                       : WayBack(window.content.Min().*axis, window.content.Max().*axis, window.view.Min().*axis,
                                 window.view.Max().*axis, argMove);
        };
        const float back = wayBack(0.0f);
        if (back != 0.0f && parts.movement == ScrollMovement::Elastic) {
            float offset = -back;
            Spring(offset, speed, parts.springSeconds, argSeconds);
            if (std::abs(offset) < 0.5f && std::abs(speed) < kSlowest) offset = speed = 0.0f;
            by.*axis = back + offset;
            continue;
        }
        speed = parts.inertia ? speed * std::pow(parts.slowdown, argSeconds) : 0.0f;
        if (std::abs(speed) < kSlowest) speed = 0.0f;
        by.*axis = speed * argSeconds;
        if (parts.movement == ScrollMovement::Clamped) {
            const float stop = wayBack(by.*axis);
            by.*axis += stop;
            if (stop != 0.0f) speed = 0.0f;
        }
    }
    Move(by);
}

void ScrollView::ShowBars(const Window& argWindow) const {
    const auto show = [&](const Ref<RectNode>& argBar, float Vec2::*argAxis) {
        if (!argBar) return;
        const float length = argWindow.content.Size().*argAxis;
        const float from = (argWindow.view.Min().*argAxis - argWindow.content.Min().*argAxis) / std::max(length, 1.0f);
        const float to = (argWindow.view.Max().*argAxis - argWindow.content.Min().*argAxis) / std::max(length, 1.0f);
        Vec2 low = argBar->AnchorMin(), high = argBar->AnchorMax();
        low.*argAxis = std::clamp(from, 0.0f, 1.0f);
        high.*argAxis = std::clamp(to, 0.0f, 1.0f);
        argBar->SetAnchors(low, high);
    };
    show(parts.horizontalBar, &Vec2::x);
    show(parts.verticalBar, &Vec2::y);
}

}  // namespace engine
