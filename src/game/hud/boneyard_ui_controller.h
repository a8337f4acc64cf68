#pragma once

#include "game/hud/boneyard_ui_elements.h"
#include "game/view/i_boneyard_ui_controller.h"
#include "ui/multi_layout_ui.h"

#include <vector>

namespace Tessaron {

class TileView;

// The picker, in which the player draws from the boneyard. It shows a face-down tile for each tile that is left. The
// game chooses which one is drawn; the slot that the player presses is only the start of its animation.
class BoneyardUIController : public KRTMultiLayoutView<BoneyardUIElements, KRTIPopup>, public IBoneyardUIController {
public:
    using KRTMultiLayoutView::KRTMultiLayoutView;

    void InitializeBoneyardUI(int argNumBoneyardTiles) {
        InitializeBoneyardUI(std::vector<bool>(static_cast<std::size_t>(argNumBoneyardTiles), true));
    }
    void InitializeBoneyardUI(std::vector<bool> argSlots);
    const std::vector<bool>& GetBoneyardSlotsState() const { return boneyardSlots; }  // true for filled slots
    void DisableRandomBoneyardSlot();                                                 // called when a bot draws a tile

    Vec3 GetLastPressedBoneyardTilePosition() const override { return GetTilePosition(lastBoneyardSlotPressed); }
    Vec3 GetLastPressedBoneyardTileScale() const override;
    Vec3 GetTilePosition(int argTileIndex) const;  // in world coordinates
    void RepositionBoneyardTiles();

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void DoUpdate(KRTTimeVals argTimeVals) override;
    void ViewWillBeShown() override;
    void ViewWasShown() override;
    void ViewWillBeDismissed() override;
    void ViewWasDismissed() override;
    bool HandleBackButtonPressed() override { return false; }

protected:
    void SetUpElements(BoneyardUIElements& argElements) override;
    void Destroyed() override;

private:
    void HandleTileButtonPressed(int argTileIndex);
    void ClearSlot(int argTileIndex);

    std::vector<Ref<TileView>> boneyardTiles;  // one per slot
    std::vector<bool> boneyardSlots;
    int lastBoneyardSlotPressed = 0;
    bool needsToRepositionTiles = false;  // true while the popup is moving, so that its tiles follow
};

// "game/boneyard"
extern const Template<BoneyardUIController> kBoneyardUITemplate;

}  // namespace Tessaron
