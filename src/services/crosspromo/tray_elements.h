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

// One layout of a row of other games, which slides in above the toolbar and scrolls horizontally. Dots show the number
// of pages. Each button is counted once per opening when it becomes visible.
class QDZCrossPromoTrayElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<CanvasGroup> group;
        Ref<RectNode> trayRootContainer;  // contains all visible parts; hidden while closed
        Ref<RectNode> trayContentRect;    // touches in this area are on the tray
        Ref<Image> trayBackgroundImg;
        Ref<ScrollView> scroll;
        Ref<FlowGroup> trayButtonsLayoutGroup;
        std::vector<Ref<QDZCrossPromoButton>> crossPromoButtons = {};
        std::vector<Ref<Image>> allPips = {};
        Ref<Button> inputBlocker = {};  // covers the buttons while they bounce, to prevent accidental taps
        Vec2 slide = {};                // from the open to the closed position
    };
    static constexpr Color kPipOn = Color::Hex(0xF6D17C);
    static constexpr Color kPipOff{0.0f, 0.0f, 0.0f, 0.4f};

    explicit QDZCrossPromoTrayElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    // argSeenButtons contains the indices of the buttons that were counted since the tray opened. All layouts share it.
    void Init(std::set<int>& argSeenButtons, Action argOnReady);
    bool IsCrossPromoTrayReady() const;  // true if any button has a game

    void ToggleCrossPromoTray(float argSeconds);  // reverses a running movement
    void ForceCrossPromoTrayClosed();
    bool IsTrayOpen() const { return opened || tweening; }
    bool IsTrayClosed() const { return opened == tweening; }  // also while it is closing
    bool IsTrayInteractable() const { return opened && !tweening; }

    bool IsScreenPointOnTray(Vec2 argPoint) const;
    float GetHeightOfTray() const { return parts.trayRootContainer->Size().y; }
    Vec2 GetOpenedPosition() const { return openedPosition; }
    void SetTrayOpenPosition(Vec2 argPosition);

    void UpdatePipAmount();
    // Returns the number of dots for a row of argButtons buttons: 0 if all of them fit, otherwise 2 or 3.
    static int CountPips(int argButtons, float argRowWidth, float argButtonWidth, float argPadding, float argSpacing);

    const Parts parts;
    Action onTrayClosed;  // called when it is completely hidden

protected:
    virtual bool IsForResults() const = 0;
    virtual int MaxButtons() const { return static_cast<int>(parts.crossPromoButtons.size()); }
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
    bool opened = false;  // state before the current movement
    bool tweening = false;
    bool trayClosing = false;
    bool hasSentAnalyticsEvent = false;
    int pips = 0;
    std::vector<Ref<QDZCrossPromoButton>> activeCrossPromoButtons;
    std::set<int>* seenCrossPromoButtons = nullptr;
};

// The tray that the toolbar's button opens. When it is opened for the first time, its row scrolls from the end to the
// beginning.
class QDZCrossPromoTrayScrollingElement final : public QDZCrossPromoTrayElements {
public:
    using QDZCrossPromoTrayElements::QDZCrossPromoTrayElements;

protected:
    bool IsForResults() const override { return false; }
    int MaxButtons() const override;  // installed games are shown only to fill the row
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

// The strip below results. It appears at once, and then its buttons may be animated.
class QDZCrossPromoTrayScrollingResultsElement final : public QDZCrossPromoTrayElements {
public:
    using QDZCrossPromoTrayElements::QDZCrossPromoTrayElements;
    using OpenAnimTypeSelector = Callback<ResultsTrayOpenAnimType()>;

    void CancelOpenTweenSequence();
    ResultsTrayOpenAnimType ChosenAnimation() const { return chosenAnimation; }  // of the current or last opening

    OpenAnimTypeSelector resultsTrayOpenAnimSelector;  // if null, shouldAutoScroll and the manager's settings apply
    bool shouldAutoScroll = false;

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
