#include "game/hud/boneyard_ui_elements.h"

#include "foundation/logger.h"
#include "game/view/playfield.h"
#include "screens/standard_ui_manager.h"

#include <algorithm>
#include <string>

namespace Tessaron {

void BoneyardUIElements::InitializeBoneyardTileButtons(const std::vector<bool>& argSlots) {
    while (tileButtons.size() < argSlots.size()) InstantiateAndSetUpTileButton();
    while (tileButtons.size() > argSlots.size()) {
        tileButtons.back()->GetNode().Destroy();
        tileButtons.pop_back();
    }
    for (std::size_t i = 0; i < argSlots.size(); ++i) {
        tileButtons[i]->GetNode().SetActive(true);
        tileButtons[i]->SetInteractable(argSlots[i]);
    }
    PositionBoneyardTileButtons();
}

void BoneyardUIElements::InstantiateAndSetUpTileButton() {
    const int index = NumTileButtons();
    const Ref<BoneyardUITileButton> button =
        parts.boneyardUITileButtonPrefab.Instantiate(*parts.tileContainerTransform);
    button->onClick.Add({this, [this, index] { onTileButtonPressed(index); }});
    tileButtons.push_back(button);
}

BoneyardUITileButton* BoneyardUIElements::GetTileButtonAtIndex(int argIndex) const {
    if (argIndex >= 0 && argIndex < NumTileButtons()) return tileButtons[static_cast<std::size_t>(argIndex)].Get();
    KRTLogger::LogError("Unable to find tile button at index " + std::to_string(argIndex));
    return nullptr;
}

void BoneyardUIElements::DisableTileButtonAtIndex(int argIndex) {
    if (argIndex < 0 || argIndex >= NumTileButtons()) {
        KRTLogger::LogError("Unable to disable tile button at index " + std::to_string(argIndex));
        return;
    }
    tileButtons[static_cast<std::size_t>(argIndex)]->SetInteractable(false);
}

// --- Layout ---

void BoneyardUIElements::PositionBoneyardTileButtons() {
    if (tileButtons.empty()) return;
    const Vec2 tile = CalculateTileButtonSize();
    const float scale = tile.x / parts.tileWidth;
    parts.tray->SetLocalScale({scale, scale, 1.0f});
    LayoutTileUIButtons(NumTileButtons(), tile / scale);

    const Playfield* playfield = Playfield::instance.Get();
    if (!playfield) return;
    const PlayfieldSizes& table = playfield->playfieldCalculator.Sizes();
    const Vec2 canvas = KRTUIManager::instance->GetCanvasSize();
    const float unitsPerWorld = canvas.x / table.fullscreenRect.width;
    const auto fromBottom = [&](float argWorldY) { return (argWorldY - table.fullscreenRect.y) * unitsPerWorld; };
    const float hand = fromBottom(table.boardRect.y);
    // Over the board; where that is lower than the tray, rather over the header than over the hand.
    const float half = parts.tray->Size().y * scale / 2.0f;
    const float y = std::min(std::max(fromBottom(table.boardRect.Center().y), hand + half), canvas.y - half);
    parts.tray->SetAnchoredPosition({0.0f, y - canvas.y / 2.0f});
    parts.aboveHand->SetOffsetMin({0.0f, hand});
    parts.belowHand->SetSize(Axis::Vertical, QDZStandardUIManager::QdzInstance()->GetToolbarTop());
}

Vec2 BoneyardUIElements::CalculateTileButtonSize() const {
    const Playfield* playfield = Playfield::instance.Get();
    if (!playfield) return {parts.tileWidth, 2.0f * parts.tileWidth};
    const PlayfieldSizes& table = playfield->playfieldCalculator.Sizes();
    return table.nominalTileSize * (KRTUIManager::instance->GetCanvasSize().x / table.fullscreenRect.width);
}

void BoneyardUIElements::LayoutTileUIButtons(int argNumTiles, Vec2 argTileSize) {
    const Rect container = parts.tileContainerTransform->LocalRect();
    const int inFirstRow = std::max(1, argNumTiles / NUM_ROWS);
    const float gapX =
        (container.width - static_cast<float>(inFirstRow) * argTileSize.x) / static_cast<float>(inFirstRow + 1);
    const float gapY = (container.height - NUM_ROWS * argTileSize.y) / (NUM_ROWS + 1);
    for (int i = 0; i < argNumTiles; ++i) {
        const bool isSecondRow = i >= inFirstRow;
        const auto column = static_cast<float>(isSecondRow ? i - inFirstRow : i);
        const float x = container.x + gapX + argTileSize.x / 2.0f + column * (argTileSize.x + gapX);
        const float y = container.YMax() - gapY - argTileSize.y / 2.0f - (isSecondRow ? argTileSize.y + gapY : 0.0f);
        BoneyardUITileButton* button = GetTileButtonAtIndex(i);
        button->SetTileButtonSize(argTileSize);
        button->SetTilePosition({x, y});
    }
}

}  // namespace Tessaron
