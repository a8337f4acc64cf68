#pragma once

#include "foundation/event.h"
#include "platform/draw/raw_image.h"
#include "tween/tween_sequencer.h"
#include "ui/tmp_button.h"

#include <string>

namespace QDZ {

// The bounce of a button when the strip opens. Heights are in canvas units, durations in seconds.
struct QDZPromotionPulse {
    float height1 = 30.0f, height2 = 15.0f, drop = 8.0f;
    float up1Duration = 0.15f, up2Duration = 0.12f, dropDuration = 0.1f;
    KRTTweenEasing easing = KRTTweenEasing::QuadOut;
};

// Shows the game that the manager has assigned to its tag. Hidden while there is none.
class QDZCrossPromoButton : public Component {
public:
    struct Parts {
        std::string crossPromoTag;
        Ref<KRTTMPButton> button;  // its optional label shows the game's name
        Ref<RawImage> image;
        Ref<RectNode> buttonImageTransform;  // the part that bounces
    };

    explicit QDZCrossPromoButton(const Parts& argParts) : parts(argParts) {}

    void Init();
    bool IsCrossPromoButtonReady() const;
    void LoadNewPlacement();  // the manager chooses the promoted game again
    void ImpressionAction();
    void AnimateButtonPulse(KRTTweenSequencer& argSequence, const QDZPromotionPulse& argPulse, float argDelay);

    KRTEvent<> buttonReady;  // triggered after each update, even if there is no game

    const Parts parts;

private:
    void SetupCrossPromoButton();
    void HandleCrossPromoAdReady(const std::string& argTag);
    void ClickAction();
};

}  // namespace QDZ
