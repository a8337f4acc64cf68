#include "screens/toasts/toast_system.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr Vec2 kToast{1950.0f, 308.0f};
constexpr float kAboveEdge = 58.0f;
constexpr float kForLip = -9.0f;
constexpr float kIcon = 184.0f, kIconFromLeft = 60.0f;
constexpr float kTextFromLeft = 300.0f, kTextFromRight = 90.0f;

Ref<QDZToastElements> ToastTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = argAt.Add("toast");
    const float scale = kit::BarScaleFor(argLayout);
    const auto panel = screen.Picture("panel", Pinned(Pin::Bottom, kToast, Vec2{kForLip, kAboveEdge} * scale),
                                      {.sprite = "panel_small"});
    panel.GetNode().SetLocalScale({scale, scale, 1.0f});
    const auto icon =
        panel.Picture("icon", Pinned(Pin::Left, {kIcon, kIcon}, {kIconFromLeft, 0.0f}), {.catchesTouches = false});
    const auto label = panel.Text("text", Fill({.left = kTextFromLeft, .right = kTextFromRight}),
                                  {.size = kit::kButtonSize,
                                   .color = kit::kInk,
                                   .align = Pin::Left,
                                   .font = Font::Title(),
                                   .wraps = false,
                                   .smallestSize = kit::kSmallSize});
    const Ref<KRTTMPButton> button = panel.Attach<KRTTMPButton>({.button = {.target = panel}, .label = label});
    return screen.Attach<QDZToastElements>({.clickableArea = button, .toastLabel = label, .toastIcon = icon});
}

}  // namespace

const Template<QDZToastController> kToastTemplate = ScreenTemplate<QDZToastController>(
    "screens/toast",
    {{{.orientation = KRTLayout::Portrait}, ToastTemplate}, {{.orientation = KRTLayout::Landscape}, ToastTemplate}});

const Template<QDZToastSystem> kToastSystemTemplate("screens/toasts", [](Build argAt) {
    return argAt.Add("toasts").Attach<QDZToastSystem>();
});

}  // namespace QDZ
