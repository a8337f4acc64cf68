#include "features/dailygoals/screens/goal_toasts.h"
#include "platform/draw/rect_clip.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

// The same colours as the buttons.
constexpr QDZGoalColors kColors{Color::Hex(0x295C8F), Color::Hex(0x286E43), Color::Hex(0xA23B27), Color::Hex(0xDFA93C)};

Ref<QDZToastElements> ProgressToastTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = argAt.Add("toast");
    const Build area = ToastAreaTemplate(screen, argLayout);
    const auto panel = area.Picture("panel", Fill(), {.sprite = "panel_small"});
    const Place place = Pinned(Pin::Left, kToastIcon, {kToastIconFromLeft, 0.0f});
    Place lip = place;
    lip.position += Vec2{9.0f, -9.0f};
    const auto edge = panel.Picture("lip", lip, {.sprite = "circle", .catchesTouches = false});
    edge.Picture("shade", Fill(), {.sprite = "circle", .color = {0.0f, 0.0f, 0.0f, 0.45f}, .catchesTouches = false});
    const auto disc = panel.Picture("disc", place, {.sprite = "circle", .catchesTouches = false});
    const auto number = disc.Text(
        "number", Fill(), {.size = kit::kHeadingSize, .color = kit::kIvory, .font = Font::Title(), .wraps = false});
    const auto star = disc.Picture("star", Center({112.0f, 112.0f}),
                                   {.sprite = "icon_star", .color = kit::kInk, .catchesTouches = false});
    const Ref<Image> icon = panel.Picture("icon", place, {.catchesTouches = false});
    const Ref<Label> label = ToastLabelTemplate(panel);
    return screen.Attach<QDZGoalProgressToastElement>(
        {.toast = {.clickableArea = area.Attach<KRTTMPButton>({.button = {.target = panel}, .label = label}),
                   .toastLabel = label,
                   .toastIcon = icon},
         .goalNumberLabel = number,
         .colorImages = {edge, disc},
         .goalColors = kColors,
         .starGoalImage = star});
}

// The bar is inside a mask. To close, the mask moves right and the bar moves left, until only a square with the
// checkmark is visible in the middle. The mask is wider than the bar, so that it includes the lip and the shadow at the
// right end.
Ref<QDZToastElements> NewGoalsToastTemplate(Build argAt, const KRTLayout& argLayout) {
    constexpr float kSquare = 308.0f, kForShadow = 60.0f;
    constexpr float kClosing = (kSquare + kForShadow) / 2.0f;
    const Build screen = argAt.Add("toast");
    const Build area = ToastAreaTemplate(screen, argLayout);
    const Ref<CanvasGroup> group = area.Attach<CanvasGroup>();
    const Vec2 bar = area.GetRect().Size();
    const Build container = area.Add("container", Center(bar, {-kClosing, 0.0f}));
    const Vec2 maskSize = bar + Vec2{kForShadow, 2.0f * kForShadow};
    Place maskPlace = Center(maskSize, {kClosing, 0.0f});
    maskPlace.pivot.x = bar.x / 2.0f / maskSize.x;
    const Build mask = container.Add("mask", maskPlace);
    mask.Attach<RectClip>();

    Place place = Center(bar);
    place.anchorMin.x = place.anchorMax.x = mask.GetRect().Pivot().x;
    const Build textBar = mask.Add("bar", place);
    const auto open = textBar.Picture("face", Fill(), {.sprite = "panel_small"});
    const Ref<Label> label = ToastLabelTemplate(open);
    const Build square = textBar.Add("tick", Pinned(Pin::Left, {kSquare, kSquare}));
    const auto closed = square.Picture("face", Fill(), {.sprite = "panel_small"});
    closed.Hidden();
    const auto tick =
        square.Picture("tick", Center({187.0f, 187.0f}), {.sprite = "goal_tick", .catchesTouches = false});
    const Ref<Image> icon = open.Picture("icon", Pinned(Pin::Left, kToastIcon), {.catchesTouches = false});
    return screen.Attach<QDZNewGoalToastElement>(
        {.toast = {.clickableArea = area.Attach<KRTTMPButton>({.button = {.target = open}, .label = label}),
                   .toastLabel = label,
                   .toastIcon = icon},
         .group = group,
         .maskContainer = mask,
         .textBar = textBar,
         .checkCircle = square,
         .openFace = open,
         .closedFace = closed,
         .checkImageTransform = tick});
}

}  // namespace

const Template<QDZToastController> kGoalProgressToastTemplate =
    ScreenTemplate<QDZToastController>("goals/progress_toast", kit::PerOrientation(ProgressToastTemplate));

const Template<QDZToastController> kNewGoalsToastTemplate("goals/new_goals_toast", [](Build argAt) {
    const Build root = argAt.Add("new_goals_toast");
    root.Attach<CanvasGroup>();
    return Ref<QDZToastController>(
        root.Attach<QDZNewGoalToastController>({.layouts = kit::PerOrientation(NewGoalsToastTemplate)}));
});

}  // namespace QDZ
