#pragma once

#include "platform/base/listeners.h"
#include "platform/scene/template.h"
#include "platform/ui/button.h"
#include "ui/multi_layout_element.h"

#include <vector>

namespace Tessaron {

// The button of one tile in the picker. The tile itself is a TileView on the table's overlay.
class BoneyardUITileButton : public Button {
public:
    struct Parts {
        Ref<RectNode> touched;  // the area that reacts to touches
    };

    explicit BoneyardUITileButton(const Parts& argParts) : Button({}), parts(argParts) {}

    void SetTileButtonSize(Vec2 argSize) { GetRect().SetSize(argSize); }
    void SetTouchedSize(Vec2 argSize) { parts.touched->SetSize(argSize); }
    void SetTilePosition(Vec2 argAnchoredPosition) { GetRect().SetAnchoredPosition(argAnchoredPosition); }

private:
    const Parts parts;
};

// One layout of the picker: a tray with two rows of buttons, one for each tile that was in the boneyard, and a shade
// that darkens everything except the player's hand.
class BoneyardUIElements : public KRTMultiLayoutElementBase {
public:
    static constexpr int NUM_ROWS = 2;
    // Tiles are as large as on the board, but within these limits, relative to a tile in the hand.
    static constexpr float kSmallestTile = 0.5f, kLargestTile = 0.6f;

    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<RectNode> tray;                  // resized to fit its tiles
        Vec2 trayRims;                       // width and height of all rims, including the title
        float scale = 1.0f;                  // applied to the following sizes, which are for phones
        Vec2 tileSize{234.0f, 468.0f};       // of a tile in the hand, if there is no table
        float gap = 20.0f;                   // between tiles, and between tray and hand
        float smallestSlot = 240.0f;         // minimum width, so that it is easy to touch
        Ref<RectNode> aboveHand, belowHand;  // the two parts of the shade
        Ref<RectNode> tileContainerTransform;
        Template<BoneyardUITileButton> boneyardUITileButtonPrefab;
    };

    explicit BoneyardUIElements(Parts argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(std::move(argParts)) {}

    Listeners<int> onTileButtonPressed;  // with the index of the button

    void InitializeBoneyardTileButtons(const std::vector<bool>& argSlots);
    void PositionBoneyardTileButtons();                              // also positions the tray
    void LayoutTileUIButtons(int argNumTiles, Vec2 argTileSize);     // an odd tile is added to the second row
    BoneyardUITileButton* GetTileButtonAtIndex(int argIndex) const;  // logs an error and returns null if there is none
    void DisableTileButtonAtIndex(int argIndex);
    int NumTileButtons() const { return static_cast<int>(tileButtons.size()); }

private:
    Vec2 CalculateTileButtonSize() const;  // in canvas units
    void InstantiateAndSetUpTileButton();

    const Parts parts;
    std::vector<Ref<BoneyardUITileButton>> tileButtons;
};

}  // namespace Tessaron
