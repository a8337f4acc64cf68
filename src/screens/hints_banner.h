#pragma once

#include "platform/text/label.h"
#include "ui/multi_layout_ui.h"

#include <string_view>

namespace QDZ {

// One variant of the strip. It is as wide as its text, and higher where that has a second line.
class QDZHintsBannerElements : public KRTMultiLayoutElementBase {
public:
    static constexpr float kWidest = 1700.0f;  // on a phone, and in proportion elsewhere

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

    // Seconds. With a negative fade-out it stays until it is cancelled.
    void ShowBannerWithText(std::string_view argText, float argFadeInDuration, float argShowTime,
                            float argFadeOutDuration, Action argOnFadedOut = nullptr);
    void CancelHintUI();  // gone at once, without the callback
    void SetHintText(std::string_view argText);
    void FadeStrip(float argOpacity);                         // with its text, until the next one
    void SetCanvasPosition(Vec2 argPosition, Vec2 argPivot);  // from the canvas' middle

private:
    void Fade(float argFrom, float argTo, float argDuration, float argDelay, Action argOnComplete);
};

// "screens/hints_banner"
extern const Template<QDZHintsBannerController> kHintsBannerTemplate;

}  // namespace QDZ
