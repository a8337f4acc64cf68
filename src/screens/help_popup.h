#pragma once

#include "app/timer.h"
#include "localization/loc_string.h"
#include "screens/paginated_popup.h"
#include "ui/image_flasher.h"

#include <functional>
#include <memory>
#include <vector>

namespace QDZ {

class QDZFTUEHelpElements : public QDZPaginatedPopupElements {
public:
    static constexpr float FLASH_COUNTDOWN_DURATION = 4.0f;

    struct Parts {
        QDZPaginatedPopupElements::Parts popup;
        Ref<KRTImageFlasher> nextButtonFlasher = {}, closeButtonFlasher = {};  // for SetKeepOpenUntilEnd
    };
    explicit QDZFTUEHelpElements(const Parts& argParts)
        : QDZPaginatedPopupElements(argParts.popup),
          nextButtonFlasher(argParts.nextButtonFlasher),
          closeButtonFlasher(argParts.closeButtonFlasher) {}

    void SetKeepOpenUntilEnd(bool argKeepOpenUntilEnd);
    void UpdateNavigation() override;
    void OnViewDismissed();

private:
    void Flash(bool argNext, bool argClose) const;

    Ref<KRTImageFlasher> nextButtonFlasher, closeButtonFlasher;
    bool keepOpenUntilEnd = false;
    bool reachedFinalPage = false;
    std::shared_ptr<KRTTimerBase> flashCountdownTimer;
};

// Explains a game in several pages. With SetKeepOpenUntilEnd, the popup can only be closed once its last page has been
// shown, and the next or the close button flashes if the player does nothing for a while.
class QDZFTUEHelpController : public QDZPaginatedPopupController {
public:
    using QDZPaginatedPopupController::QDZPaginatedPopupController;

    void SetKeepOpenUntilEnd(bool argKeepOpenUntilEnd);
    void ViewWasDismissed() override;

private:
    template <typename Call>
    void ForEachHelp(Call argCall) const {
        ForEachLayout(
            [&](QDZPaginatedPopupElements& argElements) { argCall(static_cast<QDZFTUEHelpElements&>(argElements)); });
    }
};

// The content of one page: a picture and the text below it. The picture is added to a felt window with its origin in
// the middle.
struct HelpPage {
    LocKey text;
    std::function<void(const Build& argWindow)> paint;
};
inline constexpr Vec2 kHelpPicture{1638.0f, 960.0f};

Ref<QDZFTUEHelpElements> HelpPopupTemplate(const Build& argAt, const KRTLayout& argLayout, LocKey argTitle,
                                           const std::vector<HelpPage>& argPages);

}  // namespace QDZ
