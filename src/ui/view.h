#pragma once

#include "app/updatable.h"
#include "platform/base/callback.h"
#include "platform/scene/component.h"
#include "tween/tweener_base.h"

#include <memory>

namespace KRT {

struct KRTPresentationParams;

enum class KRTHandedness { Left = -1, Right = 1 };

// Options for showing and dismissing a view:
//
//   ui.ShowView(tip, {.isSilent = true});
struct KRTShowOptions {
    KRTTweenerPtr tweener = nullptr;  // used instead of the view's own animation
    Action onShown = nullptr;
    bool isAnimated = true;  // false shows the view at once, unless there is a tweener
    bool isSilent = false;   // without the default sound
};
struct KRTDismissOptions {
    KRTTweenerPtr tweener = nullptr;
    Action onDismissed = nullptr;
    bool isAnimated = true;
    bool isSilent = false;
    bool onlyInFront = false;  // does nothing if another view is in front
};

// The interfaces through which the view stack uses screens. They are implemented by components, with virtual
// inheritance, so that a screen can implement several of them. Most screens inherit everything from KRTMultiLayoutView.
class KRTIUIView {
public:
    virtual ~KRTIUIView() = default;
};

// A screen, menu or popup for the view stack.
class KRTIPresentableUIView : public virtual KRTIUIView, public virtual KRTIUpdatable {
public:
    virtual void ViewWillBeShown() = 0;  // it is active and in front, before its animation
    virtual void ViewWasShown() = 0;
    virtual void ViewWillBeDismissed() = 0;
    virtual void ViewWasDismissed() = 0;         // it is hidden again and may destroy itself
    virtual bool HandleBackButtonPressed() = 0;  // false sends the game to the background

    // Null if there is no animation.
    virtual std::shared_ptr<const KRTPresentationParams> GetPresentationParams() const = 0;
    // The node that is animated, or null for the view's own node.
    virtual Node* GetPresentationTarget() const = 0;
};

// A view that dims everything behind it.
class KRTIDimmableView : public virtual KRTIPresentableUIView {
public:
    virtual bool OnlyDimTablet() const { return false; }
    virtual bool ClickingDimmerDismissesView() const { return false; }
    virtual void ViewDismissedByClickingDimmer() {}  // must dismiss the view itself
    virtual bool ShouldDoSafeAreaDim() const = 0;    // opaque, and also outside of the safe area
};

// While IsCovering is true, everything below this view is inactive, except during the view's own animations.
class KRTIFullScreenCover : public virtual KRTIUIView {
public:
    virtual bool IsCovering() const = 0;
};

class KRTIHandednessChangedHandler {
public:
    virtual ~KRTIHandednessChangedHandler() = default;
    virtual void HandleHandednessChanged(KRTHandedness argUpdatedHandedness) = 0;
};

// A permanent view that is never on the stack: header, toolbar, score cards.
class KRTIPersistentUI : public virtual KRTIUIView {};

// Both mark the type of a view, for KRTUIManager::IsShowingUI.
class KRTIPopup : public virtual KRTIPresentableUIView {};
class KRTIMenu : public virtual KRTIPresentableUIView {};

// Returns the node of a view, or null if argView is null.
template <typename View>
Node* NodeOf(View* argView) {
    const auto* component = dynamic_cast<const Component*>(argView);
    return component ? &component->GetNode() : nullptr;
}

}  // namespace KRT
