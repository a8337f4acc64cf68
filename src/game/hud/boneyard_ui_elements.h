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
    struct Parts {
        Ref<RectNode> touched;  // around it
    };

    explicit BoneyardUITileButton(const Parts& argParts) : Button({}), parts(argParts) {}

    void SetTileButtonSize(Vec2 argSize) { GetRect().SetSize(argSize); }
    void SetTouchedSize(Vec2 argSize) { parts.touched->SetSize(argSize); }
    void SetTilePosition(Vec2 argAnchoredPosition) { GetRect().SetAnchoredPosition(argAnchoredPosition); }

private:
    const Parts parts;
};

// One variant of the picker: a tray with a button for each tile that the boneyard had, in two rows, and the shade
// around it that leaves the hand in the light.
class BoneyardUIElements : public KRTMultiLayoutElementBase {
public:
    static constexpr int NUM_ROWS = 2;
    // Its tiles are as large as those on the board, in shares of one in the hand.
    static constexpr float kSmallestTile = 0.5f, kLargestTile = 0.6f;

    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<RectNode> tray;                  // as large as its tiles need it
        Vec2 trayRims;                       // with its title
        float scale = 1.0f;                  // of what follows, which is for phones
        Vec2 tileSize{234.0f, 468.0f};       // in the hand, until the table tells it
        float gap = 20.0f;                   // between tiles, and to the hand
        float smallestSlot = 240.0f;         // for a finger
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
