#include "main/scenes.h"

#include "main/loading_scene.h"
#include "main/main_scene.h"
#include "platform/scene/stage.h"

namespace Tessaron {

void OpenGame() {
    TheStage().RegisterScene("loading", BuildLoadingScene);
    TheStage().RegisterScene("main", BuildMainScene);
    TheStage().LoadScene("loading");
}

}  // namespace Tessaron
