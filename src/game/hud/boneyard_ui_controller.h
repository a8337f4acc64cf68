#pragma once

#include "game/hud/boneyard_ui_elements.h"
#include "game/view/i_boneyard_ui_controller.h"
#include "ui/multi_layout_ui.h"

#include <vector>

namespace Tessaron {

class TileView;

// The picker from which the human draws: as many face-down tiles as the boneyard has. Which tile it is the game
// decides; the slot only says where its flight to the hand begins.
class BoneyardUIController : public KRTMultiLayoutView<BoneyardUIElements, KRTIPopup>, public IBoneyardUIController {
public:
    using KRTMultiLayoutView::KRTMultiLayoutView;

    void InitializeBoneyardUI(int argNumBoneyardTiles) {
        InitializeBoneyardUI(std::vector<bool>(static_cast<std::size_t>(argNumBoneyardTiles), true));
    }
    void InitializeBoneyardUI(std::vector<bool> argSlots);
    const std::vector<bool>& GetBoneyardSlotsState() const { return boneyardSlots; }  // true: still to be taken
    void DisableRandomBoneyardSlot();                                                 // a bot has drawn

    Vec3 GetLastPressedBoneyardTilePosition() const override { return GetTilePosition(lastBoneyardSlotPressed); }
    Vec3 GetTilePosition(int argTileIndex) const;  // world, on the table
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
    void TakeSlot(int argTileIndex);

    std::vector<Ref<TileView>> boneyardTiles;  // one for each slot
    std::vector<bool> boneyardSlots;
    int lastBoneyardSlotPressed = 0;
    bool needsToRepositionTiles = false;  // they follow the popup while it comes and goes
};

// "game/boneyard"
extern const Template<BoneyardUIController> kBoneyardUITemplate;

}  // namespace Tessaron
