#pragma once

#include "platform/text/label.h"
#include "screens/header_controller.h"

namespace Tessaron {

// The header with the number of tiles left to draw, and the place of the opponent's score card.
class TessaronHeaderElements : public QDZHeaderElements {
public:
    struct Parts {
        QDZHeaderElements::Parts header;
        Ref<Label> boneyardCounterLabel;
        Ref<RectNode> boneyardCounterFace;  // in the right button, and wider than that
        Ref<RectNode> headerCenter;
    };

    explicit TessaronHeaderElements(const Parts& argParts)
        : QDZHeaderElements(argParts.header),
          boneyardCounterLabel(argParts.boneyardCounterLabel),
          boneyardCounterFace(argParts.boneyardCounterFace),
          headerCenter(argParts.headerCenter) {}

    void SetBoneyardCounter(int argTiles);
    Vec2 GetCenterPosition() const;  // from the canvas' middle

    void HandleLayoutChanged(const KRTLayout& argLayout) override;
    void HandleHandednessChanged(KRTHandedness argHandedness) override;

protected:
    std::shared_ptr<const KRTInternalBannerAdDefinition> BannerAdInTheMeantime() const override;
    bool DoesFrontViewKeepBannerAd() const override;

private:
    void KeepCounterOnScreen();

    Ref<Label> boneyardCounterLabel;
    Ref<RectNode> boneyardCounterFace;
    Ref<RectNode> headerCenter;
};

class TessaronHeaderController : public QDZHeaderController {
public:
    using QDZHeaderController::QDZHeaderController;

    void SetBoneyardCounter(int argTiles);
    Vec2 GetCenterPosition() const;  // of the opponent's card, from the canvas' middle
};

// "game/header"
extern const Template<TessaronHeaderController> kGameHeaderTemplate;

}  // namespace Tessaron
