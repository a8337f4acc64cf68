#include "app/app_screen_manager.h"
#include "platform/ui/pointer_dispatcher.h"
#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"
#include "ui/rect_node_functions.h"
#include "ui/ui_manager.h"

#include <algorithm>
#include <cmath>

// The functions of KRTUIManager for the screen: layout, safe area, sizes, and the positions between which views move.

namespace KRT {

namespace {

constexpr float kUsualDensity = 240.0f;
constexpr float kRatioTolerance = 0.001f;
// A window on one half of a desktop is hardly higher than wide, which is too low for the portrait layouts of phones.
constexpr float kLowestPhoneRatio = 1.4f;

Vec2 ScreenSize() {
    return {static_cast<float>(TheScreen().Width()), static_cast<float>(TheScreen().Height())};
}

bool IsPortrait() {
    return TheScreen().Width() < TheScreen().Height();
}

}  // namespace

void KRTUIManager::DoFirstUpdate() {
    KRTAppScreenManager& screen = *KRTAppScreenManager::instance;
    supportedLayouts = {.device = screen.IsTablet() ? KRTLayout::Tablet : KRTLayout::Phone};
    ClassifyCurrentLayout();
    screen.onScreenSizeChanged.Resubscribe({this, &KRTUIManager::HandleScreenResize});
    HandleScreenResize(TheScreen().Width(), TheScreen().Height());
    CreateSafeAreaDimmerIfAble();
}

void KRTUIManager::ClassifyCurrentLayout() {
    const float ratio = KRTAppScreenManager::GetTargetScreenSizeFactor();
    currentLayout.device = KRTAppScreenManager::instance->IsTablet() ? KRTLayout::Tablet : KRTLayout::Phone;
    const bool isPortrait = IsPortrait() && (currentLayout.device == KRTLayout::Tablet || ratio >= kLowestPhoneRatio);
    currentLayout.orientation = isPortrait ? KRTLayout::Portrait : KRTLayout::Landscape;
    currentLayout.aspectRatio =
        ratio < FOUR_THREE_ASPECT_RATIO + kRatioTolerance ? KRTLayout::FourThree : KRTLayout::SixteenNine;
}

void KRTUIManager::HandleScreenResize(int, int) {
    UpdateUICanvasScaler();
    UpdateSafeAreaOffsets();
    HandleUIChange();
    ClassifyCurrentLayout();
    UpdateDisplayedUILayout(displayedViews, currentLayout);
    onLayoutChanged.Trigger(currentLayout);
    UpdateDragThreshold();
    needsToTriggerSizeChange = true;
}

void KRTUIManager::UpdateUICanvasScaler() {
    if (parts.uiRootCanvas) parts.uiRootCanvas->Fit();
    for (const Ref<Canvas>& canvas : parts.secondaryCanvases) {
        if (canvas) canvas->Fit();
    }
}

void KRTUIManager::UpdateDisplayedUILayout(const std::vector<Ref<View>>& argViews, const KRTLayout&) {
    CheckForUIVisibility();
    // A menu that filled the screen may be a panel now, with a dimmed table behind it.
    for (const Ref<View>& view : argViews) {
        if (!view || IsBeingDismissed(view)) continue;
        ClearDimmerForView(*view);
        DimBackgroundForView(*view);
    }
}

void KRTUIManager::HandleHandednessChanged(KRTHandedness argUpdatedHandedness) {
    HandleScreenResize(TheScreen().Width(), TheScreen().Height());
    const auto notify = [&](const auto& argView) {
        if (auto* handler = dynamic_cast<KRTIHandednessChangedHandler*>(argView.Get())) {
            handler->HandleHandednessChanged(argUpdatedHandedness);
        }
    };
    const std::vector<Ref<View>> displayed = displayedViews;
    std::for_each(displayed.begin(), displayed.end(), notify);
    const std::vector<Ref<KRTIPersistentUI>> always(persistentViews.begin(), persistentViews.end());
    std::for_each(always.begin(), always.end(), notify);
}

std::string KRTUIManager::GetCurrentDeviceAndOrientationString() const {
    return std::string(currentLayout.device == KRTLayout::Tablet ? "pad" : "phone") +
           (currentLayout.orientation == KRTLayout::Landscape ? "Landscape" : "Portrait");
}

void KRTUIManager::UpdateDragThreshold() {
    const float density = TheScreen().Density() > 0.0f ? TheScreen().Density() : kUsualDensity;
    const float pixels = std::nearbyint(density / kUsualDensity * static_cast<float>(parts.defaultDragThreshold));
    Pointers().SetDragThreshold(std::max(1, static_cast<int>(pixels)));
}

// --- The safe area ---

void KRTUIManager::UpdateSafeAreaOffsets() {
    const Rect safe = GetSafeAreaInUISpace();
    const Vec2 canvas = GetCanvasSize();
    safeAreaLeftOffset = safe.x;
    safeAreaBottomOffset = safe.y;
    safeAreaRightOffset = canvas.x - safe.XMax();
    safeAreaTopOffset = canvas.y - safe.YMax();
}

Rect KRTUIManager::GetSafeAreaInUISpace() const {
    const Rect safe = KRTAppScreenManager::instance->GetSafeAreaRect();
    const Vec2 scale = GetCanvasScaleFactor();
    return {safe.x / scale.x, safe.y / scale.y, safe.width / scale.x, safe.height / scale.y};
}

void KRTUIManager::UpdateFullscreenRectTransformToSafeAreaSize(RectNode& argRect) const {
    const Rect safe = GetSafeAreaInUISpace();
    argRect.SetOffsetMin(safe.Min());
    argRect.SetOffsetMax(safe.Max() - GetCanvasSize());
}

bool KRTUIManager::CreateSafeAreaDimmerIfAble() {
    if (sharedSafeAreaDimmer) return true;
    const KRTBackgroundDimmerShared* shared = parts.sharedBackgroundDimmer.Get();
    if (!shared || !KRTAppScreenManager::instance->DeviceHasSafeArea()) return false;
    sharedSafeAreaDimmer = AddDimmer<KRTBackgroundDimmerShared>(Build(*shared->GetNode().Parent()), "DimmerSafeArea");
    sharedSafeAreaDimmer->SetupSafeAreaDim();
    sharedSafeAreaDimmer->GetNode().SetActive(false);
    return true;
}

// --- Measures ---

Vec2 KRTUIManager::GetCanvasSize() const {
    return GetCanvasSizeForOrientation(IsPortrait());
}

Vec2 KRTUIManager::GetCanvasSizeForOrientation(bool argIsPortrait) const {
    const float longSide = TargetHeight * KRTAppScreenManager::GetTargetScreenSizeFactor();
    return argIsPortrait ? Vec2{TargetHeight, longSide} : Vec2{longSide, TargetHeight};
}

Vec2 KRTUIManager::GetCanvasScaleFactor() const {
    const Vec2 canvas = GetCanvasSize();
    return {ScreenSize().x / canvas.x, ScreenSize().y / canvas.y};
}

Vec2 KRTUIManager::GetCanvasPosition(KRTAnchor argAnchor, Vec2 argOffset) const {
    const Vec2 edge = GetCanvasSize() * 0.5f + argOffset;
    const auto along = [&](KRTAnchor argLow, KRTAnchor argHigh, float argEdge) {
        if (HasEdge(argAnchor, argLow)) return -argEdge;
        return HasEdge(argAnchor, argHigh) ? argEdge : 0.0f;
    };
    return {along(KRTAnchor::Left, KRTAnchor::Right, edge.x), along(KRTAnchor::Bottom, KRTAnchor::Top, edge.y)};
}

Rect KRTUIManager::CalculateViewBounds(const Node& argNode, const Node* argReference) const {
    const RectNode* rect = argNode.AsRect();
    return rect ? rect->BoundsIn(argReference ? *argReference : GetUiRoot()) : Rect();
}

Vec2 KRTUIManager::CalculateViewSize(const Node& argNode, const Node* argReference) const {
    return CalculateViewBounds(argNode, argReference).Size();
}

Vec2 KRTUIManager::WorldToUISpace(Vec3 argWorldPoint, const Camera& argCamera) const {
    return (argCamera.WorldToViewport(argWorldPoint).XY() - Vec2{0.5f, 0.5f}) * GetCanvasSize();
}

Vec2 KRTUIManager::UIToScreenSpace(Vec2 argPoint) const {
    return argPoint * GetCanvasScaleFactor();
}

bool KRTUIManager::IsPointInRectTransform(Vec2 argScreenPoint, const RectNode& argRect) const {
    return UIRectExtensions::CoversScreenPoint(argRect, GetUiCamera(), argScreenPoint);
}

// --- Animations between places ---

KRTTweenerPtr KRTUIManager::CreateTweener(View& argView, const KRTPresentationParameter& argParameter,
                                          bool argUseCurrentValues, Action argOnComplete) {
    Node* target = argView.GetPresentationTarget();
    if (!target) target = NodeOf(&argView);
    return target ? CreateTweener(*target, argParameter, argUseCurrentValues, std::move(argOnComplete)) : nullptr;
}

KRTTweenerPtr KRTUIManager::CreateTweener(Node& argNode, const KRTPresentationParameter& argParameter,
                                          bool argUseCurrentValues, Action argOnComplete) {
    const bool isCurved = argParameter.easingStyle == KRTPresentationParameter::EasingStyle::EngineCurve;
    std::shared_ptr<const Curve> curve = isCurved ? argParameter.tweenCurve : nullptr;
    if (argParameter.animationType == KRTPresentationParameter::AnimationType::AnimationClip) {
        return CreateEngineAnimationTweener(argNode, argParameter.animClip, std::move(argOnComplete),
                                            argParameter.tweenEasing, std::move(curve));
    }
    return CreateUIMovementTweener(argNode, argParameter.fromDirection, argParameter.toDirection, argUseCurrentValues,
                                   argParameter.tweenDuration, std::move(argOnComplete), argParameter.tweenEasing,
                                   std::move(curve));
}

KRTTweenerPtr KRTUIManager::CreateUIMovementTweener(Node& argNode, KRTAnchor argFrom, KRTAnchor argTo,
                                                    bool argUseCurrentPosition, float argDuration, Action argOnComplete,
                                                    KRTTweenEasing argEasing,
                                                    std::shared_ptr<const Curve> argCurve) const {
    const Vec2 outside = CalculateViewSize(argNode) / GAP_FROM_ANCHOR_FACTOR;
    const Vec3 from = argUseCurrentPosition ? argNode.LocalPosition() : Vec3(GetCanvasPosition(argFrom, outside));
    return KRTPositionTweener::GetPooledTween(from, Vec3(GetCanvasPosition(argTo, outside)), &argNode, false,
                                              argDuration, 0.0f, argEasing, std::move(argOnComplete),
                                              KRTTweenerBase::PlayStyle::Once, std::move(argCurve));
}

KRTTweenerPtr KRTUIManager::CreateEngineAnimationTweener(Node& argNode, std::shared_ptr<const AnimationClip> argClip,
                                                         Action argOnComplete, KRTTweenEasing argEasing,
                                                         std::shared_ptr<const Curve> argCurve) const {
    return KRTEngineAnimationTweener::GetPooledTween(&argNode.GetOrAdd<ClipPlayer>(), std::move(argClip), 0.0f,
                                                     argEasing, std::move(argOnComplete),
                                                     KRTTweenerBase::PlayStyle::Once, std::move(argCurve));
}

}  // namespace KRT
