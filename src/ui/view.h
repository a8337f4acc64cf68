#pragma once

#include "app/updatable.h"
#include "platform/base/callback.h"
#include "platform/scene/component.h"
#include "tween/tweener_base.h"

#include <memory>

namespace KRT {

struct KRTPresentationParams;

enum class KRTHandedness { Left = -1, Right = 1 };

// How a view comes and goes, where that differs from the usual:
//
//   ui.ShowView(tip, {.isSilent = true});
struct KRTShowOptions {
    KRTTweenerPtr tweener = nullptr;  // in place of the view's own animation
    Action onShown = nullptr;
    bool isAnimated = true;  // false: there at once, unless a tweener is given
    bool isSilent = false;   // without the usual sound
};
struct KRTDismissOptions {
    KRTTweenerPtr tweener = nullptr;
    Action onDismissed = nullptr;
    bool isAnimated = true;
    bool isSilent = false;
    bool onlyInFront = false;  // stays where something lies above it
};

// What the view stack knows of screens. All of these are implemented by components; inherit them virtually, so that a
// screen may be several at once. Most screens get everything from KRTMultiLayoutView.
class KRTIUIView {
public:
    virtual ~KRTIUIView() = default;
};

// A screen, menu or popup that goes on the stack.
class KRTIPresentableUIView : public virtual KRTIUIView, public virtual KRTIUpdatable {
public:
    virtual void ViewWillBeShown() = 0;  // active, in front, before its animation
    virtual void ViewWasShown() = 0;
    virtual void ViewWillBeDismissed() = 0;
    virtual void ViewWasDismissed() = 0;         // hidden again; here it may destroy itself
    virtual bool HandleBackButtonPressed() = 0;  // false sends the game to the background

    // None: it appears and goes at once.
    virtual std::shared_ptr<const KRTPresentationParams> GetPresentationParams() const = 0;
    // The node that moves; null for the view's own.
    virtual Node* GetPresentationTarget() const = 0;
};

// Darkens what lies behind it.
class KRTIDimmableView : public virtual KRTIPresentableUIView {
public:
    virtual bool OnlyDimTablet() const { return false; }
    virtual bool ClickingDimmerDismissesView() const { return false; }
    virtual void ViewDismissedByClickingDimmer() {}  // nothing is dismissed unless this does
    virtual bool ShouldDoSafeAreaDim() const = 0;    // opaque, also over the screen's unsafe margins
};

// While it covers, what lies below is hidden and costs nothing.
class KRTIFullScreenCover : public virtual KRTIUIView {
public:
    virtual bool IsCovering() const = 0;
};

class KRTIHandednessChangedHandler {
public:
    virtual ~KRTIHandednessChangedHandler() = default;
    virtual void HandleHandednessChanged(KRTHandedness argUpdatedHandedness) = 0;
};

// Always there, never on the stack: header, toolbar, score cards.
class KRTIPersistentUI : public virtual KRTIUIView {};

// What a view is, for those who ask KRTUIManager::IsShowingUI.
class KRTIPopup : public virtual KRTIPresentableUIView {};
class KRTIMenu : public virtual KRTIPresentableUIView {};

// The node of any of these; null for none.
template <typename View>
Node* NodeOf(View* argView) {
    const auto* component = dynamic_cast<const Component*>(argView);
    return component ? &component->GetNode() : nullptr;
}

}  // namespace KRT
