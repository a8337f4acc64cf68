#pragma once

#include "platform/text/label.h"
#include "screens/header_controller.h"

namespace Tessaron {

// The header with the number of tiles in the boneyard. It also determines the position of the opponent's score card.
class TessaronHeaderElements : public QDZHeaderElements {
public:
    struct Parts {
        QDZHeaderElements::Parts header;
        Ref<Label> boneyardCounterLabel;
        Ref<RectNode> boneyardCounterFace;  // inside the right button, but wider
        Ref<RectNode> headerCenter;
    };

    explicit TessaronHeaderElements(const Parts& argParts)
        : QDZHeaderElements(argParts.header),
          boneyardCounterLabel(argParts.boneyardCounterLabel),
          boneyardCounterFace(argParts.boneyardCounterFace),
          headerCenter(argParts.headerCenter) {}

    void SetBoneyardCounter(int argTiles);
    Vec2 GetCenterPosition() const;  // relative to the centre of the canvas

    void HandleLayoutChanged(const KRTLayout& argLayout) override;
    void HandleHandednessChanged(KRTHandedness argHandedness) override;

protected:
    std::shared_ptr<const KRTInternalBannerAdDefinition> PlaceholderBannerAd() const override;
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
    Vec2 GetCenterPosition() const;  // of the opponent's card, relative to the centre of the canvas
};

// "game/header"
extern const Template<TessaronHeaderController> kGameHeaderTemplate;

}  // namespace Tessaron
