#include "features/challenge/screens/calendar_view.h"

#include "features/challenge/challenge_manager.h"
#include "foundation/date_functions.h"
#include "localization/loc_key.h"
#include "localization/localization.h"
#include "platform/scene/canvas_group.h"
#include "ui/input_blocker.h"
#include "ui/kit.h"

#include <algorithm>

namespace QDZ {

namespace {

constexpr int kDaysInWeek = 7, kMaxDays = 31, kMaxRows = 6;
constexpr Vec2 kSlot{248.0f, 240.0f};
constexpr Vec2 kHollow{216.0f, 216.0f}, kChosen{208.0f, 208.0f}, kToday{232.0f, 232.0f};
constexpr Vec2 kCrown = Vec2{240.0f, 200.0f} * 0.76f;
constexpr float kWeekdaysAbove = 48.0f;
constexpr const char *kFromPrevious = "fromPrevious", *kFromNext = "fromNext";
constexpr Color kFutureDayColor = Color::Hex(0xA98A6E);

// Returns the anchor of a day, or of the name of a weekday, in the grid.
Vec2 Anchor(int argColumn, float argRow) {
    return {(static_cast<float>(argColumn) + 0.5f) / kDaysInWeek, 1.0f - argRow / kMaxRows};
}

}  // namespace

std::shared_ptr<const QDZCrownImageBank> CrownPictures() {
    return std::make_shared<QDZCrownImageBank>(std::vector<Picture>{"crown_plain", "crown"});
}

// --- A day ---

void QDZDailyChallengeDayIcon::SetData(const QDZDailyChallengeDayRecord& argRecord) {
    date = argRecord.date;
    GetLabel()->SetText(std::to_string(date.Day()));
    GetLabel()->GetNode().SetActive(!argRecord.IsCompleted());
    SetCrownIconFromData(argRecord.IsCompleted(), argRecord);
}

void QDZDailyChallengeDayIcon::SetCrownIconFromData(bool argWasComplete, const QDZDailyChallengeDayRecord& argRecord) {
    parts.crownImage->GetNode().SetActive(argWasComplete);
    parts.crownImage->SwapTo(CrownImageFor(argRecord));
}

void QDZDailyChallengeDayIcon::SetIsStarDay(bool argIsStarDay) {
    ColorTargets().front().activeOffColor = argIsStarDay ? kStarFutureDateColor : kit::kIvory;
    UpdateColorTargets();
}

// --- A month ---

void QDZDailyChallengesCalendarView::Init(const KRTITimeProvider& argTimeProvider,
                                          const QDZDailyChallengeArchives& argArchives) {
    timeProvider = &argTimeProvider;
    archives = &argArchives;
    if (selectedDay != DateTime::kMinValue) Populate();  // the days were shown with another clock
}

void QDZDailyChallengesCalendarView::Wake() {
    for (const Ref<QDZDailyChallengeDayIcon>& day : parts.days) {
        Listen(day->onValueChanged, [this, icon = day.Get()](bool argIsOn) {
            if (argIsOn) onNewDaySelected.Trigger(icon->Date());
        });
    }
}

void QDZDailyChallengesCalendarView::SlideIn(int argStep) const {
    parts.turning->Play(argStep < 0 ? kFromPrevious : kFromNext);
}

void QDZDailyChallengesCalendarView::Enable() {
    parts.turning->Pose(kFromNext, 1.0f);  // the calendar may have been hidden while it was sliding
    if (selectedDay == DateTime::kMinValue) return;
    Populate();  // a new day may have begun while the calendar was hidden
    GetDayIconForDate(selectedDay).SetIsOnQuietly(true);
}

DateTime QDZDailyChallengesCalendarView::Today() const {
    const DateTime now = timeProvider->CurrentTime();
    return now.Year() > 1 ? now.Date() : selectedDay;
}

void QDZDailyChallengesCalendarView::Populate() {
    const DateTime today = Today();
    const DateTime first = KRTUtil::GetFirstDayOfMonth(selectedDay);
    const int weekday = static_cast<int>(first.DayOfWeek());
    const int count = DateTime::DaysInMonth(first.Year(), first.Month());
    const int rows = (weekday + count + kDaysInWeek - 1) / kDaysInWeek;
    const float above = static_cast<float>(kMaxRows - rows) / 2.0f;  // months with fewer rows are centred
    const Vec2 top{1.0f, 1.0f - above / kMaxRows};
    parts.weekdays->SetAnchors({0.0f, top.y}, top);

    for (int i = 0; i < kMaxDays; ++i) {
        QDZDailyChallengeDayIcon& icon = *parts.days[static_cast<std::size_t>(i)];
        icon.GetNode().SetActive(i < count);
        if (i >= count) continue;
        const DateTime day = first.AddDays(i);
        const Vec2 anchor =
            Anchor((weekday + i) % kDaysInWeek, above + 0.5f + static_cast<float>((weekday + i) / kDaysInWeek));
        icon.GetRect().SetAnchors(anchor, anchor);
        const bool isStarDay =
            QDZDailyChallengeManager::instance && QDZDailyChallengeManager::instance->IsDateStarDay(day);
        icon.SetInteractable(day <= today || isStarDay);
        icon.SetIsCurrentDay(day == today);
        icon.SetIsStarDay(isStarDay);
    }
    Refresh();
}

void QDZDailyChallengesCalendarView::Refresh() {
    const DateTime first = KRTUtil::GetFirstDayOfMonth(selectedDay);
    for (int i = 0; i < DateTime::DaysInMonth(first.Year(), first.Month()); ++i) {
        parts.days[static_cast<std::size_t>(i)]->SetData(archives->GetRecordForDay(first.AddDays(i)));
    }
}

void QDZDailyChallengesCalendarView::SelectDay(DateTime argDate) {
    const DateTime previous = std::exchange(selectedDay, argDate.Date());
    if (KRTUtil::GetMonthDifference(previous, selectedDay) != 0) Populate();
    GetDayIconForDate(selectedDay).SetIsOnQuietly(true);
}

QDZDailyChallengeDayIcon& QDZDailyChallengesCalendarView::GetDayIconForDate(DateTime argDate) const {
    return *parts.days[static_cast<std::size_t>(argDate.Day() - 1)];
}

// --- Templates ---

namespace {

Ref<QDZDailyChallengeDayIcon> DayTemplate(const Build& argGrid, const Ref<ToggleGroup>& argGroup, float argScale,
                                          const std::shared_ptr<const QDZCrownImageBank>& argCrowns) {
    const auto day = argGrid.Put<KRTNonDrawableGraphic>("day", Center(kSlot));
    const Build face = day.Add("face", Center(kSlot));
    face.GetNode().SetLocalScale({argScale, argScale, 1.0f});
    const auto layer = [&](const char* name, const char* picture, Vec2 size) {
        return face.Picture(name, Center(size), {.sprite = picture, .catchesTouches = false});
    };
    const auto hollow = layer("hollow", "boneyard_counter", kHollow);
    const auto chosen = layer("chosen", "day_chosen", kChosen);
    const auto number =
        face.Text("number", Center(kHollow), {.size = kit::kButtonSize, .font = Font::Title(), .tabularFigures = true});
    const auto crown = layer("crown", "crown", kCrown);
    const auto today = layer("today", "frame", kToday);
    const Color none = Color().WithAlpha(0.0f);
    return day.Attach<QDZDailyChallengeDayIcon>(
        {.toggle = {.toggle = {.mark = chosen, .group = argGroup},
                    .label = number,
                    .colorTargets = {{.graphic = number,
                                      .activeOnColor = kit::kInk,
                                      .activeOffColor = kit::kIvory,
                                      .inactiveOnColor = kit::kInk,
                                      .inactiveOffColor = kFutureDayColor},
                                     {.graphic = hollow, .inactiveOnColor = none, .inactiveOffColor = none}}},
         .crownImage = crown.Attach<KRTHotSwapImage>({.bank = argCrowns}),
         .currentDayIndicator = today});
}

constexpr LocKey kWeekdays[kDaysInWeek] = {LocKey::QDZ_SUNDAY_ABBREVIATION,   LocKey::QDZ_MONDAY_ABBREVIATION,
                                           LocKey::QDZ_TUESDAY_ABBREVIATION,  LocKey::QDZ_WEDNESDAY_ABBREVIATION,
                                           LocKey::QDZ_THURSDAY_ABBREVIATION, LocKey::QDZ_FRIDAY_ABBREVIATION,
                                           LocKey::QDZ_SATURDAY_ABBREVIATION};

std::shared_ptr<const AnimationClip> SlideClip(const char* argName, float argFrom) {
    constexpr float kSeconds = 0.22f;
    const float speed = -argFrom / kSeconds;
    return std::make_shared<const AnimationClip>(
        argName, std::vector<AnimationClip::Track>{
                     {"", Animated::AnchoredX, Curve{{0.0f, argFrom, 0.0f, 2.4f * speed}, {kSeconds, 0.0f}}},
                     {"", Animated::Alpha, Curve::Linear({{0.0f, 0.0f}, {kSeconds * 0.7f, 1.0f}})}});
}

}  // namespace

Ref<QDZDailyChallengesCalendarView> CalendarTemplate(const Build& argAt, const Place& argPlace, float argDayScale) {
    const Build grid = argAt.Add("calendar", argPlace);
    const Build weekdays = grid.Add("weekdays", Strip(Edge::Top, 2.0f * kWeekdaysAbove, -2.0f * kWeekdaysAbove));
    for (int i = 0; i < kDaysInWeek; ++i) {
        Place place = Center(Vec2{kSlot.x - 16.0f, 2.0f * kWeekdaysAbove});
        place.anchorMin.x = place.anchorMax.x = Anchor(i, 0.0f).x;
        weekdays.Text("name", place,
                      {.text = LocStringExtentions::Get(kWeekdays[i]),
                       .size = kit::kSmallSize,
                       .color = kit::kSoftIvory,
                       .wraps = false,
                       .smallestSize = 40.0f});
    }
    const Ref<ToggleGroup> group = grid.Attach<ToggleGroup>();
    std::vector<Ref<QDZDailyChallengeDayIcon>> days;
    const auto crowns = CrownPictures();
    for (int i = 0; i < kMaxDays; ++i) days.push_back(DayTemplate(grid, group, argDayScale, crowns));
    constexpr float kSlide = 64.0f;
    grid.Attach<CanvasGroup>();
    const Ref<ClipPlayer> turning = grid.Attach<ClipPlayer>();
    turning->AddClip(SlideClip(kFromPrevious, -kSlide));
    turning->AddClip(SlideClip(kFromNext, kSlide));
    return grid.Attach<QDZDailyChallengesCalendarView>({.days = days, .weekdays = weekdays, .turning = turning});
}

// --- The month's picture ---

void QDZThemedDailyChallengeUI::SetTheme(int argMonth) {
    if (loadedBgAsset && loadedMonth == argMonth) return;
    if (!QDZDailyChallengeManager::instance) return;
    loadedBgAsset = QDZDailyChallengeManager::instance->themes.LoadBackgroundForMonth(argMonth);
    loadedMonth = argMonth;
    parts.background->texture = loadedBgAsset ? loadedBgAsset->GetAsset() : nullptr;
    RectChanged();
}

void QDZThemedDailyChallengeUI::UnloadCurrentTheme() {
    parts.background->texture = nullptr;
    loadedBgAsset = nullptr;
}

void QDZThemedDailyChallengeUI::RectChanged() {
    const Vec2 size = parts.background->GetRect().Size();
    if (size.x <= 0.0f || size.y <= 0.0f) return;
    const float longer = std::max(size.x, size.y);
    const Vec2 shown = size / longer;
    parts.background->uv = {(1.0f - shown.x) / 2.0f, (1.0f - shown.y) / 2.0f, shown.x, shown.y};
}

Ref<QDZThemedDailyChallengeUI> ThemeTemplate(const Build& argAt, const Place& argPlace) {
    const auto felt = argAt.Put<RawImage>("theme", argPlace);
    return felt.Attach<QDZThemedDailyChallengeUI>({.background = felt});
}

}  // namespace QDZ
