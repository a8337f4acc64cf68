#pragma once

#include "features/events/event_badge.h"
#include "foundation/date_time.h"
#include "platform/ui/scroll_view.h"
#include "ui/popup.h"
#include "ui/tmp_button.h"

#include <vector>

namespace QDZ {

class QDZWeeklyEventsBadgesScreenElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<Node> badgeScreenEmptyContainer;
        Ref<KRTTMPButton> badgePageLeftArrowButton, badgePageRightArrowButton;
        Ref<Label> badgeScreenYearText;
        Ref<Node> badgeScreenTilesContainer;
        Ref<ScrollView> badgeScreenScrollRect;
        Template<QDZEventBadgeTile> badgeScreenTile;     // for weeks that the player has already seen on this screen
        Template<QDZEventBadgeTile> badgeScreenNewTile;  // for new ones
        Ref<KRTTMPButton> buttonClose;
    };

    explicit QDZWeeklyEventsBadgesScreenElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    // Shows the badges of one year, the latest week first.
    void SetBadgePageYearShown(DateTime argYear);
    void ScrollToTop() { parts.badgeScreenScrollRect->SetVerticalPosition(1.0f); }

    const Parts parts;

private:
    struct Pool {
        const Template<QDZEventBadgeTile>& prefab;
        std::vector<Ref<QDZEventBadgeTile>> tiles = {};
        std::size_t used = 0;
    };
    QDZEventBadgeTile* TakeTile(Pool& argPool) const;

    Pool viewed{parts.badgeScreenTile}, fresh{parts.badgeScreenNewTile};
};

// Shows the badges that the player has earned, one year at a time.
class QDZWeeklyEventsBadgesScreenController : public KRTPopup<QDZWeeklyEventsBadgesScreenElements> {
public:
    explicit QDZWeeklyEventsBadgesScreenController(Parts argParts) : KRTPopup(std::move(argParts), {.isKept = true}) {}

    void SetBadgePageYearShown(DateTime argYear);  // also marks its badges as viewed

    void ViewWillBeShown() override;
    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;

protected:
    void SetUpElements(QDZWeeklyEventsBadgesScreenElements& argElements) override;

private:
    DateTime badgePageYearShown;
};

extern const Template<QDZWeeklyEventsBadgesScreenController> kWeeklyEventsBadgesScreenTemplate;

}  // namespace QDZ
