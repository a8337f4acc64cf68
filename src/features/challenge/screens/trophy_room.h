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
        Ref<Node> noTrophy;
    };

    explicit QDZTrophyRoomMonthButton(const Parts& argParts) : parts(argParts) {}

    const Parts parts;

    void Show(int argYear, bool argIsSelected);

protected:
    virtual void ShowTrophy(QDZDailyChallengeTrophyType argType, bool argIsSelected) = 0;
    virtual void HideTrophyView() = 0;
};

// Shows the same trophy as the other screens.
class QDZTrophyRoomProxyButton : public QDZTrophyRoomMonthButton {
public:
    struct Parts {
        QDZTrophyRoomMonthButton::Parts month;
        Ref<QDZTrophyViewProxy> trophyProxy;
        Color trophyTintColorNotSelected = {};
    };

    explicit QDZTrophyRoomProxyButton(const Parts& argParts)
        : QDZTrophyRoomMonthButton(argParts.month), look(argParts) {}

protected:
    void ShowTrophy(QDZDailyChallengeTrophyType argType, bool argIsSelected) override;
    void HideTrophyView() override { look.trophyProxy->GetNode().SetActive(false); }

private:
    const Parts look;
};

// Shows a flat picture in the colour of the trophy.
class QDZTrophyRoomImageButton : public QDZTrophyRoomMonthButton {
public:
    struct Parts {
        QDZTrophyRoomMonthButton::Parts month;
        Ref<Image> trophyImage;
    };

    explicit QDZTrophyRoomImageButton(const Parts& argParts)
        : QDZTrophyRoomMonthButton(argParts.month), trophyImage(argParts.trophyImage) {}

protected:
    void ShowTrophy(QDZDailyChallengeTrophyType argType, bool argIsSelected) override;
    void HideTrophyView() override { trophyImage->GetNode().SetActive(false); }

private:
    Ref<Image> trophyImage;
};

// The selected month, with a large trophy and the number of crowns missing for the next one.
class QDZSelectedTrophyOverview : public Component {
public:
    struct Parts {
        Ref<Node> trophyAnimVisibility, trophyEmptyView;
        Ref<QDZTrophyViewProxy> trophyMonthView;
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

    using QDZChallengeFullScreen::Init;
    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts,
              const KRTITimeProvider& argTimeProvider, const QDZDailyChallengeArchives& argArchives) override;
    void ViewWasDismissed() override { GetNode().Destroy(); }

protected:
    void SetUpElements(QDZTrophyRoomElements& argElements) override;

private:
    // True from the player's first month, or the oldest playable month if that is earlier, until now.
    bool HasMonth(int argYear, int argMonth) const;
    void Show(int argYear, int argMonth);
    void Refresh(const QDZTrophyRoomElements& argElements) const;
    void ScrollToTop();

    int currDisplayedYear = 0, selectedMonth = 0;
};

extern const Template<QDZTrophyRoomController> kTrophyRoomTemplate;

}  // namespace QDZ
