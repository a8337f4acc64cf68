#pragma once

#include "platform/draw/particles.h"

#include <string>

namespace KRT {

// Fades a particle effect with the canvas groups above it, through the alpha of a colour in its material.
class KRTCanvasParticleSystem : public Component {
public:
    struct Parts {
        std::string colorPropertyName = "_Color";
    };

    KRTCanvasParticleSystem() = default;
    explicit KRTCanvasParticleSystem(const Parts& argParts) : parts(argParts) {}

protected:
    void Wake() override;
    void ParentChanged() override { ApplyGroupAlpha(); }
    void GroupChanged() override { ApplyGroupAlpha(); }

private:
    void ApplyGroupAlpha();

    Parts parts;
    Ref<ParticleEffect> particleSystem;
    float defaultAlpha = 1.0f;
};

}  // namespace KRT
