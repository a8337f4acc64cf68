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

// Every screen, menu and popup is shown and dismissed here. It keeps their stack, animates and dims, hides what a full
// screen covers, says which kind of screen the game is on, and converts between pixels, canvas units and the world.
//
// Updated after timers, screen, input and tweens. Views are kept by whoever made them; the stack only shows and hides
// them.
//
// Frames of reference: *screen* is in pixels from the lower left, *UI space* in canvas units from the canvas' lower
// left (safe area, UIToScreenSpace) or from its middle (GetCanvasPosition, WorldToUISpace). The canvas' short side is
// 2048.
class KRTUIManager : public KRTStatelessManagerBehaviour<KRTUIManager> {
public:
    using View = KRTIPresentableUIView;

    struct Parts {
        Ref<Camera> uiCamera;
        Ref<Canvas> uiRootCanvas;  // views hang below it
        Ref<KRTBackgroundDimmerShared> sharedBackgroundDimmer;
        std::vector<Ref<Canvas>> secondaryCanvases = {};
        int defaultDragThreshold = 15;  // pixels at 240 an inch
    };

    explicit KRTUIManager(const Parts& argParts) : parts(argParts) {}

    // --- Making screens ---
    // Under the main canvas, for this device; hidden or shown as its template has it.
    template <typename UIType>
    Ref<UIType> InstantiateMultiLayoutUI(const Template<UIType>& argTemplate) {
        Ref<UIType> made = argTemplate.Instantiate(GetUiRoot());
        if (made) made->Init(currentLayout, supportedLayouts);
        return made;
    }
    template <typename UIType>
    Ref<UIType> InstantiateMultiLayoutUI(const std::string& argResourceName) {  // none for an unknown name
        return InstantiateMultiLayoutUI(templates::Find<UIType>(argResourceName));
    }

    // --- The stack ---
    // Nothing happens, and no callback comes, for a view that is on the stack already. Without a tweener the view's own
    // animation plays; without one of those it is there at once, and the callback runs inside this call.
    virtual void ShowView(const Ref<View>& argViewToPush, const KRTShowOptions& argOptions = {});
    // False when it is no longer there or already leaving.
    bool DismissView(const Ref<View>& argViewToDismiss, const KRTDismissOptions& argOptions = {});
    void DismissViewImmediately(const Ref<View>& argViewToDismiss, bool argPlayDefaultSound = true);
    virtual void DismissAllViewsImmediately();
    void FinishCurrOutTweener();  // every view that is leaving is gone

    bool WillAnyViewBeShowing() const;                // is there one that isn't leaving?
    View* GetTopDisplayedView() const;                // of those that aren't leaving; null for none
    View* GetTopmostUI() const;                       // leaving or not
    bool IsViewDisplayed(const View* argView) const;  // and not leaving
    bool IsViewDisplayed() const;                     // any view, leaving or not
    bool IsViewAnimating() const;
    template <typename MenuType>
    bool IsViewTypeDisplayed() const {  // of exactly this class, leaving or not
        return FindView([](View& argView, bool) { return typeid(argView) == typeid(MenuType); }) != nullptr;
    }
    template <typename MenuType>
    MenuType* GetShowingUI() const {  // the lowest one that isn't leaving
        return dynamic_cast<MenuType*>(FindView([](View& argView, bool argIsLeaving) {
            return !argIsLeaving && dynamic_cast<MenuType*>(&argView) != nullptr;
        }));
    }
    template <typename MenuType>
    bool IsShowingUI() const {
        return GetShowingUI<MenuType>() != nullptr;
    }

    // Shows what nothing covers, from this entry of the stack down. True when the persistent views are among that.
    virtual bool CheckForUIVisibility(int argStartingIndex);
    bool CheckForUIVisibility() { return CheckForUIVisibility(static_cast<int>(displayedViews.size()) - 1); }

    void AddPersistentView(const Ref<KRTIPersistentUI>& argView) { persistentViews.Add(argView); }
    void RemovePersistentView(const Ref<KRTIPersistentUI>& argView) { persistentViews.Remove(argView); }

    virtual bool OnAndroidBackButtonPressed();  // false: nobody took it

    KRTEvent<> onViewBlocked;    // the first view has come
    KRTEvent<> onViewUnblocked;  // a view has gone and no other will stay
    KRTEvent<> OnViewDismissed;

    // --- Messages ---
    virtual void ShowMessageBox(const KRTMessageBoxConfig& argConfig) = 0;
    virtual void ShowInternetConnectionRequired(Action argOnDismissCallback) = 0;
    virtual void ShowAdNotAvailableMessage(Action argOnConfirm) = 0;
    virtual void ShowNoSkippingAdMessage(Action argOnConfirm) = 0;

    // --- The kind of screen ---
    static inline KRTLayout currentLayout;
    const KRTLayout& SupportedLayouts() const { return supportedLayouts; }
    // Every change is announced twice, at once and in the next update.
    KRTEvent<const KRTLayout&> onLayoutChanged;
    virtual void HandleScreenResize(int argScreenWidth, int argScreenHeight);
    virtual void HandleHandednessChanged(KRTHandedness argUpdatedHandedness);
    virtual std::string GetCurrentDeviceAndOrientationString() const;  // "phonePortrait", "padLandscape"

    // --- Dimming ---
    void SetBackgroundDimmerColor(Color argColor);
    void ResetBackgroundDimmerColor();
    KRTBackgroundDimmerShared* SharedBackgroundDimmer() const { return parts.sharedBackgroundDimmer.Get(); }

    // --- Animations of one's own, not started ---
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

    // Unsafe margins at the canvas' edges, in canvas units.
    static inline float safeAreaLeftOffset = 0.0f, safeAreaRightOffset = 0.0f;
    static inline float safeAreaTopOffset = 0.0f, safeAreaBottomOffset = 0.0f;

    Vec2 GetCanvasSize() const;
    virtual Vec2 GetCanvasSizeForOrientation(bool argIsPortrait) const;
    Vec2 GetCanvasScaleFactor() const;  // pixels a unit
    Rect GetSafeAreaInUISpace() const;
    void UpdateFullscreenRectTransformToSafeAreaSize(RectNode& argRect) const;  // of a rectangle that fills the canvas
    Vec2 GetCanvasPosition(KRTAnchor argAnchor, Vec2 argOffset = {}) const;     // the offset goes outwards
    Rect CalculateViewBounds(const Node& argNode, const Node* argReference = nullptr) const;  // null: the canvas
    Vec2 CalculateViewSize(const Node& argNode, const Node* argReference = nullptr) const;
    Vec2 WorldToUISpace(Vec3 argWorldPoint, const Camera& argCamera) const;
    Vec2 UIToScreenSpace(Vec2 argPoint) const;
    bool IsPointInRectTransform(Vec2 argScreenPoint, const RectNode& argRect) const;

    Camera& GetUiCamera() const { return *parts.uiCamera; }
    RectNode& GetUiRoot() const { return parts.uiRootCanvas->GetRect(); }
    Canvas& GetUIRootCanvas() const { return *parts.uiRootCanvas; }

    // --- Life ---
    void DoFirstUpdate() override;
    void DoUpdate(KRTTimeVals argTimeVals) override;

protected:
    // What derived managers extend; they call the base first.
    virtual void HandleUIChange();  // whoever is on the way has arrived
    virtual void UpdateUICanvasScaler();
    virtual void HandlePushedView(View& argView);
    virtual void HandleShownView(View& argView);
    virtual void HandleViewPushAnimationStarted(bool /*argPlayDefaultSound*/) {}
    virtual void HandleViewThatWillBeDismissed(View& argView);
    virtual void HandlePoppedView(View* argView);  // null when its owner has destroyed it meanwhile
    virtual void HandleViewPopAnimationStarted(bool /*argPlayDefaultSound*/) {}
    virtual void UpdateDisplayedUILayout(const std::vector<Ref<View>>& argViews, const KRTLayout& argLayout);

    std::vector<Ref<View>> displayedViews;   // the last one is in front
    std::vector<Ref<View>> dismissingViews;  // all of them still displayed
    KRTOrderedSet<Ref<KRTIPersistentUI>> persistentViews;

private:
    struct Animation {
        bool IsOver() const { return tweener && !tweener->TweenRunning(); }

        Ref<View> view;
        KRTTweenerPtr tweener;
        Action complete;
    };

    View* FindView(const std::function<bool(View&, bool)>& argTest) const;  // the lowest; told whether it is leaving
    bool IsOnStack(const Ref<View>& argView) const;
    bool IsLeaving(const Ref<View>& argView) const;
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
    Animation viewTweenerIn;                        // the one that is coming
    std::vector<Animation> currentViewOutTweeners;  // those that are going, the first to go first
    bool needsToTriggerSizeChange = false;
};

}  // namespace KRT
