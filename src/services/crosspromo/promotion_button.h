#pragma once

#include "foundation/event.h"
#include "platform/draw/raw_image.h"
#include "tween/tween_sequencer.h"
#include "ui/tmp_button.h"

#include <string>

namespace QDZ {

// How a button of a strip hops when that opens. Heights in canvas units, durations in seconds.
struct QDZPromotionPulse {
    float height1 = 30.0f, height2 = 15.0f, drop = 8.0f;
    float up1Duration = 0.15f, up2Duration = 0.12f, dropDuration = 0.1f;
    KRTTweenEasing easing = KRTTweenEasing::QuadOut;
};

// Stands for the game that the manager has given to its tag, and hides while there is none.
class QDZCrossPromoButton : public Component {
public:
    struct Parts {
        std::string crossPromoTag;
        Ref<KRTTMPButton> button;  // its label, if it has one, says what the game is called
        Ref<RawImage> image;
        Ref<RectNode> buttonImageTransform;  // hops
    };

    explicit QDZCrossPromoButton(const Parts& argParts) : parts(argParts) {}

    void Init();
    bool IsCrossPromoButtonReady() const;
    void ImpressionAction();
    void AnimateButtonPulse(KRTTweenSequencer& argSequence, const QDZPromotionPulse& argPulse, float argDelay);

    KRTEvent<> buttonReady;  // it has heard what it stands for, also where that is nothing

    const Parts parts;

private:
    void SetupCrossPromoButton();
    void HandleCrossPromoAdReady(const std::string& argTag);
    void ClickAction();
};

}  // namespace QDZ
