#include "game/view/game_view_background.h"

#include "game/view/table_background_option.h"
#include "platform/draw/material.h"
#include "platform/draw/mesh.h"
#include "platform/draw/mesh_renderer.h"
#include "platform/draw/texture.h"
#include "platform/scene/camera.h"
#include "platform/scene/node.h"
#include "ui/quad_mesh.h"

#include <cmath>
#include <utility>

namespace Tessaron {

void GameViewBackground::ChangeBackground(std::shared_ptr<const BackgroundOption> argDefinition) {
    if (argDefinition == bgDefinition) return;
    bgDefinition = std::move(argDefinition);
    backgroundDefinitionHasChanged = true;
    ReloadBackground();
}

void GameViewBackground::ReloadBackground() {
    if (!bgDefinition) return;
    if (std::exchange(backgroundDefinitionHasChanged, false)) {
        KRTAssetExtensions::UnloadSafely(currentBackgroundAsset);
        currentBackgroundAsset = bgDefinition->LoadBackground();
        parts.renderer->materials[0]->SetTexture(currentBackgroundAsset ? currentBackgroundAsset->GetAsset() : nullptr);
    }
    const Camera& camera = *parts.gameCamera;
    const float distance = std::abs(GetNode().Position().z - camera.GetNode().Position().z);
    const Vec3 visible =
        camera.ViewportToWorld({1.0f, 1.0f, distance}) - camera.ViewportToWorld({0.0f, 0.0f, distance});
    Vec2 size = visible.XY();
    if (bgDefinition->RotateBackgroundIfNeeded(size.x, size.y, &GetNode())) std::swap(size.x, size.y);
    KRTUtil::CreateSimpleQuadMesh(*parts.renderer->mesh, size.x, size.y,
                                  bgDefinition->GetUVRectForBackground(size.x, size.y));
}

Ref<GameViewBackground> GameViewBackgroundTemplate(Node& argParent, Camera& argCamera) {
    Node& node = argParent.AddChild("background");
    node.SetLocalPosition({0.0f, 0.0f, 20.0f});
    MeshRenderer& renderer = node.Add<MeshRenderer>(
        MeshRenderer::Parts{.mesh = std::make_shared<Mesh>(), .material = std::make_shared<Material>()});
    return &node.Add<GameViewBackground>(GameViewBackground::Parts{.gameCamera = &argCamera, .renderer = &renderer});
}

}  // namespace Tessaron
