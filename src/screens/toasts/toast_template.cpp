#include "screens/toasts/toast_system.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr Vec2 kToast{1950.0f, 308.0f};
constexpr float kAboveEdge = 58.0f;
constexpr float kForLip = -9.0f;
constexpr float kTextFromLeft = 300.0f, kTextFromRight = 90.0f;

Ref<QDZToastElements> ToastTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = argAt.Add("toast");
    const Build area = ToastAreaTemplate(screen, argLayout);
    const auto panel = area.Picture("panel", Fill(), {.sprite = "panel_small"});
    const auto icon =
        panel.Picture("icon", Pinned(Pin::Left, kToastIcon, {kToastIconFromLeft, 0.0f}), {.catchesTouches = false});
    const Ref<Label> label = ToastLabelTemplate(panel);
    const Ref<KRTTMPButton> button = area.Attach<KRTTMPButton>({.button = {.target = panel}, .label = label});
    return screen.Attach<QDZToastElements>({.clickableArea = button, .toastLabel = label, .toastIcon = icon});
}

}  // namespace

Build ToastAreaTemplate(const Build& argScreen, const KRTLayout& argLayout) {
    const float scale = kit::BarScaleFor(argLayout);
    const Build area = argScreen.Add("area", Pinned(Pin::Bottom, kToast, Vec2{kForLip, kAboveEdge} * scale));
    area.GetNode().SetLocalScale({scale, scale, 1.0f});
    return area;
}

Ref<Label> ToastLabelTemplate(const Build& argPanel) {
    return argPanel.Text("text", Fill({.left = kTextFromLeft, .right = kTextFromRight}),
                         {.size = kit::kButtonSize,
                          .color = kit::kInk,
                          .align = Pin::Left,
                          .font = Font::Title(),
                          .wraps = false,
                          .smallestSize = kit::kSmallSize});
}

const Template<QDZToastController> kToastTemplate =
    ScreenTemplate<QDZToastController>("screens/toast", kit::PerOrientation(ToastTemplate));

const Template<QDZToastSystem> kToastSystemTemplate("screens/toasts", [](Build argAt) {
    return argAt.Add("toasts").Attach<QDZToastSystem>();
});

}  // namespace QDZ
