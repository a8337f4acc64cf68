#include "ui/badge.h"

namespace KRT {

Ref<KRTBadge> KRTBadge::Attach(const Template<KRTBadge>& argTemplate, Node* argTarget) {
    if (!argTarget) return nullptr;
    Remove(argTarget);
    const Ref<KRTBadge> badge = argTemplate.Instantiate(*argTarget);
    if (!badge) return nullptr;
    badge->SetContent(DEFAULT_BADGE_TEXT);
    if (const auto* options = argTarget->Get<KRTBadgeOptions>()) badge->ApplyOptions(*options);
    return badge;
}

void KRTBadge::Remove(Node* argTarget) {
    if (!argTarget) return;
    for (KRTBadge* badge : argTarget->GetAllInChildren<KRTBadge>(true)) badge->GetNode().Destroy();
}

void KRTBadge::SetContent(std::string_view argText) {
    SetTextComponentVisible(true);
    if (parts.textComponent) parts.textComponent->SetText(argText);
}

void KRTBadge::SetTextComponentVisible(bool argVisible) {
    if (parts.textComponent) parts.textComponent->SetEnabled(argVisible);
}

void KRTBadge::SetImageComponentColor(Color argColor) {
    if (parts.imageComponent) parts.imageComponent->SetColor(argColor);
}

void KRTBadge::SetImageComponentAlpha(float argAlpha) {
    if (parts.imageComponent) parts.imageComponent->SetAlpha(argAlpha);
}

void KRTBadge::SetTextComponentAlpha(float argAlpha) {
    if (parts.textComponent) parts.textComponent->SetAlpha(argAlpha);
}

void KRTBadge::SetScale(float argScale) {
    GetNode().SetLocalScale({argScale, argScale, argScale});
}

void KRTBadge::SetPosition(Location argLocation, Pin argPivot, Vec2 argOffset) {
    const Vec2 anchor = FractionOf(GetAnchorPresetForLocation(argLocation));
    GetRect().SetAnchors(anchor, anchor);
    GetRect().SetPivot(FractionOf(argPivot));
    GetRect().SetAnchoredPosition(argOffset);
}

void KRTBadge::SetPosition(const Label& argLabel, Location argLocation, Pin argPivot, Vec2 argOffset) {
    GetRect().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    GetRect().SetPivot(FractionOf(argPivot));
    const Vec2 extent = argLabel.TextBounds().Size() * 0.5f;
    const Vec2 centre = argLabel.GetRect().LocalRect().Center();
    GetRect().SetLocalPosition(argOffset + centre + GetOffsetFactorForLocation(argLocation) * extent);
}

void KRTBadge::ApplyOptions(const KRTBadgeOptions& argOptions) {
    const KRTButtonBadgeOptions& options = argOptions.badgeOptions;
    SetPosition(options.badgeLocation, options.pivot, options.offset);
    SetScale(options.scale);
    SetTextComponentVisible(options.textVisible);
    if (options.customColor) SetImageComponentColor(*options.customColor);
}

Pin KRTBadge::GetAnchorPresetForLocation(Location argLocation) {
    switch (argLocation) {
        case Location::TopRight:
            return Pin::TopRight;
        case Location::TopCenter:
            return Pin::Top;
        case Location::TopLeft:
            return Pin::TopLeft;
        case Location::MiddleLeft:
            return Pin::Left;
        case Location::MiddleCenter:
            return Pin::Center;
        case Location::MiddleRight:
            return Pin::Right;
        case Location::BottomRight:
            return Pin::BottomRight;
        case Location::BottomCenter:
            return Pin::Bottom;
        case Location::BottomLeft:
            return Pin::BottomLeft;
    }
    return Pin::Center;
}

Vec2 KRTBadge::GetOffsetFactorForLocation(Location argLocation) {
    return FractionOf(GetAnchorPresetForLocation(argLocation)) * 2.0f - Vec2{1.0f, 1.0f};
}

}  // namespace KRT
