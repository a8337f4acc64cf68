#pragma once

#include "foundation/event.h"
#include "platform/draw/image.h"
#include "platform/scene/canvas_group.h"
#include "platform/text/label.h"
#include "tween/tweener_base.h"
#include "ui/popup.h"
#include "ui/swipe_handler.h"
#include "ui/tmp_button.h"

#include <string_view>
#include <vector>

namespace KRT {
class KRTRawImageResourceLoader;
}

namespace QDZ {

// One page. Everything below its group is shown and hidden together.
class QDZPaginatedPopupPage : public Component {
public:
    struct Parts {
        Ref<CanvasGroup> group;
        Ref<Label> pageText = {};
        Ref<Image> pageImage = {};
        Ref<KRTTMPButton> pageButton = {};
        Ref<KRTRawImageResourceLoader> pageRawImageLoader = {};  // for a large picture
    };
    explicit QDZPaginatedPopupPage(const Parts& argParts) : parts(argParts) {}

    const Parts parts;
};

// One layout of a popup with pages. The buttons, the dots and the page number are optional.
class QDZPaginatedPopupElements : public KRTMultiLayoutElementBase, public KRTSwipeHandler {
public:
    static constexpr float PAGE_ANIMATION_DURATION = 0.35f;

    using Pages = std::vector<Ref<QDZPaginatedPopupPage>>;
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<Label> header = {};
        Ref<KRTTMPButton> closeButton = {}, prevButton = {}, nextButton = {};
        Ref<Label> pageCount = {};
        Ref<Node> pageDotGroup = {};
        Template<Image> pageDot = {};
        Color pageDotActiveColor = {}, pageDotInactiveColor = {};
        float pageTurnDragThreshold = 10.0f;
        Pages pages = {};
    };

    explicit QDZPaginatedPopupElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen),
          KRTSwipeHandler(argParts.pageTurnDragThreshold),
          parts(argParts) {}

    void SetPages(const Pages& argPages);  // and shows the first
    const Pages& GetPages() const { return pages; }
    void ShowPage(int argPageIndex);  // without animation
    bool TurnPage(int argStep);       // fades to the next or previous page; false if there is none, or during a fade
    int GetCurrentPageIndex() const { return currentPageIndex; }
    bool IsOnLastPage() const { return currentPageIndex + 1 >= std::ssize(pages); }
    bool IsAnimatingNextPage() const { return inTweener != nullptr; }

    virtual void UpdateNavigation();

    const Parts parts;
    Action onNextAction, onPreviousAction;  // called for a swipe

protected:
    bool HandleSwipe(int argStep) override;

private:
    void SwapPages(QDZPaginatedPopupPage& argOutgoing, QDZPaginatedPopupPage& argIncoming);
    void EndFades();

    Pages pages;
    std::vector<Ref<Image>> pageDots;
    int currentPageIndex = 0;
    KRTTweenerPtr outTweener, inTweener;
};

// A popup with pages that are turned by buttons or by swiping sideways. Its template defines the content.
class QDZPaginatedPopupController : public KRTPopup<QDZPaginatedPopupElements> {
public:
    explicit QDZPaginatedPopupController(Parts argParts) : KRTPopup(std::move(argParts), {.closesByDimmer = true}) {}

    void SetHeader(std::string_view argHeaderText);
    void ShowPage(int argPageIndex);
    void SetOnPreviousButtonPressed(Action argOnPrevious) { onPrevButtonPressed = std::move(argOnPrevious); }
    void SetOnNextButtonPressed(Action argOnNext) { onNextButtonPressed = std::move(argOnNext); }
    // Adds a callback that is called when the popup begins to close, while it still exists.
    void SetOnCloseButtonPressed(const Action& argOnClose) { onCloseButtonPressed += argOnClose; }
    virtual void SetCloseButtonInteractable(bool argInteractable);

    int GetCurrentPageIndex() const { return CurrentlyDisplayedElement()->GetCurrentPageIndex(); }
    int GetPageCount() const { return static_cast<int>(CurrentlyDisplayedElement()->GetPages().size()); }

    bool CanBeDismissed() const;  // false while its close button is disabled
    bool Dismiss() override { return CanBeDismissed() && KRTPopup::Dismiss(); }
    void ViewWillBeDismissed() override { onCloseButtonPressed.Trigger(); }

protected:
    void SetUpElements(QDZPaginatedPopupElements& argElements) override;
    virtual void OnCloseButtonPressed();
    virtual void OnNextButtonPressed() { Turn(1, onNextButtonPressed); }
    virtual void OnPreviousButtonPressed() { Turn(-1, onPrevButtonPressed); }

private:
    void Turn(int argStep, const Action& argThen);

    KRTEvent<> onCloseButtonPressed;
    Action onPrevButtonPressed, onNextButtonPressed;
};

}  // namespace QDZ
