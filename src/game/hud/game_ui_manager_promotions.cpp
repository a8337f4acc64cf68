#include "game/hud/game_ui_manager.h"
#include "platform/base/random.h"
#include "screens/toolbar_controller.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "services/crosspromo/tray_controller.h"

// Promotion of the publisher's other games: a tray above the toolbar and a strip below results.

namespace Tessaron {

void TessaronUIManager::CreateCrossPromoTrays() {
    if (!QDZCrossPromoManager::instance || crossPromoTray) return;
    crossPromoTray = InstantiateMultiLayoutUI<QDZCrossPromoTrayController>(prefabDefs.crossPromoTrayPath);
    crossPromoTray->RegisterCallbackForWhenTrayIsReady(
        {this, [this] {
             if (QDZCrossPromoManager::instance->ShouldBadgeCrossPromoTray())
                 SetToolbarButtonBadged(TessaronToolbarButtons::MoreGames, true);
         }});
    // The height of the toolbar depends on the orientation of the screen.
    Listen(onLayoutChanged, [this](const KRTLayout&) { crossPromoTray->SetTrayOpenPosition({0.0f, GetToolbarTop()}); });
    resultsScreenCrossPromoTray = InstantiateMultiLayoutUI(kResultScreenTrayTemplate);
    resultsScreenCrossPromoTray->SetTrayOpenAnimTypeSelector([] {
        return SharedRandom().NextInt(2) == 0 ? ResultsTrayOpenAnimType::Bounce : ResultsTrayOpenAnimType::Scroll;
    });
}

bool TessaronUIManager::ShowCrossPromoTrayIfAble() {
    if (!crossPromoTray || !crossPromoTray->IsTrayReady()) return false;
    crossPromoTray->SetTrayOpenPosition({0.0f, GetToolbarTop()});
    crossPromoTray->GetNode().SetSiblingIndex(Toolbar()->GetNode().SiblingIndex());
    crossPromoTray->ToggleTrayVisible();
    SetToolbarButtonBadged(TessaronToolbarButtons::MoreGames, false);
    QDZCrossPromoManager::instance->ClearCrossPromoTrayBadge();
    return true;
}

bool TessaronUIManager::IsScreenPointBlockedByUI(Vec2 argScreenPoint) const {
    return QDZStandardUIManager::IsScreenPointBlockedByUI(argScreenPoint) ||
           (crossPromoTray && crossPromoTray->IsTrayBlockingInput(argScreenPoint));
}

}  // namespace Tessaron
