#pragma once

#include "screens/toolbar_elements.h"
#include "tween/tweener_base.h"
#include "ui/multi_layout_ui.h"

namespace QDZ {

// The bar with five buttons at the bottom of the table. Changes apply to all layouts; values are those of the visible
// one.
class QDZToolbarController : public KRTMultiLayoutUI<QDZToolbarElements>,
                             public virtual KRTIPersistentUI,
                             public KRTIHandednessChangedHandler {
public:
    // Distance from the lower edge of the screen, unless the safe area requires more.
    struct Offsets {
        float phonePortrait = 0.0f, phoneLandscape = 0.0f, tabletPortrait = 0.0f, tabletLandscape = 0.0f;
        float safeAreaBuffer = 20.0f;  // minimum distance from the unsafe margin
    };
    struct Parts {
        LayoutVariants layouts;
        Offsets offsets = {};
        bool fadeInAndOut = false;  // in addition to sliding
    };
    static constexpr float TOGGLE_ANIMATION_DURATION = 0.25f;

    explicit QDZToolbarController(Parts argParts)
        : KRTMultiLayoutUI({std::move(argParts.layouts)}),
          offsets(argParts.offsets),
          fadeInAndOut(argParts.fadeInAndOut) {}

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void HandleHandednessChanged(KRTHandedness argHandedness) override;

    void SetButton(QDZToolbarButtonSlot argSlot, const QDZToolbarIcon& argIcon, std::string_view argText,
                   Action argCallback);
    void SetButtonCallback(QDZToolbarButtonSlot argSlot, Action argCallback);
    void SetButtonSprite(QDZToolbarButtonSlot argSlot, const QDZToolbarIcon& argIcon);
    void SetButtonInteractable(QDZToolbarButtonSlot argSlot, bool argInteractable);
    void SetAllButtonsInteractable(bool argInteractable);
    void ShowToolbarButton(QDZToolbarButtonSlot argSlot, bool argShow);
    void SetPressReleaseToolbarButtonCallbacks(QDZToolbarButtonSlot argSlot, Action argOnPress, Action argOnRelease);
    void SetButtonFlashing(QDZToolbarButtonSlot argSlot, bool argFlashing);
    void SetButtonFlashData(QDZToolbarButtonSlot argSlot, const QDZToolbarElements::ButtonFlashData& argData);
    void AttachButtonBadge(QDZToolbarButtonSlot argSlot, const Template<KRTBadge>& argTemplate);
    void RemoveButtonBadge(QDZToolbarButtonSlot argSlot);

    // Moves the bar out of the screen or back. A call during the movement reverses it.
    virtual void ToggleToolbar(Action argOnCompletion = nullptr);
    virtual bool IsToolbarShowing() const { return isShowing; }  // also while it is appearing

    // In canvas units.
    virtual float GetWidth() const;
    virtual float GetTopPosition() const;
    float GetTopPositionForLayout(const KRTLayout& argLayout) const;
    virtual float GetSidePanelSize() const { return GetWidth(); }
    virtual Vec2 GetOffsetForOrientation(KRTLayout::LayoutOrientations argOrientation) const;
    virtual bool BlocksScreenPoint(Vec2 argScreenPoint, const Camera& argUiCamera) const;

private:
    using Elements = QDZToolbarElements;

    float TopOf(const QDZToolbarElements* argElements, KRTLayout::LayoutOrientations argOrientation) const;
    void HandleToggled(const Action& argOnCompletion);

    Offsets offsets;
    bool fadeInAndOut;
    KRTLayout::LayoutOrientations currentOrientation = KRTLayout::Portrait;
    KRTTweenerPtr toggleAnimation;
    bool isShowing = true;
    bool wasToggleInterrupted = false;
};

// "screens/toolbar"
extern const Template<QDZToolbarController> kToolbarTemplate;
// "screens/vertical_toolbar", for games whose tables need the screen's height more than its width
extern const Template<QDZToolbarController> kVerticalToolbarTemplate;

}  // namespace QDZ
