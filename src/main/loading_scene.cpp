#include "main/loading_scene.h"

#include "localization/loc_string.h"
#include "screens/loading_screen_controller.h"

namespace Tessaron {

namespace {

class TessaronLoadingScreen : public QDZLoadingScreenController {
public:
    using QDZLoadingScreenController::QDZLoadingScreenController;

protected:
    std::string GetAppName() const override { return LocStringExtentions::GetEnglish(LocKey::TESSARON_APP_NAME); }
};

}  // namespace

void BuildLoadingScene(Node& argRoot) {
    argRoot.Add<TessaronLoadingScreen>(LoadingScreenParts(argRoot));
}

}  // namespace Tessaron
