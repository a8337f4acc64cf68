#pragma once

#include "platform/draw/image.h"
#include "platform/scene/canvas_group.h"
#include "platform/scene/layout_group.h"
#include "platform/ui/button.h"
#include "platform/ui/scroll_view.h"
#include "services/crosspromo/promotion_button.h"
#include "tween/tweener_base.h"
#include "ui/multi_layout_element.h"

#include <memory>
#include <set>
#include <vector>

namespace QDZ {

// One variant of a row of other games that slides in over the toolbar and scrolls sideways. Dots say how many pages
// there are; each button that comes into sight is counted once an opening.
class QDZCrossPromoTrayElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<CanvasGroup> group;
        Ref<RectNode> trayRootContainer;  // all that shows; hidden while closed
        Ref<RectNode> trayContentRect;    // where a touch is one on the tray
        Ref<ScrollView> scroll;
        Ref<FlowGroup> trayButtonsLayoutGroup;
        std::vector<Ref<QDZCrossPromoButton>> crossPromoButtons = {};
        std::vector<Ref<Image>> allPips = {};
        Ref<Button> inputBlocker = {};  // over the buttons while they hop, so that nobody hits one by accident
        Vec2 slide = {};                // from where it is open to where it is closed
    };
    static constexpr Color kPipOn = Color::Hex(0xF6D17C);
    static constexpr Color kPipOff{0.0f, 0.0f, 0.0f, 0.4f};

    explicit QDZCrossPromoTrayElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    // The buttons that have been counted since the tray opened are the same for all variants.
    void Init(std::set<int>& argSeenButtons, Action argOnReady);
    bool IsCrossPromoTrayReady() const;  // some button has a game

    void ToggleCrossPromoTray(float argSeconds);  // on the way it turns around
    void ForceCrossPromoTrayClosed();
    bool IsTrayOpen() const { return opened || tweening; }
    bool IsTrayClosed() const { return opened == tweening; }  // or closing
    bool IsTrayInteractable() const { return opened && !tweening; }

    bool IsScreenPointOnTray(Vec2 argPoint) const;
    float GetHeightOfTray() const { return parts.trayRootContainer->Size().y; }
    Vec2 GetOpenedPosition() const { return openedPosition; }
    void SetTrayOpenPosition(Vec2 argPosition);

    void UpdatePipAmount();
    // For so many buttons, of which a row of that width shows only some.
    static int CountPips(int argButtons, float argRowWidth, float argButtonWidth, float argPadding, float argSpacing);

    const Parts parts;
    Action onTrayClosed;  // it is out of sight again

protected:
    virtual bool IsForResults() const = 0;
    virtual int MostButtons() const { return static_cast<int>(parts.crossPromoButtons.size()); }
    virtual void OnTrayWillOpen() {}
    virtual void OnTrayOpen() {}
    virtual void OnTrayClose() {}
    virtual void OnDragged() {}
    virtual bool MayCountButtons() const { return true; }

    const std::vector<Ref<QDZCrossPromoButton>>& ActiveButtons() const { return activeCrossPromoButtons; }
    void TriggerImpressionOnVisibleButtons();

private:
    void ChooseButtons();
    void HandleButtonReady();
    void HandleScrolled(Vec2 argPosition);
    void SetActivePip(int argIndex);
    void TweenFinished();

    Action onTrayReady;
    Vec2 openedPosition;
    KRTTweenerPtr trayTweener, alphaTweener;
    bool opened = false;  // as it was when the movement began
    bool tweening = false;
    bool trayClosing = false;
    bool hasSentAnalyticsEvent = false;
    int pips = 0;
    std::vector<Ref<QDZCrossPromoButton>> activeCrossPromoButtons;
    std::set<int>* seenCrossPromoButtons = nullptr;
};

// The tray that the toolbar's button opens. The first time its row scrolls by, from the end to the beginning.
class QDZCrossPromoTrayScrollingElement final : public QDZCrossPromoTrayElements {
public:
    using QDZCrossPromoTrayElements::QDZCrossPromoTrayElements;

protected:
    bool IsForResults() const override { return false; }
    int MostButtons() const override;  // games that the player has already only fill up
    void OnTrayWillOpen() override;
    void OnTrayOpen() override;
    void OnTrayClose() override { KillAutoScroll(); }
    void OnDragged() override { KillAutoScroll(); }
    bool MayCountButtons() const override { return hasAutoScrolled; }

private:
    void KillAutoScroll();

    bool hasAutoScrolled = false;
    KRTTweenerPtr autoscrollTweener;
};

enum class ResultsTrayOpenAnimType { None = 0, Scroll = 1, Bounce = 2 };

// The strip below results, which is there at once and then moves its buttons.
class QDZCrossPromoTrayScrollingResultsElement final : public QDZCrossPromoTrayElements {
public:
    using QDZCrossPromoTrayElements::QDZCrossPromoTrayElements;
    using OpenAnimTypeSelector = Callback<ResultsTrayOpenAnimType()>;

    void CancelOpenTweenSequence();
    ResultsTrayOpenAnimType ChosenAnimation() const { return chosenAnimation; }  // of this opening, or the last

    OpenAnimTypeSelector resultsTrayOpenAnimSelector;  // none: the manager's settings count

protected:
    bool IsForResults() const override { return true; }
    void OnTrayWillOpen() override;
    void OnTrayOpen() override;
    void OnTrayClose() override { CancelOpenTweenSequence(); }
    void Destroyed() override { CancelOpenTweenSequence(); }

private:
    void AddScroll(KRTTweenSequencer& argSequence);
    void AddBounce(KRTTweenSequencer& argSequence);

    ResultsTrayOpenAnimType chosenAnimation = ResultsTrayOpenAnimType::None;
    std::shared_ptr<KRTTweenSequencer> openTweenSequence;
};

}  // namespace QDZ
