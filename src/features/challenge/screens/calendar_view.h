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

// Returns the default pictures of the crowns.
std::shared_ptr<const QDZCrownImageBank> CrownPictures();

// A day in the calendar. Shows its number, or its crown once it is completed. The toggle is on while the day is
// selected.
class QDZDailyChallengeDayIcon : public KRTToggle {
public:
    static constexpr Color kStarFutureDateColor = Color::Hex(0xF8AF00);

    struct Parts {
        KRTToggle::Parts toggle;  // the first colour target must be the number
        Ref<KRTHotSwapImage> crownImage;
        Ref<Node> currentDayIndicator;
    };

    explicit QDZDailyChallengeDayIcon(const Parts& argParts) : KRTToggle(argParts.toggle), parts(argParts) {}

    void SetData(const QDZDailyChallengeDayRecord& argRecord);
    DateTime Date() const { return date; }
    void SetIsCurrentDay(bool argIsCurrentDay) { parts.currentDayIndicator->SetActive(argIsCurrentDay); }
    void SetIsStarDay(bool argIsStarDay);  // the extra days in the future have their own colour
    const Image& CrownImage() const { return *parts.crownImage->TargetImage(); }

protected:
    virtual void SetCrownIconFromData(bool argWasComplete, const QDZDailyChallengeDayRecord& argRecord);

private:
    Parts parts;
    DateTime date;
};

// For games with additional crowns. It shows the same crowns as a QDZDailyChallengeDayIcon. To show the additional
// ones, override SetCrownIconFromData, and set a QDZCrownStdFlagImageBank for the crown image.
class QDZDailyChallengeStdFlagsDayIcon : public QDZDailyChallengeDayIcon {
public:
    using QDZDailyChallengeDayIcon::QDZDailyChallengeDayIcon;
};

// The days of a month, one of which is selected.
class QDZDailyChallengesCalendarView : public Component {
public:
    struct Parts {
        std::vector<Ref<QDZDailyChallengeDayIcon>> days;  // 31, for the longest months
        Ref<RectNode> weekdays;
        Ref<ClipPlayer> turning;
    };

    explicit QDZDailyChallengesCalendarView(const Parts& argParts) : parts(argParts) {}

    void Init(const KRTITimeProvider& argTimeProvider, const QDZDailyChallengeArchives& argArchives);
    void Refresh();  // call this after a change of the archives
    void SelectDay(DateTime argDate);
    void SlideIn(int argStep) const;  // from the right, or from the left if argStep is negative
    DateTime SelectedDay() const { return selectedDay; }
    DateTime Today() const;  // the selected day if the clock has no valid time
    const QDZDailyChallengeArchives& Archives() const { return *archives; }
    QDZDailyChallengeDayIcon& GetDayIconForDate(DateTime argDate) const;  // the day must be in the visible month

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

// A grid of seven columns and six rows, which share the size of argPlace. Days are 248 wide, so argPlace should be
// seven times as wide. The names of the weekdays are above it.
Ref<QDZDailyChallengesCalendarView> CalendarTemplate(const Build& argAt, const Place& argPlace, float argDayScale);

// Fills its rectangle with a month's picture, cropped to the middle.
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
