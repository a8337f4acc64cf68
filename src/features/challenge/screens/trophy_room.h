#pragma once

#include "features/challenge/screens/full_screen.h"
#include "features/challenge/screens/trophy_view.h"
#include "foundation/date_time.h"
#include "platform/ui/scroll_view.h"

#include <vector>

namespace QDZ {

// A month of the displayed year, with its crowns and its trophy.
class QDZTrophyRoomMonthButton : public Component {
public:
    struct Parts {
        int month;
        Ref<Button> button;
        Ref<Label> headerLabel, countLabel;
        Ref<Node> selectedBackground;
        Ref<QDZTrophyMonthView> trophy;
        Ref<Node> noTrophy;
    };

    explicit QDZTrophyRoomMonthButton(const Parts& argParts) : parts(argParts) {}

    const Parts parts;

    void Show(int argYear, bool argIsSelected);
};

// The selected month, with a large trophy and the number of crowns missing for the next one.
class QDZSelectedTrophyOverview : public Component {
public:
    struct Parts {
        Ref<Node> trophyAnimVisibility, trophyEmptyView;
        Ref<QDZTrophyMonthView> trophyMonthView;
        Ref<Label> monthYearText, solvedText, numberUntilNextText;
    };

    explicit QDZSelectedTrophyOverview(const Parts& argParts) : parts(argParts) {}

    const Parts parts;

    void SetSelectedMonth(int argYear, int argMonth);

private:
    void ShowNextTrophy(DateTime argMonth);
};

class QDZTrophyRoomElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<KRTTMPButton> closeButton, helpButton, previousYearButton, nextYearButton;
        Ref<Label> yearText;
        Ref<QDZSelectedTrophyOverview> selectedTrophyOverview;
        Ref<ScrollView> scrollRect;
        std::vector<Ref<QDZTrophyRoomMonthButton>> months;
        Ref<KRTBannerAd> bannerAd = {};
    };

    explicit QDZTrophyRoomElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    const Parts parts;

    void SetSelectedMonth(int argYear, int argMonth);
};

// Shows the trophies of all months, one year at a time. Created for each visit: it destroys itself when it has been
// dismissed.
class QDZTrophyRoomController : public QDZChallengeFullScreen<QDZTrophyRoomElements> {
public:
    using QDZChallengeFullScreen::QDZChallengeFullScreen;

    Action delOnHelpButtonPressed;

    void ResetTrophyRoom();     // selects the current month
    void SetYear(int argYear);  // selects the current month, or in other years the first one that exists
    void SelectMonth(int argMonth);
    int Year() const { return currDisplayedYear; }
    int Month() const { return selectedMonth; }

    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) override;
    void ViewWasDismissed() override { GetNode().Destroy(); }

    // True from the player's first month, or the oldest playable month if that is earlier, until now.
    static bool HasMonth(int argYear, int argMonth);

protected:
    void SetUpElements(QDZTrophyRoomElements& argElements) override;

private:
    void Show(int argYear, int argMonth);
    void ScrollToTop();

    int currDisplayedYear = 0, selectedMonth = 0;
};

extern const Template<QDZTrophyRoomController> kTrophyRoomTemplate;

}  // namespace QDZ
