#include "screens/hints_banner.h"

#include "tween/tween_manager.h"
#include "tween/widget_tweeners.h"

#include <utility>

namespace QDZ {

namespace {

constexpr float kStripFadeSeconds = 0.15f;

}  // namespace

void QDZHintsBannerElements::SetHintText(std::string_view argText) {
    parts.hintLabel->SetText(argText);
    parts.hintBanner->SetSize({parts.hintLabel->TextBounds().width + 2.0f * parts.padding,
                               parts.lineHeight * static_cast<float>(parts.hintLabel->LineCount())});
}

void QDZHintsBannerController::ShowBannerWithText(std::string_view argText, float argFadeInDuration, float argShowTime,
                                                  float argFadeOutDuration, Action argOnFadedOut) {
    CancelHintUI();
    SetHintText(argText);
    FadeStrip(1.0f);
    GetNode().SetActive(true);
    GetNode().GetOrAdd<CanvasGroup>().SetAlpha(0.0f);
    Fade(0.0f, 1.0f, argFadeInDuration, 0.0f, nullptr);
    if (argFadeOutDuration < 0.0f) return;
    Fade(1.0f, 0.0f, argFadeOutDuration, argFadeInDuration + argShowTime,
         {this, [this, onFadedOut = std::move(argOnFadedOut)] {
              GetNode().SetActive(false);
              onFadedOut();
          }});
}

void QDZHintsBannerController::Fade(float argFrom, float argTo, float argDuration, float argDelay,
                                    Action argOnComplete) {
    const auto fade =
        KRTCanvasGroupAlphaTweener::GetPooledTween(argFrom, argTo, GetNode().Get<CanvasGroup>(), argDuration, argDelay,
                                                   KRTTweenEasing::IOSEaseInOut, std::move(argOnComplete));
    fade->blockFrameRateLimiter = argDelay == 0.0f;  // otherwise also the delay would keep the full frame rate
    fade->Start();
}

void QDZHintsBannerController::CancelHintUI() {
    if (KRTTweenManager* tweens = KRTTweenManager::instance.Get())
        tweens->RemoveTweenersForTarget(GetNode().Get<CanvasGroup>(), false, false);
    GetNode().SetActive(false);
}

void QDZHintsBannerController::SetHintText(std::string_view argText) {
    ForEachLayout([&](QDZHintsBannerElements& argElements) { argElements.SetHintText(argText); });
}

void QDZHintsBannerController::FadeStrip(float argOpacity) {
    ForEachLayout([&](QDZHintsBannerElements& argElements) {
        CanvasGroup& strip = argElements.parts.hintBanner->GetOrAdd<CanvasGroup>();
        if (KRTTweenManager* tweens = KRTTweenManager::instance.Get()) {
            tweens->RemoveTweenersForTarget(&strip, false, false);
        }
        KRTCanvasGroupAlphaTweener::GetPooledTween(strip.Alpha(), argOpacity, &strip, kStripFadeSeconds)->Start();
    });
}

void QDZHintsBannerController::SetCanvasPosition(Vec2 argPosition, Vec2 argPivot) {
    ForEachLayout([&](QDZHintsBannerElements& argElements) {
        argElements.parts.hintBanner->SetPivot(argPivot);
        argElements.parts.hintBanner->SetAnchoredPosition(argPosition);
    });
}

}  // namespace QDZ
