#include "ui/image_flasher.h"

#include "foundation/logger.h"
#include "platform/scene/node.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace KRT {

namespace {

constexpr Color kNothing{0.0f, 0.0f, 0.0f, 0.0f};

// More steps would not be visible, but would all have to be drawn.
constexpr float kStepsPerSecond = 30.0f;

}  // namespace

void KRTImageFlasher::SetFlashing(bool argIsFlashing, float argFullIntensity, float argCycleLength,
                                  float argFullIntensityTime, bool argBlockFrameRateLimiter) {
    if (!argIsFlashing) {
        StopFlashing();
        return;
    }
    if (flashTweener || !SetUpMaterial()) return;
    const Color full =
        parts.flashFullIntensityColor * Color{argFullIntensity, argFullIntensity, argFullIntensity, argFullIntensity};
    flashTweener = KRTMaterialColorNamedTweener::Create(
        parts.flashStartingColor, full, parts.graphic->GetMaterial().get(), COLOR_ADD_PROPERTY_NAME, argCycleLength);
    flashTweener->style = KRTTweenerBase::PlayStyle::Loop;
    flashTweener->blockFrameRateLimiter = argBlockFrameRateLimiter;
    // Brightens to the maximum, darkens again, and stays dark for the rest of the cycle.
    const float steps = std::max(std::round(argFullIntensityTime * argCycleLength * kStepsPerSecond), 1.0f);
    flashTweener->customEaseMethod = [peak = argFullIntensityTime, steps](float argProgress) {
        const float light = peak > 0.0f ? std::max(0.0f, 1.0f - std::abs(argProgress - peak) / peak) : 0.0f;
        return std::round(light * steps) / steps;
    };
    flashTweener->Start();
}

void KRTImageFlasher::StopFlashing() {
    if (!flashTweener) return;
    std::exchange(flashTweener, nullptr)->Remove(false, false);
    if (parts.graphic && parts.graphic->GetMaterial()) {
        parts.graphic->GetMaterial()->SetColor(COLOR_ADD_PROPERTY_NAME, kNothing);
    }
}

bool KRTImageFlasher::SetUpMaterial() {
    if (!parts.graphic) {
        KRTLogger::LogErrorFormat("KRTImageFlasher, gameObject:{0}, Missing graphic", GetNode().Name());
        return false;
    }
    if (!parts.materialWithColorAdd) {
        KRTLogger::LogErrorFormat("KRTImageFlasher, gameObject:{0}, Missing material", GetNode().Name());
        return false;
    }
    auto material = std::make_shared<Material>(*parts.materialWithColorAdd);
    if (!material->Has(COLOR_ADD_PROPERTY_NAME)) {
        KRTLogger::LogErrorFormat("KRTImageFlasher, gameObject:{0}, material needs to have a {1} property",
                                  GetNode().Name(), COLOR_ADD_PROPERTY_NAME);
        return false;
    }
    material->SetColor(COLOR_ADD_PROPERTY_NAME, kNothing);
    parts.graphic->SetMaterial(std::move(material));
    return true;
}

}  // namespace KRT
