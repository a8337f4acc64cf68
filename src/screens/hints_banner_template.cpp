#include "screens/hints_banner.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr float kLineHeight = 104.0f;
constexpr float kBesideText = 64.0f;
constexpr float kLongestLine = QDZHintsBannerElements::kWidest - 2.0f * kBesideText;

Ref<QDZHintsBannerElements> HintsBannerTemplate(Build argAt, const KRTLayout& argLayout) {
    const float scale = kit::BarScaleFor(argLayout);
    const Build root = argAt.Add("hints");
    const auto strip =
        root.Picture("strip", Center({kLongestLine, kLineHeight}), {.sprite = "hint_strip", .catchesTouches = false});
    strip.GetNode().SetLocalScale({scale, scale, 1.0f});
    auto text = kit::Text({}, kit::kIvory);
    text.smallestSize = kit::kSmallSize;
    const auto label = strip.Text("text", Center({kLongestLine, 2.0f * kLineHeight}), text);
    return root.Attach<QDZHintsBannerElements>(
        {.hintBanner = strip, .hintLabel = label, .lineHeight = kLineHeight, .padding = kBesideText});
}

}  // namespace

const Template<QDZHintsBannerController> kHintsBannerTemplate = ScreenTemplate<QDZHintsBannerController>(
    "screens/hints_banner", {{{.device = KRTLayout::Phone, .orientation = KRTLayout::Landscape}, HintsBannerTemplate},
                             {{.device = KRTLayout::Phone, .orientation = KRTLayout::Portrait}, HintsBannerTemplate},
                             {{.device = KRTLayout::Tablet}, HintsBannerTemplate}});

}  // namespace QDZ
