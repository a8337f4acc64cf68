#include "features/challenge/screens/rails.h"
#include "features/challenge/screens/trophy_room.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "platform/draw/raw_image.h"
#include "platform/files/asset_folder.h"
#include "ui/kit_controls.h"

namespace QDZ {

namespace {

constexpr Vec2 kStand{268.0f, 116.0f};
constexpr Color kNoTrophy = Color::Hex(0x4A2F1D), kUntilNext = Color::Hex(0x286E43);

// Places a node by the distance of its centre from the upper edge.
Place Down(float argMiddle, Vec2 argSize) {
    return Pinned(Pin::Top, argSize, {0.0f, argMiddle - argSize.y / 2.0f});
}

Ref<Node> EmptyStand(const Build& argAt, Vec2 argMiddle, float argScale) {
    return argAt.Picture("stand", Center(kStand * argScale, argMiddle - Vec2{0.0f, 176.0f * argScale}),
                         {.sprite = "trophy_stand", .color = kNoTrophy, .catchesTouches = false});
}

// --- The chosen month ---

Ref<QDZSelectedTrophyOverview> OverviewTemplate(const Build& argSheet) {
    constexpr Vec2 kWindow{774.0f, 632.0f};
    constexpr float kInset = 96.0f, kTextLeft = 950.0f, kTextRoom = 784.0f, kTrophyScale = 0.86f;
    const auto window =
        argSheet.Picture("window", Pinned(Pin::TopLeft, kWindow, {kInset, kInset}), {.sprite = "felt_window"});
    const Build trophy = window.Add("trophy");
    trophy.Picture("glow", Center({kWindow.y, kWindow.y}),
                   {.sprite = "dot_soft", .color = kit::kHoney.WithAlpha(0.5f), .catchesTouches = false});
    const Ref<QDZTrophyViewProxy> month = TrophyTemplate(trophy, {-2.0f, -35.0f}, kTrophyScale);

    const auto line = [&](const char* name, float middle, float size, Color color, bool isTitle, int lines = 1) {
        const float height = size * 1.4f * static_cast<float>(lines);
        return argSheet.Text(name, Pinned(Pin::TopLeft, {kTextRoom, height}, {kTextLeft, middle - height / 2.0f}),
                             {.size = size,
                              .color = color,
                              .align = Pin::Left,
                              .font = isTitle ? Font::Title() : nullptr,
                              .wraps = lines > 1,
                              .smallestSize = size * 0.6f});
    };
    return argSheet.Attach<QDZSelectedTrophyOverview>(
        {.trophyAnimVisibility = trophy,
         .trophyEmptyView = EmptyStand(window, {0.0f, 0.0f}, kTrophyScale),
         .trophyMonthView = month,
         .monthYearText = line("month", 280.0f, kit::kHeadingSize, kit::kInk, true),
         .solvedText = line("solved", 402.0f, kit::kTextSize, kit::kSoftInk, false),
         .numberUntilNextText = line("next", 548.0f, kit::kTextSize, kUntilNext, true, 2)});
}

// --- All months ---

constexpr Vec2 kMonth{556.0f, 584.0f};
constexpr float kBetweenMonths = 33.0f, kAroundMonths = 48.0f, kChosenFrame = 24.0f;

Ref<QDZTrophyRoomMonthButton> MonthTemplate(const Build& argGrid, int argMonth) {
    constexpr float kTrophyScale = 0.68f, kTrophyMiddle = 302.0f;
    const auto month = argGrid.Picture("month", Flowing(), {.sprite = "tray_hollow"});
    const Build chosen = month.Add("chosen");
    chosen.Picture("felt", Fill(), {.sprite = "felt_window", .catchesTouches = false});
    chosen.Picture("frame", Fill(-kChosenFrame / 3.0f), {.sprite = "frame", .catchesTouches = false});
    const auto line = [&](const char* name, float middle, Color color, bool isTitle) {
        return month.Text(name, Down(middle, {kMonth.x - 48.0f, 110.0f}),
                          {.size = kit::kTextSize,
                           .color = color,
                           .font = isTitle ? Font::Title() : nullptr,
                           .wraps = false,
                           .smallestSize = kit::kTextSize * 0.6f,
                           .tabularFigures = !isTitle});
    };
    const Vec2 place{-6.0f, kMonth.y / 2.0f - kTrophyMiddle};
    return month.Attach<QDZTrophyRoomProxyButton>({.month = {.month = argMonth,
                                                             .button = month.Attach<Button>({}),
                                                             .headerLabel = line("name", 80.0f, kit::kIvory, true),
                                                             .countLabel = line("count", 516.0f, kit::kIvory, false),
                                                             .selectedBackground = chosen,
                                                             .noTrophy = EmptyStand(month, place, kTrophyScale)},
                                                   .trophyProxy = TrophyTemplate(month, place, kTrophyScale)});
}

struct Months {
    Ref<ScrollView> scrollView;
    std::vector<Ref<QDZTrophyRoomMonthButton>> buttons;
};

// The latest month comes first.
Months MonthsTemplate(const Build& argTray) {
    constexpr int kPadding = static_cast<int>(kAroundMonths);
    const kit::List list = kit::ScrollingList(argTray, "months", Fill({.bottom = 6.0f, .top = 6.0f}),
                                              {.padding = Padding(kPadding, kPadding - 6)});
    const Build grid = list.content.Grid("grid", FlowingWide(),
                                         {.cell = kMonth, .spacing = {kBetweenMonths, kBetweenMonths}, .columns = 3});
    Months months{list.scrollView, {}};
    for (int month = 12; month >= 1; --month) months.buttons.push_back(MonthTemplate(grid, month));
    return months;
}

// --- The screen ---

constexpr Vec2 kPanel{rails::kSheetWidth, 824.0f};

struct Body {
    rails::Stepper year;
    Ref<QDZSelectedTrophyOverview> overview;
    Months months;
};

Ref<QDZSelectedTrophyOverview> PanelTemplate(const Build& argColumn) {
    const Build room = argColumn.Add("overview", Flowing(rails::kWidth, kPanel.y));
    return OverviewTemplate(room.Picture("panel", rails::Sheet(), {.sprite = "panel"}));
}

Body PortraitTemplate(const Build& argFrame) {
    constexpr float kBetween = 56.0f, kBelowScreen = 40.0f;
    const Build body = argFrame.Group(Flow::Column, "body", Flowing({.flexible = {1.0f, 1.0f}}), {.spacing = 0.0f});
    const rails::Stepper year = rails::StepperTemplate(body);
    const auto overview = PanelTemplate(body);
    const Build room = body.Add(
        "room", Flowing({.min = {rails::kWidth, 0.0f}, .preferred = {rails::kWidth, 0.0f}, .flexible = {-1.0f, 1.0f}}));
    const auto tray = room.Picture("tray", rails::Sheet(kBetween, -kBelowScreen), {.sprite = "tray"});
    return {year, overview, MonthsTemplate(tray)};
}

Body LandscapeTemplate(const Build& argFrame) {
    constexpr float kAround = 56.0f;
    const Build body = argFrame.Add("body", Flowing({.flexible = {1.0f, 1.0f}}));
    const Build left = body.Group(Flow::Column, "left", rails::Half(rails::Side::Left), {.align = Pin::Top});
    const rails::Stepper year = rails::StepperTemplate(left);
    const auto overview = PanelTemplate(left);
    const Build right = body.Add("right", rails::Half(rails::Side::Right));
    const auto tray = right.Picture("tray", rails::Sheet(rails::kStepperHeight, kAround), {.sprite = "tray"});
    return {year, overview, MonthsTemplate(tray)};
}

Ref<QDZTrophyRoomElements> TrophyRoomTemplate(Build argAt, const KRTLayout& argLayout) {
    const bool isPortrait = argLayout.orientation == KRTLayout::Portrait;
    const Build screen = kit::PopupScreen(argAt, "trophies");
    constexpr float kBeyond = -kit::kBeyondScreen / 2.0f;
    screen.Put<RawImage>("felt", Fill(kBeyond), {.texture = Resources().Load<Texture>("backgrounds/felt_petrol")});
    const Build frame = rails::FrameTemplate(screen, argLayout);
    const Body body = isPortrait ? PortraitTemplate(frame) : LandscapeTemplate(frame);
    const rails::Header header = rails::HeaderTemplate(frame);
    header.rail.Text("title", Center({1400.0f, 200.0f}, {0.0f, 2.0f}),
                     {.text = LocStringExtentions::Get(LocKey::QDZ_TROPHY_ROOM_HEADER),
                      .size = kit::kTitleSize,
                      .color = kit::kIvory,
                      .font = Font::Title(),
                      .wraps = false,
                      .smallestSize = kit::kTitleSize * 0.7f});
    const bool hasBanner = kit::IsPortraitPhone(argLayout);
    const Ref<KRTBannerAd> banner = hasBanner ? BannerStripTemplate(frame) : nullptr;
    return screen.Attach<QDZTrophyRoomElements>({.screen = {.target = screen,
                                                            .presentation = presentation::Rise(),
                                                            .isCovering = true,
                                                            .constrainToSafeArea = true},
                                                 .closeButton = header.close,
                                                 .helpButton = header.help,
                                                 .previousYearButton = body.year.previous,
                                                 .nextYearButton = body.year.next,
                                                 .yearText = body.year.name,
                                                 .selectedTrophyOverview = body.overview,
                                                 .scrollRect = body.months.scrollView,
                                                 .months = body.months.buttons,
                                                 .bannerAd = banner});
}

}  // namespace

const Template<QDZTrophyRoomController> kTrophyRoomTemplate =
    ScreenTemplate<QDZTrophyRoomController>("challenge/trophies", kit::PerOrientation(TrophyRoomTemplate));

}  // namespace QDZ
