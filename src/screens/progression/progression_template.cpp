#include "platform/draw/rect_clip.h"
#include "screens/progression/progression_controller.h"
#include "ui/input_blocker.h"
#include "ui/kit_controls.h"

namespace QDZ {

namespace {

constexpr float kBannerStrip = 284.0f;  // kept free for a banner
constexpr float kPhoneBar = QDZProgressionElements::kEndOnPortraitPhone - kBannerStrip, kOtherBar = 208.0f;
constexpr float kShadow = 48.0f;
constexpr Vec2 kContent{2048.0f, 300.0f};
constexpr Vec2 kCoin{200.0f, 200.0f};
constexpr Vec2 kCoinPlace{144.0f - kContent.x / 2.0f, 6.0f};  // relative to the centre of the content
constexpr float kTextLeft = 292.0f, kTitleEnd = 1500.0f, kXpEnd = 2000.0f;
constexpr float kTextTop = 28.0f, kTextHeight = 132.0f;
constexpr Vec2 kFlyingCoin{130.0f, 130.0f};
constexpr float kSmallestCoin = 0.34f;

std::shared_ptr<const AnimationClip> CoinBeatClip() {
    static const auto clip = std::make_shared<const AnimationClip>(
        "beats",
        std::vector<AnimationClip::Track>{
            {"", Animated::Scale, Curve::Linear({{0.0f, 1.0f}, {0.08f, 1.07f}, {0.24f, 1.0f}})}},
        true);
    return clip;
}

std::shared_ptr<const AnimationClip> RingGrowClip() {
    static const auto clip = std::make_shared<const AnimationClip>(
        "grows", std::vector<AnimationClip::Track>{{"", Animated::Scale, Curve::Linear({{0.0f, 0.8f}, {0.3f, 1.8f}})},
                                                   {"", Animated::Alpha, Curve::Linear({{0.0f, 1.0f}, {0.3f, 0.0f}})}});
    return clip;
}

Ref<QDZProgressionParticles> ParticlesTemplate(const Build& argAt, const Ref<RectNode>& argDestination,
                                               float argScale) {
    const Build sky = kit::PhoneUnits(argAt, argScale);
    return sky.Attach<QDZProgressionParticles>(
        {.particle = Template<Image>([](Build argParent) -> Ref<Image> {
             const auto coin =
                 argParent.Picture("coin", Center(kFlyingCoin), {.sprite = "coin", .catchesTouches = false});
             coin.Hidden();
             return coin;
         }),
         .destination = argDestination,
         .travelPerpindicularOffset = 420.0f,
         .experiencePointsPerParticle = 5,
         .maxParticlesCount = 20,
         .scaleCurve = Curve::Linear({{0.0f, kSmallestCoin}, {0.5f, 1.0f}, {1.0f, kSmallestCoin}}),
         .positionCurve = Curve({{0.0f, 0.0f, 0.0f, 0.3f}, {1.0f, 1.0f, 1.6f, 1.6f}})});
}

Ref<QDZTitleScrollListCell> TitleTemplate(Build argAt) {
    constexpr float kInset = 48.0f, kMark = 112.0f;
    const auto cell = argAt.Put<KRTNonDrawableGraphic>("title", Fill());
    cell.Picture("line", Strip(Edge::Bottom, 4.0f, -2.0f), {.sprite = "hairline", .catchesTouches = false});
    const auto chosen = cell.Picture("chosen", Fill({.bottom = 2.0f, .right = 14.0f, .top = 2.0f}),
                                     {.sprite = "list_row_chosen", .catchesTouches = false});
    const Place text = Fill({.left = kInset, .right = kInset});
    const auto name = cell.Text("name", Fill({.left = kInset, .right = 400.0f}),
                                {.size = 88.0f, .align = Pin::Left, .wraps = false, .smallestSize = 64.0f});
    const auto level =
        cell.Text("level", text, {.size = kit::kTextSize, .color = kit::kDisabledInk, .align = Pin::Right});
    // A selected title can also be new. Both marks are then visible side by side.
    const Build marks = cell.Group(Flow::Row, "marks", Strip(Edge::Right, 2.0f * kMark, 36.0f), {.align = Pin::Right});
    const Build mark = marks.Add("new", Flowing(kMark, kMark));
    mark.Picture("dot", Center({60.0f, 60.0f}), {.sprite = "badge", .catchesTouches = false});
    const auto tick = marks.Picture("tick", Flowing(kMark, kMark),
                                    {.sprite = "icon_check", .color = Color::Hex(0xB5EE7C), .catchesTouches = false});
    return cell.Attach<QDZTitleScrollListCell>({.name = name,
                                                .level = level,
                                                .selectedBackground = chosen,
                                                .checkMark = tick,
                                                .newBadge = mark,
                                                .button = cell.Attach<Button>({})});
}

struct Titles {
    Ref<CanvasGroup> group;
    Ref<Button> background;
    Ref<QDZTitleScrollList> list;
};

// A sheet that extends downwards from behind the bar.
Titles TitlesTemplate(const Build& argRoot, float argBarEnd, float argScale, int argMaxRows) {
    constexpr float kSheet = 1830.0f, kBehindBar = 160.0f, kAbove = 24.0f, kBelow = 40.0f, kTabs = 240.0f;
    const Build root = argRoot.Add("titles", Fill({.top = argBarEnd}));
    const Ref<CanvasGroup> group = root.Attach<CanvasGroup>();
    const auto dark = root.Picture(
        "dark", Fill({.left = -kit::kBeyondScreen, .bottom = -kit::kBeyondScreen, .right = -kit::kBeyondScreen}),
        {.color = {0.0f, 0.0f, 0.0f, 0.75f}});
    const Build room = kit::PhoneUnits(root, argScale);
    const auto sheet =
        room.Picture("sheet", Pinned(Pin::Top, {kSheet, 1000.0f}, {-13.0f, -kBehindBar}), {.sprite = "panel"});
    const Build inside =
        sheet.Add("inside", Fill({.left = 96.0f, .bottom = kBelow, .right = 96.0f, .top = kBehindBar + kAbove}));
    const Build tabs = inside.Group(Flow::Row, "genders", Strip(Edge::Top, kTabs));
    const auto genders = kit::Choice(tabs, "choice", 600.0f);

    const Build rows = inside.Put<KRTNonDrawableGraphic>("rows", Fill({.top = kTabs}));
    const Build view = rows.Add("view");
    view.Attach<RectClip>();
    const Build content = view.Add("content");
    const Ref<KRTScrollList> list = rows.Attach<KRTScrollList>({.content = content, .viewport = view});
    root.Hidden();
    return {group, dark.Attach<Button>({}),
            room.Attach<QDZTitleScrollList>({.list = list,
                                             .cell = Template<QDZTitleScrollListCell>(TitleTemplate),
                                             .cellHeight = 272.0f,
                                             .elementToResize = sheet,
                                             .minimumHeight = kBehindBar + kAbove + kBelow,
                                             .maxItemsBeforeScrolling = argMaxRows,
                                             .genderTabArea = tabs,
                                             .genderToggles = genders})};
}

Ref<QDZProgressionElements> ProgressionBarTemplate(Build argAt, const KRTLayout& argLayout) {
    const bool hasBanner = kit::IsPortraitPhone(argLayout);
    const float height = hasBanner ? kPhoneBar : kOtherBar;
    const float scale = kit::BarScaleFor(argLayout);
    const Build root = argAt.Add("bar");
    const Ref<CanvasGroup> group = root.Attach<CanvasGroup>();

    const float top = hasBanner ? kBannerStrip : 0.0f;
    const Titles titles = TitlesTemplate(root, top + height, scale, hasBanner ? 9 : 7);

    // The bar slides out from below the banner's strip, and its wood extends behind notches and round corners.
    const Edges around{.left = -kit::kBeyondScreen,
                       .bottom = -kShadow,
                       .right = -kit::kBeyondScreen,
                       .top = hasBanner ? 0.0f : -kit::kBeyondScreen};
    const Build container = root.Add("place", Strip(Edge::Top, height, top));
    const Build window = container.Add("window", Fill(around));
    window.Attach<RectClip>();
    const Build sliding = window.Add(
        "sliding", Fill({.left = -around.left, .bottom = -around.bottom, .right = -around.right, .top = -around.top}));
    const Build rail = sliding.Add("rail");
    rail.Picture("wood", Fill({.left = -kit::kBeyondScreen, .right = -kit::kBeyondScreen, .top = -kit::kBeyondScreen}),
                 {.sprite = "header"});

    const Build content = rail.Add("content", Center(kContent));
    content.GetNode().SetLocalScale({scale, scale, 1.0f});
    const auto touch = content.Put<KRTNonDrawableGraphic>("touch", Fill());
    const Ref<Button> titleButton = touch.Attach<Button>({});

    const Build text = content.Group(Flow::Row, "text",
                                     Pinned(Pin::TopLeft, {kTitleEnd - kTextLeft, kTextHeight}, {kTextLeft, kTextTop}),
                                     {.align = Pin::Left});
    const auto level = text.Text(
        "level", Flowing(),
        {.size = kit::kButtonSize, .color = kit::kIvory, .align = Pin::Left, .font = Font::Title(), .wraps = false});
    const auto title = text.Text("title", Flowing(),
                                 {.size = kit::kTextSize,
                                  .color = kit::kSoftIvory,
                                  .align = Pin::Left,
                                  .margins = {.left = 48.0f},
                                  .evenLines = true,
                                  .smallestSize = 56.0f});
    title->SetLineSpacing(0.8f);  // long titles take two lines
    const Build arrow = text.Add("arrow", Flowing({.min = {88.0f, 64.0f}}));
    arrow.Picture("icon", Pinned(Pin::Right, {72.0f, 72.0f}),
                  {.sprite = "icon_down", .color = kit::kIvory, .catchesTouches = false});
    const Build mark = text.Add("new", Flowing({.min = {56.0f, 44.0f}}));
    mark.Picture("dot", Pinned(Pin::Right, {44.0f, 44.0f}), {.sprite = "badge", .catchesTouches = false});

    const auto xp = content.Text("xp", Pinned(Pin::TopRight, {460.0f, kTextHeight}, {kContent.x - kXpEnd, kTextTop}),
                                 {.size = kit::kSmallSize,
                                  .color = kit::kSoftIvory,
                                  .align = Pin::Right,
                                  .wraps = false,
                                  .smallestSize = 48.0f,
                                  .tabularFigures = true});
    const auto fill =
        kit::ProgressBar(content, "track", Pinned(Pin::TopLeft, {1728.0f, kit::kProgressHeight}, {280, 168}));
    const auto ring = content.Picture("ring", Center(kCoin, kCoinPlace),
                                      {.sprite = "particle_ring", .color = kit::kIvory, .catchesTouches = false});
    ring.Attach<CanvasGroup>();
    const Ref<ClipPlayer> levelUp = ring.Attach<ClipPlayer>({.clip = RingGrowClip(), .playsAutomatically = false});
    ring.Hidden();
    const auto coin = content.Picture("coin", Center(kCoin, kCoinPlace), {.sprite = "coin", .catchesTouches = false});

    return root.Attach<QDZProgressionElements>(
        {.screen = {.constrainToSafeArea = true},  // like the header, which it covers
         .group = group,
         .presentationTarget = rail,
         .showHideOffset = height + kShadow,
         .barContainer = container,
         .currentTitle = title,
         .level = level,
         .xp = xp,
         .titleArrow = arrow,
         .newTitlesBadge = mark,
         .titleButton = titleButton,
         .fill = fill,
         .particles = ParticlesTemplate(root, coin, scale),
         .coin = coin.Attach<ClipPlayer>({.clip = CoinBeatClip(), .playsAutomatically = false}),
         .levelUp = levelUp,
         .titlesGroup = titles.group,
         .titlesBackground = titles.background,
         .titles = titles.list});
}

}  // namespace

const Template<QDZProgressionController> kProgressionBarTemplate("screens/progression_bar", [](Build argAt) {
    using Layout = KRTLayout;
    return argAt.Add("progression")
        .Attach<QDZProgressionController>(
            {.layouts = {{{.device = Layout::Phone, .orientation = Layout::Portrait}, ProgressionBarTemplate},
                         {{.device = Layout::Phone, .orientation = Layout::Landscape}, ProgressionBarTemplate},
                         {{.device = Layout::Tablet}, ProgressionBarTemplate}},
             .showHideDuration = 0.3f,
             .tweenAlpha = KRTTweenEasing::CubeOut,
             .tweenPosition = KRTTweenEasing::CubeOut});
});

}  // namespace QDZ
