#pragma once

#include "screens/progression/progression_elements.h"
#include "tween/tweener_base.h"
#include "ui/multi_layout_ui.h"

#include <cstdint>
#include <string>

namespace QDZ {

// The bar over the header with the player's level, experience and title. It is never on the view stack: whoever wants
// it shows it over everything, and hides it again. The standard UI manager has the only one.
//
// While an award waits to be shown it stands where the player stood before, and the award's animation takes it on.
class QDZProgressionController final : public KRTMultiLayoutUI<QDZProgressionElements>,
                                       public QDZIProgressionElementsDataSource {
public:
    struct Parts {
        LayoutVariants layouts;
        float showHideDuration = 1.0f;  // seconds
        KRTTweenEasing tweenAlpha = KRTTweenEasing::Linear;
        KRTTweenEasing tweenPosition = KRTTweenEasing::Linear;
    };

    explicit QDZProgressionController(const Parts& argParts) : KRTMultiLayoutUI({argParts.layouts}), look(argParts) {}

    // Both callbacks come once, also when the opposite comes in between. Hiding what is hidden calls nothing.
    void ShowProgressionUI(bool argInteractable, Action argOnShown = nullptr);
    void HideProgressionUI(Action argOnHidden = nullptr);
    void BringToFront() { GetNode().SetAsLastSibling(); }
    float GetLowerEdge() const { return visible ? CurrentlyDisplayedElement()->GetLowerEdge() : 0.0f; }

    void SetGenderSelectionAvailable(bool argIsAvailable);  // above the titles
    Action titlePopupOpened;
    bool CloseTitles();  // false where none are open

    void ReloadView();
    void ShowTitlesUnlocked();  // the title that a new level has brought

    // The award that has waited longest flies in from somewhere. Ignored, callback and all, while another one does.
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
    bool visible = false;  // or on the way
    bool isInteractable = false;
    float shown = 0.0f;  // 0 to 1, before any easing
    KRTTweenerPtr slide;
    Action onSlid;
    Action onAnimationComplete;
    bool titlePopupVisible = false;
    float titlePopupScroll = -1.0f;
};

// "screens/progression_bar"
extern const Template<QDZProgressionController> kProgressionBarTemplate;

}  // namespace QDZ
