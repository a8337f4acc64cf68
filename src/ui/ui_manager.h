#pragma once

#include "app/singleton.h"
#include "foundation/event.h"
#include "foundation/ordered_set.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"
#include "tween/tweener_base.h"
#include "ui/background_dimmer_shared.h"
#include "ui/multi_layout_ui.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace KRT {

struct KRTMessageBoxConfig;

// Shows and dismisses all screens, menus and popups. Manages their stack, animations and dimming, hides what a full
// screen covers, provides the current layout, and converts between pixels, canvas units and world coordinates.
//
// Updated after timers, screen, input and tweens. Views belong to their creators; the stack only shows and hides them.
//
// Coordinates: screen space is in pixels from the lower left. UI space is in canvas units, from the lower left of the
// canvas (safe area, UIToScreenSpace) or from its middle (GetCanvasPosition, WorldToUISpace). The short side of the
// canvas has 2048 units.
class KRTUIManager : public KRTStatelessManagerBehaviour<KRTUIManager> {
public:
    using View = KRTIPresentableUIView;

    struct Parts {
        Ref<Camera> uiCamera;
        Ref<Canvas> uiRootCanvas;  // parent of all views
        Ref<KRTBackgroundDimmerShared> sharedBackgroundDimmer;
        std::vector<Ref<Canvas>> secondaryCanvases = {};
        int defaultDragThreshold = 15;  // in pixels at 240 dpi
    };

    explicit KRTUIManager(const Parts& argParts) : parts(argParts) {}

    // --- Creating screens ---
    // Creates a screen below the main canvas, with its variants for this device. The template defines whether it is
    // visible.
    template <typename UIType>
    Ref<UIType> InstantiateMultiLayoutUI(const Template<UIType>& argTemplate) {
        Ref<UIType> made = argTemplate.Instantiate(GetUiRoot());
        if (made) made->Init(currentLayout, supportedLayouts);
        return made;
    }
    template <typename UIType>
    Ref<UIType> InstantiateMultiLayoutUI(const std::string& argResourceName) {  // null for an unknown name
        return InstantiateMultiLayoutUI(templates::Find<UIType>(argResourceName));
    }

    // --- The stack ---
    // Does nothing, and calls no callback, if the view is on the stack already. By default the view's own animation is
    // played. Without an animation the view is shown at once, and the callback is called before this function returns.
    virtual void ShowView(const Ref<View>& argViewToPush, const KRTShowOptions& argOptions = {});
    // Returns false if the view is not on the stack, is already being dismissed, or is not in front although
    // argOptions.onlyInFront is set.
    bool DismissView(const Ref<View>& argViewToDismiss, const KRTDismissOptions& argOptions = {});
    void DismissViewImmediately(const Ref<View>& argViewToDismiss, bool argPlayDefaultSound = true);
    virtual void DismissAllViewsImmediately();
    void FinishCurrOutTweener();  // finishes all dismissals at once

    bool WillAnyViewBeShowing() const;                // ignores views that are being dismissed
    View* GetTopDisplayedView() const;                // ignores views that are being dismissed
    View* GetTopmostUI() const;                       // includes views that are being dismissed
    bool IsViewDisplayed(const View* argView) const;  // false while it is being dismissed
    bool IsViewDisplayed() const;                     // any view, even if it is being dismissed
    bool IsViewAnimating() const;
    template <typename MenuType>
    bool IsViewTypeDisplayed() const {  // of exactly this class, even if it is being dismissed
        return FindView([](View& argView, bool) { return typeid(argView) == typeid(MenuType); }) != nullptr;
    }
    template <typename MenuType>
    MenuType* GetShowingUI() const {  // the lowest one that is not being dismissed
        return dynamic_cast<MenuType*>(FindView([](View& argView, bool argIsBeingDismissed) {
            return !argIsBeingDismissed && dynamic_cast<MenuType*>(&argView) != nullptr;
        }));
    }
    template <typename MenuType>
    bool IsShowingUI() const {
        return GetShowingUI<MenuType>() != nullptr;
    }

    // Checks the views from argStartingIndex down: shows those that are not covered, and hides the others. Returns true
    // if the persistent views are visible.
    virtual bool CheckForUIVisibility(int argStartingIndex);
    bool CheckForUIVisibility() { return CheckForUIVisibility(static_cast<int>(displayedViews.size()) - 1); }

    void AddPersistentView(const Ref<KRTIPersistentUI>& argView) { persistentViews.Add(argView); }
    void RemovePersistentView(const Ref<KRTIPersistentUI>& argView) { persistentViews.Remove(argView); }

    virtual bool OnAndroidBackButtonPressed();  // false if no view has handled it

    KRTEvent<> onViewBlocked;    // the first view is being shown
    KRTEvent<> onViewUnblocked;  // a view was dismissed and no other will stay
    KRTEvent<> OnViewDismissed;

    // --- Messages ---
    virtual void ShowMessageBox(const KRTMessageBoxConfig& argConfig) = 0;
    virtual void ShowInternetConnectionRequired(Action argOnDismissCallback) = 0;
    virtual void ShowAdNotAvailableMessage(Action argOnConfirm) = 0;
    virtual void ShowNoSkippingAdMessage(Action argOnConfirm) = 0;

    // --- The current layout ---
    static inline KRTLayout currentLayout;
    const KRTLayout& SupportedLayouts() const { return supportedLayouts; }
    // Triggered twice for every change: at once, and again in the next update.
    KRTEvent<const KRTLayout&> onLayoutChanged;
    virtual void HandleScreenResize(int argScreenWidth, int argScreenHeight);
    virtual void HandleHandednessChanged(KRTHandedness argUpdatedHandedness);
    virtual std::string GetCurrentDeviceAndOrientationString() const;  // "phonePortrait", "padLandscape"

    // --- Dimming ---
    void SetBackgroundDimmerColor(Color argColor);
    void ResetBackgroundDimmerColor();
    KRTBackgroundDimmerShared* SharedBackgroundDimmer() const { return parts.sharedBackgroundDimmer.Get(); }

    // --- Custom animations, which the caller has to start ---
    KRTTweenerPtr CreateTweener(View& argView, const KRTPresentationParameter& argParameter,
                                bool argUseCurrentValues = false, Action argOnComplete = nullptr);
    KRTTweenerPtr CreateTweener(Node& argNode, const KRTPresentationParameter& argParameter,
                                bool argUseCurrentValues = false, Action argOnComplete = nullptr);
    KRTTweenerPtr CreateUIMovementTweener(Node& argNode, KRTAnchor argFrom, KRTAnchor argTo, bool argUseCurrentPosition,
                                          float argDuration, Action argOnComplete = nullptr,
                                          KRTTweenEasing argEasing = KRTTweenEasing::Linear,
                                          std::shared_ptr<const Curve> argCurve = nullptr) const;
    KRTTweenerPtr CreateEngineAnimationTweener(Node& argNode, std::shared_ptr<const AnimationClip> argClip,
                                               Action argOnComplete = nullptr,
                                               KRTTweenEasing argEasing = KRTTweenEasing::Linear,
                                               std::shared_ptr<const Curve> argCurve = nullptr) const;

    // --- Measures ---
    static constexpr float TargetWidth = 2732.0f;
    static constexpr float TargetHeight = 2048.0f;
    static constexpr float FOUR_THREE_ASPECT_RATIO = 4.0f / 3.0f;
    static constexpr float GAP_FROM_ANCHOR_FACTOR = 1.5f;

    // The margins of the canvas that are outside of the safe area, in canvas units.
    static inline float safeAreaLeftOffset = 0.0f, safeAreaRightOffset = 0.0f;
    static inline float safeAreaTopOffset = 0.0f, safeAreaBottomOffset = 0.0f;

    Vec2 GetCanvasSize() const;
    virtual Vec2 GetCanvasSizeForOrientation(bool argIsPortrait) const;
    Vec2 GetCanvasScaleFactor() const;  // pixels per canvas unit
    Rect GetSafeAreaInUISpace() const;
    void UpdateFullscreenRectTransformToSafeAreaSize(RectNode& argRect) const;  // argRect must fill the canvas
    Vec2 GetCanvasPosition(KRTAnchor argAnchor, Vec2 argOffset = {}) const;     // argOffset points outwards
    Rect CalculateViewBounds(const Node& argNode, const Node* argReference = nullptr) const;  // null for the canvas
    Vec2 CalculateViewSize(const Node& argNode, const Node* argReference = nullptr) const;
    Vec2 WorldToUISpace(Vec3 argWorldPoint, const Camera& argCamera) const;
    Vec2 UIToScreenSpace(Vec2 argPoint) const;
    bool IsPointInRectTransform(Vec2 argScreenPoint, const RectNode& argRect) const;

    Camera& GetUiCamera() const { return *parts.uiCamera; }
    RectNode& GetUiRoot() const { return parts.uiRootCanvas->GetRect(); }
    Canvas& GetUIRootCanvas() const { return *parts.uiRootCanvas; }

    // --- Life cycle ---
    void DoFirstUpdate() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;

protected:
    // Derived classes extend these functions and call the base class first.
    virtual void HandleUIChange();  // finishes all running animations
    virtual void UpdateUICanvasScaler();
    virtual void HandlePushedView(View& argView);
    virtual void HandleShownView(View& argView);
    virtual void HandleViewPushAnimationStarted(bool /*argPlayDefaultSound*/) {}
    virtual void HandleViewThatWillBeDismissed(View& argView);
    virtual void HandlePoppedView(View* argView);  // null if it has been destroyed
    virtual void HandleViewPopAnimationStarted(bool /*argPlayDefaultSound*/) {}
    virtual void UpdateDisplayedUILayout(const std::vector<Ref<View>>& argViews, const KRTLayout& argLayout);

    std::vector<Ref<View>> displayedViews;   // the last one is in front
    std::vector<Ref<View>> dismissingViews;  // also in displayedViews
    KRTOrderedSet<Ref<KRTIPersistentUI>> persistentViews;

private:
    struct Animation {
        bool IsOver() const { return tweener && !tweener->TweenRunning(); }

        Ref<View> view;
        KRTTweenerPtr tweener;
        Action complete;
    };

    // Returns the lowest view that passes argTest, whose second argument is true for a view that is being dismissed.
    View* FindView(const std::function<bool(View&, bool)>& argTest) const;
    bool IsOnStack(const Ref<View>& argView) const;
    bool IsBeingDismissed(const Ref<View>& argView) const;
    KRTTweenerPtr PrepareTweener(const Ref<View>& argView, KRTTweenerPtr argTweener, bool argAddIfMissing,
                                 bool argShows, bool argUseCurrentValues);
    bool FinishAnimationOf(const Ref<View>& argView, bool argToEnd);
    void FinishAnimationIn();
    void CompleteShow(const Ref<View>& argView, const Action& argOnComplete);
    void CompleteDismissal(const Ref<View>& argView, const Action& argOnComplete);
    void CompleteRemovedAnimations();
    void ForgetDestroyedViews();

    void ClassifyCurrentLayout();
    void UpdateSafeAreaOffsets();
    void UpdateDragThreshold();

    void DimBackgroundForView(View& argView);
    void ClearDimmerForView(View& argView);
    bool CreateSafeAreaDimmerIfAble();

    Parts parts;
    Ref<KRTBackgroundDimmerShared> sharedSafeAreaDimmer;
    KRTLayout supportedLayouts;
    Animation viewTweenerIn;                        // of the view that is being shown
    std::vector<Animation> currentViewOutTweeners;  // of the views that are being dismissed, the oldest first
    bool needsToTriggerSizeChange = false;
};

}  // namespace KRT
