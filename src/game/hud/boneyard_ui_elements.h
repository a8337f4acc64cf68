#pragma once

#include "platform/base/listeners.h"
#include "platform/scene/template.h"
#include "platform/ui/button.h"
#include "ui/multi_layout_element.h"

#include <vector>

namespace Tessaron {

// The place of one tile in the picker. The tile itself lies on the table's overlay.
class BoneyardUITileButton : public Button {
public:
    using Button::Button;

    void SetTileButtonSize(Vec2 argSize) { GetRect().SetSize(argSize); }
    void SetTilePosition(Vec2 argAnchoredPosition) { GetRect().SetAnchoredPosition(argAnchoredPosition); }
};

// One variant of the picker: a tray with a button for each tile that the boneyard had, in two rows, and the shade
// around it that leaves the hand in the light.
class BoneyardUIElements : public KRTMultiLayoutElementBase {
public:
    static constexpr int NUM_ROWS = 2;

    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<RectNode> tray;
        float tileWidth = 234.0f;            // that the tray is made for; it grows and shrinks with those on the table
        Ref<RectNode> aboveHand, belowHand;  // the shade
        Ref<RectNode> tileContainerTransform;
        Template<BoneyardUITileButton> boneyardUITileButtonPrefab;
    };

    explicit BoneyardUIElements(Parts argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(std::move(argParts)) {}

    Listeners<int> onTileButtonPressed;  // which one

    void InitializeBoneyardTileButtons(const std::vector<bool>& argSlots);
    void PositionBoneyardTileButtons();                              // and the tray over the board
    void LayoutTileUIButtons(int argNumTiles, Vec2 argTileSize);     // an odd one out joins the second row
    BoneyardUITileButton* GetTileButtonAtIndex(int argIndex) const;  // null, and reported, where there is none
    void DisableTileButtonAtIndex(int argIndex);
    int NumTileButtons() const { return static_cast<int>(tileButtons.size()); }

private:
    Vec2 CalculateTileButtonSize() const;  // canvas units: as large on the screen as a tile in the hand
    void InstantiateAndSetUpTileButton();

    const Parts parts;
    std::vector<Ref<BoneyardUITileButton>> tileButtons;
};

}  // namespace Tessaron
