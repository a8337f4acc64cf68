#pragma once

#include "platform/base/vectors.h"
#include "platform/scene/component.h"
#include "platform/scene/component_visitor.h"

#include <memory>
#include <optional>
#include <vector>

namespace engine {

class DrawList;
class Material;
class Mesh;

// Draws a mesh in the world, for every camera that sees its node's layer. Meshes are sorted by the world z of their
// nodes: the smallest is in front.
class MeshRenderer : public Component {
public:
    struct Parts {
        std::shared_ptr<Mesh> mesh = {};
        std::shared_ptr<Material> material = {};
    };

    MeshRenderer() = default;
    explicit MeshRenderer(const Parts& argParts) : mesh(argParts.mesh), materials{argParts.material} {}

    std::shared_ptr<Mesh> mesh;
    // The mesh is drawn once with each material. Changes to a shared material affect every renderer that uses it.
    std::vector<std::shared_ptr<Material>> materials;
    // Overrides the material's _LightDir. (0, 0, 1) is light from the viewer.
    std::optional<Vec4> lightDirection;

    // Returns a material that can be changed for this renderer only: the first call replaces the shared one with a
    // copy. Returns null if there is no such material.
    Material* OwnMaterial(int argIndex = 0);

    void Accept(ComponentVisitor& argVisitor) override { argVisitor.Visit(*this); }

private:
    std::vector<std::shared_ptr<Material>> own;
};

}  // namespace engine
