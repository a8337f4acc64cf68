#pragma once

#include "platform/text/label.h"
#include "ui/multi_layout_ui.h"

#include <string_view>

namespace QDZ {

// One layout of the strip. It is as wide as its text, and higher if the text has a second line.
class QDZHintsBannerElements : public KRTMultiLayoutElementBase {
public:
    static constexpr float kWidest = 1700.0f;  // in the units of a phone

    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<RectNode> hintBanner;
        Ref<Label> hintLabel;
        float lineHeight = 0.0f;
        float padding = 0.0f;  // at both ends
    };

    explicit QDZHintsBannerElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    void SetHintText(std::string_view argText);

    const Parts parts;
};

// A short text over the table that fades in, stays for a while and fades out. Touches pass through it.
class QDZHintsBannerController : public KRTMultiLayoutUI<QDZHintsBannerElements> {
public:
    using KRTMultiLayoutUI::KRTMultiLayoutUI;

    // Durations are in seconds. If argFadeOutDuration is negative, the text stays until it is cancelled.
    void ShowBannerWithText(std::string_view argText, float argFadeInDuration, float argShowTime,
                            float argFadeOutDuration, Action argOnFadedOut = nullptr);
    void CancelHintUI();  // hides it at once, without the callback
    void SetHintText(std::string_view argText);
    void FadeStrip(float argOpacity);  // fades the strip and its text, until the next text is shown
    void SetCanvasPosition(Vec2 argPosition, Vec2 argPivot);  // relative to the centre of the canvas

private:
    void Fade(float argFrom, float argTo, float argDuration, float argDelay, Action argOnComplete);
};

// "screens/hints_banner"
extern const Template<QDZHintsBannerController> kHintsBannerTemplate;

}  // namespace QDZ
