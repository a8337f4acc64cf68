#include "game/view/table.h"

#include "game/animations/animation_manager.h"
#include "game/view/game_view.h"
#include "game/view/game_view_background.h"
#include "game/view/playfield.h"
#include "platform/files/asset_folder.h"

namespace Tessaron {

void AddTable(Node& argParent) {
    TableSettings settings;
    const std::string error = settings.Load(Resources().Find("config/table"));
    if (!error.empty()) KRTLogger::LogError(error);

    Node& table = argParent.AddChild("table");
    Node& cameraNode = table.AddChild("tableCamera");
    cameraNode.SetLocalPosition({0.0f, 0.0f, -20.0f});  // before everything that lies on the table
    Camera& camera = cameraNode.Add<Camera>(
        Camera::Parts{.layers = 1u << layer::kDefault | 1u << layer::kTile, .farthest = 100.0f, .isMain = true});
    const Ref<GameViewBackground> background = GameViewBackgroundTemplate(table, camera);
    table.Add<AnimationManager>();
    table.Add<GameView>(GameView::Parts{.mainCamera = &camera, .settings = settings.gameView});
    table.AddChild("playfield")
        .Add<Playfield>(
            Playfield::Parts{.gameCamera = &camera, .gameBackground = background, .settings = std::move(settings)});
}

}  // namespace Tessaron
