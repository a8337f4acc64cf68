#include "features/challenge/screens/challenge_screen.h"
#include "features/challenge/screens/rails.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "ui/kit_controls.h"

#include <algorithm>

namespace QDZ {

namespace {

using kit::kHoney;
using kit::kSoftIvory;
using rails::At;
using rails::kWidth;

constexpr Vec2 kCrown{240.0f, 200.0f};

Label::Parts OneLine(float argSize, Color argColor, bool argIsTitle) {
    return {.size = argSize,
            .color = argColor,
            .align = Pin::Left,
            .font = argIsTitle ? Font::Title() : nullptr,
            .wraps = false,
            .smallestSize = argSize * 0.7f};
}

// --- The header's crowns ---

Ref<Label> CrownsTemplate(const Build& argHeader) {
    // A long label makes the counter wider, towards the button on the right.
    constexpr Vec2 kCounter{870.0f, 208.0f};
    constexpr float kSpare = 360.0f;
    const Build room =
        argHeader.Group(Flow::Row, "counter", Center(kCounter + Vec2{kSpare, 0.0f}, {kSpare / 2.0f - 3.0f, 2.0f}),
                        {.align = Pin::Left, .stretch = true});
    const Build counter = room.Picture("crowns", Flowing({.min = kCounter}), {.sprite = "boneyard_counter"})
                              .AsGroup(Flow::Row, {.padding = {40, 40, 0, 0}, .spacing = 0.0f});
    counter.Picture("crown", Flowing(kCrown.x * 0.8f, kCrown.y * 0.8f), {.sprite = "crown"});
    counter.Add("gap", Flowing(24.0f, 10.0f));
    Label::Parts name = OneLine(kit::kButtonSize, kSoftIvory, false);
    name.text = LocStringExtentions::Get(LocKey::QDZ_CROWNS);
    counter.Text("name", Flowing(), name);
    Label::Parts number = OneLine(kit::kButtonSize, kit::kIvory, true);
    number.tabularFigures = true;
    return counter.Text("number", Flowing(), number);
}

// --- The month ---

struct Month {
    rails::Stepper stepper;
    Ref<QDZDailyChallengesCalendarView> calendar;
};

// On taller screens the tray grows, up to a row height of 280.
Month MonthTemplate(const Build& argColumn, bool argNameTakesSpareRoom) {
    constexpr float kTray = 1588.0f, kTallTray = 1828.0f;
    const rails::Stepper stepper = rails::StepperTemplate(argColumn, argNameTakesSpareRoom);
    const Build room = argColumn.Add("days", Flowing({.min = {kWidth, kTray}, .preferred = {kWidth, kTallTray}}));
    const auto tray = room.Picture("tray", rails::Sheet(), {.sprite = "tray"});
    const auto calendar =
        CalendarTemplate(tray, Fill({.left = 47.0f, .bottom = 32.0f, .right = 47.0f, .top = 116.0f}), 1.0f);
    // The same threshold as for the pages of a popup.
    tray.Attach<QDZMonthSwipe>(
        {.previousMonthButton = stepper.previous, .nextMonthButton = stepper.next, .changeMonthDragThreshold = 10.0f});
    return {stepper, calendar};
}

// --- The chosen day ---

struct Day {
    Ref<QDZDailyChallengeSolvedIcon> solvedIcon;
    Ref<Label> today, date, state;
    Ref<KRTTMPButton> play, star, trophies;
    Ref<KRTImageFlasher> flasher;
    Ref<KRTToggle> reminders;
};

Day DayTemplate(const Build& argAt, float argHeight) {
    constexpr Vec2 kButton{786.0f, kit::kButtonHeight};
    constexpr float kTextLeft = 340.0f, kTextRoom = 780.0f;
    const auto at = [=](Vec2 middle, Vec2 size) { return At(middle, size, argHeight); };
    const auto icon = argAt.Picture("solved", at({204.0f, 188.0f}, kCrown * 0.94f), {.catchesTouches = false});

    // Two or three lines, centred beside the button.
    const Build lines =
        argAt.Group(Flow::Column, "lines", at({kTextLeft + kTextRoom / 2.0f, 188.0f}, {kTextRoom, 320.0f}),
                    {.align = Pin::Left, .stretch = true});
    const auto today = lines.Text("today", FlowingWide(84.0f), OneLine(kit::kSmallSize, kHoney, true));
    const auto date = lines.Text("date", FlowingWide(112.0f), OneLine(kit::kHeadingSize, kit::kIvory, true));
    const auto state = lines.Text("state", FlowingWide(96.0f), OneLine(kit::kTextSize, kSoftIvory, false));

    const Place first = at({1545.0f, 186.0f}, kButton), second = at({1545.0f, 520.0f}, kButton);
    const Place around = at({1545.0f, 186.0f}, kButton + Vec2{28.0f, 28.0f});
    const auto glow = argAt.Picture("glow", around,
                                    {.sprite = "glow_soft", .color = kHoney.WithAlpha(0.6f), .catchesTouches = false});
    const Ref<KRTTMPButton> play = kit::TextButton(argAt, "play", first, kit::ButtonColor::Green);
    const Ref<KRTTMPButton> star = kit::TextButton(argAt, "star", first, kit::ButtonColor::Gold);
    const Ref<KRTTMPButton> trophies = kit::TextButton(argAt, "trophies", second, kit::ButtonColor::Blue,
                                                       LocStringExtentions::Get(LocKey::QDZ_TROPHIES));

    const Build reminders =
        argAt.Group(Flow::Row, "reminders", at({96.0f + 466.0f, 520.0f}, {932.0f, 240.0f}), {.spacing = 24.0f});
    Label::Parts name = OneLine(kit::kButtonSize, kit::kIvory, false);
    name.text = LocStringExtentions::Get(LocKey::QDZ_DAILY_CHALLENGE_NOTIFICATIONS);
    reminders.Text("name", Flowing({.min = {0.0f, -1.0f}, .preferred = {0.0f, -1.0f}, .flexible = {1.0f, -1.0f}}),
                   name);
    const auto solved = icon.Attach<QDZDailyChallengeSolvedIconImage>({.image = icon,
                                                                       .solvedImage = "crown_plain",
                                                                       .solvedJeweledImage = "crown",
                                                                       .unsolvedImage = "crown_plain",
                                                                       .unsolvedColor = Color::Hex(0x2A160C)});
    return {solved,
            today,
            date,
            state,
            play,
            star,
            trophies,
            glow.Attach<KRTImageFlasher>({.graphic = glow, .flashFullIntensityColor = kHoney}),
            kit::Switch(reminders, "toggle")};
}

// --- The screen ---

constexpr float kFoot = 741.0f, kMeterRoom = 488.0f, kBarFromTop = 342.0f;

Place MeterPlace() {
    return At({kWidth / 2.0f, kBarFromTop}, {kWidth, kit::kProgressHeight}, kMeterRoom);
}

struct Body {
    Month month;
    Day day;
    Ref<QDZTrophyMeterView> meter;
};

// Portrait: the month, its trophies, and the selected day on a rail at the bottom.
Body PortraitTemplate(const Build& argFrame) {
    const Build foot = argFrame.Add("foot", FlowingWide(kFoot));
    foot.Picture("rail",
                 Fill({.left = -kit::kBeyondScreen, .bottom = -kit::kBeyondScreen, .right = -kit::kBeyondScreen}),
                 {.sprite = "toolbar"});
    const Day day = DayTemplate(foot, kFoot);
    const Build body = argFrame.Group(Flow::Column, "body", Flowing({.flexible = {1.0f, 1.0f}}));
    const Month month = MonthTemplate(body, true);
    constexpr Vec2 kMeter{kWidth, kMeterRoom};
    const Build room = body.Add("trophies", Flowing({.min = kMeter, .preferred = kMeter, .flexible = {-1.0f, 1.0f}}));
    return {month, day, TrophyMeterTemplate(room, MeterPlace(), {}, day.trophies)};
}

// Landscape: the month on the left, everything else on the right.
Body LandscapeTemplate(const Build& argFrame) {
    const Build body = argFrame.Add("body", Flowing({.flexible = {1.0f, 1.0f}}));
    const Month month = MonthTemplate(body.Group(Flow::Column, "left", rails::Half(rails::Side::Left)), false);
    const Build right = body.Group(Flow::Column, "right", rails::Half(rails::Side::Right));
    const Build room = right.Add("trophies", Flowing(kWidth, kMeterRoom));
    const Day day = DayTemplate(right.Add("day", Flowing(kWidth, kFoot)), kFoot);
    return {month, day, TrophyMeterTemplate(room, MeterPlace(), {}, day.trophies)};
}

Ref<QDZDailyChallengeElements> ChallengeTemplate(Build argAt, const KRTLayout& argLayout) {
    const bool isPortrait = argLayout.orientation == KRTLayout::Portrait;
    const Build screen = kit::PopupScreen(argAt, "challenge");
    const Ref<QDZThemedDailyChallengeUI> theme = ThemeTemplate(screen, Fill(-kit::kBeyondScreen / 2.0f));
    const Build frame = rails::FrameTemplate(screen, argLayout);
    const Body body = isPortrait ? PortraitTemplate(frame) : LandscapeTemplate(frame);
    const rails::Header header = rails::HeaderTemplate(frame);
    const Ref<KRTTMPButton> leaderboard =
        kit::DiscButton(header.rail, "leaderboard", Pinned(Pin::Left, {kit::kDiscSize, kit::kDiscSize}, {296.0f, 2.0f}),
                        "disc_statistics");
    const Ref<Label> crowns = CrownsTemplate(header.rail);
    const bool hasBanner = kit::IsPortraitPhone(argLayout);
    const Ref<KRTBannerAd> banner = hasBanner ? BannerStripTemplate(frame) : nullptr;

    const auto arrow = [](const Ref<KRTTMPButton>& button) -> Ref<KRTButtonVisualDisable> {
        return Build(button->GetNode()).Attach<KRTButtonVisualDisable>({.targetButton = button});
    };
    return screen.Attach<QDZDailyChallengeElements>({.screen = {.target = screen,
                                                                .presentation = presentation::Rise(),
                                                                .isCovering = true,
                                                                .constrainToSafeArea = true},
                                                     .doneButton = header.close,
                                                     .helpButton = header.help,
                                                     .leaderboardButton = leaderboard,
                                                     .totalCrownsEarnedLabel = crowns,
                                                     .themedElements = theme,
                                                     .headerLabel = body.month.stepper.name,
                                                     .previousMonthButton = arrow(body.month.stepper.previous),
                                                     .nextMonthButton = arrow(body.month.stepper.next),
                                                     .calendar = body.month.calendar,
                                                     .trophyMeter = body.meter,
                                                     .solvedIcon = body.day.solvedIcon,
                                                     .todayLabel = body.day.today,
                                                     .dateLabel = body.day.date,
                                                     .solvedStateLabel = body.day.state,
                                                     .playButton = body.day.play,
                                                     .starButton = body.day.star,
                                                     .playButtonFlasher = body.day.flasher,
                                                     .notificationsToggle = body.day.reminders,
                                                     .bannerAd = banner});
}

// --- The help ---

// Part of a calendar, with crowns on the past days.
void PaintDays(const Build& argWindow) {
    constexpr int kColumns = 6, kRows = 3, kFirst = 3, kToday = 16, kLate[] = {5, 12};
    for (int i = 0; i < kColumns * kRows; ++i) {
        const int day = kFirst + i;
        const Vec2 place{(static_cast<float>(i % kColumns) - 2.5f) * 248.0f,
                         (1.0f - static_cast<float>(i / kColumns)) * 240.0f};
        const auto hollow = argWindow.Picture("day", Center({216.0f, 216.0f}, place), {.sprite = "boneyard_counter"});
        if (day < kToday) {
            const bool isLate = std::ranges::find(kLate, day) != std::end(kLate);
            hollow.Picture("crown", Center(kCrown * 0.76f), {.sprite = isLate ? "crown_plain" : "crown"});
            continue;
        }
        hollow.Text("number", Fill(), {.text = std::to_string(day), .size = kit::kButtonSize, .font = Font::Title()});
        if (day == kToday) hollow.Picture("today", Center({232.0f, 232.0f}), {.sprite = "frame"});
    }
}

void PaintCrown(const Build& argWindow) {
    argWindow.Picture("rays", Center({1740.0f, 1740.0f}), {.sprite = "rays", .color = kHoney.WithAlpha(0.38f)});
    argWindow.Picture("crown", Center(kCrown * 2.6f), {.sprite = "crown"});
}

Ref<QDZFTUEHelpElements> ChallengeHelpTemplate(Build argAt, const KRTLayout& argLayout) {
    return HelpPopupTemplate(
        argAt, argLayout, LocKey::QDZ_DAILY_CHALLENGE,
        {{LocKey::QDZ_DAILY_CHALLENGE_FTUE_1, PaintDays}, {LocKey::QDZ_DAILY_CHALLENGE_FTUE_2, PaintCrown}});
}

}  // namespace

const Template<QDZDailyChallengeController> kDailyChallengeTemplate =
    ScreenTemplate<QDZDailyChallengeController>("challenge/calendar", kit::PerOrientation(ChallengeTemplate));

const Template<QDZFTUEHelpController> kDailyChallengeHelpTemplate =
    ScreenTemplate<QDZFTUEHelpController>("challenge/help", kit::PerOrientation(ChallengeHelpTemplate));

}  // namespace QDZ
