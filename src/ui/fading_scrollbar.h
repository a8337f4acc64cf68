#pragma once

#include "platform/draw/graphic.h"
#include "platform/ui/scroll_view.h"

namespace KRT {

// Shows a scroll bar while its list moves, and fades it out soon after.
class KRTFadingScrollbar : public Component {
public:
    struct Parts {
        Ref<ScrollView> targetScrollingArea;
        Ref<Graphic> targetImage;
        Color colorVisible = {};
        bool showOnEnable = false;      // if the list is moving when this is enabled
        float hideWaitDuration = 0.5f;  // seconds after the last quick movement
        float fadeInSpeed = 3.0f;       // alpha per second
        float fadeOutSpeed = 1.0f;
    };

    explicit KRTFadingScrollbar(const Parts& argParts) : parts(argParts) {}

protected:
    void Enable() override;
    void Disable() override;
    void Update() override;

private:
    void HandleScroll(Vec2 argPosition);

    Parts parts;
    bool isShowing = false;
    float alpha = 0.0f;  // multiplied by that of colorVisible
    float timeUntilHide = 0.0f;
};

}  // namespace KRT
