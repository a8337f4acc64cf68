#include "game/hud/game_ui_manager.h"

#include "game/hud/help.h"
#include "game/hud/hud_controller.h"
#include "screens/hints_banner.h"

namespace Tessaron {

namespace {

constexpr float kHintOpacityWhileChoosing = 0.6f;

}  // namespace

// --- Help ---

Ref<QDZFTUEHelpController> TessaronUIManager::ShowTutorialPopup(int argStartPage, bool argKeepOpenUntilEnd,
                                                                Action argDoneCallback) {
    const Ref<QDZFTUEHelpController> popup =
        InstantiateMultiLayoutUI<QDZFTUEHelpController>(prefabDefs.ftuePopupPrefab);
    popup->SetKeepOpenUntilEnd(argKeepOpenUntilEnd);
    popup->ShowPage(argStartPage);
    popup->onDismissed = std::move(argDoneCallback);
    ShowView(popup);
    return popup;
}

// --- Hints ---

void TessaronUIManager::PositionHintBanner() {
    hud->CurrentlyDisplayedElement()->PlaceHints(*HintBanner());
}

void TessaronUIManager::UpdateHintBannerTextOpacity(bool argTileSelected) {
    if (HintBanner()->GetNode().IsActive()) HintBanner()->FadeStrip(argTileSelected ? kHintOpacityWhileChoosing : 1.0f);
}

}  // namespace Tessaron
