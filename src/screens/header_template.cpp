#include "screens/header_controller.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr float kHeaderHeight = 300.0f;
constexpr float kLowHeaderHeight = 208.0f;
constexpr float kFromEdge = 40.0f;
constexpr float kBetweenButtons = 48.0f;
using kit::kSoftIvory;

Ref<RectNode> ButtonPosition(const Build& argBar, std::string argName, Pin argSide, float argFromEdge) {
    return argBar.Add(std::move(argName), Pinned(argSide, {kit::kDiscSize, kit::kDiscSize}, {argFromEdge, 0.0f}));
}

Ref<KRTTMPButton> HeaderButton(const Ref<RectNode>& argPosition, std::string argName, const std::string& argPicture) {
    const auto button =
        kit::DiscButton(Build(*argPosition), std::move(argName), Center({kit::kDiscSize, kit::kDiscSize}), argPicture);
    button.Hidden();
    return button;
}

Ref<QDZHeaderField> FieldTemplate(const Build& argAt) {
    const Build field = argAt.Add("field");
    const auto name =
        field.Text("name", Fill(), {.size = kit::kSmallSize, .color = kSoftIvory, .wraps = false, .smallestSize = 44});
    const auto value = field.Text("value", Fill(),
                                  {.size = kit::kButtonSize,
                                   .color = kit::kIvory,
                                   .font = Font::Title(),
                                   .wraps = false,
                                   .smallestSize = 52,
                                   .tabularFigures = true});
    return field.Attach<QDZHeaderField>({.nameLabel = name, .valueLabel = value});
}

Built<QDZHeaderFields> StatsTemplate(const Build& argBar) {
    constexpr float kBesideButtons = kFromEdge + kit::kDiscSize + kBetweenButtons;
    return argBar.Put<QDZHeaderFields>("stats", Fill({.left = kBesideButtons, .right = kBesideButtons}),
                                       {.fieldTemplate = &FieldTemplate,
                                        .visibleLabelsForVerticalTextLayout = 3,
                                        .horizontalSpacing = 32.0f,
                                        .labelHorizontalValueSpacing = 24.0f,
                                        .labelToValueHorizontal = 0.6f,
                                        .labelToValueVertical = 0.5f});
}

Ref<QDZHeaderElements> HeaderTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build root = argAt.Add("header");
    return root.Attach<QDZHeaderElements>(HeaderParts(root, argLayout));
}

}  // namespace

QDZHeaderElements::Parts HeaderParts(const Build& argRoot, const KRTLayout& argLayout) {
    const bool isPortrait = kit::IsPortraitPhone(argLayout);
    // The children are drawn in this order but arranged in reverse: the banner's strip is above the bar, and is drawn
    // over the part of the rail that extends behind it.
    const Build sliding =
        argRoot.Group(Flow::Column, "sliding", Fill(), {.align = Pin::Top, .stretch = true, .backwards = true});
    const Build bar = sliding.Add("bar", FlowingWide(isPortrait ? kHeaderHeight : kLowHeaderHeight));
    bar.Picture("rail", Fill({.left = -kit::kBeyondScreen, .right = -kit::kBeyondScreen, .top = -kit::kBeyondScreen}),
                {.sprite = "header"});
    Ref<KRTBannerAd> banner;
    if (isPortrait) banner = BannerStripTemplate(sliding);

    const Build content = kit::PhoneUnits(bar, kit::BarScaleFor(argLayout));
    constexpr float kSecond = kFromEdge + kit::kDiscSize + kBetweenButtons;
    const std::array<Ref<RectNode>, 4> positions{ButtonPosition(content, "left", Pin::Left, kFromEdge),
                                                 ButtonPosition(content, "right", Pin::Right, kFromEdge),
                                                 ButtonPosition(content, "midLeft", Pin::Left, kSecond),
                                                 ButtonPosition(content, "midRight", Pin::Right, kSecond)};
    // To hide, the fields move up behind the upper edge of the rail and fade out.
    const auto stats = StatsTemplate(content);
    using Slide = KRTToggleableContainer;
    const Ref<Slide> statsSlide =
        stats.Attach<Slide>({.showParameters = {.constraint = Slide::ConstraintType::Vertical},
                             .hideParameters = {.localPivot = PivotPreset::BottomCenter,
                                                .targetPivot = PivotPreset::TopCenter,
                                                .constraint = Slide::ConstraintType::Vertical},
                             .fadeCanvasGroup = stats.Attach<CanvasGroup>()});
    return {
        .bannerBG = bar,
        .bannerAd = banner,
        .buttonPositions = positions,
        .buttons = {HeaderButton(positions[0], "leftButton", "disc_settings"),
                    HeaderButton(positions[1], "rightButton", "disc"),
                    HeaderButton(positions[2], "midLeftButton", "disc"),
                    HeaderButton(positions[3], "midRightButton", "disc")},
        .headerToggleContainer = sliding,
        .floatingButtonsContainer =
            argRoot.Group(Flow::Row, "floating", Center({0.0f, kit::kDiscSize}), {.spacing = kBetweenButtons}),
        .statsContainer = stats,
        .statsToggleContainer = statsSlide,
    };
}

const Template<QDZHeaderController> kHeaderTemplate = ScreenTemplate<QDZHeaderController>(
    "screens/header", {{{.device = KRTLayout::Phone, .orientation = KRTLayout::Portrait}, HeaderTemplate},
                       {{.device = KRTLayout::Phone, .orientation = KRTLayout::Landscape}, HeaderTemplate},
                       {{.device = KRTLayout::Tablet}, HeaderTemplate}});

}  // namespace QDZ
