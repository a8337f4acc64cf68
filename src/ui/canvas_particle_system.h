#pragma once

#include "platform/draw/particles.h"

#include <string>

namespace KRT {

// Lets a particle effect fade with the canvas groups above through a colour of its material.
class KRTCanvasParticleSystem : public Component {
public:
    struct Parts {
        std::string colorPropertyName = "_Color";
    };

    KRTCanvasParticleSystem() = default;
    explicit KRTCanvasParticleSystem(const Parts& argParts) : parts(argParts) {}

protected:
    void Wake() override;
    void ParentChanged() override { FollowGroups(); }
    void GroupChanged() override { FollowGroups(); }

private:
    void FollowGroups();

    Parts parts;
    Ref<ParticleEffect> particleSystem;
    float defaultAlpha = 1.0f;
};

}  // namespace KRT
