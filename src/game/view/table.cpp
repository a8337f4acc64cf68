#include "game/view/table.h"

#include "foundation/config_reader.h"
#include "game/animations/animation_manager.h"
#include "game/view/game_view.h"
#include "game/view/game_view_background.h"
#include "game/view/playfield.h"
#include "platform/files/asset_folder.h"
#include "platform/scene/layers.h"

namespace Tessaron {

namespace {

// The order of the table's cameras, from back to front. The game's screens draw their background between the first two,
// and the interface between the last two.
constexpr int kFeltOrder = -20, kTilesOrder = 0, kOverlayOrder = 20;

Camera& AddCamera(Node& argTable, const char* argName, int argLayer, int argOrder) {
    Node& node = argTable.AddChild(argName);
    node.SetLocalPosition({0.0f, 0.0f, -20.0f});  // in front of everything on the table
    return node.Add<Camera>(Camera::Parts{
        .layers = 1u << argLayer, .order = argOrder, .farthest = 100.0f, .isMain = argOrder == kTilesOrder});
}

}  // namespace

void AddTable(Node& argParent) {
    TableSettings settings;
    CheckConfig(settings.Load(Resources().Find("config/table")));

    Node& table = argParent.AddChild("table");
    Camera& camera = AddCamera(table, "tableCamera", layer::kTile, kTilesOrder);
    AddCamera(table, "overlayCamera", layer::kOverlay, kOverlayOrder);
    Camera& feltCamera = AddCamera(table, "feltCamera", layer::kDefault, kFeltOrder);
    const Ref<GameViewBackground> background = GameViewBackgroundTemplate(table, feltCamera);
    table.Add<AnimationManager>();
    table.Add<GameView>(GameView::Parts{.mainCamera = &camera, .settings = settings.gameView});
    table.AddChild("playfield")
        .Add<Playfield>(
            Playfield::Parts{.gameCamera = &camera, .gameBackground = background, .settings = std::move(settings)});
}

}  // namespace Tessaron
