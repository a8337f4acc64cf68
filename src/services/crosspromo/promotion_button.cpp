#include "services/crosspromo/promotion_button.h"

#include "foundation/text_functions.h"
#include "platform/base/plain_text.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "tween/transform_tweeners.h"

namespace QDZ {

namespace {

// Shows the name in at most two lines. If it does not fit even at the smallest font size, its end is cut off.
void ShowName(Label& argLabel, const std::string& argName) {
    argLabel.SetText(argName);
    const auto fits = [&] {
        return argLabel.LineCount() <= 2 && argLabel.TextBounds().width <= argLabel.GetRect().Size().x;
    };
    for (int length = static_cast<int>(argName.size()); length > 0 && !fits(); --length) {
        const std::string beginning = StringExtensions::Truncate(argName, length - 1, "");
        argLabel.SetText(std::string(plain_text::Trim(beginning)) + "…");
    }
}

}  // namespace

void QDZCrossPromoButton::Init() {
    QDZCrossPromoManager* manager = QDZCrossPromoManager::instance.Get();
    if (!manager) return;
    manager->CrossPromoAdReady +=
        KRTEvent<const std::string&>::Listener(this, &QDZCrossPromoButton::HandleCrossPromoAdReady).EndingWithOwner();
    Listen(parts.button->onClick, &QDZCrossPromoButton::ClickAction);
    SetupCrossPromoButton();
}

bool QDZCrossPromoButton::IsCrossPromoButtonReady() const {
    const QDZCrossPromoManager* manager = QDZCrossPromoManager::instance.Get();
    return manager && manager->IsCrossPromoAdReady(parts.crossPromoTag);
}

void QDZCrossPromoButton::SetupCrossPromoButton() {
    const bool isReady = IsCrossPromoButtonReady();
    GetNode().SetActive(isReady);
    if (isReady) {
        const QDZCrossPromoManager& manager = *QDZCrossPromoManager::instance;
        parts.image->texture = manager.GetCrossPromoSpotImage(parts.crossPromoTag);
        if (parts.button->label) ShowName(*parts.button->label, manager.GetCrossPromoButtonText(parts.crossPromoTag));
    }
    buttonReady.Trigger();
}

void QDZCrossPromoButton::HandleCrossPromoAdReady(const std::string& argTag) {
    if (argTag == parts.crossPromoTag) SetupCrossPromoButton();
}

void QDZCrossPromoButton::LoadNewPlacement() {
    QDZCrossPromoManager::instance->ReloadCrossPromoAd(parts.crossPromoTag);
}

void QDZCrossPromoButton::ImpressionAction() {
    QDZCrossPromoManager::instance->CrossPromoSpotImpression(parts.crossPromoTag);
}

void QDZCrossPromoButton::ClickAction() {
    QDZCrossPromoManager::instance->CrossPromoAdClick(parts.crossPromoTag);
}

void QDZCrossPromoButton::AnimateButtonPulse(KRTTweenSequencer& argSequence, const QDZPromotionPulse& argPulse,
                                             float argDelay) {
    RectNode* image = parts.buttonImageTransform.Get();
    const Vec2 rest = image->AnchoredPosition();
    Vec2 from = rest;
    const auto move = [&](float argHeight, float argDuration) {
        const Vec2 to = rest + Vec2{0.0f, argHeight};
        argSequence.AddTweener(
            KRTAnchoredPositionTweener::GetPooledTween(from, to, image, argDuration, argDelay, argPulse.easing));
        from = to;
        argDelay += argDuration;
    };
    move(argPulse.height1, argPulse.up1Duration);
    move(-argPulse.drop, argPulse.dropDuration);
    move(argPulse.height2, argPulse.up2Duration);
    move(0.0f, argPulse.dropDuration);
    argSequence.onSequenceCleanup += {image, [image, rest](bool, bool) { image->SetAnchoredPosition(rest); }};
}

}  // namespace QDZ
