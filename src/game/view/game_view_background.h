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

// The picture that the table lies on. It fills what a camera sees, and is fitted anew when the screen changes.
class GameViewBackground : public Component {
public:
    struct Parts {
        Ref<Camera> gameCamera;
        Ref<MeshRenderer> renderer;  // on the same node
    };
    explicit GameViewBackground(const Parts& argParts) : parts(argParts) {}

    void ChangeBackground(std::shared_ptr<const BackgroundOption> argDefinition);
    void ReloadBackground();  // after every change of the screen

private:
    Parts parts;
    std::shared_ptr<const BackgroundOption> bgDefinition;
    KRTAssetPtr<Texture> currentBackgroundAsset;
    bool backgroundDefinitionHasChanged = true;
};

// Behind all that lies on the table, on the default layer; it shows nothing before the first ChangeBackground.
Ref<GameViewBackground> GameViewBackgroundTemplate(Node& argParent, Camera& argCamera);

}  // namespace Tessaron
