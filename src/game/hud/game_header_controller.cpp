#include "game/hud/game_header_controller.h"

#include "screens/menus/list_view_controller.h"
#include "screens/standard_ui_manager.h"
#include "services/ads/ad_manager.h"
#include "ui/rect_node_functions.h"

#include <string>

namespace Tessaron {

void TessaronHeaderElements::SetBoneyardCounter(int argTiles) {
    boneyardCounterLabel->SetText(std::to_string(argTiles));
}

// Returns the final position even while the header slides in, because the opponent's card may be placed at that time.
Vec2 TessaronHeaderElements::GetCenterPosition() const {
    return UIRectExtensions::GetCanvasSpaceRect(*headerCenter, true).Center() -
           parts.headerToggleContainer->AnchoredPosition();
}

std::shared_ptr<const KRTInternalBannerAdDefinition> TessaronHeaderElements::PlaceholderBannerAd() const {
    return KRTAdManager::instance->internalBannerAdDefinition;
}

// Menus leave space for the banner, too.
bool TessaronHeaderElements::DoesFrontViewKeepBannerAd() const {
    return KRTUIManager::instance->IsShowingUI<QDZListViewController>();
}

void TessaronHeaderElements::HandleLayoutChanged(const KRTLayout& argLayout) {
    QDZHeaderElements::HandleLayoutChanged(argLayout);
    KeepCounterOnScreen();
}

void TessaronHeaderElements::HandleHandednessChanged(KRTHandedness argHandedness) {
    QDZHeaderElements::HandleHandednessChanged(argHandedness);
    KeepCounterOnScreen();
}

// The counter is wider than its button, so it is moved towards the centre of the screen.
void TessaronHeaderElements::KeepCounterOnScreen() {
    const RectNode& button = GetButton(Right)->GetRect();
    const float beyond = (boneyardCounterFace->Size().x - button.Size().x) / 2.0f;
    const bool isAtRight = button.Parent() == parts.buttonPositions[Right].Get();
    boneyardCounterFace->SetAnchoredPosition({isAtRight ? -beyond : beyond, 0.0f});
}

void TessaronHeaderController::SetBoneyardCounter(int argTiles) {
    ForEachLayout([&](QDZHeaderElements& argElements) {
        static_cast<TessaronHeaderElements&>(argElements).SetBoneyardCounter(argTiles);
    });
}

Vec2 TessaronHeaderController::GetCenterPosition() const {
    const auto* shown = static_cast<const TessaronHeaderElements*>(CurrentlyDisplayedElement());
    return shown ? shown->GetCenterPosition() : Vec2();
}

}  // namespace Tessaron
