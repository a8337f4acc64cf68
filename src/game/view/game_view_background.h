#pragma once

#include "assets/asset.h"
#include "platform/scene/component.h"

#include <memory>

namespace engine {
class Camera;
class MeshRenderer;
class Texture;
}  // namespace engine

namespace Tessaron {

struct BackgroundOption;

// The background picture of the table. It fills the view of a camera.
class GameViewBackground : public Component {
public:
    struct Parts {
        Ref<Camera> gameCamera;
        Ref<MeshRenderer> renderer;  // on the same node
    };
    explicit GameViewBackground(const Parts& argParts) : parts(argParts) {}

    void ChangeBackground(std::shared_ptr<const BackgroundOption> argDefinition);
    void ReloadBackground();  // must be called after every change of the screen size

private:
    Parts parts;
    std::shared_ptr<const BackgroundOption> bgDefinition;
    KRTAssetPtr<Texture> currentBackgroundAsset;
    bool backgroundDefinitionHasChanged = true;
};

// Creates the background behind everything on the table, on the default layer. It is empty until the first call of
// ChangeBackground.
Ref<GameViewBackground> GameViewBackgroundTemplate(Node& argParent, Camera& argCamera);

}  // namespace Tessaron
