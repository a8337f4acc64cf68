#pragma once

#include "screens/progression/progression_elements.h"
#include "tween/tweener_base.h"
#include "ui/multi_layout_ui.h"

#include <cstdint>
#include <string>

namespace QDZ {

// The bar in front of the header with the player's level, experience and title. It is never on the view stack: callers
// show it in front of everything, and hide it again. The standard UI manager has the only one.
//
// While an award is waiting to be shown, the bar shows the values before the award. The award's animation continues
// from there.
class QDZProgressionController final : public KRTMultiLayoutUI<QDZProgressionElements>,
                                       public QDZIProgressionElementsDataSource {
public:
    struct Parts {
        LayoutVariants layouts;
        float showHideDuration = 1.0f;  // in seconds
        KRTTweenEasing tweenAlpha = KRTTweenEasing::Linear;
        KRTTweenEasing tweenPosition = KRTTweenEasing::Linear;
    };

    explicit QDZProgressionController(const Parts& argParts) : KRTMultiLayoutUI({argParts.layouts}), look(argParts) {}

    // Each callback is called once, even if the opposite function interrupts the movement. If the bar is already hidden
    // or being hidden, argOnHidden is not called.
    void ShowProgressionUI(bool argInteractable, Action argOnShown = nullptr);
    void HideProgressionUI(Action argOnHidden = nullptr);
    void BringToFront() { GetNode().SetAsLastSibling(); }
    float GetLowerEdge() const { return visible ? CurrentlyDisplayedElement()->GetLowerEdge() : 0.0f; }

    void SetGenderSelectionAvailable(bool argIsAvailable);  // shows or hides the choice above the titles
    Action titlePopupOpened;
    bool CloseTitles();  // false if the list is not open

    void ReloadView();
    void ShowTitlesUnlocked();  // updates the title after a new level

    // Animates the oldest pending award, with coins that start at argParticleOrigin. While another animation is
    // running, the call is ignored and argOnComplete is not called.
    void StartProgressionAnimation(const Node& argParticleOrigin, std::uint32_t argAmount, Action argOnComplete);
    void CancelAnimation(bool argUseOnCompleteCallback);

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void DoUpdate(KRTTimeVals argTimeVals) override;

    // --- For its layouts ---
    std::string GetCurrentTitle() const override;
    std::uint32_t GetXpSinceLevel() const override;
    std::uint32_t GetXpToNextLevel() const override;
    std::uint32_t GetCurrentLevel() const override;
    std::uint32_t GetXpForLevel(std::uint32_t argPlayerLevel) const override;
    bool IsTitlePopupVisible() const override { return titlePopupVisible; }
    bool CanTitleBeChanged() const override { return isInteractable; }
    void SetTitlePopupVisible(bool argIsVisible) override;
    void SetTitlesScrollPercent(float argNewPercent) override { titlePopupScroll = argNewPercent; }
    float GetTitlesScrollPercent() const override { return titlePopupScroll; }

protected:
    void Wake() override;
    void SetUpElements(QDZProgressionElements& argElements) override;

private:
    bool IsMoving() const { return CurrentlyDisplayedElement()->IsMoving(); }
    void Slide(bool argIn, Action argOnSlid);
    void EndSlide();
    void Place(float argShown);

    const Parts look;
    bool visible = false;  // also while it is appearing
    bool isInteractable = false;
    float shown = 0.0f;  // from 0 to 1, before easing
    KRTTweenerPtr slide;
    Action onSlid;
    Action onAnimationComplete;
    bool titlePopupVisible = false;
    float titlePopupScroll = -1.0f;
};

// "screens/progression_bar"
extern const Template<QDZProgressionController> kProgressionBarTemplate;

}  // namespace QDZ
