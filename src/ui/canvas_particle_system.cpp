#include "ui/canvas_particle_system.h"

#include "platform/draw/material.h"
#include "platform/scene/canvas_group.h"
#include "platform/scene/node.h"

#include <memory>

namespace KRT {

void KRTCanvasParticleSystem::Wake() {
    auto* effect = GetNode().Get<ParticleEffect>();
    if (!effect) return;
    auto own =
        effect->GetMaterial() ? std::make_shared<Material>(*effect->GetMaterial()) : std::make_shared<Material>();
    if (!own->Has(parts.colorPropertyName)) return;
    defaultAlpha = own->GetColor(parts.colorPropertyName).a;
    effect->SetMaterial(std::move(own));
    effect->fadesWithGroups = false;
    particleSystem = effect;
    ApplyGroupAlpha();
}

void KRTCanvasParticleSystem::ApplyGroupAlpha() {
    if (!particleSystem || !particleSystem->GetMaterial()) return;
    Material& material = *particleSystem->GetMaterial();
    const Color color = material.GetColor(parts.colorPropertyName);
    material.SetColor(parts.colorPropertyName, color.WithAlpha(defaultAlpha * CanvasGroup::AlphaAt(GetNode())));
}

}  // namespace KRT
