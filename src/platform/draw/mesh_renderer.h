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

// Draws a mesh in the world, for every camera that sees its node's layer. The node's world z decides the order: what is
// smaller lies in front.
class MeshRenderer : public Component {
public:
    struct Parts {
        std::shared_ptr<Mesh> mesh = {};
        std::shared_ptr<Material> material = {};
    };

    MeshRenderer() = default;
    explicit MeshRenderer(const Parts& argParts) : mesh(argParts.mesh), materials{argParts.material} {}

    std::shared_ptr<Mesh> mesh;
    // The mesh is drawn once with each. Shared ones change every renderer that uses them.
    std::vector<std::shared_ptr<Material>> materials;
    // Instead of the material's _LightDir; (0, 0, 1) leaves the surface as painted.
    std::optional<Vec4> lightDirection;

    // Copies the material for this renderer alone, the first time it is asked. Null where there is none.
    Material* OwnMaterial(int argIndex = 0);

    void Accept(ComponentVisitor& argVisitor) override { argVisitor.Visit(*this); }

private:
    std::vector<std::shared_ptr<Material>> own;
};

}  // namespace engine
