#include "platform/draw/mesh_renderer.h"

#include "platform/draw/material.h"

namespace engine {

Material* MeshRenderer::OwnMaterial(int argIndex) {
    const auto index = static_cast<std::size_t>(argIndex);
    if (argIndex < 0 || index >= materials.size() || !materials[index]) return nullptr;
    if (own.size() < materials.size()) own.resize(materials.size());
    if (own[index] != materials[index]) {
        materials[index] = std::make_shared<Material>(*materials[index]);
        own[index] = materials[index];
    }
    return own[index].get();
}

}  // namespace engine
