#pragma once

#include "platform/draw/graphic.h"
#include "platform/draw/material.h"
#include "tween/color_tweeners.h"

#include <memory>

namespace KRT {

// Makes a graphic flash repeatedly, to attract the player's attention.
class KRTImageFlasher : public Component {
public:
    static constexpr const char* COLOR_ADD_PROPERTY_NAME = "_ColorAdd";

    struct Parts {
        Ref<Graphic> graphic;
        std::shared_ptr<const Material> materialWithColorAdd = std::make_shared<Material>();  // is copied
        Color flashStartingColor{0.0f, 0.0f, 0.0f, 0.0f};
        Color flashFullIntensityColor{1.0f, 1.0f, 1.0f, 0.0f};
    };

    explicit KRTImageFlasher(const Parts& argParts) : parts(argParts) {}

    // argFullIntensity is the brightness from 0 to 1, argCycleLength the length of a cycle in seconds, and
    // argFullIntensityTime the fraction of the cycle after which the graphic is brightest.
    void SetFlashing(bool argIsFlashing, float argFullIntensity, float argCycleLength, float argFullIntensityTime,
                     bool argBlockFrameRateLimiter);

protected:
    void Destroyed() override { StopFlashing(); }

private:
    void StopFlashing();
    bool SetUpMaterial();

    Parts parts;
    std::shared_ptr<KRTMaterialColorNamedTweener> flashTweener;
};

}  // namespace KRT
