#include "features/saga/screen_elements.h"

#include "platform/draw/material.h"

namespace QDZ {

void QDZSagaMapScreenElements::Configure(const std::string& argLocationName, const QDZEventMapTheme& argTheme,
                                         const QDZIProgressionElementsDataSource& argProgression) {
    parts.locationNameText->SetText(argLocationName);
    parts.progressionElement->Show(argProgression);
    const auto paint = [](const Ref<Image>& argImage, Color argColor) {
        if (argImage) argImage->SetColor(argColor);
    };
    paint(parts.headerImage, argTheme.mapBackgroundColor);
    paint(parts.footerImage, argTheme.mapBackgroundColor);
    paint(parts.subheaderImage, argTheme.subheaderColor);
    paint(parts.homeButtonImage, argTheme.buttonColor);
    paint(parts.progressionBarImage, argTheme.progressionColor);
    for (const Ref<Image>& divider : parts.dividerImages) paint(divider, argTheme.dividerColor);
}

void QDZSagaMapScreenElements::EnablePlayButton(bool argIsEnabled, bool argIsGleaming) {
    parts.buttonPlay->SetInteractable(argIsEnabled);
    parts.buttonPlayGlow->SetActive(argIsEnabled);
    GleamPlayButton(argIsEnabled && argIsGleaming);
}

void QDZSagaMapScreenElements::GleamPlayButton(bool argPulse) {
    constexpr float kGleams = 0.319f;  // per second
    if (const auto& material = parts.buttonPlayFace->GetMaterial())
        material->SetFloat("_GleamSpeed", argPulse ? kGleams : 0.0f);
}

void QDZSagaMapScreenElements::SetPlayButtonText(const std::string& argText, bool argShowAdIcon) {
    parts.buttonPlay->label->SetText(argText);
    parts.buttonPlayAD->SetActive(argShowAdIcon);
}

}  // namespace QDZ
