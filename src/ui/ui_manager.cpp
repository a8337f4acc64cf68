#include "ui/ui_manager.h"

#include "platform/scene/canvas_group.h"

#include <algorithm>
#include <utility>

namespace KRT {

namespace {

// Stops a tweener, at its end or at its current value, and calls its completion callbacks.
void Finish(const KRTTweenerPtr& argTweener, bool argToEnd) {
    if (argTweener) argTweener->Remove(argToEnd, true);
}

void SetViewInteractable(KRTIPresentableUIView& argView, bool argInteractable) {
    Node* node = NodeOf(&argView);
    if (auto* group = node ? node->Get<CanvasGroup>() : nullptr) group->SetInteractable(argInteractable, false);
}

}  // namespace

void KRTUIManager::DoUpdate(KRTTimeVals argTimeVals) {
    if (std::exchange(needsToTriggerSizeChange, false)) {
        onLayoutChanged.Trigger(currentLayout);
        UpdateDisplayedUILayout(displayedViews, currentLayout);
    }
    CompleteRemovedAnimations();
    ForgetDestroyedViews();
    for (std::size_t i = 0; i < displayedViews.size(); ++i) {
        if (View* view = displayedViews[i].Get()) view->DoUpdate(argTimeVals);
    }
}

// --- Showing ---

void KRTUIManager::ShowView(const Ref<View>& argViewToPush, const KRTShowOptions& argOptions) {
    const Ref<View> view = argViewToPush;  // the caller's reference may change during callbacks
    if (!view || IsOnStack(view)) return;
    FinishAnimationIn();
    if (!view || IsOnStack(view)) return;  // a callback may have shown or destroyed it

    HandlePushedView(*view);
    displayedViews.push_back(view);

    const KRTTweenerPtr tweener = PrepareTweener(view, argOptions.tweener, argOptions.isAnimated, true, false);
    const Action complete(this, [this, view, onShown = argOptions.onShown] { CompleteShow(view, onShown); });
    if (tweener) {
        HandleViewPushAnimationStarted(!argOptions.isSilent);
        tweener->SetOnTweenCompleted(complete);
        viewTweenerIn = {view, tweener, complete};
        tweener->Start();
    } else {
        complete();
    }
    if (displayedViews.size() == 1) onViewBlocked.Trigger();
}

void KRTUIManager::CompleteShow(const Ref<View>& argView, const Action& argOnComplete) {
    viewTweenerIn = {};
    if (argView) HandleShownView(*argView);
    argOnComplete();
}

void KRTUIManager::HandlePushedView(View& argView) {
    if (Node* node = NodeOf(&argView)) {
        node->SetActive(true);
        node->SetAsLastSibling();
    }
    SetViewInteractable(argView, true);
    DimBackgroundForView(argView);
    argView.ViewWillBeShown();
}

void KRTUIManager::HandleShownView(View& argView) {
    CheckForUIVisibility();
    argView.ViewWasShown();
}

// --- Dismissing ---

bool KRTUIManager::DismissView(const Ref<View>& argViewToDismiss, const KRTDismissOptions& argOptions) {
    const Ref<View> view = argViewToDismiss;
    ForgetDestroyedViews();
    const auto mayLeave = [&] {
        return view && IsOnStack(view) && !IsBeingDismissed(view) &&
               (!argOptions.onlyInFront || displayedViews.back() == view);
    };
    if (!mayLeave()) return false;
    const bool isUnderway = FinishAnimationOf(view, false);
    if (!mayLeave()) return false;  // a callback may have changed that

    dismissingViews.push_back(view);
    HandleViewThatWillBeDismissed(*view);

    const KRTTweenerPtr tweener = PrepareTweener(view, argOptions.tweener, argOptions.isAnimated, false, isUnderway);
    const Action complete(this,
                          [this, view, onDismissed = argOptions.onDismissed] { CompleteDismissal(view, onDismissed); });
    if (tweener) {
        HandleViewPopAnimationStarted(!argOptions.isSilent);
        tweener->SetOnTweenCompleted(complete);
        currentViewOutTweeners.push_back({view, tweener, complete});
        tweener->Start();
    } else {
        complete();
    }
    return true;
}

void KRTUIManager::CompleteDismissal(const Ref<View>& argView, const Action& argOnComplete) {
    std::erase_if(currentViewOutTweeners, [&](const Animation& argOut) { return argOut.view == argView; });
    std::erase(displayedViews, argView);
    HandlePoppedView(argView.Get());
    std::erase(dismissingViews, argView);
    argOnComplete();
    OnViewDismissed.Trigger();
}

void KRTUIManager::HandleViewThatWillBeDismissed(View& argView) {
    ClearDimmerForView(argView);
    argView.ViewWillBeDismissed();
    SetViewInteractable(argView, false);
    const auto place = std::find(displayedViews.begin(), displayedViews.end(), &argView);
    CheckForUIVisibility(
        static_cast<int>(place == displayedViews.end() ? displayedViews.size() : place - displayedViews.begin()) - 1);
}

void KRTUIManager::HandlePoppedView(View* argView) {
    if (!argView) return;
    if (Node* node = NodeOf(argView)) node->SetActive(false);
    argView->ViewWasDismissed();
    if (!WillAnyViewBeShowing()) onViewUnblocked.Trigger();
}

void KRTUIManager::DismissViewImmediately(const Ref<View>& argViewToDismiss, bool argPlayDefaultSound) {
    const Ref<View> view = argViewToDismiss;
    if (!IsBeingDismissed(view)) DismissView(view, {.isAnimated = false, .isSilent = !argPlayDefaultSound});
    FinishAnimationOf(view, true);
}

void KRTUIManager::DismissAllViewsImmediately() {
    const std::vector<Ref<View>> all = displayedViews;
    for (const Ref<View>& view : all) DismissView(view, {.isAnimated = false});
    FinishCurrOutTweener();
}

// --- Animations of views ---

KRTTweenerPtr KRTUIManager::PrepareTweener(const Ref<View>& argView, KRTTweenerPtr argTweener, bool argAddIfMissing,
                                           bool argShows, bool argUseCurrentValues) {
    if (argTweener || !argAddIfMissing || !argView) return argTweener;
    const std::shared_ptr<const KRTPresentationParams> params = argView->GetPresentationParams();
    if (!params) return nullptr;
    return CreateTweener(*argView, argShows ? params->presentParameters : params->dismissParameters,
                         argUseCurrentValues);
}

bool KRTUIManager::FinishAnimationOf(const Ref<View>& argView, bool argToEnd) {
    if (!argView) return false;
    const auto out = std::find_if(currentViewOutTweeners.begin(), currentViewOutTweeners.end(),
                                  [&](const Animation& argOut) { return argOut.view == argView; });
    if (out != currentViewOutTweeners.end()) {
        Finish(out->tweener, argToEnd);
        return true;
    }
    if (!viewTweenerIn.tweener || viewTweenerIn.view != argView) return false;
    Finish(viewTweenerIn.tweener, argToEnd);
    return true;
}

// Completes animations that were removed without their callbacks. Otherwise their views would never be fully shown or
// dismissed, and the back key would stay blocked.
void KRTUIManager::CompleteRemovedAnimations() {
    if (viewTweenerIn.IsOver()) std::exchange(viewTweenerIn, {}).complete();
    const auto findOver = [this] { return std::ranges::find_if(currentViewOutTweeners, &Animation::IsOver); };
    for (auto out = findOver(); out != currentViewOutTweeners.end(); out = findOver()) {
        const Action complete = out->complete;
        complete();
    }
}

void KRTUIManager::FinishAnimationIn() {
    Finish(std::exchange(viewTweenerIn, {}).tweener, true);
}

void KRTUIManager::FinishCurrOutTweener() {
    const std::vector<Animation> all = currentViewOutTweeners;
    for (const Animation& out : all) Finish(out.tweener, true);
}

void KRTUIManager::HandleUIChange() {
    FinishAnimationIn();
    FinishCurrOutTweener();
}

bool KRTUIManager::IsViewAnimating() const {
    return viewTweenerIn.tweener || !currentViewOutTweeners.empty();
}

// --- The stack ---

bool KRTUIManager::IsOnStack(const Ref<View>& argView) const {
    return std::find(displayedViews.begin(), displayedViews.end(), argView) != displayedViews.end();
}

bool KRTUIManager::IsBeingDismissed(const Ref<View>& argView) const {
    return std::find(dismissingViews.begin(), dismissingViews.end(), argView) != dismissingViews.end();
}

KRTUIManager::View* KRTUIManager::FindView(const std::function<bool(View&, bool)>& argTest) const {
    for (const Ref<View>& view : displayedViews) {
        if (view && argTest(*view, IsBeingDismissed(view))) return view.Get();
    }
    return nullptr;
}

bool KRTUIManager::WillAnyViewBeShowing() const {
    return FindView([](View&, bool argIsBeingDismissed) { return !argIsBeingDismissed; }) != nullptr;
}

KRTUIManager::View* KRTUIManager::GetTopDisplayedView() const {
    const auto top = std::find_if(displayedViews.rbegin(), displayedViews.rend(),
                                  [&](const Ref<View>& argView) { return argView && !IsBeingDismissed(argView); });
    return top == displayedViews.rend() ? nullptr : top->Get();
}

KRTUIManager::View* KRTUIManager::GetTopmostUI() const {
    return displayedViews.empty() ? nullptr : displayedViews.back().Get();
}

bool KRTUIManager::IsViewDisplayed(const View* argView) const {
    return argView && FindView([&](View& argEntry, bool argIsBeingDismissed) {
               return &argEntry == argView && !argIsBeingDismissed;
           });
}

bool KRTUIManager::IsViewDisplayed() const {
    return !displayedViews.empty();
}

// Owners should dismiss their views before they destroy them. If one does not, the dimmer must not stay behind.
void KRTUIManager::ForgetDestroyedViews() {
    const auto isGone = [](const Ref<View>& argView) { return !argView; };
    if (std::erase_if(displayedViews, isGone) == 0) return;
    std::erase_if(dismissingViews, isGone);
    for (KRTBackgroundDimmerShared* dimmer : {parts.sharedBackgroundDimmer.Get(), sharedSafeAreaDimmer.Get()}) {
        if (dimmer && dimmer->HasUser(nullptr)) dimmer->RemoveUser(nullptr);
    }
    CheckForUIVisibility();
}

bool KRTUIManager::CheckForUIVisibility(int argStartingIndex) {
    bool isVisible = true;
    for (int i = std::min(argStartingIndex, static_cast<int>(displayedViews.size()) - 1); i >= 0; --i) {
        const Ref<View> view = displayedViews[static_cast<std::size_t>(i)];
        if (!view) continue;
        if (Node* node = NodeOf(view.Get())) node->SetActive(isVisible);
        const auto* cover = dynamic_cast<const KRTIFullScreenCover*>(view.Get());
        if (cover && cover->IsCovering() && !IsBeingDismissed(view)) isVisible = false;
    }
    const std::vector<Ref<KRTIPersistentUI>> always(persistentViews.begin(), persistentViews.end());
    for (const Ref<KRTIPersistentUI>& view : always) {
        if (Node* node = NodeOf(view.Get())) node->SetActive(isVisible);
    }
    return isVisible;
}

bool KRTUIManager::OnAndroidBackButtonPressed() {
    View* top = GetTopmostUI();
    return top && !IsViewAnimating() && top->HandleBackButtonPressed();
}

// --- Dimming ---

void KRTUIManager::DimBackgroundForView(View& argView) {
    auto* dimmable = dynamic_cast<KRTIDimmableView*>(&argView);
    if (!dimmable) return;
    if (dimmable->ShouldDoSafeAreaDim()) {
        if (CreateSafeAreaDimmerIfAble()) sharedSafeAreaDimmer->AddUser(*dimmable);
        return;
    }
    if (!parts.sharedBackgroundDimmer || (dimmable->OnlyDimTablet() && currentLayout.device != KRTLayout::Tablet))
        return;
    KRTBackgroundDimmer::OnBackgroundDimmerClicked onTouch;
    if (dimmable->ClickingDimmerDismissesView()) {
        onTouch = {dynamic_cast<Component*>(&argView),
                   [dimmable](KRTBackgroundDimmer&) { dimmable->ViewDismissedByClickingDimmer(); }};
    }
    parts.sharedBackgroundDimmer->AddUser(*dimmable, onTouch);
}

// Checks both dimmers, since a rotation of the screen may have changed which one the view would use.
void KRTUIManager::ClearDimmerForView(View& argView) {
    const auto* dimmable = dynamic_cast<const KRTIDimmableView*>(&argView);
    if (!dimmable) return;
    for (KRTBackgroundDimmerShared* dimmer : {parts.sharedBackgroundDimmer.Get(), sharedSafeAreaDimmer.Get()}) {
        if (dimmer && dimmer->HasUser(dimmable)) dimmer->RemoveUser(dimmable);
    }
}

void KRTUIManager::SetBackgroundDimmerColor(Color argColor) {
    if (parts.sharedBackgroundDimmer) parts.sharedBackgroundDimmer->SetCustomEndColor(argColor);
    if (CreateSafeAreaDimmerIfAble()) sharedSafeAreaDimmer->SetCustomEndColor(argColor);
}

void KRTUIManager::ResetBackgroundDimmerColor() {
    if (parts.sharedBackgroundDimmer) parts.sharedBackgroundDimmer->ResetCustomEndColor();
    if (sharedSafeAreaDimmer) sharedSafeAreaDimmer->ResetCustomEndColor();
}

}  // namespace KRT
