#pragma once

#include "assets/asset.h"
#include "features/challenge/challenge_looks.h"
#include "foundation/event.h"
#include "foundation/time_provider.h"
#include "platform/draw/clip_player.h"
#include "platform/draw/raw_image.h"
#include "platform/draw/texture.h"
#include "platform/scene/build.h"
#include "ui/hot_swapper.h"
#include "ui/icon_toggle.h"

#include <memory>
#include <vector>

namespace QDZ {

// The crowns of the usual look.
std::shared_ptr<const QDZCrownImageBank> CrownPictures();

// A day of the calendar: its number or its crown. It is on while it is the chosen one.
class QDZDailyChallengeDayIcon : public KRTToggle {
public:
    static constexpr Color kStarFutureDateColor = Color::Hex(0xF8AF00);

    struct Parts {
        KRTToggle::Parts toggle;  // the first colour target is the number
        Ref<KRTHotSwapImage> crownImage;
        Ref<Node> currentDayIndicator;
    };

    explicit QDZDailyChallengeDayIcon(const Parts& argParts) : KRTToggle(argParts.toggle), parts(argParts) {}

    void SetData(const QDZDailyChallengeDayRecord& argRecord);
    DateTime Date() const { return date; }
    void SetIsCurrentDay(bool argIsCurrentDay) { parts.currentDayIndicator->SetActive(argIsCurrentDay); }
    void SetIsStarDay(bool argIsStarDay);  // one of the extra days ahead, in a colour of its own
    const Image& CrownImage() const { return *parts.crownImage->TargetImage(); }

protected:
    virtual void SetCrownIconFromData(bool argWasComplete, const QDZDailyChallengeDayRecord& argRecord);

private:
    Parts parts;
    DateTime date;
};

// For a game whose days have flags, with a QDZCrownStdFlagImageBank on its crown.
class QDZDailyChallengeStdFlagsDayIcon : public QDZDailyChallengeDayIcon {
public:
    using QDZDailyChallengeDayIcon::QDZDailyChallengeDayIcon;
};

// The days of one month, of which one is chosen.
class QDZDailyChallengesCalendarView : public Component {
public:
    struct Parts {
        std::vector<Ref<QDZDailyChallengeDayIcon>> days;  // as many as the longest month has
        Ref<RectNode> weekdays;
        Ref<ClipPlayer> turning;
    };

    explicit QDZDailyChallengesCalendarView(const Parts& argParts) : parts(argParts) {}

    void Init(const KRTITimeProvider& argTimeProvider, const QDZDailyChallengeArchives& argArchives);
    void Refresh();  // after a change of the archives
    void SelectDay(DateTime argDate);
    void SlideIn(int argStep) const;  // from the side of the next month, or where negative of the one before
    DateTime SelectedDay() const { return selectedDay; }
    QDZDailyChallengeDayIcon& GetDayIconForDate(DateTime argDate) const;  // of the month that shows

    KRTEvent<DateTime> onNewDaySelected;  // by the player

protected:
    void Wake() override;
    void Enable() override;

private:
    void Populate();

    Parts parts;
    const KRTITimeProvider* timeProvider = nullptr;
    const QDZDailyChallengeArchives* archives = nullptr;
    DateTime selectedDay;
};

// Seven columns of 248 and six rows of its place's height; the names of the weekdays stand above it.
Ref<QDZDailyChallengesCalendarView> CalendarTemplate(const Build& argAt, const Place& argPlace, float argDayScale);

// Lays a month's picture over all of its place, of which it shows the middle.
class QDZThemedDailyChallengeUI : public Component {
public:
    struct Parts {
        Ref<RawImage> background;
    };

    explicit QDZThemedDailyChallengeUI(const Parts& argParts) : parts(argParts) {}

    void SetTheme(int argMonth);
    void UnloadCurrentTheme();

protected:
    void RectChanged() override;

private:
    Parts parts;
    int loadedMonth = 0;
    KRTAssetPtr<Texture> loadedBgAsset;
};

Ref<QDZThemedDailyChallengeUI> ThemeTemplate(const Build& argAt, const Place& argPlace);

}  // namespace QDZ
