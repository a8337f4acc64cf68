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
    Listen(button->onClick, [this, index] { onTileButtonPressed.Trigger(index); });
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

// The tray is placed directly above the hand and kept small, so that the line of play remains visible.
void BoneyardUIElements::PositionBoneyardTileButtons() {
    if (tileButtons.empty()) return;
    LayoutTileUIButtons(NumTileButtons(), CalculateTileButtonSize());

    const Playfield* playfield = Playfield::instance.Get();
    if (!playfield) return;
    const PlayfieldSizes& table = playfield->playfieldCalculator.Sizes();
    const Vec2 canvas = KRTUIManager::instance->GetCanvasSize();
    const float unitsPerWorld = canvas.x / table.fullscreenRect.width;
    const auto fromBottom = [&](float argWorldY) { return (argWorldY - table.fullscreenRect.y) * unitsPerWorld; };
    const float hand = fromBottom(table.handRects[static_cast<std::size_t>(HandPosition::Bottom)].YMax());
    const float y = hand + parts.gap * parts.scale + parts.tray->Size().y / 2.0f;
    parts.tray->SetAnchoredPosition({0.0f, y - canvas.y / 2.0f});
    parts.aboveHand->SetOffsetMin({0.0f, hand});
    parts.belowHand->SetSize(Axis::Vertical, QDZStandardUIManager::QdzInstance()->GetToolbarTop());
}

Vec2 BoneyardUIElements::CalculateTileButtonSize() const {
    const Playfield* playfield = Playfield::instance.Get();
    if (!playfield) return parts.tileSize * (parts.scale * kLargestTile);
    const PlayfieldSizes& table = playfield->playfieldCalculator.Sizes();
    const float onBoard = table.boardTileScale / table.nominalTileScale;
    const float scale = std::clamp(onBoard, kSmallestTile, kLargestTile);
    return table.nominalTileSize * (scale * KRTUIManager::instance->GetCanvasSize().x / table.fullscreenRect.width);
}

void BoneyardUIElements::LayoutTileUIButtons(int argNumTiles, Vec2 argTileSize) {
    const int inFirstRow = std::max(1, argNumTiles / NUM_ROWS);
    const int columns = std::max(inFirstRow, argNumTiles - inFirstRow);
    const float gap = parts.gap * parts.scale;
    // Small tiles are hard to touch, so the touched area includes half of the gaps around a tile and has a minimum
    // width.
    const Vec2 slot{std::max(argTileSize.x + gap, parts.smallestSlot * parts.scale), argTileSize.y + gap};
    parts.tray->SetSize(Vec2{slot.x * static_cast<float>(columns) + gap, slot.y * NUM_ROWS + gap} + parts.trayRims);
    const Rect container = parts.tileContainerTransform->LocalRect();
    for (int i = 0; i < argNumTiles; ++i) {
        const bool isSecondRow = i >= inFirstRow;
        const auto column = static_cast<float>(isSecondRow ? i - inFirstRow : i);
        const float row = isSecondRow ? 1.5f : 0.5f;
        BoneyardUITileButton* button = GetTileButtonAtIndex(i);
        button->SetTileButtonSize(argTileSize);
        button->SetTouchedSize(slot);
        button->SetTilePosition(
            {container.x + gap / 2.0f + (column + 0.5f) * slot.x, container.YMax() - gap / 2.0f - row * slot.y});
    }
}

}  // namespace Tessaron
